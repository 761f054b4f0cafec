// What the screens of a run share that offer options or tell a story.

#pragma once

#include <string>

#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class KUIBase;
class MapEventSelectData;
class Node;
enum class eMapEventEffectType;

/// An option without a price. With an empty `text` it shows the effect's own.
Shared<MapEventSelectData> MakeOption(eMapEventEffectType effect, std::string text, int value = 0);

/// Lets the glow "imgAnim" of a story pulse and its arrow "imgUp" bob, as far as the panel has them. Gives the arrow.
Ref<Node> StartStoryOrnaments(const Ref<KUIBase>& panel);

}  // namespace selvarn
