#pragma once

#include <vector>

#include "engine/bundle/Template.h"
#include "engine/scene/Node.h"

namespace selvarn {

/// Leaves `count` widgets to fill, at the front of `widgets`. Missing ones are made under `parent` and initialised with
/// `initArgs`; surplus ones are hidden and kept for later.
template <class T, class... Args>
void KeepWidgets(std::vector<Ref<T>>& widgets, std::size_t count, const Shared<Template>& pattern,
                 const Ref<Node>& parent, const Args&... initArgs) {
    while (widgets.size() < count) {
        widgets.push_back(pattern->Instantiate(parent)->GetComponent<T>());
        widgets.back()->Init(initArgs...);
    }
    for (std::size_t i = count; i < widgets.size(); ++i) widgets[i]->GetNode()->SetActive(false);
}

}  // namespace selvarn
