#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "server/storage/Player.h"

namespace selvarn::server {

class Database;

using AccountId = std::int64_t;

/// The table of accounts: a login name, a password hash and the player's record.
class Accounts {
public:
    struct Credentials {
        AccountId id = 0;
        std::string passwordHash;
        SELVARN_JSON(id, passwordHash);
    };

    /// Makes the table when the database is new.
    explicit Accounts(Database& database);

    std::optional<Credentials> Find(const std::string& loginName);
    bool Has(AccountId id);
    /// Its record has only defaults so far.
    AccountId Create(const std::string& loginName, const std::string& passwordHash);

    Player Load(AccountId id);
    void Save(AccountId id, const Player& player);

private:
    Database& database;
};

}  // namespace selvarn::server
