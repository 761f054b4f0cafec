/*
 * Collects entries in memory and packs them into a zip held in a buffer. The constructor adds the
 * name and dependencies first, Add appends, and Sign covers what is there at that moment, so it
 * belongs after the last Add. Write changes no member and builds the whole file anew on each call;
 * ReadAll copies the finished bytes out.
 */
#include "engine/bundle/BundleWriter.h"

#include <zip.h>

#include "engine/bundle/Bundle.h"
#include "engine/platform/Crypto.h"

namespace selvarn {
namespace {

/// The first day that a zip file can name. The time of packing must not show in the bytes.
constexpr zip_uint16_t kFixedDosDate = 0x21;
constexpr zip_uint32_t kCompressionLevel = 6;

std::string ReadAll(zip_source_t* source) {
    zip_stat_t stat;
    if (zip_source_stat(source, &stat) != 0 || zip_source_open(source) != 0) throw Error("cannot read a new zip file");
    std::string bytes(stat.size, '\0');
    const zip_int64_t count = zip_source_read(source, bytes.data(), bytes.size());
    zip_source_close(source);
    if (count != static_cast<zip_int64_t>(bytes.size())) throw Error("cannot read a new zip file");
    return bytes;
}

}  // namespace

BundleWriter::BundleWriter(std::string name, const std::vector<std::string>& dependencies) {
    Add(std::string(Bundle::kNameEntry), std::move(name));
    Add(std::string(Bundle::kDependenciesEntry), fmt::format("{}", fmt::join(dependencies, " ")));
}

void BundleWriter::Add(std::string entry, std::string bytes, Storage storage) {
    entries.push_back({std::move(entry), std::move(bytes), storage});
}

void BundleWriter::Sign(std::string_view privateKey) {
    std::string message;
    // Entries added later are not in this message, yet Bundle::Verify would include them and fail.
    for (const Entry& entry : entries) AppendSigned(message, entry.name, entry.bytes);
    Add(std::string(Bundle::kSignatureEntry), Ed25519::Sign(privateKey, message), Storage::Plain);
}

// The lengths keep bytes from being moved between a name and its content, or from one entry to the next.
void BundleWriter::AppendSigned(std::string& message, std::string_view entry, std::string_view bytes) {
    // The entry "name" holding "ui" becomes "4 2", a line break, then "nameui".
    message += fmt::format("{} {}\n", entry.size(), bytes.size());
    message += entry;
    message += bytes;
}

std::string BundleWriter::Write() const {
    const std::unique_ptr<zip_source_t, void (*)(zip_source_t*)> output(
        zip_source_buffer_create(nullptr, 0, 0, nullptr), zip_source_free);
    std::unique_ptr<zip_t, void (*)(zip_t*)> file(zip_open_from_source(output.get(), ZIP_TRUNCATE, nullptr),
                                                  zip_discard);
    if (!file) throw Error("cannot start a zip file");
    // The successful open took over one reference to the output, which closing or discarding gives
    // up. The extra one belongs to the unique_ptr and keeps the buffer alive for ReadAll.
    zip_source_keep(output.get());

    for (const Entry& entry : entries) {
        // The 0 leaves the bytes with entries, uncopied; they must stay unchanged until zip_close
        // has read them.
        zip_source_t* content = zip_source_buffer(file.get(), entry.bytes.data(), entry.bytes.size(), 0);
        const zip_int64_t index = zip_file_add(file.get(), entry.name.c_str(), content, ZIP_FL_ENC_UTF_8);
        // libzip refuses a name that is already there, so an entry added twice ends up here. Only
        // a successful add takes over content.
        if (index < 0) {
            zip_source_free(content);
            throw Error("cannot add {} to a zip file: {}", entry.name, zip_strerror(file.get()));
        }
        const bool plain = entry.storage == Storage::Plain;
        zip_set_file_compression(file.get(), index, plain ? ZIP_CM_STORE : ZIP_CM_DEFLATE,
                                 plain ? 0 : kCompressionLevel);
        zip_file_set_dostime(file.get(), index, 0, kFixedDosDate, 0);
    }
    // After a failed close the handle still exists, and the unique_ptr discards it.
    if (zip_close(file.get()) != 0) throw Error("cannot finish a zip file: {}", zip_strerror(file.get()));
    (void)file.release();  // Closing has freed it.
    return ReadAll(output.get());
}

}  // namespace selvarn
