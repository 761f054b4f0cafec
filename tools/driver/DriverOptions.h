#pragma once

#include <cstdint>
#include <filesystem>
#include <iosfwd>
#include <optional>
#include <string>
#include <vector>

#include "client/tables/AppEnums.h"

namespace selvarn {

/// How the driver starts the client: the command line of `selvarn-drive`, or the first line of a journey.
struct DriverOptions {
    /// `words` are those after the program's name. Throws an error that says what is wrong with them.
    static DriverOptions Parse(const std::vector<std::string>& words);
    /// Those after "#!" in the first line of a script, if it begins so. The line break stays in the stream, so
    /// that the commands keep their line numbers.
    static std::vector<std::string> ReadHeader(std::istream& script);

    int width = 1334;
    int height = 750;
    /// Those of the shipped settings unless given.
    std::optional<eRegionType> region;
    std::optional<eGameType> buildType;
    std::uint64_t seed = 1;
    /// The Unix time at which the clocks of the device and the server begin, to follow simulated time from there.
    /// Without one they are the real clocks.
    std::optional<std::int64_t> clock;
    bool logo = false;
    /// Whether new accounts go through the tutorial.
    bool hasTutorial = false;
    /// Instead of the game's start-up: the bare canvases with every bundle loaded, and this template on them. Unless
    /// that is "-", the tables and a new account are there too.
    std::optional<std::string> scene;
    /// What the update server offers, as the packer has published it. Without one there is no update.
    std::filesystem::path updates;
    /// What the server reads in place of the build's copy: the tables and new_account.json.
    std::filesystem::path content;
    /// Where the album goes. Without one it takes no pictures.
    std::filesystem::path pictures;

    /// The commands; standard input when empty.
    std::filesystem::path script;
    bool verbose = false;
    /// What to print instead of running, when that was asked for.
    std::string help;
};

}  // namespace selvarn
