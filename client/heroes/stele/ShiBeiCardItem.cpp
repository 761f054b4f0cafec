/*
 * Draws one card in a recycled scroll list. ScrollCellInit hands over the list and the click
 * callback, ScrollCellIndex picks the card and draws it, and ScrollCellReturn clears the cell for
 * reuse. Everything shown comes from model, so a cell has no card between its return and the next
 * index.
 */
#include "client/heroes/stele/ShiBeiCardItem.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/NativeSize.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Names of this many characters or more get the tighter line spacing.
constexpr int kLongName = 5;

}  // namespace

SELVARN_COMPONENT(ShiBeiCardItem);

// May run again on the same cell: the list and the callback are replaced each time, while btnBg
// marks that the button and the star images are already set up.
void ShiBeiCardItem::ScrollCellInit(const std::vector<Value>& args) {
    listInfo = args.at(0).As<std::vector<Shared<JsonCardModel>>>();
    delClick = args.at(1).As<Callback>();
    if (btnBg) return;
    btnBg = InitBtnHaveSound("ImgBg", {this, &ShiBeiCardItem::BtnClickInfo});
    imgStarArray = goStarItem->GetComponentsInChildren<Image>(Search::All);
    KTool::DoImgRedPoint(imgRedPoint, false);
}

void ShiBeiCardItem::ScrollCellIndex(int index) {
    model = listInfo.at(index);
    UpdateItemInfo();
}

void ShiBeiCardItem::ScrollCellReturn() {
    model = nullptr;
    GetNode()->SetActive(false);
}

void ShiBeiCardItem::BtnClickInfo() { delClick(model); }

void ShiBeiCardItem::UpdateItemInfo() {
    if (!model) return;
    GetNode()->SetActive(true);
    const std::string& name = model->Tpl()->GetName();
    texName->SetText(KGuideManager::Instance().IsGetCard(model->GetTid()) ? name : TplCard::CardNoSee());
    // Counts characters, not bytes. A Chinese character usually takes three bytes in UTF-8, so by
    // bytes even a name of two would count as long. Four characters give 0.8 and five give 0.7.
    texName->SetLineSpacing(Utf8::Length(name) < kLongName ? 0.8f : 0.7f);

    eThreeQuationType quality = model->GetQuality();
    int star = model->GetStar();
    // If either value is above its maximum, both are replaced by the highest ones for drawing, and
    // the card is logged. The model itself isn't changed.
    if (ToInt(quality) > TplCard::MaxQua || star > TplCard::MaxStar) {
        Log::Warning("{}:{}", model->GetTid(), name);
        quality = eThreeQuationType::Orange;
        star = TplCard::MaxStar;
    }
    goStarItem->SetActive(star > 0);
    SpriteGetTool::ShowStarInfo(imgStarArray, star, quality);
    btnBg->GetNode()->GetComponent<Image>()->SetSprite(SpriteGetTool::GetHeroSelectBgSpr(ToInt(quality)));
    const auto [picture, ground] = model->GetCardImg();
    ShowAtNativeSize(imgIcon, picture);
    ShowAtNativeSize(imgCardBg, ground);
    // Progress is towards the first star only, so a card that has one hides it.
    goProgress->SetActive(star < 1);
    if (star < 1) UpdateProgress();
    imgRedPoint->GetNode()->SetActive(GamePlayerMng::Instance().cards.CanUpgradeStar(*model));
}

// The need comes from the row for star 1. With 3 of 10 the bar stands at 0.3 beside "3/10"; from
// 10 on the full picture replaces it and the text is "可拓印".
void ShiBeiCardItem::UpdateProgress() {
    const int have = GamePlayerMng::Instance().cards.GetItemNum(model->Tid);
    const int need = TplUpgradeStar::GetTpl(1)->card;
    const bool isEnough = have >= need;
    imgNormalProgress->SetFillAmount(static_cast<float>(have) / static_cast<float>(need));
    imgNormalProgress->GetNode()->SetActive(!isEnough);
    imgMaxProgress->GetNode()->SetActive(isEnough);
    texProgress->SetFont(KLoad::LoadFont(!isEnough));
    texProgress->SetText(isEnough ? I18n::GetText("可拓印") : fmt::format("{}/{}", have, need));
}

}  // namespace selvarn
