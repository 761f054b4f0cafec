/*
 * Presents a lost battle and leads on from it, either to the end of the run or back to the
 * tutorial. Enter asks DreamMapMng whether a run is on and sets the labels and buttons by that;
 * BtnSureClick asks again when pressed. The middle button therefore serves both cases, while the
 * first shows only outside a run and the third only during one. GetCanClose refuses, so these
 * buttons are the way out.
 */
#include "client/screens/battle/popups/MapBattleLoserUICtr.h"

#include <array>

#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KHudTextMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr float kFadeSeconds = 1;

}  // namespace

SELVARN_COMPONENT(MapBattleLoserUICtr);

void MapBattleLoserUICtr::Open() {
    KHudTextMng::Instance().Clear();
    KUISingleton::Instance().OpenPopup(KUIName_Dream::MapBattleLoserUICtr, ePopupType::None);
}

void MapBattleLoserUICtr::Init() {
    KUIPanel::Init();
    btnOne = InitBtnHaveSound("BtnOne", {this, &MapBattleLoserUICtr::BtnOneClick});
    InitBtnHaveSound("BtnTwo", {this, &MapBattleLoserUICtr::BtnSureClick});
    btnThree = InitBtnHaveSound("BtnThree", {this, &MapBattleLoserUICtr::BtnThreeClick});
    // Collected once here; Enter goes through the same list at each opening.
    KExtend::GetGraphics(GetNode(), info);
}

bool MapBattleLoserUICtr::GetCanClose() const { return false; }

void MapBattleLoserUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    for (const Ref<Graphic>& graphic : info) {
        // Reset each time, because an earlier opening left the graphics at full alpha.
        graphic->SetAlpha(0);
        Tweens::Fade(graphic, 1, kFadeSeconds).SetEase(Ease::Linear);
    }
    const bool onRun = DreamMapMng::Instance().OnDreaming();
    texDesc->SetText(GetDesc());
    texTwo->SetText(onRun ? I18n::GetText("结算") : I18n::GetText("再试一次"));
    btnOne->GetNode()->SetActive(!onRun);
    btnThree->GetNode()->SetActive(onRun);

    // Done on opening, before a button is pressed, and whether or not a run is on.
    DreamPlayerMng::Instance().SetDead();
    KAudioSingleton::Instance().PlayMusicAudio(Shared<AudioClip>{});
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_loser);
}

std::string MapBattleLoserUICtr::GetDesc() {
    const std::array lines = {
        I18n::GetText("在敌人身边连续翻滚了数次后，少年体力不支，中招倒地。"),
        I18n::GetText("“哦，糟了！”敌人的示弱声试图骗过少年。少年快步追上前去，结果露出了破绽。"),
        I18n::GetText(
            "只见敌人身法如电如风，刹那闪到少年身前，以浑厚内力拍下一掌。一道金光冲天而起，少年的武器落到了地上。"),
    };
    // The size is passed as the bound, so a line added to the array joins the draw without a
    // change here.
    return lines[KTool::RangeInt(static_cast<int>(lines.size()))];
}

void MapBattleLoserUICtr::BtnSureClick() {
    DreamBattleMng::Instance().ChangeGameState(eBattleState::ExitBattle, true);
    // The battle has been told to exit by now. During a run the return keeps the defeat from
    // reaching the tutorial as well.
    if (DreamMapMng::Instance().OnDreaming()) return DreamMapMng::Instance().GetEnd().EndDreamGame({.isWon = false});
    TutorialLevelMng::Instance().BattlingDefeat(true);
}

void MapBattleLoserUICtr::BtnOneClick() {
    // False stands for leaving, where BtnSureClick passes true for another try. Here the tutorial
    // is told before the battle exits, and the change of scene comes last.
    TutorialLevelMng::Instance().BattlingDefeat(false);
    DreamBattleMng::Instance().ChangeGameState(eBattleState::ExitBattle, true);
    KApp::Instance().EnterScene(eSceneType::Game);
}

void MapBattleLoserUICtr::BtnThreeClick() { KSDKManager::Instance().ShowFAQ(); }

}  // namespace selvarn
