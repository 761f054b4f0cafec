/*
 * Pins down what handles and callbacks do once the object behind them is gone: a handle throws, a
 * callback without a result falls silent, and one that must return something throws. Events are
 * checked for listeners that change during a raise, and values for the conversions they allow. The
 * targets are plain counters, so a call shows in a total.
 */
#include "engine/base/Value.h"
#include "engine/base/lifetime/Event.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

struct Counter : Object {
    void Add(int amount) { total += amount; }
    void Subtract(int amount) { total -= amount; }
    int Read() const { return total; }
    int total = 0;
};
// Adds nothing; it provides a second class for conversions up and down the tree.
struct FancyCounter : Counter {};

TEST(Handles, UsingAGoneOrMissingTargetThrowsAndNamesItsClass) {
    auto counter = MakeShared<Counter>();
    const Ref<Counter> ref = counter;
    const Weak<Counter> weak = counter;
    EXPECT_EQ(SharedFrom(ref.Get()), counter);

    // The only owner lets go. The handles then report a destroyed object, whereas counter itself
    // is empty and reports a missing one.
    counter = nullptr;
    EXPECT_FALSE(ref);
    EXPECT_THAT([&] { ref->Add(1); }, FailsWith("destroyed (anonymous namespace)::Counter"));
    EXPECT_THAT([&] { weak->Add(1); }, FailsWith("Counter"));
    EXPECT_THAT([&] { counter->Add(1); }, FailsWith("missing"));
}

TEST(Delegate, IsEqualByObjectAndMethod) {
    FancyCounter a;
    Counter b;
    const Action<int> add(&a, &Counter::Add);
    // One side gets a FancyCounter pointer and the other a pointer to its base, but object and
    // method are the same. Event::Remove finds listeners by this equality.
    EXPECT_EQ(add, Action<int>(static_cast<Counter*>(&a), &Counter::Add));
    EXPECT_NE(add, Action<int>(&a, &Counter::Subtract));
    EXPECT_NE(add, Action<int>(&b, &Counter::Add));
}

TEST(Delegate, NeverRunsAfterItsOwnerHasGone) {
    auto counter = MakeShared<Counter>();
    int calls = 0;
    const Action<> lambda(counter, [&] { ++calls; });
    const Delegate<int()> read(counter, &Counter::Read);
    counter = nullptr;

    lambda();
    EXPECT_EQ(calls, 0);
    EXPECT_THAT([&] { read(); }, FailsWith("owner is gone"));
}

TEST(Delegate, MayReplaceItselfAndDropItsOwnerWhileRunning) {
    auto counter = MakeShared<Counter>();
    const Ref<Counter> ref = counter;
    Action<> action;
    // The callable drops itself and its owner, then still reads its captured text, which at 100
    // characters lives on the heap, and the counter. Both must last until the call returns;
    // afterwards ref has to be empty.
    action = {counter, [&, text = std::string(100, 'x')] {
                  action = nullptr;
                  counter = nullptr;
                  ref->Add(static_cast<int>(text.size()));
              }};
    action();
    EXPECT_FALSE(ref);
}

TEST(Event, RaisesASnapshotAndRemovesTheLastEqualListener) {
    Counter counter;
    Event<int> event;
    event.Add({&counter, &Counter::Add});
    event.Add(Unowned([&](int) {
        counter.total *= 10;
        event.Remove({&counter, &Counter::Add});
    }));
    event.Add({&counter, &Counter::Add});

    // Adding 1 gives 1, times ten gives 10, and the last listener, removed meanwhile but still in
    // the snapshot, makes it 11.
    event.Raise(1);
    EXPECT_EQ(counter.total, 11);
    // The first Add and the multiplier are left: (11 + 1) * 10 = 120. Had Remove taken the first
    // Add instead, the result would be 111.
    event.Raise(1);
    EXPECT_EQ(counter.total, 120);
}

TEST(Value, ConvertsAlongTheClassTreeAndRefusesOtherTypes) {
    // Declared as the base but made as a FancyCounter: the way down goes by the actual object, so
    // a plain Counter is refused below.
    const Shared<Counter> fancy = MakeShared<FancyCounter>();
    EXPECT_EQ(Value(fancy).As<Shared<FancyCounter>>(), fancy);
    EXPECT_FALSE(Value(MakeShared<Counter>()).TryAs<Shared<FancyCounter>>());
    EXPECT_EQ(Value(fancy.Get()).As<Ref<Counter>>(), fancy.Get());
    // An empty value turns into an empty handle or callback instead of throwing.
    EXPECT_FALSE(Value().As<Shared<Counter>>());
    EXPECT_FALSE(Value().As<Action<int>>());

    EXPECT_EQ(Value("剑").As<std::string>(), "剑");
    EXPECT_EQ(Value(3).As<float>(), 3);
    EXPECT_EQ(Value(std::vector{1, 2}).As<std::vector<int>>(), (std::vector{1, 2}));
    EXPECT_THAT([] { Value("3").As<int>(); }, FailsWith("expected int, but the value is a text"));
}

}  // namespace
}  // namespace selvarn
