/*
 * Answers the request for the figures' parent with an empty reference.
 */
#include "client/screens/dreamland/DreamlandUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

Ref<Node> DreamlandUICtr::GetSkelParent() const {
    NotBuiltYet("DreamlandUICtr::GetSkelParent");
    return {};
}

}  // namespace selvarn
