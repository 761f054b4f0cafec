// Which panels each scene has, and making them behind the loading screen.

#include "client/ui/panels/KUISingleton.h"

namespace selvarn {
namespace {

constexpr float kSecondsBeforeFinish = 0.1f;

// `Group` needs a member `None`, which names no panel and is left out. The others become ids in
// the order of the enumeration.
template <class Group>
std::vector<PanelId> PanelsOf() {
    std::vector<PanelId> panels;
    for (const Group member : EnumValues<Group>()) {
        if (member != Group::None) panels.emplace_back(member);
    }
    return panels;
}

/// The groups that come before those which every scene after the login has.
std::vector<std::vector<PanelId>> OwnGroupsOf(eSceneType scene) {
    switch (scene) {
        case eSceneType::Game:
            return {PanelsOf<KUIName_Game>(), KUISingleton::GetDreamAndGameHelps(),
                    KUISingleton::GetRobotAndGameHelps()};
        case eSceneType::Dream:
            return {PanelsOf<KUIName_Dream>(), KUISingleton::GetDreamAndGameHelps()};
        case eSceneType::Robot:
            return {PanelsOf<KUIName_Robot>(), KUISingleton::GetRobotAndGameHelps()};
        case eSceneType::Draw:
            return {PanelsOf<KUIName_Draw>(), KUISingleton::GetDreamAndGameHelps()};
        // The login scene lands here too, so it gets no group of its own.
        default:
            return {};
    }
}

}  // namespace

std::vector<PanelId> KUISingleton::GetCommonn() { return PanelsOf<KUIName_Common>(); }

std::vector<PanelId> KUISingleton::GetUnLessLogin() { return PanelsOf<KUIName_UnLessLogin>(); }

std::vector<PanelId> KUISingleton::GetDreamAndGameHelps() { return PanelsOf<KUIName_DreamAndGame>(); }

std::vector<PanelId> KUISingleton::GetRobotAndGameHelps() { return PanelsOf<KUIName_RobotAndGame>(); }

// Joins the scene's own groups, then the group for scenes after the login, then the common one.
// For the login scene only the common panels remain.
std::vector<PanelId> KUISingleton::GetScenePanels(eSceneType scene) {
    auto groups = OwnGroupsOf(scene);
    if (scene != eSceneType::Login) groups.push_back(GetUnLessLogin());
    groups.push_back(GetCommonn());

    std::vector<PanelId> panels;
    for (const auto& group : groups) panels.insert(panels.end(), group.begin(), group.end());
    return panels;
}

void KUISingleton::LoadABProgrss(eSceneType scene, Action<float> progress, Action<> finish) {
    delProgress = std::move(progress);
    delFinsh = std::move(finish);
    LoadAB(scene);
}

void KUISingleton::LoadAB(eSceneType scene) {
    // Without this, two routines would report to the same callbacks. Panels that the stopped one
    // has made stay cached and are found again.
    cor.Stop();
    cor = StartRoutine(IeLoadUIPrefab(GetScenePanels(scene)));
}

// Takes the list by value, because the routine runs on over many frames after its caller has
// returned.
Routine KUISingleton::IeLoadUIPrefab(std::vector<LoadUIHelp> helps) {
    for (std::size_t i = 0; i < helps.size(); ++i) {
        // Must be asked before `TryGetUI`, which puts the panel into the cache itself.
        const bool wasCached = dicAllPanel.Contains(TranKey(helps[i]));
        const Ref<KUIPanel> panel = TryGetUI(helps[i]);
        if (!panel) break;
        // Of four panels the shares are 0, 0.25, 0.5 and 0.75; the finish callback stands for the
        // end.
        delProgress(static_cast<float>(i) / static_cast<float>(helps.size()));
        // Only a panel made just now is hidden. A cached one may be open at this moment and must
        // stay visible.
        if (!wasCached) panel->BaseShowOrHide(false);
        co_await NextFrame();
    }
    co_await Seconds(kSecondsBeforeFinish);
    delFinsh();
}

}  // namespace selvarn
