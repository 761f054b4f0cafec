#include "tools/weaver/Project.h"

#include <algorithm>
#include <sstream>

#include <fmt/format.h>

#include "engine/base/Lists.h"
#include "tools/weaver/SourceWeaver.h"
#include "tools/weaver/Text.h"

namespace selvarn::weaver {
namespace {

namespace fs = std::filesystem;

constexpr auto kCacheLifetime = std::chrono::days(14);

void WriteDependencies(const std::string& output, const std::vector<std::string>& paths) {
    std::string rule = Replace(output, " ", "\\ ") + ":";
    for (const std::string& path : paths) rule += " \\\n " + Replace(path, " ", "\\ ");
    WriteIfChanged(output + ".d", rule + "\n");
}

std::optional<Product> LoadCached(const fs::path& entry) {
    const auto content = ReadIfPresent(entry);
    const std::size_t divide = content ? content->find('\0') : std::string::npos;
    if (divide == std::string::npos) return std::nullopt;

    std::error_code ignored;
    fs::last_write_time(entry, fs::file_time_type::clock::now(), ignored);
    Product product{content->substr(divide + 1)};
    product.report.Merge(content->substr(0, divide));
    return product;
}

void StoreCached(const fs::path& entry, const Product& product) {
    try {
        WriteIfChanged(entry, product.report.Write() + '\0' + product.code);
    } catch (const std::exception&) {
        // A cache that cannot be written only costs time.
    }
}

}  // namespace

Project::Project(const fs::path& settingsFile) {
    std::istringstream lines(Read(settingsFile));
    for (std::string line; std::getline(lines, line);) {
        const std::string name = line.substr(0, line.find('='));
        const std::string value = line.substr(line.find('=') + 1);
        if (name == "root") root = value;
        if (name == "cache") cache = value;
        if (name == "prelude") prelude = value;
        if (name == "flag") flags.push_back(value);
        if (name == "flag") fingerprint += value + "\n";
    }
    fingerprint += Take(clang_getClangVersion()) + Read(prelude);
    std::vector<std::string> preludeIncludes;
    CollectIncludes(Read(prelude), preludeIncludes, fingerprint);
    flags.push_back("-I" + root.string());

    // The weaver's own sources stand for it, because its program differs from one build folder to the next.
    std::vector<fs::path> ownSources(fs::directory_iterator(root / "tools/weaver"), {});
    std::ranges::sort(ownSources);
    for (const fs::path& source : ownSources) fingerprint += Read(source);
}

void Project::Precompile() const {
    std::vector<std::string> headerFlags = flags;
    headerFlags.push_back("-xc++-header");
    const Unit unit(prelude, {}, headerFlags, Unit::Purpose::Precompile);
    unit.Save(GetPrecompiledPath());
    WriteDependencies(GetPrecompiledPath(), unit.GetIncludedFiles());
}

void Project::Weave(const std::string& source, const std::string& output) const {
    const std::string text = Read(source);
    // The compiler runs in the same folder as the weaver.
    const std::string shownPath = fs::proximate(source).string();
    Run({.identity = shownPath,
         .path = source,
         .text = text,
         .make = [&](const Unit& unit) { return WeaveSource(unit, source, text, shownPath); },
         .fallback = CopySource(text, shownPath)},
        output);
}

void Project::Bind(const std::vector<std::string>& headers, Sources sources, const std::string& output) const {
    std::string includes;
    for (const fs::path header : headers)
        includes += fmt::format("#include \"{}\"\n", header.lexically_relative(root).string());
    const auto make = [&](const Unit& unit) {
        Product product = BindHeaders(unit, headers, sources);
        product.code = includes + "#include \"engine/script/Woven.h\"\n" + product.code;
        return product;
    };
    const bool isPlain = sources == Sources::Plain;
    Run({.identity = isPlain ? "plain" : "woven",
         .path = output,
         .text = includes,
         .make = make,
         .seesPrelude = isPlain},
        output);
}

void Project::Run(const Step& step, const std::string& output) const {
    std::vector<std::string> includes;
    std::string content = fingerprint + step.identity + '\0' + step.text;
    CollectIncludes(step.text, includes, content);
    const fs::path entry = cache / fmt::format("{:016x}-{:x}", std::hash<std::string>()(content), content.size());

    std::optional<Product> product = LoadCached(entry);
    if (!product) {
        product = Make(step);
        if (!product->report.HasFaults()) StoreCached(entry, *product);
    }
    WriteIfChanged(output, product->code);
    WriteIfChanged(output + ".slots", product->report.Write());
    WriteDependencies(output, includes);
}

Product Project::Make(const Step& step) const {
    std::vector<std::string> unitFlags = flags;
    unitFlags.insert(unitFlags.end(), {step.seesPrelude ? "-include" : "-include-pch",
                                       step.seesPrelude ? prelude : GetPrecompiledPath()});
    try {
        return step.make(Unit(step.path, step.text, unitFlags));
    } catch (const std::runtime_error& error) {
        Product product{step.fallback};
        product.report.AddFault(step.path, error.what());
        return product;
    }
}

void Project::CollectIncludes(const std::string& text, std::vector<std::string>& paths, std::string& content) const {
    constexpr std::string_view kDirective = "#include \"";
    for (auto at = text.find(kDirective); at != std::string::npos; at = text.find(kDirective, at)) {
        at += kDirective.size();
        const std::string path = root / text.substr(at, text.find('"', at) - at);
        if (Contains(paths, path)) continue;
        if (const auto included = ReadIfPresent(path)) {
            paths.push_back(path);
            content += '\0' + *included;
            CollectIncludes(*included, paths, content);
        }
    }
}

void Project::PruneCache() const {
    std::error_code ignored;
    const auto oldest = fs::file_time_type::clock::now() - kCacheLifetime;
    for (const auto& entry : fs::directory_iterator(cache, ignored)) {
        if (entry.last_write_time(ignored) < oldest) fs::remove(entry.path(), ignored);
    }
}

}  // namespace selvarn::weaver
