/*
 * Plays the hero library, where scrolls are spent on opening cells until a hero turns up and the
 * next room follows. A proxy between client and server lets one test cut the line at a chosen
 * message and then compare what both sides believe. The fixture prepares the stored account,
 * restarts the client so that it loads the change, and walks to the library. After that,
 * EnterRoom, FinishStory and GoOn carry the play, and GetRoom and CountScrolls read the result
 * from the player's model.
 */
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/goods/TplItem.h"
#include "engine/widgets/Button.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/journeys/connection/FaultyProxy.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

/// The server's luck follows its clock.
constexpr std::int64_t kNow = 1'800'000'000;

// This is a base class, and the first one, so that the proxy is built before PlayTest asks for the
// server options. As a plain member of LibraryTest it would come to life too late.
struct LineToTheServer {
    server::ServerOptions GetOptions() const {
        server::ServerOptions options = proxy.GetServerOptions();
        options.clock = [] { return kNow; };
        return options;
    }

    FaultyProxy proxy;
};

class LibraryTest : private LineToTheServer, public PlayTest {
protected:
    LibraryTest() : PlayTest(GetOptions()) { proxy.Attach(driver); }

    using LineToTheServer::proxy;

    // The first login creates the account that is then edited. The running client would not see
    // the edit, hence the restart.
    void ComeWithLeaves(int leaves) {
        Run("login");
        EditStored([=](server::Player& player) { player.Diamond = leaves; });
        Run("restart\n login\n tap btnChange\n step 1\n tap btnDraw\n wait btnHero");
    }

    void EditStored(const std::function<void(server::Player&)>& edit) {
        driver.GetServer()->EditPlayer("player", edit);
    }

    // Looks the model up on each call, since a login or a reconnection may put another one in its
    // place.
    static const JsonDrawHeroInfoModel& GetRoom() { return *GamePlayerMng::Instance().model->DrawHeroInfo; }
    static int CountScrolls() { return GamePlayerMng::Instance().GetGoodNum(TplItem::heroReelId); }

    /// Goes through the doors, and reads what the story has to say.
    void EnterRoom() {
        Run("tap btnHero\n wait DialogUICtr\n expect 第");
        FinishStory();
    }

    void FinishStory() {
        while (!Sight().Find("DialogUICtr").empty()) Run("tap DialogUICtr\n step 0.5");
    }

    /// Closes a reveal, or else opens the next cell.
    void GoOn() {
        // Dialogs lie over the cells, so they have to go before anything else is tapped.
        FinishStory();
        const Sight sight;
        if (!sight.Find("HeroShowUICtr").empty()) return Run("tap HeroShowUICtr/btnSure\n step 0.5");
        for (const Ref<Node>& cell : sight.Find("btnParent").front()->GetChildren()) {
            if (cell->GetComponent<Button>()->IsInteractable()) return Run("tap " + cell->GetName() + "\n step 3");
        }
        // FAIL leaves only this method. The caller's loop has to ask HasFailure to stop as well.
        FAIL() << "no cell can be opened";
    }
};

TEST_F(LibraryTest, APlayerBuysScrollsFindsAHeroGoesOnToTheNextRoomAndLeaves) {
    ComeWithLeaves(2000);
    Run("tap btnBuy\n wait btn2\n tap btn2\n step 1\n tap ReelBuyUICtr/btnClose\n step 1");
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, 0);
    const int scrolls = CountScrolls();
    EXPECT_GE(scrolls, 10);

    EnterRoom();
    // The room number rises from 1 to 2 when the hero is found. The limit of 60 moves keeps a
    // stuck room from looping forever.
    int moves = 0;
    while (GetRoom().RefreshNum == 1 && ++moves < 60 && !HasFailure()) GoOn();
    EXPECT_EQ(GetRoom().RefreshNum, 2);
    EXPECT_LE(scrolls - CountScrolls(), 10);
    Run("wait HeroShowUICtr/btnSure\n tap HeroShowUICtr/btnSure\n wait DialogUICtr\n step 3\n expect 神秘卷轴");
    FinishStory();
    Run("wait DialogUICtr\n step 2\n expect 第2间房");
    FinishStory();
    Run("wait GetNormalRewardUICtr\n tap KMask\n wait-gone GetNormalRewardUICtr");  // The dolls of the exchange.
    Run("tap btnLeave\n wait btnHero\n tap btnLeave\n wait shaolin");
}

TEST_F(LibraryTest, ADrawWhoseAnswerIsLostIsPaidAndDeliveredTogetherOrNotAtAll) {
    ComeWithLeaves(0);
    int draws = 0;
    const int scrolls = CountScrolls();
    // A lost request never reaches the server, so nothing is paid. A lost answer means that the
    // draw has already happened, whichever of the two answers it is. The running total is
    // therefore 0, 1 and 2, and a player who starts with 10 scrolls has 10, 9 and 8.
    for (const auto& [lost, isDrawn] : {std::pair(KNetName::Require::DrawReq, 0),
                                        {KNetName::CallBack::RemoveItemRes, 1},
                                        {KNetName::CallBack::DrawHeroRes, 1}}) {
        EnterRoom();
        proxy.plan = [&](const std::string& name) {
            if (name != lost) return eFault::None;
            proxy.plan = {};
            return eFault::Cut;
        };
        GoOn();
        // Answering the dialog reconnects and leads back to the doors, from where the next round
        // enters again.
        Run("wait BtnOne\n tap BtnOne\n wait btnHero");

        draws += isDrawn;
        EXPECT_EQ(CountScrolls(), scrolls - draws) << lost;
        EXPECT_EQ(GetRoom().Count, draws) << lost;
        // The client agrees with itself above; here the stored account must show the same scrolls
        // and the same position.
        EditStored([&](const server::Player& player) {
            EXPECT_EQ(player.Items.at(TplItem::heroReelId).Num, scrolls - draws) << lost;
            EXPECT_EQ(player.DrawHeroInfo.Pos, GetRoom().Pos) << lost;
        });
    }
}

}  // namespace
}  // namespace selvarn
