/*
 * Runs the popup that spends souls on a star. OpenInfo opens the panel without arguments and then
 * hands it the values through ShowUi, which relies on the souls widget that Init has found. The
 * button checks them and sends the request.
 */
#include "client/heroes/detail/HeroUpgradeUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/HeroSouls.h"
#include "client/net/KNetMng.h"
#include "client/tables/KLangeage.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(HeroUpgradeUICtr);

void HeroUpgradeUICtr::OpenInfo(int heroId, int owned, int needed) {
    const auto panel = KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::HeroUpgradeUICtr);
    panel.As<HeroUpgradeUICtr>()->ShowUi(heroId, owned, needed);
}

void HeroUpgradeUICtr::Init() {
    KUIPanel::Init();
    souls = GetGo<HeroSouls>("souls");
    souls->Init();
    InitBtnHaveSound("btnUpgrade", {this, &HeroUpgradeUICtr::BtnSureClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
}

void HeroUpgradeUICtr::ShowUi(int shownId, int owned, int needed) {
    heroId = shownId;
    now = owned;
    nex = needed;
    souls->Show(heroId, now, nex);
}

void HeroUpgradeUICtr::AccountReplaced() { CloseNow(); }

void HeroUpgradeUICtr::BtnSureClick() {
    // Ownership is checked first, so a player without the hero is told that and not that souls are
    // lacking.
    if (!GamePlayerMng::Instance().heroes.HaveHero(heroId)) {
        return KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Hero_NoHero));
    }
    if (now < nex) return KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Hero_ItemNoEnough));
    KNetMng::Instance().RequireInfo(KNetName::Require::UpgradeHeroStarReq, Json::Object({{"HeroId", heroId}}), true);
    // Closes as soon as the request is sent; this panel does not listen for the answer.
    CloseNow();
}

}  // namespace selvarn
