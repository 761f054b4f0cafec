/*
 * Looks for a live component of exactly the wanted class before making one.
 */
#include "client/core/MonoSingleton.h"

#include "client/i18n/I18n.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"

namespace selvarn {

Ref<Component> FindOrCreateManager(const std::type_info& type, ComponentFactory factory) {
    auto found = Scene::FindAll<Component>();
    std::erase_if(found, [&type](const Ref<Component>& candidate) {
        // typeid needs a reference to the object to see its real class. A derived class does not
        // match.
        const Component& component = *candidate;
        return typeid(component) != type;
    });
    if (found.size() > 1) Log::Info(I18n::GetText("该类型存在不止一个"));
    if (!found.empty()) return found.front();

    const std::string name = TypeName(type);
    // An inactive node of this name is passed over, and a new one is made.
    const Ref<Node> named = Scene::FindByName(name, Search::ActiveOnly);
    return (named ? named : Node::Create(name))->AddComponent(factory);
}

}  // namespace selvarn
