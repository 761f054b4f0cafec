#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/json/Json.h"

namespace selvarn::server {

/// The client's table files as plain JSON rows, each read at its first use. A table is named by its file without
/// "tpl_". A row leaves out the columns that are at their default:
///
///     int souls = tables.Get("upgrade_star", 2).GetOr("hero", 0);
///
/// For one thread at a time. A file that is missing or faulty throws an `Error` that names it.
class Tables {
public:
    explicit Tables(std::filesystem::path folder);

    /// In file order.
    const std::vector<Json>& GetAll(std::string_view table) const;
    /// The first row with that id, or null. For an id that a client sent.
    const Json* Find(std::string_view table, int id) const;
    /// Throws when there is none. For an id that the content names.
    const Json& Get(std::string_view table, int id) const;
    /// The length of a list that has an entry for each row, at id - 1.
    int GetHighestId(std::string_view table) const;

private:
    struct Table {
        std::vector<Json> rows;
        std::unordered_map<int, std::size_t> positions;
        int highestId = 0;
    };

    const Table& Load(std::string_view table) const;

    std::filesystem::path folder;
    mutable std::map<std::string, Table, std::less<>> loaded;
};

}  // namespace selvarn::server
