#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace selvarn {

/// Makes the bytes of a bundle. The same calls always give the same bytes.
class BundleWriter {
public:
    /// Pictures and sounds gain little from being compressed, and load faster without.
    enum class Storage { Compressed, Plain };

    explicit BundleWriter(std::string name, const std::vector<std::string>& dependencies = {});

    /// The assets of one class keep the order in which they are added.
    void Add(std::string entry, std::string bytes, Storage storage = Storage::Compressed);
    /// Signs all that has been added with the 32 bytes of a private Ed25519 key.
    void Sign(std::string_view privateKey);

    std::string Write() const;

    /// Adds an entry to the message that a signature covers.
    static void AppendSigned(std::string& message, std::string_view entry, std::string_view bytes);

private:
    struct Entry {
        std::string name;
        std::string bytes;
        Storage storage;
    };

    std::vector<Entry> entries;
};

}  // namespace selvarn
