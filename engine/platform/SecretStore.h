#pragma once

#include <map>
#include <optional>
#include <string>

namespace selvarn {

/// Protected storage for a few texts, such as a remembered password. It never fails: what cannot be stored is simply
/// not remembered. `Platform::GetSecrets` gives the one in use.
class SecretStore {
public:
    virtual ~SecretStore() = default;

    virtual std::optional<std::string> Load(const std::string& name) = 0;
    /// Replaces any earlier secret of that name.
    virtual void Store(const std::string& name, const std::string& secret) = 0;
};

/// Forgets everything when it goes.
class MemorySecretStore : public SecretStore {
public:
    std::optional<std::string> Load(const std::string& name) override {
        const auto found = secrets.find(name);
        return found == secrets.end() ? std::nullopt : std::optional(found->second);
    }
    void Store(const std::string& name, const std::string& secret) override { secrets[name] = secret; }

private:
    std::map<std::string, std::string> secrets;
};

}  // namespace selvarn
