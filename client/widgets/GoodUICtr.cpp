/*
 * Draws a good into a reusable cell and passes taps on it to a callback. `Init` binds the
 * template's pieces once; `ShowInfo` then stores the good, draws icon, frame and count, and lets
 * the steps for special kinds replace the picture. In a scroll list, `ScrollCellInit` hands over
 * the entries and `ScrollCellIndex` picks one, which ends in the same `ShowInfo`. The stored good
 * is the state that the name, the level and the tap's receiver read later, until `RemoveGood`
 * drops it.
 */
#include "client/widgets/GoodUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "engine/base/Strings.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kNoSlot = -1;
/// The name of a piece may be wider than its frame.
constexpr float kBedWidth = 108;
constexpr float kBedMargins = 14;
/// A red that reads on the dark bed of a count.
constexpr const char* kTooFew = "#FF7A66FF";

/// A count, or two of them such as "3/10".
bool IsNumber(std::string text) {
    // Without its slash "3/10" becomes "310", so one parse covers both forms.
    std::erase(text, '/');
    return ParseInt(text).has_value();
}

}  // namespace

SELVARN_COMPONENT(GoodUICtr);

void GoodUICtr::ShowStars(std::span<const Ref<Image>> images, eFiveQuationType quality, int star) {
    for (int i = 0; i < std::ssize(images); ++i) {
        // With five images and `star` at 3, images 0 to 2 are lit and 3 and 4 are emptied. A
        // `star` above the number of images lights them all.
        images[i]->SetSprite(SpriteGetTool::GetStarBgSprGouYu(i < star ? quality : eFiveQuationType::None));
    }
}

void GoodUICtr::Init(Callback callback) {
    del = std::move(callback);
    // A bound button marks the cell as set up. Going on would reset the frame and picture of a
    // cell that is in use.
    if (btnBg) return;
    Bind();
    ShowBgIndex(ToInt(eFiveQuationType::White));
    ShowGo(eShowGoodType::None);
}

void GoodUICtr::Bind() {
    btnBg = InitBtnHaveSound("imgBg", {this, &GoodUICtr::BtnClick});
    countBed = GetOptionalGo("countBed");
    texGoodName = GetOptionalTex("texGoodName");

    goCard = GetOptionalGo("goCard");
    // The three card pictures are bound only where the template has `goCard`, so code that touches
    // them must check it first.
    if (goCard) {
        imgCardInfo = GetImg("imgCardInfo");
        imgCardBg = GetImg("imgCardBgInfo");
        imgCardItem = GetImg("imgCardItem");
    }
    goMap = GetOptionalGo("goMap");
    // Without a map piece `imgStars` stays empty, and `ShowStars` then has nothing to do.
    if (goMap) KExtend::GetCom(goMap, imgStars);
    // Collected once, for `DoFade`. Graphics added to the cell later aren't in the list.
    KExtend::GetGraphics(GetNode(), listInfo);
}

void GoodUICtr::ShowInfo(Shared<IGoodUI> good, int count) {
    info = std::move(good);
    ShowHide(true);
    // A reused cell may still have its count hidden from the good before.
    ShowOrHideCount(true);
    // The plain icon is drawn first, so a good that no special step below takes keeps it.
    ShowNormal(info->GetIcon());
    ShowBgIndex(info->GetBgIndex());
    UpdateCount(count == kOwnCount ? info->GetGoodNum() : std::to_string(count));
    // The font depends on the text, so it is chosen after the count is set.
    texCount->SetFont(KLoad::LoadFont(IsNumber(texCount->GetText())));

    if (const auto item = info.As<JsonItemModel>()) {
        ShowItemKind(item);
        return;
    }
    // Each of these three casts the good and leaves the cell as it is when the class doesn't fit.
    ShowTplHero(info);
    ShowTplCard(info);
    ShowTplRobotEquip(info);
}

void GoodUICtr::ShowNeed(const Shared<JsonItemModel>& good, int needed) {
    const int owned = GamePlayerMng::Instance().bag.GetGoodNum(good->Tid);
    // With 3 owned and 10 needed the text is "3/10". It is stored in the good itself, so it stays
    // there after this call.
    good->SetNumStr(fmt::format("{}/{}", owned, needed));
    ShowInfo(good, kOwnCount);
    // `ShowInfo` doesn't touch the colour, so white has to be set again on a cell that was red
    // before.
    SetTexColor(owned < needed ? KExtend::HexToColor(kTooFew) : kWhite);
}

void GoodUICtr::ShowItemKind(const Shared<JsonItemModel>& item) {
    using enum eGoodType;
    switch (const eGoodType type = item->GetGoodType()) {
        case HeroItem:
        case Hero:
            ShowTplHero(item->GetTplHero());
            // `ShowTplHero` hides this image, so it can be turned on only afterwards. A whole hero
            // shows neither it nor a count.
            imgHeroItem->GetNode()->SetActive(type == HeroItem);
            ShowOrHideCount(type == HeroItem);
            break;
        case CardItem:
        case Card:
            ShowTplCard(item->GetTplCard());
            if (goCard) imgCardItem->GetNode()->SetActive(type == CardItem);
            ShowOrHideCount(type == CardItem);
            break;
        case TreasureMap:
            // If the item isn't a map record, `ShowMap` does nothing and the plain icon stays.
            ShowMap(item.As<JsonMapModel>());
            ShowOrHideCount(false);
            break;
        case RobotEquip:
            ShowOrHideCount(false);
            break;
        case HeroSkin:
            ShowGo(eShowGoodType::Hero);
            imgHeroItem->GetNode()->SetActive(false);
            imgHero->SetSprite(item->GetIcon());
            UpdateCount("");
            break;
        default:
            break;
    }
}

void GoodUICtr::RemoveGood(bool hide) {
    curSlotId = kNoSlot;
    info = nullptr;
    // Emptying the text also hides the bed behind the count.
    UpdateCount("");
    ShowGo(eShowGoodType::None);
    ShowHide(!hide);
}

bool GoodUICtr::HaveGood() const { return info != nullptr; }

Shared<IGoodUI> GoodUICtr::GetGood() const { return info; }

void GoodUICtr::UpdateCount(std::string text) {
    texCount->SetText(std::move(text));
    UpdateCountBed();
}

void GoodUICtr::UpdateCountBed() {
    if (!countBed) return;
    // Asks for the text's own switch, not whether it is visible on the screen, so the answer is
    // also right while the whole cell is hidden.
    countBed->SetActive(texCount->GetNode()->IsActiveSelf() && !texCount->GetText().empty());
    // The margins count for both sides together: a text 100 wide gets a bed of 114, and one up to
    // 94 wide keeps the least width of 108.
    countBed->SetWidth(std::max(kBedWidth, texCount->GetPreferredWidth() + kBedMargins));
}

void GoodUICtr::SetTexColor(const Color& color) { texCount->SetColor(color); }

void GoodUICtr::ShowOrHideCount(bool show) {
    texCount->GetNode()->SetActive(show);
    UpdateCountBed();
}

void GoodUICtr::ShowHide(bool show) { GetNode()->SetActive(show); }

void GoodUICtr::ShowGoodName(bool show) {
    if (!texGoodName) return;
    // `ShowInfo` doesn't refresh the name, so this is called again after the good changes.
    if (info) texGoodName->SetText(info->GetGoodName());
    texGoodName->GetNode()->SetActive(show);
}

void GoodUICtr::CheckLevel(bool haveLevel) {
    const auto piece = info.As<EquipModel>();
    if (haveLevel && piece) UpdateCount(piece->GetGoodNum(true));
}

void GoodUICtr::DoFade(float alpha, float seconds) {
    for (const Ref<Graphic>& graphic : listInfo) Tweens::Fade(graphic, alpha, seconds).SetEase(Ease::Linear);
}

int GoodUICtr::GetCurSlotId() const { return curSlotId; }

Ref<Text> GoodUICtr::GetTexGoodName() const { return texGoodName; }

void GoodUICtr::ShowBgIndex(int index) {
    btnBg->GetNode()->GetComponent<Image>()->SetSprite(SpriteGetTool::GetFiveQuaBgSpr(index));
}

void GoodUICtr::ShowGo(eShowGoodType type) {
    // A map keeps the plain icon visible and adds its stars through `goMap`.
    goNormal->SetActive(type == eShowGoodType::Normal || type == eShowGoodType::Map);
    goHero->SetActive(type == eShowGoodType::Hero);
    if (goCard) goCard->SetActive(type == eShowGoodType::Card);
    if (goMap) goMap->SetActive(type == eShowGoodType::Map);
}

void GoodUICtr::ShowNormal(const Shared<Sprite>& icon) {
    ShowGo(eShowGoodType::Normal);
    if (icon) ShowAtNativeSize(imgIcon, icon);
}

void GoodUICtr::ShowTplHero(const Shared<IGoodUI>& good) {
    const auto hero = good.As<TplHero>();
    if (!hero) return;
    ShowGo(eShowGoodType::Hero);
    imgHero->SetSprite(hero->GetIcon());
    imgHeroItem->SetSprite(hero->GetHeroMaskBg());
    imgHeroItem->GetNode()->SetActive(false);
}

void GoodUICtr::ShowTplCard(const Shared<IGoodUI>& good) {
    const auto card = good.As<TplCard>();
    // Checked before `ShowGo`, which would otherwise hide the plain icon with no card piece to
    // take its place.
    if (!card || !goCard) return;
    ShowGo(eShowGoodType::Card);
    const auto [picture, ground] = card->GetCardIcon();
    ShowAtNativeSize(imgCardInfo, picture);
    ShowAtNativeSize(imgCardBg, ground);
    imgCardItem->GetNode()->SetActive(false);
}

void GoodUICtr::ShowTplRobotEquip(const Shared<IGoodUI>& good) {
    if (good.As<JsonEquipModel>()) ShowGo(eShowGoodType::Normal);
}

void GoodUICtr::ShowMap(const Shared<JsonMapModel>& map) {
    if (!map) return;
    ShowGo(eShowGoodType::Map);
    UpdateQuaInfo(map->Quality, map->Star);
}

void GoodUICtr::UpdateQuaInfo(eFiveQuationType quality, int star) { ShowStars(imgStars, quality, star); }

void GoodUICtr::BtnClick() { del(this); }

// The first argument is tried as both kinds of list, and a kind that doesn't fit is left empty.
// The first two arguments must be present, because `at` throws for a missing one.
void GoodUICtr::ScrollCellInit(const std::vector<Value>& args) {
    list = args.at(0).TryAs<std::vector<Shared<JsonItemModel>>>();
    robotIndexs = args.at(0).TryAs<std::vector<int>>();
    Init(args.at(1).TryAs<Callback>().value_or(nullptr));
    if (args.size() > 2) GetNode()->SetLocalScale(args[2].As<float>());
}

void GoodUICtr::ScrollCellIndex(int index) {
    if (list) {
        ShowInfo(list->at(index), kOwnCount);
    } else if (robotIndexs) {
        // Only a list of slot ids sets the slot; a list of goods leaves it as it was.
        curSlotId = robotIndexs->at(index);
        ShowInfo(GamePlayerMng::Instance().robots.GetRobotEquipBySlotId(curSlotId), kOwnCount);
    }
}

}  // namespace selvarn
