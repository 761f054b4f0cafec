#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class Button;
class Json;
class KTexsCtr;
class Sprite;
enum class eRobotSys;

/// The hub's view ahead: what the player has come upon while exploring, or the way to the arena or the expedition. A
/// tap on it goes there. Each new sight swings in from the other side.
class ExploreUICtr : public KUIBase {
public:
    void Init();
    /// Shows what the player has come upon last.
    void Enter();

    void ExploreReq();
    /// Swings round to that part of the mode.
    void EnterRobotSys(eRobotSys system);
    /// The next swing shows the change of black fire, if it is a loss.
    void APAnim(int change);
    bool IsAniming() const;
    void BtnExplore();
    void ExploreRes(const Json& body);

private:
    void ShowEvent();
    void SetTarGetInfo(const std::string& spriteName);
    void DoAnim();
    void RotateEnd();

    Ref<Button> btn0Info;
    Ref<Button> btn1Info;
    Child<Node> traRotate{this, "traRotatePoint"};
    /// The side on which the sight is that shows.
    bool isLeft = false;
    /// `None` is what the player has come upon.
    eRobotSys type;
    /// The swing that is under way.
    Tween ieRotateAnim;

    Ref<KTexsCtr> imgAnim;
    std::vector<Shared<Sprite>> listHorizontal;
    std::vector<Shared<Sprite>> listVertical;

    int change = 0;
    Child<Node> goApAnim{this, "goApAnim"};
    Child<Text> texApAnim{this, "texApAnim"};
    Child<Image> imgApAnim{this, "imgApInfo"};
    /// Where the change begins to rise.
    Vec2 pos;
    Tween apAnim;
};

}  // namespace selvarn
