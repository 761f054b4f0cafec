#pragma once

namespace selvarn {

class JsonMachineBattleInfo;

/// Takes out of the script all that the replay could not show: actions without their numbers, rounds without actions,
/// and rewards that are none. The battle then still goes on to its result.
void LeaveOutDamaged(JsonMachineBattleInfo& script);

}  // namespace selvarn
