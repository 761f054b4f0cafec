/*
 * Relays the calls of the battle's rules to the widgets, and keeps the pile counts, the titles and
 * the speed buttons up to date itself. Init binds the widgets once; InitBattleInfo then prepares
 * them for a battle and reaches AnimFinshInfo, by way of the opening animation or directly, and
 * that lets the rules start. EndUIInfo takes the battle down and hides the panel for the next one.
 * The two sides are looked up in DreamBattleMng at each use and not kept here, so code that can
 * run between battles has to check leftCtr first.
 */
#include "client/screens/battle/MapBattlingUICtr.h"

#include <algorithm>
#include <cmath>

#include "client/assets/KLoad.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/KApp.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamTexts.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/screens/battle/RoundAnimCtr.h"
#include "client/screens/battle/ShuffleCardCtr.h"
#include "client/screens/battle/StartAnimCtr.h"
#include "client/screens/battle/fighters/AITopAttackInfoUICtr.h"
#include "client/screens/battle/fighters/BuffUICtr.h"
#include "client/screens/battle/hand/AddTrapCardHelp.h"
#include "client/screens/battle/hand/BattleActorLeftUICtr.h"
#include "client/screens/battle/hand/BattleCardUIPool.h"
#include "client/screens/battle/hand/ZhenFaSelectUICtr.h"
#include "client/screens/battle/hand/ZhenFaWaitUICtr.h"
#include "client/screens/battle/popups/MapBattleLoserUICtr.h"
#include "client/screens/dreamland/GMUI.h"
#include "client/screens/dreamland/pages/MapCardsPageUICtr.h"
#include "client/tables/DreamEnums.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Time.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Goes to the shuffle animation as it stands, whatever number of cards the piles really hold.
constexpr int kShuffledCards = 5;
// A pile swells to 1.3 and shrinks back in 0.2 seconds each way, so one pulse lasts 0.4 seconds.
constexpr float kPulseScale = 1.3f;
constexpr float kPulseSeconds = 0.2f;
/// From a discarded card to the top of its arc, and how far that may stray.
constexpr Vec2 kArcTop{165, 55};
constexpr int kArcStrayX = 20;
constexpr int kArcStrayY = 10;

}  // namespace

SELVARN_COMPONENT(MapBattlingUICtr);

// InitButtons has to come before the hand's Init below, which is given btnEnd and btnEscape; in
// the other order it would get empty references.
void MapBattlingUICtr::Init() {
    KUIPanel::Init();
    InitLeft();
    InitRight();
    InitButtons();

    rightTopCard = GetGo<AITopAttackInfoUICtr>("rightAttackCard");
    rightTopCard->Init();
    shuffleCtr = GetGo<ShuffleCardCtr>("ShuffleCardCtr");
    shuffleCtr->Init(this);
    startAnim = GetGo<StartAnimCtr>("startAnim");
    startAnim->Init();
    zhenFaWait = GetGo<ZhenFaWaitUICtr>("ZhenFaWait");
    zhenFaWait->Init(this);
    pool = GetGo<BattleCardUIPool>("CardPool");
    pool->Init();
    leftUserUICtr = GetGo<BattleActorLeftUICtr>("Left");
    leftUserUICtr->Init(this, btnEnd, btnEscape, GetImg("imgEndRoundEffect"));
    roundAnimCtr = GetGo<RoundAnimCtr>("roundAnimCtr");
    roundAnimCtr->Init(this);

    // The tutorial's rescue ends through this event. GuideEndInfo compares the step that has ended
    // with the rescue's last one and ignores the others.
    HearEvent(KEventName::GuideEnd, {this, &MapBattlingUICtr::GuideEndInfo});
    // A reconnection takes the tutorial back to the battle's beginning, which has no end for a rescue under way.
    Hear(KNetName::CallBack::RefreshPlayerRes, {this, [this](const Json&) {
                                                    // While the rescuer is held, the guide is pointed at
                                                    // the rescue's step again, so that the end of that
                                                    // step can still reach GuideEndInfo.
                                                    if (saveCtr) TellOfRescue();
                                                }});
}

bool MapBattlingUICtr::GetCanClose() const { return false; }

void MapBattlingUICtr::InitButtons() {
    // The button is looked up when the handler is made, and BtnLookInfo later tells it apart by
    // comparing it with the five members filled below. A further button bound this way needs a
    // case there too, or its click opens nothing.
    const auto initTooltip = [this](std::string_view name) {
        return InitBtnHaveSound(name, {this, [this, button = GetGo<Button>(name)] { BtnLookInfo(button); }});
    };
    btnPower = initTooltip("imgFactionBg");
    btnLeftAtk = initTooltip("btnLeftAtk");
    btnLeftDef = initTooltip("btnLeftDef");
    btnRightAtk = initTooltip("btnRightAtk");
    btnRightDef = initTooltip("btnRightDef");

    // The side is looked up at the click and not when the handler is bound, because the panel
    // outlives its battles. Between battles a click does nothing.
    const auto showPile = [this](eCardPoolType pile) {
        return Action<>{this, [this, pile] {
                            if (leftCtr()) MapCardsPageUICtr::Open(pile, leftCtr());
                        }};
    };
    btnPool = InitBtnHaveSound("btnPool", showPile(eCardPoolType::Pool));
    btnGiveUpPool = InitBtnHaveSound("btnGiveUpPool", showPile(eCardPoolType::Giveup));
    btnSpeed1 = InitBtnHaveSound("BtnSpeed1", {this, [this] { setSpeed(2); }});
    btnSpeed2 = InitBtnHaveSound("BtnSpeed2", {this, [this] { setSpeed(1); }});
    // The hand binds these two.
    btnEnd = GetGo<Button>("BtnEndRound");
    btnEscape = GetGo<Button>("BtnEscape");

    btnGM = InitBtnHaveSound("BtnGM", &GMUI::Open);
    // The handler is bound for each game type; just the button's visibility depends on it.
    btnGM->GetNode()->SetActive(KApp::IsGameType(eGameType::Dev));
}

void MapBattlingUICtr::BtnLookInfo(const Ref<Button>& button) {
    // Holds the button by reference, which works because the lambda does not outlive this call.
    const auto explain = [&button](eMapEventEffectType subject, Vec2 offset) {
        SkillInfoDescUICtr::OpenInfo(DreamTexts::TranDreamDescStr(subject), button->GetNode()->GetWorldPosition(),
                                     offset);
    };
    if (button == btnPower) explain(eMapEventEffectType::Lan, info1);
    // Both sides' attack buttons open the same text, and so do both defence buttons. The offset
    // alone differs: x is 155 for the player's and -150 for the enemy's.
    if (button == btnLeftAtk) explain(eMapEventEffectType::HeroAtk, info2);
    if (button == btnLeftDef) explain(eMapEventEffectType::HeroDef, info3);
    if (button == btnRightAtk) explain(eMapEventEffectType::HeroAtk, info4);
    if (button == btnRightDef) explain(eMapEventEffectType::HeroDef, info5);
}

void MapBattlingUICtr::End() {
    KUIPanel::End();
    leftUserUICtr->End();
}

void MapBattlingUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    readAndSetCurrentSpeed();
}

void MapBattlingUICtr::NewInit() {}

void MapBattlingUICtr::NewEnd() {}

void MapBattlingUICtr::NewRightCtr() { UpdatePoolCount(); }

// The phases.

void MapBattlingUICtr::InitBattleInfo(const Shared<BattleInitData>& data) {
    // Both sides must already stand in DreamBattleMng, since their nodes and numbers are read from
    // here on without a check.
    ShowSides();
    leftUserUICtr->InitBattle();
    leftUserUICtr->BattleStart();
    shuffleCtr->BattleStart();
    // Hangs the enemy's display on the enemy's own node, so that it moves along with it. EndUIInfo
    // has to take it back before that node goes.
    rightTopCard->SetParent(rightCtr()->GetNode());
    rightTopCard->BattleStart();

    selfIsMp = leftCtr()->GetIsMpFaction();
    imgPower->SetSprite(KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, selfIsMp ? "HeroMp" : "HeroAp"));
    // If the load yields no sprite, the image is hidden altogether.
    imgPower->GetNode()->SetActive(bool(imgPower->GetSprite()));
    texTitleName->SetText(data->titleName);
    texTip->SetText(data->tips);
    // Must follow the title set above, which decides whether the round's line shows at all.
    UpdateRoundLine();
    UpdatePoolCount();
    // Jumps, because sliding from the last battle's health would show a change that never took
    // place.
    UpdateAllUIInfo(BarMove::Jump);

    const auto [leftAtk, leftDef, rightAtk, rightDef] = DreamBattleMng::Instance().GetRealAtkDefInfo();
    // The opening plays only if an attack meets a defence and neither is zero. Written as
    // attack/defence, 3/0 against 2/0 has a zero in both pairs and starts at once, while 3/0
    // against 0/1 plays it, as the player's 3 meets the enemy's 1.
    if ((leftDef != 0 && rightAtk != 0) || (leftAtk != 0 && rightDef != 0)) {
        mask->SetActive(true);
        ShowAtkDef(false);
        // RealStart waits for this callback; if it never came, the mask would stay up and the
        // battle would not begin.
        startAnim->StartBattle({this, &MapBattlingUICtr::AnimFinshInfo});
        showSpeedButton();
    } else {
        startAnim->ShowOrHide(false);
        // Takes the same way out as the animation does, so that both branches unmask the screen
        // and start the rules.
        AnimFinshInfo();
    }
}

// The screen is unmasked and its numbers are set before RealStart, as the rules may call back into
// the screen from there.
void MapBattlingUICtr::AnimFinshInfo() {
    mask->SetActive(false);
    ShowAtkDef(true);
    UpdateUserNormalInfo();
    DreamBattleMng::Instance().RealStart();
    showSpeedButton();
}

void MapBattlingUICtr::LeftBattleStart() { UpdateUserNormalInfo(); }

void MapBattlingUICtr::RightBattleStart() { UpdateUserNormalInfo(); }

void MapBattlingUICtr::LeftStartRound(bool isFirst) {
    // The first round readies the round animation, which is then kept until EndUIInfo ends it.
    // Later rounds refresh the status rows instead.
    if (isFirst) {
        roundAnimCtr->BattleStart();
        UpdateAllUIInfo(BarMove::Slide);
    } else {
        StartRound();
    }
}

// Serves the turns of both sides and refreshes both each time, since a turn of one can change what
// the other shows.
void MapBattlingUICtr::StartRound() {
    UpdateUserNormalInfo();
    UpdateTopBuffCard(true);
    UpdateTopBuffCard(false);
    UpdateTopBuffInfo(true);
    UpdateTopBuffInfo(false);
}

// Differs by one capital from leftCtr, which returns the player's side. This one is the call that
// readies the hand for the player's turn.
void MapBattlingUICtr::LeftCtr() {
    leftUserUICtr->ReadyStartRound(true);
    UpdateRoundLine();
    UpdateAllUIInfo(BarMove::Jump);
    UpdatePoolCount();
}

void MapBattlingUICtr::LeftEndRound() { leftUserUICtr->EndRound(); }

void MapBattlingUICtr::StartRoundAnim(bool isLeft, Action<> finish) {
    roundAnimCtr->ShowAnim(isLeft, std::move(finish));
}

void MapBattlingUICtr::ReadyStartRound(bool isLeft, bool anim) {
    // The enemy has no hand on this screen to ready, so its turn passes without effect here.
    if (isLeft) leftUserUICtr->ReadyStartRound(anim);
}

void MapBattlingUICtr::RightStartRound() { StartRound(); }

void MapBattlingUICtr::RightPlayCard() { rightTopCard->PlayCard(); }

void MapBattlingUICtr::RightEndRound() { rightTopCard->EndRound(); }

void MapBattlingUICtr::ShowDefeat() { MapBattleLoserUICtr::Open(); }

void MapBattlingUICtr::LeftReviving() { roundAnimCtr->LeftReviving(); }

void MapBattlingUICtr::Escaping() {
    leftUserUICtr->Escaping();
    ClearWaitCor();
}

void MapBattlingUICtr::EndUIInfo() {
    leftUserUICtr->EndBattleInfo();
    zhenFaWait->End();
    leftBuff->Hide();
    rightBUff->Hide();
    ClearWaitCor();
    // A head or a figure may still be held, and will never hear of its release.
    KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::BuffConUICtr, false);
    KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::BattlingPeopleUICtr, false);
    // It would go with the enemy's node.
    rightTopCard->SetParent(GetNode());
    roundAnimCtr->BattleEnd();
    shuffleCtr->BattleEnd();
    // Hidden and not closed, because the next battle uses the same panel with all that Init has
    // bound.
    BaseShowOrHide(false);
}

// Can run twice for one battle, from Escaping and then from EndUIInfo, so each step must also work
// when nothing is left to stop.
void MapBattlingUICtr::ClearWaitCor() {
    // Stopped before the flights are killed, so that the routine cannot add another one
    // afterwards.
    corTrap.Stop();
    corInfo.Stop();
    StopBars(true);
    StopBars(false);
    // The exchange empties the member first and the loop walks a list of its own, so nothing that
    // a Kill sets off can change the list under the iteration.
    for (const Shared<AddTrapCardHelp>& flight : std::exchange(queTrapCardInfo, {})) flight->Kill();
    // Cards still in this queue have no view yet, so nothing has to go back to the pool for them.
    queTrapCard.clear();
    curTrapCardId = 0;
}

// Numbers.

void MapBattlingUICtr::UpdatePowerInfo() {
    if (leftCtr()) texPower->SetText(std::to_string(leftCtr()->Energy().GetLan()));
}

void MapBattlingUICtr::UpdateCardNumInfo() { leftUserUICtr->UpdateCardNumInfo(); }

void MapBattlingUICtr::UpdateAITopNum() { rightTopCard->UpdateCardInfo(); }

void MapBattlingUICtr::OnePlayCardEnd(const Ref<BattleActorCtr>&, bool) {
    UpdateUserNormalInfo();
    // A card may have left a pile without a flight, as one does that a full hand refuses.
    UpdatePoolCount();

    // What a card heals shows with its hit, but what it provokes at once. Near full health that order changes the sum.
    if (!DreamBattleMng::Instance().IsGameState(eBattleState::LeftCtr)) return;
    const int health = leftCtr()->Health().GetCurHp();
    // Passes the difference and not the total: with 76 real and 70 shown it hands on 6, with 64
    // real it hands on -6. A health of 0 is left out, so a death is not shown from here.
    if (health > 0 && health != leftCurHp) OpUserHp(health - leftCurHp, true, BarMove::Slide);
}

void MapBattlingUICtr::UpdatePoolCount() {
    // A landing card or a script can call this when no battle runs; the last numbers then stay.
    if (!leftCtr()) return;
    texPool->SetText(std::to_string(leftCtr()->Cards().GetPoolCardCount(eCardPoolType::Pool)));
    texGiveUpPool->SetText(std::to_string(leftCtr()->Cards().GetPoolCardCount(eCardPoolType::Giveup)));
}

void MapBattlingUICtr::UpdateRoundLine() {
    // The rules count the turns of both sides, and two of them make one round: turns 1 and 2 give
    // 1, turns 3 and 4 give 2. Turn 0, before the first, would give 0 and is raised to 1.
    const int round = std::max((DreamBattleMng::Instance().GetCurRound() + 1) / 2, 1);
    // A tutorial's title has the place.
    texRoundLine->GetNode()->SetActive(texTitleName->GetText().empty());
    texRoundLine->SetText(fmt::format("{} {} {}", I18n::GetText("第"), round, I18n::GetText("回合")));
}

// Cards on their way.

void MapBattlingUICtr::StartPlayCard(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card,
                                     const Ref<ICardView>& view, bool needRemove, bool enterWait) {
    if (!side->IsUser()) return;
    // A card that comes without a view first gets one in the hand, so that PlayCardAnim has
    // something to move. If the hand gives none, the play is not shown.
    const Ref<BattleCardUICtr> played = view ? view.As<BattleCardUICtr>() : leftUserUICtr->AddCardAnim(card);
    if (!played) return;
    // From here on the player must not be able to drag the card, as the animation moves it.
    played->SetDragInfo(BattleCardUICtr::kInert);
    leftUserUICtr->PlayCardAnim(played, needRemove, enterWait);
}

void MapBattlingUICtr::AddCardAnim(const Ref<BattleActorCtr>& side, const Shared<JsonCardModel>& card) {
    // The enemy's cards have no views here, so its display is refreshed and nothing flies.
    if (!side->IsUser()) return UpdateAITopNum();
    // Nothing is added for a missing card or for one whose tid is 0 or less.
    if (card && card->GetTid() > 0) leftUserUICtr->AddCardAnim(card);
}

void MapBattlingUICtr::GiveupCardAnim(const Ref<BattleActorCtr>& side, const Ref<ICardView>& view, bool remove) {
    if (!side->IsUser()) return UpdateAITopNum();
    leftUserUICtr->GiveupCardAnim(view.As<BattleCardUICtr>(), remove, false);
}

void MapBattlingUICtr::AddTrapAnim(bool isLeft, const Shared<JsonCardModel>& card) {
    // For the enemy's trap cards nothing is shown.
    if (isLeft) MoveTrapCard(card);
}

void MapBattlingUICtr::ShuffleCard(bool normal) { shuffleCtr->ShuffleCardAnim(normal, kShuffledCards); }

void MapBattlingUICtr::ShuffleFinshAnim(bool isStart) {
    UpdatePoolCount();
    const Ref<Node> pile = (isStart ? btnPool : btnGiveUpPool)->GetNode();
    // The second step goes to the fixed scale 1 and not to the scale found at the start, so pulses
    // that overlap still leave the pile at its usual size.
    Sequence(pile)
        .Append(Tweens::Scale(pile, kPulseScale, kPulseSeconds).SetEase(Ease::Linear))
        .Append(Tweens::Scale(pile, 1, kPulseSeconds).SetEase(Ease::Linear));
}

void MapBattlingUICtr::AddZhenFaAnim(const Shared<BattleZhenFaCtr>& formation) { zhenFaWait->AddCard(formation); }

// Choices.

void MapBattlingUICtr::PlayerStartSelectCard(eSelectCardType type, int cardType) {
    leftUserUICtr->StartSelectCard(type, cardType);
}

void MapBattlingUICtr::PlayerSelectCardAddPower(int cardType, const Shared<BattleEffectModel>& power) {
    leftUserUICtr->SelectCardAddPower(cardType, power);
}

void MapBattlingUICtr::OpenZhenFa(const Shared<CardModel>& card, const Ref<BattleActorCtr>& side) {
    ZhenFaSelectUICtr::OpenZhenFa(card, side);
}

// What the widgets use.

Ref<BattleActorCtr> MapBattlingUICtr::leftCtr() const { return DreamBattleMng::Instance().Left(); }

Ref<BattleActorCtr> MapBattlingUICtr::rightCtr() const { return DreamBattleMng::Instance().Right(); }

Ref<BattleCardUICtr> MapBattlingUICtr::PoolSpawn() { return pool->SpawnCard(); }

void MapBattlingUICtr::PoolDisSpawn(const Ref<BattleCardUICtr>& view) { pool->DisSpawnCard(view); }

// Afterwards the views belong to the pool, which may lend them again. The list itself is not
// emptied, so the caller must drop its own references.
void MapBattlingUICtr::ClearCardUI(const std::vector<Ref<BattleCardUICtr>>& views) {
    for (const Ref<BattleCardUICtr>& view : views) PoolDisSpawn(view);
}

Ref<Node> MapBattlingUICtr::GetActorParent() const { return actorParent; }

Ref<Node> MapBattlingUICtr::GetDragParent() const { return traDragParent; }

Ref<Node> MapBattlingUICtr::GetMapFont() const { return traMapFont; }

Ref<Node> MapBattlingUICtr::GetLeftHead() const { return imgLeftHead->GetNode(); }

Ref<Node> MapBattlingUICtr::GetRightHead() const { return imgRightHead->GetNode(); }

Ref<Node> MapBattlingUICtr::GetCardShowTra() const { return traRightCardPoint; }

// This is the place of the pile's number, not of its button; GetCardEndPoint does the same.
Vec2 MapBattlingUICtr::GetCardStartPoint(Space space) const { return GetPosition(*texPool->GetNode(), space); }

Vec2 MapBattlingUICtr::GetCardEndPoint(Space space) const { return GetPosition(*texGiveUpPool->GetNode(), space); }

Vec2 MapBattlingUICtr::GetTraTop(const Ref<Node>& card, bool left) const {
    const auto strayX = static_cast<float>(KTool::RandomNext({}, -kArcStrayX, kArcStrayX));
    const auto strayY = static_cast<float>(KTool::RandomNext({}, -kArcStrayY, kArcStrayY));
    // For a card at (0, 0) the top lies around (-165, 55) on the left and (165, 55) on the right,
    // with up to 20 added or taken away in x and up to 10 in y.
    return card->GetLocalPosition() + Vec2((left ? -kArcTop.x : kArcTop.x) + strayX, kArcTop.y + strayY);
}

Ref<AITopAttackInfoUICtr> MapBattlingUICtr::GetAiAction() const { return rightTopCard; }

int MapBattlingUICtr::GetActionHeight() const { return GetAiAction()->GetActionHeight(); }

// The speed.

void MapBattlingUICtr::setSpeed(float speed) {
    // Rounding makes the comparisons with 1 and 2 exact: 1.4 becomes 1 and 1.5 becomes 2. A 2.6
    // becomes 3, which changes the time scale but leaves the buttons and the stored setting as
    // they were.
    const float scale = std::round(speed);
    Time::SetScale(scale);
    if (scale != 1 && scale != 2) return;

    const bool fast = scale == 2;
    btnSpeed1->GetNode()->SetActive(!fast);
    btnSpeed2->GetNode()->SetActive(fast);
    KGameSetupSingleton& settings = KGameSetupSingleton::Instance();
    // Storing writes the settings file, and every battle comes by here.
    if (settings.isBattleSpeedUp() != fast) settings.setBattleSpeedUp(fast);
}

// Goes through setSpeed to bring up the matching button as well. The speed equals the stored one,
// so nothing is written.
void MapBattlingUICtr::readAndSetCurrentSpeed() { setSpeed(KGameSetupSingleton::Instance().isBattleSpeedUp() ? 2 : 1); }

void MapBattlingUICtr::showSpeedButton() {
    if (KGuideManager::Instance().GetCurProgress() < GuideStage::kOver) {
        // Entering the panel may already have brought up one of the two for the stored speed, so
        // both are hidden.
        btnSpeed1->GetNode()->SetActive(false);
        btnSpeed2->GetNode()->SetActive(false);
        // Set directly, because setSpeed would bring up a button and store 1 over the player's own
        // choice.
        Time::SetScale(1);
        return;
    }
    const Vec2 end = btnEnd->GetNode()->GetWorldPosition();
    const Vec2 escape = btnEscape->GetNode()->GetWorldPosition();
    // With the end button at x 100 and the escape button at x 300, half the gap is 100. If escape
    // is possible the place is 400, beyond the escape button; otherwise it is 200, midway between
    // the two.
    const Vec2 place = (leftUserUICtr->canEscale ? escape : end) + (escape - end) / 2.0f;
    // Both get the same place, as setSpeed shows one at a time.
    btnSpeed1->GetNode()->SetWorldPosition(place);
    btnSpeed2->GetNode()->SetWorldPosition(place);
    readAndSetCurrentSpeed();
}

}  // namespace selvarn
