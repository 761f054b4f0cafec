#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace selvarn {

/// Counts a time down in a widget, once a second. It stops for good when the widget is hidden, so start it on every
/// showing.
///
///     countdown.Start(*this, endsAt - KApp::GetNowTimeLong(), {this, &Panel::ShowTimeLeft});
class Countdown {
public:
    /// Replaces the one that is running. From the next frame on `show` gets the seconds that are left; its last call,
    /// with 0, may start another.
    void Start(Component& widget, std::int64_t seconds, Action<std::int64_t> show);
    void Stop() const;

private:
    static Routine Run(std::int64_t seconds, Action<std::int64_t> show);

    RoutineHandle routine;
};

}  // namespace selvarn
