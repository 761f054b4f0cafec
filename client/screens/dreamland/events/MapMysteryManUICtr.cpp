/*
 * Sells from two offers until the cell's FinshCount reaches kMostSales, then swaps the offers for
 * a choice of two sign-in rewards. A sale runs from SelectClick through DealSus and Apply to
 * FinishSale. Claiming a reward sends the request and leaves at once, and the account is updated
 * when the reply arrives. Every way out shown here goes through BtnNoClick, which picks the cell's
 * state from the number of sales.
 */
#include "client/screens/dreamland/events/MapMysteryManUICtr.h"

#include <algorithm>

#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/services/RewardRows.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

/// The row with his words about the sign-in reward.
constexpr int mapEventId = 51;
constexpr int kMostSales = 2;
constexpr int kSignInDays = 7;

}  // namespace

SELVARN_COMPONENT(MapMysteryManUICtr);

void MapMysteryManUICtr::Init() {
    MapEventUICtr::Init();
    Hear(KNetName::CallBack::DreamlandSighInRes, {this, &MapMysteryManUICtr::DreamlandSighInRes});
    // The two slots are created once and filled anew by UpdateMysDescInfo each time the rewards
    // are shown.
    for (auto& item : sevenInfo) item = MapSelectItemUICtr::Create(goSevenDay);

    const auto map = GetEventRow(eMapEventType::MysteryMan);
    allInfo = {GetSelecData(map->choice1, map->price1, map->result1, ""),
               GetSelecData(map->choice2, map->price2, map->result2, ""),
               MakeOption(eMapEventEffectType::Raoguoqu, "")};
}

Ref<Node> MapMysteryManUICtr::GetGoInfo() const { return goInfo; }

void MapMysteryManUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    // The rewards may still be showing from an earlier meeting.
    goSevenDay->SetActive(false);
    UpdateSelectItem(allInfo);
}

void MapMysteryManUICtr::SelectClick(Option option) {
    if (option->EffectType == eMapEventEffectType::Raoguoqu) return BtnNoClick();
    // A run that was broken off after his last sale finds him still there, with only his gift left.
    if (eventData->FinshCount >= kMostSales) return ShowSevenDayInfo();
    if (!DealSus(option)) return;
    // Taken before the sale, because FinishSale counts the use before it needs the answer. A count
    // of 0 means that the offers stay open afterwards, and a count of 1 that this sale leads on to
    // the reward.
    const bool isFirst = eventData->FinshCount == 0;
    Apply(option, GetHaveSeven() ? GainStyle::FlyToStrip : GainStyle::FlyToMap,
          {this, [this, isFirst](const std::string& message) { FinishSale(isFirst, message); }});
    BattleFindCardUICtr::ForbidLeaving();
}

void MapMysteryManUICtr::FinishSale(bool wasFirst, const std::string& message) {
    CountUse();
    UpdateSelectItem(allInfo);
    KMoveInfoMng::Instance().ShowInfo(message);
    if (!wasFirst) ShowSevenDayInfo();
}

void MapMysteryManUICtr::BtnNoClick() {
    // After no sale or one the cell can be clicked again, and after two it cannot.
    const auto state =
        eventData->FinshCount < kMostSales ? eMapEventState::FinishSusCanClick : eMapEventState::FinishSusNoClick;
    DreamMapMng::Instance().GetFloor().FinishMapEvent(data->Pos, state, {.addCount = false});
}

int MapMysteryManUICtr::GetSevenIndex() {
    // The day after the last one fetched, kept within the table's days: 0 gives 1, 6 gives 7, and
    // 7 stays at 7.
    return std::clamp(GamePlayerMng::Instance().model->SevenDayLastFetch + 1, 1, kSignInDays);
}

bool MapMysteryManUICtr::GetHaveSeven() { return GamePlayerMng::Instance().model->CanSignIn != 0; }

void MapMysteryManUICtr::ShowSevenDayInfo() {
    // With no reward to fetch, the second sale ends the visit directly.
    if (!GetHaveSeven()) return BtnNoClick();
    UpdateMysDescInfo();
    goSevenDay->SetActive(true);
    goInfo->SetActive(false);
}

void MapMysteryManUICtr::UpdateMysDescInfo() {
    texDesc->SetText(GetEventRow(mapEventId)->GetDesc1());
    const auto day = TplSevenDay::GetTpl(GetSevenIndex());
    sevenInfo[0]->ShowSevenInfo(0, day->reward1, {this, &MapMysteryManUICtr::SevenClcik});
    sevenInfo[1]->ShowSevenInfo(1, day->reward2, {this, &MapMysteryManUICtr::SevenClcik});
}

void MapMysteryManUICtr::SevenClcik(int slot) {
    // Slots count from 0 but the request counts from 1, so the second slot sends 2.
    KNetMng::Instance().RequireInfo(KNetName::Require::DreamlandSighInReq, Json::Object({{"AwardType", slot + 1}}),
                                    true);
    BtnNoClick();
}

void MapMysteryManUICtr::DreamlandSighInRes(const Json& reply) {
    // A reply without a result counts as 0, hence as a failure, and leaves the account as it was.
    if (reply.GetOr("Result", 0) != 1) return;
    JsonPlayerModel& account = *GamePlayerMng::Instance().model;
    // Touches only the account, since the cell has been left by now. GetHaveSeven turns false, and
    // GetSevenIndex moves on: a last fetch of 2 becomes 3, so the next day is 4 instead of 3.
    account.CanSignIn = 0;
    ++account.SevenDayLastFetch;
}

}  // namespace selvarn
