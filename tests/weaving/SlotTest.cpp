/*
 * Checks what scripts can do to compiled methods with Patch and Original, mostly on the sample
 * Kettle and the stoves. A test installs a patch through the environment, calls the method from
 * C++ or from a script, and compares results, written-back arguments or errors. Each test gets a
 * new fixture with its own environment, kettle and stove, so patches from one do not show in the
 * next.
 */
#include <thread>

#include "tests/weaving/WovenTest.h"

namespace selvarn {
namespace {

using SlotTest = WovenTest;
using testing::ElementsAre;

TEST_F(SlotTest, APatchReplacesTheBodyUntilItIsRemovedOrItsEnvironmentEnds) {
    Run("Patch(Kettle, 'Pour', function(self, amount, spilt) return self.water * 100 + amount * 10 + spilt end)"
        "Patch(Kettle, 'Double', function(number) return -number end)"
        "Patch(Game.Pantry, 'CountJars', function(shelves) return shelves end)");
    // The patch computes 50 * 100 + 2 * 10 + 3 and does not pour, which is why the water is still
    // 50 afterwards.
    EXPECT_EQ(kettle->Pour(2, 3), 5023);
    EXPECT_EQ(kettle->GetWater(), 50);
    EXPECT_EQ(Kettle::Double(4), -4);
    EXPECT_EQ(Pantry::CountJars(3), 3);

    Run("Patch(Kettle, 'Pour', nil)");
    // With the patch gone the compiled body runs again: 50 - (2 + 3) = 45.
    EXPECT_EQ(kettle->Pour(2, 3), 45);
    // Ending the environment must also take away the patch on Double that was never removed by
    // hand.
    env.reset();
    EXPECT_EQ(Kettle::Double(4), 8);
}

TEST_F(SlotTest, EachOverloadHasItsOwn) {
    // Label has three overloads, so the bare name is refused and the message lists signatures to
    // choose from.
    EXPECT_THAT(Running("Patch(Kettle, 'Label', print)"), FailsWith("\"Label(float) const\""));
    Run("Patch(Kettle, 'Label(float) const', function(self, number) return 'got ' .. number end)");
    EXPECT_EQ(kettle->Label(0.5f), "got 0.5");
    // An int picks the overload that was not patched.
    EXPECT_EQ(kettle->Label(1), "whole");
}

TEST_F(SlotTest, OperatorsAndPrivateAndFileLocalClassesHaveThem) {
    Run("Patch(Kettle, 'operator()', function(self, number) return number + 1 end)"
        "Patch(Game['Whistle@Kettle'], 'GetPitch', function(self) return self.pitch * 2 end)");
    // The compiled operator gives its argument back, so 2 can only come from the patch.
    EXPECT_EQ((*kettle)(1), 2);
    // Secret asks the private Lid, which asks a Whistle of pitch 7 from the unnamed namespace; the
    // patch doubles that to 14.
    EXPECT_EQ(Show("kettle:Secret()"), "14");
    Run("Patch(Kettle.Lid, 'GetWeight', function() return 1 end)");
    EXPECT_EQ(Show("kettle:Secret()"), "1");
}

// A negative amount of water makes the constructor return before it appends " pot". The mark must
// still follow, hence "clay!" rather than "clay".
TEST_F(SlotTest, AConstructorsRunsAfterItsBodyEvenIfThatReturnsEarly) {
    Run("local function mark(self) self.name = self.name .. '!' end "
        "Patch(Kettle, 'new(int)', mark) Patch(Kettle, 'new()', mark)");
    EXPECT_EQ(Kettle(1).GetName(), "clay pot!");
    EXPECT_EQ(Kettle(-1).GetName(), "clay!");
    EXPECT_EQ(Kettle().GetName(), "iron!");
}

// Original runs the compiled body for one level only. Its recursive call enters the patch again,
// so the numbers 4, 3, 2 and 1 are counted as 4 calls.
TEST_F(SlotTest, TheOriginalRunsOnceAndItsRecursionIsPatchedAgain) {
    Run("calls = 0 local original = Original(Kettle, 'Factorial')"
        "Patch(Kettle, 'Factorial', function(number) calls = calls + 1 return original(number) end)");
    EXPECT_EQ(Kettle::Factorial(4), 24);
    EXPECT_EQ(Show("calls"), "4");
}

TEST_F(SlotTest, APatchCallsTheBaseVersionThroughTheBaseClass) {
    Run("Patch(Game.CharcoalStove, 'Describe', function(self) return 'gas ' .. Game.Stove.Describe(self) end)"
        "Patch(Game.Stove, 'Describe', function(self) return Original(Game.Stove, 'Describe')(self) .. '!' end)");
    // The call to Game.Stove.Describe does not go back to the override. It reaches the patched
    // base version, which adds "!" to "stove", and the outer patch puts "gas " in front.
    EXPECT_EQ(stove->Describe(), "gas stove!");
    EXPECT_THAT(Running("Patch(Game.CharcoalStove, 'Heat', print)"), FailsWith("only inherits Stove.Heat"));
}

TEST_F(SlotTest, ACoroutineKeepsItsArgumentsAndCanBeReplacedByAScriptsOwn) {
    // The string passed here is a temporary that is gone after this statement, while the routine
    // reads it in later frames. Two frames of 20 letters make 40.
    stove->StartRoutine(stove->Heat(std::string(20, 'w'), 2));
    StepFrames(3);
    EXPECT_EQ(std::exchange(stove->diary, ""), std::string(40, 'w'));

    // The patch returns a function that runs as the coroutine. Yielding the original routine waits
    // for its end, with 2 + 1 frames and so "ccc"; yielding 1 then waits for a second before ">"
    // is added.
    Run(R"(Patch(Game.Stove, 'Heat', function(self, fuel, frames)
        return function()
            self.diary = '<'
            coroutine.yield(Original(Game.Stove, 'Heat')(self, fuel, frames + 1))
            coroutine.yield(1)
            self.diary = self.diary .. '>'
        end
    end))");
    stove->StartRoutine(stove->Heat("c", 2));
    StepFrames(10);
    EXPECT_EQ(stove->diary, "<ccc");
    StepSeconds(1);
    EXPECT_EQ(stove->diary, "<ccc>");

    // The error comes after the first yield, when the C++ call to Heat has long returned, so it is
    // looked for in the log instead of being caught.
    Run("Patch(Game.Stove, 'Heat', function() return function() coroutine.yield() error('smoke') end end)");
    stove->StartRoutine(stove->Heat("c", 2));
    StepFrames(2);
    EXPECT_TRUE(TestLog::TakeError("smoke"));
}

TEST_F(SlotTest, ReferencesAndViewsThatAPatchReturnsStayValid) {
    Run("Patch(Kettle, 'GetName', function() return string.rep('n', 50) end)"
        "Patch(Kettle, 'GetMaker', function() return string.rep('m', 50) end)");
    // The patches return strings made by the script. Both the reference and the view must outlive
    // a tick and a garbage collection, after which the script itself no longer holds those
    // strings.
    const std::string& name = kettle->GetName();
    const std::string_view maker = kettle->GetMaker();
    env->Tick();
    env->CollectGarbage();
    EXPECT_EQ(name, std::string(50, 'n'));
    EXPECT_EQ(maker, std::string(50, 'm'));
}

TEST_F(SlotTest, ReferenceParametersAreWrittenBack) {
    // A number passed by reference comes back as an extra result after the return value, so 1
    // becomes 2. The list is changed in place.
    Run("Patch(Kettle, 'Measure', function(self, water, notes) table.insert(notes, 'b') return false, water + 1 end)");
    int water = 1;
    std::vector<std::string> notes{"a"};
    EXPECT_FALSE(kettle->Measure(water, notes));
    EXPECT_EQ(water, 2);
    EXPECT_THAT(notes, ElementsAre("a", "b"));
}

TEST_F(SlotTest, WhatIsNotAnObjectIsOnlyLent) {
    // The first patch keeps the brew in a global, which lets the test use it after the call has
    // ended.
    Run("Patch(Kettle, 'Rename', function(brew, name) brew.name = name .. '?' kept = brew end)"
        "Patch(Kettle, 'Steep', function(brew) brew.name = 'changed' end)");
    Brew brew;
    Kettle::Rename(brew, "tea");
    EXPECT_EQ(brew.name, "tea?");
    EXPECT_THAT(Running("return kept.name"), FailsWith("Brew.name: the Brew was only lent"));
    // Steep takes its brew by const reference, so the assignment in the patch must fail.
    EXPECT_THAT([&] { Kettle::Steep(brew); }, FailsWith("read-only"));
}

TEST_F(SlotTest, AReferenceToAnInterfaceIsTheObjectBehindIt) {
    // The script must see the very stove behind the interface reference, or the assertion fails.
    // The original gives 300, and the patch adds 1.
    Run("local heatOf = Original(Kettle, 'HeatOf')"
        "Patch(Kettle, 'HeatOf', function(fire) assert(fire == stove) return heatOf(fire) + 1 end)");
    EXPECT_EQ(Kettle::HeatOf(stove), 301);
}

TEST_F(SlotTest, ErrorsCrossCompiledFramesAndNameTheMethod) {
    // Each patch fails in its own way: a wrong result type, an error raised below the compiled
    // Steep, which calls Sum, and a patch that calls itself without end.
    Run("Patch(Kettle, 'Double', function() return 'two' end)"
        "Patch(Kettle, 'Sum', function() error('deep down') end)"
        "Patch(Kettle, 'Factorial', function(number) return Kettle.Factorial(number) end)");
    EXPECT_THAT([] { Kettle::Double(1); }, FailsWith("Kettle.Double: expected a whole number, got a string"));
    EXPECT_THAT(Running("Kettle.Steep(Game.Brew.new())"), FailsWith("deep down"));
    EXPECT_EQ(Show("(pcall(Kettle.Steep, Game.Brew.new()))"), "false");
    EXPECT_THAT([] { Kettle::Factorial(1); }, FailsWith("stack overflow"));
}

TEST_F(SlotTest, AnotherThreadRunsTheCompiledBody) {
    Run("Patch(Kettle, 'Double', function() return 0 end)");
    int result = 0;
    // The thread is joined before `result` is read. It gets 4 * 2 from the compiled body although
    // the patch would give 0.
    std::thread([&] { result = Kettle::Double(4); }).join();
    EXPECT_EQ(result, 8);
}

}  // namespace
}  // namespace selvarn
