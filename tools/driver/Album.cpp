#include "tools/driver/Album.h"

#include "client/core/KTool.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/platform/Files.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Renderer.h"

namespace selvarn {

std::vector<std::string> Album::ListPanelsBut(const std::function<bool(const std::string&)>& known) {
    std::set<std::string> names;
    for (const eSceneType scene : EnumValues<eSceneType>()) {
        for (const PanelId& id : KUISingleton::GetScenePanels(scene)) {
            if (KUISingleton::IsBuilt(id) && !known(id.name)) names.insert(id.name);
        }
    }
    return {names.begin(), names.end()};
}

Album::Album(std::filesystem::path folder) : folder(std::move(folder)) {}

void Album::Take(const std::string& name) {
    for (const auto& node : KTool::GetUIParent()->ViewChildren()) {
        if (node->IsActiveSelf()) shownPanels.insert(node->GetName());
    }
    if (folder.empty()) return;
    WriteFile(std::filesystem::absolute(folder / fmt::format("{:03}-{}.png", ++count, name)),
              Renderer::Capture().ToPng());
}

std::vector<std::string> Album::GetMissingPanels() const {
    return ListPanelsBut([this](const std::string& name) { return shownPanels.contains(name); });
}

}  // namespace selvarn
