#include "tools/weaver/HeaderBinder.h"

#include <algorithm>
#include <map>
#include <set>

#include "tools/weaver/BindingWriter.h"
#include "tools/weaver/Describe.h"
#include "tools/weaver/Types.h"

namespace selvarn::weaver {
namespace {

class HeaderBinder {
public:
    HeaderBinder(const Unit& unit, const std::vector<std::string>& paths, Sources sources) : sources(sources) {
        for (const std::string& path : paths) files.push_back(clang_getFile(unit.Get(), path.c_str()));
        Visit(unit.GetRoot());
    }

    Product Finish() const {
        Product product{.report = report};
        int number = 0;
        for (const auto& [name, binding] : bindings)
            product.code += WriteBinding(binding, std::to_string(number++), Scope::File);
        return product;
    }

private:
    bool IsHere(CXCursor cursor) const {
        const CXFile own = Place(cursor).file;
        return std::ranges::any_of(files, [own](CXFile file) { return clang_File_isEqual(file, own) != 0; });
    }

    bool CanBind(CXCursor scope) const { return scope.kind == CXCursor_Namespace || CanName(TypeOf(scope), outside); }

    Binding& BindingOf(CXCursor scope) {
        return bindings.try_emplace(ScriptNameOf(scope), StartBinding(scope)).first->second;
    }

    void Visit(CXCursor scope) {
        for (const CXCursor child : ChildrenOf(scope)) {
            if (!IsHere(child) || !IsInProject(child)) continue;
            if (child.kind == CXCursor_Namespace) {
                if (NameOf(child) != "detail" && !NameOf(child).empty()) Visit(child);
            } else if (IsBindableDefinition(child)) {
                VisitType(child);
            } else if (IsMemberFunction(child) || child.kind == CXCursor_FunctionDecl) {
                VisitFunction(child, scope);
            } else if (child.kind == CXCursor_VarDecl && ParentOf(child).kind == CXCursor_Namespace) {
                if (const auto constant = DescribeField(child, outside)) BindingOf(scope).members.push_back(*constant);
            } else if (child.kind == CXCursor_ClassTemplate ||
                       (child.kind == CXCursor_FunctionTemplate && IsClass(scope))) {
                const bool hasCode = child.kind == CXCursor_FunctionTemplate || clang_isCursorDefinition(child);
                if (sources == Sources::Woven && hasCode) report.AddExempt(DisplayNameOf(child), "it is a template");
            }
        }
    }

    void VisitType(CXCursor definition) {
        if (definition.kind == CXCursor_EnumDecl) {
            if (CanBind(definition)) bindings.emplace(ScriptNameOf(definition), DescribeEnumeration(definition));
            return;
        }
        if (CanBind(definition)) {
            Binding& binding = BindingOf(definition);
            DescribeClass(definition, outside, binding);
            for (const Member& member : binding.members) {
                if (!member.slot.empty()) report.AddSlot();
            }
        }
        Visit(definition);
    }

    void VisitFunction(CXCursor function, CXCursor scope) {
        const bool isMember = IsMemberFunction(function);
        if (clang_getCursorAvailability(function) == CXAvailability_NotAvailable) return;
        if (clang_CXXMethod_isDefaulted(function) || (isMember && !IsClass(ParentOf(function)))) return;
        if (!isMember && NameOf(function).starts_with("operator")) return;

        const bool isInline = clang_Cursor_isFunctionInlined(function);
        if (sources == Sources::Woven && isMember && isInline) ReportInline(function);

        const bool isBoundElsewhere =
            sources == Sources::Woven && !isInline && !clang_CXXMethod_isPureVirtual(function);
        if (isBoundElsewhere || !IsSame(ParentOf(function), scope) || !IsPublic(function) || !CanBind(scope)) return;
        if (IsMadeByMacro(function) || !FindObstacle(function, outside).empty()) return;
        if (!clang_Cursor_isNull(clang_getSpecializedCursorTemplate(function))) return;
        if (!bound.insert(Take(clang_getCursorUSR(function))).second) return;
        BindingOf(scope).members.push_back(DescribeFunction(function, outside));
    }

    void ReportInline(CXCursor method) {
        const std::string name = DisplayNameOf(method);
        if (IsMadeByMacro(method)) return report.AddExempt(name, "a macro makes it");
        if (method.kind == CXCursor_Destructor) return report.AddExempt(name, "it is a destructor");
        if (HasSpecifier(method, "constexpr") || HasSpecifier(method, "consteval")) {
            return report.AddExempt(name, "it may run at compile time");
        }
        report.AddFault(name, "it is defined in its header; move it to the .cpp file");
    }

    const CXCursor outside = clang_getNullCursor();
    Sources sources;
    std::vector<CXFile> files;
    std::map<std::string, Binding> bindings;
    std::set<std::string> bound;
    Report report;
};

}  // namespace

Product BindHeaders(const Unit& unit, const std::vector<std::string>& paths, Sources sources) {
    return HeaderBinder(unit, paths, sources).Finish();
}

}  // namespace selvarn::weaver
