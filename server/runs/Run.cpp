#include "server/runs/Run.h"

#include "server/Request.h"
#include "server/storage/Database.h"

namespace selvarn::server {
namespace {

Database& WithTable(Database& database) {
    database.Run("CREATE TABLE IF NOT EXISTS runs (playerId TEXT PRIMARY KEY, run TEXT NOT NULL)");
    return database;
}

}  // namespace

std::optional<Run> Run::Load(Request& request) {
    const auto rows =
        WithTable(request.database).Run("SELECT run FROM runs WHERE playerId = ?", {request.GetPlayer().Id});
    if (rows.empty()) return std::nullopt;
    return ParseJson<Run>(rows.front()["run"].GetString());
}

void Run::Forget(Request& request) {
    WithTable(request.database).Run("DELETE FROM runs WHERE playerId = ?", {request.GetPlayer().Id});
}

void Run::Save(Request& request) const {
    WithTable(request.database).Run("REPLACE INTO runs VALUES (?, ?)", {request.GetPlayer().Id, ToJsonText(*this)});
}

}  // namespace selvarn::server
