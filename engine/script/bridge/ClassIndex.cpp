/*
 * Joins the registered bindings into classes and finds these by name, by C++ identity or by script
 * type. The constructor fills the maps, `AddParts` links divided classes, and `FindMembers`
 * gathers overloads and remembers them, so parts have to be added before their names are looked
 * up. Classes point to one another, which works because the maps keep their elements in place as
 * they grow.
 */
#include "engine/script/bridge/ClassIndex.h"

#include "engine/script/Woven.h"

namespace selvarn::bridge {
namespace {

// Lets `definition` be followed without a check for null.
constexpr ScriptBinding kNoDefinition;

std::span<const ScriptBase> BasesOf(const BoundClass& derived) {
    return {derived.definition->bases, static_cast<std::size_t>(derived.definition->baseCount)};
}

/// Those that the class itself declares.
std::vector<BoundMember> MembersOf(const BoundClass& declaring) {
    std::vector<BoundMember> members;
    for (const ScriptBinding* binding : declaring.bindings) {
        for (int i = 0; i < binding->memberCount; ++i) members.push_back({binding, &binding->members[i]});
    }
    return members;
}

bool IsCalled(const ScriptMember& member, std::string_view key) {
    const std::string_view name = member.name;
    // With the signature "(int)", the keys "Move" and "Move(int)" both match a member `Move`, but
    // "Moved" does not, as "d" is not its signature.
    return key.starts_with(name) && (key.size() == name.size() || key.substr(name.size()) == member.signature);
}

}  // namespace

std::string BoundMember::GetName() const {
    return *binding->name ? fmt::format("{}.{}", binding->name, member->name) : member->name;
}

const void* BoundMember::Use(ScriptCall call) const {
    // The index comes from the distance between pointers, so `member` has to lie in the array of
    // this very binding.
    call.member = static_cast<int>(member - binding->members);
    return binding->use(call);
}

ClassIndex::ClassIndex() {
    // Makes the project's namespace exist even if no binding names it.
    Add("");
    for (const ScriptBinding* binding : woven::GetBindings()) {
        BoundClass& bound = Add(binding->name);
        bound.bindings.push_back(binding);
        if (binding->type) {
            bound.type = binding->type;
            byType[binding->type] = &bound;
        }
        if (binding->identity) byIdentity[*binding->identity] = &bound;
        if (binding->box) enumerations.push_back(binding);
        // Several bindings may share a name. One with neither an identity nor a `box` adds members
        // but does not become the definition.
        if (binding->identity || binding->box) bound.definition = binding;
    }
}

void ClassIndex::AddParts(const std::string& whole, const std::vector<std::string>& parts) {
    // A build without slots has no classes either.
    if (byIdentity.empty()) return;
    const auto require = [this](const std::string& name) {
        BoundClass* found = Find(name);
        return found ? found : throw Error("scripts know no class {}", name);
    };
    for (const std::string& part : parts) {
        // An unknown name throws, and the pairs linked before it stay linked.
        require(whole)->parts.push_back(require(part));
        require(part)->wholes.push_back(require(whole));
    }
}

BoundClass& ClassIndex::Add(const std::string& name) {
    // A known name gives the existing class, so bindings of the same name meet in one entry.
    const auto [entry, isNew] = byName.try_emplace(name, BoundClass{.name = name, .definition = &kNoDefinition});
    BoundClass& added = entry->second;
    // A namespace may hold nothing but classes.
    if (const auto point = name.rfind('.'); isNew && point != std::string::npos) Add(name.substr(0, point));
    return added;
}

BoundClass* ClassIndex::Find(const std::string& name) {
    const auto found = byName.find(name);
    return found == byName.end() ? nullptr : &found->second;
}

BoundClass* ClassIndex::Find(const std::type_info& identity) {
    const auto found = byIdentity.find(identity);
    return found == byIdentity.end() ? nullptr : found->second;
}

BoundClass& ClassIndex::Of(const ScriptType& type) {
    // Refers to the entry in the map, which starts as null for a new type and is filled below, so
    // the next call finds the same class.
    BoundClass*& known = byType[&type];
    if (known) return *known;

    known = &unbound[&type];
    known->name = type.pointerType ? TypeName(*type.pointerType) : "value";
    // The name comes from the pointer type, so "Node*" becomes "Node".
    if (known->name.ends_with('*')) known->name.pop_back();
    known->type = &type;
    known->definition = &kNoDefinition;
    if (type.builtIn) known->bindings.push_back(type.builtIn);
    return *known;
}

const Overloads& ClassIndex::FindMembers(BoundClass& owner, std::string_view key) {
    // An empty answer is remembered too, so a name that does not exist is searched for only once.
    if (const auto known = owner.found.find(key); known != owner.found.end()) return known->second;

    Overloads overloads;
    for (const BoundMember& own : MembersOf(owner)) {
        if (IsCalled(*own.member, key)) overloads.push_back(own);
    }
    for (const ScriptBase& base : BasesOf(owner)) {
        for (const BoundMember& inherited : FindMembers(Of(*base.type), key)) {
            // The constructors of a base do not make a derived object.
            if (inherited.member->role != ScriptRole::Constructor) overloads.push_back(inherited);
        }
    }
    for (const BoundClass* part : owner.parts) {
        for (BoundMember member : MembersOf(*part)) {
            if (!IsCalled(*member.member, key) || member.member->role == ScriptRole::Constructor) continue;
            // To a name of the whole's own, a part can only add overloads.
            if (!overloads.empty() && (overloads.front().IsField() || member.IsField())) continue;
            member.whole = &owner;
            overloads.push_back(member);
        }
    }
    // References into this map stay valid as more names are added, which `PushMethod` relies on
    // when it stores the address.
    return owner.found.emplace(key, std::move(overloads)).first->second;
}

std::optional<BoundMember> ClassIndex::FindLink(const BoundClass& owner, const ScriptType& wanted) {
    for (const BoundMember& own : MembersOf(owner)) {
        const ScriptType* type = own.member->result.type;
        const bool isField = own.member->role == ScriptRole::Field;
        // A field whose type has a target, such as a `Ref<Node>`, matches by what it points to,
        // any other by its own type.
        if (isField && (type->getTarget ? type->element : type) == &wanted) return own;
    }
    for (const ScriptBase& base : BasesOf(owner)) {
        if (const auto inherited = FindLink(Of(*base.type), wanted)) return inherited;
    }
    return std::nullopt;
}

void* ClassIndex::Cast(const ScriptType& type, void* address, const ScriptType& wanted) {
    if (&type == &wanted) return address;
    for (const ScriptBase& base : BasesOf(Of(type))) {
        // Each step adjusts the address to the base. An `upcast` that gives null finds nothing,
        // and the search goes on with the next base.
        if (void* part = Cast(*base.type, base.upcast(address), wanted)) return part;
    }
    return nullptr;
}

Object* ClassIndex::AsObject(const ScriptType& type, void* address) {
    return static_cast<Object*>(Cast(type, address, ScriptTypeOf<Object>::kType));
}

bool ClassIndex::CanStore(const ScriptType& type) {
    switch (type.kind) {
        case ScriptKind::TextView:
        case ScriptKind::CText:
        case ScriptKind::Span:
        case ScriptKind::Pointer:
        case ScriptKind::Unique:
            return false;
        case ScriptKind::Optional:
        case ScriptKind::Pair:
        case ScriptKind::List:
        case ScriptKind::Map:
            // The contents have to be storable as well: a list of views is not, even if it can be
            // created and filled.
            return type.create && type.insert && CanStore(*type.element) && (!type.key || CanStore(*type.key));
        case ScriptKind::Class:
            // `WithCopying` sets `assign` only for classes that can be both copied and
            // move-assigned.
            return Of(type).definition->assign != nullptr;
        default:
            return true;
    }
}

}  // namespace selvarn::bridge
