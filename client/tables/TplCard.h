#pragma once

#include "client/tables/TplData.h"

namespace selvarn {

/// A row of the card table.
class TplCard : public TplData {
public:
    /// The enemies' cards have the ids strictly between these.
    static constexpr int AICardMinId = 5000;
    static constexpr int AICardMaxId = 6000;
};

}  // namespace selvarn
