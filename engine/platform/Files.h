#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Whole files. Here and in the rest of the engine, raw bytes are held in a `std::string`.

namespace selvarn {

/// Throws an error that names the file and the reason.
std::string ReadFile(const std::filesystem::path& path);

/// The one way in which files are written: beside the old one, synced, then renamed. After a failure or a power cut the
/// file is either the old one or the new one, whole. Missing folders are made.
void WriteFile(const std::filesystem::path& path, std::string_view bytes);

/// Keeps what this process makes from now on for its user alone: files 0600, folders 0700. For the start of a program.
void KeepFilesPrivate();

/// Whether a name that came from outside stays below the folder that it is joined to: not empty, not absolute, no "..".
bool StaysInsideFolder(std::string_view relativeName);

/// A new, private folder that is removed with all it holds when this object goes.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path& GetPath() const { return path; }
    std::filesystem::path operator/(const std::filesystem::path& name) const { return path / name; }

private:
    std::filesystem::path path;
};

}  // namespace selvarn
