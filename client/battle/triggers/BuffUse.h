#pragma once

namespace selvarn {

/// What reading a buff does to it: nothing, or it spends a stack. The later hits of an action read one that the first
/// hit has used already, and count the stack that was spent.
enum class BuffUse { Peek, Use, UsedAlready };

}  // namespace selvarn
