/*
 * Runs the stele panel: two tabs, the star total with its milestones, and the scene behind them.
 * IniSkel builds either the stele with its guards or the robot, and robotCtr tells from then on
 * which stage the scene is in. Each star upgrade plays its effects and, while there is no robot,
 * leads to CheckOpenRobot a moment later. If the conditions are met, a chain of timed steps breaks
 * the stele and brings in the robot.
 */
#include "client/heroes/stele/GameShiBeiUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/KEventName.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/stele/ShiBeiCardUICtr.h"
#include "client/heroes/stele/ShiBeiStudyUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/robot/RobotRows.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/effects/ShakeMng.h"
#include "client/ui/messages/KHudTextMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr const char* standbyStr = "standby";
// The stele's animations.
constexpr const char* kSteleIdle = "3";
constexpr const char* kSteleWakes = "1";
constexpr const char* kSteleBreaks = "2";

// Seconds.
constexpr float kWakeDelay = 0.5f;
constexpr float kShakeTime = 0.5f;
// The steps add up: 0.2 s from the upgrade to the check, 1 s for the breaking and 0.8 s for the
// birth, so the robot stands by about 2 s after the star.
constexpr float waitTime = 0.2f;
constexpr float kBreakTime = 1;
constexpr float kBirthTime = 0.8f;
constexpr float playSpeed = 0.04f;

}  // namespace

SELVARN_COMPONENT(GameShiBeiUICtr);

void GameShiBeiUICtr::Init() {
    KUIPanel::Init();
    cardUICtr = GetGo<ShiBeiCardUICtr>("Card");
    cardUICtr->Init(imgCardPoint);
    studyUICtr = GetGo<ShiBeiStudyUICtr>("Study");
    studyUICtr->Init(imgStudyPoint);
    btnOne = InitBtnHaveSound("BtnOne", {this, &GameShiBeiUICtr::BtnOneClick});
    btnTwo = InitBtnHaveSound("BtnTwo", {this, &GameShiBeiUICtr::BtnTwoClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    for (const Ref<Image>& dot : {imgCardPoint, imgStudyPoint}) KTool::DoImgRedPoint(dot, false);
    // The texts are numbered from 1 and the milestones from 0, so texNum1 shows allNum[0].
    for (std::size_t i = 0; i < PlayerCards::allNum.size(); ++i) {
        GetTex(fmt::format("texNum{}", i + 1))->SetText(std::to_string(PlayerCards::allNum[i]));
    }

    IniSkel();
    sprsRobot = KLoad::LoadSprites(eABType::GameSpriteRobot);
    robotAnim = GetGo("imgRobotAnim")->AddComponent<KTexsCtr>()->SetSave();
    robotAnim->SetTimer(playSpeed);
    HearEvent(KEventName::GuideEnd, {this, &GameShiBeiUICtr::GuideInfo});
    HearEvent(KEventName::cardUpgradeStar, {this, &GameShiBeiUICtr::EventUpgradeStar});
}

// The first time, the card tab opens through its button handler, which also triggers the tutorial.
// Later the last tab is entered directly, without that trigger.
void GameShiBeiUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (shiBeiType == eShiBeiType::None) {
        BtnOneClick();
    } else {
        BtnInfo(tabs.GetChosen(), shiBeiType);
    }
    UpdatePanel();
    // While the guide is at this step the stele stays idle, and GuideInfo wakes it once the step
    // has ended.
    if (!KGuideManager::Instance().Guiding(KGuideManager::guideShiBei, eTplType::Tutorial_ShiBei1)) {
        PlayShibeiAnim(kSteleWakes, false);
    }
}

void GameShiBeiUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    cardUICtr->UpdatePanel();
    studyUICtr->UpdatePanel();
    UpdateStarNum();
}

void GameShiBeiUICtr::AccountReplaced() {
    // The tabs list the old account's records.
    BtnInfo(tabs.GetChosen(), shiBeiType);
    KUIPanel::AccountReplaced();
}

void GameShiBeiUICtr::BtnOneClick() {
    KGuideManager::Instance().TriggerTutorial(eTplType::Tutorial_ShiBei1);
    BtnInfo(btnOne, eShiBeiType::Card);
}

void GameShiBeiUICtr::BtnTwoClick() {
    KGuideManager::Instance().TriggerTutorial(eTplType::Tutorial_ShiBei2);
    BtnInfo(btnTwo, eShiBeiType::Study);
}

// The tabs that weren't chosen exit before the chosen one enters. Passing the current type again
// enters that tab anew, which Enter and AccountReplaced rely on to refresh it.
void GameShiBeiUICtr::BtnInfo(const Ref<Button>& button, eShiBeiType type) {
    tabs.Choose(button);
    shiBeiType = type;
    if (type != eShiBeiType::Card) cardUICtr->Exit();
    if (type != eShiBeiType::Study) studyUICtr->Exit();
    if (type == eShiBeiType::Card) cardUICtr->Enter();
    if (type == eShiBeiType::Study) studyUICtr->Enter();
}

// The bar is full at allNum[2]. If that were 200, a total of 50 would fill 0.25; without the casts
// the integer division would give 0. A mark vanishes as soon as the total reaches its milestone.
void GameShiBeiUICtr::UpdateStarNum() {
    const int total = GamePlayerMng::Instance().cards.GetNowStarNum();
    imgProgress->SetFillAmount(static_cast<float>(total) / static_cast<float>(PlayerCards::allNum[2]));
    texStarNum->SetText(std::to_string(total));
    imgXian1->SetActive(total < PlayerCards::allNum[1]);
    imgXian2->SetActive(total < PlayerCards::allNum[2]);
}

// With the robot system already open, the stele and guards are never made. shibeiCtr then stays
// null, which turns PlayShibeiAnim into a no-op.
void GameShiBeiUICtr::IniSkel() {
    const Ref<KSkelNormalCtr> bgCtr =
        KSkelMng::Instance().GetNormalAnimObj(eABType::GameSkelCommon, "qie_SkeletonData", GetGo("traYun"));
    bgCtr->PlayAnim("animation", true);
    if (!KGuideManager::Instance().IsOpenedGameSys(eTplType::Tutorial_Robot)) return InitShiBeiSkel();
    InitRobotAnimSkel();
    robotCtr->PlayAnim(standbyStr, true);
}

void GameShiBeiUICtr::InitShiBeiSkel() {
    const auto make = [this](const char* skeleton, const char* place) {
        return KSkelMng::Instance().GetNormalAnimObj(eABType::GameSkelCommon, skeleton, GetGo(place));
    };
    shibeiCtr = make("qie3_SkeletonData", "traShiBei");
    PlayShibeiAnim(kSteleIdle, true);
    shiBing1Ctr = make("shibing_SkeletonData", "traShiBing1");
    shiBing2Ctr = make("shibing2_SkeletonData", "traShiBing2");
    for (const auto& guard : {shiBing1Ctr, shiBing2Ctr}) guard->PlayAnim(standbyStr, true);
}

void GameShiBeiUICtr::InitRobotAnimSkel() {
    robotCtr = KSkelMng::Instance().GetNormalAnimObj(TplRobotProp::GetSkelType(eRobotType::Robot1),
                                                     TplRobotProp::GetSkelModle(eRobotType::Robot1), GetGo("traRobot"));
}

// curName is what keeps an animation from starting over: an Enter that finds it at "1" doesn't
// wake the stele again. The idle loop is the only one without a sound.
void GameShiBeiUICtr::PlayShibeiAnim(const std::string& name, bool loop) {
    if (!shibeiCtr || name == curName) return;
    shibeiCtr->PlayAnim(name, loop);
    if (name != kSteleIdle) KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::game_shibeiAnim);
    curName = name;
}

// The id may belong to a card that the player doesn't have or that has no table row, and then
// nothing plays. The icon and the shaking come with every other upgrade, but once robotCtr is set
// there is nothing left to break.
void GameShiBeiUICtr::EventUpgradeStar(const Value& cardId) {
    const Shared<JsonCardModel> card = GamePlayerMng::Instance().cards.GetCard(KTool::TranToInt(cardId));
    if (!card || !card->Tpl()) return;
    KHudTextMng::Instance().ShowIconInfo(SpriteGetTool::GetStarBgSprGouYu(card->GetQuality()), traPoint, 1, {},
                                         ColorConst::White);
    ShakeMng::Instance().StartShake(traAnimShaker, 1, kShakeTime);
    if (robotCtr) return;
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText("石碑即将碎裂"));
    KTool::WaitTime(waitTime, {this, &GameShiBeiUICtr::CheckOpenRobot});
}

// Needs at least one hero with a finished story and a total of allNum[0] or more. Short of either,
// only the crack animation plays and the stele stays.
void GameShiBeiUICtr::CheckOpenRobot() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int total = player.cards.GetNowStarNum();
    if (player.heroes.GetHeroFinshStoryCount() == 0 || total < PlayerCards::allNum[0]) {
        robotAnim->PlayAnim(sprsRobot);
        return;
    }
    KGuideManager::Instance().CheckOpenRobot(total);
    PlayShibeiAnim(kSteleBreaks, false);
    // Sets robotCtr while the stele is still breaking, so an upgrade during that second stops
    // early in EventUpgradeStar. waitAnimFinsh also needs it to be there.
    InitRobotAnimSkel();
    KTool::WaitTime(kBreakTime, {this, &GameShiBeiUICtr::waitAnimFinsh});
}

// Reached only from the stage with the stele, so all three figures exist. They are hidden rather
// than destroyed.
void GameShiBeiUICtr::waitAnimFinsh() {
    for (const auto& gone : {shibeiCtr, shiBing1Ctr, shiBing2Ctr}) gone->ShowOrHide(false);
    robotCtr->PlayAnim("bron", false);
    KTool::WaitTime(kBirthTime, {this, [this] { robotCtr->PlayAnim(standbyStr, true); }});
}

// The event comes for other guides too, so both the table and the step have to match. This is the
// counterpart of the wake-up that Enter leaves out.
void GameShiBeiUICtr::GuideInfo(const Value& tableAndStep) {
    const auto ended = tableAndStep.As<std::vector<int>>();
    if (ended != std::vector{ToInt(eTplType::Tutorial_ShiBei1), KGuideManager::guideShiBei}) return;
    KTool::WaitTime(kWakeDelay, {this, [this] { PlayShibeiAnim(kSteleWakes, false); }});
}

}  // namespace selvarn
