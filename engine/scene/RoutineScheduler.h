#pragma once

#include <memory>
#include <vector>

#include "engine/base/Service.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/scene/Routine.h"

namespace selvarn {

class Component;

/// One started routine, with the routines it has called and what the innermost of them waits for.
class RoutineTask final : public AsyncOperation {
public:
    /// It ends when `owner` is destroyed or `generation`, a counter inside the owner, changes.
    RoutineTask(Routine routine, Ref<Component> owner, const int* generation);

    bool IsDone() const override;
    void Stop() { stopped = true; }

    void Suspend(Routine::Frame innermost, const Wait& reason);
    bool IsDue(bool atEndOfFrame) const;
    void Resume();
    /// Frees the coroutine's variables, although others may still wait for this task.
    void Release();

private:
    Routine routine;
    Ref<Component> owner;
    const int* generation;
    int startGeneration;
    bool stopped = false;

    Routine::Frame waiting;
    Wait wait;
    int waitFrame = 0;
    double deadline = 0;
};

/// Resumes the routines in the order in which they were started.
class RoutineScheduler : public Service<RoutineScheduler> {
public:
    ~RoutineScheduler();

    /// Runs the routine up to its first wait.
    RoutineHandle Start(Routine routine, Ref<Component> owner, const int* generation);

    void RunFrame() { ResumeDue(false); }
    void RunEndOfFrame();

private:
    void ResumeDue(bool atEndOfFrame);

    std::vector<std::shared_ptr<RoutineTask>> tasks;
};

}  // namespace selvarn
