/*
 * Sells cards, food and equipment for gold, one tab at a time. A cell without stock rolls it into
 * the event data, and from then on ShowInfo builds each tab from there: it picks the tab's goods,
 * takes out what was sold, may turn the last card into a ticket, and fills the slots. A purchase
 * takes the gold, applies the good, records the sale and shows the tab again, so the player can go
 * on buying. The cell is left, not finished, when the player declines.
 */
#include "client/screens/dreamland/events/MapEventShopUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapFoodGenMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/map/GainFlights.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// The goods of each kind.
constexpr int showCount = 3;
constexpr int ruchangjuanPrice = 300;
/// In the order in which they are offered.
constexpr int kTickets[] = {TplItem::shenmiShop, TplItem::cardShop, TplItem::HeroShop};

// The range from which each food draws its own price factor.
constexpr float kLeastFoodFactor = 0.4f;
constexpr float kMostFoodFactor = 0.9f;
/// With the altar's blessing on prices.
constexpr float priceInfo = 0.8f;

constexpr float kHighlightAlpha = 0.4f;
constexpr float kHighlightSeconds = 2;

// Tickets are sold among the cards, so both effects lead to the same tab.
Effect TabOf(Effect effect) { return effect == Effect::ruchangquan ? Effect::ConCard : effect; }

// The first ticket in the order of the list that the bag does not hold; empty when it holds them
// all.
std::optional<int> FindMissingTicket() {
    for (const int ticket : kTickets) {
        if (!GamePlayerMng::Instance().bag.GetGood(ticket)) return ticket;
    }
    return std::nullopt;
}

/// Whether the tables still have what a saved run has on sale.
bool IsKnown(Effect tab, int id) {
    // The card tab may also have saved a ticket, whose id need not be that of a card.
    return tab == Effect::ConCard ? TplCard::GetTpl(id) || Contains(kTickets, id) : bool(TplItem::GetTpl(id));
}

/// One that has been sold of `goods`, of which those with the ids `left` remain, in their order.
MapEventShopUICtr::Option FindSold(const MapEventShopUICtr::Options& goods, const std::vector<int>& left) {
    // `goods` must be longer than `left`, so that there is a first difference to point at. With
    // goods 7, 7, 9 and 7, 9 left, the lists part at the second 7; the walk back then compares it
    // with the first 7 and picks the cheaper.
    auto good = std::ranges::mismatch(goods, left, {}, &MapEventSelectData::EffectIdOrPower).in1;
    MapEventShopUICtr::Option sold = *good;
    // Food of one kind may have several prices, and nobody takes the dearer.
    while (good != goods.begin() && (*--good)->EffectIdOrPower == sold->EffectIdOrPower) {
        if ((*good)->scaleInfo < sold->scaleInfo) sold = *good;
    }
    return sold;
}

// Rewrites the good in place, so every list that holds the same object sees the ticket.
void MakeTicket(MapEventSelectData& good, int ticket) {
    good.SetEffectType(Effect::ruchangquan, ticket).SetTexDescInfo(TplItem::GetTpl(ticket)->GetName());
}

}  // namespace

SELVARN_COMPONENT(MapEventShopUICtr);

void MapEventShopUICtr::Init() {
    MapEventUICtr::Init();
    // Both sets are built up front, and CheckShow decides which one is seen.
    leftNormal = InitTabs("leftNormal", "", true);
    leftNoEquip = InitTabs("leftNoEquip", "1", false);
    InitBtnHaveSound("BtnNo", {this, &MapEventShopUICtr::BtnNoClick});
    GetTex("BtnNo/Text")->SetText(I18n::GetText("以后再说"));
}

// The suffix tells the nodes of the two sets apart: the card button is "btnCard" in the first and
// "btnCard1" in the second. A set without equipment gets no such tab, so its nodes are not looked
// up.
MapEventShopUICtr::TabSet MapEventShopUICtr::InitTabs(std::string_view root, const std::string& suffix,
                                                      bool withEquip) {
    TabSet set{.root = GetGo(root), .highlight = GetImg("imgShader" + suffix), .tabs = {}};
    KTool::DoImgFade(set.highlight, kHighlightAlpha, kHighlightSeconds);
    const auto add = [&](Effect kind, const char* sprite, const std::string& name, Action<> click) {
        const Ref<Button> button = InitBtnHaveSound("btn" + name + suffix, std::move(click));
        set.tabs.push_back({kind, sprite, GetImg("Img" + name + suffix), button->GetNode()});
    };
    add(Effect::ConCard, "shopcard", "Card", {this, &MapEventShopUICtr::BtnCardClick});
    add(Effect::AddFood, "shopfood", "Food", {this, &MapEventShopUICtr::BtnFoodClick});
    if (withEquip) add(Effect::AddEquip, "shopequip", "Equip", {this, &MapEventShopUICtr::BtnEquipClick});
    return set;
}

Ref<Node> MapEventShopUICtr::GetGoInfo() const { return goInfo; }

Ref<Node> MapEventShopUICtr::GetMoveGo() const { return goMove; }

bool MapEventShopUICtr::IsShop() const { return true; }

void MapEventShopUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    // Stock that is already there is kept, so coming back to the cell does not roll new goods.
    if (eventData->ListAllSelectData.empty()) RollStock();
    BtnCardClick();
    CheckShow();
}

void MapEventShopUICtr::RollStock() {
    // Adds a good to the event data and returns it, so that the caller can still change it. No
    // price is stored; GetShopPrice works it out when it is needed.
    const auto stock = [this](Effect effect, int id) {
        const Option good = MakeOption(effect, "", id);
        good->SetUseInfo(eMapEventUseType::Gold, 0, 0);
        eventData->AddSelect(good);
        return good;
    };
    for (const int id : MapEquipGenMng::Instance().RangeEquip(showCount, seed, eEquipmentType::Dreamland)) {
        stock(Effect::AddEquip, id);
    }
    // Cards and foods draw from the same generator in turn, so changing the number or order of
    // these draws changes the later goods of the same seed. Equipment is drawn from the seed
    // itself.
    for (const int id : CardLoadMng::Instance().SpawnShopCards(showCount, random)) stock(Effect::ConCard, id);
    for (int made = 0; made < showCount; ++made) {
        const Option food = stock(Effect::AddFood, MapFoodGenMng::Instance().RangeFood(random));
        // Each food has its own factor, so two of the same kind may differ in price.
        food->scaleInfo = KTool::RandomNext(random, kLeastFoodFactor, kMostFoodFactor);
    }
    eventData->SetAllSelect();
}

// The tabs.

void MapEventShopUICtr::BtnCardClick() { ShowInfo(Effect::ConCard); }

void MapEventShopUICtr::BtnFoodClick() { ShowInfo(Effect::AddFood); }

void MapEventShopUICtr::BtnEquipClick() { ShowInfo(Effect::AddEquip); }

void MapEventShopUICtr::BtnNoClick() {
    // A reconnection may have replaced the floor's cell with one that knows nothing of the sales.
    const auto unsold = eventData->dicIds;
    UpdateEventData();
    eventData->dicIds = unsold;
    LeaveCell(true);
}

void MapEventShopUICtr::CheckShow() {
    // The equipment tab appears when the tutorial is over.
    const bool withEquip = KGuideManager::Instance().GetCurProgress() == GuideStage::kOver;
    leftNormal.root->SetActive(withEquip);
    leftNoEquip.root->SetActive(!withEquip);
}

// The order matters. Sales are taken out first, so that the ticket replaces a card that is still
// on sale, and the slots are filled when the list is final.
void MapEventShopUICtr::ShowInfo(Effect tab) {
    tab = TabOf(tab);
    // A copy of the list but not of the goods: erasing from it leaves the event's stock alone,
    // while a change to a good shows in both.
    listTempInfo = eventData->ListCurSelectData;
    std::erase_if(listTempInfo, [tab](const Option& good) { return TabOf(good->EffectType) != tab; });
    RestoreSales(tab);
    CheckShopSpecial(tab);
    UpdateSelectItem(listTempInfo, tab);
    UpdateWordInfo(tab);
}

void MapEventShopUICtr::RestoreSales(Effect tab) {
    const std::vector<int>* saved = eventData->dicIds ? eventData->dicIds->Find(tab) : nullptr;
    // A tab without an entry keeps all its goods, whereas an empty entry means that everything is
    // sold and clears the tab.
    if (!saved) return;
    std::vector<int> ids = *saved;
    // Ids that the tables no longer have are dropped, and the loop below then removes a good for
    // each of them as if it were sold.
    std::erase_if(ids, [tab](int id) { return !IsKnown(tab, id); });
    while (listTempInfo.size() > ids.size()) {
        // Held as a copy, because the erasures below would invalidate a reference into the list.
        const Option sold = FindSold(listTempInfo, ids);
        std::erase(eventData->ListCurSelectData, sold);
        std::erase(listTempInfo, sold);
    }
    // The goods that remain take over the saved ids in order, so the tab shows what was saved even
    // where the roll gave something else.
    for (std::size_t index = 0; index < listTempInfo.size(); ++index) listTempInfo[index]->EffectIdOrPower = ids[index];
    if (tab != Effect::ConCard || listTempInfo.empty()) return;

    // A ticket is saved by its id alone, which a card may share.
    const int lastId = listTempInfo.back()->EffectIdOrPower;
    const bool rolled = std::ranges::any_of(eventData->ListAllSelectData, [lastId](const Option& good) {
        return good->EffectType == Effect::ConCard && good->EffectIdOrPower == lastId;
    });
    if (!rolled && Contains(kTickets, lastId)) MakeTicket(*listTempInfo.back(), lastId);
}

// True once a ticket was bought in this run or when the bag holds every kind; either way no
// further ticket is offered.
bool MapEventShopUICtr::HaveRuChangJuan() {
    return DreamPlayerMng::Instance().history.BuyRuChangJuan() || !FindMissingTicket();
}

void MapEventShopUICtr::CheckShopSpecial(Effect tab) {
    // HaveRuChangJuan also guards the line below, where an empty result of FindMissingTicket must
    // not be read.
    if (tab != Effect::ConCard || listTempInfo.empty() || HaveRuChangJuan()) return;
    // With three cards left, the player sees two cards and a ticket.
    MakeTicket(*listTempInfo.back(), *FindMissingTicket());
}

void MapEventShopUICtr::UpdateSelectItem(const Options& goods, Effect tab) {
    int count = static_cast<int>(goods.size());
    // A ticket stands last, so a look at the back is enough. After its purchase, a ticket that is
    // still in the list is left out: three goods then fill two slots.
    if (count > 0 && goods.back()->EffectType == Effect::ruchangquan && HaveRuChangJuan()) --count;
    SetSelectItemCount(count);
    for (int index = 0; index < std::ssize(arrayUICtr); ++index) {
        const Ref<MapSelectItemUICtr>& item = arrayUICtr[index];
        // Slots beyond the count are hidden before `goods` is indexed, as there may be more slots
        // than goods.
        if (index >= count) {
            item->HideInfo();
            continue;
        }
        item->ShowInfo(seed, tab, goods[index], {this, &MapEventShopUICtr::GetShopPrice});
        // The label gets the discount in tenths, 8 for a factor of 0.8. The mark-up of the affix
        // is not part of it and shows in the price alone.
        item->ShowPriceInfo(KTool::FloatCelling(GetScaleInfo(goods[index]) * 10));
    }
    goSoldOut->SetActive(count == 0);
    KExtend::ForceRebuildLayoutImmediate(traAllItem);
}

void MapEventShopUICtr::UpdateWordInfo(Effect tab) {
    // Both sets are brought up to date, also the hidden one. The chosen tab takes the sprite
    // ending in 0, such as "shopcard0", and the others the one ending in 1.
    for (const TabSet* set : {&leftNormal, &leftNoEquip}) {
        for (const TabSet::Tab& each : set->tabs) {
            const bool chosen = each.kind == tab;
            each.face->SetSprite(KLoad::LoadSprite(eABType::DreamSprite, each.sprite + (chosen ? "0" : "1")));
            if (chosen) set->highlight->GetNode()->SetLocalPosition(each.button->GetLocalPosition());
        }
    }
}

// Prices and sales.

float MapEventShopUICtr::GetScaleInfo(const Option& option) {
    float factor = 1;
    if (option->EffectType == Effect::AddFood) {
        // A food without a factor of its own gets the middle of the range, (0.4 + 0.9) / 2 = 0.65.
        factor = option->scaleInfo > 0 ? option->scaleInfo : (kLeastFoodFactor + kMostFoodFactor) / 2;
    }
    if (DreamPlayerMng::Instance().effects.GetAltarEffect() == Effect::ShopPrice8) factor *= priceInfo;
    // Brought to tenths here, so that the label and the price start from the same factor.
    return static_cast<float>(KTool::FloatCelling(factor * 10)) / 10;
}

int MapEventShopUICtr::GetBasePrice(const Option& option) const {
    const int id = option->EffectIdOrPower;
    switch (option->EffectType) {
        case Effect::AddEquip:
            // Built with the cell's seed, the same one that the slot receives to show the good.
            return MapEquipGenMng::Instance().SpawnEquip(id, seed)->GetPrice();
        case Effect::ConCard: {
            const auto card = CardLoadMng::Instance().GetCard(id);
            // The talents may take off more than a card costs, but the merchant pays nobody.
            return std::max(0, GamePlayerMng::Instance().talents.GetCardRealPrice(card, card->GetPrice()));
        }
        case Effect::AddFood: {
            const auto food = MapFoodGenMng::Instance().GetFood(id);
            return food ? food->GetPrice() : 0;
        }
        case Effect::ruchangquan:
            return ruchangjuanPrice;
        default:
            return 0;
    }
}

// The discount is applied and rounded before the mark-up. A ticket of 300 with the altar's
// blessing costs 240, and an affix of 0.5 makes that 360.
int MapEventShopUICtr::GetShopPrice(const Option& option) const {
    const int price = KTool::FloatCelling(GetScaleInfo(option) * static_cast<float>(GetBasePrice(option)));
    const float markUp = DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kShopPrices);
    return KTool::FloatCelling((markUp + 1) * static_cast<float>(price));
}

void MapEventShopUICtr::SelectClick(Effect tab, Option option) {
    // The gold goes first: if it cannot be taken, the player is told so and the good is not
    // applied.
    if (!DreamMapMng::Instance().GetGains().ChangePropertyWithAnim(ePlayerProperty::Gold, -GetShopPrice(option),
                                                                   GainStyle::Unseen)) {
        return ShowShortage(eMapEventUseType::Gold);
    }
    // The callback holds its own copies of the tab and the good, which it may need after this
    // method has returned.
    Apply(option, GainStyle::FlyToStrip,
          {this, [this, tab, option](const std::string& message) { FinishSale(tab, option, message); }});
}

void MapEventShopUICtr::FinishSale(Effect tab, const Option& option, const std::string& message) {
    // The sale is recorded before the tab is rebuilt from the event data; otherwise the sold good
    // would appear again.
    eventData->ShopBuyInfo(tab, option);
    ShowInfo(tab);
    KMoveInfoMng::Instance().ShowInfo(message);
    GainFlights::Instance().CheckAddItemAnim(btnExtraEquip->GetNode(), GainFlights::When::Now);
    GainFlights::Instance().CheckAddCardAnim(btnExtraCard->GetNode(), GainFlights::When::Now);
}

}  // namespace selvarn
