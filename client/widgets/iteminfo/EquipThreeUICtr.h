#pragma once

#include "client/ui/Child.h"
#include "client/widgets/iteminfo/EquipTwoUICtr.h"

namespace selvarn {

class EquipModel;

/// The section for a piece of a run's equipment: its numbers, its set, and how much of the set the run holds.
class EquipThreeUICtr : public EquipTwoUICtr {
public:
    void Init() override;

    /// The piece's set must have a row.
    void UpdateEquipModel(const Shared<EquipModel>& piece);

private:
    Child<Text> texLevel{this, "texLevel"};
    Child<Text> texSuitName{this, "texFourName"};
    Child<Text> texSuitEffect{this, "texFive"};
    /// A label that is left as the template has it.
    Ref<Text> equipType;
};

}  // namespace selvarn
