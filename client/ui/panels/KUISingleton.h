#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/MonoSingleton.h"
#include "client/tables/AppEnums.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class Template;

/// The panel manager. It makes each panel once a scene and shows it as the one window, as a popup on the stack above
/// the window, or as a plain panel outside both.
///
///     KUISingleton::Instance().OpenPopupNormal(KUIName_Game::ShopUICtr, {shopId}).As<ShopUICtr>();
///
/// Where a template is missing, a warning is logged, the result is empty and nothing changes.
class KUISingleton : public MonoSingleton<KUISingleton> {
public:
    /// One panel to make ahead of its use.
    using LoadUIHelp = PanelId;

    /// Once the common bundles are loaded, before anything but `ClearAllGo`.
    void Init();

    /// The panel, made now if need be, without opening it.
    Ref<KUIPanel> TryGetUI(const PanelId& id);

    Ref<KUIPanel> OpenPanel(const PanelId& id, const PanelArgs& args = {});
    /// Closes all popups and the present window first.
    Ref<KUIPanel> OpenWindow(const PanelId& id, const PanelArgs& args = {});
    /// A popup that is open already comes to the top and is entered again.
    Ref<KUIPanel> OpenPopup(const PanelId& id, const PopupTypes& types, const PanelArgs& args = {});
    Ref<KUIPanel> OpenPopup(const PanelId& id, ePopupType type, const PanelArgs& args = {});
    /// With `EnterAnim` and `CloseUpdate`.
    Ref<KUIPanel> OpenPopupNormal(const PanelId& id, const PanelArgs& args = {});
    Ref<KUIPanel> OpenPopupEnterAnim(const PanelId& id, const PanelArgs& args = {});
    Ref<KUIPanel> OpenPopupNoMask(const PanelId& id, const PanelArgs& args = {});

    /// Closes that popup wherever it stands. With `update`, the panel directly beneath it gets `UpdatePanel`.
    void ClosePopupPanel(const PanelId& id, bool update);
    /// The same for the top popup.
    void ClosePopupPanel(bool update);

    /// Tells every open panel, the top one first.
    void AccountReplaced();
    /// The screen has another shape, to which the widest panels shrink or grow.
    void FitScreen();

    /// The top popup, else the window.
    Ref<KUIPanel> GetCurTopPanel() const;

    /// Stops any preloading and destroys every panel: each gets `End`, none gets `Exit`.
    void ClearAllGo();

    /// Makes the scene's panels, one a frame. `progress` gets shares from 0 up to but not including 1.
    /// A preloading that is still running stops without its finish callback.
    void LoadABProgrss(eSceneType scene, Action<float> progress, Action<> finish);
    /// The same with the latest callbacks.
    void LoadAB(eSceneType scene);

    /// The panels of a scene, in the order in which they are made.
    static std::vector<LoadUIHelp> GetScenePanels(eSceneType scene);
    static std::vector<LoadUIHelp> GetCommonn();
    static std::vector<LoadUIHelp> GetUnLessLogin();
    static std::vector<LoadUIHelp> GetDreamAndGameHelps();
    static std::vector<LoadUIHelp> GetRobotAndGameHelps();

    /// A new, hidden mask.
    Ref<KMaskInfo> InsOneMask();
    void EnterAnim(const Ref<KUIPanel>& panel);
    static std::string TranKey(const PanelId& id);
    /// The resting scale for a template's scale: the widest panels shrink on screens narrower than 16:9.
    static float GetScale(std::string_view name, float old);

private:
    friend MonoSingleton;
    KUISingleton();

    Ref<KUIPanel> MakePanel(const PanelId& id);
    Ref<KUIPanel> selfShowPopupPanel(const PanelId& id);
    bool HasPopup() const;
    void ClosePopupAt(std::size_t index, bool update);
    Routine IeLoadUIPrefab(std::vector<LoadUIHelp> helps);

    OrderedMap<std::string, Ref<KUIPanel>> dicAllPanel;
    Ref<KUIPanel> nowWindow;
    std::vector<Ref<KUIPanel>> stackAllPopup;  // The top is last.
    Ref<Node> normalParent;
    Shared<Template> maskPrefab;

    RoutineHandle cor;
    Action<float> delProgress;
    Action<> delFinsh;
};

}  // namespace selvarn
