/*
 * Reads the options, sets up the allocator and runs Pack once. The exit code is 0 on success and 1
 * when Pack throws, with the message on stderr, so a build script can rely on it.
 */
#include <cstdio>

#include <CLI/CLI.hpp>
#include <fmt/format.h>
#include <malloc.h>

#include "tools/packer/Packer.h"

int main(int argc, char** argv) {
    selvarn::packer::PackOptions options;
    CLI::App app("Turns the game's content into bundles. See docs/content.md.", "selvarn-pack");
    app.add_option("--content", options.contentFolders,
                   "A content folder; a later one's files replace an earlier one's")
        ->required()
        ->check(CLI::ExistingDirectory);
    app.add_option("--package", options.packageFolder, "Write what ships with the application to this folder");
    app.add_option("--publish", options.publishFolder, "Write what the update server offers below this folder");
    app.add_option("--platform", options.platform, "The platform's folder name")->capture_default_str();
    app.add_option("--big-version", options.bigVersion, "In place of BigVersion in version.json");
    app.add_option("--small-version", options.smallVersion, "In place of SmallVersion; clients fetch a higher one");
    app.add_option("--real-url", options.realUrl, "In place of realUrl, the update server's base address");
    auto* key = app.add_option("--key", options.keyFile, "Sign with the key in this file, which is made when missing");
    // Refused without --key, as there would be no key to take the public half from.
    app.add_option("--public-key", options.publicKeyFile, "Write the key's public half to this file")->needs(key);
    app.add_option("--cache", options.cacheFolder, "Keep rendered art and sounds here, not in the user's cache folder");
    app.add_option("--jobs", options.jobs, "How many things to make at a time")->check(CLI::PositiveNumber);
    // This macro returns from main by itself on a wrong option or after --help, so nothing below
    // runs then.
    CLI11_PARSE(app, argc, argv);

    // A filter takes and frees whole pictures all the time. Given back each time, their memory would have to be cleared
    // by the system again and again, which takes a tenth of the drawing.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    // Works together with the line above: blocks under 32 MiB come from the heap instead of a
    // mapping of their own, and the heap keeps up to 1 GiB free at its top. Both have to be set
    // before Pack starts to allocate.
    mallopt(M_TRIM_THRESHOLD, 1 << 30);

    try {
        const auto [made, written] = selvarn::packer::Pack(options);
        // Stays silent when nothing was made or written.
        if (made + written > 0) fmt::print("selvarn-pack: {} made, {} files written\n", made, written);
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
