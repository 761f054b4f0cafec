/*
 * Turns a table's JSON text into rows and an index by id. `LoadData` gives the registry `ReadText`
 * as callback, which parses everything before `SetDatas` replaces anything, so a text that throws
 * leaves the old rows in place.
 */
#include "client/tables/TplListCtr.h"

#include "client/tables/TplTool.h"

namespace selvarn {

void ITplList::LoadData(const std::string& path, eTplType) {
    TplTool::Instance().LoadInfo(path, {this, &ITplList::ReadText});
}

void ITplList::ReadText(const std::string& text) { SetDatas(ParseRows(text)); }

Shared<TplData> ITplList::GetData(int id) const {
    const auto found = rowsById.find(id);
    return found == rowsById.end() ? nullptr : found->second;
}

const ITplList::Rows& ITplList::GetDatas() const { return listInfo; }

ITplList::Rows ITplList::ParseRows(std::string_view text) const {
    Rows rows;
    Json::ParseEach(text, [&](const Json& row) {
        if (!row.IsObject()) row.ThrowNot("an object");
        rows.push_back(ReadRow(row));
    });
    return rows;
}

void ITplList::SetDatas(Rows rows) {
    listInfo = std::move(rows);
    rowsById.clear();
    rowsById.reserve(listInfo.size());
    // `try_emplace` keeps the first of several rows with one id: for the ids 3, 7, 3 the list
    // holds three rows, and the index gives the first 3.
    for (const auto& row : listInfo) rowsById.try_emplace(row->id, row);
    // Must come last, because the subclass rebuilds its typed list from `GetDatas`.
    OnRowsChanged();
}

}  // namespace selvarn
