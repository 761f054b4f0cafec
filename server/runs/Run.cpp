/*
 * Keeps each player's run as JSON text in two tables: `runs` for the last saved state and
 * `heldRuns` for a step that is only half saved. `Load` prefers the held row, so `Save` and
 * `Forget` must remove it, or the older held state would come back.
 */
#include "server/runs/Run.h"

#include "server/Request.h"
#include "server/content/Tables.h"
#include "server/storage/Database.h"

namespace selvarn::server {
namespace {

Database& WithTables(Database& database) {
    database.Run("CREATE TABLE IF NOT EXISTS runs (playerId TEXT PRIMARY KEY, run TEXT NOT NULL)");
    database.Run("CREATE TABLE IF NOT EXISTS heldRuns (playerId TEXT PRIMARY KEY, run TEXT NOT NULL)");
    return database;
}

}  // namespace

std::optional<Run> Run::Load(Request& request) {
    Database& database = WithTables(request.database);
    auto rows = database.Run("SELECT run FROM heldRuns WHERE playerId = ?", {request.GetPlayer().Id});
    if (rows.empty()) rows = database.Run("SELECT run FROM runs WHERE playerId = ?", {request.GetPlayer().Id});
    if (rows.empty()) return std::nullopt;
    Run run = ParseJson<Run>(rows.front()["run"].GetString());
    // What an update has removed could not be paid out, and the run never ended.
    std::erase_if(run.goods, [&](const Stack& found) { return !request.tables.Find("item", found.Tid); });
    return run;
}

void Run::Forget(Request& request) {
    // This goes first because it also creates the tables, without which the DELETE would fail on a
    // new database.
    DropHeld(request);
    request.database.Run("DELETE FROM runs WHERE playerId = ?", {request.GetPlayer().Id});
}

void Run::DropHeld(Request& request) {
    WithTables(request.database).Run("DELETE FROM heldRuns WHERE playerId = ?", {request.GetPlayer().Id});
}

void Run::Hold(Request& request) const {
    // REPLACE overwrites the row with the same primary key, so holding twice keeps just the newer
    // state.
    WithTables(request.database)
        .Run("REPLACE INTO heldRuns VALUES (?, ?)", {request.GetPlayer().Id, ToJsonText(*this)});
}

void Run::Save(Request& request) const {
    DropHeld(request);
    request.database.Run("REPLACE INTO runs VALUES (?, ?)", {request.GetPlayer().Id, ToJsonText(*this)});
}

}  // namespace selvarn::server
