#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/tween/Tween.h"

namespace selvarn {

/// The sky behind every screen of robot mode. It swings with the hub's view: one half of its isles goes, and the other
/// comes and grows, as if the player flew up to it.
class RobotBgUICtr : public KUIPanel {
public:
    /// Degrees between the two halves.
    static constexpr float angleDao = 35;
    static constexpr float rotateTimer = 0.5f;
    static constexpr float scaleTimer = 0.2f;

    void Init() override;
    void robotStartRotate();

private:
    static constexpr int kIslesOfHalf = 5;

    void DoRotate();
    Ref<Node> GetDaoByIndex(bool firstHalf, int index) const;
    /// The half that has come into sight grows.
    void DaoFade();
    /// Scatters the half that is out of sight.
    void RangeDao();

    Child<Node> traYun{this, "traYun"};
    Child<Node> traDao{this, "traDaoParent1"};
    /// The second half is in sight.
    bool isLeft = false;
    Tween swing;
};

}  // namespace selvarn
