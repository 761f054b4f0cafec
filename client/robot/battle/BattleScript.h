#pragma once

namespace selvarn {

class JsonMachineBattleInfo;

/// Takes out of the script all that the replay could not show: actions without their numbers, and rounds without
/// actions. The battle then still goes on to its result.
void LeaveOutDamaged(JsonMachineBattleInfo& script);

}  // namespace selvarn
