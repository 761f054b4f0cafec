#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class Canvas;
class KMoveAnim;
class TplDreamland;

/// The root of a dreamland's scenery: a backdrop behind every panel, and a foreground in front of the figures. Their
/// pieces drift while the team walks. The foreground lives on the stage or on the battle screen, and ends with this.
class DreamConMapUICtr : public KUIBase {
public:
    /// The node's parent must be the stage.
    void Init(const Shared<TplDreamland>& dreamland);

    void StartMove(bool fighting);
    /// After a walk to a battle, the foreground goes over to the battle screen.
    void EndMove();
    void FinshMapEvent();

    /// Puts the foreground onto the battle screen, or else onto the stage.
    void SetParent(bool toBattle);
    /// The foreground stays in line with the backdrop, and is drawn over the parent's other children.
    void SetMapFontParent(const Ref<Node>& parent);
    void ShowOrHideXueHua(bool show);

protected:
    void OnDestroy() override;

private:
    Ref<Canvas> traBg;
    /// The foreground.
    Ref<Canvas> traFont;
    std::vector<Ref<KMoveAnim>> anims;
    bool isFighting = false;
    /// The snow; none in most dreamlands.
    Ref<Node> goXueHua;
};

}  // namespace selvarn
