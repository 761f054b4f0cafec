#include "tools/weaver/Clang.h"

#include <stdexcept>

namespace selvarn::weaver {
namespace {

std::string FirstError(CXTranslationUnit unit) {
    std::string message;
    for (unsigned i = 0; i < clang_getNumDiagnostics(unit) && message.empty(); ++i) {
        CXDiagnostic diagnostic = clang_getDiagnostic(unit, i);
        if (clang_getDiagnosticSeverity(diagnostic) >= CXDiagnostic_Error) {
            message = Take(clang_formatDiagnostic(diagnostic, CXDiagnostic_DisplaySourceLocation));
        }
        clang_disposeDiagnostic(diagnostic);
    }
    return message;
}

std::string_view ContentOf(CXCursor cursor, CXFile file) {
    std::size_t size = 0;
    const char* text = clang_getFileContents(clang_Cursor_getTranslationUnit(cursor), file, &size);
    return {text, size};
}

}  // namespace

Unit::Unit(const std::string& path, std::string_view text, const std::vector<std::string>& flags, Purpose purpose)
    : index(clang_createIndex(/*excludeDeclarationsFromPCH=*/true, /*displayDiagnostics=*/false), &clang_disposeIndex),
      unit(nullptr, &clang_disposeTranslationUnit) {
    std::vector<const char*> arguments;
    for (const std::string& flag : flags) arguments.push_back(flag.c_str());
    unsigned options = CXTranslationUnit_SkipFunctionBodies;
    if (purpose == Purpose::Precompile) options |= CXTranslationUnit_Incomplete | CXTranslationUnit_ForSerialization;

    CXUnsavedFile file{path.c_str(), text.data(), text.size()};
    const bool isOnDisk = purpose == Purpose::Precompile;
    unit.reset(clang_parseTranslationUnit(index.get(), path.c_str(), arguments.data(),
                                          static_cast<int>(arguments.size()), &file, isOnDisk ? 0 : 1, options));
    if (!unit) throw std::runtime_error("libclang cannot read " + path);
    if (const std::string error = FirstError(Get()); !error.empty()) throw std::runtime_error(error);
}

void Unit::Save(const std::string& path) const {
    if (clang_saveTranslationUnit(Get(), path.c_str(), clang_defaultSaveOptions(Get())) != CXSaveError_None) {
        throw std::runtime_error("cannot write " + path);
    }
}

std::vector<std::string> Unit::GetIncludedFiles() const {
    std::vector<std::string> files;
    clang_getInclusions(
        Get(),
        [](CXFile file, CXSourceLocation*, unsigned, CXClientData found) {
            static_cast<std::vector<std::string>*>(found)->push_back(Take(clang_File_tryGetRealPathName(file)));
        },
        &files);
    return files;
}

std::string Take(CXString text) {
    const char* characters = clang_getCString(text);
    std::string copy = characters ? characters : "";
    clang_disposeString(text);
    return copy;
}

std::string NameOf(CXCursor cursor) { return Take(clang_getCursorSpelling(cursor)); }

std::vector<CXCursor> ChildrenOf(CXCursor cursor) {
    std::vector<CXCursor> children;
    clang_visitChildren(
        cursor,
        [](CXCursor child, CXCursor, CXClientData found) {
            static_cast<std::vector<CXCursor>*>(found)->push_back(child);
            return CXChildVisit_Continue;
        },
        &children);
    return children;
}

std::vector<CXCursor> ChildrenOf(CXCursor cursor, CXCursorKind kind) {
    std::vector<CXCursor> children = ChildrenOf(cursor);
    std::erase_if(children, [kind](CXCursor child) { return child.kind != kind; });
    return children;
}

std::string_view SourceOf(CXCursor cursor) {
    const CXSourceRange extent = clang_getCursorExtent(cursor);
    const Place start(clang_getRangeStart(extent));
    const Place end(clang_getRangeEnd(extent));
    if (!start.file || end.offset < start.offset) return {};
    return ContentOf(cursor, start.file).substr(start.offset, end.offset - start.offset);
}

bool IsMadeByMacro(CXCursor cursor) {
    const Place place(cursor);
    const std::string name = NameOf(cursor);
    const std::string_view written = ContentOf(cursor, place.file).substr(place.offset);
    return !written.starts_with(name.starts_with("operator") ? "operator" : name);
}

bool IsMemberFunction(CXCursor cursor) {
    return cursor.kind == CXCursor_CXXMethod || cursor.kind == CXCursor_Constructor ||
           cursor.kind == CXCursor_Destructor || cursor.kind == CXCursor_ConversionFunction;
}

bool IsPublic(CXCursor cursor) {
    const CX_CXXAccessSpecifier access = clang_getCXXAccessSpecifier(cursor);
    return access != CX_CXXPrivate && access != CX_CXXProtected;
}

bool IsInProject(CXCursor cursor) {
    while (clang_isDeclaration(ParentOf(cursor).kind)) cursor = ParentOf(cursor);
    return cursor.kind == CXCursor_Namespace && NameOf(cursor) == "selvarn";
}

}  // namespace selvarn::weaver
