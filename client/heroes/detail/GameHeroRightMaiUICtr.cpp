#include "client/heroes/detail/GameHeroRightMaiUICtr.h"

#include <algorithm>

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/heroes/MeridianRows.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GameHeroRightMaiUICtr);

bool GameHeroRightMaiUICtr::HaveInfo(int heroId) {
    const Shared<GameHeroModel> hero = GamePlayerMng::Instance().GetHero(heroId);
    if (!hero) return false;
    for (const eHeroMaiType line : {eHeroMaiType::Ren, eHeroMaiType::Du, eHeroMaiType::Lase}) {
        const int length = TplMeridianProps::MaxLength(line);
        int firstClosed = 0;
        while (firstClosed < length && hero->GetMaiState(line, firstClosed)) ++firstClosed;
        if (firstClosed < length && CanOpen(hero, line, firstClosed)) return true;
    }
    return false;
}

bool GameHeroRightMaiUICtr::ArmyHaveInfo(int heroId) {
    return std::ranges::count(GamePlayerMng::Instance().GetArmyHeroIds(), heroId) > 0 && HaveInfo(heroId);
}

bool GameHeroRightMaiUICtr::CanOpen(const Shared<GameHeroModel>& hero, eHeroMaiType line, int index) {
    if (!hero || !hero->MaiCanOpen(line, index)) return false;
    const auto costs = TplHero::GetMeridianConsume(hero->GetId(), line, index);
    return costs && std::ranges::all_of(*costs, [](const std::vector<int>& cost) {
               return GamePlayerMng::Instance().GetGoodNum(cost.at(0)) >= cost.at(1);
           });
}

}  // namespace selvarn
