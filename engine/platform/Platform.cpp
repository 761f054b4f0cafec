/*
 * Holds what the engine knows of its device: folders, secrets, reachability and opened web
 * addresses. The static methods work on the running `Platform` service, apart from a few folder
 * look-ups that need none. `UseDesktop` replaces the isolated defaults, and `onDesktop` then
 * decides whether the real network state and the browser are used.
 */
#include "engine/platform/Platform.h"

#include <cstdlib>
#include <system_error>
#include <thread>

#include <malloc.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/KeyringStore.h"
#include "engine/platform/Network.h"

namespace selvarn {
namespace {

namespace fs = std::filesystem;

void StartBrowser(std::string url) {
    std::string program = "xdg-open";
    // The arguments must be writable, hence the copies. No shell is involved, so the address
    // arrives as one argument whatever characters it holds.
    char* const arguments[] = {program.data(), url.data(), nullptr};
    pid_t child = 0;
    if (const int failure = ::posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ)) {
        Log::Warning("cannot open {} with {}: {}", url, program, std::generic_category().message(failure));
        return;
    }
    // The opener may live for as long as the browser does.
    std::thread([child] { ::waitpid(child, nullptr, 0); }).detach();
}

}  // namespace

Platform::Platform() : secrets(MakeShared<MemorySecretStore>()) {}

Platform::~Platform() = default;

void Platform::UseDesktop(const std::string& applicationName, fs::path folder) {
    // Comes first because looking up the user's folder can throw; nothing has been changed then.
    SetPersistentFolder(folder.empty() ? GetUserDataFolder() / applicationName : std::move(folder));
    SetSecrets(MakeShared<KeyringStore>(applicationName));
    Get().onDesktop = true;
}

PlatformKind Platform::GetKind() { return Get().kind; }

void Platform::SetKind(PlatformKind kind) { Get().kind = kind; }

fs::path Platform::GetPersistentFolder() {
    Platform& platform = Get();
    // The temporary folder is made on first need and remembered, so later calls give the same one.
    // It goes with this object.
    if (platform.persistentFolder.empty()) {
        platform.temporaryFolder = std::make_unique<TemporaryFolder>();
        platform.persistentFolder = platform.temporaryFolder->GetPath();
    }
    fs::create_directories(platform.persistentFolder);
    return platform.persistentFolder;
}

void Platform::SetPersistentFolder(fs::path folder) { Get().persistentFolder = std::move(folder); }

fs::path Platform::GetPackagedFolder() {
    if (Exists() && !Get().packagedFolder.empty()) return Get().packagedFolder;
    // For /opt/game/bin/game the program's folder is /opt/game/bin, and this gives /opt/game/data.
    return GetProgramFolder().parent_path() / "data";
}

void Platform::SetPackagedFolder(fs::path folder) { Get().packagedFolder = std::move(folder); }

fs::path Platform::GetProgramFolder() { return fs::read_symlink("/proc/self/exe").parent_path(); }

fs::path Platform::GetUserDataFolder() {
    const char* chosen = std::getenv("XDG_DATA_HOME");
    // A relative or empty value is passed over in favour of HOME.
    if (chosen && fs::path(chosen).is_absolute()) return chosen;
    const char* home = std::getenv("HOME");
    if (!home || !*home) throw Error("there is no folder for the user's data: neither XDG_DATA_HOME nor HOME is set");
    return fs::path(home) / ".local/share";
}

SecretStore& Platform::GetSecrets() { return *Get().secrets; }

void Platform::SetSecrets(Shared<SecretStore> store) { Get().secrets = std::move(store); }

bool Platform::IsReachable(std::string_view host) {
    if (Get().reachable) return *Get().reachable;
    // The cheap answers come first, and the interfaces are listed only when neither settles it. A
    // link does not prove that the host answers.
    return !Get().onDesktop || IsLoopbackHost(host) || HasNetworkLink();
}

void Platform::SetReachable(std::optional<bool> reachable) { Get().reachable = reachable; }

void Platform::OpenUrl(const std::string& url) {
    if (!url.starts_with("http://") && !url.starts_with("https://")) {
        Log::Error("\"{}\" is not a web address", url);
        return;
    }
    // Noted before the browser is tried, so the list also holds addresses that failed to open.
    Get().openedUrls.push_back(url);
    if (Get().onDesktop) StartBrowser(url);
}

const std::vector<std::string>& Platform::GetOpenedUrls() { return Get().openedUrls; }

void Platform::ReleaseFreeMemory() { malloc_trim(0); }

}  // namespace selvarn
