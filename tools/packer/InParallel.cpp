/*
 * Calls `work` once for each index below `count`, on the calling thread and up to `jobs` - 1
 * helpers, and passes on a failure.
 */
#include "tools/packer/InParallel.h"

#include <atomic>
#include <exception>
#include <thread>
#include <vector>

namespace selvarn::packer {

void InParallel(std::size_t count, int jobs, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::exception_ptr> failures(count);
    const auto run = [&] {
        for (std::size_t index; (index = next++) < count;) {
            try {
                work(index);
            } catch (...) {
                failures[index] = std::current_exception();
                // No further index is handed out, while calls already running finish.
                next = count;
            }
        }
    };
    {
        // Leaving this block joins the helpers, so `failures` is complete when read.
        std::vector<std::jthread> helpers;
        for (int i = 1; i < jobs && std::cmp_less(i, count); ++i) helpers.emplace_back(run);
        run();
    }
    for (const std::exception_ptr& failure : failures) {
        if (failure) std::rethrow_exception(failure);
    }
}

}  // namespace selvarn::packer
