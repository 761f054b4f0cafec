#pragma once

#include <vector>

#include "engine/base/Enum.h"

namespace selvarn {

/// How a popup opens; they combine.
///  - `EnterAnim`: it grows into place, and cannot be closed by its mask meanwhile.
///  - `CloseUpdate`: when it closes itself, the panel beneath gets `UpdatePanel`.
///  - `NoMask`: its mask is invisible, but a tap on that still closes it.
///  - `MaxTop`: it stays above popups that open later.
///  - `NoMaskNoCover`: it has no mask at all, so taps beside it reach what lies beneath.
SELVARN_ENUM(ePopupType, None = 0, EnterAnim, CloseUpdate, NoMask, MaxTop, NoMaskNoCover);

using PopupTypes = std::vector<ePopupType>;

}  // namespace selvarn
