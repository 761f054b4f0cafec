/*
 * Runs another program with files in memory as its three standard streams. The input is written in
 * full before the start and the output read after the end, so no thread has to serve a pipe
 * meanwhile. A failed start, a failed wait and a failed program all end in an Error.
 */
#include "tools/packer/RunProgram.h"

#include <cerrno>
#include <system_error>

#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Error.h"
#include "engine/base/Strings.h"

namespace selvarn::packer {
namespace {

[[noreturn]] void ThrowSystemError(std::string_view what, int code) {
    throw Error("cannot {}: {}", what, std::generic_category().message(code));
}

/// A stream of the program. Unlike a pipe it never fills up, so nobody has to read while the program runs.
class MemoryFile {
public:
    // Close-on-exec keeps these descriptors out of programs that other threads start meanwhile;
    // the copies made by dup2 don't have the flag and stay open.
    explicit MemoryFile(std::string_view content = "") : descriptor(memfd_create("stream", MFD_CLOEXEC)) {
        if (descriptor < 0) ThrowSystemError("make a file in memory", errno);
        // pwrite leaves the position at 0, where the program then starts to read.
        if (!std::cmp_equal(pwrite(descriptor, content.data(), content.size(), 0), content.size())) {
            // The destructor doesn't run when the constructor throws, so the descriptor is closed
            // here, and errno is kept since close may change it.
            const int code = errno;
            close(descriptor);
            ThrowSystemError("write a file in memory", code);
        }
    }
    ~MemoryFile() { close(descriptor); }
    MemoryFile(const MemoryFile&) = delete;
    MemoryFile& operator=(const MemoryFile&) = delete;

    int GetDescriptor() const { return descriptor; }

    std::string Read() const {
        std::string content(static_cast<std::size_t>(lseek(descriptor, 0, SEEK_END)), '\0');
        if (!std::cmp_equal(pread(descriptor, content.data(), content.size(), 0), content.size())) {
            ThrowSystemError("read a file in memory", errno);
        }
        return content;
    }

private:
    int descriptor;
};

}  // namespace

std::string RunProgram(std::vector<std::string> arguments, std::string_view input) {
    const MemoryFile in(input);
    const MemoryFile out;
    const MemoryFile errors;
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, in.GetDescriptor(), STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&actions, out.GetDescriptor(), STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&actions, errors.GetDescriptor(), STDERR_FILENO);
    pid_t child = 0;
    // Returns its error instead of setting errno.
    const int code = posix_spawnp(&child, pointers.front(), &actions, nullptr, pointers.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (code != 0) ThrowSystemError("run " + arguments.front(), code);

    int status = 0;
    while (waitpid(child, &status, 0) < 0) {
        if (errno != EINTR) ThrowSystemError("wait for " + arguments.front(), errno);
    }
    // The status is not 0 for an exit code other than 0 and for a death by signal alike.
    if (status != 0) throw Error("{} failed: {}", arguments.front(), Trim(errors.Read()));
    return out.Read();
}

}  // namespace selvarn::packer
