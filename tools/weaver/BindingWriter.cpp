/*
 * Writes the C++ source that makes a class, namespace or enumeration known to scripts.
 * WriteBinding hands the Binding to a Writer, whose WriteStruct joins type aliases, a `Use`
 * function that carries out calls and a `Describe` function that returns the tables. A member's
 * number ties the two together: its case in `Use` is its row in `members`. Types are collected
 * while the functions are written, so the aliases are made last although they stand first.
 */
#include "tools/weaver/BindingWriter.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/Lists.h"

namespace selvarn::weaver {
namespace {

using Passing = TypeUse::Passing;
using Role = Member::Role;

// Indexed by the value of Member::Role, so it must keep the order of that enumeration.
constexpr const char* kRoleNames[] = {"Method", "ConstMethod", "Function", "Constructor", "Field", "StaticField"};

/// Writes a struct with two functions: `Use`, one switch for all members, and `Describe`, which holds the tables.
class Writer {
public:
    explicit Writer(const Binding& binding) : binding(binding) {
        // A `using` alias cannot name a namespace, so a namespace is written out. Any other owner
        // is the first alias, Woven0T.
        owner = binding.kind == Binding::Kind::Namespace ? "::" + binding.spelling : Alias(binding.spelling);
    }

    std::string WriteStruct(const std::string& name) {
        const std::string use = WriteUse();
        const std::string describe = WriteDescribe();
        std::string aliases;
        for (std::size_t i = 0; i < types.size(); ++i) aliases += fmt::format("using Woven{}T = {};\n", i, types[i]);
        return fmt::format("struct {} {{\n{}{}{}}};\n", name, aliases, use, describe);
    }

private:
    // A spelling keeps its number, as the list only grows. An alias also makes a const in front
    // apply to the type as a whole: if Woven1T is char*, `const Woven1T*` points to a constant
    // pointer, which `const char**` would not.
    std::string Alias(const std::string& spelling) {
        if (!Contains(types, spelling)) types.push_back(spelling);
        return fmt::format("Woven{}T", std::ranges::find(types, spelling) - types.begin());
    }

    std::string WriteArguments(const Member& member, int count) {
        std::vector<std::string> arguments;
        for (int i = 0; i < count; ++i) {
            const TypeUse& parameter = member.parameters[i];
            const std::string type = Alias(parameter.spelling);
            const std::string value = fmt::format("*static_cast<{}{}*>(call.arguments[{}])",
                                                  parameter.passing == Passing::Read ? "const " : "", type, i);
            // A value is cast to an rvalue, so it may be moved out of the caller's storage. Read
            // and Write parameters refer to the argument itself.
            arguments.push_back(parameter.passing == Passing::Value ? fmt::format("static_cast<{}&&>({})", type, value)
                                                                    : value);
        }
        return fmt::format("({})", fmt::join(arguments, ", "));
    }

    /// The expression that calls the method with `count` arguments, or that names the field.
    std::string WriteExpression(const Member& member, int count) {
        const std::string self =
            fmt::format("static_cast<{}{}*>(call.self)->", member.role == Role::ConstMethod ? "const " : "", owner);
        if (member.role == Role::Field) return self + member.name;
        if (member.role == Role::StaticField) return owner + "::" + member.name;

        const std::string call = member.name + WriteArguments(member, count);
        if (member.role == Role::Function) return owner + "::" + call;
        // Naming the class before the method turns virtual dispatch off, so `call.direct` does not
        // reach an override. The outer brackets let WriteReturn put & in front.
        return member.isOverridable ? fmt::format("(call.direct ? {0}{1}::{2} : {0}{2})", self, owner, call)
                                    : self + call;
    }

    std::string WriteReturn(const Member& member, int count) {
        if (member.isImplicit) return fmt::format("return woven::CreateIfPossible<{}>();", owner);
        if (member.role == Role::Constructor)
            return fmt::format("return new {}{};", owner, WriteArguments(member, count));

        const std::string expression = WriteExpression(member, count);
        // `Use` returns a pointer whatever the result is. A void call is followed by a comma and
        // nullptr, a reference gives the address of what it refers to, and a value goes to the
        // heap, to be released by the Destroy that WriteMember enters.
        if (member.result.passing == Passing::Void) return fmt::format("return {}, nullptr;", expression);
        if (member.result.passing != Passing::Value) return fmt::format("return &{};", expression);
        return fmt::format("return new {}({});", Alias(member.result.spelling), expression);
    }

    std::string WriteUse() {
        if (binding.members.empty()) return {};
        std::string cases;
        for (std::size_t i = 0; i < binding.members.size(); ++i) {
            const Member& member = binding.members[i];
            // A member that cannot be called lands in the default, but its number is still used
            // up, so later cases keep in step with the table.
            if (!member.isCallable) continue;
            const int most = static_cast<int>(member.parameters.size());
            cases += fmt::format("case {}: ", i);
            // Default arguments apply only where the call is written with fewer arguments. With 1
            // required of 3, counts 1 and 2 get an `if` each, and the last return passes all 3.
            for (int count = member.requiredCount; count < most; ++count) {
                cases += fmt::format("if (call.count == {}) {{ {} }} ", count, WriteReturn(member, count));
            }
            cases += WriteReturn(member, most) + "\n";
        }
        return fmt::format(
            "[[gnu::cold]] static const void* Use(const ScriptCall& call) {{\n"
            "switch (call.member) {{\n{}default: return nullptr;\n}}\n}}\n",
            cases);
    }

    std::string WriteParameter(const TypeUse& use) {
        if (use.passing == Passing::Void) return "{}";
        const std::string type = Alias(use.spelling);
        const std::string passing = use.passing == Passing::Value  ? fmt::format("kScriptByValue<{}>", type)
                                    : use.passing == Passing::Read ? "ScriptPassing::Read"
                                                                   : "ScriptPassing::Write";
        return fmt::format("{{{}, {}}}", WriteType(type, use.isOpaque), passing);
    }

    static std::string WriteType(const std::string& alias, bool isOpaque = false) {
        return fmt::format("&{}<{}>::kType", isOpaque ? "ScriptOpaqueTypeOf" : "ScriptTypeOf", alias);
    }

    std::string WriteMember(const Member& member, std::size_t firstParameter) {
        const bool isReleased = member.result.passing == Passing::Value;
        return fmt::format(
            R"({{"{}", "{}", ScriptRole::{}, {}, {}, {}, {}, {}, {}, {}}})",
            member.role == Role::Constructor ? "new" : member.name, member.signature,
            kRoleNames[static_cast<int>(member.role)], member.isCallable, member.parameters.size(),
            member.requiredCount,
            member.parameters.empty() ? "nullptr" : fmt::format("&parameters[{}]", firstParameter),
            WriteParameter(member.result),
            isReleased ? fmt::format("&describe::Destroy<{}>", Alias(member.result.spelling)) : "nullptr",
            member.slot.empty() ? "nullptr" : "&" + member.slot);
    }

    static std::string WriteTable(std::string_view type, std::string_view name, const std::vector<std::string>& rows) {
        // C++ has no arrays of length zero, so an empty table is left out, and what would point to
        // it is left out or null.
        if (rows.empty()) return {};
        return fmt::format("static constexpr {} {}[] = {{\n{}}};\n", type, name, fmt::join(rows, ",\n"));
    }

    std::string WriteTables() {
        std::vector<std::string> parameters, members, bases, constants;
        for (const Member& member : binding.members) {
            // The size is read before the member's own parameters are added to the shared table.
            // Members with 2, 1 and 3 parameters begin at 0, 2 and 3.
            members.push_back(WriteMember(member, parameters.size()));
            for (const TypeUse& parameter : member.parameters) parameters.push_back(WriteParameter(parameter));
        }
        for (const std::string& base : binding.bases) {
            const std::string type = Alias(base);
            bases.push_back(fmt::format("{{{}, &woven::Upcast<{}, {}>}}", WriteType(type), owner, type));
        }
        for (const auto& [name, value] : binding.constants)
            constants.push_back(fmt::format(R"({{"{}", {}}})", name, value));
        // `members` points into `parameters`, so that table has to come first.
        return WriteTable("ScriptParameter", "parameters", parameters) +
               WriteTable("ScriptMember", "members", members) + WriteTable("ScriptBase", "bases", bases) +
               WriteTable("ScriptConstant", "constants", constants);
    }

    std::string WriteDescribe() {
        // Designated initialisers must follow the order in which ScriptBinding declares its
        // fields, so the order of these steps matters.
        std::string fields = fmt::format(R"(.name = "{}")", binding.scriptName);
        if (binding.kind == Binding::Kind::Class) fields += ", .type = " + WriteType(owner);
        if (!binding.members.empty()) {
            fields += fmt::format(", .members = members, .memberCount = {}, .use = &Use", binding.members.size());
        }
        // Both typeid and sizeof need a complete class, so a mere declaration gets neither.
        if (binding.isDefinition) fields += fmt::format(", .identity = &typeid({0}), .size = sizeof({0})", owner);
        if (!binding.bases.empty()) fields += fmt::format(", .bases = bases, .baseCount = {}", binding.bases.size());
        if (!binding.constants.empty()) {
            fields += fmt::format(", .constants = constants, .constantCount = {}", binding.constants.size());
        }
        if (binding.kind == Binding::Kind::Enumeration) {
            fields += fmt::format(", .box = &woven::Box<{0}>, .unbox = &woven::Unbox<{0}>", owner);
        }

        const std::string value = binding.isCopyable ? fmt::format("woven::WithCopying<{}>({{{}}})", owner, fields)
                                                     : fmt::format("{{{}}}", fields);
        // The tables are static locals, so the returned reference stays valid. It also lets the
        // struct stand inside a method, where a class can have no static data members.
        return fmt::format(
            "static const ScriptBinding& Describe() {{\n{}"
            "static constexpr ScriptBinding binding = {};\nreturn binding;\n}}\n",
            WriteTables(), value);
    }

    const Binding& binding;
    std::vector<std::string> types;
    /// How the generated code names the class or the namespace.
    std::string owner;
};

}  // namespace

std::string WriteBinding(const Binding& binding, const std::string& tag, Scope scope) {
    const std::string name = "Woven" + tag;
    const std::string code = Writer(binding).WriteStruct(name);
    // A struct inside a method cannot be named at namespace level. Taking the address of
    // kRegistered makes the compiler instantiate it for this struct.
    if (scope == Scope::Method) return fmt::format("{}static_cast<void>(&woven::kRegistered<{}>);\n", code, name);
    // Here Register runs when the constant is initialised. The names come from the tag, so it must
    // be unique within a translation unit: A gives WovenA and kWovenA.
    return fmt::format(
        "namespace selvarn {{ namespace {{\n{0}const bool k{1} = woven::Register({1}::Describe());\n}} }}\n", code,
        name);
}

std::string SpellInFull(const TypeUse& type) {
    if (type.passing == Passing::Void) return "void";
    if (type.passing == Passing::Value) return type.spelling;
    // With type_identity_t, const and & apply to the whole type: char* gives a reference to a
    // constant pointer, whereas `const char*&` would refer to a pointer to constant characters.
    return fmt::format("{}std::type_identity_t<{}>&", type.passing == Passing::Read ? "const " : "", type.spelling);
}

}  // namespace selvarn::weaver
