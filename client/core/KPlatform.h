#pragma once

#include <string>

namespace selvarn {

enum class PlatformKind;

/// What the build and the platform decide: folder names, file names and whether there is an SDK.
class KPlatform {
public:
    KPlatform() = delete;

    /// Whether this is a build without bundles and hot update. None is.
    static bool IsSimple();
    static bool IsAndroid();
    static bool IsIOS();

    /// The folder of a platform's bundles, on the device and on the update server; empty when it has none.
    static std::string GetPlatformForAssetBundles(PlatformKind platform);
    static std::string GetPlatformName();

    /// The two files that describe a set of bundles.
    enum class UpdateFile { Version, List };
    static std::string GetVersionFileName(UpdateFile file);
};

}  // namespace selvarn
