#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"
#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonReplayModel;

/// One past fight in the arena.
class RobotRecordItem : public ScrollCell {
public:
    /// Watches the fight again.
    using Callback = Action<Shared<JsonReplayModel>>;

    /// Takes the fights and what a tap on one does.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;
    void BtnLookClick();

private:
    Child<Image> imgInfo{this, "imgInfo"};
    Child<Text> texDesc{this, "texDesc"};
    Ref<Button> btnLook;
    std::vector<Shared<JsonReplayModel>> infos;
    Callback delInfo;
    Shared<JsonReplayModel> model;
};

}  // namespace selvarn
