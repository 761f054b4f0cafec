/*
 * Sorts the heroes that can be found into three rows by quality. The lists are built anew at each
 * Enter, since the filter depends on which factions are open to the player.
 */
#include "client/store/draw/SeeHeroCardUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/TplTool.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

bool IsInLibrary(const TplHero& hero) {
    // The soul item has the hero's id plus an offset. A hero without such a row is left out, and
    // the null check below must stay ahead of isSpecial.
    const Shared<TplItem> souls = TplItem::GetTpl(hero.id + TplHero::HeroItemAdd);
    return hero.id <= TplHero::maxHeroId && GamePlayerMng::Instance().heroes.DoesFactionOpened(hero.GetFaction()) &&
           souls && souls->isSpecial == 0;
}

}  // namespace

SELVARN_COMPONENT(SeeHeroCardUICtr);

void SeeHeroCardUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    // Index 0 belongs to Content_list_1, which ShowAllHero fills with the orange heroes.
    for (std::size_t i = 0; i < contentLists.size(); ++i)
        contentLists[i].Init(GetGo(fmt::format("Content_list_{}", i + 1)));
}

void SeeHeroCardUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    ShowAllHero();
}

void SeeHeroCardUICtr::ShowAllHero() {
    std::map<eFiveQuationType, std::vector<Shared<JsonItemModel>>> heroes;
    for (const Shared<TplData>& row : TplTool::Instance().GetTplDatas(eTplType::HeroInfo)) {
        const Shared<TplHero> hero = row.As<TplHero>();
        if (!IsInLibrary(*hero)) continue;
        const auto good = MakeShared<JsonItemModel>(hero->id + TplHero::HeroAdd, 1);
        // A blank takes the place of the count.
        good->SetNumStr(" ");
        heroes[good->GetGoodQuality()].push_back(good);
    }
    using enum eFiveQuationType;
    // A quality without heroes yields an empty list here, so its row is still updated. Heroes of
    // other qualities are grouped but not shown.
    contentLists[0].UpdateItems(heroes[Orange]);
    contentLists[1].UpdateItems(heroes[Purple]);
    contentLists[2].UpdateItems(heroes[Blue]);
    // Comes last, so that the layout is measured with all three rows filled.
    KExtend::ForceRebuildLayoutImmediate(GetGo("RecyclingList"));
}

}  // namespace selvarn
