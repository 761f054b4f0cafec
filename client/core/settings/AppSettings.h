#pragma once

#include <filesystem>
#include <string>

#include "client/tables/AppEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

struct SdkSettings;

/// Where one region's HTTP service and hot-update files are.
struct RegionHosts {
    std::string serviceHost;
    int servicePort = 0;
    /// A host, with ":port" unless that is 80.
    std::string updateHost;
};

/// What differs from one build of the game to another: the file settings.json that ships with it.
/// docs/settings.md describes every entry. The player's own choices are `KGameSetupSingleton`'s.
struct AppSettings {
    /// Throws an error that names the file, the entry and what is wrong with it.
    static AppSettings Load(const std::filesystem::path& file);
    static std::filesystem::path GetShippedPath();

    /// Those of the running application. Any thread may read them; only tests change them.
    static AppSettings& Current();

    /// Those of `region`; JP shares CN's.
    const RegionHosts& GetHosts() const;

    eRegionType region = eRegionType::CN;
    eGameType gameType = eGameType::Dev;
    eUserType useType = eUserType::Normal;
    /// Logs every message to and from the game server.
    bool DelogNetInfo = false;

    RegionHosts cn;
    RegionHosts tw;
    RegionHosts sg;
    /// The game server of the build type Local, on the loopback address.
    int localServerPort = 0;
    /// The update server's folder for the build types Version and Local.
    std::string testUpdateFolder;

    /// Shared with the game server, which checks every request's signature.
    std::string frameSalt;
    /// Shared with the HTTP service, which checks the signature of a redeemed code.
    std::string codeSalt;
    /// The Ed25519 key, in Base64, against which bundles with scripts must verify. Without one no script runs.
    std::string scriptPublicKey;
    std::string crashReporterAppId;
    /// The host of the `PracticeStore`, with its port. Empty when no such store is to be used.
    std::string practiceStore;
    Shared<SdkSettings> sdk;
};

}  // namespace selvarn
