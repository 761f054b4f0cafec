/*
 * Shows one card in a popup, and its next state while nexTrigger is held down. Both static openers
 * end in ShowInfoByModel, which stores the card and the Look, draws them through UpdateInfo and
 * schedules DoAnimInfo; opening from a face adds a flight from that face to the card's place. The
 * fields card and nextCard are the two states that the description compares. The handles tw, se
 * and cor belong to the current showing, and ClearInfo ends them before the next one and on Exit.
 */
#include "client/widgets/cards/BattleCardInfoUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/powers/CardTexts.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/input/EventTrigger.h"
#include "engine/input/PointerDispatcher.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Slider.h"

namespace selvarn {
namespace {

/// The flight starts a little smaller than the face that was tapped.
constexpr float kStartShrink = 1.1f;

constexpr float kCardY = -20;
constexpr float kCardYUnderBadge = -70;

constexpr int kSmokeFrames = 6;
constexpr float kSmokeFrameSeconds = 0.12f;
/// The upgrade of a summon that changes its second line.
constexpr int kLongerStay = 5;

Shared<Sprite> LoadSprite(const std::string& name) {
    return KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, name);
}

// Gives one flag for each power, true where the lists differ. A power that only one list has
// counts as changed: 2 before and 3 after make the third flag true. An empty list before gives no
// flags, so nothing is marked.
std::vector<bool> ComparePowers(const PowerList& before, const PowerList& after) {
    if (before.empty()) return {};
    std::vector<bool> changed(std::max(before.size(), after.size()), true);
    for (std::size_t i = 0; i < std::min(before.size(), after.size()); ++i)
        changed[i] = before[i]->HaveChange(*after[i]);
    return changed;
}

// Takes the first node under the point that belongs to a card face, in the order that NodesAt
// gives, or null when there is none.
Ref<CardUICtr> FindFaceAt(Vec2 screenPoint) {
    for (const Ref<Node>& node : PointerDispatcher::NodesAt(screenPoint)) {
        if (const auto face = node->GetComponentInParent<CardUICtr>()) return face;
    }
    return {};
}

}  // namespace

SELVARN_COMPONENT(BattleCardInfoUICtr);

Ref<BattleCardInfoUICtr> BattleCardInfoUICtr::ShowInfo(const Ref<CardUICtr>& face, Look look) {
    const auto popup = KUISingleton::Instance()
                           .OpenPopup(KUIName_DreamAndGame::BattleCardInfoUICtr, ePopupType::CloseUpdate)
                           .As<BattleCardInfoUICtr>();
    if (popup) popup->ShowInfoByUI(face, std::move(look));
    return popup;
}

Ref<BattleCardInfoUICtr> BattleCardInfoUICtr::ShowInfoNormal(const Shared<JsonCardModel>& card, const Look& look) {
    const auto popup =
        KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::BattleCardInfoUICtr).As<BattleCardInfoUICtr>();
    if (popup) popup->ShowInfoByModel(card, look);
    return popup;
}

void BattleCardInfoUICtr::Init() {
    KUIPanel::Init();
    InitScrolls();
    sliderProgress = GetGo<Slider>("StarSlider");
    KTool::DoImgRotate(GetImg("imgZhong"));

    btnExtra = InitBtnHaveSound("btnExtra", {this, &BattleCardInfoUICtr::BtnExtraClick});
    InitBtnHaveSound("btnUpgrade", {this, &BattleCardInfoUICtr::BtnUpgradeStarClcik});
    btnScore = InitOptionalBtn("btnScore", {this, &BattleCardInfoUICtr::BtnScoreClick});
    NextAnim();

    uiCtr = GetGo<CardUICtr>("MapCard");
    uiCtr->Init();
    uiCtr->SetClickInfo([](Ref<CardUICtr>) {});
    // The template's own place and scale are read before a flight can move the node; they are the
    // flight's target and what UpdateInfo restores.
    oldPos = uiCtr->GetNode()->GetLocalPosition();
    oldScale = uiCtr->GetNode()->GetLocalScale();

    Hear(KNetName::CallBack::UpgradeCardStarRes, {this, &BattleCardInfoUICtr::CallBackUpgradeCardStarRes});
}

// Wires nexTrigger so that pressing draws the next state and releasing draws the present one, and
// loads the frames yan1 to yan6 that ShowTrigger plays.
void BattleCardInfoUICtr::NextAnim() {
    const auto trigger = nexTrigger->GetComponent<EventTrigger>();
    AddEventOnTrigger(trigger, EventTriggerType::PointerDown, {this, &BattleCardInfoUICtr::BtnNexDownClick});
    AddEventOnTrigger(trigger, EventTriggerType::PointerUp, {this, &BattleCardInfoUICtr::BtnNexUpClick});

    for (int frame = 1; frame <= kSmokeFrames; ++frame) sprs.push_back(LoadSprite("yan" + std::to_string(frame)));
    tex = nexTrigger->AddComponent<KTexsCtr>()->SetSave();
    tex->SetImage(nexTrigger->GetComponent<Image>());
    tex->SetLoop(true);
    tex->SetTimer(kSmokeFrameSeconds);
}

void BattleCardInfoUICtr::Exit() {
    KUIPanel::Exit();
    ClearInfo();
    zhenFa = nullptr;
    DreamMapMng& run = DreamMapMng::Instance();
    // The exchange resets the badge whether or not a run is on, so a second Exit does not add the
    // same card again.
    if (std::exchange(cardType, Badge::None) == Badge::Gained && run.OnDreaming())
        run.GetScreen().AddCardOnlyAnim(card);
}

void BattleCardInfoUICtr::AccountReplaced() { CloseNow(); }

void BattleCardInfoUICtr::OnPointerClick(const PointerEvent& event) {
    const Ref<CardUICtr> face = FindFaceAt(event.position);
    // A tap beside the battle cards, or during the battle result, closes the popup. Otherwise the
    // tapped face handles the click itself, after the effects of the present card have been ended.
    if (!face || !face->IsBattleCard() || DreamBattleMng::Instance().IsGameState(eBattleState::BattleResult))
        return ReadClose();
    ClearInfo();
    face->BtnClick();
}

void BattleCardInfoUICtr::ShowInfoByModel(const Shared<JsonCardModel>& shown, const Look& look) {
    card = shown;
    actor = look.actor;
    showNextUpgradeInfo = look.showNext;
    showUpgrade = look.canUpgrade;
    cardType = look.newCard ? Badge::Gained : Badge::None;
    haveCard = look.have;
    zhenFa = look.formation;
    // Needs the fields above, which GetNextCard, isGetCard and UpdateCardPos read. The wait is
    // started afterwards, because the ClearInfo inside UpdateInfo would kill it.
    UpdateInfo();
    tw = Tweens::Wait(this, waitTimer, {this, &BattleCardInfoUICtr::DoAnimInfo});
}

void BattleCardInfoUICtr::ShowInfoByUI(const Ref<CardUICtr>& face, Look look) {
    look.actor = face->Actor();
    ShowInfoByModel(face->Card(), look);
    // Has to follow ShowInfoByModel, which puts the card at its resting place and would undo the
    // start of the flight.
    CardUIMoveAnim(face);
}

void BattleCardInfoUICtr::CardUIMoveAnim(const Ref<CardUICtr>& face) {
    const Ref<Node> own = uiCtr->GetNode();
    own->SetWorldPosition(face->GetNode()->GetWorldPosition());
    own->SetLocalScale(face->GetNode()->GetLocalScale() / kStartShrink);
    se = Sequence(this)
             .Append(Tweens::MoveLocal(own, oldPos, cardDoMoveTimer).SetEase(ease))
             .Join(Tweens::Scale(own, oldScale, cardDoMoveTimer).SetEase(ease));
    // Replaces the wait that ShowInfoByModel has just started, so that DoAnimInfo is scheduled
    // once, after scrollWaitTime and not waitTimer.
    tw.Kill();
    tw = Tweens::Wait(this, scrollWaitTime, {this, &BattleCardInfoUICtr::DoAnimInfo});
}

// Puts the popup in its resting state for the stored card. The badge and the score button are
// hidden here and wait for JuanZhouFinish.
void BattleCardInfoUICtr::UpdateInfo() {
    ClearInfo();
    nextCard = GetNextCard();
    type = eCardPageType::None;
    ShowOrExtra(false);
    UpdateInfo(true);

    uiCtr->GetNode()->SetLocalPosition(oldPos);
    uiCtr->GetNode()->SetLocalScale(oldScale);
    goNew->SetActive(false);
    UpdateCardPos();
    ShowOrHideScore(false);
}

void BattleCardInfoUICtr::UpdateInfo(bool isNow) {
    const Shared<JsonCardModel>& model = isNow ? card : nextCard;
    uiCtr->SetNoNoGetCard(isGetCard());
    uiCtr->ShowInfo(model, actor);
    // Only the next state can get the other colour, and only when the two costs differ for this
    // actor; drawing the present state again brings back white.
    const bool costChanges =
        !isNow && nextCard->GetUseValueHaveActor(actor, false) != card->GetUseValueHaveActor(actor, false);
    uiCtr->SetPriceColor(costChanges ? ColorConst::CardUseCut : ColorConst::White);

    ShowTexts(GetDescription(isNow), isGetCard() ? CardTexts::GetCardExploreDesc(model, actor) : "");
    if (isNow) UpdateUpgrade();
}

// A card that the player does not have yet gives only the placeholder text. For the next state,
// changed lines turn green; their old colours are removed first so that the whole line takes the
// new one. The loop ends at the shorter list, so a line without a flag keeps its look.
std::string BattleCardInfoUICtr::GetDescription(bool isNow) const {
    if (!isGetCard()) return "\r\n" + TplCard::CardNoSee() + "\r\n";
    std::vector<std::string> lines = CardTexts::GetCardConDesc(isNow ? card : nextCard, actor, zhenFa);
    const std::vector<bool> changed = isNow ? std::vector<bool>() : GetCardPowerHaveChange();
    for (std::size_t i = 0; i < std::min(lines.size(), changed.size()); ++i) {
        if (changed[i]) lines[i] = KExtend::ChangeStrColor(KExtend::RemoveRichColor(lines[i]), ColorConst::GreenLow);
    }
    return DealCardPowerFactroy::TranConToDesc(lines);
}

// Builds a separate model, so the shown card stays as it is. From a card with 2 stars, kNextStar
// gives 3, while kNextLevel keeps 2 and upgrades the level. Special powers are carried over only
// when the card is a CardModel.
Shared<JsonCardModel> BattleCardInfoUICtr::GetNextCard() const {
    const auto next = MakeShared<CardModel>(card->GetTid());
    next->SetStar(card->GetStar() + (showNextUpgradeInfo == kNextStar ? 1 : 0));
    if (showNextUpgradeInfo == kNextLevel) next->UpgradeLevel();
    if (const auto inRun = card.As<CardModel>()) next->OpSpecialPowers(inRun->GetSpecialPower());
    return next;
}

// The flags match the description's lines by position. Two types compare power by power, and
// ZhenFa has a single flag. ZhaoHuan marks exactly one of two lines: the second when neither state
// is upgraded or the summon's upgrade is 5, and the first otherwise. Other types mark nothing.
std::vector<bool> BattleCardInfoUICtr::GetCardPowerHaveChange() const {
    const bool upgraded = card->GetHaveLevel() || nextCard->GetHaveLevel();
    switch (card->GetCardType()) {
        case eCardType::WaiGong:
        case eCardType::NeiGong:
            return ComparePowers(card->GetPowers(), nextCard->GetPowers());
        case eCardType::ZhenFa:
            return {upgraded};
        case eCardType::ZhaoHuan: {
            const auto summon = TplCardSummon::GetTpl(card->GetTid());
            const bool staysLonger = !upgraded || (summon && summon->upgrade == kLongerStay);
            return {!staysLonger, staysLonger};
        }
        default:
            return {};
    }
}

bool BattleCardInfoUICtr::isGetCard() const {
    // The guide can make a card count as known even when the Look did not say so.
    return haveCard || (card && KGuideManager::Instance().IsGetCard(card->GetTid()));
}

void BattleCardInfoUICtr::UpdateCardPos() {
    goCard->SetLocalPosition({0, cardType == Badge::None ? kCardY : kCardYUnderBadge});
}

void BattleCardInfoUICtr::ShowOrHideScore(bool show) {
    // The button is optional in the template, so it may be null.
    if (btnScore) btnScore->GetNode()->SetActive(show);
}

void BattleCardInfoUICtr::ShowOrExtra(bool show) {
    btnExtra->GetNode()->SetActive(show);
    // nexPos[0] is the trigger's height while the extra button shows, and nexPos[1] the one
    // without it.
    nexTrigger->SetLocalY(nexPos[show ? 0 : 1]);
}

void BattleCardInfoUICtr::ShowTrigger(bool show) {
    nexTrigger->SetActive(show);
    if (show) tex->PlayAnim(sprs);
}

void BattleCardInfoUICtr::JuanZhouFinish() {
    goNew->SetActive(cardType != Badge::None);
    ShowAtNativeSize(imgHou, LoadSprite(cardType == Badge::Starred ? "CardUpgrade" : "cardNew"));
    ShowOrHideScore(true);
}

void BattleCardInfoUICtr::ClearInfo() {
    // Without this, a DoAnimInfo that is still waiting would start on a popup that has closed or
    // changed its card.
    tw.Kill();
    se.Kill();
    cor.Stop();
    RollUp();
}

void BattleCardInfoUICtr::BtnNexDownClick(const PointerEvent&) { UpdateInfo(false); }

void BattleCardInfoUICtr::BtnNexUpClick(const PointerEvent&) { UpdateInfo(true); }

void BattleCardInfoUICtr::BtnScoreClick() {
    if (card) KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::ScoreUICtr, {/*hero=*/0, card->GetTid()});
}

}  // namespace selvarn
