/*
 * Answers, from Clang's syntax tree alone, whether generated code could name, hold, describe,
 * create or copy a type. The questions about types split a type with PartsOf and ask again of each
 * part until none is left. Those about classes go through MemberCheck, which follows fields and
 * bases from class to class. BasesOf and Spell supply what DerivesFrom compares, and access to
 * protected names depends on that in turn. Types have to be canonical on entry, because the tests
 * on their kind would miss a record behind an alias.
 */
#include "tools/weaver/Types.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Lists.h"
#include "tools/weaver/Text.h"

namespace selvarn::weaver {
namespace {

/// Templates that can be copied and destroyed whatever their argument is.
constexpr std::string_view kPointerTemplates[] = {"Ref", "Shared", "Weak", "shared_ptr", "weak_ptr"};
// These count as handles, as the pointer templates do, but do not excuse an incomplete type in
// CanDescribe.
constexpr std::string_view kCallbackTemplates[] = {"Delegate", "Event", "function"};

bool IsTemplate(CXType type) { return type.kind == CXType_Record && clang_Type_getNumTemplateArguments(type) > 0; }

bool IsOneOf(CXType type, const auto& templateNames) {
    return Contains(templateNames, NameOf(clang_getTypeDeclaration(type)));
}

bool IsIndirect(CXType type) { return clang_getPointeeType(type).kind != CXType_Invalid; }

/// The types that this one is built from.
std::vector<CXType> PartsOf(CXType type) {
    // Clang answers with an invalid type where a question does not apply, so every question is
    // asked and the misfits are erased below.
    std::vector<CXType> parts{clang_getPointeeType(type), clang_getArrayElementType(type), clang_getResultType(type)};
    for (int i = 0; i < clang_getNumArgTypes(type); ++i) parts.push_back(clang_getArgType(type, i));
    // The count is -1 for a type that is no template specialization, which skips the loop. An
    // argument that is a number has no type: std::array<int, 4> yields int alone.
    for (int i = 0; i < clang_Type_getNumTemplateArguments(type); ++i) {
        parts.push_back(clang_Type_getTemplateArgumentAsType(type, i));
    }
    std::erase_if(parts, [](CXType part) { return part.kind == CXType_Invalid; });
    for (CXType& part : parts) part = clang_getCanonicalType(part);
    return parts;
}

// A specialization that was never instantiated has no definition of its own, so the template's
// definition is used instead. The result is null for a class that is only declared.
CXCursor DefinitionOf(CXType record) {
    CXCursor declaration = clang_getTypeDeclaration(record);
    if (IsTemplate(record)) declaration = clang_getSpecializedCursorTemplate(declaration);
    return clang_getCursorDefinition(declaration);
}

bool IsHandle(CXType type) {
    return IsTemplate(type) && (IsOneOf(type, kPointerTemplates) || IsOneOf(type, kCallbackTemplates));
}

// Calls CanDescribe for the parts, which calls back here for each. The recursion ends because a
// part is always a smaller type.
bool IsComplete(CXType type) {
    return (type.kind != CXType_Record || !clang_Cursor_isNull(DefinitionOf(type))) && CanDescribe(type);
}

bool IsWithin(CXCursor inner, CXCursor outer) {
    for (; IsClass(inner); inner = ParentOf(inner)) {
        if (IsSame(inner, outer)) return true;
    }
    return false;
}

bool IsAccessible(CXCursor declaration, CXCursor context) {
    // Each enclosing class has to let the name through: it is public there, the context lies
    // inside that class, or the name is protected and the context derives from that class.
    for (; IsClass(ParentOf(declaration)); declaration = ParentOf(declaration)) {
        const CXCursor owner = ParentOf(declaration);
        const bool isInherited = clang_getCXXAccessSpecifier(declaration) == CX_CXXProtected && IsClass(context) &&
                                 DerivesFrom(context, Spell(TypeOf(owner)));
        if (!IsPublic(declaration) && !IsWithin(context, owner) && !isInherited) return false;
    }
    // A class that is local to a function has no name outside it.
    const CXCursor scope = ParentOf(declaration);
    return scope.kind != CXCursor_FunctionDecl && !IsMemberFunction(scope);
}

/// Walks the fields and the bases of a class, and theirs.
class MemberCheck {
public:
    enum Operation { Create, Copy };

    explicit MemberCheck(Operation operation) : operation(operation) {}

    bool AllowsClass(CXCursor definition) {
        // A class met again is either still being walked or has already passed, since a single
        // refusal ends the whole walk. This also stops the recursion for a class that holds a
        // vector of itself.
        if (std::ranges::any_of(seen, [&](CXCursor other) { return IsSame(other, definition); })) return true;
        seen.push_back(definition);

        const std::vector<CXCursor> members = ChildrenOf(definition);
        // A copy constructor with its own body decides for itself what to do with the fields, so
        // they are not examined.
        if (std::ranges::any_of(members, [this](CXCursor member) { return IsWrittenByHand(member); })) return true;
        return std::ranges::all_of(members, [this](CXCursor member) {
            const bool isHeld = member.kind == CXCursor_FieldDecl || member.kind == CXCursor_CXXBaseSpecifier;
            return !isHeld || Allows(TypeOf(member));
        });
    }

private:
    bool IsWrittenByHand(CXCursor member) const {
        return operation == Copy && member.kind == CXCursor_Constructor &&
               clang_CXXConstructor_isCopyConstructor(member) && !clang_CXXMethod_isDefaulted(member) &&
               !clang_CXXMethod_isDeleted(member);
    }

    bool Allows(CXType type) {
        if (IsIndirect(type) || IsHandle(type)) return true;
        if (IsTemplate(type)) {
            // Destroying a unique_ptr needs the complete class that it points to, and copying one
            // is impossible.
            if (NameOf(clang_getTypeDeclaration(type)) == "unique_ptr") return operation == Create && IsComplete(type);
        } else if (type.kind == CXType_Record) {
            const CXCursor definition = DefinitionOf(type);
            if (clang_Cursor_isNull(definition)) return false;
            if (operation == Copy && ForbidsCopying(definition)) return false;
            // Classes from outside the project are not searched for fields.
            return !IsInProject(definition) || AllowsClass(definition);
        }
        // Other templates stand or fall with their arguments: a vector of unique_ptr can be
        // created but not copied. A built-in type has no parts and passes.
        return std::ranges::all_of(PartsOf(type), [this](CXType part) { return Allows(part); });
    }

    static bool ForbidsCopying(CXCursor definition) {
        bool declaresMove = false;
        for (const CXCursor member : ChildrenOf(definition)) {
            if (clang_CXXConstructor_isCopyConstructor(member)) {
                // A declared copy constructor settles the matter, even after a move was seen.
                // Without one, a declared move makes the compiler delete the implicit copy.
                return clang_CXXMethod_isDeleted(member) || !IsPublic(member);
            }
            declaresMove |=
                clang_CXXConstructor_isMoveConstructor(member) || clang_CXXMethod_isMoveAssignmentOperator(member);
        }
        return declaresMove;
    }

    Operation operation;
    std::vector<CXCursor> seen;
};

/// Clang leaves the suffix off a template argument that is too large to go without one.
std::string MarkHugeNumbers(std::string spelling) {
    // The largest signed 64-bit number, 9223372036854775807, has 19 digits, so no shorter one
    // needs the suffix. Mask<18446744073709551615> becomes Mask<18446744073709551615U>.
    constexpr std::size_t kHugeDigits = 19;
    std::size_t digits = 0;
    for (std::size_t i = 0; i < spelling.size(); ++i) {
        if (digits >= kHugeDigits && (spelling[i] == ',' || spelling[i] == '>')) spelling.insert(i, "U");
        digits = std::isdigit(static_cast<unsigned char>(spelling[i])) ? digits + 1 : 0;
    }
    return spelling;
}

}  // namespace

std::string Spell(CXType type) {
    return MarkHugeNumbers(Replace(Take(clang_getTypeSpelling(type)), "(anonymous namespace)::", ""));
}

bool CanName(CXType type, CXCursor context) {
    if (type.kind == CXType_Record || type.kind == CXType_Enum) {
        const CXCursor declaration = clang_getTypeDeclaration(type);
        if (clang_Cursor_isAnonymous(declaration) || !IsAccessible(declaration, context)) return false;
    }
    if (type.kind == CXType_Auto || type.kind == CXType_Unexposed) return false;
    return std::ranges::all_of(PartsOf(type), [&](CXType part) { return CanName(part, context); });
}

// More lenient than CanDescribe for callbacks: a std::function<void(Item)> can be held while Item
// is only declared, but not described.
bool CanHoldValue(CXType type) { return IsIndirect(type) || IsHandle(type) || IsComplete(type); }

bool CanDescribe(CXType type) {
    // Behind a pointer the class itself may be incomplete, but its template arguments are still
    // examined: Item* passes with Item only declared, std::vector<Item>* does not.
    const bool onlyPoints = IsIndirect(type) || (IsTemplate(type) && IsOneOf(type, kPointerTemplates));
    return std::ranges::all_of(PartsOf(type), onlyPoints ? &CanDescribe : &IsComplete);
}

bool CanCreate(CXCursor definition) {
    for (const CXCursor destructor : ChildrenOf(definition, CXCursor_Destructor)) {
        if (!IsPublic(destructor) || clang_CXXMethod_isDeleted(destructor)) return false;
    }
    return !clang_CXXRecord_isAbstract(definition) && MemberCheck(MemberCheck::Create).AllowsClass(definition);
}

bool CanCopy(CXCursor definition) {
    // Each operation needs a fresh MemberCheck, or classes seen while checking creation would pass
    // as copyable.
    return CanCreate(definition) && MemberCheck(MemberCheck::Copy).AllowsClass(definition);
}

CXCursor DefinitionOfBase(CXCursor specifier) { return DefinitionOf(TypeOf(specifier)); }

std::vector<CXType> BasesOf(CXCursor definition) {
    std::vector<CXType> bases;
    for (const CXCursor specifier : ChildrenOf(definition, CXCursor_CXXBaseSpecifier)) {
        const CXType base = TypeOf(specifier);
        const CXCursor declared = DefinitionOf(base);
        if (!IsPublic(specifier) || !IsInProject(declared)) continue;
        const bool isTemplate = declared.kind == CXCursor_ClassTemplate;
        // A template base is replaced by its own bases: if Door derives from Tagged<Door>, and the
        // template Tagged from Entity, Door's nearest base is Entity.
        for (const CXType nearest : isTemplate ? BasesOf(declared) : std::vector{base}) {
            bases.push_back(nearest);
        }
    }
    return bases;
}

// The spelling has to come from Spell to match. The class itself is not compared, and a base that
// is not public hides whatever lies behind it.
bool DerivesFrom(CXCursor definition, std::string_view baseSpelling) {
    return std::ranges::any_of(BasesOf(definition), [&](CXType base) {
        return Spell(base) == baseSpelling || DerivesFrom(DefinitionOf(base), baseSpelling);
    });
}

}  // namespace selvarn::weaver
