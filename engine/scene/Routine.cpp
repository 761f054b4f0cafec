/*
 * Passes control between the nested coroutines of one task. Awaiting a Routine gives it the
 * caller's task and frame and jumps into it; when it finishes, ReturnToCaller jumps back and
 * await_resume rethrows its failure there. A Wait instead parks the innermost frame in the task
 * until that is resumed.
 */
#include "engine/scene/Routine.h"

#include "engine/base/Log.h"
#include "engine/scene/RoutineScheduler.h"

namespace selvarn {

std::coroutine_handle<> Routine::promise_type::ReturnToCaller::await_suspend(Frame finished) noexcept {
    const promise_type& promise = finished.promise();
    if (!promise.caller) return std::noop_coroutine();
    if (!promise.task->IsDone()) return promise.caller;
    // The caller has been stopped meanwhile, and so will never pass the failure on.
    if (promise.failure) Guarded([&] { std::rethrow_exception(promise.failure); });
    return std::noop_coroutine();
}

Routine::~Routine() {
    if (frame) frame.destroy();
}

std::coroutine_handle<> Routine::await_suspend(Frame caller) {
    RoutineTask* task = caller.promise().task;
    // A routine that has stopped its own task parks here, and the inner one never begins.
    if (task->IsDone()) return std::noop_coroutine();
    frame.promise().task = task;
    frame.promise().caller = caller;
    return frame;
}

void Routine::await_resume() const {
    // An empty routine skips the suspension but still gets here, hence the check of the frame.
    if (frame && frame.promise().failure) std::rethrow_exception(frame.promise().failure);
}

bool RoutineHandle::IsRunning() const {
    const auto running = task.lock();
    return running && !running->IsDone();
}

void RoutineHandle::Stop() const {
    if (const auto running = task.lock()) running->Stop();
}

void Wait::await_suspend(Routine::Frame waiting) { waiting.promise().task->Suspend(waiting, *this); }

Finished::Finished(const RoutineHandle& routine) { operation = Shared<RoutineTask>(routine.task.lock()); }

}  // namespace selvarn
