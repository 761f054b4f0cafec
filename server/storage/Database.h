#pragma once

#include <filesystem>
#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/json/Json.h"

struct sqlite3;

namespace selvarn::server {

/// The text of one SQL statement. Only a literal converts, so nothing from outside can become a part of it.
struct Sql {
    consteval Sql(const char* text) : text(text) {}

    const char* text;
};

/// The SQLite file, for one thread at a time. Every failure throws an `Error` that names the file.
class Database {
public:
    /// Opens the file, or makes it together with its folder.
    explicit Database(const std::filesystem::path& file);

    /// Runs a statement with a number, text or null for each "?". Each row of the result is an object by column name.
    std::vector<Json> Run(Sql sql, std::initializer_list<Json> parameters = {});

private:
    void Check(int status) const;

    std::filesystem::path file;
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection;
};

/// Everything that is run while it exists is undone, unless it is committed.
class Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

    /// When this returns the changes are on the disk.
    void Commit();

private:
    Database& database;
    bool committed = false;
};

}  // namespace selvarn::server
