#pragma once

#include <cstddef>
#include <functional>

namespace selvarn::packer {

/// Calls `work` with every index below `count`, on up to `jobs` threads. After a failure no more work is begun, and
/// the failure of the lowest index is thrown.
void InParallel(std::size_t count, int jobs, const std::function<void(std::size_t)>& work);

}  // namespace selvarn::packer
