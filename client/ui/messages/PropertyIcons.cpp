/*
 * Finds property icons across two bundles and formats changes as signed text.
 */
#include "client/ui/messages/PropertyIcons.h"

#include "client/assets/KLoad.h"

namespace selvarn {

Shared<Sprite> PropertyIcons::Load(const std::string& name) {
    const Shared<Sprite> shared = KLoad::FindSprite(eABType::DreamAndGameSpriteCommon, name);
    return shared ? shared : KLoad::LoadSprite(eABType::DreamSprite, name);
}

// std::to_string writes the minus sign itself.
std::string PropertyIcons::SignedText(int change) { return (change > 0 ? "+" : "") + std::to_string(change); }

}  // namespace selvarn
