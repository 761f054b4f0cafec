#pragma once

#include <functional>

#include <sys/types.h>

namespace selvarn {

/// A copy of this process that runs `work`, for a test that kills it (SIGKILL) at any moment. It also ends when `work`
/// returns or logs an error. A test that has threads cannot have one.
class MortalProcess {
public:
    explicit MortalProcess(const std::function<void()>& work);
    ~MortalProcess() { Kill(); }
    MortalProcess(const MortalProcess&) = delete;
    MortalProcess& operator=(const MortalProcess&) = delete;

    /// Returns once it is dead.
    void Kill();

private:
    pid_t process;
};

}  // namespace selvarn
