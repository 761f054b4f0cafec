/*
 * Checks how gains and losses of the team are shown on the map: as icons that fly to a number, as
 * floating numbers, as popups and as goods flying to the bag. The team's own data changes at once,
 * while the screen follows in its own time, so the tests step the clock between a change and what
 * they expect to see. The fixture starts a run and gives it 3 seconds before the first change.
 */
#include "client/battle/CardModel.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/events/MapCommonUICtr.h"
#include "client/screens/dreamland/map/MapSelectUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideHelp.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/IconMoveInfoItem.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/scene/Scene.h"
#include "tests/journeys/RunTest.h"

namespace selvarn {
namespace {

using enum ePlayerProperty;

class GainsTest : public RunTest {
protected:
    GainsTest() {
        Start();
        driver.Step(3);
    }

    /// Those that are flying above the panels.
    template <class Widget>
    static int CountFlying() {
        // Looks at the direct children of the UI's parent, and skips those switched off, which may
        // still hang there.
        int count = 0;
        for (const Ref<Node>& node : KTool::GetUIParent()->GetChildren()) {
            count += node->IsActiveSelf() && node->GetComponent<Widget>() ? 1 : 0;
        }
        return count;
    }

    static bool IsOnTop(std::string_view panel) { return KGuideManager::CheckIsLastPanel(panel); }

    void CloseTopPopup() {
        KUISingleton::Instance().ClosePopupPanel(true);
        driver.Step(0.1f);
    }
};

TEST_F(GainsTest, ANumberIsRedrawnWhenItsIconArrives) {
    // Shared with the handler, which holds its own reference and so can outlive this test's body.
    const auto redraws = std::make_shared<int>(0);
    KEventSingleton::ResEvent(Gold, Unowned([redraws] { ++*redraws; }));
    const int gold = Team().supplies.GetGold();
    const Ref<Node> purse = RunScreen::Instance().GetUI()->GetPlayerProPos(Gold);
    const Vec2 size = purse->GetLocalScale();

    // A loss of one more than the purse holds is refused, and a change by 0 shows nothing. Neither
    // may redraw the number, as the count of 0 further down confirms.
    EXPECT_FALSE(Dream().GetGains().ChangePropertyWithAnim(Gold, -gold - 1, GainStyle::FlyToMap));
    Dream().GetGains().ChangePropertyWithAnim(Gold, 0, GainStyle::FloatNumber);
    driver.Step(0.1f);
    EXPECT_EQ(CountFlying<IconMoveInfoItem>(), 0);

    // Two gains in a row share one icon and one redraw: at 0.7 seconds it is still flying, at 1.0
    // it has landed, and the number then goes up by 1000 + 200 in one step. The purse swells on
    // the landing and has its old size a second later.
    Dream().GetGains().ChangePropertyWithAnim(Gold, 1000, GainStyle::FlyToMap);
    Dream().GetGains().ChangePropertyWithAnim(Gold, 200, GainStyle::FlyToMap);
    driver.Step(0.7f);
    EXPECT_EQ(CountFlying<IconMoveInfoItem>(), 1);
    EXPECT_EQ(*redraws, 0);
    driver.Step(0.3f);
    EXPECT_EQ(CountFlying<IconMoveInfoItem>(), 0);
    EXPECT_EQ(*redraws, 1);
    EXPECT_GT(purse->GetLocalScale().x, size.x);
    Run(fmt::format("step 1\n expect {}", gold + 1200));
    EXPECT_EQ(purse->GetLocalScale(), size);

    // Without a flight to wait for, both changes redraw at once, the unseen one even with an
    // amount of 0: 1 + 2 = 3.
    Dream().GetGains().ChangePropertyWithAnim(Gold, 0, GainStyle::Unseen);
    Dream().GetGains().ChangePropertyWithAnim(Gold, -77, GainStyle::FloatNumber);
    EXPECT_EQ(*redraws, 3);
    Run("step 0.1\n expect -77");
}

TEST_F(GainsTest, ALossOfAllHealthEndsTheRunOnceTheCharmsAreSpent) {
    Team().bag.AddDreamItem(TplItem::shiziJia, 1);
    // The single charm absorbs the first death, so no request ends the run. The second round finds
    // none left and sends one. Losing the maximum is enough whatever health the charm gave back.
    for (const std::size_t endings : {0, 1}) {
        Team().numbers.ChangeCurHp(Team().numbers.GetMaxHp());
        Team().CheckDead();
        driver.Step(0.2f);
        EXPECT_EQ(TakeRequests("EndDreamlandReq").size(), endings);
    }
    Run("expect 您已经死亡\n wait EndDreamlandUICtr");
}

TEST_F(GainsTest, ShenHuoTurnsGainsIntoDefenceAndHoldsTheMaximumHealth) {
    GamePlayerMng& account = GamePlayerMng::Instance();
    account.weapons.SetWeapon(MakeShared<JsonWeaponModel>(ToInt(eWeaponType::ShenHuo), 1, 10));
    account.teams.GetTeam(0)->WeaponIds = {ToInt(eWeaponType::ShenHuo), 0, 0};
    // The team takes its weapons from the account when it is set up, so it is built again before
    // the starting numbers are read.
    Team().Init("", Team().heroes.GetHeroIds(), Dream().Info);
    const int health = Team().numbers.GetMaxHp(), attack = Team().numbers.GetAtk(), defence = Team().numbers.GetDef();

    Dream().GetGains().ChangePropertyWithAnim(Atk, 3, GainStyle::FloatNumber);
    Dream().GetGains().ChangePropertyWithAnim(Atk, 0, GainStyle::FloatNumber);
    Dream().GetGains().ChangePropertyWithAnim(Def, 2, GainStyle::Unseen);
    Dream().GetGains().ChangePropertyWithAnim(Hp, 10, GainStyle::FloatNumber);
    EXPECT_EQ(Team().numbers.GetAtk(), attack + 3);
    // Of these 4 points 2 are the gain of defence itself and 2 come from the weapon. The 10 health
    // leave the maximum as it was.
    EXPECT_EQ(Team().numbers.GetDef(), defence + 1 + 3);
    EXPECT_EQ(Team().numbers.GetMaxHp(), health);
    Run("step 0.1\n expect 圣火令效果触发");
}

TEST_F(GainsTest, GoodsWaitForTheMapAndFlyFromTheRewardPopupToTheBag) {
    KGuideManager::Instance().TriggerGuide(eTriggerGuideType::Equip);
    Dream().GetGains().AddEquipWithAnim(MapEquipGenMng::Instance().SpawnEquip(2006, 1));
    // An id that brings no goods: it opens no popup now, and isn't among the two that fly later.
    Dream().GetGains().AddItemWithAnim(987654, 1);
    driver.Step(1);
    EXPECT_TRUE(IsOnTop("MapSelectUICtr")) << "a piece waits for the next occasion";

    Dream().GetGains().AddItemWithAnim(TplItem::shiziJia, 1);
    ASSERT_TRUE(IsOnTop("GetNormalRewardUICtr"));
    // Added while the popup is open, these two are in the bag at once, 1 + 2 = 3, but are shown in
    // a popup of their own after the first goods have landed.
    Dream().GetGains().AddItemWithAnim(TplItem::shiziJia, 2);
    EXPECT_EQ(Team().bag.GetItem(TplItem::shiziJia)->Num, 3);
    driver.Step(1);
    CloseTopPopup();
    // The piece that had been waiting and the first charm fly together.
    EXPECT_EQ(CountFlying<GoodUICtr>(), 2);
    EXPECT_TRUE(IsOnTop("MapSelectUICtr"));

    driver.Step(1);
    EXPECT_EQ(CountFlying<GoodUICtr>(), 0);
    ASSERT_TRUE(IsOnTop("GetNormalRewardUICtr")) << "what came meanwhile has its turn";
    CloseTopPopup();
    EXPECT_EQ(CountFlying<GoodUICtr>(), 1);

    RunScreen::Instance().ClearAnimInfo();
    EXPECT_EQ(CountFlying<GoodUICtr>(), 0) << "nothing is left hanging on the screen";
}

TEST_F(GainsTest, ACardIsIntroducedOnlyBeforeItsFirstFlight) {
    constexpr int kUnmetCard = 223;
    // Makes the card count as not yet met. The first round introduces it, and nothing flies until
    // that popup is closed; in the second it is known and flies straight away.
    std::erase(KGuideManager::Instance().GetHelpInfo()->getCards, kUnmetCard);
    for (const bool isFirst : {true, false}) {
        Dream().GetGains().AddCardWithAnim(CardLoadMng::Instance().SpawnCard(kUnmetCard));
        RunScreen::Instance().CheckAddItemAnim();
        ASSERT_EQ(IsOnTop("BattleCardInfoUICtr"), isFirst);
        if (isFirst) {
            driver.Step(1);
            EXPECT_EQ(CountFlying<CardUICtr>(), 0);
            CloseTopPopup();
        }
        driver.Step(0.1f);
        EXPECT_EQ(CountFlying<CardUICtr>(), 1);
        driver.Step(2);
        EXPECT_EQ(CountFlying<CardUICtr>(), 0);
        EXPECT_TRUE(IsOnTop("MapSelectUICtr"));
    }
}

TEST_F(GainsTest, EveryNumbersPlaceKeepsItsSizeAfterAFlight) {
    const auto check = [this](const auto& view, GainStyle style) {
        for (const ePlayerProperty property : {Hp, Ap, Atk, Def, Food, Gold, Mp}) {
            const Vec2 size = view->GetPlayerProPos(property)->GetLocalScale();
            Dream().GetGains().ChangePropertyWithAnim(property, 1, style);
            // Long enough for the icon to land and for the swollen number to shrink again. A scale
            // that was not put back would show here.
            driver.Step(1.5f);
            EXPECT_EQ(view->GetPlayerProPos(property)->GetLocalScale(), size) << EnumName(property) << ToInt(style);
        }
    };
    check(RunScreen::Instance().GetUI(), GainStyle::FlyToMap);
    // The event's panel has a strip of numbers of its own, so it must be open before its view can
    // be found.
    Meet(eMapEventType::Hospital);
    check(Scene::FindAll<MapCommonUICtr>().at(0), GainStyle::FlyToStrip);
}

}  // namespace
}  // namespace selvarn
