/*
 * Builds panel ids, either empty or from a bundle kind and template name.
 */
#include "client/ui/panels/PanelId.h"

namespace selvarn {

PanelId::PanelId() = default;

PanelId::PanelId(eABType type, std::string name) : type(type), name(std::move(name)) {}

}  // namespace selvarn
