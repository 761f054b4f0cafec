#pragma once

#include <filesystem>

#include "engine/base/AsyncOperation.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Bundle;

/// A bundle that is loaded on the next frame, so that a list of them leaves time to draw between its files.
///
///     const auto request = MakeShared<BundleRequest>(path);
///     co_await Finished(request);
class BundleRequest final : public AsyncOperation {
public:
    explicit BundleRequest(std::filesystem::path file);

    bool IsDone() const override;
    /// None when the file is missing or no bundle, which is logged.
    Shared<Bundle> GetBundle();

private:
    std::filesystem::path file;
    int startFrame;
    bool read = false;
    Shared<Bundle> bundle;
};

}  // namespace selvarn
