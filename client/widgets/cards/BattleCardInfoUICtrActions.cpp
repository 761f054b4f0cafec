// What the card popup does to a card: the actions of a run's deck pages, and the stars of the stele.

#include "client/assets/SpriteGetTool.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/CardModel.h"
#include "client/core/KEventName.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Slider.h"

namespace selvarn {
namespace {

// Both the face's tweens and the wait in `IeCardAnim` take this long, so the stele hears of the
// star just as the face arrives.
constexpr float kSteleFlightSeconds = 0.3f;

/// Empty for a page without an action.
std::string GetActionLabel(eCardPageType action) {
    // An empty label also tells `BtnExtraClick` that there is nothing to do. A new action
    // therefore needs a label here as well as a case in `DoAction`, or a tap on its button is
    // ignored.
    switch (action) {
        case eCardPageType::UpgradeLevel:
            return I18n::GetText("修炼");
        case eCardPageType::RemoveCard:
            return I18n::GetText("遗忘");
        case eCardPageType::CopyCard:
            return I18n::GetText("复制");
        case eCardPageType::ChangeCard:
            return I18n::GetText("变化");
        case eCardPageType::AddPower:
            return I18n::GetText("确定");
        case eCardPageType::SaveCard:
            return I18n::GetText("保留");
        default:
            return "";
    }
}

std::string GetGreenName(const JsonCardModel& card) {
    return KExtend::ChangeStrColor(card.GetName(), ColorConst::GreenLow);
}

// The star is set before the card is handed over, so that the run gets it complete.
void GainCard(const Shared<CardModel>& gained, int star) {
    gained->SetStar(star);
    DreamMapMng::Instance().GetGains().AddCardWithAnim(gained);
}

}  // namespace

void BattleCardInfoUICtr::ShowExtraInfo(eCardPageType action, ActionDone finish, int specialId) {
    type = action;
    delFinsh = std::move(finish);
    speicalId = specialId;
    texExtra->SetText(GetActionLabel(type));
    ShowOrExtra(true);
    // Of the page actions, raising the level is the one with a better version of the card to
    // preview.
    ShowTrigger(type == eCardPageType::UpgradeLevel);
}

void BattleCardInfoUICtr::BtnExtraClick() {
    if (GetActionLabel(type).empty()) return;
    // Copies, because a card that the action gains may open this popup anew.
    const Shared<JsonCardModel> chosen = card;
    const ActionDone finish = delFinsh;
    // The action works on the popup's own fields, so it runs before the popup closes. `finish`
    // comes last and gets the copies, so it may open another popup.
    const std::string message = DoAction();
    CloseNow();
    if (finish) finish(chosen, message);
}

std::string BattleCardInfoUICtr::DoAction() {
    switch (type) {
        case eCardPageType::UpgradeLevel:
            return card->UpgradeLevel();
        case eCardPageType::RemoveCard:
            // The popup still holds the card after the deck has dropped it, so its name can be
            // read for the message.
            DreamPlayerMng::Instance().deck.RemoveCard(card.As<CardModel>());
            return I18n::GetText("遗忘武学: ") + GetGreenName(*card) + I18n::GetText("成功");
        case eCardPageType::CopyCard:
            GainCard(CardLoadMng::Instance().SpawnCard(card->GetTid()), card->GetStar());
            return "";
        case eCardPageType::ChangeCard:
            return ChangeCard();
        case eCardPageType::AddPower:
            if (const auto inRun = card.As<CardModel>())
                inRun->OpSpecialPower(static_cast<eCardSpecialPower>(speicalId));
            return "";
        case eCardPageType::SaveCard:
            // Nothing happens to the card here. The message carries its id as decimal digits, and
            // `finish` has to read it from there.
            return std::to_string(card->GetTid());
        default:
            return "";
    }
}

std::string BattleCardInfoUICtr::ChangeCard() {
    CardLoadMng& cards = CardLoadMng::Instance();
    const int drawnId = cards.SpawnCardRangeByType(false, nullptr, 0, 0);
    // The draw comes before the removal, so a draw that finds nothing leaves the deck as it was
    // and gives no message.
    if (drawnId == CardLoadMng::kNoCard) return "";

    const Shared<CardModel> drawn = cards.SpawnCard(drawnId);
    // Written while `card` is still the old one, because gaining the drawn card may open this
    // popup on that instead. The new card inherits the old one's star.
    const std::string message = GetGreenName(*card) + I18n::GetText("变化") + GetGreenName(*drawn);
    DreamPlayerMng::Instance().deck.RemoveCard(card.As<CardModel>());
    GainCard(drawn, card->GetStar());
    return message;
}

void BattleCardInfoUICtr::UpdateUpgrade() {
    const bool offersStar = showUpgrade && card->GetStar() < TplCard::MaxStar;
    goUpgrade->SetActive(offersStar);
    // Without the star bar, also at the highest star, the page's action alone decides whether the
    // preview button shows.
    if (!offersStar) return ShowTrigger(type == eCardPageType::UpgradeLevel);

    // Both counts are kept for `BtnUpgradeStarClcik`, which compares them at the tap. With 3
    // fragments of 10 the bar reads "3/10" and the tap is refused; 10 of 10 is enough.
    nowCount = GamePlayerMng::Instance().cards.GetItemNum(card->Tid);
    maxCount = card->GetUpgrade()->card;
    sliderProgress->SetRange(0, static_cast<float>(maxCount));
    sliderProgress->SetValue(static_cast<float>(nowCount));
    texProgress->SetText(std::to_string(nowCount) + "/" + std::to_string(maxCount));
    ShowAtNativeSize(imgQua, SpriteGetTool::GetStarBgSprGouYu(card->GetQuality()));

    // For a card that the player does not own yet, the same button obtains it. There is then no
    // star to go up from, and the preview stays hidden.
    const bool owned = GamePlayerMng::Instance().cards.IsHaveCard(card->GetTid());
    texUpgradeName->SetText(I18n::GetText(owned ? "突破" : "拓印"));
    ShowTrigger(owned);
}

void BattleCardInfoUICtr::BtnUpgradeStarClcik() {
    if (nowCount < maxCount) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("数量不足"));
    // Remembered so that the answer can be matched to this request. The card itself stays
    // unchanged until `CallBackUpgradeCardStarRes` gets the new star.
    wantId = card->GetTid();
    KNetMng::Instance().RequireInfo(KNetName::Require::UpgradeCardSraeReq, Json::Object({{"CardId", wantId}}), true);
}

void BattleCardInfoUICtr::CallBackUpgradeCardStarRes(const Json& body) {
    // The answer may come when the popup is empty or has moved on to another card, and is then
    // dropped. `card` is tested first because the last comparison reads it.
    if (!card || body.Get<int>("CardId") != wantId || card->GetTid() != wantId) return;
    card->SetStar(body.Get<int>("Star"));
    GamePlayerMng& player = GamePlayerMng::Instance();
    // Asked before `AddCard`, after which the card would count as owned and the badge would be the
    // wrong one.
    const bool isFirst = !player.cards.IsHaveCard(wantId);
    if (isFirst) {
        player.cards.AddCard(card);
        KGuideManager::Instance().GetCard(wantId);
    }

    ShowInfoByModel(card, {.showNext = kNextStar, .newCard = true});
    // Either badge makes `ReadClose` send the card to the stele instead of closing at once.
    cardType = isFirst ? Badge::Obtained : Badge::Starred;
    CheckCardAnim();
    skelEffect->PlayAnim(TplCard::SkelAnims[0], false);
}

void BattleCardInfoUICtr::CheckCardAnim() {
    if (!skelEffect) skelEffect = CardUICtr::MakeFlash(uiCtr->GetNode());
}

void BattleCardInfoUICtr::ReadClose() {
    if (cardType == Badge::Obtained || cardType == Badge::Starred) return ShiBeiAnim(card->GetTid());
    CloseSelf();
}

void BattleCardInfoUICtr::ShiBeiAnim(int cardId) {
    // With the badge gone, a second `ReadClose` during the flight closes the popup instead of
    // starting another flight.
    cardType = Badge::None;
    goNew->SetActive(false);
    goUpgrade->SetActive(false);
    ShowTrigger(false);
    // Has to come before the routine, because it stops whatever moves and would stop the new
    // flight too.
    ClearInfo();
    cor = StartRoutine(IeCardAnim(cardId));
}

Routine BattleCardInfoUICtr::IeCardAnim(int cardId) {
    const Ref<Node> face = uiCtr->GetNode();
    // The face shrinks evenly while its move gathers speed. Both tweens start together and end
    // together.
    se = Sequence(this)
             .Append(Tweens::Scale(face, 0.0f, kSteleFlightSeconds).SetEase(Ease::Linear))
             .Join(Tweens::MoveWorld(face, traPoint->GetWorldPosition(), kSteleFlightSeconds).SetEase(Ease::InCubic));
    co_await Seconds(kSteleFlightSeconds);

    KEventSingleton::Instance().RunEvent(KEventName::cardUpgradeStar, cardId);
    CloseSelf();
}

}  // namespace selvarn
