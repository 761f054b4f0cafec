/*
 * Reads table files on demand and keeps them as long as the object lives. Every lookup goes
 * through Load, which parses a file once and indexes its rows by id.
 */
#include "server/content/Tables.h"

#include <algorithm>

#include "engine/platform/Files.h"

namespace selvarn::server {

Tables::Tables(std::filesystem::path folder) : folder(std::move(folder)) {}

const std::vector<Json>& Tables::GetAll(std::string_view table) const { return Load(table).rows; }

const Json* Tables::Find(std::string_view table, int id) const {
    const Table& known = Load(table);
    const auto found = known.positions.find(id);
    // The pointer stays valid while other tables load, because a std::map does not move its
    // entries and none is erased.
    return found == known.positions.end() ? nullptr : &known.rows[found->second];
}

const Json& Tables::Get(std::string_view table, int id) const {
    if (const Json* row = Find(table, id)) return *row;
    throw Error("tpl_{} has no row {}", table, id);
}

int Tables::GetHighestId(std::string_view table) const { return Load(table).highestId; }

const Tables::Table& Tables::Load(std::string_view name) const {
    if (const auto found = loaded.find(name); found != loaded.end()) return found->second;

    const std::filesystem::path file = folder / fmt::format("tpl_{}.json", name);
    Table table;
    try {
        table.rows = ParseJson<std::vector<Json>>(ReadFile(file));
        for (std::size_t position = 0; position < table.rows.size(); ++position) {
            const int id = table.rows[position].GetOr("id", 0);
            // emplace keeps the position of the first row when an id occurs twice. A row without
            // an id counts as 0.
            table.positions.emplace(id, position);
            table.highestId = std::max(table.highestId, id);
        }
    } catch (const JsonError& error) {
        throw Error("{}: {}", file.string(), error.what());
    }
    // Stored only after the whole file is parsed, so a failed load leaves nothing behind and the
    // next call tries again.
    return loaded.emplace(name, std::move(table)).first->second;
}

}  // namespace selvarn::server
