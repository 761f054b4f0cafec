#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "engine/base/AsyncOperation.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class RoutineTask;

/// Work that spans frames: a coroutine that `Component::StartRoutine` runs.
///
///     Routine Lantern::Blink(int times) {
///         for (int i = 0; i < times; ++i) {
///             co_await Seconds(0.3f);
///             Toggle();
///         }
///     }
///
/// It takes its parameters by value and is never a capturing lambda, because it outlives the call that made it.
/// It may wait for `NextFrame()`, `EndOfFrame()`, `Seconds(s)`, `Finished(operation or handle)` and another `Routine`,
/// which then runs as a part of this one.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    struct promise_type {
        struct ReturnToCaller : std::suspend_always {
            std::coroutine_handle<> await_suspend(Frame finished) noexcept;
        };

        Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        ReturnToCaller final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }

        RoutineTask* task = nullptr;
        Frame caller;
        std::exception_ptr failure;
    };

    /// A routine that does nothing.
    Routine() = default;
    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, {})) {}
    Routine& operator=(Routine other) noexcept {
        std::swap(frame, other.frame);
        return *this;
    }
    ~Routine();

    bool await_ready() const { return !frame; }
    std::coroutine_handle<> await_suspend(Frame caller);
    void await_resume() const;

private:
    friend class RoutineTask;

    explicit Routine(Frame frame) : frame(frame) {}

    Frame frame;
};

/// Names a started routine or a delayed call. It stays harmless after that has ended.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::weak_ptr<RoutineTask> task) : task(std::move(task)) {}

    bool IsRunning() const;

    /// Stops it for good. A routine that stops itself runs on to its next wait.
    void Stop() const;

private:
    friend class Finished;

    std::weak_ptr<RoutineTask> task;
};

/// What a routine is waiting for.
class Wait {
public:
    bool await_ready() const { return operation && operation->IsDone(); }
    void await_suspend(Routine::Frame waiting);
    void await_resume() const {}

protected:
    friend class RoutineTask;

    bool untilEndOfFrame = false;
    float seconds = 0;
    Shared<const AsyncOperation> operation;
};

class NextFrame : public Wait {};

/// After this frame's updates and tweens, before its destroyed nodes go.
class EndOfFrame : public Wait {
public:
    EndOfFrame() { untilEndOfFrame = true; }
};

/// Scaled game time, and at least until the next frame.
class Seconds : public Wait {
public:
    explicit Seconds(float duration) { seconds = duration; }
};

/// Until a download, a bundle or another routine has ended; no wait at all when it already has.
class Finished : public Wait {
public:
    explicit Finished(Shared<const AsyncOperation> awaited) { operation = std::move(awaited); }
    explicit Finished(const RoutineHandle& routine);

    bool await_ready() const { return !operation || Wait::await_ready(); }
};

}  // namespace selvarn
