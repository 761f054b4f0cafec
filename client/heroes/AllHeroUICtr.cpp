/*
 * Works out the hero list's red dots from the hero table. GetFactionHave combines the heroes' own
 * checks into one flag per faction, and HaveInfo reduces those flags to a single answer.
 */
#include "client/heroes/AllHeroUICtr.h"

#include "client/core/NotBuiltYet.h"
#include "client/game/GameHeroModel.h"
#include "client/heroes/GameHeroInfoUICtr.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

Ref<AllHeroUICtr> AllHeroUICtr::ShowInfoOne(const Heroes&, Action<int>, bool, bool, bool, const std::vector<int>&) {
    NotBuiltYet("AllHeroUICtr::ShowInfoOne");
    return {};
}

Ref<AllHeroUICtr> AllHeroUICtr::ShowInfoTwo(const Heroes&, Action<int>, bool, bool, eHeroFaction,
                                            const std::vector<int>&) {
    NotBuiltYet("AllHeroUICtr::ShowInfoTwo");
    return {};
}

bool AllHeroUICtr::HaveInfo() {
    for (const auto& [faction, have] : GetFactionHave()) {
        if (have) return true;
    }
    return false;
}

OrderedMap<eHeroFaction, bool> AllHeroUICtr::GetFactionHave() {
    OrderedMap<eHeroFaction, bool> factions;
    for (const auto& [heroId, hero] : TplHero::GetTpls()) {
        // Indexing adds the faction at its first hero, so factions without a red dot are listed
        // too.
        bool& have = factions[hero->GetFaction()];
        // Once a faction's flag is set, its other heroes are not checked.
        have = have || GameHeroInfoUICtr::HaveInfo(heroId);
    }
    return factions;
}

}  // namespace selvarn
