/*
 * Checks the card and skill pictures of the real content against the game's tables. Sheets are
 * flattened into a map from picture name to its words, and tables into rows by id. The kind that a
 * picture states must then match the one worked out from the card's type or its script. A last
 * test looks for pictures that share all their words.
 */
#include <map>

#include "engine/base/Strings.h"
#include "engine/json/Json.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tools/packer/source/Element.h"

namespace selvarn::packer {
namespace {

using Words = std::map<std::string, std::string>;

/// Adds each picture's words under its name.
void Collect(const Element& element, Words words, std::map<std::string, Words>& pictures) {
    // The words are this call's own copy, so an element's attributes reach its descendants but not
    // its siblings. An inner attribute replaces an outer one of the same name.
    for (const auto& [name, value] : element.attributes) words[name] = value;
    if (element.tag == "sprite") pictures[element.Require("name")] = words;
    for (const Element& child : element.children) Collect(child, words, pictures);
}

std::map<std::string, Words> ReadPictures(const std::string& sheet) {
    std::map<std::string, Words> pictures;
    Collect(Element::Read(CONTENT_FOLDER "/art/" + sheet), {}, pictures);
    return pictures;
}

struct Row {
    int id = 0;
    int type = 0;
    int cardId = 0;
    int effect1 = 0, effect2 = 0, effect3 = 0;
    int target1 = 0, target2 = 0, target3 = 0;
    SELVARN_JSON(id, type, cardId, effect1, effect2, effect3, target1, target2, target3);
};

std::map<int, Row> ReadTable(const std::string& name) {
    std::map<int, Row> rows;
    for (Row& row : ParseJson<std::vector<Row>>(ReadFile(CONTENT_FOLDER "/tables/UnlessLoginTpl/" + name + ".json"))) {
        // If an id is repeated, emplace keeps the first row.
        rows.emplace(row.id, row);
    }
    return rows;
}

/// What the first effect does that is more than a condition or a preparation; empty without one.
std::string KindOf(const Row& script) {
    constexpr int kOther = 2;
    static const std::map<int, std::string> kinds = {
        {16, "attack"}, {17, "attack"}, {18, "attack"}, {19, "attack"}, {20, "attack"}, {7, "guard"},
        {5, "heal"},    {6, "heal"},    {3, "boost"},   {4, "boost"},   {10, "boost"},  {1, "cards"},
        {2, "cards"},   {9, "cards"},   {39, "cards"},  {45, "cards"},  {21, "hex"},
    };
    const std::pair<int, int> effects[] = {
        {script.effect1, script.target1}, {script.effect2, script.target2}, {script.effect3, script.target3}};
    // The first effect with a known kind decides. Effect 8 is not in the map, so 8 followed by 7
    // gives "guard". Effect 3 gives "boost", but "hex" when its own target is 2.
    for (const auto& [effect, target] : effects) {
        const auto kind = kinds.find(effect);
        if (kind != kinds.end()) return kind->second == "boost" && target == kOther ? "hex" : kind->second;
    }
    return "";
}

TEST(CardPicturesTest, ShowWhatTheCardDoes) {
    // The cards of the other types do nothing when they are played.
    const std::map<int, std::string> kindsByType = {{3, "formation"}, {4, "counter"}, {5, "beast"}, {6, "trap"}};
    const auto cards = ReadTable("tpl_card");
    const auto scripts = ReadTable("tpl_card_general");
    for (auto& [name, words] : ReadPictures("DreamAndGameCard/pictures.xml")) {
        // Ten of the enemies' cards share a picture.
        const int picture = ParseInt(name).value_or(0);
        // Picture 5001 stands for cards 5001 to 5010 and is checked by the first of them: 5002
        // leads to card 5011, and 5003 to 5021.
        const int id = picture > 5000 ? 5001 + (picture - 5001) * 10 : picture;
        const auto kind = kindsByType.find(cards.at(id).type);
        // Only a card whose type is not in the map needs a script row; for the others scripts.at
        // is not reached, so it cannot throw.
        EXPECT_EQ(words["kind"], kind == kindsByType.end() ? KindOf(scripts.at(id)) : kind->second) << name;
    }
}

TEST(CardPicturesTest, ShowWhatTheSkillDoes) {
    auto icons = ReadPictures("DreamAndGameSpriteCommon/skill-button.xml");
    const auto scripts = ReadTable("tpl_card_general");
    for (const auto& [id, skill] : ReadTable("tpl_skill")) {
        // A skill with an action of its own has no script to tell its kind.
        const std::string kind = KindOf(scripts.at(skill.cardId));
        // Indexing yields an empty text for a missing picture or word, so both fail the check
        // below.
        const std::string shown = icons["skill-" + std::to_string(id)]["kind"];
        EXPECT_TRUE(kind.empty() ? !shown.empty() : shown == kind) << id << " shows \"" << shown << '"';
    }
}

TEST(CardPicturesTest, NoTwoCardsHaveTheSame) {
    std::map<Words, std::string> known;
    for (auto& [name, words] : ReadPictures("DreamAndGameCard/pictures.xml")) {
        // Collect stores the sprite's own name among its words, which would make each picture look
        // different.
        words.erase("name");
        // A repeat leaves the map as it was, so `first` names the earlier picture with those
        // words.
        const auto [first, isNew] = known.emplace(words, name);
        EXPECT_TRUE(isNew) << "cards " << first->second << " and " << name;
    }
    // Without this an empty sheet would pass.
    EXPECT_FALSE(known.empty());
}

}  // namespace
}  // namespace selvarn::packer
