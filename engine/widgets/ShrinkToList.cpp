/*
 * Fits a node's height to its scroll list each frame, between `least` and the height the node had
 * in `Awake`.
 */
#include "engine/widgets/ShrinkToList.h"

#include <algorithm>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/widgets/ScrollView.h"

namespace selvarn {

SELVARN_COMPONENT(ShrinkToList);

void ShrinkToList::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("least", least);
}

void ShrinkToList::Awake() {
    greatest = GetNode()->GetSize().y;
    list = GetNode()->GetComponentInChildren<ScrollView>(Search::All);
}

void ShrinkToList::LateUpdate() {
    if (!list) return;
    const Node& content = *list->GetContent();
    const float spare = content.GetParent()->GetSize().y - content.GetSize().y * content.GetLocalScale().y;
    const float height = GetNode()->GetSize().y;
    // Taking the spare room off the height leaves the content plus what surrounds the window:
    // height 800, window 700 and content 250 give 800 - 450 = 350. The inner `min` keeps the lower
    // bound from passing the upper one, which `clamp` requires.
    const float wanted = std::clamp(height - spare, std::min(least, greatest), greatest);
    if (wanted != height) GetNode()->SetHeight(wanted);
}

}  // namespace selvarn
