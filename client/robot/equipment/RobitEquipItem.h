#pragma once

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonEquipModel;
class MachineEquipUICtr;

/// One slot of the machine, with the piece in it.
class RobitEquipItem : public KUIBase {
public:
    /// Whether the slot can be strengthened; or, when it is empty, filled from the bag.
    static bool HavePoint(int index);
    /// Whether a slot that holds a piece can be strengthened.
    static bool EquipHavePoint(int index);

    void Init(int position, Ref<MachineEquipUICtr> owner);
    /// None, or a piece without a row, for an empty slot.
    void ShowInfo(const Shared<JsonEquipModel>& piece);
    void BtnInfoClick();

private:
    Child<Image> imgPoint{this, "imgRedPoint"};
    Child<Image> imgInfo{this, "imgInfo"};
    /// The frame of the piece's quality, or else a sign that one may be added.
    Child<Image> imgAdd{this, "btnAdd"};
    Child<Text> texPosLevel{this, "texPosLevel"};
    Ref<MachineEquipUICtr> uiCtr;
    int index = 0;
    bool filled = false;
};

}  // namespace selvarn
