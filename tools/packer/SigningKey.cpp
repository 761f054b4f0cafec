#include "tools/packer/SigningKey.h"

#include <sys/stat.h>

#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "engine/platform/Files.h"
#include "tools/packer/source/ContentError.h"

namespace selvarn::packer {
namespace {

/// While it exists, new files are their owner's alone from their first moment.
class PrivateFiles {
public:
    PrivateFiles() : previous(umask(S_IRWXG | S_IRWXO)) {}
    ~PrivateFiles() { umask(previous); }

private:
    mode_t previous;
};

}  // namespace

std::string ReadOrMakeSigningKey(const std::filesystem::path& file) {
    if (!std::filesystem::exists(file)) {
        const PrivateFiles privateFiles;
        WriteFile(file, Base64Encode(Ed25519::GenerateKeys().privateKey));
    }
    return At({file.string()}, [&] {
        const std::string key = Base64Decode(ReadFile(file));
        Ed25519::PublicKeyOf(key);  // Throws for anything that is no key.
        return key;
    });
}

}  // namespace selvarn::packer
