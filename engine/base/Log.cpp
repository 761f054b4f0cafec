/*
 * Sends messages from any thread through one logger to standard error, to a file once one is
 * opened, and to the observers. A single mutex guards the logger's list of outputs and the list of
 * observers, so one message has reached them all before the next begins.
 */
#include "engine/base/Log.h"

#include <memory>
#include <mutex>
#include <vector>

#include <spdlog/logger.h>
#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>

#include "engine/base/Backtrace.h"

namespace selvarn::Log {
namespace {

constexpr std::size_t kFileBytes = 4 << 20;
constexpr std::size_t kOlderFiles = 2;
constexpr const char* kPattern = "%Y-%m-%d %T.%e %^%l%$: %v";

struct State {
    State() {
        logger.set_pattern(kPattern);
        logger.flush_on(spdlog::level::info);
    }

    std::mutex mutex;
    // Must be declared before `logger`, which is initialized from it.
    spdlog::sink_ptr console = std::make_shared<spdlog::sinks::stderr_color_sink_mt>();
    spdlog::logger logger{"selvarn", console};
    std::vector<const Observer::Handler*> observers;
};

State& GetState() {
    static State& state = *new State;  // Never freed: destructors of other statics may still log.
    return state;
}

spdlog::level::level_enum ToLibraryLevel(LogLevel level) {
    if (level == LogLevel::Info) return spdlog::level::info;
    return level == LogLevel::Warning ? spdlog::level::warn : spdlog::level::err;
}

}  // namespace

void Write(LogLevel level, std::string_view message) {
    State& state = GetState();
    const std::scoped_lock lock(state.mutex);
    state.logger.log(ToLibraryLevel(level), spdlog::string_view_t(message));
    // Runs under the lock, which is not recursive, so a handler that logs would wait for itself.
    for (const auto* observer : state.observers) (*observer)(level, message);
}

void CurrentException() {
    try {
        // Rethrowing does not pass through the `__cxa_throw` hook, so the stack noted at the first
        // throw is still there for `OfThrow`.
        throw;
    } catch (const std::exception& error) {
        Error("uncaught error: {}{}", error.what(), Backtrace::OfThrow(error));
    }
}

void OpenFile(const std::filesystem::path& path) {
    auto file = std::make_shared<spdlog::sinks::rotating_file_sink_mt>(path.string(), kFileBytes, kOlderFiles);
    // The logger's own `set_pattern` reached only the console, the one sink it had then.
    file->set_pattern(kPattern);
    // An earlier version let everybody read it.
    std::error_code notTheOwner;
    using enum std::filesystem::perms;
    std::filesystem::permissions(path, group_all | others_all, std::filesystem::perm_options::remove, notTheOwner);
    State& state = GetState();
    const std::scoped_lock lock(state.mutex);
    state.logger.sinks() = {state.console, std::move(file)};
}

void SetConsoleLevel(LogLevel level) { GetState().console->set_level(ToLibraryLevel(level)); }

Observer::Observer(Handler handler) : handler(std::move(handler)) {
    const std::scoped_lock lock(GetState().mutex);
    // The member, not the parameter of the same name, which is gone once the constructor returns.
    GetState().observers.push_back(&this->handler);
}

Observer::~Observer() {
    // Once the lock is held, no call to the handler is running, and after the erase none can
    // follow.
    const std::scoped_lock lock(GetState().mutex);
    std::erase(GetState().observers, &handler);
}

}  // namespace selvarn::Log
