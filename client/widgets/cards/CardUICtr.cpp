/*
 * Draws a card as a face, from its cost and numbers to its stars, name and picture, and passes on
 * taps. After `Init`, `ShowInfo` stores the card and the side of the battle, and the update steps
 * then read these two fields or get values taken from them. A tap goes to the handler if there is
 * one, else it opens the detail popup on this face. `Exit` drops the card and the handler, so
 * whoever reuses the face has to set both again.
 */
#include "client/widgets/cards/CardUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/CardTexts.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "client/widgets/cards/CardRightItemUICtr.h"
#include "client/widgets/cards/GenreTag.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr float kFlashScale = 1.7f;

}  // namespace

SELVARN_COMPONENT(CardUICtr);

bool CardUICtr::HaveGetCard(int cardId, bool getCard) {
    const KGuideManager& guide = KGuideManager::Instance();
    // Any one of these is enough. The deck counts only once the guide is over, and during a run
    // every card counts as met.
    if (getCard || guide.IsGetCard(cardId)) return true;
    if (guide.GetCurProgress() == GuideStage::kOver && DreamPlayerMng::Instance().deck.HaveCard(cardId)) return true;
    return DreamMapMng::Instance().OnDreaming();
}

Ref<KSkelNormalCtr> CardUICtr::MakeFlash(const Ref<Node>& face) {
    // Each call asks for a flash anew, so a caller that wants a single one has to keep it, as
    // `BattleCardInfoUICtr::CheckCardAnim` does.
    const auto flash =
        KSkelMng::Instance().GetNormalAnimObj(eABType::DreamAndGameSkelCommon, "card_effect_SkeletonData", face);
    flash->SetScale(Vec2(kFlashScale));
    return flash;
}

void CardUICtr::Init() {
    rightPrefab = KLoad::LoadGo(eABType::DreamAndGamePrefab, "CardRightItem");
    outLine = GetGo<Outline>("TexPrice");
    InitBtnHaveSound("btnInfo", {this, &CardUICtr::BtnClick});

    // Some faces lack this image or the place for the genre tags, so later uses test both for
    // null.
    if (GetOptionalGo("imgHaveLevel")) imgHaveLevel = GetImg("imgHaveLevel");
    if (imgHaveLevel) imgHaveLevel->SetEnabled(false);
    position_genre = GetOptionalGo("position_genre");
}

void CardUICtr::Exit() {
    delClick = nullptr;
    card = nullptr;
    // A face is reused, and must not bring along a scale left by an animation.
    GetNode()->SetLocalScale(NomralScale);
}

void CardUICtr::ShowInfo(const Shared<JsonCardModel>& shown, const Ref<BattleActorCtr>& side) {
    GetNode()->SetActive(true);
    actor = side;
    // Both fields are set before the updates, because the cost, the side numbers and the type line
    // are worked out from them.
    card = shown;
    UpdateUse();
    UpdateLeftInfo();
    UpdateGuang(card->GetKuangImg());
    UpdateQuaStar(ToInt(card->GetQuality()), card->GetStar());
    UpdateType(card);
    UpdateCardBg(card->GetCardImg());
    UpdateGenre();
}

void CardUICtr::UpdateUIInfo() {}

void CardUICtr::UpdateLeftInfo() {
    // Counts the items in use across both loops. With two items made, three entries reuse both and
    // add a third; a later single entry reuses the first, and the second loop hides the other two.
    std::size_t used = 0;
    for (const auto& [kind, numbers] : CardTexts::GetLeftInfo(card, actor)) {
        if (used == rightItemList.size()) {
            rightItemList.push_back(rightPrefab->Instantiate(rightParent)->GetComponent<CardRightItemUICtr>());
            rightItemList.back()->Init();
        }
        rightItemList[used++]->ShowInfo(kind, numbers, true);
    }
    for (; used < rightItemList.size(); ++used) rightItemList[used]->HideInfo();
    // Items have just been added, shown or hidden, so the column is laid out now and not left with
    // its old positions.
    KExtend::ForceRebuildLayoutImmediate(rightParent);
}

int CardUICtr::UpdateUse() {
    const bool teamPaysMp = card->inMpTeam || DreamPlayerMng::Instance().heroes.GetIsMpFaction();
    // A `IsQiZong` card costs MP in any team, a `ZhongLi` card only if the team pays so, and any
    // other card costs AP. The same flag picks the cost and its icon, which keeps the two in step.
    const bool isMp = card->IsQiZong() || (card->GetFaction() == eCardFaction::ZhongLi && teamPaysMp);
    const int cost = card->GetUseValueHaveActor(actor, isMp);
    // A cost below 1 leaves the text blank, so 0 shows the icon alone, while the return value is
    // still 0.
    texPrice->SetText(cost < 1 ? "" : std::to_string(cost));
    ShowAtNativeSize(imgPrice, KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, isMp ? "useMp" : "useAp"));
    return cost;
}

bool CardUICtr::IsBattleCard() const { return false; }

const Ref<BattleActorCtr>& CardUICtr::Actor() const { return actor; }

const Shared<JsonCardModel>& CardUICtr::Card() const { return card; }

void CardUICtr::SetClickInfo(ClickHandler handler) { delClick = std::move(handler); }

void CardUICtr::SetPriceColor(const std::string& color) { texPrice->SetColor(KExtend::HexToColor(color)); }

void CardUICtr::SetNoNoGetCard(bool owned) { have = owned; }

void CardUICtr::HideInfo() { GetNode()->SetActive(false); }

void CardUICtr::UpdateGuang(std::span<const Shared<Sprite>> frames) {
    // The top comes first and the bottom second, so the span needs at least two sprites.
    imgTop->SetSprite(frames[0]);
    imgBottom->SetSprite(frames[1]);
}

void CardUICtr::UpdateCardBg(std::span<const Shared<Sprite>> pictures) {
    ShowAtNativeSize(imgInfo, pictures[0]);
    ShowAtNativeSize(imgBg, pictures[1]);
    GetNode()->SetActive(true);
}

void CardUICtr::UpdateQuaStar(int quality, int star) {
    for (int slot = 0; slot < TplCard::MaxStar; ++slot) {
        // Stars fill from the last slot backwards. With a `MaxStar` of 3, one star fills slot 2 (2
        // >= 3 - 1), and two stars fill slots 1 and 2.
        const bool filled = slot >= TplCard::MaxStar - star;
        // The quality's number is reused as an `eThreeQuationType`, so the two enums have to keep
        // matching values.
        const auto shown = filled ? static_cast<eThreeQuationType>(quality) : eThreeQuationType::None;
        ShowAtNativeSize(GetStarImage(slot), SpriteGetTool::GetStarBgSprGouYu(shown));
    }
}

void CardUICtr::UpdateType(const Shared<JsonCardModel>& shown) {
    texType->SetText(GetTypeLine(*shown));

    std::string name = shown->GetName();
    if (shown->GetHaveLevel()) name = KExtend::ChangeStrColor(name, ColorConst::HaveLevel);
    // Appended after the name has been coloured, so that the mark keeps its own green.
    if (shown->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp)) {
        name += KExtend::ChangeStrColor(I18n::GetText("(临时)"), ColorConst::GreenLow);
    }
    texName->SetText(std::move(name));
    if (imgHaveLevel) imgHaveLevel->SetEnabled(card && card->GetHaveLevel());
}

std::string CardUICtr::GetTypeLine(const JsonCardModel& shown) const {
    // The order is the priority: a side that removes types blanks the line even for a card that
    // counts as all types, and that in turn hides the card's own faction.
    if (actor && actor->HaveSpecialEffect(eBattleSpecialType::IsRemoveType)) return "";
    if (shown.HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType)) {
        return KExtend::ChangeStrColor(I18n::GetText("化形"), ColorConst::GreenLow);
    }
    const std::string faction = KLangeage::TranInfoToStr(shown.GetFaction());
    const eCardSubType subType = shown.GetSubType();
    if (subType == eCardSubType::None || subType == eCardSubType::Null) return faction;
    // The dash appears only between two parts: "A" and "B" give "A-B", and an empty faction gives
    // "B" alone.
    return faction + (faction.empty() ? "" : "-") + KLangeage::TranInfoToStr(subType);
}

void CardUICtr::UpdateGenre() {
    if (position_genre) GenreTag::ShowGenres(*card->Tpl(), position_genre);
}

Ref<Image> CardUICtr::GetStarImage(int index) const {
    if (index == 0) return imgStar1;
    if (index == 1) return imgStar2;
    if (index == 2) return imgStar3;
    // There are three star images, so a larger `MaxStar` would make `UpdateQuaStar` ask for one
    // that does not exist.
    return nullptr;
}

void CardUICtr::BtnClick() {
    // The handler replaces the popup altogether. After `Exit` there is neither handler nor card,
    // and a tap does nothing.
    if (delClick) return delClick(this);
    if (card) BattleCardInfoUICtr::ShowInfo(this, {.have = true});
}

}  // namespace selvarn
