/*
 * Expands the compact deck texts of enemies into card ids, and finds enemies and hand-size rows.
 * GetDeck1 and GetDeck2 pass their text to TranNpcAction, which strips the outer brackets, splits
 * the rest at its outer commas, takes the last element as the repeat count and calls itself for
 * nested lists. Random counts and choices are drawn during the expansion.
 */
#include "client/tables/dreamland/TplNpc.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

/// No deck comes near it. It keeps a mistyped repeat count from hanging the game.
constexpr int kLongestDeck = 10'000;

// Drops the first and last character without looking at what they are.
std::string_view WithoutEnds(std::string_view text) { return text.size() < 2 ? "" : text.substr(1, text.size() - 2); }

int NumberIn(std::string_view text) { return ParseInt(text).value_or(0); }

/// Splits at the commas outside brackets. Brackets are not counted: the first closing one ends them all.
std::vector<std::string_view> SplitElements(std::string_view text) {
    std::vector<std::string_view> elements;
    std::size_t start = 0;
    bool inside = false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (text[at] == '[' || text[at] == ']') inside = text[at] == '[';
        if (text[at] != ',' || inside) continue;
        elements.push_back(text.substr(start, at - start));
        start = at + 1;
    }
    // Runs for an empty text too, so the result is never empty and the caller may use `back()`.
    elements.push_back(text.substr(start));
    return elements;
}

int DrawRepeatCount(std::string_view text) {
    const auto ends = SplitViews(text, "-");
    const int least = NumberIn(ends[0]);
    const int most = ends.size() > 1 ? NumberIn(ends[1]) : least;
    if (std::max(least, most) > kLongestDeck) throw Error("a deck text repeats its cards {} times", text);
    // The upper bound is excluded, hence the 1: "2-3" draws 2 or 3. A range that does not rise,
    // such as "3-2", gives its first number without a draw.
    return most > least ? KTool::RandomNext(nullptr, least, most + 1) : least;
}

int DrawChoice(std::string_view text) {
    const auto choices = SplitViews(WithoutEnds(text), "|");
    return NumberIn(choices[KTool::RangeInt(static_cast<int>(choices.size()))]);
}

}  // namespace

SELVARN_TABLE(TplNpc);
SELVARN_TABLE(TplNpcProps);
SELVARN_TABLE(TplNpcDeck);

void TplNpc::TranNpcAction(std::string_view text, std::vector<int>& list) {
    auto elements = SplitElements(WithoutEnds(text));
    // Drawn once, before the rounds. An empty deck text ends up here as an empty element, which
    // counts as 0 and gives no cards.
    const int repeats = DrawRepeatCount(elements.back());
    elements.pop_back();
    for (int round = 0; round < repeats; ++round) {
        for (const std::string_view element : elements) {
            // Tested before "|", because a nested list may itself contain choices.
            if (Contains(element, "[")) {
                TranNpcAction(element, list);
            } else {
                // A choice is drawn again in every round, so repeats can give different cards.
                list.push_back(Contains(element, "|") ? DrawChoice(element) : NumberIn(element));
            }
            // Checked after each element, as nested repeats multiply: each count may be within its
            // limit while their product is not.
            if (std::ssize(list) > kLongestDeck) throw Error("the deck text {} makes too many cards", text);
        }
    }
}

Shared<TplNpc> TplNpc::GetNpcByHiddenCard(int cardId) {
    // `hiddenCard` is a goods id, which is the card id plus a fixed offset.
    return FindFirst([&](const auto& enemy) { return enemy.hiddenCard == cardId + TplCard::CardItemAdd; });
}

std::string TplNpc::GetTplName() const { return "npc"; }

Shared<TplHero> TplNpc::Tpl() const {
    // Keeps the row after the first successful lookup; a failed one is tried again on the next
    // call.
    if (!figure) figure = TplHero::GetTpl(heroId);
    return figure;
}

std::vector<int> TplNpc::GetDeck1() const {
    std::vector<int> deck;
    TranNpcAction(deck1, deck);
    return deck;
}

std::vector<int> TplNpc::GetDeck2() const {
    std::vector<int> deck;
    TranNpcAction(deck2, deck);
    return deck;
}

std::string TplNpcProps::GetTplName() const { return "npc_props"; }

std::string TplNpcDeck::GetTplName() const { return "npc_deck"; }

Shared<TplNpcDeck> TplNpcDeckList::GetRealData(int level) const {
    const auto& rows = GetList();
    if (rows.empty()) return nullptr;
    const auto above = std::ranges::find_if(rows, [level](const auto& row) { return row->level > level; });
    // With rows at levels 1, 5 and 10, level 7 finds the row at 10 and steps back to 5. Level 20
    // finds the end and steps back to the last row.
    return above == rows.begin() ? *above : *std::prev(above);
}

}  // namespace selvarn
