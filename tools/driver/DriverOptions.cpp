/*
 * Turns command-line words into DriverOptions, and reads such words from the first line of a
 * script. Parse binds each option to a field of the result, so values land there while CLI11
 * parses. Bad values leave as exceptions, but a request for help comes back as text in the
 * options.
 */
#include "tools/driver/DriverOptions.h"

#include <sstream>

#include <CLI/CLI.hpp>

#include "engine/base/Error.h"
#include "engine/base/Strings.h"
#include "tools/driver/Commands.h"
#include "tools/driver/Script.h"

namespace selvarn {
namespace {

constexpr int kSmallestSide = 64;
constexpr int kLargestSide = 8192;

void ParseSize(const std::string& text, DriverOptions& options) {
    const auto sides = SplitViews(text, "x");
    options.width = ParseInt(sides.front()).value_or(0);
    options.height = ParseInt(sides.back()).value_or(0);
    // A side that is no number became 0 above and fails the range check. The count matters too:
    // "800" alone would pass as 800 by 800, and "800x600x700" as 800 by 700.
    if (sides.size() != 2 || std::min(options.width, options.height) < kSmallestSide ||
        std::max(options.width, options.height) > kLargestSide) {
        throw Error("--size is WIDTHxHEIGHT, each from {} to {}, not {}", kSmallestSide, kLargestSide, text);
    }
}

// The callback keeps a reference to the field, which must outlive the parsing; the name and the
// member list are copied.
template <NamedEnum E>
void AddEnumOption(CLI::App& app, const std::string& name, std::optional<E>& field) {
    const std::string members = EnumTable::Of<E>().ListNames();
    const auto set = [name, members, &field](const std::string& text) {
        field = EnumFromName<E>(text);
        if (!field) throw Error("{} is one of {}, not {}", name, members, text);
    };
    app.add_option_function<std::string>(name, set, "One of " + members);
}

}  // namespace

DriverOptions DriverOptions::Parse(const std::vector<std::string>& words) {
    DriverOptions options;
    CLI::App app("Runs the game without a window, against its own server, and takes commands.", "selvarn-drive");
    // Applies to options added after it, so it has to come first. With "--seed 3 --seed 7" the
    // seed is 7.
    app.option_defaults()->take_last();
    app.add_option("script", options.script, "A file of commands, instead of standard input")->check(CLI::ExistingFile);
    app.add_option_function<std::string>(
        "--size", [&](const std::string& text) { ParseSize(text, options); }, "The screen in pixels (1334x750)");
    AddEnumOption(app, "--region", options.region);
    AddEnumOption(app, "--build-type", options.buildType);
    app.add_option("--seed", options.seed, "Of the random generator (1)");
    app.add_option("--clock", options.clock, "Start the clocks at this Unix time, and let them follow simulated time");
    app.add_flag("--logo", options.logo, "Begin with the logo, as the game does");
    app.add_flag("--tutorial", options.hasTutorial, "Let new accounts go through the tutorial");
    app.add_option("--scene", options.scene,
                   "Show only this template, with every bundle loaded and a new account; - for none");
    app.add_option("--updates", options.updates, "Offer this published folder as a hot update")
        ->check(CLI::ExistingDirectory);
    app.add_option("--content", options.content,
                   "The server's folder of the tables and new_account.json, in place of the build's copy")
        ->check(CLI::ExistingDirectory);
    app.add_option("--pictures", options.pictures, "The folder for numbered pictures; without one none are taken");
    app.add_flag("-v,--verbose", options.verbose, "Print the game's whole log");
    app.footer("Commands:\n" + DescribeCommands());
    try {
        // CLI11 takes a vector of words in reverse order, so "--seed 7" is passed as "7",
        // "--seed".
        app.parse(std::vector(words.rbegin(), words.rend()));
    } catch (const CLI::CallForHelp&) {
        options.help = app.help();
    }
    return options;
}

std::vector<std::string> DriverOptions::ReadHeader(std::istream& script) {
    std::stringbuf line;
    // Peeking leaves a script that starts otherwise untouched. A first line with # is consumed up
    // to its newline, even when it is a plain comment and gives no words. After "#!" the
    // interpreter is still the first word returned.
    if (script.peek() == '#') script.get(line);
    return line.view().starts_with("#!") ? SplitWords(line.view().substr(2)) : std::vector<std::string>();
}

}  // namespace selvarn
