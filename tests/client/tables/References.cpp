/*
 * Looks for table cells that point to something that does not exist. A Reference joins a Pick,
 * which takes the values out of a cell, with a Target, which tells whether such a value exists.
 * FindDangling runs them over the rows and writes a line for each value that fails. Targets ask
 * the loaded tables or load asset bundles as they go, so a check can step the engine.
 */
#include "tests/client/tables/References.h"

#include <regex>

#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/tables/TplTool.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/Engine.h"
#include "engine/base/Strings.h"
#include "engine/bundle/TextAsset.h"

namespace selvarn::references {
namespace {

// Waits for the bundle and hands its name back, so that the call can stand inside the lookup that
// needs it.
std::string Loaded(const std::string& bundle) {
    bool done = false;
    // The callback writes to a local variable; that holds because the loop below does not leave
    // before it has run.
    KNormalAssetMng::Instance().LoadAssetBundles(
        {bundle}, [](float) {}, Unowned([&done] { done = true; }));
    while (!done) Engine::Get().Step();
    return bundle;
}

// Empty texts and zeros stand for no reference and are dropped at any depth: [[5, 0], 7] gives 5
// and 7.
void Flatten(const Json& json, std::vector<Json>& values) {
    if (json.IsArray()) {
        for (const Json& element : json.GetElements()) Flatten(element, values);
    } else if (const std::string text = json.ToText(); !text.empty() && text != "0") {
        values.push_back(json);
    }
}

}  // namespace

// The offset is added to the cell before the search: with 100, a cell of 7 needs row 107, and the
// description ends in (+100).
Target Row(eTplType table, int offset) {
    return {fmt::format("row of {}{}", TplTool::GetTplPath(table), offset ? fmt::format(" ({:+})", offset) : ""),
            [=](const Json& value, const Json&) {
                return bool(TplTool::Instance().GetTplData(table, value.As<int>() + offset));
            }};
}

// For cells that refer to a column other than the id. The table is parsed anew for each value
// tested, so long lists are slow; rows without the column are passed over.
Target RowBy(eTplType table, std::string column) {
    return {fmt::format("{} of {}", column, TplTool::GetTplPath(table)), [=](const Json& value, const Json&) {
                const Json rows = ReadTable(table);
                return std::ranges::any_of(rows.GetElements(), [&](const Json& row) {
                    const Json* cell = row.Find(column);
                    return cell && *cell == value;
                });
            }};
}

// A number may name an item directly or a card, whose id lies CardAdd below it.
Target Goods() {
    return {"goods", [](const Json& value, const Json&) {
                return TplItem::GetTpl(value.As<int>()) || TplCard::GetTpl(value.As<int>() - TplCard::CardAdd);
            }};
}

Target SpriteIn(eABType bundle, std::string prefix, std::string suffix) {
    return {
        fmt::format("sprite {}*{} in {}", prefix, suffix, EnumName(bundle)), [=](const Json& value, const Json&) {
            return bool(KLoad::FindSprite(Loaded(KResourceMng::TranAbToStr(bundle)), prefix + value.ToText() + suffix));
        }};
}

// The folder follows from the whole row through modelOf, and the cell gives just the name within
// it.
Target FigureOf(std::function<std::string(const Json&)> modelOf) {
    return {"figure", [=](const Json& value, const Json& row) {
                return bool(KLoad::LoadSDA(Loaded("heros/" + modelOf(row)), TplHero::GetAsset1Name(value.ToText())));
            }};
}

Target SoundOf(std::function<std::string(const Json&)> modelOf) {
    return {"sound", [=](const Json& value, const Json& row) {
                return bool(KLoad::LoadAudioClicp(Loaded("heros/" + modelOf(row)), value.ToText()));
            }};
}

std::vector<Json> Each(const Json& cell, const Json&) {
    std::vector<Json> values;
    Flatten(cell, values);
    return values;
}

// The first entry decides the shape: [5, 2] is one reference and gives 5, while [[5, 2], [7, 1]]
// gives 5 and 7. An empty cell gives nothing.
std::vector<Json> Firsts(const Json& cell, const Json&) {
    const Json::Elements& entries = cell.GetElements();
    if (!entries.empty() && !entries.front().IsArray()) return {entries.front()};
    std::vector<Json> values;
    for (const Json& entry : entries) values.push_back(entry.GetElements().at(0));
    return values;
}

// Both ends belong to a range, and a single number is its own end: [[3, 6], [9]] gives 3, 4, 5, 6
// and 9.
std::vector<Json> Ranges(const Json& cell, const Json&) {
    std::vector<Json> values;
    for (const auto& range : cell.As<std::vector<std::vector<int>>>()) {
        for (int id = range.at(0); id <= range.back(); ++id) values.emplace_back(id);
    }
    return values;
}

std::vector<Json> Bars(const Json& cell, const Json&) {
    std::vector<Json> values;
    // A part that is no number becomes 0 and is still tested, unlike the zeros that Flatten drops:
    // "3|x" gives 3 and 0.
    for (const auto part : SplitViews(cell.GetString(), "|")) values.emplace_back(ParseInt(part).value_or(0));
    return values;
}

std::vector<Json> Deck(const Json& cell, const Json&) {
    // A repeat count is followed by "]" or "-", and a card by anything else.
    static const std::regex kCard(R"((\d+)[,|)])");
    const std::string& text = cell.GetString();
    std::vector<Json> values;
    for (std::sregex_iterator card(text.begin(), text.end(), kCard); card != std::sregex_iterator(); ++card) {
        values.emplace_back(std::stoi(card->str(1)));
    }
    return values;
}

// Keeps the second number of the pairs that start with kind: for kind 1, [[1, 5], [2, 8], [1, 9]]
// gives 5 and 9.
Pick PairsOfKind(int kind) {
    return [kind](const Json& cell, const Json&) {
        std::vector<Json> values;
        for (const auto& pair : cell.As<std::vector<std::array<int, 2>>>()) {
            if (pair[0] == kind) values.emplace_back(pair[1]);
        }
        return values;
    };
}

Pick Where(std::string column, int least, int most, Pick pick) {
    return [=](const Json& cell, const Json& row) {
        const Json* found = row.Find(column);
        // A row without the column counts as 0, so bounds that take in 0 admit it. Both bounds are
        // inclusive.
        const int value = found ? found->As<int>() : 0;
        return value >= least && value <= most ? pick(cell, row) : std::vector<Json>();
    };
}

Pick Where(std::string column, int least, Pick pick) { return Where(std::move(column), least, least, std::move(pick)); }

std::vector<std::string> FindDangling(const Reference& reference, const Json& rows) {
    std::vector<std::string> lines;
    for (const Json& row : rows.GetElements()) {
        for (const std::string& column : Split(reference.columns, " ")) {
            const Json* cell = row.Find(column);
            // An absent or null cell refers to nothing and is no finding.
            if (!cell || cell->IsNull()) continue;
            for (const Json& value : reference.pick(*cell, row)) {
                // The row goes along because a figure or sound cannot be found by the cell alone.
                if (reference.target.exists(value, row)) continue;
                lines.push_back(fmt::format("{} row {}, {}: {} is no {}", TplTool::GetTplPath(reference.table),
                                            row.Get<int>("id"), column, value.Dump(), reference.target.description));
            }
        }
    }
    return lines;
}

// Gives the table as plain JSON, not as row objects, so columns can be looked up by name.
Json ReadTable(eTplType table) {
    return Json::Parse(KLoad::LoadTex(eABType::UnlessLoginTpl, TplTool::GetTplPath(table))->GetText());
}

}  // namespace selvarn::references
