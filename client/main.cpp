// The game's program.

#include <optional>
#include <string>

#include <CLI/CLI.hpp>

#include "client/core/Application.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/platform/CrashReporter.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/render/Window.h"

namespace selvarn {
namespace {

// The limits for both window sides; CLI::Range accepts the ends too, so 240 and 8192 are valid.
constexpr int kSmallestSide = 240;
constexpr int kLargestSide = 8192;

struct Options {
    std::string settingsFile = AppSettings::GetShippedPath().string();
    // Empty unless given on the command line, so that Play can tell an override from the settings'
    // own value.
    std::optional<eRegionType> region;
    std::optional<eGameType> gameType;
    std::string dataFolder;
    EngineOptions engine;
};

/// An option whose value is the name of a member of `E`.
template <NamedEnum E>
void AddChoice(CLI::App& commandLine, const std::string& name, std::optional<E>& choice, const std::string& help) {
    std::vector<std::string> names;
    for (const E member : EnumValues<E>()) names.push_back(EnumName(member));
    const auto choose = [&choice](const std::string& chosen) { choice = EnumFromName<E>(chosen); };
    // IsMember rewrites the input to the listed spelling before choose runs, so EnumFromName gets
    // an exact name whatever case the player typed. Other words are refused while parsing.
    commandLine.add_option_function<std::string>(name, choose, help)->transform(CLI::IsMember(names, CLI::ignore_case));
}

void Describe(CLI::App& commandLine, Options& options) {
    commandLine.add_option("--settings", options.settingsFile, "The build's settings")->capture_default_str();
    AddChoice(commandLine, "--region", options.region, "In place of the settings' region");
    AddChoice(commandLine, "--build-type", options.gameType, "In place of the settings' build type");
    commandLine.add_option("--data", options.dataFolder, "Where the player's settings, downloads and the log are kept");
    const CLI::Range side(kSmallestSide, kLargestSide);
    commandLine.add_option("--width", options.engine.width, "Of the window")->check(side)->capture_default_str();
    commandLine.add_option("--height", options.engine.height, "Of the window")->check(side)->capture_default_str();
}

void Play(const Options& options) {
    KeepFilesPrivate();
    AppSettings settings = AppSettings::Load(options.settingsFile);
    // Overrides come before the settings are moved into the application below.
    settings.region = options.region.value_or(settings.region);
    settings.gameType = options.gameType.value_or(settings.gameType);

    Engine engine(options.engine);
    // Has to come before the crash reporter, whose log goes into the platform's persistent folder.
    // Locals end in reverse order: application, window, reporter and last the engine.
    Platform::UseDesktop("selvarn", options.dataFolder);
    const CrashReporter crashReporter(Platform::GetPersistentFolder() / "selvarn.log");

    Window window("Selvarn");
    Application application(std::move(settings));
    application.Start();
    window.Run();
}

}  // namespace
}  // namespace selvarn

int main(int argc, char** argv) try {
    CLI::App commandLine("Selvarn, a martial-arts deck-building game.", "selvarn");
    selvarn::Options options;
    selvarn::Describe(commandLine, options);
    // For --help or a wrong option the macro returns from main itself, so Play never starts.
    CLI11_PARSE(commandLine, argc, argv);
    selvarn::Play(options);
    return 0;
} catch (const std::exception& error) {
    // Anything derived from std::exception that leaves Play, or the setup above, ends here as a
    // log line and exit code 1.
    selvarn::Log::Error(error.what());
    return 1;
}
