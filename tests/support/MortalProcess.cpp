/*
 * Forks a child that does the work and leaves only through _exit, so it never returns into the
 * test program, while the parent keeps its id.
 */
#include "tests/support/MortalProcess.h"

#include <csignal>
#include <system_error>
#include <utility>

#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"

namespace selvarn {

MortalProcess::MortalProcess(const std::function<void()>& work) : process(::fork()) {
    if (process < 0) throw std::system_error(errno, std::generic_category(), "fork");
    if (process > 0) return;
    const Log::Observer observer([](LogLevel level, std::string_view) {
        if (level == LogLevel::Error) ::_exit(1);
    });
    Guarded(work);
    ::_exit(0);
}

void MortalProcess::Kill() {
    // Zero marks a child already reaped, and kill(0) would signal this whole process group.
    if (process == 0) return;
    ::kill(process, SIGKILL);
    ::waitpid(std::exchange(process, 0), nullptr, 0);
}

}  // namespace selvarn
