/*
 * Keeps secrets in the desktop keyring through libsecret, with a copy in memory in front of it.
 * `Load` and `Store` turn to `known` first and reach the keyring through `Ask`, whose result
 * becomes `available`; one failure thus switches the keyring off for as long as this object lives.
 */
#include "engine/platform/KeyringStore.h"

#include <chrono>
#include <future>

#include <libsecret/secret.h>

#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr std::chrono::seconds kPatience(2);
constexpr SecretSchema kSchema = {
    "selvarn.Secret",
    SECRET_SCHEMA_NONE,
    {{"application", SECRET_SCHEMA_ATTRIBUTE_STRING}, {"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

/// Makes a blocking call into the keyring and cancels it when it takes too long. False when it failed.
bool Ask(const std::function<void(GCancellable*, GError**)>& call) {
    GCancellable* cancellable = g_cancellable_new();
    GError* error = nullptr;
    const auto answer = std::async(std::launch::async, call, cancellable, &error);
    if (answer.wait_for(kPatience) == std::future_status::timeout) g_cancellable_cancel(cancellable);
    // Waits even after the cancel: the call still uses `error`, `cancellable` and the caller's
    // captured variables, which must outlive it.
    answer.wait();
    g_object_unref(cancellable);
    // A secret that simply does not exist sets no error, so it does not switch the keyring off.
    if (!error) return true;
    Log::Info("no keyring, so the password is not remembered: {}", error->message);
    g_error_free(error);
    return false;
}

}  // namespace

KeyringStore::KeyringStore(std::string applicationName) : applicationName(std::move(applicationName)) {}

std::optional<std::string> KeyringStore::Load(const std::string& name) {
    if (known.Load(name) || !available) return known.Load(name);
    available = Ask([&](GCancellable* cancellable, GError** error) {
        gchar* secret = secret_password_lookup_sync(&kSchema, cancellable, error, "application",
                                                    applicationName.c_str(), "name", name.c_str(), nullptr);
        // Written from the other thread without a lock, because `Ask` holds the calling thread
        // until the call is over.
        if (secret) known.Store(name, secret);
        secret_password_free(secret);
    });
    return known.Load(name);
}

void KeyringStore::Store(const std::string& name, const std::string& secret) {
    if (known.Load(name) == secret) return;
    known.Store(name, secret);
    if (!available) return;
    const std::string label = applicationName + ": " + name;
    available = Ask([&](GCancellable* cancellable, GError** error) {
        secret_password_store_sync(&kSchema, SECRET_COLLECTION_DEFAULT, label.c_str(), secret.c_str(), cancellable,
                                   error, "application", applicationName.c_str(), "name", name.c_str(), nullptr);
    });
}

}  // namespace selvarn
