/*
 * Runs SQL on one SQLite connection and carries values between Json and SQLite's types. `Run`
 * prepares a statement, binds its parameters in order, steps it to the end and returns the rows as
 * objects keyed by column name. `Check` turns a failing status into an `Error`. A `Transaction`
 * spans the calls to `Run` during its life and rolls them back unless `Commit` has succeeded.
 */
#include "server/storage/Database.h"

#include <sqlite3.h>

#include "engine/base/Log.h"

namespace selvarn::server {
namespace {

constexpr int kBusyMilliseconds = 2000;

int Bind(sqlite3_stmt* statement, int place, const Json& value) {
    if (value.IsNull()) return sqlite3_bind_null(statement, place);
    if (value.GetKind() == Json::Kind::Integer) return sqlite3_bind_int64(statement, place, value.GetInt64());
    if (value.IsNumber()) return sqlite3_bind_double(statement, place, value.GetDouble());
    const std::string& text = value.GetString();
    // SQLITE_STATIC makes SQLite keep the pointer, so the text must live until the statement is
    // done; `Run` holds its parameters that long.
    return sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}

Json ReadCell(sqlite3_stmt* statement, int column) {
    switch (sqlite3_column_type(statement, column)) {
        case SQLITE_NULL:
            return nullptr;
        case SQLITE_INTEGER:
            return std::int64_t{sqlite3_column_int64(statement, column)};
        case SQLITE_FLOAT:
            return sqlite3_column_double(statement, column);
        default:
            // The text is fetched before its byte count, which then measures the UTF-8 form.
            const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
            return std::string_view(text, static_cast<std::size_t>(sqlite3_column_bytes(statement, column)));
    }
}

Json ReadRow(sqlite3_stmt* statement) {
    Json row = Json::Object();
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
        row.Set(sqlite3_column_name(statement, column), ReadCell(statement, column));
    }
    return row;
}

}  // namespace

Database::Database(const std::filesystem::path& file) : file(file), connection(nullptr, sqlite3_close) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    sqlite3* opened = nullptr;
    const int status = sqlite3_open(file.c_str(), &opened);
    // SQLite usually gives a handle even when opening fails. Owning it before `Check` gets it
    // closed, and `Check` needs it for the message.
    connection.reset(opened);
    Check(status);
    // An earlier version let everybody read it. The files that SQLite adds beside it get the same rights.
    std::error_code notTheOwner;
    using enum std::filesystem::perms;
    std::filesystem::permissions(file, group_all | others_all, std::filesystem::perm_options::remove, notTheOwner);
    sqlite3_busy_timeout(opened, kBusyMilliseconds);
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = FULL");
}

std::vector<Json> Database::Run(Sql sql, std::initializer_list<Json> parameters) {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(connection.get(), sql.text, -1, &statement, nullptr));
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(statement, sqlite3_finalize);
    for (int place = 1; const Json& parameter : parameters) Check(Bind(statement, place++, parameter));

    std::vector<Json> rows;
    // Stepping goes on to the end, so a statement without rows takes effect too. A status that is
    // neither a row nor the end makes `Check` throw.
    for (int status = sqlite3_step(statement); status != SQLITE_DONE; status = sqlite3_step(statement)) {
        if (status != SQLITE_ROW) Check(status);
        rows.push_back(ReadRow(statement));
    }
    return rows;
}

void Database::Check(int status) const {
    if (status != SQLITE_OK) throw Error("database {}: {}", file.string(), sqlite3_errmsg(connection.get()));
}

// IMMEDIATE takes the write lock at once, so a busy database fails here, after the wait, and not
// at a later write.
Transaction::Transaction(Database& database) : database(database) { database.Run("BEGIN IMMEDIATE"); }

Transaction::~Transaction() {
    if (!committed) Guarded([this] { database.Run("ROLLBACK"); });
}

void Transaction::Commit() {
    database.Run("COMMIT");
    // If COMMIT throws, this stays false and the destructor rolls back.
    committed = true;
}

}  // namespace selvarn::server
