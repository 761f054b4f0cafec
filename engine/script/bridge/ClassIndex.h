#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/script/ScriptType.h"

namespace selvarn::bridge {

struct BoundClass;

/// A member with the binding that can use it.
struct BoundMember {
    const ScriptBinding* binding = nullptr;
    const ScriptMember* member = nullptr;
    /// The class on which scripts look for it, when a part of that has it.
    BoundClass* whole = nullptr;

    bool IsField() const { return member->role == ScriptRole::Field || member->role == ScriptRole::StaticField; }
    /// "Class.Member".
    std::string GetName() const;
    const void* Use(ScriptCall call) const;
};

/// The members of one name, those of a derived class before those of its bases.
using Overloads = std::vector<BoundMember>;

/// All that is known of one class, namespace or enumeration.
struct BoundClass {
    std::string name;
    const ScriptType* type = nullptr;
    /// The binding that has its bases and its copying, or its constants. An empty one if there is none.
    const ScriptBinding* definition = nullptr;
    std::vector<const ScriptBinding*> bindings;
    /// Those that it has been divided into, and those that it is a part of.
    std::vector<BoundClass*> parts;
    std::vector<BoundClass*> wholes;
    /// The names that have been asked for.
    std::map<std::string, Overloads, std::less<>> found;
};

/// Joins the bindings of the program into classes. What it hands out lives as long as it does.
class ClassIndex {
public:
    ClassIndex();
    void AddParts(const std::string& whole, const std::vector<std::string>& parts);

    /// The empty name is the project's namespace.
    BoundClass* Find(const std::string& name);
    BoundClass* Find(const std::type_info& identity);
    /// A type without a binding is a class without members.
    BoundClass& Of(const ScriptType& type);
    const std::vector<const ScriptBinding*>& GetEnumerations() const { return enumerations; }

    /// `key` is a name, or a name with the signature of one overload.
    const Overloads& FindMembers(BoundClass& owner, std::string_view key);
    /// The field that holds or points to a `wanted`.
    std::optional<BoundMember> FindLink(const BoundClass& owner, const ScriptType& wanted);

    /// The part of the object that is a `wanted`; null when it is not one.
    void* Cast(const ScriptType& type, void* address, const ScriptType& wanted);
    /// Null when it is not an `Object`.
    Object* AsObject(const ScriptType& type, void* address);

    /// Whether a value of the type can be made from a script's value, and then needs nothing else to stay valid.
    bool CanStore(const ScriptType& type);

private:
    BoundClass& Add(const std::string& name);

    std::unordered_map<std::string, BoundClass> byName;
    std::unordered_map<const ScriptType*, BoundClass> unbound;
    std::unordered_map<const ScriptType*, BoundClass*> byType;
    std::unordered_map<std::type_index, BoundClass*> byIdentity;
    std::vector<const ScriptBinding*> enumerations;
};

}  // namespace selvarn::bridge
