/*
 * Checks the event bus on which listeners register under a name, either without a value or with
 * one. The fixture is itself the listener: each method adds a letter to heard, so the string shows
 * who was called and in which order.
 */
#include "client/core/KEventSingleton.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/HeroEnums.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

class KEventSingletonTest : public ClientTest, public Object {
public:
    void A() { heard += 'a'; }
    void B() { heard += 'b'; }
    void Hear(const Value& value) { heard += value.As<std::string>(); }

    /// Swaps itself and B for A.
    void Meddle() {
        // Changes the list of listeners while the bus is going through it.
        heard += 'm';
        bus.RemoveEvent("gong", {this, &KEventSingletonTest::Meddle});
        bus.RemoveEvent("gong", {this, &KEventSingletonTest::B});
        bus.AddEvent("gong", a);
    }

    KEventSingleton& bus = KEventSingleton::Instance();
    const Action<> a{this, &KEventSingletonTest::A};
    const Action<> b{this, &KEventSingletonTest::B};
    const KEventSingleton::ValueListener hear{this, &KEventSingletonTest::Hear};
    std::string heard;
};

// In the first raise B is still called although Meddle has just removed it, and A, just added, is
// not: "mb". The second raise reaches A alone, which makes "mba".
TEST_F(KEventSingletonTest, ARaiseCallsThoseWhoListenedWhenItBegan) {
    bus.AddEvent("gong", {this, &KEventSingletonTest::Meddle});
    bus.AddEvent("gong", b);
    bus.RunEvent("gong");
    bus.RunEvent("gong");
    EXPECT_EQ(heard, "mba");
}

TEST_F(KEventSingletonTest, RemovingTakesTheLastEqualListener) {
    for (const Action<>& listener : {a, b, a}) bus.AddEvent("gong", listener);
    // The listener is built anew and still matches, because object and method are compared. Taking
    // the first match instead of the last would give "ba".
    bus.RemoveEvent("gong", {this, &KEventSingletonTest::A});
    bus.GetEvent("gong")->Raise();
    EXPECT_EQ(heard, "ab");
}

// A name whose listeners are all gone stays registered, so running it is silent. With a value,
// even an unknown name is silent. Without one, running an unknown name gives a warning, while
// removing from it gives an error, as does asking GetEvent for a name that has no listeners left.
TEST_F(KEventSingletonTest, OnlyNamesWithoutAValueThatWereNeverRegisteredAreReported) {
    bus.AddEvent("emptied", a);
    bus.RemoveTheEventAllAction("emptied");
    bus.RunEvent("emptied");
    bus.RemoveEvent("emptied", a);
    bus.RunEvent("unknown", "x");
    bus.RemoveEvent("unknown", hear);
    EXPECT_EQ(heard, "");

    bus.RunEvent("unknown");
    bus.RemoveEvent("unknown", a);
    EXPECT_FALSE(bus.GetEvent("emptied"));
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), testing::ElementsAre("没有注册过事件：unknown,不能运行"));
    EXPECT_TRUE(TestLog::TakeError("没有注册过事件：unknown,不能移除"));
    EXPECT_TRUE(TestLog::TakeError("没有注册过事件：emptied,不能运行"));
}

TEST_F(KEventSingletonTest, BattleStatesCarryAValueAndPropertiesDoNot) {
    // Both kinds of listener share each name, so heard tells which kind was raised: "v" from the
    // state and "a" from the property.
    for (const char* name : {"dreamBattlingLeftCtr", "playerProperGold"}) {
        bus.AddEvent(name, a);
        bus.AddEvent(name, hear);
    }
    KEventSingleton::RunEvent(eBattleState::LeftCtr, "v");
    KEventSingleton::RunEvent(ePlayerProperty::Gold);
    EXPECT_EQ(heard, "va");
    // A state without a name of its own is written as its number.
    EXPECT_EQ(KEventSingleton::TranEventName(eBattleState{99}), "dreamBattling99");
}

}  // namespace
}  // namespace selvarn
