/*
 * Checks how logins, payments, adverts and redemption codes pass between the game and a platform
 * SDK, region by region. ScriptedHost plays the SDK and notes outgoing calls, while Answer sends
 * text to the manager's node as an SDK reply. HTTP requests go to a temporary server with an added
 * redemption route. UseSdk has to run before a test expects calls at the host, because it chooses
 * region, build and platform and then initialises the manager.
 */
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/KEventSingleton.h"
#include "client/net/KSDKManager.h"
#include "client/net/ServerList.h"
#include "client/net/http/KHttpMng.h"
#include "client/net/http/KHttpName.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/sdk/SdkHost.h"
#include "client/tables/eTplType.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/Http.h"
#include "engine/platform/Platform.h"
#include "server/Routes.h"
#include "server/TemporaryServer.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// Notes each call as "Method(argument)", or fails it.
struct ScriptedHost : SdkHost {
    void Call(std::string_view method, const Value& argument) override {
        // Thrown before anything is noted, so a failed call leaves no entry in the list.
        if (broken) throw Error("out of order");
        // A number is marked with #, so Login(#2) differs from a call with the text "2"; an
        // argument that is neither number nor text is noted as "-".
        const auto number = argument.TryAs<int>();
        calls.push_back(fmt::format(
            "{}({})", method, number ? fmt::format("#{}", *number) : argument.TryAs<std::string>().value_or("-")));
    }

    std::vector<std::string> calls;
    bool broken = false;
};

/// Answers a redemption with the code itself, so that each test case chooses its answer.
void AddRedemption(server::Routes& routes) {
    routes.OnGet("redeemCDKey", [](server::HttpCall& call) -> Json {
        const auto& path = call.arguments;
        // The signature is the MD5 of server id 3 and player id 1001 run together, then the code,
        // then a fixed ending. Four path parts are required, so a slash inside a code has to
        // arrive escaped.
        if (path.size() != 4 || path[3] != Md5Hex("31001" + path[2] + "sample123")) throw server::Refusal("forged");
        return path[2];
    });
}

class KSDKManagerTest : public PanelTest {
protected:
    KSDKManagerTest() {
        // Both hosts get the temporary server's port because the tests change region after the
        // fixture is built.
        for (RegionHosts* hosts : {&settings.cn, &settings.tw}) hosts->servicePort = server.GetHttpPort();
        KHttpMng::Instance().Init();
        SdkHost::Install(host);
        const auto player = MakeShared<JsonPlayerModel>();
        player->Id = "1001";
        player->ServerId = 3;
        player->Name = "青";
        sdk.SetPlayer(player);
    }

    void UseSdk(eRegionType region) {
        settings.region = region;
        settings.gameType = eGameType::ZhengShi;
        Platform::SetKind(PlatformKind::Android);
        sdk.Init();
    }
    void Answer(std::string_view operation, const std::string& text) { sdk.GetNode()->Send(operation, text); }
    // Taking the calls also clears them, so the next expectation sees only what came later.
    std::vector<std::string> TakeCalls() { return std::exchange(host->calls, {}); }
    void AwaitHttp() {
        // The requests finish first, and the frames after them hand the answers to their
        // callbacks.
        Http::WaitUntilIdle();
        StepFrames(2);
    }
    // The part that MaskHero and Pay arguments share: server id, server name, player id and player
    // name. The server comes from the current server list, not from the player record.
    static std::string Role() {
        return fmt::format("{},{},1001,青", ServerList::Instance().GetServerId(),
                           ServerList::Instance().GetServerName());
    }

    server::TemporaryServer server{{.addRoutes = AddRedemption}};
    AppSettings& settings = AppSettings::Current();
    Shared<ScriptedHost> host = MakeShared<ScriptedHost>();
    KSDKManager& sdk = KSDKManager::Instance();
};

TEST_F(KSDKManagerTest, WhatReachesTheSdkDependsOnTheRegion) {
    const auto useEverything = [this] {
        sdk.InitSdk();
        sdk.Login(2);
        sdk.ShowFAQ();
        sdk.MaskHero(true, "1001", "青", 60);
        sdk.TrackCustomEvent(CustomEventType::event4);
        sdk.TrackPurchaseEvent(0.99f);
        sdk.TrackEvent("draw", {{"pool", "2"}, {"count", "10"}});
        sdk.StartQuitGame();
        return TakeCalls();
    };
    const std::string report = "MaskHero(0," + Role() + ",1,60)";
    // Init without UseSdk leaves the SDK out, and then none of the calls below reaches the host.
    sdk.Init();
    EXPECT_THAT(useEverything(), IsEmpty());
    UseSdk(eRegionType::CN);
    EXPECT_THAT(useEverything(), ElementsAre("InitSdk(-)", "ShowFAQ( )", report, "StartQuitGame()"));
    UseSdk(eRegionType::TW);
    // TW passes on the custom event but neither the price nor the draw; SG below does the reverse.
    EXPECT_THAT(useEverything(),
                ElementsAre("ShowFAQ( )", report, "TrackEvent(1,5,std005)", "TrackEvent(0,event4,own004)"));
    EXPECT_THAT(Platform::GetOpenedUrls(), IsEmpty());
    UseSdk(eRegionType::SG);
    EXPECT_THAT(useEverything(),
                ElementsAre("Login(#2)", report, "TrackEvent(2,0.99)", "TrackEvent(draw,pool,2,count,10)"));
    // SG shows no ShowFAQ call; a page is opened through the platform instead.
    EXPECT_THAT(Platform::GetOpenedUrls(), ElementsAre("https://example.org/selvarn/social"));
}

TEST_F(KSDKManagerTest, TheSdkDecidesAboutQuittingUnlessItFails) {
    UseSdk(eRegionType::CN);
    sdk.StartQuitGame();
    // StartQuitGame only asks. The flag turns true with the answer "0" and false again with "1".
    EXPECT_FALSE(sdk.CanQuitGame);
    Answer("OnStartQuitGame", "0");
    EXPECT_TRUE(sdk.CanQuitGame);
    Answer("OnStartQuitGame", "1");
    EXPECT_FALSE(sdk.CanQuitGame);

    host->broken = true;
    sdk.StartQuitGame();
    sdk.RebateCheck("1001", "青");
    // A failed call counts as permission, since no answer could come to grant it and the player
    // would be unable to leave.
    EXPECT_TRUE(sdk.CanQuitGame);
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning),
                AllOf(Contains("发送关闭游戏失败，直接关闭"), Contains("发送安卓信息失败:out of order")));
}

TEST_F(KSDKManagerTest, AnswersBecomeEvents) {
    std::vector<std::string> raised;
    for (const std::string name : {KEventName::SDKLoginResult, KEventName::SDKLoginCallBack, KEventName::SdkTopUpRes}) {
        // The name is captured by value because the loop variable is gone by the time an event
        // arrives.
        const auto note = [&raised, name](const Value& value) {
            const auto number = value.TryAs<int>();
            raised.push_back(name + " " + (number ? std::to_string(*number) : value.As<std::string>()));
        };
        KEventSingleton::Instance().AddEvent(name, KEventSingleton::ValueListener(Unowned(note)));
    }
    Answer("AutoLoginResult", "u7");
    // An empty login result raises no event and leaves the id "u7" in place.
    Answer("LoginResult", "");
    EXPECT_EQ(sdk.GetUUID(), "u7");
    Answer("PayCallBack", R"({"cp_product_id":"selvarn.cn.06"})");
    settings.region = eRegionType::TW;
    // The same answer comes again with only the region changed, yet the list below holds a single
    // SdkTopUpRes, with "selvarn.cn.06" read as 6.
    Answer("PayCallBack", R"({"cp_product_id":"selvarn.cn.06"})");
    // Only the part before the comma reaches the listeners.
    Answer("LoginCall", "qing,0");
    Answer("LogoutCall", "");
    EXPECT_EQ(sdk.GetUUID(), "");
    EXPECT_THAT(raised, ElementsAre("SDKLoginResult u7", "SdkTopUpRes 6", "SDKLoginCallBack qing"));
}

TEST_F(KSDKManagerTest, StoreIdsFollowEachRegionsRule) {
    // CN pads to two digits, so 9 ends in 09, and on iOS 10 stays 10 while 11 becomes 13. SG does
    // not pad, TW has nothing after the prefix for 9, and JP has no id at all.
    const std::tuple<eRegionType, PlatformKind, int, const char*> cases[] = {
        {eRegionType::CN, PlatformKind::Android, 9, "selvarn.cn.09"},
        {eRegionType::CN, PlatformKind::Android, 11, "selvarn.cn.11"},
        {eRegionType::CN, PlatformKind::IOS, 10, "selvarn.cn.10"},
        {eRegionType::CN, PlatformKind::IOS, 11, "selvarn.cn.13"},
        {eRegionType::TW, PlatformKind::IOS, 12, "selvarn.tw.pack12"},
        {eRegionType::TW, PlatformKind::IOS, 9, "selvarn.tw."},
        {eRegionType::SG, PlatformKind::IOS, 9, "selvarn.sg.9"},
        {eRegionType::JP, PlatformKind::IOS, 9, ""},
    };
    for (const auto& [region, platform, number, id] : cases) {
        settings.region = region;
        Platform::SetKind(platform);
        EXPECT_EQ(sdk.GetCpProductID(number), id);
    }
    // The loop has left the region at JP, and the CN prefix is still recognised. An id with an
    // unknown prefix gives 0.
    EXPECT_EQ(sdk.GetTopupId("selvarn.cn.10"), 10);
    EXPECT_EQ(sdk.GetTopupId("other.10"), 0);
}

TEST_F(KSDKManagerTest, APaymentCarriesTheRegionsPriceInCents) {
    LoadTables();
    // The row carries two sets of fields, and SG reads those ending in SG. As doubles, 0.29 times
    // 100 falls just below 29, so cutting off the fraction would charge 28 cents; the expected 29
    // needs rounding.
    SetRows(eTplType::Topup,
            R"([{"id":2,"name":"玉","price":6,"productId":4,"nameSG":"Jade","priceSG":0.29,"productIdSG":7}])");
    SetRows(eTplType::GiftPack, R"([{"id":2,"name":"礼包","price":30,"productId":11}])");
    UseSdk(eRegionType::CN);
    sdk.Pay(2, eTplType::GiftPack);
    // There is no row 99, so this ends in a logged warning and not in a call or an exception.
    sdk.Pay(99, eTplType::Topup);
    UseSdk(eRegionType::SG);
    sdk.Pay(2, eTplType::Topup);
    EXPECT_THAT(TakeCalls(), ElementsAre("Pay(" + Role() + ",3000,selvarn.cn.11,selvarn.cn.11,礼包)",
                                         "Pay(" + Role() + ",29,selvarn.sg.7,selvarn.sg.7,Jade)"));
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), Contains(HasSubstr("调用sdk失败:")));
}

TEST_F(KSDKManagerTest, WithoutSdkAndPracticeStoreNothingCanBePaid) {
    settings.practiceStore.clear();
    sdk.Pay(4, eTplType::Topup);
    StepFrames();
    EXPECT_TRUE(Shows("无法充值"));
    // The refusal is decided in the client, without asking the server.
    EXPECT_THAT(server.TakeHttpPaths(), IsEmpty());
}

TEST_F(KSDKManagerTest, OnlySomeBuildsTakePayment) {
    UseSdk(eRegionType::CN);
    sdk.Pay(1, eTplType::None);
    // Without a table there is no row to read, so the price is 0, product number 0 is padded to 00
    // and the name stays empty.
    EXPECT_THAT(TakeCalls(), ElementsAre("Pay(" + Role() + ",0,selvarn.cn.00,selvarn.cn.00,)"));

    // No Init follows this change, so the build type is looked at when a payment starts.
    settings.gameType = eGameType::XianFeng;
    sdk.Pay(1, eTplType::None);
    StepFrames();
    EXPECT_THAT(TakeCalls(), IsEmpty());
    EXPECT_TRUE(Shows("无法充值"));
}

TEST_F(KSDKManagerTest, AnAdvertSilencesTheMusicOnlyWhileItRuns) {
    int finished = 0;
    const Action<> finish = Unowned([&finished] { ++finished; });
    KAudioSingleton::Instance().Init();
    // An empty clip is enough, because only the enabled state of the source is watched.
    const Ref<AudioSource> music = KAudioSingleton::Instance().PlayMusicAudio(Shared<AudioClip>());

    sdk.StartLookAds(3, finish);
    EXPECT_EQ(finished, 1) << "without the SDK it counts as watched";
    AwaitHttp();
    // The view is also reported to the server over HTTP.
    EXPECT_THAT(server.TakeHttpPaths(), ElementsAre("/ADPlay"));

    UseSdk(eRegionType::SG);
    sdk.StartLookAds(9, finish);
    // Advert 9 is sent as placement 9009. The music stays off until LookAdsBack arrives, which
    // also runs the callback.
    EXPECT_THAT(TakeCalls(), ElementsAre("StartShowAds(9009)"));
    EXPECT_FALSE(music->IsEnabled());
    Answer("LookAdsBack", "");
    EXPECT_EQ(finished, 2);
    EXPECT_TRUE(music->IsEnabled());

    sdk.StartLookAds(10, finish);  // The settings have no such placement.
    host->broken = true;
    sdk.StartLookAds(9, finish);
    // Neither the missing placement nor the failed call counts as watched, and neither leaves the
    // music off.
    EXPECT_EQ(finished, 2);
    EXPECT_TRUE(music->IsEnabled());
}

TEST_F(KSDKManagerTest, TaiwanRedeemsSignedCodesOverHttp) {
    settings.region = eRegionType::TW;
    // The code 0 means success as a number or as text. Another code, a missing one, unreadable
    // text and an empty answer all count as failure. The slash in the first row checks the
    // escaping in the request path.
    const std::pair<const char*, const char*> cases[] = {{R"({"code":0,"note":"礼/包"})", "成功"},
                                                         {R"({"code":"0"})", "成功"},
                                                         {R"({"code":2})", "失敗"},
                                                         {"{}", "失敗"},
                                                         {"oops", "失敗"},
                                                         {"", "失敗"}};
    for (const auto& [code, verdict] : cases) {
        sdk.ExchangeCDKey(code);
        EXPECT_TRUE(Find("WaitSerUICtr"));
        AwaitHttp();
        EXPECT_FALSE(Find("WaitSerUICtr"));
        EXPECT_THAT(TextOf("TexInfo"), HasSubstr(verdict)) << code;
        // Time passes here so that the text found in the next round is not left over from this
        // one.
        StepSeconds(5);
    }
}

TEST_F(KSDKManagerTest, ElsewhereTheSdkRedeemsCodesIfThereIsOne) {
    // UseSdk has not run yet, so this code goes over HTTP although the region is not set to TW.
    sdk.ExchangeCDKey(R"({"code":0})");
    AwaitHttp();
    EXPECT_TRUE(Shows("兑换成功"));
    UseSdk(eRegionType::CN);
    sdk.ExchangeCDKey("spring");
    EXPECT_THAT(TakeCalls(), ElementsAre("ExchangeCDKey(spring)"));
}

TEST_F(KSDKManagerTest, EachHttpRequestAnswersOnItsOwnAndAFailureIsEmpty) {
    std::map<std::string, std::string> answers;
    // Answers are stored by path, so the order in which the two requests finish does not matter.
    for (const std::string& path : {KHttpName::GetServerInfo(), std::string("nowhere")}) {
        KHttpMng::Instance().RequreInfo(path,
                                        Unowned([&answers, path](const std::string& text) { answers[path] = text; }));
    }
    // Callbacks do not run inside RequreInfo; they wait for the frames stepped in AwaitHttp.
    EXPECT_THAT(answers, IsEmpty());
    AwaitHttp();
    EXPECT_THAT(answers.at("getServerList/develop"), HasSubstr("serverList"));
    // A failed request still calls back, with empty text, so a caller is not left waiting.
    EXPECT_EQ(answers.at("nowhere"), "");
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), Contains(server.GetHttpUrl() + "nowhere错误: HTTP status 404"));
    // After both answers no helper component remains on the node, so finished requests do not pile
    // up there.
    EXPECT_FALSE(KHttpMng::Instance().GetNode()->GetComponent<KHttpHelp>());
}

}  // namespace
}  // namespace selvarn
