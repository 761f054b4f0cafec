/*
 * Chooses equipment by weighted draw and builds the chosen piece. A draw gathers the candidate
 * sets, weighs their items by what the team already owns, worn or spare, and walks the weights
 * with a seeded generator. Spawning then turns an item id or a set's slot into a new piece, or
 * into a preview of the next level if the team owns that kind.
 */
#include "client/dreamland/party/MapEquipGenMng.h"

#include <algorithm>
#include <map>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

constexpr int kFallbackSuit = 1;
constexpr int kPlainWeight = 1;
constexpr int kSecondOfThreeWeight = 7;
constexpr int kCompletingWeight = 15;

/// By rising item id, which is the order of a draw. Pieces that cannot be drawn are left out.
using Weights = std::map<int, int>;

// `Common` takes the same path as `All`. Without a row for the dreamland the list is empty, and a
// draw then ends in `kNoPiece`.
std::vector<int> GetCandidateSuits(eEquipmentType type) {
    const int dreamId = DreamMapMng::Instance().GetDreamId();
    if (type == eEquipmentType::Dreamland) return TplSuit::GetDreamlandSuits(dreamId);

    const eHeroFaction faction = DreamPlayerMng::Instance().heroes.GetHeroFac();
    if (type == eEquipmentType::Faction) {
        // Neutral heroes, such as a new player's, have no sets of their own and choose among all that they can find.
        if (std::vector<int> own = TplSuit::GetFactionSuits(faction); !own.empty()) return own;
    }
    const Shared<TplDreamland> dreamland = TplDreamland::GetTpl(dreamId);
    return dreamland ? dreamland->GetSuitsByFaction(faction) : std::vector<int>();
}

// For an item with two others in its group, holding one of them gives 7 and holding both gives 15.
// With a single other, holding it gives 15 at once. The test for 0 comes first, so that an item
// without others stays plain instead of counting as completing.
int GetWeight(int itemId, const OrderedMap<int, Shared<EquipModel>>& owned) {
    if (const Shared<EquipModel> piece = owned.GetOr(itemId)) return piece->IsMaxLevel() ? 0 : kPlainWeight;
    const std::vector<int> others = TplSuit::GetOtherEquips(itemId);
    const auto held = std::ranges::count_if(others, [&owned](int other) { return owned.Contains(other); });
    if (held == 0) return kPlainWeight;
    return held == std::ssize(others) ? kCompletingWeight : kSecondOfThreeWeight;
}

Weights GetWeights(eEquipmentType type) {
    const auto owned = DreamPlayerMng::Instance().equipment.GetEquipments();
    Weights weights;
    for (const int suitId : GetCandidateSuits(type)) {
        for (const int itemId : TplSuit::GetEquipments(suitId)) {
            if (const int weight = GetWeight(itemId, owned); weight > 0) weights[itemId] = weight;
        }
    }
    return weights;
}

// Takes each weight off the draw until it fits. With weights 1, 15 and 7 the total is 23, and a
// draw of 16 passes the first (15 left) and the second (0 left) and lands on the third.
int Draw(const Weights& weights, const Shared<SeededRandom>& random) {
    int total = 0;
    for (const auto& [itemId, weight] : weights) total += weight;
    int draw = KTool::RandomNext(random, 0, total);
    for (const auto& [itemId, weight] : weights) {
        if (draw < weight) return itemId;
        draw -= weight;
    }
    return MapEquipGenMng::kNoPiece;
}

// Works on a copy, so the owned piece stays as it is. If that has 10 health and 2 rage at level 2
// and would have 15 and 3 at level 3, the result shows 5 and 1. The level is assigned directly, as
// `SetStarLevel` would regrow the numbers.
Shared<EquipModel> MakeNextLevelsGain(const EquipModel& owned) {
    const auto gain = MakeShared<EquipModel>(owned);
    gain->UpgradeLevel();
    gain->level = 1;
    gain->SetInfo(gain->hp - owned.hp, gain->atk - owned.atk, gain->ap - owned.ap, gain->def - owned.def);
    return gain;
}

}  // namespace

void MapEquipGenMng::Init() {}

int MapEquipGenMng::RangeEquip(const Shared<SeededRandom>& random, eEquipmentType equipType) const {
    return Draw(GetWeights(equipType), random);
}

std::vector<int> MapEquipGenMng::RangeEquip(int num, std::int64_t seed, eEquipmentType equipType) const {
    const Weights weights = GetWeights(equipType);
    const auto random = KTool::GetRandom(seed);
    std::vector<int> ids;
    // A repeated id is drawn again, and its weight stays in the total. The second condition ends
    // the loop once every drawable piece is chosen; it relies on `GetWeights` leaving out weights
    // of 0, which could never be drawn.
    while (std::ssize(ids) < num && ids.size() < weights.size()) {
        const int id = Draw(weights, random);
        if (!Contains(ids, id)) ids.push_back(id);
    }
    return ids;
}

Shared<EquipModel> MapEquipGenMng::SpawnEquip(int suitId, eEquipPos pos, int level, std::int64_t seed) const {
    const int itemId = GetEquip(suitId, pos);
    if (itemId == kNoPiece) return nullptr;
    // The level and seed passed in have no effect on a kind that is owned.
    if (const auto owned = DreamPlayerMng::Instance().equipment.GetEquip(itemId)) return MakeNextLevelsGain(*owned);
    const auto piece = MakeShared<EquipModel>(TplItem::GetTpl(itemId));
    piece->seed = seed;
    // The level comes last, because growing reads the slot and the seed.
    piece->SetSuitTpl(suitId).SetPropsTpl(pos).SetStarLevel(level);
    return piece;
}

Shared<EquipModel> MapEquipGenMng::SpawnEquip(int equipId, std::int64_t seed) const {
    for (const Shared<TplSuit>& suit : TplSuit::GetAll()) {
        const eEquipPos pos = suit->GetSlot(equipId);
        if (pos != eEquipPos::None) return SpawnEquip(suit->id, pos, GetEquipLevel(), seed);
    }
    return SpawnEquip(kFallbackSuit, eEquipPos::Helmet, GetEquipLevel(), seed);
}

int MapEquipGenMng::GetEquipLevel() const { return 1; }

int MapEquipGenMng::GetEquip(int suitId, eEquipPos pos) const {
    const Shared<TplSuit> suit = TplSuit::GetTpl(suitId);
    const int itemId = suit ? suit->TranSlot(pos) : 0;
    return itemId > 0 && TplItem::GetTpl(itemId) ? itemId : kNoPiece;
}

}  // namespace selvarn
