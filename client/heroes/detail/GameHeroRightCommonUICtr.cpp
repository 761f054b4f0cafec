/*
 * Switches a hero page on and off, and reads a hero whether or not the player owns him. Both
 * readers look for the player's own model first and fall back on the table row.
 */
#include "client/heroes/detail/GameHeroRightCommonUICtr.h"

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

void GameHeroRightCommonUICtr::Init() { Exit(); }

void GameHeroRightCommonUICtr::End() {}

void GameHeroRightCommonUICtr::Enter(int) { GetNode()->SetActive(true); }

void GameHeroRightCommonUICtr::Exit() { GetNode()->SetActive(false); }

OrderedMap<ePlayerProperty, int> GameHeroRightCommonUICtr::GetHeroProperties(int heroId) {
    using enum ePlayerProperty;
    const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(heroId);
    const Shared<TplHero> row = TplHero::GetTpl(heroId);
    OrderedMap<ePlayerProperty, int> values;
    for (const ePlayerProperty property : {Hp, Ap, Atk, Def, Food, Gold, Mp}) {
        // Each of the seven properties gets an entry, so a page finds them all in the map.
        values[property] =
            owned ? owned->GetPlayerProperty(property, /*withHun=*/false) : row->GetPlayerProperty(property);
    }
    return values;
}

Shared<GameHeroModel> GameHeroRightCommonUICtr::GetGameHeroModel(int heroId) {
    const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(heroId);
    // The new model is not added to the player's heroes here, so changes to it do not reach them.
    return owned ? owned : MakeShared<GameHeroModel>(TplHero::GetTpl(heroId));
}

}  // namespace selvarn
