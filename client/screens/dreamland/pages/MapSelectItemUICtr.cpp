/*
 * Fills the view of one choice from a card, an option's effect or goods, and passes the button's
 * click back to the screen. Showing something new starts with Reset, which takes off the marks of
 * the previous content, and then fills either goCard or goOther and hides the other. The shown
 * object is kept in info for the press that opens its detail, and the option in data for the
 * callbacks. Price marks and button words set from outside must follow ShowInfo, because it clears
 * or overwrites them. The callbacks outlast it.
 */
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/MaterialTool.h"
#include "client/assets/SpriteGetTool.h"
#include "client/battle/CardModel.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/RunIcons.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/PropertyIcons.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "client/widgets/cards/CardUICtr.h"
#include "client/widgets/cards/GenreTag.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kFullPriceTenths = 10;
constexpr float kIconWidth = 76;
/// The x of a row of one to four.
constexpr std::array<float, MapSelectItemUICtr::maxShow> posOffest{320, 230, 120, 17};

Shared<Sprite> EffectIcon(eMapEventEffectType effect) {
    if (effect == eMapEventEffectType::FinshEventGetFood) {
        return PropertyIcons::Load("FinshEvent" + EnumName(DreamPlayerMng::Instance().supplies.GetFoodType()));
    }
    // AddFood borrows the icon of OpFoodPower; the other effects that get here go by their own
    // name.
    const bool isFood = effect == eMapEventEffectType::AddFood;
    return PropertyIcons::Load(RunIcons::NameOf(isFood ? eMapEventEffectType::OpFoodPower : effect));
}

}  // namespace

SELVARN_COMPONENT(MapSelectItemUICtr);

// A count outside the range takes the nearest end: 0 gives 320 like 1, 3 gives 120, and 6 gives 17
// like 4.
float MapSelectItemUICtr::GetRowX(int count) { return posOffest[std::clamp(count, 1, maxShow) - 1]; }

Ref<MapSelectItemUICtr> MapSelectItemUICtr::Create(const Ref<Node>& parent) {
    const Ref<Node> node = KLoad::LoadGo(eABType::DreamPrefab, "MapSelectItemUICtr")->Instantiate(parent);
    const Ref<MapSelectItemUICtr> item = node->GetComponent<MapSelectItemUICtr>();
    item->Init();
    return item;
}

void MapSelectItemUICtr::Init() {
    imgYuan = GetImg("ImgYuan");
    imgFang = GetImg("ImgFang");
    btnBottom = InitBtnHaveSound("Bottom", {this, &MapSelectItemUICtr::BtnUseClick});
    goCard = GetGo<CardUICtr>("MapCard");
    goCard->Init();
}

void MapSelectItemUICtr::ShowInfo(std::int64_t seed, const Option& option, const PriceFunction& getPrice) {
    Reset();
    // Set before the branches, as ShowEffect and ShowUseInfo read the option from data.
    data = option;
    if (option->EffectType == eMapEventEffectType::ConCard) {
        ShowCard(option->EffectIdOrPower);
    } else {
        ShowEffect(seed);
    }
    ShowUseInfo(getPrice, option->UseType);
}

void MapSelectItemUICtr::ShowInfo(std::int64_t seed, eMapEventEffectType tab, const Option& option,
                                  const PriceFunction& getPrice) {
    type = tab;
    ShowInfo(seed, option, getPrice);
}

void MapSelectItemUICtr::ShowInfo(const Shared<JsonItemModel>& goods) {
    Reset();
    info = goods;
    // Has to follow Reset, which puts the round frame back.
    ShowFangBg(true);
    ShowSelectInfo();
    const Shared<TplItem> row = goods->Tpl();
    // Goods with a table row show their name and number, such as a name followed by x3; those
    // without one show their own description.
    ShowLook({goods->GetIcon(), row ? fmt::format("{}x{}", row->GetName(), goods->Num) : goods->GetDesc(),
              goods->GetBgIndex()});
}

void MapSelectItemUICtr::ShowSevenInfo(int slot, const std::vector<std::vector<int>>& rewards, Action<int> chosen) {
    index = slot;
    delSeven = std::move(chosen);
    ShowOrHideBottom(true);
    // Only the first pair is shown: {1001, 5} becomes item 1001 with a count of 5. An empty list,
    // or a pair with fewer than two numbers, makes at throw.
    const std::vector<int>& first = rewards.at(0);
    ShowInfo(MakeShared<JsonItemModel>(first.at(0), first.at(1)));
}

void MapSelectItemUICtr::HideInfo() { GetNode()->SetActive(false); }

const MapSelectItemUICtr::Option& MapSelectItemUICtr::GetOption() const { return data; }

void MapSelectItemUICtr::Reset() {
    // Effects other than food and equipment leave this empty, so that a press does not explain
    // what was shown before.
    info = nullptr;
    GetNode()->SetActive(true);
    ShowFangBg(false);
    imgEquipHave->GetNode()->SetActive(false);
    goIfNew->SetActive(false);
    goPriceInfo->SetActive(false);
    hideGenre();
}

void MapSelectItemUICtr::ShowCard(int cardId) {
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(cardId);
    // An unknown id stops here, before the lines below read the card.
    if (!card) throw Error("an option offers card {}, which is not in the table", cardId);
    goOther->SetActive(false);
    info = card;
    goCard->ShowInfo(card, nullptr);
    isNewCard(card);
    showGenre(card);
}

void MapSelectItemUICtr::ShowEffect(std::int64_t seed) {
    const bool isTicket = data->EffectType == eMapEventEffectType::ruchangquan;
    Look look{isTicket ? SpriteGetTool::GetItemSpr(data->EffectIdOrPower) : EffectIcon(data->EffectType),
              DreamTexts::TransMapEventDataToStr(*data)};
    switch (data->EffectType) {
        case eMapEventEffectType::AddFood:
            DescribeFood(look);
            break;
        case eMapEventEffectType::AddEquip:
            DescribePiece(look, seed);
            break;
        default:
            break;
    }
    // Comes after the switch so that the option's own text wins over what the two Describe methods
    // wrote.
    if (!data->TexDesc.empty()) look.desc = data->TexDesc;
    ShowLook(look);
}

void MapSelectItemUICtr::DescribeFood(Look& look) {
    const Shared<Food> food = MapFoodGenMng::Instance().GetFood(data->EffectIdOrPower);
    // Without a matching food the look keeps the general icon and text that ShowEffect gave it.
    if (!food) return;
    const eFoodType kind = DreamPlayerMng::Instance().supplies.GetFoodType();
    const char* variant = kind == eFoodType::Water ? "_2" : kind == eFoodType::Ice ? "_1" : "";
    // The sprite follows the run's kind of food: an id of 12 gives 12_2 for Water, 12_1 for Ice
    // and plain 12 for the rest.
    look.icon = KLoad::LoadSprite(eABType::UnlessLoginSpriteItem, fmt::format("{}{}", food->Id, variant));
    look.desc = fmt::format("{}: +{}", KLangeage::TranInfoToStr(kind), food->Power);
    info = food->model;
}

void MapSelectItemUICtr::DescribePiece(Look& look, std::int64_t seed) {
    const Shared<EquipModel> piece = MapEquipGenMng::Instance().SpawnEquip(data->EffectIdOrPower, seed);
    if (!piece) return;
    const DreamPlayerMng& run = DreamPlayerMng::Instance();
    const Shared<TplSuit> suit = piece->GetSuit();
    look.icon = piece->GetIcon();
    look.quality = piece->GetBgIndex();
    // Appended to the text that ShowEffect prepared, unlike food, which replaces it. The second
    // line ends in (2/4) when HaveSuitCount gives 2 and GetEffectCount gives 4.
    look.desc += fmt::format("{}\r\n{}({}/{})", KExtend::ChangeStrColor(piece->GetGoodName(), ColorConst::GreenLow),
                             suit->GetName(), run.equipment.HaveSuitCount(suit->id), suit->GetEffectCount());
    ShowFangBg(true);
    // Looked up by Tid, so the run's own piece is found even though the offered one was spawned
    // separately. Its level, not that of the offer, decides the label.
    const Shared<EquipModel> owned = run.equipment.GetEquip(piece->Tid);
    imgEquipHave->GetNode()->SetActive(static_cast<bool>(owned));
    if (owned) texEquipHave->SetText(I18n::GetText(owned->IsMaxLevel() ? "已满级" : "可升级"));
    info = piece;
}

void MapSelectItemUICtr::ShowLook(const Look& look) {
    goCard->HideInfo();
    goOther->SetActive(true);
    // The native size has to be in place first, because the scale below divides 76 by the width:
    // an icon 152 wide is halved, and one 38 wide is doubled.
    ShowAtNativeSize(imgInfo, look.icon);
    // The icons of the run's numbers are drawn for its bars, at half the size of the rest.
    imgInfo->GetNode()->SetLocalScale(kIconWidth / imgInfo->GetNode()->GetSize().x);
    imgBgIndex->SetSprite(SpriteGetTool::GetFiveQuaBgSpr(look.quality));
    texDesc->SetText(look.desc);
}

void MapSelectItemUICtr::ShowFangBg(bool square) {
    imgFang->GetNode()->SetActive(square);
    imgYuan->GetNode()->SetActive(!square);
}

void MapSelectItemUICtr::ShowSelectInfo() {
    imgPrice->GetNode()->SetActive(false);
    texPrice->SetFont(KLoad::LoadFont(false));
    // There is no option in data when the item has only shown goods, hence the check before its
    // text is read.
    texPrice->SetText(data && !data->BtnDesc.empty() ? data->BtnDesc : I18n::GetText("选 择"));
}

void MapSelectItemUICtr::ShowUseInfo(const PriceFunction& getPrice, eMapEventUseType useType) {
    // A missing price function counts as 0, and 0 shows the word of ShowSelectInfo instead of a
    // number.
    const int price = getPrice ? getPrice(data) : 0;
    if (useType == eMapEventUseType::NoUse || price == 0) return ShowSelectInfo();

    const auto currency =
        useType == eMapEventUseType::Gold ? eMapEventEffectType::Gold : eMapEventEffectType::OpFoodPower;
    imgPrice->GetNode()->SetActive(true);
    ShowAtNativeSize(imgPrice, EffectIcon(currency));
    texPrice->SetFont(KLoad::LoadFont(true));
    texPrice->SetText(std::to_string(price));
}

void MapSelectItemUICtr::isNewCard(const Shared<CardModel>& card) {
    goIfNew->SetActive(!KGuideManager::Instance().IsGetCard(card->Tid));
}

void MapSelectItemUICtr::showGenre(const Shared<CardModel>& card) {
    // The tags are made first, and the result decides whether their place is visible.
    position_genre->SetActive(GenreTag::ShowGenres(*card->Tpl(), position_genre));
}

void MapSelectItemUICtr::hideGenre() { position_genre->SetActive(false); }

void MapSelectItemUICtr::SetBottomClickinfoNormal(Action<Option> chosen) {
    ShowOrHideBottom(true);
    delSure = std::move(chosen);
}

void MapSelectItemUICtr::SetBottomClickinfoShop(Action<eMapEventEffectType, Option> chosen) {
    ShowOrHideBottom(true);
    delShopSure = std::move(chosen);
}

void MapSelectItemUICtr::ShowOrHideBottom(bool show) { btnBottom->GetNode()->SetActive(show); }

void MapSelectItemUICtr::SetBottom(const std::string& word, bool enabled, const Shared<Sprite>& icon) {
    // Reset does not touch this state, so a button turned off here stays off through later
    // ShowInfo calls until SetBottom turns it on.
    btnBottom->SetInteractable(enabled);
    texPrice->SetText(word);
    imgPrice->GetNode()->SetActive(bool(icon));
    if (icon) ShowAtNativeSize(imgPrice, icon);
}

void MapSelectItemUICtr::ShowPriceInfo(int tenths) {
    // At 10 or more there is no mark, while 8 gives "8折". Returning here leaves an earlier mark in
    // place; Reset is what removes it.
    if (tenths >= kFullPriceTenths) return;
    goPriceInfo->SetActive(true);
    texPriceNum->SetText(std::to_string(tenths) + I18n::GetText("折"));
}

void MapSelectItemUICtr::SetHeTongNoClick(bool have) {
    const Ref<Image> ground = btnBottom->GetNode()->GetComponent<Image>();
    ground->SetSprite(KLoad::LoadSprite(eABType::CommonSprite, "btnBlue"));
    // Only the look depends on have. The button is not turned off, so clicks still reach
    // BtnUseClick.
    ground->SetMaterial(have ? nullptr : MaterialTool::GetMaterial(eCustomMaterial::Mat_NoColor));
    texPrice->SetColor(kWhite);
}

void MapSelectItemUICtr::BtnUseClick() {
    // Each click calls all three callbacks, whichever of them the screen has set, so this relies
    // on an unset one doing nothing. One that stays from an earlier use is called too.
    delSure(data);
    delShopSure(type, data);
    delSeven(index);
}

void MapSelectItemUICtr::BtnLockClick() {
    // The type of info picks the popup. For a card the popup is given goCard, which ShowCard
    // filled with the same card.
    if (info.As<CardModel>()) {
        BattleCardInfoUICtr::ShowInfo(goCard, {});
    } else if (const Shared<JsonItemModel> goods = info.As<JsonItemModel>()) {
        EquipItemUIMng::Instance().ShowInfo(goods);
    }
}

void MapSelectItemUICtr::OnPointerDown(const PointerEvent&) { BtnLockClick(); }

}  // namespace selvarn
