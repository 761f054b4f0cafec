/*
 * Opens a zip through libzip, from a string or a disk file, and unpacks entries by name. Both
 * constructors give Open a function that makes the zip source; Open turns it into the handle, and
 * ReadDirectory checks each entry's size and name before anything is unpacked. Read relies on the
 * slots filled there.
 */
#include "engine/bundle/Archive.h"

#include <cerrno>
#include <cstdio>
#include <system_error>

#include <zip.h>

#include "engine/base/Error.h"

namespace selvarn {

void Archive::Closer::operator()(zip* file) const { zip_discard(file); }

Archive::Archive(std::string content) : bytes(std::move(content)) {
    // The 0 leaves the buffer with this object, and libzip reads it without a copy. So bytes must
    // not change while the handle lives; it is declared before file and hence destroyed after it.
    Open([this](zip_error_t* error) { return zip_source_buffer_create(bytes.data(), bytes.size(), 0, error); });
}

// Given the name, libzip would open the file anew, and so mix a replaced one with the old directory.
Archive::Archive(const std::filesystem::path& path) {
    Open([&path](zip_error_t* error) {
        std::FILE* stream = std::fopen(path.c_str(), "rbe");
        if (!stream) throw Error("it cannot be read ({})", std::generic_category().message(errno));
        zip_source_t* source = zip_source_filep_create(stream, 0, -1, error);
        // A source that was made owns the stream and closes it; only after a failure is it still
        // ours to close.
        if (!source) std::fclose(stream);
        return source;
    });
}

void Archive::Open(const std::function<zip_source_t*(zip_error_t*)>& makeSource) {
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = makeSource(&error);
    if (source) file.reset(zip_open_from_source(source, ZIP_RDONLY, &error));
    // Copied before zip_error_fini, which may free the text.
    const std::string reason = zip_error_strerror(&error);
    zip_error_fini(&error);
    if (!file) {
        // A failed open leaves the source with the caller, while a successful one hands it to the
        // archive. Null is accepted here.
        zip_source_free(source);
        throw Error("it is no complete zip file ({})", reason);
    }
    ReadDirectory();
}

void Archive::ReadDirectory() {
    const auto count = static_cast<std::uint64_t>(zip_get_num_entries(file.get(), 0));
    std::uint64_t total = 0;
    for (std::uint64_t index = 0; index < count; ++index) {
        zip_stat_t stat;
        if (zip_stat_index(file.get(), index, ZIP_FL_ENC_RAW, &stat) != 0) {
            throw Error("entry {} cannot be read ({})", index, zip_strerror(file.get()));
        }
        if (stat.size > kMaxEntryBytes) throw Error("{} is too large: {} bytes", stat.name, stat.size);
        // Cannot overflow, since each size is at most 64 MiB and total is checked at each step.
        // Eight entries of 64 MiB just pass; one more byte throws.
        total += stat.size;
        if (total > kMaxTotalBytes) throw Error("it is too large: over {} bytes", kMaxTotalBytes);
        if (!slots.emplace(stat.name, Slot{index, stat.size}).second) throw Error("it holds {} twice", stat.name);
        entries.emplace_back(stat.name);
    }
}

std::string Archive::Read(const std::string& entry) const {
    const auto slot = slots.find(entry);
    if (slot == slots.end()) throw Error("it has no entry {}", entry);
    const auto [index, size] = slot->second;

    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> stream(zip_fopen_index(file.get(), index, 0), zip_fclose);
    if (!stream) throw Error("{} cannot be read ({})", entry, zip_strerror(file.get()));
    std::string content(size, '\0');
    // The read past the end is what checks the sum, and what shows an entry that is longer than it claims.
    char beyond = 0;
    if (zip_fread(stream.get(), content.data(), size) != static_cast<zip_int64_t>(size) ||
        zip_fread(stream.get(), &beyond, 1) != 0) {
        throw Error("{} is damaged", entry);
    }
    return content;
}

}  // namespace selvarn
