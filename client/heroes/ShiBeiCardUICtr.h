#pragma once

#include <vector>

#include "client/ui/KUIBase.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonCardModel;

/// The stele's tab on which fragments imprint cards and raise their stars.
/// A `type` is the number of a card faction, or 0 for all cards.
class ShiBeiCardUICtr : public KUIBase {
public:
    /// The owned cards, and then a new record without a star for each other card whose fragments are in the bag.
    static std::vector<Shared<JsonCardModel>> GetNoOrderCards(int type);
    /// Whether the fragments raise one of those by a star.
    static bool ShiBeiCardCanUpgrade(int type);
    static bool HaveInfo();
};

}  // namespace selvarn
