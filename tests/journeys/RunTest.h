#pragma once

#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/HeroEnums.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/RunShortcuts.h"

namespace selvarn {

/// A test of a dreamland run, with the whole game and its server. It begins logged in, on the main menu.
///
///     Start();
///     Team().numbers.SetCurHp(10);
///     const auto cell = Meet(eMapEventType::Hospital);
///     Run("wait btnOne\n tap btnOne");
class RunTest : public PlayTest {
protected:
    explicit RunTest(server::ServerOptions serverOptions = {}) : PlayTest(std::move(serverOptions)) { Run("login"); }

    /// Starts an ordinary run, and goes on to its map.
    void Start(int dreamId = 1) { StartRun(driver, MakeRunRequest(dreamId)); }
    /// See `MeetEvent`.
    Shared<MapItemData> Meet(eMapEventType kind, int npcId = 0, int level = 1) {
        return MeetEvent(driver, kind, npcId, level);
    }
    /// Turns the run into one by a treasure map with these rows of tpl_map_affix.
    static void SetAffixes(const std::vector<int>& ids) {
        Dream().Info->Map = MakeShared<JsonMapModel>();
        Dream().Info->Map->SetMapAffix(ids);
    }

    static void SetFood(int food) { Team().ChangeProperty(ePlayerProperty::Food, food - Team().supplies.GetFood()); }

    static DreamMapMng& Dream() { return DreamMapMng::Instance(); }
    static DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }
};

}  // namespace selvarn
