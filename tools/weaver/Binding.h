#pragma once

#include <cstdint>
#include <string>
#include <vector>

// What the weaver has found out, free of libclang. It mirrors engine/script/ScriptType.h.

namespace selvarn::weaver {

/// A parameter, a result or a field.
struct TypeUse {
    enum class Passing { Void, Value, Read, Write };

    Passing passing = Passing::Void;
    /// Without reference and const.
    std::string spelling;
    /// Scripts cannot look into it, because something that it holds is incomplete.
    bool isOpaque = false;
    /// Passed in a register, from where taking its address would force it into memory.
    bool isSmall = false;
};

struct Member {
    enum class Role { Method, ConstMethod, Function, Constructor, Field, StaticField };

    Role role = Role::Function;
    /// As code refers to it.
    std::string name;
    std::string signature;
    std::vector<TypeUse> parameters;
    TypeUse result;
    /// The fewest arguments that it can be called with.
    int requiredCount = 0;
    bool isCallable = true;
    /// It is virtual and has a body, so there are two ways to call it.
    bool isOverridable = false;
    /// A constructor that the compiler writes, if it can.
    bool isImplicit = false;
    /// The expression that names its slot, if it has one.
    std::string slot;
};

struct Binding {
    enum class Kind { Class, Namespace, Enumeration };
    struct Constant {
        std::string name;
        std::int64_t value;
    };

    Kind kind = Kind::Class;
    std::string scriptName;
    std::string spelling;
    std::vector<Member> members;
    std::vector<Constant> constants;

    /// It is made from the definition of the class, and so knows what follows.
    bool isDefinition = false;
    bool isCopyable = false;
    std::vector<std::string> bases;
};

}  // namespace selvarn::weaver
