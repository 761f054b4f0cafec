#pragma once

#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Text;

/// What stands on a button that buys. Numbers and words have fonts of their own, which look alike at different sizes.
namespace PriceLabel {

/// In the region's currency.
void ShowMoney(const Ref<Text>& label, float price);
/// For what has been paid for already.
void ShowClaim(const Ref<Text>& label);

}  // namespace PriceLabel

}  // namespace selvarn
