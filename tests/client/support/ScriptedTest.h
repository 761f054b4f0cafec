#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/lifetime/Shared.h"
#include "tests/client/support/ClientTest.h"
#include "tests/support/SkipWithoutSlots.h"

namespace selvarn {

class Bundle;

/// A client whose scripts the test writes, signs and loads itself.
class ScriptedTest : public ClientTest {
protected:
    enum class Signature { Valid, None, OtherKey, OfOtherContent };
    /// By their entries in the bundle, such as "texts/main.lua".
    using Files = std::map<std::string, std::string>;

    ScriptedTest();

    Shared<Bundle> LoadBundle(const std::string& name, const Files& files, Signature signature = Signature::Valid);
    Shared<Bundle> LoadHotfix(const Files& files, Signature signature = Signature::Valid);
    /// Starts the scripts with this as their entry module.
    void StartScripts(const std::string& main);

    /// The empty text when the scripts have no such global.
    static std::string GetGlobalText(const std::string& name);

private:
    std::string privateKey;
    std::vector<Shared<Bundle>> bundles;
};

}  // namespace selvarn
