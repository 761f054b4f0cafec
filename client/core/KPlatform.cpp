/*
 * Answers questions about the running platform and turns a platform kind, or an update file, into
 * a fixed name. GetPlatformName is the bundle folder lookup applied to the running platform.
 */
#include "client/core/KPlatform.h"

#include "engine/platform/Platform.h"

namespace selvarn {

bool KPlatform::IsSimple() { return false; }

bool KPlatform::IsAndroid() { return Platform::GetKind() == PlatformKind::Android; }

bool KPlatform::IsIOS() { return Platform::GetKind() == PlatformKind::IOS; }

std::string KPlatform::GetPlatformForAssetBundles(PlatformKind platform) {
    switch (platform) {
        case PlatformKind::Android:
            return "Android";
        case PlatformKind::IOS:
            return "iOS";
        case PlatformKind::Windows:
            return "Windows";
        case PlatformKind::Linux:
            return "Linux";
        // Other kinds give the empty text, so a path built from the result needs a check first.
        default:
            return {};
    }
}

std::string KPlatform::GetPlatformName() { return GetPlatformForAssetBundles(Platform::GetKind()); }

std::string KPlatform::GetVersionFileName(UpdateFile file) {
    return file == UpdateFile::Version ? "versionInfo.txt" : "fileInfo.txt";
}

}  // namespace selvarn
