/*
 * Starts the server from its command line and keeps it running until a signal ends it. The options
 * are parsed straight into ServerOptions, which then moves through Serve into the Server. Serve
 * prepares the process, its log and its signal mask before the server exists, then waits in the
 * main thread. An exception on the way is printed and gives exit status 1.
 */
#include <csignal>
#include <cstdio>

#include <CLI/CLI.hpp>
#include <sys/resource.h>

#include "engine/platform/CrashReporter.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "server/Server.h"

namespace {

using namespace selvarn;

constexpr int kOverseasHttpPort = 3598;

/// By default a process may have a thousand files and connections. As many idle clients would keep all others out.
void AllowManyConnections() {
    rlimit files{};
    if (::getrlimit(RLIMIT_NOFILE, &files) != 0) return;
    // A process may raise its soft limit up to the hard one without special rights. If that fails,
    // the server runs with the limit it has.
    files.rlim_cur = files.rlim_max;
    ::setrlimit(RLIMIT_NOFILE, &files);
}

/// Runs until the process is asked to end.
void Serve(server::ServerOptions options) {
    KeepFilesPrivate();
    AllowManyConnections();
    if (options.dataFolder.empty()) options.dataFolder = Platform::GetUserDataFolder() / "selvarn-server";
    const CrashReporter reporter(options.dataFolder / "server.log");

    // Blocked before the server's threads start, so that only `sigwait` receives them.
    sigset_t endings;
    sigemptyset(&endings);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, signal);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    // Threads inherit the mask of the one that starts them, so the server has to come after the
    // blocking. It is also declared after the reporter, and so is destroyed before it.
    const server::Server server(std::move(options));
    fmt::print("selvarn-server is ready on {}: port {}, http-port {}\n", server::kHost, server.GetOptions().port,
               server.GetOptions().httpPort);
    // Output to a pipe or a file is buffered, and a program waiting for this line would not see it
    // while the server runs.
    std::fflush(stdout);
    int received = 0;
    // Returning from here is the normal way out: the destructors then end the server.
    sigwait(&endings, &received);
}

/// An option whose value is the name of a member of `E`.
template <NamedEnum E>
void AddChoice(CLI::App& app, const std::string& name, E& choice, const std::string& help) {
    std::vector<std::string> names;
    for (const E member : EnumValues<E>()) names.push_back(EnumName(member));
    // The result is used unchecked because the transform below has already refused other names and
    // replaced the text by the member's own spelling, whatever its case.
    const auto choose = [&choice](const std::string& chosen) { choice = *EnumFromName<E>(chosen); };
    app.add_option_function<std::string>(name, choose, help)->transform(CLI::IsMember(names, CLI::ignore_case));
}

}  // namespace

int main(int argc, char** argv) {
    server::ServerOptions options;
    const CLI::Range ports(0, 65535);
    CLI::App app("The local server of Selvarn. It listens on the loopback address only, until it is interrupted.");
    app.option_defaults()->always_capture_default();
    app.add_option("--port", options.port, "The game port; 0 lets the system choose")->check(ports);
    const CLI::Option* httpPort =
        app.add_option("--http-port", options.httpPort,
                       "The HTTP port; 0 lets the system choose. When left out, also 3598 for TW and SG")
            ->check(ports);
    app.add_option("--frame-salt", options.frameSalt, "The salt with which clients sign their requests");
    app.add_option("--code-salt", options.codeSalt, "The salt with which clients sign gift codes");
    // The options from here on describe their defaults in brackets in the help text instead.
    app.option_defaults()->always_capture_default(false);
    AddChoice(app, "--region", options.region, "Where its players are, as their clients have it [CN]");
    AddChoice(app, "--build-type", options.gameType, "Their build type, as their clients have it [Dev]");
    app.add_option("--data", options.dataFolder, "The folder of the accounts and the log [in the user's data folder]");
    app.add_option("--updates", options.updateFolder, "The folder of the hot-update files [the packer's output]")
        ->check(CLI::ExistingDirectory);
    app.add_option("--content", options.contentFolder,
                   "The folder of the tables, laid out as content/ is [the build's copy]")
        ->check(CLI::ExistingDirectory);
    bool skipsTutorial = false;
    app.add_flag("--skip-tutorial", skipsTutorial, "New accounts have the tutorial behind them");
    // Returns from main by itself after a request for help or a parsing error, so nothing below
    // runs then.
    CLI11_PARSE(app, argc, argv);
    options.hasTutorial = !skipsTutorial;
    // An option converts to true when it was given. Even naming the default port therefore leaves
    // the overseas one unset.
    if (!*httpPort) options.overseasHttpPort = kOverseasHttpPort;

    try {
        Serve(std::move(options));
    } catch (const std::exception& error) {
        fmt::print(stderr, "selvarn-server: {}\n", error.what());
        return 1;
    }
}
