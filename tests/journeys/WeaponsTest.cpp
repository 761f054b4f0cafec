/*
 * Forges, raises and repairs weapons through their screens, and watches durability come back with
 * time. The fixture edits the stored player and restarts the game, so each test begins with known
 * goods. The first test restarts once more before it reads the client's records, so that they show
 * what the server has kept.
 */
#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonWeaponModel.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

/// The player has drawings of the fourth weapon for its first two stars, and a worn sabre.
class WeaponsJourneyTest : public PlayTest {
protected:
    // LastTime is the second at which the next point of durability is due. This one lies so far
    // ahead that the sabre stays at 8 until it is repaired, and it needs more than 32 bits.
    static constexpr std::int64_t kLater = 5'000'000'000;
    static constexpr int kSabre = 2, kFlute = 4, kFluteDrawing = 304;
    static constexpr const char* kOpenWeapons =
        "tap btnChange\n step 1\n tap btnWeapon\n wait GameWeaponUICtr/btnClose\n step 1\n";

    WeaponsJourneyTest() {
        Run("login");
        driver.GetServer()->EditPlayer("player", [](server::Player& player) {
            for (const auto& [goods, count] : {std::pair{201, 12}, {202, 9}, {kFluteDrawing, 30}}) {
                player.Items[goods] = {goods, count};
            }
            player.Weapons[kSabre].Durability = 8;
            player.Weapons[kSabre].LastTime = kLater;
        });
        Run("restart\n login\n");
    }

    static const JsonWeaponModel& GetWeapon(int id) { return *GamePlayerMng::Instance().weapons.GetWeapon(id); }
};

TEST_F(WeaponsJourneyTest, AWeaponIsForgedAndRaisedAndAnotherRepairedAndAllOfItIsKept) {
    Run(kOpenWeapons);
    // The 30 drawings pay for forging with 10 and for the second star with 20. Goods 201 go 12 - 3
    // = 9, then 9 - 6 = 3, and the sabre's repair below takes 1, which leaves the 2 checked at the
    // end.
    Run(R"(expect 尚未打造
           tap WeaponItem[4]/goOpen
           wait GameWeaponInfoUICtr/btnSure
           expect-hidden btnFixup
           expect 30/10
           expect 12/3
           tap @打造
           step 0.2
           expect Lv.1
           expect 20/20
           expect 9/6
           tap @升星
           step 0.2
           expect Lv.2
           expect 0/30
           tap @升星
           expect 寻幽笛图纸不足
           tap GameWeaponInfoUICtr/btnClose
           wait-gone GameWeaponInfoUICtr
           step 1
           expect-hidden WeaponItem[4]/imgRedPoint)");
    Run(R"(tap WeaponItem[2]/goOpen
           wait GameWeaponInfoUICtr/btnFixup
           tap btnFixup
           expect 3/1
           tap @立即修理
           step 0.2
           expect 10/10
           expect 2/1
           tap @立即修理
           expect 耐久度已满，无需修复)");

    Run("restart\n login");
    EXPECT_EQ(GetWeapon(kFlute).GetStar(), 2);
    EXPECT_EQ(GetWeapon(kSabre).GetDurability(), 10);
    EXPECT_EQ(GamePlayerMng::Instance().bag.GetGoodNum(201), 2);
}

TEST_F(WeaponsJourneyTest, DurabilityComesBackWhileTheWeaponShowsAndOthersDontReplaceIt) {
    Push("ChangeDurabilityRes", fmt::format(R"({{"Weapon": {{"Tid": 2, "Star": 1, "Durability": 8, "LastTime": {}}}}})",
                                            KApp::GetNowTimeLong() + 20));
    Run(kOpenWeapons);
    // The last digit of the clock is left out, since it depends on how long the taps took; 00:00:1
    // fits 10 to 19 seconds.
    Run("tap WeaponItem[2]/goOpen\n wait GameWeaponInfoUICtr/btnSure\n expect 8/10 (00:00:1\n");
    // Neither another weapon's news nor an empty reply may turn the open screen away from the
    // sabre.
    Push("ChangeDurabilityRes", R"({"Weapon": {"Tid": 1, "Star": 1, "Durability": 3}})");
    Push("ChangeDurabilityRes", "{}");
    EXPECT_EQ(GetWeapon(1).GetDurability(), 3);
    // After 21 seconds the due time has passed, so 8 becomes 9 and a new wait of four hours
    // begins.
    Run(R"(expect 断念刀
           step 21
           expect 9/10 (03:59:5
           tap GameWeaponInfoUICtr/btnClose
           wait-gone GameWeaponInfoUICtr
           expect 耐久度:9/10)");
}

}  // namespace
}  // namespace selvarn
