#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Service.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class SecretStore;
class TemporaryFolder;

enum class PlatformKind { Linux, Windows, Android, IOS, Other };

/// The device that the application runs on. A new engine is shut off from the user's desktop: its persistent folder is
/// temporary, secrets stay in memory, the network counts as reachable, and web addresses are only noted. So no test or
/// tool can touch what belongs to the user, and the game's own program calls `UseDesktop`. Main thread only.
class Platform : public Service<Platform> {
public:
    Platform();
    ~Platform();

    /// From now on uses the given folder or else the user's data folder (XDG) of that application name, the keyring,
    /// the real state of the network and the browser.
    static void UseDesktop(const std::string& applicationName, std::filesystem::path folder = {});

    static PlatformKind GetKind();
    static void SetKind(PlatformKind kind);

    /// Where the application may write. It exists.
    static std::filesystem::path GetPersistentFolder();
    static void SetPersistentFolder(std::filesystem::path folder);

    /// The read-only files that ship with the application: "data" beside the program's own folder, unless set.
    /// May also be asked when no engine runs.
    static std::filesystem::path GetPackagedFolder();
    static void SetPackagedFolder(std::filesystem::path folder);

    /// Where the running program is, and where the desktop keeps the data of all applications. Neither needs an engine.
    static std::filesystem::path GetProgramFolder();
    static std::filesystem::path GetUserDataFolder();

    /// The platform's protected storage.
    static SecretStore& GetSecrets();
    /// Giving two engines the same store makes it last over a restart.
    static void SetSecrets(Shared<SecretStore> store);

    /// Whether there is a network on which `host` could be. This very device can always be reached.
    static bool IsReachable(std::string_view host = {});
    /// Overrides the answer for every host; none goes back to the true one.
    static void SetReachable(std::optional<bool> reachable);

    /// Shows an http or https address in the browser. Anything else is logged and refused.
    static void OpenUrl(const std::string& url);
    /// All addresses that were opened, oldest first.
    static const std::vector<std::string>& GetOpenedUrls();

    /// Gives the memory that the process has freed back to the system.
    static void ReleaseFreeMemory();

private:
    bool onDesktop = false;
    PlatformKind kind = PlatformKind::Linux;
    std::unique_ptr<TemporaryFolder> temporaryFolder;
    std::filesystem::path persistentFolder;
    std::filesystem::path packagedFolder;
    Shared<SecretStore> secrets;
    std::optional<bool> reachable;
    std::vector<std::string> openedUrls;
};

}  // namespace selvarn
