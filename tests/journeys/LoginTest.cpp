/*
 * Plays everything around the login: new accounts, lost connections, logouts, the choice of a
 * server, its announcement and the reports to an outside SDK. The plain tests use the standard
 * server, ServerChoiceTest serves a list of its own over HTTP, and SdkLoginTest installs a host
 * that records calls. Scripts move between the login screen, the server panel and the menu.
 * Singletons such as KApp, AppSettings and Platform are shared state, so the tests set them at the
 * point in the sequence where the game will read them.
 */
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/settings/AppSettings.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/ServerList.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/sdk/SdkHost.h"
#include "client/screens/login/LoginMng.h"
#include "client/screens/menu/GameMng.h"
#include "client/tables/goods/TplItem.h"
#include "engine/base/Strings.h"
#include "engine/platform/Platform.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/TweenPlayer.h"
#include "server/Request.h"
#include "server/Routes.h"
#include "server/rules/Ledger.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/server/GameClient.h"
#include "tests/support/Heap.h"
#include "tools/driver/DriverAccount.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Starts on the login screen and needs an announcement to close; without one the second wait
// fails.
constexpr const char* kToServerPanel = R"(
    wait LoginUICtr/btnEnter
    tap LoginUICtr/btnEnter
    wait ActivityUICtr/btnClose
    tap ActivityUICtr/btnClose
)";
// Works from the main menu only, as it begins with the head picture there.
constexpr const char* kLogOut = "tap MainMenuUICtr/imgHead\nwait SettingUICtr/btnExit\ntap SettingUICtr/btnExit\n";

using LoginTest = PlayTest;

TEST_F(LoginTest, ANewAccountLogsInCreatesItsRoleAndAsksForTheDailyDreamland) {
    Run("login 青衫");

    std::vector<std::string> sent;
    // Joins name and body, so that one comparison covers the content and the order of the
    // requests.
    for (const auto& request : driver.GetServer().TakeRequests()) sent.push_back(request.name + request.body.Dump());
    EXPECT_THAT(sent, ElementsAre(R"(LoginReq{"Account":"青衫","Pwd":"secret"})",
                                  R"(CreatePlayerReq{"Name":"江湖客","CreateMode":0,"Pwd":"secret"})",
                                  "GetServerTimeReq{}", "GetDailyDreamlandReq{}"));
}

TEST_F(LoginTest, ALostConnectionMustBeAnsweredAndComesBackWithoutALogin) {
    Run("login\nserver stop\nwait BtnOne");
    // The dialog lies over the menu, so the driver refuses the tap by throwing. The lambda lets
    // the matcher catch that.
    EXPECT_THAT([&] { Run("tap MainMenuUICtr/imgHead"); }, FailsWith("covered"));

    // The server is still down, so the attempt has to fail. The dialog is still away after 2.7
    // seconds and back by 3.1, which places the end of the attempt between the two.
    Run("tap BtnOne\nstep 2.7\nexpect-hidden CommonSureUICtr\nstep 0.4\nexpect 重连");
    Run("server start\nwait BtnOne\ntap BtnOne\nwait MainMenuUICtr/imgHead");

    EXPECT_THAT(TakeRequests("RefreshPlayerReq"), ElementsAre(R"({"Account":"player","Pwd":"secret"})"));
}

TEST_F(LoginTest, AConnectionLostBehindTheLoadingScreenIsStillOfferedOnTheMenu) {
    Run("login");
    // Loads the scene again so that the loading screen is up when the line drops. The offer to
    // reconnect must outlast that screen.
    KApp::Instance().EnterScene(eSceneType::Game);
    Run("server drop\nwait-gone LoadingUICtr\nwait BtnOne\ntap BtnOne\nwait MainMenuUICtr/imgHead");

    EXPECT_EQ(TakeRequests("RefreshPlayerReq").size(), 1);
}

TEST_F(LoginTest, APushThatArrivesWhileTheGameLoadsIsKept) {
    Run("login");
    Run(kLogOut);
    Run(kToServerPanel);
    Run("tap BtnLogin");
    // Stops as soon as the game scene is current, before the menu is there, so that the grant
    // arrives in the middle of loading.
    ASSERT_TRUE(driver.StepUntil([] { return KApp::Instance().GetCurSceneType() == eSceneType::Game; }, 10));
    ActForPlayer(
        [](server::Request& request) { server::Ledger(request).Grant({{.Tid = TplItem::jinyezi, .Num = 50}}); });
    Run("wait MainMenuUICtr/imgHead\nstep 1");
    // Compares with the server's own count. A push dropped during loading would leave the client
    // 50 behind.
    EXPECT_EQ(Account().model->Diamond, driver.GetServer()->GetPlayer("player").Diamond);
}

TEST_F(LoginTest, ALogoutByTheServerLogsInAnewOrEndsTheGame) {
    Run("login");
    // Holding the old model keeps its memory in use, so the new one cannot get the same address
    // and the comparison below stays meaningful.
    const Shared<JsonPlayerModel> first = GamePlayerMng::Instance().model;

    Push("LogoutRes", R"({"ExitGame": false})");
    Run("wait BtnOne\ntap BtnOne\nwait LoadingUICtr\nwait MainMenuUICtr/imgHead");
    EXPECT_NE(GamePlayerMng::Instance().model, first);

    // A second client with the same account makes the server send this one away. That must not
    // look like a lost connection, hence no offer of 重连.
    server::GameClient elsewhere(driver.GetServer());
    elsewhere.LogIn(DriverAccount::kName, DriverAccount::kPassword);
    Run("step 1\nexpect 账号在其他设备登录\nexpect-not 重连");
}

TEST_F(LoginTest, TheServerCanBeChosenAgainAfterACreationWasCutShort) {
    Run(kToServerPanel);
    // The line drops while the creation form is open, and answering the dialog leads back to the
    // login screen.
    Run("type InputUserName a\ntype InputPwd b\ntap BtnLogin\nwait BtnCreat\nserver drop\nwait BtnOne\ntap BtnOne");
    Run(kToServerPanel);
    // A form left open would hide the login button and cover the server choice.
    Run("expect-hidden creatHero\nexpect-shown BtnLogin\ntap btnServerSelect");
}

TEST_F(LoginTest, ATryBeforeAnyServerListLeavesNoWrongChoiceBehind) {
    // The server stops as soon as the login scene is current, so the client gets there without a
    // server list.
    Run("wait LoadingUICtr\nstep 0.2");
    ASSERT_TRUE(driver.StepUntil([] { return KApp::Instance().GetCurSceneType() == eSceneType::Login; }, 10));
    Run(R"(server stop
           wait LoginUICtr/btnEnter
           tap LoginUICtr/btnEnter
           type InputUserName a
           type InputPwd b
           tap BtnLogin
           wait BtnOne)");
    // Makes sure that the attempt above really ran without a list; otherwise the rest would show
    // nothing.
    ASSERT_TRUE(ServerList::Instance().GetAllServer().IsEmpty());
    // With the server back, an ordinary login has to work, which it could not if the failed try
    // had stored a server.
    Run("server start\ntap BtnOne\nlogin");
}

TEST_F(LoginTest, TwentyLoginsLeaveNothingBehindAndApplyAPushOnce) {
    // Counts what a logout must give back: network handlers, event listeners, components in the
    // scene and running tweens.
    const auto countAll = [] {
        return std::array{KNetMng::Instance().CountHandlers(), KEventSingleton::Instance().CountListeners(),
                          static_cast<int>(Scene::FindAll<Component>().size()), TweenPlayer::Get().CountActive()};
    };
    const auto playRounds = [&](int count) {
        for (int round = 0; round < count; ++round) Run(std::string(kLogOut) + "wait LoginUICtr\nlogin\nstep 2");
        // The server records requests and paths until they are taken. Left there, they would count
        // as growth of the heap.
        driver.GetServer().TakeRequests();
        driver.GetServer().TakeHttpPaths();
        return CountHeapBytes();
    };
    Run("login");
    // Two rounds come first, so that things loaded once and then kept are part of the starting
    // figure.
    const std::int64_t bytes = playRounds(2);
    const auto counts = countAll();

    const std::int64_t growth = playRounds(20) - bytes;
    RecordProperty("heapGrowth", std::to_string(growth));
    // The limit is 163840 bytes over 20 rounds, or 8192 bytes a round. That allows for small
    // variations but not for a screen that is kept each time.
    EXPECT_LT(growth, 160 * 1024);
    EXPECT_EQ(countAll(), counts);

    // The push adds 7 to the gold. A handler left over from an earlier login would add it again
    // and give 14 or more.
    const int gold = GamePlayerMng::Instance().model->Gold;
    Push("ChangeGoldRes", R"({"Gold": 7})");
    EXPECT_EQ(GamePlayerMng::Instance().model->Gold, gold + 7);
}

/// Five servers. Number 4 is listed twice, 2 is the newest though closed, and 5 has no address.
server::ServerOptions WithManyServers() {
    const auto list = [](server::HttpCall& call) {
        Json servers = Json::Array();
        // The port is the one the test server uses, so entries with the default host can really be
        // joined. It is sent as a string.
        const auto add = [&](int id, const char* name, int status, const char* host = server::kHost) {
            servers.Add(Json::Object({{"Id", id},
                                      {"Name", name},
                                      {"Status", status},
                                      {"DoMain", host},
                                      {"TcpPort", std::to_string(call.options.port)}}));
        };
        add(4, "旧名", 1001);
        add(9, "松风", 1001);
        add(5, "无处", 1001, "");
        add(7, "歇业", 1000);
        add(4, "竹影", 1001);
        add(2, "新雨", 0);
        return Json::Object({{"serverList", servers}, {"versionConfig", Json::Object({{"Review", "1.0"}})}});
    };
    // Server 2 sends its announcement inside a string, 9 a long one, and the others none.
    const auto announce = [](server::HttpCall& call) {
        if (call.arguments.at(0) == "2") return Json::Object({{"announcement", R"({"Title":"题","Desc":"a b<br>c"})"}});
        if (call.arguments.at(0) != "9") return Json::Object();
        // One first line and twenty more make 21, enough to overflow the panel.
        std::string lines = "首行";
        for (int i = 0; i < 20; ++i) lines += "<br>-";
        return Json::Object({{"announcement", Json::Object({{"Desc", lines}})}});
    };
    server::ServerOptions options;
    // Captures by value, because the server calls the handlers long after this function has
    // returned.
    options.addRoutes = [=](server::Routes& routes) {
        routes.OnGet("getServerList", list);
        routes.OnGet("getAnnouncement", announce);
    };
    return options;
}

class ServerChoiceTest : public PlayTest {
protected:
    ServerChoiceTest() : PlayTest(WithManyServers()) {}

    // Finds the entries by their state picture and returns text and sprite name together, for
    // example "幻境4 竹影 state1", in the order on screen.
    static std::vector<std::string> ListedServers() {
        std::vector<std::string> entries;
        for (const Ref<Node>& entry : Sight().Find("imgState")) {
            entries.push_back(entry->GetComponentInChildren<Text>()->GetText() + " " +
                              entry->GetComponent<Image>()->GetSprite()->GetName());
        }
        return entries;
    }
    // Goes through the full list, since the one of recent servers lacks those never joined.
    void Choose(const std::string& name) { Run("tap btnServerSelect\ntap btnAll\ntap goServerSelect/@" + name); }
    // Starts and ends on the server panel, so it can be repeated. It steps instead of waiting for
    // an announcement, because the servers it is used with have none.
    void LogInAndOut() {
        Run("login");
        Run(kLogOut);
        Run("wait LoginUICtr/btnEnter\ntap LoginUICtr/btnEnter\nstep 1");
    }
};

TEST_F(ServerChoiceTest, TheListKeepsItsOrderAndItsLastEntryIsTheNewest) {
    Run(kToServerPanel);
    // 新雨 is preselected for a player who has never chosen, although it is closed.
    Run("expect 新雨\ntap btnServerSelect");

    // The second entry for 4 replaces the name 旧名 but keeps its place at the front. Status 1001
    // shows as state1, 1000 as state3 and 0 as state2.
    EXPECT_THAT(ListedServers(), ElementsAre("幻境4 竹影 state1", "幻境9 松风 state1", "幻境5 无处 state1",
                                             "幻境7 歇业 state3", "幻境2 新雨 state2"));
    EXPECT_EQ(Sight().Find("Parent").at(0)->GetSize().y, 142);
    EXPECT_FALSE(KApp::IsReviewing());
}

TEST_F(ServerChoiceTest, RecentServersComeInTheOrderOfTheirFirstLoginAndTheLastIsPreselected) {
    Run(kToServerPanel);
    // The third login repeats the first server. It must neither add an entry nor move one, but it
    // does decide which server is preselected after the restart.
    for (const char* name : {"歇业", "竹影", "歇业"}) {
        Choose(name);
        LogInAndOut();
    }
    Run("restart\nwait LoginUICtr/btnEnter\ntap LoginUICtr/btnEnter\nstep 1\nexpect 歇业");
    Run("tap btnServerSelect\ntap btnLate");
    EXPECT_THAT(ListedServers(), ElementsAre("幻境7 歇业 state3", "幻境4 竹影 state1"));

    // Choosing a server that is already among the recent ones leaves the list at two entries.
    Run("tap goServerSelect/@竹影\ntap btnServerSelect");
    EXPECT_EQ(ListedServers().size(), 2);
}

TEST_F(ServerChoiceTest, AServerWithoutAnAddressOrOffTheListIsReported) {
    Run(kToServerPanel);
    // Number 3 is not on the list and the panel cannot offer it, so the call is made directly.
    LoginMng::Instance().ConnectServer("a", "b", 3);
    Run("step 0.3\nexpect 请选择正确的服务器");

    // This server is listed with an empty address. The connection fails before a login can be
    // sent, as the empty request list shows.
    Choose("无处");
    Run("type InputUserName a\ntype InputPwd b\ntap BtnLogin\nwait BtnOne\nexpect 重连");
    EXPECT_THAT(TakeRequests("LoginReq"), IsEmpty());
}

TEST_F(ServerChoiceTest, TheAnnouncementIsThatOfTheChosenServerAndScrollsOnlyWhenLong) {
    // Drags the text by 100 and reads its position before letting go. Returns the text and whether
    // it moved.
    const auto textAfterDrag = [&] {
        Run("tap btnActivity\nwait ActivityUICtr/btnClose");
        const Ref<Node> text = Sight().Find("texActivity").at(0);
        Run("hold \"Scroll View\"\nmove 0 100");
        const bool moved = text->GetAnchoredPosition().y != 0;
        Run("release\ntap ActivityUICtr/btnClose");
        return std::pair(text->GetComponent<Text>()->GetText(), moved);
    };
    Run(kToServerPanel);
    // The space becomes an invisible underscore and <br> a line break, so "a b<br>c" arrives in
    // this form. Three short pieces fit the panel, and the drag moves nothing.
    EXPECT_THAT(textAfterDrag(), testing::Pair("a<color=#FFFFFF00>_</color>b\r\nc", false));
    Choose("松风");
    EXPECT_THAT(textAfterDrag(), testing::Pair(testing::StartsWith("首行"), true));
    Choose("竹影");
    // 竹影 has no announcement, so the button opens no panel.
    Run("tap btnActivity\nstep 1\nexpect-hidden ActivityUICtr");
}

TEST_F(ServerChoiceTest, TheVersionThatTheStoreReviewsOffersLessOnIOS) {
    Run(kToServerPanel);
    // The platform is set before InitGame, which starts the login over and asks for the version
    // again. It goes back to Linux before the login, and the buttons must stay hidden all the
    // same.
    Platform::SetKind(PlatformKind::IOS);
    LoginMng::Instance().InitGame();
    Run(kToServerPanel);
    Platform::SetKind(PlatformKind::Linux);

    Run("expect-hidden btnChangeUser\nlogin\ntap MainMenuUICtr/imgHead\nwait btnChangeName");
    for (const char* button : {"btnReward", "btnHelp", "btnExit", "btnActivity"}) {
        Run(std::string("expect-hidden SettingUICtr/") + button);
    }
}

// Stands in for the phone's SDK and reduces each call to one word that a test can compare.
// MaskHero gives "new role" or "role" by its first field. TrackEvent is kept only when its first
// field is 0 and is noted by its second, so "0,launch" becomes "launch". Other methods go in by
// name.
struct RecordingHost : SdkHost {
    void Call(std::string_view method, const Value& argument) override {
        const std::vector<std::string> fields = Split(argument.TryAs<std::string>().value_or(""), ",");
        if (method == "MaskHero")
            calls.emplace_back(fields.at(0) == "0" ? "new role" : "role");
        else if (method == "TrackEvent" && fields.at(0) == "0")
            calls.push_back(fields.at(1));
        else if (method != "TrackEvent")
            calls.emplace_back(method);
    }

    std::vector<std::string> calls;
};

class SdkLoginTest : public PlayTest {
protected:
    // Waits for the login screen first, then sets region, game type and platform. The host must be
    // installed before Init, whose InitSdk call is the first one it records.
    void UseSdk(eRegionType region) {
        Run("wait LoginUICtr/btnEnter");
        AppSettings::Current().region = region;
        AppSettings::Current().gameType = eGameType::ZhengShi;
        Platform::SetKind(PlatformKind::Android);
        SdkHost::Install(host);
        KSDKManager::Instance().Init();
    }
    // Empties the record as it reads it, so each check sees only the calls made since the last
    // one.
    std::vector<std::string> TakeCalls() { return std::exchange(host->calls, {}); }

    Shared<RecordingHost> host = MakeShared<RecordingHost>();
};

TEST_F(SdkLoginTest, AnOutsideAccountComesFirstInSingaporeAndNeedsNoPassword) {
    UseSdk(eRegionType::SG);
    Run(kToServerPanel);
    // Without a chosen way to sign in there are no fields and no login button, and trying to go on
    // only brings up a hint.
    Run("expect-hidden InputUserName\nexpect-hidden BtnLogin\ntap btnChangeUser\nstep 0.3\nexpect 请先选择登录方式");
    Run("tap thirdLoginBtn2");
    // Plays the SDK's part: the answer to the outside sign-in closes the choice and lets BtnLogin
    // be tapped.
    KSDKManager::Instance().LoginResult("guest7");
    Run("expect-hidden thirdPartyLogin\ntap BtnLogin");
    EXPECT_THAT(TakeCalls(), ElementsAre("InitSdk", "Login", "StartLogin"));

    // Delivers the account that StartLogin asked for, which leads to the creation of a role.
    KSDKManager::Instance().LoginCall("guest7,0");
    Run("wait BtnCreat\ntap BtnCreat\nstep 0.3\nexpect 尚未登录\ntype InputName 客\ntap BtnCreat");
    // The first tap, without a name, sent nothing. The password is a single space, as an outside
    // account has none.
    EXPECT_THAT(TakeRequests("CreatePlayerReq"), ElementsAre(R"({"Name":"客","CreateMode":0,"Pwd":" "})"));
    EXPECT_THAT(TakeCalls(), ElementsAre("role"));
}

TEST_F(SdkLoginTest, TaiwanHearsOfANewRoleTwiceAndOfTheHighestMilestones) {
    UseSdk(eRegionType::TW);
    Run(kToServerPanel);
    KSDKManager::Instance().LoginCall("guest7,0");
    Run("wait BtnCreat\ntype InputName 客");
    // Drops what the start and the login have reported, so that the list below begins with the
    // creation.
    TakeCalls();
    Run("tap BtnCreat\nstep 1.2");
    EXPECT_THAT(TakeCalls(), ElementsAre("new role", "launch", "role", "RebateCheck"));
    Run("wait MainMenuUICtr/imgHead");

    // Each row gives the account's age and its time online in seconds, with the reports expected.
    // Exactly one day and 1799 seconds reach no milestone; one second more of each brings event10
    // and event4. The last row has passed those as well, but reports only event12 and event9, the
    // highest of each kind.
    const std::tuple<int, int, std::vector<std::string>> cases[] = {
        {86400, 1799, {"role", "launch"}},
        {86401, 1800, {"role", "launch", "event10", "event4"}},
        {6 * 86400, 14399, {"role", "launch", "event11", "event8"}},
        {6 * 86400 + 1, 14400, {"role", "launch", "event12", "event9"}},
    };
    for (const auto& [age, online, reports] : cases) {
        // A refresh of the player is enough to trigger the reports. The doubled braces come out as
        // single ones in the JSON.
        Push("RefreshPlayerRes",
             fmt::format(R"({{"Player": {{"LoginTime": {}, "Statistics": {{"OnlineTime": {}}}}}}})", age, online));
        EXPECT_EQ(TakeCalls(), reports);
    }
}

}  // namespace
}  // namespace selvarn
