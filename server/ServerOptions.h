#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>

#include "client/tables/AppEnums.h"
#include "engine/platform/Crypto.h"

namespace selvarn::Wire {
struct Message;
}

namespace selvarn::server {

class Routes;

/// The only address that the server listens on.
inline constexpr const char* kHost = "127.0.0.1";
/// The number under which it lists itself.
inline constexpr int kServerId = 1;

/// The defaults are those that the client's shipped settings expect.
struct ServerOptions {
    /// Where its players are, and their build type. Their clients have to be set to the same ones.
    eRegionType region = eRegionType::CN;
    eGameType gameType = eGameType::Dev;
    /// 0 lets the system choose, for both.
    int port = 3563;
    int httpPort = 8887;
    /// The same HTTP service once more, where clients of the regions TW and SG look for it; none when empty.
    std::optional<int> overseasHttpPort;
    /// Holds the database. It is made when missing.
    std::filesystem::path dataFolder;
    /// What clients sign their requests with, and their gift codes.
    std::string frameSalt = "sample";
    std::string codeSalt = "sample123";

    /// Holds the tables and the other files that the server reads, laid out as in content/. Empty means the copy that
    /// the build makes: "server-content" beside the program's folder.
    std::filesystem::path contentFolder;
    /// Holds "AssetBundles/<platform>/". Empty means the packer's output: "published" beside the program's folder.
    std::filesystem::path updateFolder;
    /// Whether a served version file names this server as its base address, whatever the file on disk says.
    bool ownsUpdateAddress = true;

    /// Whether new accounts go through the tutorial. Otherwise they have it behind them, with all that it brings.
    bool hasTutorial = false;

    int passwordCost = kPasswordCost;

    // For tests. These run on the server's threads, never two at a time.

    /// Unix seconds, in place of the device's clock.
    std::function<std::int64_t()> clock;
    /// In place of the database's own, which makes every server draw differently.
    std::string drawSecret;
    /// Runs after the built-in features, and may replace their handlers.
    std::function<void(Routes&)> addRoutes;
    /// Sees each well-signed message, and each HTTP path, before it is handled.
    std::function<void(const Wire::Message&)> onRequest;
    std::function<void(const std::string&)> onHttpRequest;
};

}  // namespace selvarn::server
