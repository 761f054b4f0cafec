/*
 * Describes equipment sets and filters them by faction, dreamland and slot. The functions that
 * list sets run a test over the whole table and reduce the matches to ids, while the two lookups
 * by set id go through RequireSuit. Searching for a piece's slot and drawing a random slot both
 * rest on TranSlot, where 0 marks a slot without a piece.
 */
#include "client/tables/dreamland/TplSuit.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

// Must stay in ascending order, as TranSlot takes the first and last entries as the bounds of its
// range.
constexpr std::array kSlots = {eEquipPos::Helmet, eEquipPos::Ornament, eEquipPos::Cloth, eEquipPos::Glove,
                               eEquipPos::Shoes};
constexpr int kIdsPerPairOfSets = 5;
// Compared as a whole text, so a set that lists the four factions in another order does not count
// as being for everyone.
constexpr std::string_view kEveryFaction = "1|2|3|4";

std::vector<int> IdsOf(const std::vector<Shared<TplSuit>>& suits) {
    std::vector<int> ids;
    for (const auto& suit : suits) ids.push_back(suit->id);
    return ids;
}

// Never returns null, so callers can use the result directly.
Shared<TplSuit> RequireSuit(int setId) {
    const auto suit = TplSuit::GetTpl(setId);
    if (!suit) throw Error("there is no equipment set {}", setId);
    return suit;
}

}  // namespace

SELVARN_TABLE(TplSuit);
SELVARN_TABLE(TplEquipProp);

int TplSuit::GetSuitCount(int setId) { return RequireSuit(setId)->GetEffectCount(); }

std::vector<int> TplSuit::GetEquipments(int setId) { return RequireSuit(setId)->GetAllId(); }

// Both tests are needed: a set for several factions fits each of them, but is exclusive to none.
std::vector<int> TplSuit::GetFactionSuits(eHeroFaction faction) {
    return IdsOf(
        FindAll([&](const auto& suit) { return suit.GetFactionExclusive() != 0 && suit.DoesFactionFit(faction); }));
}

std::vector<int> TplSuit::GetDreamlandSuits(int dreamlandId) {
    return IdsOf(FindAll([&](const auto& suit) { return suit.DoesDreamlandFit(dreamlandId); }));
}

std::vector<int> TplSuit::GetAllUsableSuits() {
    return IdsOf(FindAll([](const auto& suit) { return suit.IsForEveryone() && suit.IsGlobal(); }));
}

std::vector<int> TplSuit::GetOtherEquips(int itemId) {
    // A negative id would leave a negative remainder and fall into the default case.
    if (itemId < 0) return {};
    // Ids 6 and 7 form a pair, and 8, 9 and 10 a set of three. So 7 leaves 2 and gives 6, while 10
    // leaves 0 and gives 9 and 8.
    switch (itemId % kIdsPerPairOfSets) {
        case 1:
            return {itemId + 1};
        case 2:
            return {itemId - 1};
        case 3:
            return {itemId + 1, itemId + 2};
        case 4:
            return {itemId - 1, itemId + 1};
        default:
            return {itemId - 1, itemId - 2};
    }
}

std::string TplSuit::GetTplName() const { return "suit"; }

const std::string& TplSuit::GetName() const { return name; }

const std::string& TplSuit::GetEffect() const { return effect; }

int TplSuit::TranSlot(eEquipPos pos) const {
    // Keeps the index below within the five slots; `None` gets 0 as well.
    if (pos < kSlots.front() || pos > kSlots.back()) return 0;
    return std::array{slot1, slot2, slot3, slot4, slot5}[ToInt(pos) - 1];
}

eEquipPos TplSuit::GetSlot(int itemId) const {
    // `itemId` must be a real id, since 0 would match the first slot without a piece.
    for (const eEquipPos pos : kSlots) {
        if (TranSlot(pos) == itemId) return pos;
    }
    return eEquipPos::None;
}

std::vector<int> TplSuit::GetAllId() const {
    std::vector<int> ids = {slot1, slot2, slot3, slot4, slot5};
    std::erase(ids, 0);
    return ids;
}

int TplSuit::GetEffectCount() const { return static_cast<int>(GetAllId().size()); }

eEquipPos TplSuit::RangeSlot(const Shared<SeededRandom>& random) const {
    // Without this test the loop below would never end for a set that has no pieces.
    if (GetEffectCount() == 0) return eEquipPos::None;
    // A saved run replays its draws, so this must keep drawing among all five slots.
    for (;;) {
        const eEquipPos pos = kSlots[KTool::RangeInt(static_cast<int>(kSlots.size()), random)];
        if (TranSlot(pos) != 0) return pos;
    }
}

bool TplSuit::DoesFactionFit(eHeroFaction heroFaction) const {
    // Compares whole numbers between the bars. A part that is not a number matches no faction.
    return std::ranges::any_of(SplitViews(faction, "|"),
                               [&](std::string_view part) { return ParseInt(part) == ToInt(heroFaction); });
}

bool TplSuit::IsForEveryone() const { return faction == kEveryFaction; }

// "2" gives 2, while "1|2" as a whole is not a number and gives 0.
int TplSuit::GetFactionExclusive() const { return ParseInt(faction).value_or(0); }

bool TplSuit::IsGlobal() const { return dreamland == 0; }

bool TplSuit::DoesDreamlandFit(int dreamlandId) const { return dreamland == dreamlandId; }

// The slot's number is the row's id, so no search by slot is needed.
Shared<TplEquipProp> TplEquipProp::GetEquipProp(int slot) { return GetTpl(slot); }

std::string TplEquipProp::GetTplName() const { return "equip_props"; }

}  // namespace selvarn
