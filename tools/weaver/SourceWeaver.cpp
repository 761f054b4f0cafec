/*
 * Rewrites one source file so that scripts can replace or extend its functions, and writes the
 * bindings that make them known. The constructor first visits the syntax tree and sorts the
 * function definitions by owner, then weaves owner by owner, which collects edits, bindings and
 * report entries. Nothing touches the text until Finish applies the edits and puts the slots
 * before it and the file's bindings after it. All offsets therefore refer to the original text,
 * and Finish may run only once the constructor is done.
 */
#include "tools/weaver/SourceWeaver.h"

#include <algorithm>
#include <deque>

#include <fmt/format.h>

#include "tools/weaver/BindingWriter.h"
#include "tools/weaver/Body.h"
#include "tools/weaver/Describe.h"
#include "tools/weaver/Types.h"

namespace selvarn::weaver {
namespace {

// Puts `inserted` at `offset` of the original text, in place of the `removed` characters that
// start there.
struct Edit {
    unsigned offset;
    std::string inserted;
    unsigned removed = 0;
};

struct Definition {
    CXCursor function;
    Body body;
};

/// A class, a namespace or an enumeration that the file defines, or defines functions of.
struct Owner {
    CXCursor cursor;
    std::vector<Definition> definitions;
};

bool NeverReturns(CXCursor function) {
    // The first declaration is asked, because the language wants noreturn to be there if it is on
    // any. Comparing the end of the text also accepts a spelling with a prefix.
    const auto attributes = ChildrenOf(clang_getCanonicalCursor(function), CXCursor_UnexposedAttr);
    return std::ranges::any_of(attributes,
                               [](CXCursor attribute) { return SourceOf(attribute).ends_with("noreturn"); });
}

bool IsInTemplate(CXCursor function) {
    // Climbs through the enclosing classes up to the namespace. One scope on the way that is no
    // bindable class is enough for a yes.
    for (CXCursor scope = ParentOf(function); scope.kind != CXCursor_Namespace; scope = ParentOf(scope)) {
        if (!IsClass(scope) || !IsBindableDefinition(scope)) return true;
    }
    return !clang_Cursor_isNull(clang_getSpecializedCursorTemplate(function));
}

/// Why a function that generated code can call still cannot be replaced; empty when it can.
std::string FindObstacleToSlot(const Definition& definition) {
    const auto& [function, body] = definition;
    // Has to come first: VisitFunction gives such functions an empty Body, so the checks of its
    // form would say nothing about them.
    if (IsMadeByMacro(function)) return "a macro makes it";
    if (HasSpecifier(function, "constexpr")) return "it may run at compile time";
    if (NeverReturns(function)) return "it never returns";
    if (body.form == Body::Form::TryBlock) return "its body is a try block";
    if (body.form == Body::Form::Defaulted) {
        // An empty body does the work of a defaulted default constructor, so WeaveConstructor can
        // write one. In a copy constructor it would leave the members uncopied.
        return clang_CXXConstructor_isDefaultConstructor(function) ? "" : "the compiler writes it";
    }
    if (clang_getCursorExceptionSpecificationType(function) != CXCursor_ExceptionSpecificationKind_None) {
        return "it is noexcept, so a script's error could not leave it";
    }
    return {};
}

class SourceWeaver {
public:
    SourceWeaver(const Unit& unit, const std::string& path, std::string_view text, const std::string& shownPath)
        : text(text), shownPath(shownPath), file(clang_getFile(unit.Get(), path.c_str())), bodies(unit, file, text) {
        // All owners have to be known before the first is woven, because FindHost picks the last
        // fitting method and WriteHosted looks up nested classes.
        Visit(unit.GetRoot());
        for (const Owner& owner : owners) Weave(owner);
    }

    Product Finish() {
        if (bindingCount == 0) return {CopySource(text, shownPath), report};
        std::string code = "#include \"engine/script/Woven.h\"\n";
        // The array can be sized only now that each slot has been handed out. Being constinit, it
        // is ready before any initialiser that runs at start-up.
        if (slotCount > 0)
            code += fmt::format("static constinit selvarn::ScriptSlot wovenSlots{}[{}];\n", mark, slotCount);
        code += CopySource(ApplyEdits(), shownPath);
        return {code + "\n" + fileBindings, report};
    }

private:
    bool IsHere(CXCursor cursor) const { return clang_File_isEqual(Place(cursor).file, file); }

    // The count makes the tag unique within the file and the mark does so between files. Finish
    // also reads the count to see whether there is anything to add.
    std::string NextTag() { return std::to_string(bindingCount++) + mark; }

    void Visit(CXCursor scope) {
        for (const CXCursor child : ChildrenOf(scope)) {
            if (!IsHere(child) || !IsInProject(child)) continue;
            if (child.kind == CXCursor_Namespace) {
                Visit(child);
            } else if (IsBindableDefinition(child)) {
                // Registers the class even if none of its functions is defined here, so that its
                // fields still get a binding.
                OwnerOf(child);
                Visit(child);
            } else if (IsMemberFunction(child) || child.kind == CXCursor_FunctionDecl) {
                VisitFunction(child);
            } else if (child.kind == CXCursor_FunctionTemplate && IsClass(scope)) {
                report.AddExempt(DisplayNameOf(child), "it is a template");
            }
        }
    }

    void VisitFunction(CXCursor function) {
        // A function that belongs to no class counts as a method of its namespace, unless it is the file's own helper.
        if (function.kind == CXCursor_FunctionDecl &&
            (IsHere(clang_getCanonicalCursor(function)) || NameOf(function).starts_with("operator"))) {
            return;
        }
        const bool isInClass = IsClass(clang_getCursorLexicalParent(function));
        if (clang_CXXMethod_isDeleted(function) || (isInClass && clang_CXXMethod_isDefaulted(function))) return;
        if (IsInTemplate(function)) return report.AddExempt(DisplayNameOf(function), "it is a template");

        if (!IsMadeByMacro(function)) {
            if (const auto body = bodies.Find(function))
                OwnerOf(ParentOf(function)).definitions.push_back({function, *body});
        } else if (!isInClass) {
            // The empty body is never edited, since FindObstacleToSlot turns the function down. It
            // is listed so that it can still be bound without a slot.
            OwnerOf(ParentOf(function)).definitions.push_back({function, {}});
        }
    }

    Owner* FindOwner(CXCursor cursor) {
        const auto found =
            std::ranges::find_if(owners, [&](const Owner& owner) { return IsSame(owner.cursor, cursor); });
        return found == owners.end() ? nullptr : &*found;
    }

    // Growing a deque at its end leaves references to earlier owners valid. No owner is added once
    // weaving has begun, so pointers to definitions hold from then on.
    Owner& OwnerOf(CXCursor cursor) {
        Owner* known = FindOwner(cursor);
        return known ? *known : owners.emplace_back(Owner{cursor});
    }

    /// The bindings of a class stand inside its last method, where its private members can be named and all the types
    /// of the earlier methods are known.
    static const Definition* FindHost(const Owner& owner) {
        const Definition* host = nullptr;
        for (const Definition& definition : owner.definitions) {
            // These are the conditions under which AddFunction gives a slot, so a host is sure to
            // be among the slotted methods and the hosted text finds its place. Later matches
            // overwrite earlier ones, which leaves the last.
            if (FindObstacle(definition.function, owner.cursor).empty() && FindObstacleToSlot(definition).empty()) {
                host = &definition;
            }
        }
        return IsClass(owner.cursor) ? host : nullptr;
    }

    void Weave(const Owner& owner) {
        const Definition* host = FindHost(owner);
        // With a host, names are judged from inside the class. Without one the binding stands at
        // file level, and the null cursor stands for a view from outside.
        const CXCursor context = host ? owner.cursor : clang_getNullCursor();
        const bool isNamespace = owner.cursor.kind == CXCursor_Namespace;
        const bool canBind = isNamespace || CanName(TypeOf(owner.cursor), context);
        if (owner.cursor.kind == CXCursor_EnumDecl) {
            if (canBind) fileBindings += WriteBinding(DescribeEnumeration(owner.cursor), NextTag(), Scope::File);
            return;
        }

        Binding binding = StartBinding(owner.cursor);
        // The binding of a header has what the public can see of its classes.
        if (!isNamespace && (IsHere(owner.cursor) || !CanName(TypeOf(owner.cursor), clang_getNullCursor()))) {
            DescribeClass(owner.cursor, context, binding);
        }
        std::vector<std::pair<const Definition*, Member>> slotted;
        for (const Definition& definition : owner.definitions) {
            // The member is copied, because binding.members may move its elements as it grows, and
            // WriteHosted adds more.
            if (AddFunction(definition, context, binding)) slotted.emplace_back(&definition, binding.members.back());
        }

        // Has to come before the slots are woven, since the host's edit carries this text.
        const std::string hosted = host ? WriteHosted(owner.cursor, binding) : "";
        if (!host && canBind) fileBindings += WriteBinding(binding, NextTag(), Scope::File);
        for (const auto& [definition, member] : slotted)
            WeaveSlot(*definition, member, definition == host ? hosted : "");
    }

    /// Whether it has got a slot.
    bool AddFunction(const Definition& definition, CXCursor context, Binding& binding) {
        // There are two degrees of refusal. An obstacle found here keeps the function out of the
        // binding, while one from FindObstacleToSlot leaves it bound, only without a slot. Both
        // are reported as exempt.
        std::string obstacle = FindObstacle(definition.function, context);
        if (obstacle.empty()) {
            binding.members.push_back(DescribeFunction(definition.function, context));
            obstacle = FindObstacleToSlot(definition);
        }
        if (!obstacle.empty()) {
            report.AddExempt(DisplayNameOf(definition.function), obstacle);
            return false;
        }
        binding.members.back().slot = fmt::format("wovenSlots{}[{}]", mark, slotCount++);
        report.AddSlot();
        return true;
    }

    /// The binding with the class's private fields, and the bindings of its private types.
    std::string WriteHosted(CXCursor definition, Binding& binding) {
        std::string code;
        for (const CXCursor child : ChildrenOf(definition)) {
            if (IsPublic(child)) continue;
            if (const auto field = DescribeField(child, definition)) binding.members.push_back(*field);
            if (!IsBindableDefinition(child)) continue;

            if (child.kind == CXCursor_EnumDecl) {
                code += WriteBinding(DescribeEnumeration(child), NextTag(), Scope::Method);
            } else if (const Owner* own = FindOwner(child); !own || !FindHost(*own)) {
                Binding nested = StartBinding(child);
                DescribeClass(child, definition, nested);
                code += WriteBinding(nested, NextTag(), Scope::Method);
            }
        }
        return code + WriteBinding(binding, NextTag(), Scope::Method);
    }

    void WeaveSlot(const Definition& definition, const Member& member, std::string hosted) {
        const Body& body = definition.body;
        if (!hosted.empty()) {
            const auto line = 1 + std::ranges::count(text.substr(0, body.open), '\n');
            hosted = fmt::format("\n{}#line {} \"{}\"\n", hosted, line, shownPath);
        }
        if (member.role == Member::Role::Constructor) return WeaveConstructor(body, member.slot, hosted);

        const std::vector<std::string> names = NameParameters(definition.function);
        // Pushed before the edit of WrapCoroutine, which has the same offset. The check thus stays
        // outside the coroutine, where its plain return is allowed.
        edits.push_back({body.open + 1, WriteCheck(member, names) + hosted});
        if (body.suspends && member.result.spelling == "selvarn::Routine") WrapCoroutine(body, member, names);
    }

    /// The script runs after the body, also when that returns early.
    void WeaveConstructor(const Body& body, const std::string& slot, const std::string& hosted) {
        const std::string check = fmt::format("if ({0}.IsTaken()) [[unlikely]] {{ {0}.Call<void>(this); }} ", slot);
        if (body.form == Body::Form::Defaulted) {
            // Both ends belong to the replaced part: from 40 to 48 that is 9 characters.
            edits.push_back({body.open, "{ " + hosted + check + "}", body.close + 1 - body.open});
        } else {
            // A body with a return becomes a lambda that is called at once, so that the return
            // leaves only the lambda and the check still runs. Otherwise a block is enough. Either
            // way the locals of the body are gone before the script starts.
            edits.push_back({body.open + 1, hosted + (body.hasReturn ? " [&] {" : " {")});
            edits.push_back({body.close, (body.hasReturn ? "}(); " : "} ") + check});
        }
    }

    /// Gives a name to each parameter that has none.
    std::vector<std::string> NameParameters(CXCursor function) {
        std::vector<std::string> names;
        for (int i = 0; i < clang_Cursor_getNumArguments(function); ++i) {
            const CXCursor parameter = clang_Cursor_getArgument(function, i);
            names.push_back(NameOf(parameter));
            if (!names.back().empty()) continue;
            // The index keeps the names apart: an unnamed second parameter becomes wovenUnnamed1.
            // WriteCheck and WrapCoroutine need a name to refer to.
            names.back() = fmt::format("wovenUnnamed{}", i);
            edits.push_back({Place(parameter).offset, " " + names.back() + " "});
        }
        return names;
    }

    // Writes the test at the start of a method, which hands the call to the script and returns its
    // result. Arguments travel as an array of addresses. For a small first and a large second
    // parameter b these are &wovenCopy0 and &b, so the small one itself has no address taken and
    // can stay in a register. The copies stand inside the branch and cost nothing while the slot
    // is free. Returning a void call is legal, so one form serves all results.
    static std::string WriteCheck(const Member& member, const std::vector<std::string>& names) {
        std::string copies;
        std::vector<std::string> addresses;
        for (std::size_t i = 0; i < names.size(); ++i) {
            if (member.parameters[i].isSmall) copies += fmt::format("auto wovenCopy{} = {}; ", i, names[i]);
            addresses.push_back(member.parameters[i].isSmall ? fmt::format("&wovenCopy{}", i) : "&" + names[i]);
        }
        if (!names.empty())
            copies += fmt::format("const void* wovenArguments[] = {{{}}}; ", fmt::join(addresses, ", "));
        return fmt::format(" if ({0}.IsTaken()) [[unlikely]] {{ {1}return {0}.Call<{2}>({3}{4}); }} ", member.slot,
                           copies, SpellInFull(member.result),
                           member.role == Member::Role::Function ? "nullptr" : "this",
                           names.empty() ? "" : ", wovenArguments");
    }

    void WrapCoroutine(const Body& body, const Member& member, const std::vector<std::string>& names) {
        std::string captures = "&";
        for (std::size_t i = 0; i < names.size(); ++i) {
            // Parameters passed by value die when the method returns, while the coroutine may
            // still be suspended, so they are moved into the lambda. The others are captured by
            // reference and have to outlive the coroutine by the caller's care.
            if (member.parameters[i].passing != TypeUse::Passing::Value) continue;
            captures += fmt::format(", {0} = std::move({0})", names[i]);
        }
        edits.push_back({body.open + 1,
                         fmt::format("return woven::StartCoroutine([{}]() mutable -> selvarn::Routine {{", captures)});
        edits.push_back({body.close, "}); "});
    }

    std::string ApplyEdits() {
        // The sort has to be stable, because edits at one offset must keep the order in which they
        // were pushed. In an empty constructor body the position after the opening brace is also
        // that of the closing one, and the added block has to open before it closes.
        std::ranges::stable_sort(edits, {}, &Edit::offset);
        std::string edited;
        unsigned copied = 0;
        for (const Edit& edit : edits) {
            // Copies what lies between two edits. After an edit at 9 that removes 3, copying goes
            // on from 12. No edit may start inside the part that an earlier one removes, or the
            // unsigned length would wrap around.
            edited += text.substr(copied, edit.offset - copied);
            edited += edit.inserted;
            copied = edit.offset + edit.removed;
        }
        return edited += text.substr(copied);
    }

    std::string_view text;
    const std::string& shownPath;
    CXFile file;
    BodyFinder bodies;
    /// Keeps the names that are made for this file apart from those of the files that are compiled with it.
    std::string mark = fmt::format("_{:x}", std::hash<std::string>()(shownPath));

    std::deque<Owner> owners;
    std::vector<Edit> edits;
    std::string fileBindings;
    int slotCount = 0;
    int bindingCount = 0;
    Report report;
};

}  // namespace

Product WeaveSource(const Unit& unit, const std::string& path, std::string_view text, const std::string& shownPath) {
    return SourceWeaver(unit, path, text, shownPath).Finish();
}

std::string CopySource(std::string_view text, const std::string& shownPath) {
    return fmt::format("#line 1 \"{}\"\n{}", shownPath, text);
}

}  // namespace selvarn::weaver
