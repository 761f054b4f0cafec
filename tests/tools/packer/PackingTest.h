/*
 * Gives a packing test a temporary folder with a minimal content tree, and options that point the
 * packer into it. A derived fixture's constructor runs after this one, so it can write bundles.xml
 * again before Pack reads it.
 */
#pragma once

#include "engine/bundle/Bundle.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tools/packer/Packer.h"

namespace selvarn::packer {

/// A test with a content folder of its own, at version 2.5 and without bundles, for `Pack(options)`.
class PackingTest : public EngineTest {
protected:
    PackingTest() {
        Write("version.json", R"({"BigVersion": 2, "SmallVersion": 5, "realUrl": "http://host/"})");
        Write("bundles.xml", "<bundles/>");
    }

    void Write(const std::string& file, std::string_view text) { WriteFile(folder / "content" / file, text); }
    Shared<Bundle> Open(const std::string& name) { return Bundle::Open(options.packageFolder / name); }

    TemporaryFolder folder;
    // Must stay below `folder`: members are initialised in order of declaration, and these paths
    // are built from it.
    PackOptions options{.contentFolders = {folder / "content"},
                        .packageFolder = folder / "data",
                        .keyFile = folder / "keys/private",
                        .publicKeyFile = folder / "keys/public",
                        .cacheFolder = folder / "cache",
                        .jobs = 2};
};

}  // namespace selvarn::packer
