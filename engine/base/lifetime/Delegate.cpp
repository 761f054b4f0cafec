/*
 * Instantiates the delegate without arguments or result, which the header declares extern.
 */
#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

template class Delegate<void()>;

}  // namespace selvarn
