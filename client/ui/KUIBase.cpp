/*
 * Gives widgets their parts by name and connects them to buttons, events and server messages.
 * Lookups search below the widget's node; a required node that is missing is reported through
 * `OnMiss`, an optional one is not. Lookups queued with `FindLater` wait for `Awake`. The miss
 * listeners and the way to the server are shared by all widgets through `AppState`.
 */
#include "client/ui/KUIBase.h"

#include "client/core/KEventSingleton.h"
#include "client/ui/KButton.h"
#include "client/ui/KExtend.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/input/EventTrigger.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"
#include "engine/widgets/InputField.h"

namespace selvarn {
namespace {

// A type of its own, because `AppState` is asked for its content by type.
struct MissListeners {
    Event<const std::string&> event;
};

// Set by `HearServerThrough` and used by `Hear`, so this code needs no knowledge of the network
// classes.
struct ServerEar {
    Action<const char*, Action<const Json&>> listen;
};

// Keeps the button's own type for the caller, while the listener functions take any `Button`. A
// button that was not found is passed on as null, without a listener.
template <class T>
Ref<T> Bind(Ref<T> button, void (*addListener)(const Ref<Button>&, Action<>), Action<> action) {
    if (button) addListener(button, std::move(action));
    return button;
}

}  // namespace

Ref<Node> KUIBase::GetGo(std::string_view name) const {
    Ref<Node> found = GetOptionalGo(name);
    if (!found) ReportMiss(name, typeid(Node));
    return found;
}

Ref<Node> KUIBase::GetTra(std::string_view name) const { return GetGo(name); }

Ref<Image> KUIBase::GetImg(std::string_view name) const { return GetGo<Image>(name); }

Ref<Text> KUIBase::GetTex(std::string_view name) const { return GetGo<Text>(name); }

Ref<InputField> KUIBase::GetInput(std::string_view name) const { return GetGo<InputField>(name); }

Ref<Node> KUIBase::GetOptionalGo(std::string_view name) const { return GetNode()->FindRecursive(name); }

// The quiet search comes first, so an absent node gives null without a report. A node that is
// there goes through `GetTex` like a required one.
Ref<Text> KUIBase::GetOptionalTex(std::string_view name) const { return GetOptionalGo(name) ? GetTex(name) : nullptr; }

Ref<Button> KUIBase::InitOptionalBtn(std::string_view name, Action<> action) const {
    return GetOptionalGo(name) ? InitBtnHaveSound(name, std::move(action)) : nullptr;
}

Ref<Button> KUIBase::InitBtnHaveSound(std::string_view name, Action<> action) const {
    return Bind(GetGo<Button>(name), &KExtend::AddEventOnBtnHaveSound, std::move(action));
}

Ref<Button> KUIBase::InitBtnNoSound(std::string_view name, Action<> action) const {
    return Bind(GetGo<Button>(name), &KExtend::AddEventOnBtnNoSound, std::move(action));
}

Ref<KButton> KUIBase::InitKBtnHaveSound(std::string_view name, Action<> action) const {
    return Bind(GetGo<KButton>(name), &KExtend::AddEventOnBtnHaveSound, std::move(action));
}

Ref<KButton> KUIBase::InitKBtnNoSound(std::string_view name, Action<> action) const {
    return Bind(GetGo<KButton>(name), &KExtend::AddEventOnBtnNoSound, std::move(action));
}

void KUIBase::Hear(const char* message, Action<const Json&> handler) const {
    AppState<ServerEar>::Get().listen(message, std::move(handler));
}

// Has to run before the first `Hear`, which hands its handler to the function set at that moment
// and keeps nothing for a later one. A second call replaces the first.
void KUIBase::HearServerThrough(Action<const char*, Action<const Json&>> listen) {
    AppState<ServerEar>::Get().listen = std::move(listen);
}

void KUIBase::HearEvent(const char* event, Action<> handler) const {
    KEventSingleton::Instance().AddEvent(event, std::move(handler));
}

void KUIBase::HearEvent(const char* event, Action<const Value&> handler) const {
    KEventSingleton::Instance().AddEvent(event, std::move(handler));
}

void KUIBase::AddEventOnTrigger(const Ref<EventTrigger>& trigger, EventTriggerType eventType,
                                Action<const PointerEvent&> callback) {
    if (trigger) trigger->AddEntry(eventType, std::move(callback));
}

Event<const std::string&>& KUIBase::OnMiss() { return AppState<MissListeners>::Get().event; }

// Fills the `Child` members, in the order in which they were queued. The list is emptied before
// the lookups run, so a second call does not repeat them. An override must call this one, or those
// members stay empty.
void KUIBase::Awake() {
    for (const auto& find : std::exchange(parts, {})) find();
}

// A `Child` is constructed together with its widget, too early to search the node, so it leaves
// its lookup here.
void KUIBase::FindLater(std::function<void()> find) { parts.push_back(std::move(find)); }

void KUIBase::ReportMiss(std::string_view name, const std::type_info& type) const {
    // Spares building the message when nobody listens.
    if (OnMiss().IsEmpty()) return;
    OnMiss().Raise(fmt::format("{} has no {} named {}", GetNode()->GetPath(), TypeName(type), name));
}

}  // namespace selvarn
