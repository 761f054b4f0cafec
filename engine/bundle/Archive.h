#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct zip;
struct zip_error;
struct zip_source;

namespace selvarn {

/// A zip file, in memory or on the disk. Nothing in it is trusted: whatever is wrong is thrown as an error.
class Archive {
public:
    /// What an archive may hold once it is unpacked, which keeps a small file from filling the memory.
    static constexpr std::uint64_t kMaxEntryBytes = 64 << 20;
    static constexpr std::uint64_t kMaxTotalBytes = 512 << 20;

    explicit Archive(std::string bytes);
    /// Keeps the file open and reads an entry when it is asked for. It does not notice a file that takes its name.
    explicit Archive(const std::filesystem::path& path);

    /// In the file's order; no two are equal.
    const std::vector<std::string>& GetEntries() const { return entries; }
    bool Has(const std::string& entry) const { return slots.contains(entry); }
    std::string Read(const std::string& entry) const;

private:
    struct Slot {
        std::uint64_t index;
        std::uint64_t size;
    };
    struct Closer {
        void operator()(zip* file) const;
    };

    void Open(const std::function<zip_source*(zip_error*)>& makeSource);
    void ReadDirectory();

    std::string bytes;  // Empty for a file on the disk.
    std::unique_ptr<zip, Closer> file;
    std::vector<std::string> entries;
    std::unordered_map<std::string, Slot> slots;
};

}  // namespace selvarn
