/*
 * Keeps the newest lines in memory and prints them to standard error when the process dies, by a
 * listed signal or through the sanitizer's death callback. The constructor publishes the object in
 * `live` and saves the former signal actions, which the destructor puts back. Both ways of dying
 * end in `PrintLive`.
 */
#include "tools/driver/monkey/Trail.h"

#include <csignal>
#include <tuple>
#include <utility>

#include <unistd.h>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/common_interface_defs.h>
#endif

namespace selvarn {
namespace {

constexpr std::size_t kLength = 40;
constexpr int kFatalSignals[] = {SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL};

const Trail* live = nullptr;
struct sigaction formerActions[NSIG];

/// Safe in a signal handler.
void PrintLine(const std::string& line) {
    std::ignore = write(STDERR_FILENO, line.data(), line.size());
    std::ignore = write(STDERR_FILENO, "\n", 1);
}

}  // namespace

Trail::Trail(std::string heading) : heading(std::move(heading)) {
    live = this;
    struct sigaction action = {};
    action.sa_handler = OnSignal;
    action.sa_flags = SA_ONSTACK;
    for (const int signal : kFatalSignals) sigaction(signal, &action, &formerActions[signal]);
#ifdef __SANITIZE_ADDRESS__
    __sanitizer_set_death_callback(PrintLive);
#endif
}

Trail::~Trail() {
    for (const int signal : kFatalSignals) sigaction(signal, &formerActions[signal], nullptr);
    live = nullptr;
}

void Trail::Add(std::string line) {
    if (lines.size() == kLength) lines.pop_front();
    lines.push_back(std::move(line));
}

std::string Trail::Describe() const {
    std::string text = heading;
    for (const std::string& line : lines) text += '\n' + line;
    return text;
}

void Trail::PrintLive() {
    // Taking the pointer first lets the lines print once, even when the sanitizer's callback and a
    // signal both arrive.
    const Trail* trail = std::exchange(live, nullptr);
    if (!trail) return;
    PrintLine(trail->heading);
    for (const std::string& line : trail->lines) PrintLine(line);
}

void Trail::OnSignal(int signal) {
    PrintLive();
    // The former action must be back before the raise, or this handler would catch the same signal
    // again.
    sigaction(signal, &formerActions[signal], nullptr);
    raise(signal);
}

}  // namespace selvarn
