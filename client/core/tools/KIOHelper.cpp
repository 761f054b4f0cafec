/*
 * Wraps file access and reads text files of several encodings as UTF-8. ReadText picks the
 * decoding by the byte order mark, and LoadText chooses between packaged files and ordinary ones.
 */
#include "client/core/tools/KIOHelper.h"

#include <filesystem>

#include "client/core/tools/KTool.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "engine/platform/Files.h"

namespace selvarn {
namespace {

namespace fs = std::filesystem;

std::string FromUtf16(std::string_view bytes, bool bigEndian) {
    const auto unitAt = [&](std::size_t index) -> char32_t {
        // Plain char may be signed; without the cast a byte such as 0xE9 would turn negative and
        // spoil the other half of the unit.
        const auto byteAt = [&](std::size_t offset) { return static_cast<unsigned char>(bytes[index + offset]); };
        return bigEndian ? byteAt(0) << 8 | byteAt(1) : byteAt(1) << 8 | byteAt(0);
    };
    std::string text;
    // An odd last byte is ignored.
    for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) {
        char32_t character = unitAt(i);
        if (const bool startsPair = (character & 0xFC00) == 0xD800; startsPair && i + 3 < bytes.size()) {
            i += 2;
            // Each half of the pair carries ten bits. D83D DE00 gives 0x3D << 10 | 0x200 = 0xF600,
            // and adding 0x10000 makes U+1F600.
            character = 0x10000 + ((character & 0x3FF) << 10 | (unitAt(i) & 0x3FF));
        }
        Utf8::Append(text, character);
    }
    return text;
}

std::string ReadText(const std::string& path) {
    const std::string bytes = ReadFile(path);
    if (bytes.starts_with("\xFF\xFE")) return FromUtf16(std::string_view(bytes).substr(2), false);
    if (bytes.starts_with("\xFE\xFF")) return FromUtf16(std::string_view(bytes).substr(2), true);
    return bytes.starts_with("\xEF\xBB\xBF") ? bytes.substr(3) : bytes;
}

}  // namespace

bool KIOHelper::IsFileExists(const std::string& path) {
    // With an error code the test returns false instead of throwing, for example when the path
    // cannot be accessed.
    std::error_code countsAsMissing;
    return fs::is_regular_file(path, countsAsMissing);
}

bool KIOHelper::IsDirectoryExists(const std::string& path) {
    std::error_code countsAsMissing;
    return fs::is_directory(path, countsAsMissing);
}

void KIOHelper::CreateDirectory(const std::string& path) { fs::create_directories(path); }

void KIOHelper::DeleteDirectory(const std::string& path) {
    if (!IsDirectoryExists(path)) return;
    // Removes what is in the folder, subfolders included, but leaves the folder itself.
    for (const fs::path& entry : fs::directory_iterator(path)) fs::remove_all(entry);
}

void KIOHelper::DeleteFile(const std::string& path) {
    if (IsFileExists(path)) fs::remove(path);
}

// The parts are joined as they are, so `dir` has to end with a separator.
void KIOHelper::DeleteFile(const std::string& dir, const std::string& file) { DeleteFile(dir + file); }

void KIOHelper::CreateFile(const std::string& path, std::string_view content) { WriteFile(path, content); }

void KIOHelper::WriteData(const std::string& path, std::string_view bytes) {
    DeleteFile(fs::path(path).parent_path().string());
    WriteFile(path, bytes);
}

void KIOHelper::CopyData(const std::string& oldPath, const std::string& newPath) {
    WriteData(newPath, ReadFile(oldPath));
}

std::string KIOHelper::LoadFromStreamAssets(const std::string& path) {
    constexpr std::string_view kScheme = "file://";
    try {
        return ReadText(path.starts_with(kScheme) ? path.substr(kScheme.size()) : path);
    } catch (const Error&) {
        // A file that cannot be read looks the same to the caller as an empty one.
        return {};
    }
}

std::string KIOHelper::LoadText(const std::string& path) {
    // The folder may match anywhere in the path, so a scheme in front does no harm. Elsewhere a
    // missing file gives the empty text, but a failed read throws.
    if (Contains(path, KTool::GetStreamAssetsPath(true))) return LoadFromStreamAssets(path);
    return IsFileExists(path) ? ReadText(path) : "";
}

}  // namespace selvarn
