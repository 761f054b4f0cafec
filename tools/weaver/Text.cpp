/*
 * Reads and writes whole files as bytes, and replaces text within strings.
 */
#include "tools/weaver/Text.h"

#include <fstream>
#include <sstream>

#include <unistd.h>

namespace selvarn::weaver {

std::optional<std::string> ReadIfPresent(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    std::ostringstream content;
    content << file.rdbuf();
    return std::move(content).str();
}

std::string Read(const std::filesystem::path& path) {
    if (auto content = ReadIfPresent(path)) return *std::move(content);
    throw std::runtime_error("cannot read " + path.string());
}

void WriteIfChanged(const std::filesystem::path& path, std::string_view content) {
    // An unchanged file keeps its time stamp, so build steps that depend on it need not run again.
    if (ReadIfPresent(path) == content) return;
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
    // The process number keeps parallel runs from sharing a draft. The rename then swaps in the
    // finished file at once.
    const std::string draft = path.string() + "." + std::to_string(getpid());
    if (!(std::ofstream(draft, std::ios::binary) << content << std::flush)) {
        throw std::runtime_error("cannot write " + path.string());
    }
    std::filesystem::rename(draft, path);
}

std::string Replace(std::string text, std::string_view from, std::string_view to) {
    // Goes on behind the replacement, which may contain `from` itself, as an escaped space does.
    // `from` must not be empty.
    for (auto at = text.find(from); at != std::string::npos; at = text.find(from, at + to.size())) {
        text.replace(at, from.size(), to);
    }
    return text;
}

}  // namespace selvarn::weaver
