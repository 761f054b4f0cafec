/*
 * Stores each account as one row, with the player's record as a JSON text. `Find` and `Create`
 * work by login name, and `Load` and `Save` move the whole record by id. An unknown name is an
 * ordinary answer, while loading a missing or damaged record throws.
 */
#include "server/storage/Accounts.h"

#include "server/storage/Database.h"

namespace selvarn::server {

Accounts::Accounts(Database& database) : database(database) {
    database.Run(R"(CREATE TABLE IF NOT EXISTS accounts (
                        id INTEGER PRIMARY KEY,
                        loginName TEXT NOT NULL UNIQUE,
                        passwordHash TEXT NOT NULL,
                        player TEXT NOT NULL DEFAULT '{}'))");
}

std::optional<Accounts::Credentials> Accounts::Find(const std::string& loginName) {
    const auto rows = database.Run("SELECT id, passwordHash FROM accounts WHERE loginName = ?", {loginName});
    if (rows.empty()) return std::nullopt;
    return rows.front().As<Credentials>();
}

bool Accounts::Has(AccountId id) { return !database.Run("SELECT id FROM accounts WHERE id = ?", {id}).empty(); }

AccountId Accounts::Create(const std::string& loginName, const std::string& passwordHash) {
    // UNIQUE on `loginName` makes the insert fail for a name already taken, and `Database::Run`
    // then throws.
    const auto rows = database.Run("INSERT INTO accounts (loginName, passwordHash) VALUES (?, ?) RETURNING id",
                                   {loginName, passwordHash});
    return rows.at(0).Get<AccountId>("id");
}

Player Accounts::Load(AccountId id) {
    const auto rows = database.Run("SELECT player FROM accounts WHERE id = ?", {id});
    if (rows.empty()) throw Error("there is no account {}", id);
    try {
        return ParseJson<Player>(rows.front()["player"].GetString());
    } catch (const JsonError& error) {
        throw Error("the stored record of account {} is damaged: {}", id, error.what());
    }
}

// ?1 stands twice for one bound text, so two parameters are enough. An id without an account
// matches no row and updates nothing, without an error.
void Accounts::Save(AccountId id, const Player& player) {
    // Most requests change nothing, and then nothing goes to the disk.
    database.Run("UPDATE accounts SET player = ?1 WHERE id = ?2 AND player <> ?1", {ToJsonText(player), id});
}

}  // namespace selvarn::server
