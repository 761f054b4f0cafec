#include "tools/weaver/Describe.h"

#include <algorithm>
#include <cctype>
#include <filesystem>

#include "tools/weaver/Text.h"
#include "tools/weaver/Types.h"

namespace selvarn::weaver {
namespace {

using Passing = TypeUse::Passing;
using Role = Member::Role;

CXType Bare(CXType type) {
    return clang_getCanonicalType(clang_getUnqualifiedType(clang_getNonReferenceType(clang_getCanonicalType(type))));
}

CXType ResultOf(CXCursor function) { return clang_getCanonicalType(clang_getResultType(TypeOf(function))); }

std::vector<CXType> ParametersOf(CXCursor function) {
    std::vector<CXType> parameters;
    const CXType type = TypeOf(function);
    for (int i = 0; i < clang_getNumArgTypes(type); ++i) parameters.push_back(clang_getArgType(type, i));
    return parameters;
}

TypeUse UseByReference(CXType referred) {
    return {.passing = clang_isConstQualifiedType(referred) ? Passing::Read : Passing::Write,
            .spelling = Spell(Bare(referred)),
            .isOpaque = !CanDescribe(Bare(referred))};
}

TypeUse Use(CXType type) {
    if (type.kind == CXType_Void) return {};
    if (type.kind == CXType_LValueReference) return UseByReference(clang_getNonReferenceType(type));

    const std::string spelling = Spell(Bare(type));
    const bool isSmallClass = spelling.starts_with("glm::vec<") || spelling.starts_with("std::basic_string_view<");
    return {.passing = Passing::Value,
            .spelling = spelling,
            .isOpaque = !CanDescribe(Bare(type)),
            .isSmall = Bare(type).kind != CXType_Record || isSmallClass};
}

std::string FindObstacleInType(CXType type, CXCursor context) {
    if (!CanName(type, context)) return "it uses a type that generated code cannot name";
    if (Bare(type).kind == CXType_FunctionProto) return "it uses a reference to a function";
    if (type.kind != CXType_LValueReference && !CanHoldValue(Bare(type)))
        return "it passes an incomplete type by value";
    return {};
}

/// The parameter types as their author wrote them, without const and references.
std::string SignatureOf(CXCursor function) {
    const CXCursor declaration = clang_getCanonicalCursor(function);
    std::string signature;
    for (int i = 0; i < clang_Cursor_getNumArguments(declaration); ++i) {
        const CXType written = clang_getCursorType(clang_Cursor_getArgument(declaration, i));
        std::string label = Take(clang_getTypeSpelling(clang_getNonReferenceType(written)));
        if (label.starts_with("const ")) label.erase(0, std::string_view("const ").size());
        signature += (i > 0 ? ", " : "") + Replace(Replace(label, "selvarn::", ""), " *", "*");
    }
    return "(" + signature + (clang_CXXMethod_isConst(function) ? ") const" : ")");
}

int CountWithoutDefaults(CXCursor function) {
    const CXCursor declaration = clang_getCanonicalCursor(function);
    int count = clang_Cursor_getNumArguments(declaration);
    if (IsMadeByMacro(declaration)) return count;
    while (count > 0 && SourceOf(clang_Cursor_getArgument(declaration, count - 1)).find('=') != std::string::npos) {
        --count;
    }
    return count;
}

/// Whether two parameters take the arguments of generated code equally well.
bool AreAlike(CXType a, CXType b) {
    const auto isByValue = [](CXType type) { return clang_equalTypes(Bare(type), type) != 0; };
    return clang_equalTypes(a, b) || (clang_equalTypes(Bare(a), Bare(b)) && (isByValue(a) || isByValue(b)));
}

/// Whether another overload would take the same `count` arguments.
bool IsAmbiguous(CXCursor function, int count) {
    const std::vector<CXType> own = ParametersOf(function);
    const std::string name = NameOf(function);
    const CXCursor scope = clang_getCursorLexicalParent(clang_getCanonicalCursor(function));
    return std::ranges::any_of(ChildrenOf(scope, function.kind), [&](CXCursor other) {
        if (NameOf(other) != name || IsSame(other, function)) return false;
        const std::vector<CXType> theirs = ParametersOf(other);
        return clang_CXXMethod_isConst(other) == clang_CXXMethod_isConst(function) && count <= std::ssize(theirs) &&
               count >= CountWithoutDefaults(other) &&
               std::equal(own.begin(), own.begin() + count, theirs.begin(), AreAlike);
    });
}

Role RoleOf(CXCursor function) {
    if (function.kind == CXCursor_Constructor) return Role::Constructor;
    if (function.kind == CXCursor_FunctionDecl || clang_CXXMethod_isStatic(function)) return Role::Function;
    return clang_CXXMethod_isConst(function) ? Role::ConstMethod : Role::Method;
}

/// A component is made by its node.
bool MayScriptsCreate(CXCursor definition) {
    constexpr std::string_view kComponent = "selvarn::Component";
    return Spell(TypeOf(definition)) != kComponent && !DerivesFrom(definition, kComponent) && CanCreate(definition);
}

bool HasImplicitConstructor(CXCursor definition) {
    const std::vector<CXCursor> constructors = ChildrenOf(definition, CXCursor_Constructor);
    return constructors.empty() || std::ranges::any_of(constructors, [](CXCursor constructor) {
               return clang_CXXConstructor_isDefaultConstructor(constructor) && IsPublic(constructor) &&
                      clang_CXXMethod_isDefaulted(constructor);
           });
}

bool CanUse(CXType type) { return FindObstacleInType(type, clang_getNullCursor()).empty(); }

/// What a method of a base such as `Singleton<T>` returns, where `derived` is the `T`.
std::optional<TypeUse> UseInDerived(CXType result, const std::string& derived) {
    const std::string spelling = Spell(result);
    if (spelling == "type-parameter-0-0 &") return TypeUse{Passing::Write, derived};
    if (spelling == "Shared<type-parameter-0-0>") return TypeUse{Passing::Value, "selvarn::Shared<" + derived + ">"};
    return CanUse(result) ? std::optional(Use(result)) : std::nullopt;
}

/// The static methods that a class gets from a base such as `Singleton<T>`, unless it hides them. A template is not
/// woven, so it declares the slot of a method `Instance` itself, as a public static `instanceSlot`.
void AddStaticsOfTemplate(CXCursor base, CXCursor definition, Binding& binding) {
    // It may have such a base itself.
    for (const CXCursor specifier : ChildrenOf(base, CXCursor_CXXBaseSpecifier)) {
        const CXCursor next = DefinitionOfBase(specifier);
        if (next.kind == CXCursor_ClassTemplate && IsInProject(next)) AddStaticsOfTemplate(next, definition, binding);
    }

    const std::vector<CXCursor> variables = ChildrenOf(base, CXCursor_VarDecl);
    const std::vector<CXCursor> own = ChildrenOf(definition, CXCursor_CXXMethod);
    for (const CXCursor method : ChildrenOf(base, CXCursor_CXXMethod)) {
        if (!IsPublic(method) || !clang_CXXMethod_isStatic(method) ||
            std::ranges::count(own, NameOf(method), NameOf) > 0 || !std::ranges::all_of(ParametersOf(method), CanUse))
            continue;
        const std::optional<TypeUse> result = UseInDerived(ResultOf(method), binding.spelling);
        if (!result) continue;

        Member member = DescribeFunction(method, clang_getNullCursor());
        member.result = *result;
        std::string slot = member.name + "Slot";
        slot.front() = static_cast<char>(std::tolower(slot.front()));
        if (std::ranges::count(variables, slot, NameOf) > 0) member.slot = binding.spelling + "::" + slot;
        binding.members.push_back(member);
    }
}

void AddConstants(CXCursor enumeration, Binding& binding) {
    const CXTypeKind underlying = clang_getCanonicalType(clang_getEnumDeclIntegerType(enumeration)).kind;
    const bool isUnsigned = underlying >= CXType_Bool && underlying <= CXType_UInt128;
    for (const CXCursor constant : ChildrenOf(enumeration, CXCursor_EnumConstantDecl)) {
        const auto value = isUnsigned ? static_cast<std::int64_t>(clang_getEnumConstantDeclUnsignedValue(constant))
                                      : clang_getEnumConstantDeclValue(constant);
        binding.constants.push_back({NameOf(constant), value});
    }
}

bool IsOwnTemplateArgument(CXCursor definition, CXCursor baseSpecifier) {
    const CXType argument = clang_Type_getTemplateArgumentAsType(TypeOf(baseSpecifier), 0);
    return clang_equalTypes(clang_getCanonicalType(argument), TypeOf(definition));
}

}  // namespace

std::string ScriptNameOf(CXCursor scope) {
    const CXCursor parent = ParentOf(scope);
    if (!clang_isDeclaration(parent.kind)) return {};

    std::string name = NameOf(scope);
    std::string outer = ScriptNameOf(parent);
    if (scope.kind == CXCursor_Namespace && name.empty()) return outer;
    if (parent.kind == CXCursor_Namespace && NameOf(parent).empty()) {
        name += "@" + std::filesystem::path(Take(clang_getFileName(Place(scope).file))).stem().string();
    }
    return outer.empty() ? name : outer + "." + name;
}

std::string DisplayNameOf(CXCursor function) {
    const std::string scope = Replace(ScriptNameOf(ParentOf(function)), ".", "::");
    return (scope.empty() ? "" : scope + "::") + Take(clang_getCursorDisplayName(function));
}

bool IsBindableDefinition(CXCursor cursor) {
    return (IsClass(cursor) || cursor.kind == CXCursor_EnumDecl) && clang_isCursorDefinition(cursor) &&
           IsInProject(cursor) && !clang_Cursor_isAnonymous(cursor) &&
           clang_Cursor_isNull(clang_getSpecializedCursorTemplate(cursor));
}

Binding StartBinding(CXCursor scope) {
    const std::string name = ScriptNameOf(scope);
    if (IsClass(scope)) return {.scriptName = name, .spelling = Spell(TypeOf(scope))};
    return {Binding::Kind::Namespace, name, name.empty() ? "selvarn" : "selvarn::" + Replace(name, ".", "::")};
}

void DescribeClass(CXCursor definition, CXCursor context, Binding& binding) {
    binding.isDefinition = true;
    for (const CXType base : BasesOf(definition)) {
        if (CanName(base, context)) binding.bases.push_back(Spell(base));
    }
    // Scripts see an interface as the object behind it, which is found as if it were a base.
    if (clang_CXXRecord_isAbstract(definition) && !DerivesFrom(definition, "selvarn::Object")) {
        binding.bases.emplace_back("selvarn::Object");
    }

    bool hasFields = false;
    for (const CXCursor child : ChildrenOf(definition)) {
        hasFields |= child.kind == CXCursor_FieldDecl || child.kind == CXCursor_CXXBaseSpecifier;
        if (!IsPublic(child)) continue;
        if (const auto field = DescribeField(child, context)) binding.members.push_back(*field);
        if (child.kind == CXCursor_EnumDecl && !clang_EnumDecl_isScoped(child)) AddConstants(child, binding);
        if (child.kind == CXCursor_CXXBaseSpecifier && IsOwnTemplateArgument(definition, child) &&
            IsInProject(DefinitionOfBase(child))) {
            AddStaticsOfTemplate(DefinitionOfBase(child), definition, binding);
        }
    }

    if (!hasFields || !MayScriptsCreate(definition)) return;
    // An object is held by a handle, and copying for every row and record would double the cost of their bindings.
    binding.isCopyable = !DerivesFrom(definition, "selvarn::Object") && CanCopy(definition);
    if (HasImplicitConstructor(definition)) {
        binding.members.push_back({.role = Role::Constructor,
                                   .signature = "()",
                                   .result = {Passing::Value, binding.spelling},
                                   .isImplicit = true});
    }
}

Binding DescribeEnumeration(CXCursor definition) {
    Binding binding{Binding::Kind::Enumeration, ScriptNameOf(definition), Spell(TypeOf(definition))};
    AddConstants(definition, binding);
    return binding;
}

std::string FindObstacle(CXCursor function, CXCursor context) {
    if (function.kind == CXCursor_Destructor) return "it is a destructor";
    if (clang_Cursor_isVariadic(function)) return "it takes C-style variable arguments";
    if (HasSpecifier(function, "consteval")) return "it runs at compile time";
    if (clang_Type_getCXXRefQualifier(TypeOf(function)) == CXRefQualifier_RValue ||
        ResultOf(function).kind == CXType_RValueReference) {
        return "it works on a temporary object";
    }
    if (NameOf(function).starts_with("operator new") || NameOf(function).starts_with("operator delete")) {
        return "it manages memory";
    }

    std::vector<CXType> types = ParametersOf(function);
    types.push_back(ResultOf(function));
    for (const CXType type : types) {
        if (std::string obstacle = FindObstacleInType(type, context); !obstacle.empty()) return obstacle;
    }
    return {};
}

Member DescribeFunction(CXCursor function, CXCursor context) {
    Member member{.role = RoleOf(function), .name = NameOf(function), .signature = SignatureOf(function)};
    if (function.kind == CXCursor_ConversionFunction) member.name = "operator " + Spell(ResultOf(function));
    for (const CXType parameter : ParametersOf(function)) member.parameters.push_back(Use(parameter));
    member.result = Use(ResultOf(function));
    member.isOverridable = clang_CXXMethod_isVirtual(function) && !clang_CXXMethod_isPureVirtual(function);

    member.requiredCount = static_cast<int>(member.parameters.size());
    member.isCallable = !IsAmbiguous(function, member.requiredCount) && (IsPublic(function) || IsClass(context));
    const int fewest = CountWithoutDefaults(function);
    while (member.requiredCount > fewest && !IsAmbiguous(function, member.requiredCount - 1)) --member.requiredCount;

    if (member.role == Role::Constructor) {
        member.isCallable = member.isCallable && IsPublic(function) && MayScriptsCreate(ParentOf(function));
        if (member.isCallable) member.result = {Passing::Value, Spell(TypeOf(ParentOf(function)))};
    }
    return member;
}

std::optional<Member> DescribeField(CXCursor cursor, CXCursor context) {
    if (cursor.kind != CXCursor_FieldDecl && cursor.kind != CXCursor_VarDecl) return std::nullopt;
    const CXType type = TypeOf(cursor);
    const bool isReference = type.kind == CXType_LValueReference || type.kind == CXType_RValueReference;
    if (isReference || clang_Cursor_isBitField(cursor) || type.kind == CXType_IncompleteArray ||
        !CanName(type, context)) {
        return std::nullopt;
    }

    const bool isStatic = cursor.kind == CXCursor_VarDecl;
    // A constant number need not have an address.
    const bool isCopied =
        isStatic && clang_isConstQualifiedType(type) && type.kind != CXType_Record && type.kind != CXType_ConstantArray;
    return Member{.role = isStatic ? Role::StaticField : Role::Field,
                  .name = NameOf(cursor),
                  .result = isCopied ? Use(type) : UseByReference(type)};
}

bool HasSpecifier(CXCursor function, std::string_view specifier) {
    const Place start(clang_getRangeStart(clang_getCursorExtent(function)));
    const std::string words = " " + std::string(SourceOf(function).substr(0, Place(function).offset - start.offset));
    return words.find(" " + std::string(specifier) + " ") != std::string::npos;
}

}  // namespace selvarn::weaver
