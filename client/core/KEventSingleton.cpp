/*
 * Carries named events between parts of the client that don't know each other. Listeners without a
 * value and listeners with one live in two separate tables, so the same name in both means two
 * independent events. The overloads for battle states and player properties turn the enum into a
 * name and use the shared instance: battle states go to the table with values, properties to the
 * one without.
 */
#include "client/core/KEventSingleton.h"

#include "client/i18n/I18n.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

// Looks a name up without creating an entry, as operator[] would. The result points into the
// table, const if the table is, and is null for an unknown name.
template <class Table>
auto* FindChain(Table& table, const std::string& name) {
    const auto found = table.find(name);
    return found == table.end() ? nullptr : &found->second;
}

std::string NeverRegistered(const std::string& name, std::string_view consequence) {
    return I18n::GetText("没有注册过事件：") + name + I18n::GetText(consequence);
}

}  // namespace

// The first listener creates the chain for its name; until then the name counts as never
// registered.
void KEventSingleton::AddEvent(const std::string& name, Action<> listener) {
    dicNoParEvent[name].Add(std::move(listener));
}

// Removing the last listener leaves an empty chain behind. RunEvent then raises it without a
// warning, while GetEvent still treats it as missing.
void KEventSingleton::RemoveEvent(const std::string& name, const Action<>& listener) {
    auto* chain = FindChain(dicNoParEvent, name);
    if (!chain) return Log::Error(NeverRegistered(name, ",不能移除"));
    chain->Remove(listener);
}

void KEventSingleton::RemoveTheEventAllAction(const std::string& name) {
    auto* chain = FindChain(dicNoParEvent, name);
    if (!chain) return Log::Error(NeverRegistered(name, ",不能移除"));
    chain->Clear();
}

void KEventSingleton::RunEvent(const std::string& name) {
    const auto* chain = FindChain(dicNoParEvent, name);
    if (!chain) return Log::Warning(NeverRegistered(name, ",不能运行"));
    chain->Raise();
}

// Returns the chain by value, or nothing, with an error logged, when the name is unknown or its
// chain is empty.
std::optional<Event<>> KEventSingleton::GetEvent(const std::string& name) const {
    const auto* chain = FindChain(dicNoParEvent, name);
    if (chain && !chain->IsEmpty()) return *chain;
    Log::Error(NeverRegistered(name, ",不能运行"));
    return std::nullopt;
}

void KEventSingleton::AddEvent(const std::string& name, ValueListener listener) {
    dicObjEvent[name].Add(std::move(listener));
}

void KEventSingleton::RemoveEvent(const std::string& name, const ValueListener& listener) {
    if (auto* chain = FindChain(dicObjEvent, name)) chain->Remove(listener);
}

// Unlike the events without a value, an unknown name is passed over silently here, and so it is on
// removal.
void KEventSingleton::RunEvent(const std::string& name, const Value& value) {
    if (const auto* chain = FindChain(dicObjEvent, name)) chain->Raise(value);
}

// The prefix keeps these names apart from those of the player's properties, which have their own.
std::string KEventSingleton::TranEventName(eBattleState state) { return "dreamBattling" + EnumName(state); }

void KEventSingleton::ResEvent(eBattleState state, ValueListener listener) {
    Instance().AddEvent(TranEventName(state), std::move(listener));
}

void KEventSingleton::RunEvent(eBattleState state, const Value& info) {
    Instance().RunEvent(TranEventName(state), info);
}

std::string KEventSingleton::TranEventName(ePlayerProperty property) { return "playerProper" + EnumName(property); }

void KEventSingleton::ResEvent(ePlayerProperty property, Action<> listener) {
    Instance().AddEvent(TranEventName(property), std::move(listener));
}

void KEventSingleton::RemoveEvent(ePlayerProperty property, const Action<>& listener) {
    Instance().RemoveEvent(TranEventName(property), listener);
}

void KEventSingleton::RunEvent(ePlayerProperty property) { Instance().RunEvent(TranEventName(property)); }

// Adds up both tables; a listener registered under two names counts twice.
int KEventSingleton::CountListeners() const {
    int count = 0;
    for (const auto& [name, listeners] : dicNoParEvent) count += listeners.Count();
    for (const auto& [name, listeners] : dicObjEvent) count += listeners.Count();
    return count;
}

}  // namespace selvarn
