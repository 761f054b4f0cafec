/*
 * Opens a popup for one hero's soul and hands the choice to place or remove him back to the opener
 * through a callback. The GameHeroRightRobotCtr on the same node draws the content, and Init,
 * Enter and End are passed on to it by hand.
 */
#include "client/robot/machine/HeroWuHunUICtr.h"

#include "client/i18n/I18n.h"
#include "client/robot/machine/GameHeroRightRobotCtr.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(HeroWuHunUICtr);

void HeroWuHunUICtr::Open(int heroId, int heroType, int opType, Change change) {
    const Ref<KUIPanel> panel = KUISingleton::Instance().OpenPopupEnterAnim(KUIName_Robot::HeroWuHunUICtr);
    if (panel) panel.As<HeroWuHunUICtr>()->ShowInfo(heroId, heroType, opType, std::move(change));
}

void HeroWuHunUICtr::Init() {
    KUIPanel::Init();
    robot = GetNode()->GetComponent<GameHeroRightRobotCtr>();
    robot->Init();
    InitBtnHaveSound("btnDown", {this, &HeroWuHunUICtr::BtnClick});
}

void HeroWuHunUICtr::End() {
    KUIPanel::End();
    robot->End();
}

void HeroWuHunUICtr::AccountReplaced() { CloseNow(); }

void HeroWuHunUICtr::ShowInfo(int shownId, int kind, int operation, Change change) {
    heroId = shownId;
    heroType = kind;
    opType = operation;
    delChangeHero = std::move(change);
    robot->Enter(heroId);
    texBtnInfo->SetText(I18n::GetText(opType == 1 ? "上阵" : "下阵"));
}

void HeroWuHunUICtr::BtnClick() {
    CloseNow();
    // The operation comes first and the hero last, the reverse of Open. All three are ints, so a
    // mix-up would still compile.
    if (delChangeHero) delChangeHero(opType, heroType, heroId);
}

}  // namespace selvarn
