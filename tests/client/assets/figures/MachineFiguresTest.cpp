/*
 * Loads one robot's skeleton by its table entry and checks that its idle and reaction animations
 * exist, and that each attack animation carries a single event named for a hit, a shot or a buff.
 */
#include "client/assets/KLoad.h"
#include "client/tables/RobotEnums.h"
#include "client/tables/robot/RobotRows.h"
#include "engine/skeleton/FigureData.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class MachineFiguresTest : public PanelTest {
protected:
    MachineFiguresTest() : PanelTest(eSceneType::Game) {}
};

TEST_F(MachineFiguresTest, AnAttackCountsAtOneEventSoThatItsBlowEndsOnce) {
    constexpr auto kMachine = eRobotType::Robot1;
    const Shared<FigureData> machine =
        KLoad::LoadSDA(TplRobotProp::GetSkelType(kMachine), TplRobotProp::GetSkelModle(kMachine));
    ASSERT_TRUE(machine);
    for (const char* state : {"standby", "attacked", "dead", "freeze", "stun", "bron"}) {
        EXPECT_TRUE(machine->FindAnimation(state)) << state;
    }
    for (const char* attack :
         {"attack", "attack1", "attack2", "attack3", "attack4", "attack5", "buff", "buff2", "fanji", "reborn"}) {
        const Animation* animation = machine->FindAnimation(attack);
        // Must be an assertion, which ends the test: the next lines read through the pointer, and
        // then take the front of an event list that must not be empty.
        ASSERT_TRUE(animation) << attack;
        ASSERT_EQ(animation->events.size(), 1) << attack;
        EXPECT_THAT(animation->events.front().name, testing::AnyOf("hit", "shoot", "buff")) << attack;
    }
}

}  // namespace
}  // namespace selvarn
