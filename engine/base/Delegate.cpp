/*
 * Compiles the members of `Delegate<void()>` here, by explicit instantiation.
 */
#include "engine/base/Delegate.h"

namespace selvarn {

template class Delegate<void()>;

}  // namespace selvarn
