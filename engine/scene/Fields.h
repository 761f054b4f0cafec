#pragma once

#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/base/Asset.h"
#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "engine/scene/Node.h"

namespace selvarn {

class Bundle;

/// Where the names in a template's attributes are looked up. A missing node throws; a missing asset may give none.
class FieldContext {
public:
    virtual ~FieldContext() = default;

    virtual Shared<Asset> FindAsset(std::string_view name, const std::type_info& type) = 0;
    /// A node at or below the one whose component is being set, else elsewhere in the same template.
    virtual Ref<Node> FindNode(std::string_view name) = 0;
    /// The bundle that the template came from, if any.
    virtual Shared<Bundle> GetBundle() const { return nullptr; }
};

// How a field is read from an attribute's text; a text that does not fit throws. Another type becomes a field by
// getting an overload of its own, declared beside the type.

void ParseField(std::string_view text, bool& field, FieldContext& context);
void ParseField(std::string_view text, int& field, FieldContext& context);
void ParseField(std::string_view text, float& field, FieldContext& context);
void ParseField(std::string_view text, std::string& field, FieldContext& context);
/// "x y", or one number for both.
void ParseField(std::string_view text, Vec2& field, FieldContext& context);
void ParseField(std::string_view text, Color& field, FieldContext& context);

/// The member of that name, in any case.
int ParseEnumField(std::string_view text, const EnumTable& table);
/// The words between blanks.
std::vector<std::string_view> SplitFieldList(std::string_view text);

template <NamedEnum E>
void ParseField(std::string_view text, E& field, FieldContext&) {
    field = static_cast<E>(ParseEnumField(text, EnumTable::Of<E>()));
}

/// An asset by name; the empty text is none.
template <std::derived_from<Asset> T>
void ParseField(std::string_view text, Shared<T>& field, FieldContext& context) {
    field = text.empty() ? nullptr : context.FindAsset(text, typeid(T)).template As<T>();
}

/// A node by name, or the component of that class on it.
template <class T>
void ParseField(std::string_view text, Ref<T>& field, FieldContext& context) {
    if constexpr (std::same_as<T, Node>) {
        field = context.FindNode(text);
    } else {
        field = context.FindNode(text)->template GetComponent<T>();
        if (!field) throw Error("the node {} has no {}", text, TypeName(typeid(T)));
    }
}

template <class T>
void ParseField(std::string_view text, std::vector<T>& field, FieldContext& context) {
    field.clear();
    for (const std::string_view word : SplitFieldList(text)) ParseField(word, field.emplace_back(), context);
}

/// The declared fields of one component: what a template may set and what a clone copies.
///
///     void Lantern::DeclareFields(Fields& fields) {
///         Component::DeclareFields(fields);
///         fields.Add("glow", glow);
///     }
///
/// Fields are written directly, before the component wakes.
class Fields {
public:
    /// From each node and component of a cloned tree to its copy.
    using Copies = std::unordered_map<const Object*, Object*>;

    explicit Fields(Component& component) { component.DeclareFields(*this); }

    /// `name` must be a literal.
    template <class T>
    void Add(std::string_view name, T& field) {
        entries.push_back({name, &field,
                           [](void* to, std::string_view text, FieldContext& context) {
                               ParseField(text, *static_cast<T*>(to), context);
                           },
                           [](void* to, const void* from, const Copies& copies) {
                               Redirect(*static_cast<T*>(to) = *static_cast<const T*>(from), copies);
                           }});
    }

    bool Has(std::string_view name) const;
    /// Throws when there is no such field or the text does not fit it.
    void Set(std::string_view name, std::string_view text, FieldContext& context);

    /// Takes the values of another component of the same class. A `Ref` into the cloned tree follows it to the copy.
    void CopyFrom(const Fields& original, const Copies& copies);

private:
    struct Entry {
        std::string_view name;
        void* address;
        void (*parse)(void* to, std::string_view text, FieldContext& context);
        void (*copy)(void* to, const void* from, const Copies& copies);
    };

    template <class T>
    static void Redirect(T&, const Copies&) {}
    template <class T>
    static void Redirect(Ref<T>& field, const Copies& copies) {
        if (const auto copy = copies.find(field.Get()); copy != copies.end()) field = static_cast<T*>(copy->second);
    }
    template <class T>
    static void Redirect(std::vector<Ref<T>>& field, const Copies& copies) {
        for (Ref<T>& item : field) Redirect(item, copies);
    }

    std::vector<Entry> entries;
};

}  // namespace selvarn
