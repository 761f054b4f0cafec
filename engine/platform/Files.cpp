#include "engine/platform/Files.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <system_error>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Error.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

namespace fs = std::filesystem;

/// Passes on the result of a system call, unless that failed.
template <class Result>
Result Checked(Result result) {
    if (result < 0) throw std::system_error(errno, std::generic_category());
    return result;
}

class Descriptor {
public:
    Descriptor(const fs::path& path, int flags) : number(Checked(::open(path.c_str(), flags | O_CLOEXEC, 0666))) {}
    ~Descriptor() { ::close(number); }
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;

    const int number;
};

std::string ReadAll(const Descriptor& file) {
    struct stat status {};
    Checked(::fstat(file.number, &status));
    // The spare byte lets the read that finds the end happen without growing the buffer.
    std::string bytes(static_cast<std::size_t>(status.st_size) + 1, '\0');
    std::size_t size = 0;
    while (const auto count = Checked(TEMP_FAILURE_RETRY(::read(file.number, &bytes[size], bytes.size() - size)))) {
        size += static_cast<std::size_t>(count);
        if (size == bytes.size()) bytes.resize(2 * size);
    }
    bytes.resize(size);
    return bytes;
}

void WriteAndSync(const Descriptor& file, std::string_view bytes) {
    while (!bytes.empty()) {
        const auto count = Checked(TEMP_FAILURE_RETRY(::write(file.number, bytes.data(), bytes.size())));
        bytes.remove_prefix(static_cast<std::size_t>(count));
    }
    Checked(::fsync(file.number));
}

}  // namespace

std::string ReadFile(const fs::path& path) {
    try {
        return ReadAll(Descriptor(path, O_RDONLY));
    } catch (const std::system_error& error) {
        throw Error("cannot read {}: {}", path.string(), error.code().message());
    }
}

void WriteFile(const fs::path& path, std::string_view bytes) {
    static std::atomic<unsigned> serial = 0;
    const fs::path folder = path.has_parent_path() ? path.parent_path() : ".";
    const fs::path draft = fmt::format("{}.{}-{}.tmp", path.string(), ::getpid(), serial++);
    try {
        fs::create_directories(folder);
        WriteAndSync(Descriptor(draft, O_WRONLY | O_CREAT | O_TRUNC | O_NOFOLLOW), bytes);
        fs::rename(draft, path);
        // Keeps the order of two writes over a power cut. Some file systems cannot sync a folder, which is no failure.
        ::fsync(Descriptor(folder, O_RDONLY | O_DIRECTORY).number);
    } catch (const std::system_error& error) {
        ::unlink(draft.c_str());
        throw Error("cannot write {}: {}", path.string(), error.code().message());
    }
}

void KeepFilesPrivate() { ::umask(S_IRWXG | S_IRWXO); }

bool StaysInsideFolder(std::string_view relativeName) {
    if (relativeName.empty() || relativeName.find('\0') != std::string_view::npos) return false;
    const auto segments = Split(ReplaceAll(relativeName, "\\", "/"), "/");
    return !segments.front().empty() && std::ranges::find(segments, "..") == segments.end();
}

TemporaryFolder::TemporaryFolder() {
    std::string name = fs::temp_directory_path() / "selvarn-XXXXXX";
    if (!::mkdtemp(name.data())) throw Error("cannot make {}: {}", name, std::generic_category().message(errno));
    path = name;
}

TemporaryFolder::~TemporaryFolder() {
    std::error_code ignored;
    fs::remove_all(path, ignored);
}

}  // namespace selvarn
