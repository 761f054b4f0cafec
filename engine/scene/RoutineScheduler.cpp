/*
 * Keeps the started routines in a list and resumes those whose wait is over. Start runs a routine
 * to its first wait, where Suspend records the innermost frame and the reason; later passes ask
 * IsDue and call Resume. Ended tasks stay listed until RunEndOfFrame releases them after its own
 * pass.
 */
#include "engine/scene/RoutineScheduler.h"

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Time.h"

namespace selvarn {

RoutineTask::RoutineTask(Routine routine, Ref<Component> owner, const int* generation)
    : routine(std::move(routine)),
      owner(std::move(owner)),
      generation(generation),
      startGeneration(*generation),
      stopped(!this->routine.frame),
      waiting(this->routine.frame) {
    if (waiting) waiting.promise().task = this;
}

bool RoutineTask::IsDone() const { return stopped || !owner || *generation != startGeneration; }

void RoutineTask::Suspend(Routine::Frame innermost, const Wait& reason) {
    waiting = innermost;
    wait = reason;
    waitFrame = Time::FrameCount();
    // A wait of 0.5 seconds begun at 10 is due from 10.4999 on.
    deadline = Time::PreciseNow() + wait.seconds - Time::kTolerance;
}

bool RoutineTask::IsDue(bool atEndOfFrame) const {
    if (wait.untilEndOfFrame != atEndOfFrame) return false;
    if (atEndOfFrame) return true;
    if (wait.operation) return wait.operation->IsDone();
    return Time::FrameCount() > waitFrame && Time::PreciseNow() >= deadline;
}

void RoutineTask::Resume() {
    if (IsDone()) return;
    waiting.resume();
    if (!routine.frame.done()) return;
    stopped = true;
    Guarded([this] { routine.await_resume(); });
}

void RoutineTask::Release() {
    // Set first, so that destructors run by freeing the coroutine already see the task as ended.
    stopped = true;
    wait = {};
    routine = {};
}

RoutineScheduler::~RoutineScheduler() {
    for (const auto& task : std::exchange(tasks, {})) task->Release();
}

RoutineHandle RoutineScheduler::Start(Routine routine, Ref<Component> owner, const int* generation) {
    const auto task = std::make_shared<RoutineTask>(std::move(routine), std::move(owner), generation);
    tasks.push_back(task);
    // The task is listed before it runs, so that routines it starts come after it.
    task->Resume();
    return RoutineHandle(task);
}

void RoutineScheduler::RunEndOfFrame() {
    ResumeDue(true);
    // Releasing a task runs destructors, which may start others.
    for (auto& task : std::exchange(tasks, {})) {
        if (task->IsDone()) {
            task->Release();
        } else {
            tasks.push_back(std::move(task));
        }
    }
}

void RoutineScheduler::ResumeDue(bool atEndOfFrame) {
    // The count is fixed up front, because tasks started during the pass have already run to their
    // first wait.
    for (std::size_t i = 0, count = tasks.size(); i < count; ++i) {
        RoutineTask& task = *tasks[i];
        if (task.IsDue(atEndOfFrame)) task.Resume();
    }
}

}  // namespace selvarn
