/*
 * Answers how large a deck is asked for, with one constant that depends on no state.
 */
#include "client/screens/dreamland/DreamSpecialUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {
namespace {

constexpr int kNeedCountOutsideRun = 12;

}  // namespace

int DreamSpecialUICtr::GetNeedCount() {
    NotBuiltYet("DreamSpecialUICtr::GetNeedCount");
    return kNeedCountOutsideRun;
}

}  // namespace selvarn
