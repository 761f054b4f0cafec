#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class JsonEquipModel;

/// What one piece of machine equipment is and does: the style "machine-piece" has its parts.
class RobotBaseInfoUI : public KUIBase {
public:
    enum class eShowType { Bag, NextLevel, Recast, Worn };

    /// Nothing changes without a piece, or without its row. A piece in the bag takes the highest level of the slots
    /// that it fits, unless one is given. For a recast, the extra properties stay unknown.
    void ShowInfo(int level, const Shared<JsonEquipModel>& piece, eShowType type);

private:
    Child<Text> texName{this, "texName"};
    Child<Text> texLevelReq{this, "texQua"};
    Child<Text> texPos{this, "texPos"};
    Child<Image> imgBg{this, "imgBg1"};
    Child<Image> imgInfo{this, "imgInfo"};
    Child<Text> texBase{this, "texBase"};
    Child<Text> texAdd{this, "texAdd"};
};

}  // namespace selvarn
