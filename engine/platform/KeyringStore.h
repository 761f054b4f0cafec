#pragma once

#include <string>

#include "engine/platform/SecretStore.h"

namespace selvarn {

/// The desktop's keyring. One that is missing, locked or silent holds the game up once, for two seconds at most;
/// secrets then last only until the game ends.
class KeyringStore : public SecretStore {
public:
    explicit KeyringStore(std::string applicationName);

    std::optional<std::string> Load(const std::string& name) override;
    void Store(const std::string& name, const std::string& secret) override;

private:
    std::string applicationName;
    MemorySecretStore known;
    bool available = true;
};

}  // namespace selvarn
