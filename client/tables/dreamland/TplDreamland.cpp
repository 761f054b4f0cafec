/*
 * Answers lookups on the regions and on their difficulty steps. A region row builds the names of
 * its map assets, can take over another region's enemies and map, and hands out reward lists and
 * the ids of the equipment sets that fit a faction. The step lookups filter the step table by
 * dreamland id.
 */
#include "client/tables/dreamland/TplDreamland.h"

#include "client/assets/KResourceMng.h"
#include "client/tables/dreamland/TplSuit.h"

namespace selvarn {

SELVARN_TABLE(TplDreamland);
SELVARN_TABLE(TplDreamlandProgress);

std::string TplDreamland::GetTplName() const { return "dreamland"; }

std::string TplDreamland::GetAssetBundleName() const { return KResourceMng::kSceneryFolder + prefabName; }

std::string TplDreamland::GetPrefabName() const { return prefabName + "Map"; }

// The id, name, sets, bosses, weapons and reward lists stay this row's own.
void TplDreamland::SetInfo(const TplDreamland& other) {
    heroes = other.heroes;
    cards = other.cards;
    randHeroes = other.randHeroes;
    minions = other.minions;
    prefabName = other.prefabName;
}

std::optional<std::vector<int>> TplDreamland::GetProgressReward(int index, bool diff) const {
    // `progress4` is in both lists: index 4 without `diff` and index 1 with it give the same
    // rewards.
    const auto lists = diff ? std::vector{&progress4, &progress5, &progress6, &progress7, &progress8}
                            : std::vector{&progress1, &progress2, &progress3, &progress4};
    if (index < 1 || index > std::ssize(lists)) return std::nullopt;
    return *lists[index - 1];
}

std::vector<int> TplDreamland::GetSuitsByFaction(eHeroFaction faction) const {
    const auto fits = [faction](const TplSuit& suit) { return suit.IsForEveryone() || suit.DoesFactionFit(faction); };
    std::vector<int> ids;
    for (const int suitId : suits) {
        // An id without a row is skipped.
        const auto suit = TplSuit::GetTpl(suitId);
        if (suit && fits(*suit)) ids.push_back(suitId);
    }
    for (const auto& suit : TplSuit::GetAll()) {
        if (suit->IsGlobal() && fits(*suit)) ids.push_back(suit->id);
    }
    return ids;
}

Shared<TplDreamlandProgress> TplDreamlandProgress::GetTpl(int dreamId, int step) {
    // Step 10 is looked up as step 9; other steps are taken as they are.
    if (step == MaxProgress) --step;
    return FindFirst([&](const auto& row) { return row.dreamlandId == dreamId && row.progress == step; });
}

std::vector<Shared<TplDreamlandProgress>> TplDreamlandProgress::GetTpls(int dreamId) {
    return FindAll([&](const auto& row) { return row.dreamlandId == dreamId; });
}

Shared<TplDreamlandProgress> TplDreamlandProgress::GetDreamMinProgress(int dreamId) {
    // Does not compare `progress`, so the lowest step must stand first among the dreamland's rows.
    return FindFirst([&](const auto& row) { return row.dreamlandId == dreamId; });
}

}  // namespace selvarn
