/*
 * Turns source files and headers into woven code, with a cache in front of the parser. Weave and
 * Bind each describe their work as a Step and hand it to Run, which hashes the texts that the
 * result depends on and calls Make only when the cache has no usable entry. The constructor
 * gathers the flags and the fingerprint first, since each key starts with that fingerprint.
 * Precompile writes the file that Make passes to the steps of Weave, so it has to run before them.
 */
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

constexpr std::string_view kInclude = "#include \"";
constexpr auto kCacheLifetime = std::chrono::days(14);

void WriteDependencies(const std::string& output, const std::vector<std::string>& paths) {
    // In a make rule a space parts two names, so the spaces inside a path are escaped.
    std::string rule = Replace(output, " ", "\\ ") + ":";
    for (const std::string& path : paths) rule += " \\\n " + Replace(path, " ", "\\ ");
    WriteIfChanged(output + ".d", rule + "\n");
}

std::optional<Product> LoadCached(const fs::path& entry) {
    const auto content = ReadIfPresent(entry);
    // An entry holds the report, a null character and the code. The report is plain text, so the
    // first null character is the divide. A file without one counts as a miss.
    const std::size_t divide = content ? content->find('\0') : std::string::npos;
    if (divide == std::string::npos) return std::nullopt;

    // PruneCache goes by this time, so each use keeps the entry for another 14 days.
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

struct SourceFile {
    std::string path;
    std::string text;
    /// As errors and the debugger name it. The compiler runs in the same folder as the weaver.
    std::string shownPath;
};

SourceFile ReadSource(const fs::path& path) { return {path, Read(path), fs::proximate(path).string()}; }

std::vector<std::string> IncludesOf(const std::string& text) {
    std::vector<std::string> includes;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        // Only a line that starts with the directive counts, so indented and angle-bracket
        // includes are passed over. In #include "a.h" the name starts at 10 and the last quote is
        // at 13, which leaves three characters.
        if (line.starts_with(kInclude))
            includes.push_back(line.substr(kInclude.size(), line.rfind('"') - kInclude.size()));
    }
    return includes;
}

/// The source itself, or the .cpp files that it joins.
std::vector<SourceFile> ReadSources(const fs::path& source) {
    std::vector<SourceFile> files;
    for (const std::string& include : IncludesOf(Read(source))) {
        // These names are relative to the folder of the source, while CollectIncludes looks names
        // up from the root.
        if (include.ends_with(".cpp")) files.push_back(ReadSource((source.parent_path() / include).lexically_normal()));
    }
    if (files.empty()) files.push_back(ReadSource(source));
    return files;
}

}  // namespace

Project::Project(const fs::path& settingsFile) {
    std::istringstream lines(Read(settingsFile));
    for (std::string line; std::getline(lines, line);) {
        // Only the first equals sign divides, so flag=-DLEVEL=2 gives the flag -DLEVEL=2.
        const std::string name = line.substr(0, line.find('='));
        const std::string value = line.substr(line.find('=') + 1);
        if (name == "root") root = value;
        if (name == "cache") cache = value;
        if (name == "prelude") prelude = value;
        if (name == "flag") flags.push_back(value);
        // The order of the flags counts as well. The root stays out of the fingerprint, and so
        // does the -I flag that is added below.
        if (name == "flag") fingerprint += value + "\n";
    }
    fingerprint += Take(clang_getClangVersion()) + Read(prelude);
    std::vector<std::string> preludeIncludes;
    // Looks files up from the root, so it has to come after the settings are read.
    CollectIncludes(Read(prelude), preludeIncludes, fingerprint);
    flags.push_back("-I" + root.string());

    // The weaver's own sources stand for it, because its program differs from one build folder to the next.
    std::vector<fs::path> ownSources(fs::directory_iterator(root / "tools/weaver"), {});
    // A folder is listed in no fixed order. Unsorted, the same sources could give another
    // fingerprint and miss the cache.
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
    const std::vector<SourceFile> files = ReadSources(source);
    std::string headers;
    std::string sources;
    std::string identity;
    std::string fallback;
    for (const SourceFile& file : files) {
        for (const std::string& header : IncludesOf(file.text)) headers += fmt::format("#include \"{}\"\n", header);
        sources += fmt::format("#include \"{}\"\n", fs::path(file.path).lexically_relative(root).string());
        // The shown paths end up in the #line directives and in generated names, so they have to
        // be part of the key.
        identity += file.shownPath + '\n';
        fallback += CopySource(file.text, file.shownPath) + '\n';
    }
    // What a binding may do with a type depends on what is known of it at the end. With all headers first, that is
    // known from the start.
    const auto make = [&](const Unit& unit) {
        Product product{headers};
        for (const SourceFile& file : files) {
            const Product part = WeaveSource(unit, file.path, file.text, file.shownPath);
            product.code += part.code + '\n';
            product.report.Merge(part.report.Write());
        }
        return product;
    };
    Run({.identity = identity, .path = output, .text = headers + sources, .make = make, .fallback = fallback}, output);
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
    // The same headers give different bindings for Woven and Plain, so the identity has to keep
    // their cache entries apart.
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
    // Has to run before the key is made, because it appends the content of the included files. The
    // list it fills goes into the .d file.
    CollectIncludes(step.text, includes, content);
    // With the length beside the hash, two contents can clash only if they are equally long. A
    // length of 255 ends the name in -ff.
    const fs::path entry = cache / fmt::format("{:016x}-{:x}", std::hash<std::string>()(content), content.size());

    std::optional<Product> product = LoadCached(entry);
    if (!product) {
        product = Make(step);
        // A product with faults is not stored, so the next run tries the same content again.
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
        // The fault keeps this product out of the cache. Bind sets no fallback, so there the code
        // stays empty.
        Product product{step.fallback};
        product.report.AddFault(step.path, error.what());
        return product;
    }
}

void Project::CollectIncludes(const std::string& text, std::vector<std::string>& paths, std::string& content) const {
    // Searches the whole text and not only the starts of lines, so an include in a comment or a
    // disabled branch counts too.
    for (auto at = text.find(kInclude); at != std::string::npos; at = text.find(kInclude, at)) {
        at += kInclude.size();
        const std::string path = root / text.substr(at, text.find('"', at) - at);
        if (Contains(paths, path)) continue;
        if (const auto included = ReadIfPresent(path)) {
            // The path is noted before its own includes are followed, so headers that include each
            // other do not recurse without end.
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
        // A time that cannot be read comes back as the earliest there is, so such an entry counts
        // as old.
        if (entry.last_write_time(ignored) < oldest) fs::remove(entry.path(), ignored);
    }
}

}  // namespace selvarn::weaver
