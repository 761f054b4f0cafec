#pragma once

#include <string_view>
#include <vector>

#include "client/ui/KUIBase.h"
#include "client/ui/panels/PanelId.h"
#include "client/ui/panels/ePopupType.h"
#include "engine/base/Value.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class KMaskInfo;

using PanelArgs = std::vector<Value>;

/// The base of every panel. `KUISingleton` makes it from its template once a scene, opens and closes it any number of
/// times, and destroys it when the scene changes. An override calls its base first.
class KUIPanel : public KUIBase {
public:
    /// Once, right after it is made: find the children, bind the buttons, add the listeners.
    virtual void Init();
    /// Once, before it is destroyed: remove the listeners.
    virtual void End();
    /// On every opening. Shows the panel over its siblings.
    virtual void Enter(const PanelArgs& args);
    /// When a popup above it closes with an update.
    virtual void UpdatePanel();
    /// When the account's record has been replaced beneath the open panel, as after a reconnection. It redraws with
    /// `UpdatePanel`. One that keeps records of the old account, such as the goods that it was opened with, looks them
    /// up again here, or closes.
    virtual void AccountReplaced();
    /// On every closing, but not at a change of scene. Hides the panel and its mask.
    virtual void Exit();
    virtual void AnimEnd();
    /// For close buttons: does what a tap on the mask does.
    virtual void CloseSelf();
    /// Where the enter animation ends.
    virtual Vec2 GetOldPos() const;
    /// Whether a tap on the mask may close it.
    virtual bool GetCanClose() const;

    void BaseShowOrHide(bool show);
    float GetOldScale() const;
    bool Same(const PanelId& id) const;
    /// By the name of its node or of its template.
    bool Same(std::string_view name) const;

    // The panel manager's side.

    /// Records where it came from, its resting scale, and its present position as the resting one.
    void InitSomeInfo(const PanelId& id, float scale);
    /// Takes the resting scale for the screen's new shape.
    void FitScreen();
    /// Shows its mask for an opening as a popup.
    void SetPanelType(const PopupTypes& types);
    /// Holds a new enter animation, after finishing any earlier one.
    void SetEnterAnim(const Tween& sequence);
    /// The mask's close action; ignored during the enter animation and while `GetCanClose` is false.
    void RealCloseInfo();
    /// Another popup has opened: a `MaxTop` popup rises above it. True when it did.
    bool NowAddPanel();
    /// Runs `End` and destroys the panel with its mask.
    void Clear();

protected:
    /// Closes this popup whether or not it is still growing into place.
    void CloseNow();

private:
    Ref<KMaskInfo> maskInfo;
    Tween seEnterAnim;
    bool showAniming = false;
    eABType abType{};
    std::string abname;
    PopupTypes listType;
    float localScale = 1;
    float templateScale = 1;
    Vec2 localPos;
};

}  // namespace selvarn
