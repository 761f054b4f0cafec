/*
 * Plays through the machine screens in a running client with a test server behind it. The fixture
 * writes goods and equipment into the stored player, then restarts and logs in again so that the
 * client loads them. Tests hand scripts of taps, waits and expected texts to Run and, where the
 * screen does not tell enough, look at GetMachine, the equipment page or TakeRequests. The steps
 * build on each other: each script starts from the screen that the one before it left.
 */
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/text/Text.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/RobotShortcuts.h"

namespace selvarn {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

/// A machine of level 3, three heroes with finished stories, and goods for everything that makes it better.
class MachineScreensTest : public PlayTest {
protected:
    // Ids of kinds of equipment, for EquipId. They are not the keys of SlotList, which number the
    // single pieces: the two claws of kind 4 have the keys 2 and 3.
    static constexpr int kClaws = 4, kBronzeClaws = 9, kArmour = 3;
    static constexpr int kStone = 30001, kRecastingStone = 30004, kStarItem = 32001;
    static constexpr int kWeaponSlot = 0;

    MachineScreensTest() {
        Run("login");
        driver.GetServer()->EditPlayer("player", [](server::Player& player) {
            player.Machine.Level = 3;
            for (const int story : {11, 12, 13, 21, 22, 23, 71, 72, 73}) player.StoryInfo[story].Fetch = 1;
            // The amounts decide how far the tests get: 40 star items pay the 30 for the first
            // star and leave 10 of the 60 for the next, and the one recasting stone pays for a
            // single recast.
            for (const auto& [goods, count] :
                 {std::pair{kStone, 20}, {kRecastingStone, 1}, {kStarItem, 40}, {4001, 30}}) {
                player.Items[goods] = {goods, count};
            }
            // The extras of the better claws are higher than any that a recast draws, so that it always shows.
            player.Equips.SlotList = {{1, {.EquipId = kArmour, .Quality = 4, .AddOnProp = {{1, 20}}}},
                                      {2, {.EquipId = kClaws, .Quality = 1, .AddOnProp = {{9, 5}}}},
                                      {3, {.EquipId = kClaws, .Quality = 2, .AddOnProp = {{9, 7}, {10, 5}}}},
                                      {4, {.EquipId = kBronzeClaws, .Quality = 3, .AddOnProp = {{9, 5}}}}};
        });
        Run("restart\n login\n");
        EnterMachineMode(driver);
    }

    /// What the last recast offers, as the preview words it.
    static std::string GetShownExtras() {
        // Reads the scene, not the model. The recast preview must be open, since each step of the
        // lookup is used without a check.
        return KTool::FindChildRecursive("nex")->FindRecursive("texAdd")->GetComponent<Text>()->GetText();
    }

    static JsonMachineModel& GetMachine() { return *GamePlayerMng::Instance().robots.GetMachine(); }
};

TEST_F(MachineScreensTest, AStarIsRaisedWhileTheGoodsLast) {
    Run(R"(tap btnMachine
           step 1
           expect 天赋 1级
           expect 40/30
           tap RobotPropertyUICtr/btnUpgrade
           wait RobotStarShow
           expect 生命提升8%
           step 1
           tap KMask
           wait-gone RobotStarShow
           expect 天赋 2级
           expect 10/60
           expect-hidden imgUpgradePoint
           tap RobotPropertyUICtr/btnUpgrade)");
    EXPECT_EQ(GetMachine().GetStar(), 2);
    // The second tap on the button, with 10 of 60 goods, must not reach the server, so exactly one
    // request is found here.
    EXPECT_THAT(TakeRequests("UpgradeMachineStarReq"), ElementsAre(R"({"MachineId":1})"));
}

TEST_F(MachineScreensTest, AMachineWithAllStarsAsksForNoMore) {
    driver.GetServer()->EditPlayer("player", [](server::Player& player) {
        player.Machine.GetStar() = server::Machine::kHighestStar;
        // Plenty of goods, so that a hidden marker comes from the highest star and not from a
        // shortage.
        player.Items[kStarItem].Num = 1000;
    });
    Run(R"(restart
           login)");
    EnterMachineMode(driver);
    Run(R"(tap btnMachine
           step 1
           expect-hidden imgOnePoint
           expect-hidden imgUpgradePoint
           tap RobotPropertyUICtr/btnUpgrade
           step 0.5
           expect 已达最高星级)");
}

TEST_F(MachineScreensTest, AWarSoulIsPlacedStrengthenedAndRemoved) {
    const int health = GetMachine().GetNumByType(eRobotProperty::Hp);
    Run(R"(tap btnMachine
           step 1
           tap BtnTwo
           expect 机关甲7级时开放
           tap RobotHeroItem[1]/imgAdd
           wait HeroItem[1]
           step 1
           tap @沈听澜
           wait HeroWuHunUICtr/btnDown
           step 1
           tap @上阵
           wait-gone AllHeroUICtr
           step 1
           expect-hidden RobotHeroItem[1]/imgAdd
           expect-shown RobotHeroItem[2]/imgRedPoint)");
    // The chosen soul fills the first of six places with 1. An empty place holds 0, which is what
    // the check after the removal looks for in all of them.
    EXPECT_THAT(GetMachine().Hero1, ElementsAre(1, 0, 0, 0, 0, 0));
    EXPECT_GT(GetMachine().GetNumByType(eRobotProperty::Hp), health);

    Run(R"(tap RobotHeroItem[1]/GoodUICtr
           wait HeroWuHunUICtr/btnUpgradeHun
           step 1
           expect (1级)
           tap btnUpgradeHun
           wait HeroLevelUICtr/btnUpgrade
           step 1
           expect 2级:生命+100%
           tap HeroLevelUICtr/btnUpgrade
           wait-gone HeroLevelUICtr
           expect (2级)
           tap @下阵
           wait-gone HeroWuHunUICtr
           step 1
           expect-shown RobotHeroItem[1]/imgAdd)");
    EXPECT_THAT(GetMachine().Hero1, Each(0));
}

TEST_F(MachineScreensTest, APieceIsWornStrengthenedRecastAndTakenOff) {
    Run(R"(tap btnMachine
           step 1
           tap BtnThree
           tap slot0
           wait RobotEquipSelectUICtr/GoodUICtr[2]
           step 1
           expect 武器系统
           tap RobotEquipSelectUICtr/GoodUICtr[2]
           wait-gone RobotEquipSelectUICtr
           step 1)");
    // Both claws share their EquipId, so the quality tells which of them was put on.
    EXPECT_EQ(GetMachine().GetEquipByPosition(kWeaponSlot)->Quality, 2);

    // The slot follows the machine up to its level, and then says why it stops.
    Run(R"(tap slot0
           wait RobotEquipInfoUICtr/btnOpenUpgrade
           step 1
           expect-hidden nex
           tap btnOpenUpgrade
           expect 檀木利爪Lv+1
           expect 20/2
           tap btnSure
           step 0.2
           expect 强化成功
           tap btnSure
           step 0.2
           tap btnSure
           step 0.2
           expect-hidden nex
           expect-hidden RobotEquipInfoUICtr/imgRedPoint
           tap btnOpenUpgrade
           step 1
           expect 请先升级机关甲等级
           expect-hidden nex)");
    // The level is asked for by position, not read from the piece. It ends at 3, the level that
    // the fixture gave the machine.
    EXPECT_EQ(GetMachine().GetLevelByPos(kWeaponSlot), 3);

    const auto before = GetMachine().GetEquipByPosition(kWeaponSlot)->AddOnProp;
    Run(R"(tap btnOpenChange
           expect ?????
           expect 1/1
           tap btnSure
           wait btnSave
           expect 0/1
           tap btnSure
           step 1
           expect 低级洗炼石不足)");
    // Read before btnSave is tapped, so that the saved extras can be held against what the player
    // was offered.
    const std::string offered = GetShownExtras();
    Run("tap btnSave\n step 1\n expect 重铸成功\n");
    EXPECT_NE(GetMachine().GetEquipByPosition(kWeaponSlot)->AddOnProp, before);
    EXPECT_EQ(GetMachine().GetEquipByPosition(kWeaponSlot)->GetExtraPropDesc(false), offered);

    Run("tap @卸下\n wait-gone RobotEquipInfoUICtr\n step 1\n");
    // An empty position still gives an object, one without an equipment id, so the test asks for
    // the id and not for null.
    EXPECT_FALSE(GetMachine().GetEquipByPosition(kWeaponSlot)->HaveEuqipId());
    EXPECT_THAT(GamePlayerMng::Instance().robots.GetRobotPageEquips(PlayerRobots::kAny), SizeIs(4));
}

/// While a popup still opens, its mask does nothing. What the player chooses in it counts all the same.
TEST_F(MachineScreensTest, AHastyChoiceClosesItsPopup) {
    // Steps of 0.3 s stand where other tests wait for the popup and let it settle. The check lies
    // in the wait-gone lines: the popup has to close after the early tap.
    Run(R"(tap btnMachine
           step 1
           tap BtnThree
           tap slot0
           step 0.3
           tap RobotEquipSelectUICtr/GoodUICtr[2]
           wait-gone RobotEquipSelectUICtr
           step 1
           tap slot0
           step 0.3
           tap @卸下
           wait-gone RobotEquipInfoUICtr
           tap BtnTwo
           tap RobotHeroItem[1]/imgAdd
           wait HeroItem[1]
           step 1
           tap @沈听澜
           step 0.3
           tap @上阵
           wait-gone HeroWuHunUICtr)");
}

TEST_F(MachineScreensTest, SparePiecesAreMeltedOneByOneOrByTheirQuality) {
    Run(R"(tap btnBank
           step 1
           expect 空空如也
           tap Btn4
           tap RobotPageUICtr/GoodUICtr[3]
           expect 青铜利爪
           tap btnDecompose
           wait CommonSureUICtr/BtnOne
           step 1
           tap CommonSureUICtr/BtnTwo
           step 1
           tap btnDecompose
           step 1
           tap CommonSureUICtr/BtnOne
           wait GetNormalRewardUICtr
           expect 熔炼石
           tap KMask
           step 1
           expect-hidden RobotPageUICtr/GoodUICtr[3])");
    // The best piece has no tick of its own quality. Those stand above it in the list.
    Run(R"(tap btnMoreDe
           wait MoreDecomposeUICtr/togGreen
           step 1
           tap togGreen
           tap MoreItem[1]/togInfo
           expect-shown MoreDecomposeUICtr/@18
           tap MoreDecomposeUICtr/btnSure
           wait-gone MoreDecomposeUICtr
           wait GetNormalRewardUICtr
           tap KMask
           step 1
           expect-hidden RobotPageUICtr/GoodUICtr[2])");
    // Backing out with BtnTwo sends nothing, so piece 4, the bronze claws, appears once. In the
    // second request, 2 is the piece of quality 1 that togGreen ticked, and 1 is the armour of
    // quality 4 ticked by hand.
    EXPECT_THAT(TakeRequests("EquipDecomposeReq"), ElementsAre(R"({"IdGroup":[4]})", R"({"IdGroup":[2,1]})"));
    EXPECT_THAT(GamePlayerMng::Instance().robots.GetRobotPageEquips(PlayerRobots::kAny), ElementsAre(3));
}

TEST_F(MachineScreensTest, TheItemPopupExplainsAPiece) {
    // Opened straight from the piece with key 4, without a tap on a list. Its seeded extra {9, 5}
    // is the line 破甲+5.
    EquipItemUIMng::Instance().ShowInfo(GamePlayerMng::Instance().robots.GetRobotEquipBySlotId(4));
    Run(R"(step 1
           expect 青铜利爪
           expect 等级要求：4
           expect 攻击+20
           expect 破甲+5)");
}

}  // namespace
}  // namespace selvarn
