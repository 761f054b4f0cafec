#pragma once

#include <vector>

#include "engine/bundle/Template.h"
#include "engine/scene/Node.h"

namespace selvarn {

/// Leaves `count` widgets to fill, at the front of `widgets`. Missing ones are made under `parent` and initialised;
/// surplus ones are hidden and kept for later.
template <class T>
void KeepWidgets(std::vector<Ref<T>>& widgets, std::size_t count, const Shared<Template>& pattern,
                 const Ref<Node>& parent) {
    while (widgets.size() < count) {
        widgets.push_back(pattern->Instantiate(parent)->GetComponent<T>());
        widgets.back()->Init();
    }
    for (std::size_t i = count; i < widgets.size(); ++i) widgets[i]->GetNode()->SetActive(false);
}

}  // namespace selvarn
