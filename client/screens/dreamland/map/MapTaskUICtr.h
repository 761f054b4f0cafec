#pragma once

#include <array>

#include "client/ui/Child.h"

namespace selvarn {

class DreamPlayerMng;
class MapTaskModel;
class Sprite;

/// The marker of a contract. A tap walks the team to the river child again, for free, to hand over what he asked for.
class MapTaskMarker : public KUIBase {
public:
    void Init();
    void ShowOrHide(bool show);
    /// Nothing without a task.
    void BtnInfoClick();

protected:
    void ShowTask(Shared<MapTaskModel> shown);

private:
    Child<Image> imgInfo{this, "imgInfo"};
    Child<Image> imgState{this, "imgFinsh"};
    Shared<MapTaskModel> task;
    /// The marks of an open and of a fulfilled contract.
    std::array<Shared<Sprite>, 2> sprInfo;
};

/// On the map, for as long as the run has an open contract.
class MapTaskUICtr : public MapTaskMarker {
public:
    void Show(DreamPlayerMng& player);
    void End();
};

/// For a list: it shows whichever task it is given.
class MapTaskItemUICtr : public MapTaskMarker {
public:
    void ShowInfo(Shared<MapTaskModel> shown);
    void Hide();
};

}  // namespace selvarn
