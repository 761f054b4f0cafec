#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct zip;

namespace selvarn {

/// A zip file held in memory. Nothing in it is trusted: whatever is wrong is thrown as an error.
class Archive {
public:
    /// What an archive may hold once it is unpacked, which keeps a small file from filling the memory.
    static constexpr std::uint64_t kMaxEntryBytes = 64 << 20;
    static constexpr std::uint64_t kMaxTotalBytes = 512 << 20;

    explicit Archive(std::string bytes);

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

    void ReadDirectory();

    std::string bytes;
    std::unique_ptr<zip, Closer> file;
    std::vector<std::string> entries;
    std::unordered_map<std::string, Slot> slots;
};

}  // namespace selvarn
