// selvarn-translate CHECKOUT TABLE DEPFILE
// Makes the translation table that ships with the game, and lists what it was made from for the build.

#include <filesystem>
#include <set>

#include "engine/base/Strings.h"
#include "engine/json/Json.h"
#include "engine/platform/Files.h"
#include "tools/translate/SourceTexts.h"
#include "tools/translate/TraditionalConverter.h"

namespace selvarn {
namespace {

namespace fs = std::filesystem;

// The set keeps one copy of a text that occurs in several files.
struct Sources {
    std::set<std::string> texts;
    /// Folders too: a new file changes its folder.
    std::vector<fs::path> paths;
};

// Other kinds of file give no texts. Errors are thrown anew with the file's name, which the two
// finders are not told.
std::vector<std::string> FindTexts(const fs::path& file) {
    try {
        if (file.extension() == ".xml") return FindTextsInTemplate(ReadFile(file));
        if (file.extension() == ".cpp" || file.extension() == ".h") return FindTextsInCode(ReadFile(file));
        return {};
    } catch (const Error& error) {
        throw Error("{}: {}", file.string(), error.what());
    }
}

void Collect(const fs::path& folder, Sources& sources) {
    // The iterator gives what lies in the folder, but not the folder itself.
    sources.paths.push_back(folder);
    for (const fs::path& path : fs::recursive_directory_iterator(folder)) {
        sources.paths.push_back(path);
        for (std::string& text : FindTexts(path)) sources.texts.insert(std::move(text));
    }
}

std::string MakeRule(const fs::path& target, const std::vector<fs::path>& inputs) {
    const auto escaped = [](const fs::path& path) { return ReplaceAll(path.string(), " ", "\\ "); };
    std::string rule = escaped(target) + ":";
    for (const fs::path& input : inputs) rule += " \\\n " + escaped(input);
    return rule + "\n";
}

void Translate(const fs::path& checkout, const fs::path& table, const fs::path& depfile) {
    const fs::path rowsFile = checkout / "content/translations.xml";
    TranslationRows rows = TranslationRows::Load(rowsFile);
    // The converter gets its own copy of the rows, so those added below do not affect it.
    const TraditionalConverter converter(rows);

    Sources sources{.paths = {rowsFile}};
    Collect(checkout / "client", sources);
    Collect(checkout / "content/templates", sources);
    for (const std::string& text : sources.texts) {
        // A text that comes out the same gets no new row. For one with a hand-kept row, Convert
        // gives that wording back, so the row stays as it was.
        if (std::string converted = converter.Convert(text); converted != text) rows.TW[text] = std::move(converted);
    }

    WriteFile(table, Json::Object({{"CN", rows.CN}, {"SG", rows.SG}, {"TW", rows.TW}}).Dump());
    WriteFile(depfile, MakeRule(table, sources.paths));
}

}  // namespace
}  // namespace selvarn

// Exceptions end up here as a message on stderr and exit code 1, which tells the build that the
// step failed.
int main(int argc, char** argv) try {
    if (argc != 4) throw selvarn::Error("usage: selvarn-translate CHECKOUT TABLE DEPFILE");
    selvarn::Translate(argv[1], argv[2], argv[3]);
    return 0;
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
