/*
 * Runs one countdown at a time as a routine of the widget.
 */
#include "client/ui/Countdown.h"

namespace selvarn {

void Countdown::Start(Component& widget, std::int64_t seconds, Action<std::int64_t> show) {
    Stop();
    routine = widget.StartRoutine(Run(seconds, std::move(show)));
}

void Countdown::Stop() const { routine.Stop(); }

Routine Countdown::Run(std::int64_t seconds, Action<std::int64_t> show) {
    // Keeps `show` from running inside `Start`, before the new handle is stored.
    co_await NextFrame();
    for (; seconds > 0; --seconds) {
        show(seconds);
        co_await Seconds(1);
    }
    // Zero or negative seconds come straight here.
    show(0);
}

}  // namespace selvarn
