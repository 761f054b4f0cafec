#pragma once

#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Graphic;

/// Lets a prompt fade and come back for as long as it lives.
void Blink(const Ref<Graphic>& prompt);

}  // namespace selvarn
