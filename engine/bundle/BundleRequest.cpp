/*
 * Counts as done once the frame count passes that of its creation. The loading itself waits for
 * the first GetBundle; later calls return the stored result.
 */
#include "engine/bundle/BundleRequest.h"

#include "engine/bundle/Bundle.h"
#include "engine/scene/Time.h"

namespace selvarn {

BundleRequest::BundleRequest(std::filesystem::path file) : file(std::move(file)), startFrame(Time::FrameCount()) {}

bool BundleRequest::IsDone() const { return Time::FrameCount() > startFrame; }

Shared<Bundle> BundleRequest::GetBundle() {
    if (!std::exchange(read, true)) bundle = Bundle::LoadFromFile(file);
    return bundle;
}

}  // namespace selvarn
