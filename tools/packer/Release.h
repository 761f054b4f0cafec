#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace selvarn::packer {

/// Leaves a file that already has these bytes alone, so that its time stays. True when it wrote.
bool WriteIfDifferent(const std::filesystem::path& file, std::string_view bytes);

/// Finished bundles with their version file and file list, as the client's hot update reads them.
class Release {
public:
    struct Version {
        int big;
        int small;
        std::string realUrl;
    };
    struct File {
        static File Of(std::string name, std::string bytes);

        std::string name;
        std::string bytes;
        std::string md5;
    };

    Release(Version version, std::vector<File> files);

    // Both give the number of files written, and remove the bundles that only an earlier release had.

    /// What an update server offers: everything but the built-in bundle.
    int Publish(const std::filesystem::path& folder) const;
    /// What ships with the application.
    int Package(const std::filesystem::path& folder) const;

private:
    void RemoveDropped(const std::filesystem::path& folder) const;

    Version version;
    std::vector<File> files;
};

}  // namespace selvarn::packer
