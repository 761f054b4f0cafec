#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <clang-c/Index.h>

namespace selvarn::weaver {

/// One parsed file. Function bodies are skipped: the weaver needs only the declarations, and that is ten times faster.
class Unit {
public:
    enum class Purpose { Inspect, Precompile };

    /// `text` stands in for the file at `path`. Throws with the first error if it does not parse.
    Unit(const std::string& path, std::string_view text, const std::vector<std::string>& flags,
         Purpose purpose = Purpose::Inspect);

    CXTranslationUnit Get() const { return unit.get(); }
    CXCursor GetRoot() const { return clang_getTranslationUnitCursor(Get()); }

    void Save(const std::string& path) const;
    std::vector<std::string> GetIncludedFiles() const;

private:
    std::unique_ptr<void, void (*)(CXIndex)> index;
    std::unique_ptr<CXTranslationUnitImpl, void (*)(CXTranslationUnit)> unit;
};

/// A place in a file. What a macro makes is where the macro is used.
struct Place {
    explicit Place(CXSourceLocation location) { clang_getExpansionLocation(location, &file, &line, nullptr, &offset); }
    explicit Place(CXCursor cursor) : Place(clang_getCursorLocation(cursor)) {}

    CXFile file = nullptr;
    unsigned line = 0;
    unsigned offset = 0;
};

/// Takes the text and frees the original.
std::string Take(CXString text);

std::string NameOf(CXCursor cursor);
std::vector<CXCursor> ChildrenOf(CXCursor cursor);
std::vector<CXCursor> ChildrenOf(CXCursor cursor, CXCursorKind kind);
inline CXCursor ParentOf(CXCursor cursor) { return clang_getCursorSemanticParent(cursor); }
inline CXType TypeOf(CXCursor cursor) { return clang_getCanonicalType(clang_getCursorType(cursor)); }
inline bool IsSame(CXCursor a, CXCursor b) {
    return clang_equalCursors(clang_getCanonicalCursor(a), clang_getCanonicalCursor(b));
}

/// The declaration as it is written.
std::string_view SourceOf(CXCursor cursor);
bool IsMadeByMacro(CXCursor cursor);

inline bool IsClass(CXCursor cursor) { return cursor.kind == CXCursor_ClassDecl || cursor.kind == CXCursor_StructDecl; }
bool IsMemberFunction(CXCursor cursor);
/// Also true for what is not a member.
bool IsPublic(CXCursor cursor);
/// Whether it lies, however deeply, in the project's namespace.
bool IsInProject(CXCursor cursor);

}  // namespace selvarn::weaver
