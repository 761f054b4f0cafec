#pragma once

#include <vector>

#include "client/ui/KUIBase.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class MapBattlingUICtr;

/// The change of turn: the stage, the figures and the foreground slide together, and bring the side that acts nearer
/// to the middle.
class RoundAnimCtr : public KUIBase {
public:
    void Init(const Ref<MapBattlingUICtr>& screen);
    /// Finds the stage, and slides to the player's first turn.
    void BattleStart();
    /// `finish` runs at the end of the slide, with or without a stage.
    void ShowAnim(bool isLeft, Action<> finish);
    void LeftReviving();
    /// Stops any slide, and puts everything back in the middle.
    void BattleEnd();

private:
    /// The seconds of a slide, and how far from the middle it ends.
    static constexpr float animTimer = 0.5f;
    static constexpr float moveDistance = 90;
    static constexpr Ease ease = Ease::OutCubic;

    std::vector<Ref<Node>> GetLayers() const;
    /// In place of a slide that is under way.
    void DoMoveInfo(float x, Action<> finish);

    Ref<MapBattlingUICtr> root;
    /// The run's stage, or the tutorial's.
    Ref<Node> dreamTra;
    /// The figures' layer, and the foreground's.
    Ref<Node> actorTra;
    Ref<Node> mapFont;
    Sequence slide;
};

}  // namespace selvarn
