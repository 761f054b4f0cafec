#pragma once

namespace selvarn {

/// Work that ends on a later frame, such as a download. A routine waits for it with `co_await Finished(operation)`.
class AsyncOperation {
public:
    virtual ~AsyncOperation() = default;

    /// True once it has ended, in success or failure.
    virtual bool IsDone() const = 0;
};

}  // namespace selvarn
