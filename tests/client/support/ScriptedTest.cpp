/*
 * Lets a test act as the publisher of the client's scripts. The constructor makes a key pair and
 * puts its public half into the settings, so bundles signed with the private half count as
 * genuine. `StartScripts` loads a hotfix bundle with the entry module before it starts the script
 * manager.
 */
#include "tests/client/support/ScriptedTest.h"

#include "client/assets/LuaMng.h"
#include "client/core/settings/AppSettings.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"

namespace selvarn {

ScriptedTest::ScriptedTest() : privateKey(Ed25519::GenerateKeys().privateKey) {
    AppSettings::Current().scriptPublicKey = Base64Encode(Ed25519::PublicKeyOf(privateKey));
}

Shared<Bundle> ScriptedTest::LoadBundle(const std::string& name, const Files& files, Signature signature) {
    BundleWriter writer(name);
    // Signs while the bundle is still empty, so the signature does not fit once entries follow.
    // This takes at least one file.
    if (signature == Signature::OfOtherContent) writer.Sign(privateKey);
    for (const auto& [entry, text] : files) writer.Add(entry, text);
    if (signature == Signature::Valid) writer.Sign(privateKey);
    if (signature == Signature::OtherKey) writer.Sign(Ed25519::GenerateKeys().privateKey);
    // Keeps a share of the bundle, so it stays loaded for the rest of the test even if the caller
    // drops the result.
    return bundles.emplace_back(Bundle::FromBytes(writer.Write()));
}

Shared<Bundle> ScriptedTest::LoadHotfix(const Files& files, Signature signature) {
    return LoadBundle("common/hotfix", files, signature);
}

void ScriptedTest::StartScripts(const std::string& main) {
    LoadHotfix({{"texts/main.lua", main}});
    LuaMng::Instance().Init();
}

std::string ScriptedTest::GetGlobalText(const std::string& name) {
    // A global that is not a text also gives the empty text, so a test cannot tell these cases
    // apart.
    return LuaMng::Instance().LuaEnv().GetGlobals().Get(name).TryAs<std::string>().value_or("");
}

}  // namespace selvarn
