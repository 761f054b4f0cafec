#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/assets/eABType.h"
#include "client/tables/eTplType.h"
#include "engine/json/JsonTree.h"

/// The words in which a test says what the columns of the tables refer to. They work on the tables' own JSON.
namespace selvarn::references {

/// What a column refers to.
struct Target {
    /// For the message about a value that names nothing.
    std::string description;
    std::function<bool(const Json& value, const Json& row)> exists;
};

/// A row with the value plus `offset` as its id.
Target Row(eTplType table, int offset = 0);
/// A row that has the value in that column.
Target RowBy(eTplType table, std::string column);
/// An item, or a card as goods.
Target Goods();
/// A sprite whose name is the value between these two texts.
Target SpriteIn(eABType bundle, std::string prefix = "", std::string suffix = "");
/// A figure or a sound in the bundle of the model that `modelOf` finds for the row.
Target FigureOf(std::function<std::string(const Json& row)> modelOf);
Target SoundOf(std::function<std::string(const Json& row)> modelOf);

/// Takes the references out of one cell.
using Pick = std::function<std::vector<Json>(const Json& cell, const Json& row)>;

/// Every number and text, at any depth, but 0 and "".
std::vector<Json> Each(const Json& cell, const Json& row);
/// The first entry of a list such as [goods id, count], or of each list in a list of those.
std::vector<Json> Firsts(const Json& cell, const Json& row);
/// Every id of a list of [first, last] ranges.
std::vector<Json> Ranges(const Json& cell, const Json& row);
/// The numbers of a text such as "1|3".
std::vector<Json> Bars(const Json& cell, const Json& row);
/// Every card that a deck text can yield.
std::vector<Json> Deck(const Json& cell, const Json& row);
/// The second entries of those [kind, value] pairs that are of that kind.
Pick PairsOfKind(int kind);
/// Only in the rows whose `column` lies from `least` to `most`, or is exactly `least`.
Pick Where(std::string column, int least, int most, Pick pick = Each);
Pick Where(std::string column, int least, Pick pick = Each);

struct Reference {
    eTplType table;
    /// With blanks between them.
    std::string columns;
    Target target;
    Pick pick = Each;
};

/// A line for each value that names nothing, with its table, row and column. The tables must be loaded.
std::vector<std::string> FindDangling(const Reference& reference, const Json& rows);

/// The table as its file has it.
Json ReadTable(eTplType table);

}  // namespace selvarn::references
