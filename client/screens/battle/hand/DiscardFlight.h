#pragma once

#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class MapBattlingUICtr;
class Node;

/// Tosses the card up to the left or the right, and lets it shrink into the discard pile. Its node owns the flight.
void FlyToDiscardPile(const MapBattlingUICtr& screen, const Ref<Node>& card, bool tossLeft, Action<> landed);

}  // namespace selvarn
