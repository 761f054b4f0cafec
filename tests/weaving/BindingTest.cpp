/*
 * Drives the bindings between C++ and Lua from both sides: scripts read, call and set members of a
 * kettle and a stove, and C++ then looks at the same objects, or the other way round. Run executes
 * a script, Show gives the values of expressions as text joined by commas, and Running wraps a
 * script that is expected to fail. Globals outlive a single script, so later steps of a test build
 * on earlier ones. Several tests end the environment or collect garbage to see what remains.
 */
#include "tests/weaving/WovenTest.h"

namespace selvarn {
namespace {

using BindingTest = WovenTest;
using testing::ElementsAre;

TEST_F(BindingTest, ScriptsCallMethodsAndReadFieldsAndConstants) {
    // The rows share one kettle, and Lua evaluates the calls from left to right: 40, then 5 less,
    // then 1 + 2 less gives 32, so a new row that pours can upset the ones after it. Label picks
    // its overload by the kind of value, 1 against 1.5. Describe called on the object gives the
    // derived class's answer, but called through Game.Stove it gives the base's.
    const std::pair<const char*, const char*> cases[] = {
        {"kettle:Pour(), kettle:Pour(5), kettle:Pour(1, 2)", "40,35,32"},
        {"kettle:Label(1), kettle:Label(1.5), kettle:Label('x')", "whole,fraction,x"},
        {"Game.Leaf.Black, Game.kCupsInPot, Kettle.kCapacity, Kettle.kSpouts", "5,6,100,2"},
        {"kettle.name, kettle.dents[1].depth, kettle:GetQuietly()", "clay pot,3,32"},
        {"Kettle.Sum({1, 2, 3}), Kettle.Apply(function(n) return n + 1 end, 2)", "6,3"},
        {"select(2, kettle:Measure(0, {})), select(3, kettle:Measure(0, {'a'}))[2]", "32,measured"},
        {"Kettle.IsLong(Kettle.GetPatience())", "true"},
        {"Kettle.new(7):GetWater()", "7"},
        {"stove:Describe(), Game.Stove.Describe(stove)", "charcoal stove,stove"},
        {"stove:GetNode():GetName(), stove:GetNode():GetSize().x", "stove,100.0"},
        {"GetComponent(stove:GetNode(), Game.Stove) == stove, IsA(stove, Game.Node)", "true,false"},
        {"AddComponent(Game.Node.Create('new'), Game.CharcoalStove):Describe()", "charcoal stove"},
    };
    for (const auto& [expressions, expected] : cases) EXPECT_EQ(Show(expressions), expected) << expressions;
}

TEST_F(BindingTest, FieldsOfEveryKindAreSet) {
    // kettle.brew and GetBrew() reach the same Brew, so the first entry of the menu carries both
    // the leaf and the minutes. The n = 3 tells the length of a list with nil at its ends, which
    // Lua's own length can't, and assigning guests to itself checks that this survives the way
    // there and back.
    Run(R"(kettle.brew.leaf = Game.Leaf.Black
        kettle:GetBrew().minutes = {3, 4}
        kettle.menu = {kettle.brew, Game.Brew.new()}
        kettle.guest = Game.Guest.new()
        kettle.guest.cups = 2
        kettle.lastGuest = kettle.guest
        kettle.guests = {nil, kettle.guest, n = 3}
        kettle.guests = kettle.guests
        kettle.place = {x = 1, y = 2}
        kettle.taps = {false, true}
        kettle.badge = {1, 'first'}
        kettle.tint = {r = 0, g = 0.5, b = 1, a = 1}
        kettle.area = {min = {x = -3, y = -4}, max = kettle.place})");
    EXPECT_EQ(Show("kettle.badge[1], kettle.badge[2], kettle.area.min.x, kettle.area.min.y, kettle.area.max.y"),
              "1,first,-3.0,-4.0,2.0");
    // The environment ends first, so the checks below show that the values live on in the kettle
    // without it.
    env.reset();
    ASSERT_EQ(kettle->menu.size(), 2U);
    EXPECT_EQ(kettle->menu[0].leaf, Leaf::Black);
    EXPECT_THAT(kettle->menu[0].minutes, ElementsAre(3, 4));
    EXPECT_EQ(kettle->lastGuest->cups, 2);
    EXPECT_THAT(kettle->guests, ElementsAre(nullptr, SharedFrom(kettle->guest.Get()), nullptr));
    EXPECT_THAT(kettle->taps, ElementsAre(false, true));
    EXPECT_EQ(kettle->badge.second, "first");
    EXPECT_EQ(kettle->tint, (Color{0, 0.5f, 1, 1}));
    EXPECT_THAT(kettle->area.min, IsNear(-3, -4));
    EXPECT_THAT(kettle->area.max, IsNear(1, 2));
}

TEST_F(BindingTest, AMapKeepsItsOrderThereAndBack) {
    kettle->stock = {{"pine", 1}, {"bamboo", 2}, {"plum", 3}};
    // Lua leaves the order within a multiple assignment undefined; the expected result has aster
    // stored before orchid. With bamboo gone, the counts read 1, 3, 5, 4.
    Run(R"(local stock = kettle.stock
        stock.bamboo, stock.orchid, stock.aster = nil, 4, 5
        seen = ''
        for name, count in pairs(stock) do seen = seen .. count end
        kettle.stock = stock)");
    EXPECT_EQ(Show("seen"), "1354");
    EXPECT_THAT(kettle->stock.Keys(), ElementsAre("pine", "plum", "aster", "orchid"));
}

TEST_F(BindingTest, ValuesComeBackAsTheTypesThatTheyWere) {
    // A leaf travels boxed, which keeps its enum type where a bare number would lose it. The patch
    // also fills the second value, which came in empty.
    Run(R"(Patch(Kettle, 'Echo', function(values)
        assert(Unbox(values[1]) == Game.Leaf.Black and values[3] == kettle and values[4] == stove)
        values[2] = Box(Game.Leaf, Game.Leaf.Green)
        return values
    end))");
    const auto values = Kettle::Echo({Leaf::Black, nullptr, kettle, stove, 0.5f, nullptr});
    // The last value is nil in the script, so the list's length has to survive a nil at its end.
    ASSERT_EQ(values.size(), 6U);
    EXPECT_EQ(values[0].As<Leaf>(), Leaf::Black);
    EXPECT_EQ(values[1].As<Leaf>(), Leaf::Green);
    EXPECT_EQ(values[2].As<Shared<Kettle>>(), kettle);
    EXPECT_EQ(values[3].As<Ref<Stove>>(), stove);
    EXPECT_EQ(values[4].As<float>(), 0.5f);
}

TEST_F(BindingTest, FunctionsListenUntilTheyAreRemovedOrTheirEnvironmentEnds) {
    Run("total = 0 function count(amount) total = total + amount end "
        "poured = kettle:OnPoured() poured:Add(count) kettle.onBoil = count");
    // The sum runs 3, then 13. The script removes the listener but still calls onBoil with 100,
    // which makes 113, and the second Pour must add nothing.
    kettle->Pour(3);
    kettle->onBoil(10);
    Run("poured:Remove(count) kettle.onBoil(100)");
    kettle->Pour(4);
    EXPECT_EQ(Show("total"), "113");

    // A function field that holds a script's function is emptied when its environment ends, so C++
    // can test it before calling.
    env.reset();
    EXPECT_FALSE(kettle->onBoil);
}

TEST_F(BindingTest, MisuseIsAnErrorThatNamesTheMember) {
    // Prepares two handles that have gone stale: the node is destroyed while the script still
    // holds it and its stove, and the first CountOnTray takes the tray over, so a second use has
    // to fail.
    Run("node = stove:GetNode() node:DestroyImmediate()"
        "tray = Kettle.MakeTray(2) assert(Kettle.CountOnTray(tray) == 2)");
    StepFrames();
    EXPECT_EQ(Show("IsAlive(node), IsAlive(kettle)"), "false,true");

    // The expected texts are parts of the messages. A member is named by the class that declares
    // it, but a destroyed object by its own class, hence Stove.diary beside CharcoalStove. The
    // shift gives 1,099,511,627,776, too large for an int.
    const std::pair<const char*, const char*> cases[] = {
        {"node:GetName()", "Node.GetName() const: self: the Node has been destroyed"},
        {"return stove.diary", "Stove.diary: the CharcoalStove has been destroyed"},
        {"kettle:Pour('a lot')", "test:1: Kettle.Pour(int, int): argument 1: expected a whole number, got a string"},
        {"kettle:Pour(0.5)", "expected a whole number, got 0.5"},
        {"kettle:Pour(1 << 40)", "out of range"},
        {"kettle:Pour(1, 2, 3)", "expected 2 arguments, got 3"},
        {"kettle.Pour()", "self: expected a Kettle, got nil"},
        {"kettle:Label(true)", "Kettle.Label(std::string) const: argument 1: expected a text"},
        {"Kettle.Steep(kettle)", "expected a Brew, got a Kettle"},
        {"Kettle.CupsOf(nil)", "expected a Guest, got nil"},
        {"Kettle.Sum({1, {}})", "entry 2: expected a whole number"},
        {"Kettle.CountOnTray(tray)", "handed over"},
        {"kettle.taps = {true}", "expected a list of 2"},
        {"Kettle.kCapacity = 1", "Kettle.kCapacity: scripts cannot set it"},
        {"return Kettle.brew", "expected a Kettle"},
        {"kettle:Boil()", "Kettle has no member Boil"},
        {"Game.Stove.new()", "Stove has no member new"},
        {"AddComponent(Game.Node.Create('new'), Kettle)", "know no such component"},
        {"Patch(Game.Node, 'GetName', print)", "Node.GetName has no slot"},
        {"kettle:Explode()", "Kettle.Explode: the kettle has burst"},
    };
    for (const auto& [script, message] : cases) EXPECT_THAT(Running(script), FailsWith(message)) << script;
}

TEST_F(BindingTest, AFieldKeepsItsSharedOwnerUntilTheScriptLetsGo) {
    // Empties the fixture's own reference, so that the script's variables are what keeps the
    // kettle alive.
    const Weak<Kettle> watched = std::exchange(kettle, {});
    Run("brew = kettle.brew kettle = nil");
    // Lua lets go of an object only when it collects, so without this the checks would prove
    // nothing about who owns the kettle. Here the brew, a field inside the kettle, must still hold
    // it.
    env->CollectGarbage();
    EXPECT_EQ(Show("brew.leaf"), "1");
    Run("brew = nil");
    env->CollectGarbage();
    EXPECT_FALSE(watched);
}

}  // namespace
}  // namespace selvarn
