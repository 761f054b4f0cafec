// How `DreamMapMng` goes on after a broken connection.

#include "client/battle/DreamBattleMng.h"
#include "client/core/KApp.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

bool HoldsRun(const JsonPlayerModel& record) {
    return std::ranges::any_of(record.DreamlandData, [](const std::string& text) { return !text.empty(); });
}

}  // namespace

void DreamMapMng::Reconnected(const Shared<JsonPlayerModel>& record) {
    if (!OnDreaming()) return ReconnectedWithoutRun(record);
    const bool wasEnding = AwaitsEnd();
    if (ending.state == Ending::State::Answered || (wasEnding && !HoldsRun(*record)))
        return ReconnectedAfterEnd(record);

    DreamPlayerMng& team = DreamPlayerMng::Instance();
    const auto played = team.GetPlayData();
    GamePlayerMng::Instance().Init(record);
    const auto saved = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
    if (!saved || saved->heros.empty()) {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("未知错误，请重试"));
        return KApp::Instance().EnterScene(eSceneType::Game);
    }

    ending.state = Ending::State::None;
    // An event or a battle has paid and gained what is not saved yet, and holds the team's models. So it goes on as it
    // is, unless a step before it has been lost. A defeat stands even then.
    if (visit.isOpen && (team.HasSaved(saved) || team.numbers.GetCurHp() < 1)) {
        team.KeepAfterReconnection();
        MapEventDealMng::ClaimLostTicket();
        // The note of having met him may have been lost on the way here.
        const MapEventData& event = *visit.cell->EventData;
        if (event.Type == eMapEventType::Boss) team.history.DefeatBoss(event.BattleInfo->npcId);
    } else {
        team.RefreshPlayerRes(played, saved);
        RefreshInfo();
    }

    // The run is still there, so its end has been lost. If the last boss has been lost too, he is to be beaten again.
    const bool isLost = wasEnding && ending.state == Ending::State::None && OnDreaming();
    if (isLost && (!ending.isWon || isSkipNext || IsWinDream())) EndDreamGame(ending.isWon, ending.leavesScene);
}

void DreamMapMng::ReconnectedWithoutRun(const Shared<JsonPlayerModel>& record) {
    GamePlayerMng& account = GamePlayerMng::Instance();
    if (!account.model) return;
    account.Init(record);
    if (!AwaitsEnd()) return KUISingleton::Instance().AccountReplaced();
    if (account.dreamlands.GetDreamlandMap()) return SendEndRequest();

    // The run has been given up, and what it brought home is in the record.
    ending.state = Ending::State::None;
    RealBackGame(ending.lobbyId);
}

void DreamMapMng::ReconnectedAfterEnd(const Shared<JsonPlayerModel>& record) {
    GamePlayerMng& account = GamePlayerMng::Instance();
    // The end screen scores the run by its texts, which the server has dropped, and then clears them.
    record->DreamlandData = account.model->DreamlandData;
    account.Init(record);
    // The goods of a lost reply cannot be listed, but they are in the record.
    if (AwaitsEnd()) CallBackEndDreamlandRes(Json::Object({{"DreamlandAchieve", record->DreamlandAchieve}}));
}

void DreamMapMng::RefreshInfo() {
    if (!OnDreaming()) return;
    const auto map = GamePlayerMng::Instance().dreamlands.GetDreamlandMap();
    if (!IsKnownFloor(map)) return LeaveUnreadableRun();

    // No reply will come to what was asked over the old connection; the account shows whether it was done.
    if (AwaitsFloor()) {
        if (map->floor == Info->CurFloor) return OpenSavedFloor();
        phase = Phase::Underway;
    }

    const bool isOtherFloor = map->floor != Info->CurFloor;
    LoadMapData(map);
    ClearAnimInfo();
    if (!uiCtr) return;
    if (isOtherFloor) uiCtr->EnterNextFloor();
    // Whatever is open may offer what the saved team has not earned, such as the reward of a level.
    if (DreamBattleMng::Instance().IsBattling()) DreamBattleMng::Instance().End(false);
    AddHuoBan();
    CancelMapEvent();
    EnterDreamUpdateInfo();
    DoFade(true);
}

}  // namespace selvarn
