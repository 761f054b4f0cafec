#include "client/dreamland/run/RunReconnection.h"

#include "client/core/KApp.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventDealMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunEnd.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

bool HoldsRun(const JsonPlayerModel& record) {
    return std::ranges::any_of(record.DreamlandData, [](const std::string& text) { return !text.empty(); });
}

}  // namespace

void RunReconnection::Reconnected(const Shared<JsonPlayerModel>& record) {
    DreamMapMng& run = DreamMapMng::Instance();
    if (!run.OnDreaming()) return ReconnectedWithoutRun(record);
    RunEnd& end = run.GetEnd();
    const bool wasEnding = end.AwaitsEnd();
    if (end.IsAnswered() || (wasEnding && !HoldsRun(*record))) return ReconnectedAfterEnd(record);

    DreamPlayerMng& team = DreamPlayerMng::Instance();
    const auto played = team.GetPlayData();
    GamePlayerMng::Instance().Init(record);
    const auto saved = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
    if (!saved || saved->heros.empty()) {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("未知错误，请重试"));
        return KApp::Instance().EnterScene(eSceneType::Game);
    }

    end.ForgetRequest();
    // An event or a battle has paid and gained what is not saved yet, and holds the team's models. So it goes on as it
    // is, unless a step before it has been lost. A defeat stands even then.
    const Shared<MapItemData> openCell = run.GetScreen().GetOpenCell();
    if (openCell && (team.HasSaved(saved) || team.numbers.GetCurHp() < 1)) {
        team.KeepAfterReconnection();
        MapEventDealMng::ClaimLostTicket();
        // The note of having met him may have been lost on the way here.
        const MapEventData& event = *openCell->EventData;
        if (event.Type == eMapEventType::Boss) team.history.DefeatBoss(event.BattleInfo->npcId);
    } else {
        team.RefreshPlayerRes(played, saved);
        run.RefreshInfo();
    }

    // The run is still there, so its end has been lost.
    if (wasEnding && !end.AwaitsEnd() && run.OnDreaming()) end.Repeat();
}

void RunReconnection::ReconnectedWithoutRun(const Shared<JsonPlayerModel>& record) {
    GamePlayerMng& account = GamePlayerMng::Instance();
    if (!account.model) return;
    account.Init(record);
    RunEnd& end = DreamMapMng::Instance().GetEnd();
    if (end.AwaitsEnd()) return end.RepeatInMenu();
    KUISingleton::Instance().AccountReplaced();
}

void RunReconnection::ReconnectedAfterEnd(const Shared<JsonPlayerModel>& record) {
    GamePlayerMng& account = GamePlayerMng::Instance();
    // The end screen scores the run by its texts, which the server has dropped, and then clears them.
    record->DreamlandData = account.model->DreamlandData;
    account.Init(record);
    // The goods of a lost reply cannot be listed, but they are in the record.
    RunEnd& end = DreamMapMng::Instance().GetEnd();
    if (end.AwaitsEnd()) end.CallBackEndDreamlandRes(Json::Object({{"DreamlandAchieve", record->DreamlandAchieve}}));
}

}  // namespace selvarn
