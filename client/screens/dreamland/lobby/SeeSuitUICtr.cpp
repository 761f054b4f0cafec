/*
 * Lists equipment sets under three tabs, all feeding one scroll list. Entering the panel first
 * copies what it needs from the lobby, the run's data and the leader's faction, and then opens the
 * map tab. Each tab marks its button and passes a list of set ids to updateInfo; the rows
 * themselves look up what to draw. The tabs rely on the data fetched on entering, so a change of
 * team shows after the panel is entered again or ShowAllHero is called.
 */
#include "client/screens/dreamland/lobby/SeeSuitUICtr.h"

#include "client/dreamland/IDreamData.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kPooledRows = 5;

// Translates the two parts separately and joins them, so the owner is passed untranslated: "通用"
// becomes "通用套装" where the text is left as it is.
std::string NameSets(const std::string& owner) { return I18n::GetText(owner) + I18n::GetText("套装"); }

}  // namespace

SELVARN_COMPONENT(SeeSuitUICtr);

void SeeSuitUICtr::Init() {
    KUIPanel::Init();
    loopL = GetGo<RecyclingScrollList>("VerticalScroll_Grid_Left");
    loopL->cellSource.SetInfo(eABType::GamePrefab, "SuitPreviewDisplay", kPooledRows);
    text_title->SetText(I18n::GetText("套装") + I18n::GetText("预览"));
    text_suit_all->SetText(NameSets("通用"));
    obj_map = SuitTagButton(this, "map", {this, &SeeSuitUICtr::showMap});
    obj_all = SuitTagButton(this, "all", {this, &SeeSuitUICtr::showAll});
    obj_job = SuitTagButton(this, "job", {this, &SeeSuitUICtr::showJob});
    InitBtnHaveSound("btnClose", {this, &SeeSuitUICtr::CloseSelf});
}

void SeeSuitUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Must come before showMap, which reads the dreamland's id from dreamData.
    getMapData();
    showMap();
}

void SeeSuitUICtr::getMapData() {
    const auto lobby = KUISingleton::Instance().TryGetUI(KUIName_Game::DreamModelSelectUICtr);
    dreamData = lobby.As<DreamModelSelectUICtr>()->getDreamData();
    const std::vector<int> heroIds = GamePlayerMng::Instance().teams.GetArmyHeros(dreamData->TeamIndex);
    // The first hero of the team counts as its leader. An empty team, or a hero missing from the
    // table, gives the faction None.
    const Shared<TplHero> leader = heroIds.empty() ? nullptr : TplHero::GetTpl(heroIds.front());
    heroType = leader ? leader->GetFaction() : eHeroFaction::None;

    text_suit_map->SetText(NameSets(TplDreamland::GetTpl(dreamData->Id)->name));
    text_suit_job->SetText(NameSets(KLangeage::TranHeroFactionToStr(heroType)));
}

void SeeSuitUICtr::showMap() {
    showButton(obj_map);
    updateInfo(TplSuit::GetDreamlandSuits(dreamData->Id));
}

void SeeSuitUICtr::showJob() {
    showButton(obj_job);
    updateInfo(TplSuit::GetFactionSuits(heroType));
}

void SeeSuitUICtr::showAll() {
    showButton(obj_all);
    updateInfo(TplSuit::GetAllUsableSuits());
}

void SeeSuitUICtr::ShowAllHero() {
    // Fetches the lobby's data itself, so it does not depend on Enter having run. The dreamland's
    // sets come first, then the faction's, then the general ones; a set found in two of the lists
    // appears twice. The tab marks do not change.
    getMapData();
    std::vector<int> suits = TplSuit::GetDreamlandSuits(dreamData->Id);
    for (const std::vector<int>& more : {TplSuit::GetFactionSuits(heroType), TplSuit::GetAllUsableSuits()}) {
        suits.insert(suits.end(), more.begin(), more.end());
    }
    updateInfo(suits);
}

void SeeSuitUICtr::showButton(SuitTagButton& chosen) {
    // Clearing all three first means no caller has to know the previous tab; the chosen one is
    // marked last, or the loop would clear it again.
    for (SuitTagButton* tab : {&obj_all, &obj_job, &obj_map}) tab->unselect();
    chosen.select();
}

// The whole id list travels as one argument, which SuitPreviewDisplay takes back with at(0) before
// picking its own entry by index.
void SeeSuitUICtr::updateInfo(const std::vector<int>& suits) { loopL->Fill(suits.size(), {Value(suits)}); }

void SeeSuitUICtr::UpdateInfo(const std::vector<Shared<JsonItemModel>>& items, const Ref<RecyclingScrollList>& list) {
    list->Fill(items.size(), {items, GoodUICtr::Callback(this, &SeeSuitUICtr::BtnRightItemClick)});
}

void SeeSuitUICtr::BtnRightItemClick(Ref<GoodUICtr> cell) { GoodUICtr::NormalShowInfo(std::move(cell)); }

}  // namespace selvarn
