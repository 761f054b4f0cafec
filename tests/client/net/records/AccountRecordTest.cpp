/*
 * Checks that account records keep what the server sends and fill in what it leaves out. One test
 * logs in to a temporary server, reads the reply into the player record, writes that back to JSON
 * and compares the two trees; the others build small records themselves. The fixture fixes the
 * clock at kNow, so creation times, event periods and ages can be expected exactly.
 */
#include <set>
#include <thread>

#include "client/net/KNetMng.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/ServiceRecords.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/platform/Clock.h"
#include "server/TemporaryServer.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Chosen times stay above 2147483647, so a time squeezed into 32 signed bits would not survive the
// comparison.
constexpr std::int64_t kNow = 4'102'444'800;

/// The server's own notes, which mean nothing to a client.
constexpr std::string_view kNotes[] = {"Player.SpecialShopDay",
                                       "Player.SignInDay",
                                       "Player.CreateTimeAhead",
                                       "Player.LeanStamina",
                                       "Player.PotionsToday",
                                       "Player.ContractPaid",
                                       "Player.TutorialStage",
                                       "Player.FirstRuns",
                                       "Player.Draws",
                                       "Player.IsBeginner",
                                       "Player.Shop",
                                       "Player.DrawHeroInfo.PlainRooms",
                                       "].RenewalDay",
                                       "Player.ServerConfig.EventsTold"};

/// Whatever `sent` has, `kept` has too, under the same key and with the same value.
void ExpectKept(const Json& sent, const Json& kept, const std::string& path) {
    // Notes are matched against the end of the path, and a match skips everything below it.
    // "].RenewalDay" therefore covers that member in the elements of a list, whatever their index.
    if (std::ranges::any_of(kNotes, [&](std::string_view note) { return path.ends_with(note); })) return;
    if (sent.IsObject()) {
        // The walk follows what was sent, so members that only the client's record has are not
        // reported.
        for (const auto& [key, value] : sent.GetMembers()) ExpectKept(value, kept[key], path + "." + key);
    } else if (sent.IsArray() && kept.IsArray() && sent.GetElements().size() == kept.GetElements().size()) {
        for (std::size_t i = 0; i < sent.GetElements().size(); ++i) {
            ExpectKept(sent.GetElements()[i], kept.GetElements()[i], fmt::format("{}[{}]", path, i));
        }
    } else {
        // Lists of different length also end up here and are compared whole, so the path then
        // names the list and not an element.
        EXPECT_EQ(kept, sent) << path
                              << " is not in the client's record. Add it to client/net/records/ or, if only the "
                              << "server reads it, to kNotes (docs/server.md, \"Adding a feature\")";
    }
}

class AccountRecordTest : public ClientTest {
protected:
    AccountRecordTest() {
        // The clock is set before the restart, so the client already starts at kNow.
        Clock::SetNow(kNow);
        Restart();
    }

    /// The "Player" of a first login to the local server.
    Json LogInOverTcp() {
        // The server gets the same time as the client, which is why CreateTime can be compared
        // with kNow.
        const server::TemporaryServer server({.clock = [] { return kNow; }});
        KNetMng& net = KNetMng::Instance();
        // The handler stays registered in the singleton after this function returns, so it shares
        // ownership of the result and does not refer to a local variable.
        const auto player = std::make_shared<Json>();
        net.OpEvent("LoginRes", Unowned([player](const Json& body) { *player = body["Player"]; }), false);
        const Json login = Json::Object({{"Account", "qing"}, {"Pwd", "sesame"}});
        // The request is sent from the connect callback because it could not go out earlier. The
        // callback ignores a failed connect, which then shows as a null player.
        net.ConnectInfo("127.0.0.1", server.GetPort(),
                        Unowned([&net, login](bool) { net.RequireInfo("LoginReq", login, false); }));
        // With at least a millisecond a try, this gives up after 20 seconds or somewhat more.
        for (int tries = 0; player->IsNull() && tries < 20000; ++tries) {
            engine.Step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // The client lets go before the server is destroyed, so the server's end is not met as a
        // lost connection.
        net.ClearInfo();
        return *player;
    }
};

TEST_F(AccountRecordTest, TheLocalServersNewAccountIsReadWholeAndCanBeginARun) {
    LoadTables();
    const Json sent = LogInOverTcp();
    const auto player = sent.As<Shared<JsonPlayerModel>>();
    // Writing the record back shows which members it really holds, since one it does not know
    // would be missing from the output.
    ExpectKept(sent, ToJson(player), "Player");

    EXPECT_EQ(player->CreateTime, kNow);
    EXPECT_TRUE(player->Ap->HaveNum());
    EXPECT_EQ(Json::Parse(player->Guide)["curProgress"], 4);
    EXPECT_EQ(player->Teaching.size(), 6u);
    EXPECT_EQ(player->Dreamlands.At(1)->Progress, 0);
    EXPECT_THAT(player->Items.Keys(),
                testing::IsSupersetOf({TplItem::shenmiShop, TplItem::obliShop, TplItem::hetongShop}));
    for (const auto& [id, stack] : player->Items) EXPECT_NE(stack->GetGoodName(), "") << id;
    EXPECT_TRUE(player->Maps.at(0)->IsCan());
    EXPECT_NE(player->Maps.at(0)->GetDesc(), "");

    std::set<eHeroFaction> factions;
    for (const int id : player->Heroes.Keys()) factions.insert(TplHero::GetTpl(id)->GetFaction());
    EXPECT_GE(factions.size(), 4u);
    EXPECT_THAT(player->Heroes.Keys(), testing::IsSupersetOf({501, 502}));
    std::set<int> qualities;
    for (const int id : player->Cards.Keys()) qualities.insert(static_cast<int>(TplCard::GetTpl(id)->quality));
    EXPECT_THAT(qualities, testing::IsSupersetOf({1, 2, 3}));

    ASSERT_EQ(player->Teams.size(), 4u);
    for (int index = 0; index < 4; ++index) EXPECT_EQ(player->Teams[index]->Index, index);
    // Teams refer to heroes and weapons by key, so the first team of a new account has to name
    // ones the account owns.
    EXPECT_TRUE(player->Heroes.Contains(player->Teams[0]->HeroIds.at(0)));
    EXPECT_EQ(player->Weapons.At(player->Teams[0]->GetWeapon(0))->GetDurability(), 10);
}

TEST_F(AccountRecordTest, WhatTheServerLeavesOutReadsAsEmpty) {
    // The texts cover missing members, explicit nulls, an unknown member and a list that is too
    // short.
    for (const char* text : {"{}", R"({"MailInfo": null, "Items": null, "DreamlandData": null, "Unknown": 1})",
                             R"({"DreamlandData": []})"}) {
        const auto player = ParseJson<Shared<JsonPlayerModel>>(text);
        // Ap and MailInfo exist even when they were not sent, so they can be read without a check;
        // Vip stays null.
        EXPECT_EQ(player->Ap->Num, 0) << text;
        EXPECT_THAT(player->MailInfo->Mail, IsEmpty()) << text;
        // The list is filled up to two empty strings, even when an empty one was sent.
        EXPECT_THAT(player->DreamlandData, ElementsAre("", "")) << text;
        EXPECT_TRUE(player->Items.IsEmpty());
        EXPECT_FALSE(player->Vip);
    }
    // The message has to lead to the bad value: the member, the key 11 and the field.
    EXPECT_THAT([] { ParseJson<Shared<JsonPlayerModel>>(R"({"Items": {"11": {"Num": "two"}}})"); },
                testing::ThrowsMessage<Error>(testing::ContainsRegex("Items.*11.*Num")));
}

TEST_F(AccountRecordTest, EventsAreListedInTheirFixedOrderWhileTheyRun) {
    // Begin and end are offsets in seconds from kNow.
    const auto during = [](const char* title, std::int64_t begin, std::int64_t end) {
        return Json::Object({{"Title", title}, {"BeginTime", kNow + begin}, {"EndTime", kNow + end}});
    };
    const auto events =
        Json::Object({{"HeroExchange", during("exchange", -9, 9)},
                      {"GiftPacks", during("packs", -9, -1)},
                      {"TotalConsume", during("consume", 9, -9)},
                      {"SignIn", during("sign-in", -9, 0)},
                      {"Picture", Json::Array({during("soon", 1, 9), during("b", 0, 9), nullptr, during("a", -9, 9)})}})
            .As<Shared<EventsModel>>();
    const auto titles = [&] {
        std::vector<std::string> listed;
        for (const auto& event : events->GetEvents()) listed.push_back(event->Title);
        return listed;
    };
    events->SignIn->Status = {1, 1, 1, 1, 1, 1, 2};
    // Pictures come first in their own order, then the sign-in, then the exchange, although the
    // JSON names the exchange first.
    EXPECT_THAT(titles(), ElementsAre("b", "a", "sign-in", "exchange"));
    // With all seven entries at 1 the sign-in is no longer listed, even though its period still
    // runs.
    events->SignIn->Status.back() = 1;
    EXPECT_THAT(titles(), ElementsAre("b", "a", "exchange"));
    EXPECT_THAT(EventsModel().GetEvents(), IsEmpty());
}

TEST_F(AccountRecordTest, AReviewTellsItsAgeInTheLargestWholeUnit) {
    constexpr int kDay = 24 * 3600;
    // Fractions are dropped: 86399 seconds are 23 hours, one second short of 30 days is 29 days,
    // and 95 days are 3 months of 30 days. A time in the future stays in seconds with a minus
    // sign.
    const std::pair<int, const char*> ages[] = {{-5, "-5秒前"},      {59, "59秒前"},         {60, "1分钟前"},
                                                {3600, "1小时前"},   {kDay - 1, "23小时前"}, {30 * kDay - 1, "29天前"},
                                                {95 * kDay, "3月前"}};
    JsonReviewModel review;
    for (const auto& [seconds, text] : ages) {
        review.Time = kNow - seconds;
        EXPECT_EQ(review.GetTimeDesc(), text);
    }
}

}  // namespace
}  // namespace selvarn
