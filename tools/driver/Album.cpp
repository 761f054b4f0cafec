/*
 * Records which panels have been seen and saves numbered pictures of the screen. Take adds to the
 * set of seen names, and GetMissingPanels compares that set with the panels of all scenes.
 */
#include "tools/driver/Album.h"

#include "client/core/tools/KTool.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/platform/Files.h"
#include "engine/render/Renderer.h"
#include "engine/render/pictures/Bitmap.h"

namespace selvarn {

std::vector<std::string> Album::ListPanelsBut(const std::function<bool(const std::string&)>& known) {
    // A set, because a panel may belong to several scenes; it also puts the names in order.
    std::set<std::string> names;
    for (const eSceneType scene : EnumValues<eSceneType>()) {
        for (const PanelId& id : KUISingleton::GetScenePanels(scene)) {
            if (!known(id.name)) names.insert(id.name);
        }
    }
    return {names.begin(), names.end()};
}

Album::Album(std::filesystem::path folder) : folder(std::move(folder)) {}

void Album::Take(const std::string& name) {
    // One panel's template is not named after its class, and another is only ever a part of others.
    for (const Ref<KUIPanel>& panel : KTool::GetUIParent()->GetComponentsInChildren<KUIPanel>()) {
        // Both names are noted, so a panel counts as seen if its listed name matches either one.
        shownPanels.insert({panel->GetNode()->GetName(), TypeName(typeid(*panel))});
    }
    // The panels have been noted by now, so GetMissingPanels works without a folder too.
    if (folder.empty()) return;
    WriteFile(std::filesystem::absolute(folder / fmt::format("{:03}-{}.png", ++count, name)),
              Renderer::Capture().ToPng());
}

std::vector<std::string> Album::GetMissingPanels() const {
    return ListPanelsBut([this](const std::string& name) { return shownPanels.contains(name); });
}

}  // namespace selvarn
