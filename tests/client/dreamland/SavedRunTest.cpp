/*
 * Checks that a run survives being written as JSON and read back, and that its largest form still
 * fits the wire. The first test fills a run, saves it, reloads it and compares the texts; the next
 * feeds in old and damaged records, which are either trimmed or refused as a whole. The map's
 * record is compared field by field. The last test builds an oversized run and account and
 * measures the encoded request and login.
 */
#include "client/battle/SkillModel.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/wire/Wire.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "tests/client/dreamland/PartyTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;

using SavedRunTest = PartyTest;

// Each step of the setup leaves a trace in the saved text, so a field that is written but not read
// back makes the second text differ from the first. What the text does not show is compared
// separately after the reload.
TEST_F(SavedRunTest, ASavedRunComesBackAsItWas) {
    Arm({1, 0, 0});
    BeginTrio();
    // Checked before anything is added, so it shows the value that a fresh run writes.
    EXPECT_THAT(Team().GetPlayerDataJson(), HasSubstr(R"("hetongInfo":null)"));
    const auto card = Card(101);
    card->SetStar(3);
    card->SetHaveLevel(true);
    card->OpSpecialPower(eCardSpecialPower::XiXue);
    Team().deck.AddCard(card);
    Team().history.RecordPlayCard(card);
    // The seed lies beyond the whole numbers a double can hold exactly. Near this size doubles are
    // 128 apart, so 638000000000000123 would come back ending in 128 if it were read as one.
    Team().equipment.AddEquip(Smith().SpawnEquip(kTrioA, eEquipPos::Shoes, 4, 638'000'000'000'000'123));
    // Not worn, so the helmet must survive the reload from the team's store and not from a hero's
    // list.
    Gain({kHelmetA}, false);
    Team().bag.AddDreamItem(TplItem::shiziJia, 2);
    Team().history.AddTask(MakeShared<MapTaskModel>(101, kHelmetA));
    Team().history.OpenDreamlandEvent(1, eMapEventType::Tent);
    Team().numbers.SetCurHp(33);
    Team().heroes.GetSkills()[1]->SetCurCd(3);
    // EnterBattle takes one turn off each cooldown: the weapon's 5 is saved as 4, and the skill's
    // 3 is read back as 2.
    Account().weapons.SetWeaponCd(1, 5);
    Team().EnterBattle();

    // The text is taken after EnterBattle, so it holds the lowered cooldowns. Numbers of the run
    // are written as an object with a fakeValue, and the parts below fix both that form and the
    // order of the fields.
    const std::string text = Team().GetPlayerDataJson();
    for (const char* part :
         {R"({"dreamlandAchieve":[[1,2]],"charInfo1":{"fakeValue":3},)", R"("baseInfo":{"Level":{"fakeValue":1},)",
          R"("UseCards":{"101":1},"dicEventCount":{"13":1})",
          R"({"id":101,"star":3,"haveLevel":true,"addEffects":[25]})",
          R"({"id":2005,"suit":5,"pos":5,"level":4,"seed":638000000000000123})",
          R"({"id":7,"listEquip":[],"card":null,"skillCd":0})", R"("weapons":[{"id":1,"cd":4},{"id":0,"cd":0},)",
          R"("dicItem":{"3101":{"Tid":3101,"Num":2}})", R"({"cardId":101,"equipId":2006,"isFinsh":false})"}) {
        EXPECT_THAT(text, HasSubstr(part));
    }
    // Kept from before the reload, since the weapon and the worn piece may raise it above the
    // trio's own 100.
    const int maxHp = Team().numbers.GetMaxHp();
    Reload();
    EXPECT_EQ(Team().GetPlayerDataJson(), text);
    EXPECT_EQ((Ids{Team().numbers.GetCurHp(), Team().numbers.GetMaxHp(), Team().heroes.GetSkills()[1]->GetCurCd()}),
              (Ids{33, maxHp, 2}));

    // After a reconnection the server's copy holds, but for the cooldowns.
    Team().EnterBattle();
    // The record still holds 35 gold, the trio's 25 and the weapon's 10. The refresh must bring
    // that back and drop the 50 gained here, while the cooldowns stay at the 1 and 3 that the
    // second battle left, not the 2 and 4 of the record.
    Team().supplies.ChangeGold(50);
    Team().RefreshPlayerRes(Team().GetPlayData(), Account().dreamlands.GetDreamlandPlayer());
    EXPECT_EQ((Ids{Team().supplies.GetGold(), Team().heroes.GetSkills()[1]->GetCurCd(),
                   Account().weapons.GetWeapon(1)->curCdCool}),
              (Ids{35, 1, 3}));
}

// A missing or null field takes a default, and an unknown id costs just its own entry. A null
// where an object is needed, or a slot out of range, refuses the whole record.
TEST_F(SavedRunTest, AnOldRecordLoadsWhatItCanAndADamagedOneNothing) {
    BeginTrio();
    // Level is a plain number and Gold an object with a fakeValue, and both forms must load. The
    // unknown card 987654 appears as a hero's card and in the deck, and neither keeps the rest
    // from loading.
    Account().dreamlands.SetDreamlandPlayer(R"({"baseInfo": {"Level": 4, "Gold": {"fakeValue": 9}},
        "heros": [{"id": 41}, {"id": 2, "listEquip": null, "card": {"id": 987654}}],
        "cards": [{"id": 987654}, {"id": 17, "star": 1, "addEffects": null}], "weapons": [{"id": 3}],
        "equips": [{"id": 2006, "suit": 2, "pos": 1, "level": 2000000000}, {"id": 2007, "suit": 987, "pos": 2}]})");
    // The piece of the unknown set 987 is already gone from the parsed record, before a run is
    // started from it.
    EXPECT_THAT(Account().dreamlands.GetDreamlandPlayer()->GetAllEquip(), ElementsAre(kHelmetA));
    Team().Init(Account().dreamlands.GetDreamlandPlayer());
    EXPECT_THAT(Team().heroes.GetHeroIds(), ElementsAre(kMonk));
    EXPECT_EQ(Team().heroes.GetHeroFac(), TplHero::GetTpl(kMonk)->faction);
    // The record says nothing about the food cut, so 1 is its default.
    EXPECT_EQ((Ids{Team().numbers.GetLevel(), Team().supplies.GetGold(), Team().supplies.GetCutFood()}),
              (Ids{4, 9, 1}));
    EXPECT_THAT(IdsOf(Team().deck.GetAllCards()), ElementsAre(17));
    EXPECT_THAT(Team().weapons.GetWeapons(), Each(0));
    // The level of 2000000000 is brought down to 5.
    EXPECT_EQ(Team().equipment.GetEquip(kHelmetA)->level, 5);
    EXPECT_FALSE(Team().equipment.GetEquip(kOrnamentA));

    // A null listEquip was accepted above, but a list that contains null is not. Slot 6 is refused
    // too, where the shoes have slot 5.
    for (const char* damaged : {"{", R"({"baseInfo": null})", R"({"heros": [null]})", R"({"dicItem": {"1": null}})",
                                R"({"heros": [{"listEquip": [null]}]})", R"({"equips": [{"pos": 6}]})"}) {
        Account().dreamlands.SetDreamlandPlayer(damaged);
        EXPECT_FALSE(Account().dreamlands.GetDreamlandPlayer()) << damaged;
        // Taking the error in each round keeps a message of one record from passing for that of
        // the next.
        EXPECT_TRUE(TestLog::TakeError("解析失败")) << damaged;
    }
}

// The cells are written in the order given, with the event's type and state as numbers but the
// keys of dicIds as names.
TEST_F(SavedRunTest, TheMapRecordKeepsTheRunsIdentityAndEachCell) {
    BeginTrio();
    MapItemData shop({1, 2});
    shop.SetValid(true);
    shop.SetEventData(MakeShared<MapEventData>());
    shop.EventData->Type = eMapEventType::BusinessPeople;
    // Finishing the event once sets the state to 3 and also raises finshCount to 1.
    shop.EventData->FinshEvent(eMapEventState::FinishSusCanClick);
    shop.EventData->dicIds.emplace()[eMapEventEffectType::ConCard] = {101};
    CacheDreamlandMapData map;
    map.SetMap(DreamMapMng::Instance().Info->NextFloor());
    // The second cell has no event data, so it shows what is written then: type, state and count
    // 0, and dicIds null.
    map.SetOp({MakeShared<CacheOpInfo>(shop), MakeShared<CacheOpInfo>(MapItemData({0, 0}))});

    // The map goes to text, through TranMapInfo and back to text, so a field lost on either way
    // would show here.
    const Json written = ToJson(Account().dreamlands.TranMapInfo(ToJsonText(map)));
    EXPECT_THAT(written.Dump(), HasSubstr(R"("floor":2,"star":1,)"));
    EXPECT_THAT(
        written.Dump(),
        testing::EndsWith(
            R"("seed":638000000000000123,"apRatio":1,"progress":0,"Map":null,"daily":null,"opInfo":[)"
            R"({"pos":{"X":1,"Y":2},"type":3,"state":3,"finshCount":1,"battleInfo":null,"valid":true,"isDouble":false,)"
            R"("dicIds":{"ConCard":[101]}},{"pos":{"X":0,"Y":0},"type":0,"state":0,"finshCount":0,"battleInfo":null,)"
            R"("valid":true,"isDouble":false,"dicIds":null}]})"));
}

using LongestRunTest = PanelTest;

// More than any run can be: every cell of five floors is a fight that gives three cards, the team holds every piece
// and item there is, and all ids and seeds are scattered, so that they compress badly. So is the account's collection.
TEST_F(LongestRunTest, FitsAFrameAlsoInsideTheLogin) {
    // With five floors this makes 95 fights and 285 cards.
    constexpr int kCells = 19;
    GamePlayerMng& account = LoadPlayer();
    // The guide is JSON kept as a text, so its quotes are escaped once more inside the login and
    // add to its size.
    account.model->Guide = R"({"curProgress": 4, "dicGuideInfo": {"Tutorial": true}})";
    account.Init(account.model);
    DreamPlayerMng& team = BeginRun({1, 501, 502});
    // A fixed seed gives the same run, and so the same sizes, each time.
    const auto random = KTool::GetRandom(1);
    const auto any = [&random](const auto& rows) { return rows[KTool::RangeInt(std::ssize(rows), random)]->id; };
    // The cast comes before the multiplication, which would overflow an int. The sum grows by
    // about 1.05 trillion at most, so a seed keeps its 18 digits.
    const auto anySeed = [&random] {
        return 638'000'000'000'000'000 + std::int64_t(KTool::RangeInt(1 << 30, random)) * 977;
    };

    const auto map = MakeShared<CacheDreamlandMapData>();
    map->SetMap(*DreamMapMng::Instance().Info);
    for (int cell = 0; cell < kCells * TplDreamland::MaxFloor; ++cell) {
        // Experience and gold are filled with ids of NPCs just to get scattered numbers; they have
        // no meaning as amounts.
        const auto win = MakeShared<MapBattteInfo>();
        win->SetNpc(any(TplNpc::GetAll()))
            .SetLevel(cell)
            .SetExp(any(TplNpc::GetAll()))
            .SetDropGold(any(TplNpc::GetAll()));
        team.history.DefeatNpc(win);
        for (int gift = 0; gift < 3; ++gift) {
            const auto card = CardLoadMng::Instance().SpawnCard(any(TplCard::GetAll()));
            card->OpSpecialPower(eCardSpecialPower::XiXue);
            team.deck.AddCard(card);
            team.history.RecordPlayCard(card);
        }
        // The map gets the fights of the first 38 cells, two floors' worth, while the history gets
        // all 95.
        if (cell < 2 * kCells) map->opInfo.emplace_back(MakeShared<CacheOpInfo>())->battleInfo = win;
    }
    for (const auto& suit : TplSuit::GetAll()) {
        for (const int id : suit->GetAllId())
            team.equipment.AddEquip(MapEquipGenMng::Instance().SpawnEquip(id, anySeed()), {.worn = false});
    }
    for (const auto& item : TplItem::GetAll()) {
        team.bag.AddDreamItem(item->id, 1 + KTool::RangeInt(99, random));
        account.bag.AddGood({MakeShared<JsonItemModel>(item->id, 1 + KTool::RangeInt(9999, random))});
    }
    for (const auto& card : TplCard::GetAll()) account.cards.AddCard(MakeShared<JsonCardModel>(card->id, 3));
    for (const auto& hero : TplHero::GetAll()) account.heroes.UpdateHero(MakeShared<JsonHeroModel>(*hero));

    // This puts the run into the account's record without sending it. It must happen before the
    // login is encoded, or the login would lack the run.
    team.SaveDreamlandPlayerJson(/*send=*/false);
    account.dreamlands.SetDreamlandMap(ToJsonText(map));
    const Json request = Json::Object({{"DreamInfo", ToJsonText(map)}, {"PlayerInfo", team.GetPlayerDataJson()}});
    const std::size_t requestSize = Wire::EncodeRequest({"EnterDreamlandReq", request}, "salt").size();
    const std::size_t loginSize =
        Wire::EncodeReply({"LoginRes", Json::Object({{"Player", ToJson(account.model)}})}).size();
    RecordProperty("loginBytes", static_cast<int>(loginSize));
    // The login is the larger of the two, so the limit checked on it below holds for the request
    // as well.
    EXPECT_LT(requestSize, loginSize);
    EXPECT_LE(loginSize, Wire::kMaxPayloadSize);
}

}  // namespace
}  // namespace selvarn
