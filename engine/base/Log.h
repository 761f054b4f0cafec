#pragma once

#include <exception>
#include <filesystem>
#include <functional>
#include <string_view>

#include <fmt/format.h>

namespace selvarn {

enum class LogLevel { Info, Warning, Error };

/// The application's log: standard error, and a file once one is opened. Any thread may write to it.
/// A single argument is logged as it stands; with more, the first is a format.
namespace Log {

void Write(LogLevel level, std::string_view message);

inline void Info(std::string_view message) { Write(LogLevel::Info, message); }
inline void Warning(std::string_view message) { Write(LogLevel::Warning, message); }
inline void Error(std::string_view message) { Write(LogLevel::Error, message); }

template <class First, class... Rest>
void Info(fmt::format_string<const First&, const Rest&...> format, const First& first, const Rest&... rest) {
    Info(fmt::vformat(format, fmt::make_format_args(first, rest...)));
}
template <class First, class... Rest>
void Warning(fmt::format_string<const First&, const Rest&...> format, const First& first, const Rest&... rest) {
    Warning(fmt::vformat(format, fmt::make_format_args(first, rest...)));
}
template <class First, class... Rest>
void Error(fmt::format_string<const First&, const Rest&...> format, const First& first, const Rest&... rest) {
    Error(fmt::vformat(format, fmt::make_format_args(first, rest...)));
}

/// Logs the exception that is being handled as an error. Only for use inside a `catch`.
void CurrentException();

/// Also writes to this file from now on. Old lines move to numbered files beside it as it grows.
void OpenFile(const std::filesystem::path& path);

/// Messages below this level stay off standard error.
void SetConsoleLevel(LogLevel level);

/// Sees every message while it exists.
class Observer {
public:
    using Handler = std::function<void(LogLevel, std::string_view)>;

    /// The handler runs on the writing thread, one call at a time, and must not log.
    explicit Observer(Handler handler);
    ~Observer();
    Observer(const Observer&) = delete;
    Observer& operator=(const Observer&) = delete;

private:
    Handler handler;
};

}  // namespace Log

/// Runs a callback on behalf of the frame loop: an exception is logged and goes no further.
template <class F>
void Guarded(F&& callback) {
    try {
        callback();
    } catch (const std::exception&) {
        Log::CurrentException();
    }
}

}  // namespace selvarn
