// Making, opening and closing panels. KUISingletonPreload.cpp makes a scene's panels ahead of their use.

#include "client/ui/panels/KUISingleton.h"

#include <algorithm>
#include <ranges>

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/panels/KMaskInfo.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/bundle/Template.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/scene/Screen.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// The panels that fill a 16:9 screen from side to side.
constexpr std::string_view cutScales[] = {
    "GameArmyUICtr",       "GamePageUICtr",   "AchieveUICtr",          "EmailUICtr",
    "GameVipUICtr",        "TopupUICtr",      "GameShiBeiUICtr",       "TaskUICtr",
    "ShopUICtr",           "GameWeaponUICtr", "DreamModelSelectUICtr", "DreamlandEventUICtr",
    "MapEquipPageUICtr",   "AllHeroUICtr",    "GameHeroInfoUICtr",     "ScoreUICtr",
    "GameWeaponInfoUICtr", "EventUICtr",      "EndDreamlandUICtr",     "MapCardsPageUICtr",
    "SeeSuitUICtr",        "UpgradeUICtr",    "MachineUICtr",          "DreamlandProgressRewardUICtr",
    "RobotPageUICtr",      "RobotShopUICtr",  "RobotSportsUICtr"};

// An absolute scale, not a factor on the panel's own scale. It is small enough that the panel
// seems to grow from a point.
constexpr float kEnterStartScale = 0.01f;
// A factor on the resting scale: a panel that rests at 0.8 grows to 0.84 before it settles back.
constexpr float kEnterOvershoot = 1.05f;
constexpr float kEnterRise = 100;
constexpr float kEnterGrowSeconds = 0.3f;
constexpr float kEnterSettleSeconds = 0.13f;

}  // namespace

KUISingleton::KUISingleton() = default;

// Must run before a panel or a mask is made, because `MakePanel` and `InsOneMask` use these two
// members unchecked.
void KUISingleton::Init() {
    normalParent = KTool::GetUIParent();
    maskPrefab = KLoad::LoadGo(eABType::CommonPrefab, "KMask");
}

Ref<KUIPanel> KUISingleton::TryGetUI(const PanelId& id) {
    const Ref<KUIPanel>* cached = dicAllPanel.Find(TranKey(id));
    return cached ? *cached : MakePanel(id);
}

// Makes the panel and caches it under its key. It doesn't look for an earlier one, so callers go
// through `TryGetUI`, which keeps a panel from being made twice.
Ref<KUIPanel> KUISingleton::MakePanel(const PanelId& id) {
    const Shared<Template> prefab = KLoad::LoadGo(id.type, id.name);
    if (!prefab) {
        Log::Warning(I18n::GetText("PanelPath里面找不到: ") + TranKey(id));
        return {};
    }
    const Ref<Node> node = prefab->Instantiate(&*normalParent);
    const Ref<KUIPanel> panel = node->GetComponent<KUIPanel>();
    if (!panel) {
        Log::Error("the template {} has no panel controller on its root", id.name);
        // The instance already hangs under the common parent, so it has to be removed again or it
        // would stay on the screen without an owner.
        node->DestroyImmediate();
        return {};
    }
    // Read before `Init` runs, so that the template's own scale counts, whatever `Init` does to
    // the node.
    const float scale = GetScale(id.name, node->GetLocalScale().x);
    // Cached before `Init`, so that a request for the same id from within `Init` finds this panel
    // instead of making a second one.
    dicAllPanel[TranKey(id)] = panel;
    // A panel whose `Init` fails can still be closed, and the scene's other panels are still made.
    Guarded([&] { panel->Init(); });
    panel->InitSomeInfo(id, scale);
    return panel;
}

// Neither the window nor the stack learns of the panel. `GetCurTopPanel` and `AccountReplaced`
// therefore pass it by, while `FitScreen` and `ClearAllGo` still reach it through the cache.
Ref<KUIPanel> KUISingleton::OpenPanel(const PanelId& id, const PanelArgs& args) {
    const Ref<KUIPanel> panel = TryGetUI(id);
    if (panel) panel->Enter(args);
    return panel;
}

Ref<KUIPanel> KUISingleton::OpenWindow(const PanelId& id, const PanelArgs& args) {
    const Ref<KUIPanel> panel = TryGetUI(id);
    // The panel is fetched before anything closes, so a missing template leaves the present window
    // and its popups as they are.
    if (!panel) return {};
    while (!stackAllPopup.empty()) ClosePopupAt(stackAllPopup.size() - 1, false);
    DialogMng::Instance().HideInfo();
    // If the panel asked for is already the window, it exits here and is entered anew below.
    // `nowWindow` names the old window until `Enter` has returned.
    if (nowWindow) nowWindow->Exit();
    panel->Enter(args);
    nowWindow = panel;
    if (KApp::Exists()) KApp::Instance().RepeatConnectionDialog();
    return panel;
}

Ref<KUIPanel> KUISingleton::OpenPopup(const PanelId& id, const PopupTypes& types, const PanelArgs& args) {
    // The popup is on the stack before `Enter` runs, so `GetCurTopPanel` already gives it there.
    const Ref<KUIPanel> panel = selfShowPopupPanel(id);
    if (!panel) return {};
    // Set before `Enter`, so that the types of this opening hold there, not those of an earlier
    // one.
    panel->SetPanelType(types);
    panel->Enter(args);
    // Asks the other popups from the top down and stops at the first that answers true.
    for (auto other = stackAllPopup.rbegin(); other != stackAllPopup.rend(); ++other) {
        if (*other != panel && (*other)->NowAddPanel()) break;
    }
    if (Contains(types, ePopupType::EnterAnim)) EnterAnim(panel);
    return panel;
}

Ref<KUIPanel> KUISingleton::OpenPopup(const PanelId& id, ePopupType type, const PanelArgs& args) {
    return OpenPopup(id, PopupTypes{type}, args);
}

Ref<KUIPanel> KUISingleton::OpenPopupNormal(const PanelId& id, const PanelArgs& args) {
    return OpenPopup(id, PopupTypes{ePopupType::EnterAnim, ePopupType::CloseUpdate}, args);
}

Ref<KUIPanel> KUISingleton::OpenPopupEnterAnim(const PanelId& id, const PanelArgs& args) {
    return OpenPopup(id, ePopupType::EnterAnim, args);
}

Ref<KUIPanel> KUISingleton::OpenPopupNoMask(const PanelId& id, const PanelArgs& args) {
    return OpenPopup(id, ePopupType::NoMask, args);
}

Ref<KUIPanel> KUISingleton::selfShowPopupPanel(const PanelId& id) {
    const Ref<KUIPanel> panel = TryGetUI(id);
    if (!panel) return {};
    // Keeps a popup on the stack only once: with A, B, C open, opening A again gives B, C, A.
    // `ClosePopupAt` removes a single entry, so a second one would leave a closed panel on the
    // stack.
    std::erase(stackAllPopup, panel);
    stackAllPopup.push_back(panel);
    return panel;
}

void KUISingleton::ClosePopupPanel(const PanelId& id, bool update) {
    if (!HasPopup()) return;
    // At most one entry can match a given panel. An id that isn't on the stack does nothing, and
    // without a warning if other popups are open.
    const auto found = std::ranges::find_if(stackAllPopup, [&](const Ref<KUIPanel>& popup) { return popup->Same(id); });
    if (found != stackAllPopup.end()) ClosePopupAt(found - stackAllPopup.begin(), update);
}

void KUISingleton::ClosePopupPanel(bool update) {
    if (HasPopup()) ClosePopupAt(stackAllPopup.size() - 1, update);
}

// Logs a warning when the stack is empty, so it suits requests to close something rather than a
// plain question.
bool KUISingleton::HasPopup() const {
    if (stackAllPopup.empty()) Log::Warning(I18n::GetText("确定还有弹窗吗？"));
    return !stackAllPopup.empty();
}

// `index` must lie within the stack; callers check that first.
void KUISingleton::ClosePopupAt(std::size_t index, bool update) {
    // A copy of the reference, since the entry it came from is erased next.
    const Ref<KUIPanel> closed = stackAllPopup[index];
    // Taken off before `Exit`, so that code run from there sees the stack without this popup and
    // can't close it a second time.
    stackAllPopup.erase(stackAllPopup.begin() + index);
    closed->Exit();
    if (!update) return;
    // With A, B, C open, C closes at index 2. If its `Exit` also closes B, only A is left, the
    // index drops to 1, and A at 0 is the one beneath.
    index = std::min(index, stackAllPopup.size());  // `Exit` may have closed others.
    // At index 0 no popup lies beneath, so the window is updated instead, if there is one.
    if (const Ref<KUIPanel> beneath = index > 0 ? stackAllPopup[index - 1] : nowWindow) beneath->UpdatePanel();
}

void KUISingleton::AccountReplaced() {
    // A copy, because a popup's answer may close popups and so change the member during the walk.
    const std::vector<Ref<KUIPanel>> popups = stackAllPopup;
    for (const Ref<KUIPanel>& popup : popups | std::views::reverse) {
        // One above it may have closed it.
        if (Contains(stackAllPopup, popup)) popup->AccountReplaced();
    }
    if (nowWindow) nowWindow->AccountReplaced();
}

// Goes through the whole cache, closed panels included, since those are shown again later without
// being made anew.
void KUISingleton::FitScreen() {
    for (const auto& [key, panel] : dicAllPanel) {
        if (panel) panel->FitScreen();
    }
}

Ref<KUIPanel> KUISingleton::GetCurTopPanel() const { return stackAllPopup.empty() ? nowWindow : stackAllPopup.back(); }

void KUISingleton::ClearAllGo() {
    // Stopped first, so that the preloading can't add panels to a cache that is being emptied.
    cor.Stop();
    nowWindow = nullptr;
    stackAllPopup.clear();
    // The cache stays whole until all have ended, because one panel's `End` may ask for another.
    for (const auto& [key, panel] : OrderedMap(dicAllPanel)) {
        if (panel) panel->Clear();
    }
    dicAllPanel.Clear();
}

Ref<KMaskInfo> KUISingleton::InsOneMask() {
    const Ref<KMaskInfo> mask = maskPrefab->Instantiate(normalParent)->AddComponent<KMaskInfo>();
    mask->Init();
    return mask;
}

// Grows and lifts the panel together for 0.3 seconds, then settles its scale for 0.13, after which
// `AnimEnd` is called.
void KUISingleton::EnterAnim(const Ref<KUIPanel>& panel) {
    const Sequence sequence(panel);
    panel->SetEnterAnim(sequence);

    const Ref<Node> node = panel->GetNode();
    // Scale and place come from the panel, not from the node, which may still hold the values of
    // an animation that was cut short.
    const float scale = panel->GetOldScale();
    const Vec2 position = panel->GetOldPos();
    node->SetLocalScale(kEnterStartScale);
    node->SetLocalPosition(position - Vec2(0, kEnterRise));
    sequence.Append(Tweens::Scale(node, kEnterOvershoot * scale, kEnterGrowSeconds).SetEase(Ease::OutQuart))
        .Join(Tweens::MoveLocal(node, position, kEnterGrowSeconds).SetEase(Ease::OutQuart))
        .Append(Tweens::Scale(node, scale, kEnterSettleSeconds).SetEase(Ease::InQuart))
        .OnComplete({panel, &KUIPanel::AnimEnd});
}

// The bundle kind is part of the key, so templates of the same name in two kinds of bundle stay
// apart.
std::string KUISingleton::TranKey(const PanelId& id) { return EnumName(id.type) + id.name; }

float KUISingleton::GetScale(std::string_view name, float old) {
    if (!KApp::IsIPhone4() || !Contains(cutScales, name)) return old;
    const Vec2 reference = KTool::GetRootScaler()->GetReferenceResolution();
    // With a reference of 1920 by 1080 and a screen of 1024 by 768, this is 1080 * 1.333 / 1920 =
    // 0.75 of the old scale. A screen shaped like the reference keeps the old scale.
    return reference.y * (Screen::Size().x / Screen::Size().y) / reference.x * old;
}

}  // namespace selvarn
