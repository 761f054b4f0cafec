#pragma once

#include "engine/base/lifetime/Shared.h"

// Which entries of the time-limited events the player can have now. `place` is the entry's, from 0.

namespace selvarn {

class EventHeroExchangeModel;
class EventModel;
class EventSignInModel;
class EventTotalConsumeModel;
class EventTotalTopUpModel;

/// What the hero exchange takes.
inline constexpr int kDollId = 19;

enum class ClaimState { Done = -1, NotReached, Available };

ClaimState GetClaimState(const EventSignInModel& event, int place);
ClaimState GetClaimState(const EventTotalTopUpModel& event, int place);
ClaimState GetClaimState(const EventTotalConsumeModel& event, int place);
/// Whatever he costs.
ClaimState GetClaimState(const EventHeroExchangeModel& event, int place);

/// Whether a red dot calls the player to the event: for what is free, and for a hero whose dolls he has. The build that
/// the stores review has none.
bool HasClaim(const Shared<EventModel>& event);

}  // namespace selvarn
