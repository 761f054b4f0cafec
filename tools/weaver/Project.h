#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "tools/weaver/HeaderBinder.h"
#include "tools/weaver/Report.h"

namespace selvarn::weaver {

/// Runs the steps of weaving for one build folder, as cmake/Weave.cmake has set it up.
///
/// Each step writes its output, `<output>.d` with the files that it has read, and `<output>.slots` with its report.
/// Results are cached by the content of those files, and name no absolute path, so all checkouts share them.
/// A file that does not parse is passed on as it is, with a fault in its report: the compiler explains it better.
class Project {
public:
    /// The file has lines of the form "name=value": root, cache, prelude, and a flag for each compiler flag.
    explicit Project(const std::filesystem::path& settingsFile);

    /// Precompiles the prelude, which holds the headers that every file is compiled with.
    void Precompile() const;
    /// A source that includes others is woven together with them, into one file.
    void Weave(const std::string& source, const std::string& output) const;
    void Bind(const std::vector<std::string>& headers, Sources sources, const std::string& output) const;

    /// Removes what has not been used for a while.
    void PruneCache() const;

private:
    struct Step {
        /// What the result depends on besides the text and its includes.
        std::string identity;
        std::string path;
        std::string text;
        std::function<Product(const Unit&)> make;
        std::string fallback;
        /// Declarations that come precompiled are passed over, and the prelude has some of the engine's.
        bool seesPrelude = false;
    };

    void Run(const Step& step, const std::string& output) const;
    Product Make(const Step& step) const;
    /// Adds the project's files that the text includes, directly or not, and their content to `content`.
    void CollectIncludes(const std::string& text, std::vector<std::string>& paths, std::string& content) const;
    /// Not ".pch", which clang would take up by itself where the prelude has to be read as text.
    std::string GetPrecompiledPath() const { return prelude + ".ast"; }

    std::filesystem::path root;
    std::filesystem::path cache;
    std::string prelude;
    std::vector<std::string> flags;
    /// Stands for the weaver, libclang and the settings.
    std::string fingerprint;
};

}  // namespace selvarn::weaver
