#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// Events that the analytics service knows by number.
SELVARN_ENUM(StandardEventType, Default, LevelAchieved, AddPaymentInfo, AddToCard, AddToWishList, CompleteRegistration,
             CompletedTutorial, InitiatedCheckout, Purchase, Rate, Search, SpentCredits, UnlockedAchievement,
             ContentView);

/// Events that it knows by name.
SELVARN_ENUM(CustomEventType, launch, event1, event2, event3, event4, event5, event6, event7, event8, event9, event10,
             event11, event12);

}  // namespace selvarn
