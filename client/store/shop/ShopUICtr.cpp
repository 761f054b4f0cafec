/*
 * Runs the shop panel: it asks the server for the offers, shows them one tab at a time and sends
 * the purchases. Opening the panel or a run-out countdown empties the list and sends a request,
 * and the reply stores the records, pairs offers with spare goods, works out which tabs are open
 * and fills the rows. A row's buy button leads to a request that remembers the row, so that the
 * reply can mark it. The rows are filled from the stored records, so a change has to reach those
 * before the tab is drawn again.
 */
#include "client/store/shop/ShopUICtr.h"

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/KEventName.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/store/shop/ShopItemUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/store/StoreRows.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr Color kClosedTabColor{0.5f, 0.5f, 0.5f};

// The result runs from 1 to 43200 and is never 0, provided that now is not before the zero time.
// With 13 hours gone, 46800 % 43200 leaves 3600, so 39600 seconds (11 hours) remain; at exactly 12
// hours a full half day is returned.
std::int64_t GetSecondsToReset() {
    constexpr std::int64_t kHalfDay = 12 * 60 * 60;
    return kHalfDay - (KApp::GetNowTimeLong() - KApp::GetZeroTimeLong()) % kHalfDay;
}

/// The fragments of other cards, or souls of other heroes, that the player can spare for these.
PlayerBag::Goods GetOkItem(const JsonItemModel& good, eGoodType kind) {
    PlayerBag::Goods found;
    // The empty result makes GenerateUseItems leave the offer without a UseItem.
    if (good.Tid == 0) return found;
    // The quality of the wanted goods selects the exchange rows. Each row names a quality that is
    // accepted and turns the wanted number into the number to give, and the matches of all rows
    // are pooled.
    for (const auto& rate : TplShopExChange::GetTpl(ToInt(good.GetGoodQuality()))) {
        const auto some = GamePlayerMng::Instance().GetItems(rate->GetQua(), kind, rate->GetNum(good.Num), good.Tid);
        found.insert(found.end(), some.begin(), some.end());
    }
    return found;
}

}  // namespace

SELVARN_COMPONENT(ShopUICtr);

void ShopUICtr::Init() {
    KUIPanel::Init();
    for (const auto& [label, text] : {std::pair("titleText", "Selvarn商行"),
                                      {"refreshText", "重置"},
                                      {"tex1", "神秘"},
                                      {"tex2", "秘籍"},
                                      {"tex3", "武侠"}}) {
        GetTex(label)->SetText(I18n::GetText(text));
    }
    for (const auto& [type, name] :
         {std::pair(eShopType::Mystery, "BtnOne"), {eShopType::Card, "BtnTwo"}, {eShopType::Hero, "BtnThree"}}) {
        // The type is copied into the handler because the loop variable refers to a temporary list
        // that is gone by the time of a click.
        btnTabs.Set(type, InitBtnHaveSound(name, {this, [this, type = type] { BtnInfoClick(type); }}));
    }
    InitBtnHaveSound("btnRefresh", {this, &ShopUICtr::BtnRefreshClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    arrayUICtr.Init(GetGo("right"), KLoad::LoadGo(eABType::GamePrefab, "ShopItem"),
                    {this, [this](ShopItemUICtr& row, int) {
                         row.Init({this, &ShopUICtr::RequreBuy});
                     }});
    HearEvent(KEventName::diammonUpdate, {this, &ShopUICtr::ShowBalances});
    Hear(KNetName::CallBack::GetShopInfoRes, {this, &ShopUICtr::CallBackGetShopInfo});
    Hear(KNetName::CallBack::RefreshShopRes, {this, &ShopUICtr::CallBackRefreshShop});
    Hear(KNetName::CallBack::ShopBuyRes, {this, &ShopUICtr::CallBackShopBuy});
}

void ShopUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    AskForOffers();
}

void ShopUICtr::AccountReplaced() { AskForOffers(); }

// Forgets the pending row before the list is emptied, so that a late purchase reply cannot mark a
// row that now stands for something else. The list stays empty until CallBackGetShopInfo fills it.
void ShopUICtr::AskForOffers() {
    item = nullptr;
    arrayUICtr.Fill(Offers(), [](ShopItemUICtr&, const auto&) {});
    ShowBalances();
    KNetMng::Instance().RequireInfo(KNetName::Require::GetShopInfoReq, {}, true);
}

void ShopUICtr::ShowBalances() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    texLeftDiammon->SetText(std::to_string(player.model->Diamond));
    texBall->SetText(std::to_string(player.bag.GetGoodNum(TplItem::shopBall)));
}

void ShopUICtr::CallBackGetShopInfo(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;  // The next opening asks anew.
    map = body.Get<Shared<JsonMapShop>>("MapShop");
    mys = body.Get<Shared<JsonMysteriousShop>>("MysteriousShop");
    cards = body.Get<Shared<JsonCardShop>>("CardShop");
    hero = body.Get<Shared<JsonHeroShopModel>>("HeroShop");
    // The order matters: the rows show the UseItem chosen here, and BtnInfoClick turns away a tab
    // that ShowTabs has not yet put into curInfo. The tab seen last is kept, and the first reply
    // opens the mystery tab.
    GenerateUseItems();
    ShowTabs();
    BtnInfoClick(curType == eShopType::None ? eShopType::Mystery : curType);
}

// Rebuilds curInfo from the tickets in the bag. A closed tab is only greyed and given its lock;
// its button still reacts, and the check in BtnInfoClick is what keeps it shut.
void ShopUICtr::ShowTabs() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    curInfo = {eShopType::Mystery};
    if (player.bag.HaveGood(TplItem::cardShop)) curInfo.push_back(eShopType::Card);
    if (player.bag.HaveGood(TplItem::HeroShop)) curInfo.push_back(eShopType::Hero);
    for (const auto& [type, tab] : btnTabs) {
        const bool isOpen = Contains(curInfo, type);
        tab->GetNode()->GetComponent<Image>()->SetColor(isOpen ? Color() : kClosedTabColor);
        if (const Ref<Node> lock = tab->GetNode()->Find("lock")) lock->SetActive(!isOpen);
    }
}

void ShopUICtr::BtnInfoClick(eShopType type) {
    if (!Contains(curInfo, type)) return;
    curType = type;
    tabs.Choose(btnTabs.GetOr(type));
    // Started on each showing of a tab, which is also how the countdown begins again after the
    // offers were renewed.
    countdown.Start(*this, GetSecondsToReset(), {this, &ShopUICtr::ShowTimeLeft});
    // A shop that is absent from the reply gives an empty list instead of a null access.
    if (type == eShopType::Card) return ShowOffers(cards ? cards->Cards : Offers());
    if (type == eShopType::Hero) return ShowOffers(hero ? hero->Heros : Offers());
    // The row handler counts through a reference to this local, so Fill must call it before the
    // method returns. The count becomes the index that a purchase sends, hence the rows must keep
    // the order of the records.
    int index = 0;
    arrayUICtr.Fill(mys ? mys->GetInfo() : JsonMysteriousShop::Rows(),
                    [&](ShopItemUICtr& row, const auto& offer) { row.UpdateMysInfo(index++, offer); });
}

void ShopUICtr::ShowOffers(const Offers& offers) {
    int index = 0;
    arrayUICtr.Fill(offers, [&](ShopItemUICtr& row, const auto& offer) { row.UpdateInfo(index++, offer); });
}

void ShopUICtr::GenerateUseItems() {
    const auto generate = [](const Offers& offers, eGoodType kind) {
        for (const auto& offer : offers) {
            const auto choice = offer->BuyItem ? GetOkItem(*offer->BuyItem, kind) : PlayerBag::Goods();
            // One of the possible goods is picked at random, so the same offer may ask for
            // something else after each call. Null means that the player has nothing suitable to
            // spare.
            offer->UseItem = choice.empty() ? nullptr : choice[KTool::RangeInt(static_cast<int>(choice.size()))];
        }
    };
    if (cards) generate(cards->Cards, eGoodType::CardItem);
    if (hero) generate(hero->Heros, eGoodType::HeroItem);
}

void ShopUICtr::ShowTimeLeft(std::int64_t seconds) {
    if (seconds > 0) {
        return texUpdateTimer->SetText(I18n::GetText("重置倒计时 ") + KTool::TranTimeSpawnToStr(seconds));
    }
    // At zero the new offers are requested; their reply reaches BtnInfoClick, which starts the
    // next countdown.
    texUpdateTimer->SetText("");
    AskForOffers();
}

void ShopUICtr::BtnRefreshClick() {
    if (!GamePlayerMng::Instance().bag.HaveGood(TplItem::shopBall)) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("商行刷新球不足，无法刷新"));
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::RefreshShopReq, Json::Object({{"ShopType", ToInt(curType)}}),
                                    true);
}

void ShopUICtr::CallBackRefreshShop(const Json&) { ShowBalances(); }

void ShopUICtr::RequreBuy(Ref<ShopItemUICtr> row) {
    // Kept for CallBackShopBuy, which gets no row of its own. The parameter has been moved from,
    // so the request below reads from the member.
    item = std::move(row);
    KNetMng::Instance().RequireInfo(KNetName::Require::ShopBuyReq,
                                    Json::Object({{"ShopType", ToInt(curType)},
                                                  {"ItemIdOrItemIndex", item->GetIndex()},
                                                  {"BuyNum", item->GetCount()},
                                                  {"UseItemId", item->GetId()},
                                                  {"UseItemNum", item->GetPrice()}}),
                                    true);
}

void ShopUICtr::CallBackShopBuy(const Json& body) {
    // A reply to a hidden panel leaves the row remembered; AskForOffers drops it at the next
    // opening.
    if (!GetNode()->IsActiveInHierarchy()) return;
    const Json& result = body["Result"];
    // Success may come as true or as 1. Without a remembered row there is nothing to mark, as when
    // the reply belongs to a purchase in the diamond store.
    if (item && (result == true || result == 1)) {
        item->BuySus();
        // The mystery rows are filled again below from this record, so the purchase has to be
        // noted here as well.
        if (curType == eShopType::Mystery) mys->Status.at(item->GetIndex()) = 1;
    }
    item = nullptr;
    ShowBalances();  // It may have been a ball.
    // The purchase may have used up goods that another offer had chosen, so all offers choose
    // again before the rows are drawn.
    GenerateUseItems();
    BtnInfoClick(curType);
}

}  // namespace selvarn
