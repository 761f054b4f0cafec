#include "engine/platform/Files.h"

#include <cerrno>
#include <optional>
#include <system_error>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Error.h"
#include "engine/base/Lists.h"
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

/// What is to become the file at `path`. Those who write the same file take turns, so that a draft which a killed
/// process has left is simply used again.
class Draft {
public:
    explicit Draft(const fs::path& path) : path(path), name(path.string() + ".tmp") {
        do {
            file.emplace(name, O_WRONLY | O_CREAT | O_NOFOLLOW);
            Checked(TEMP_FAILURE_RETRY(::flock(file->number, LOCK_EX)));
        } while (!HasName());
    }
    ~Draft() {
        if (!isPublished) ::unlink(name.c_str());
    }
    Draft(const Draft&) = delete;
    Draft& operator=(const Draft&) = delete;

    void Publish(std::string_view bytes) {
        Checked(::ftruncate(file->number, 0));
        WriteAndSync(*file, bytes);
        fs::rename(name, path);
        isPublished = true;
    }

private:
    /// False when whoever was before has published or removed the draft that was opened.
    bool HasName() const {
        struct stat opened {
        }, named{};
        Checked(::fstat(file->number, &opened));
        return ::stat(name.c_str(), &named) == 0 && named.st_ino == opened.st_ino;
    }

    const fs::path& path;
    const std::string name;
    std::optional<Descriptor> file;
    bool isPublished = false;
};

}  // namespace

std::string ReadFile(const fs::path& path) {
    try {
        return ReadAll(Descriptor(path, O_RDONLY));
    } catch (const std::system_error& error) {
        throw Error("cannot read {}: {}", path.string(), error.code().message());
    }
}

void WriteFile(const fs::path& path, std::string_view bytes) {
    const fs::path folder = path.has_parent_path() ? path.parent_path() : ".";
    try {
        fs::create_directories(folder);
        Draft(path).Publish(bytes);
        // Keeps the order of two writes over a power cut. Some file systems cannot sync a folder, which is no failure.
        ::fsync(Descriptor(folder, O_RDONLY | O_DIRECTORY).number);
    } catch (const std::system_error& error) {
        throw Error("cannot write {}: {}", path.string(), error.code().message());
    }
}

void KeepFilesPrivate() { ::umask(S_IRWXG | S_IRWXO); }

bool StaysInsideFolder(std::string_view relativeName) {
    if (relativeName.empty() || relativeName.find('\0') != std::string_view::npos) return false;
    const auto segments = Split(ReplaceAll(relativeName, "\\", "/"), "/");
    return !segments.front().empty() && !Contains(segments, "..");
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
