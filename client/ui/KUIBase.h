#pragma once

#include <functional>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/lifetime/Event.h"
#include "engine/scene/Node.h"

namespace selvarn {

class Button;
class EventTrigger;
class Image;
class InputField;
class Json;
class KButton;
class Text;
class Value;
enum class EventTriggerType;
struct PointerEvent;

/// The base of every widget and panel: finds the nodes of its template by name and binds its buttons.
///
/// A name is looked up as `Node::FindRecursive` does, from the widget's own node, and may be a path. A miss gives an
/// empty handle and binds nothing.
class KUIBase : public Component {
public:
    Ref<Node> GetGo(std::string_view name) const;
    template <class T>
    Ref<T> GetGo(std::string_view name) const {
        const Ref<Node> found = GetGo(name);
        if (!found) return {};
        const Ref<T> component = found->GetComponent<T>();
        if (!component) ReportMiss(name, typeid(T));
        return component;
    }
    /// The same as `GetGo`: a node is its own transform.
    Ref<Node> GetTra(std::string_view name) const;
    Ref<Image> GetImg(std::string_view name) const;
    Ref<Text> GetTex(std::string_view name) const;
    Ref<InputField> GetInput(std::string_view name) const;

    // For what only some of the widget's templates have.
    Ref<Node> GetOptionalGo(std::string_view name) const;
    Ref<Text> GetOptionalTex(std::string_view name) const;
    Ref<Button> InitOptionalBtn(std::string_view name, Action<> action) const;

    // Each adds one more click listener, and gives the button.
    Ref<Button> InitBtnHaveSound(std::string_view name, Action<> action) const;
    Ref<Button> InitBtnNoSound(std::string_view name, Action<> action) const;
    Ref<KButton> InitKBtnHaveSound(std::string_view name, Action<> action) const;
    Ref<KButton> InitKBtnNoSound(std::string_view name, Action<> action) const;

    // Each listens for as long as the widget exists, shown or not.

    void Hear(const char* message, Action<const Json&> handler) const;
    /// The application says how to listen to the server.
    static void HearServerThrough(Action<const char*, Action<const Json&>> listen);
    void HearEvent(const char* event, Action<> handler) const;
    void HearEvent(const char* event, Action<const Value&> handler) const;

    /// Does nothing without a trigger.
    static void AddEventOnTrigger(const Ref<EventTrigger>& trigger, EventTriggerType eventType,
                                  Action<const PointerEvent&> callback);

    /// Raised with a description whenever a finder misses. The game does not listen; the check of the templates does.
    static Event<const std::string&>& OnMiss();

protected:
    /// Finds the widget's parts.
    void Awake() override;

private:
    template <class T>
    friend class Child;

    void FindLater(std::function<void()> find);
    void ReportMiss(std::string_view name, const std::type_info& type) const;

    std::vector<std::function<void()>> parts;
};

}  // namespace selvarn
