#pragma once

#include <optional>
#include <string>
#include <unordered_map>

#include "client/core/KEventName.h"
#include "client/core/MonoSingleton.h"
#include "engine/base/Value.h"
#include "engine/base/lifetime/Event.h"

namespace selvarn {

enum class eBattleState;
enum class ePlayerProperty;

/// The event bus. Listeners run inside the raiser's call, in the order in which they were added; a raise calls those
/// that were there when it began. Events with and without a value never meet, even under one name.
class KEventSingleton : public MonoSingleton<KEventSingleton> {
public:
    using ValueListener = Action<const Value&>;

    void AddEvent(const std::string& name, Action<> listener);
    /// Removes the last equal listener. A name that never had one is a logged error.
    void RemoveEvent(const std::string& name, const Action<>& listener);
    void RemoveTheEventAllAction(const std::string& name);
    /// A name that never had a listener is a logged warning.
    void RunEvent(const std::string& name);
    /// A copy of the name's listeners. Having none is a logged error.
    std::optional<Event<>> GetEvent(const std::string& name) const;

    // Events with a value say nothing about unknown names.

    void AddEvent(const std::string& name, ValueListener listener);
    void RemoveEvent(const std::string& name, const ValueListener& listener);
    void RunEvent(const std::string& name, const Value& value);

    // The battle has entered a state.

    static std::string TranEventName(eBattleState state);
    static void ResEvent(eBattleState state, ValueListener listener);
    static void RunEvent(eBattleState state, const Value& info);

    // A number of the run has changed.

    static std::string TranEventName(ePlayerProperty property);
    static void ResEvent(ePlayerProperty property, Action<> listener);
    static void RemoveEvent(ePlayerProperty property, const Action<>& listener);
    static void RunEvent(ePlayerProperty property);

    /// Of all names, with and without a value.
    int CountListeners() const;

private:
    friend MonoSingleton;
    KEventSingleton() = default;

    // An entry stays when its last listener goes.
    std::unordered_map<std::string, Event<>> dicNoParEvent;
    std::unordered_map<std::string, Event<const Value&>> dicObjEvent;
};

}  // namespace selvarn
