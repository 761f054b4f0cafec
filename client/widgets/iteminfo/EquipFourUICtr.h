#pragma once

#include <array>
#include <vector>

#include "client/ui/Child.h"
#include "client/widgets/iteminfo/EquipTwoUICtr.h"

namespace selvarn {

class JsonMapModel;

/// The section for a treasure map: its affixes, difficulty, drops and stamina cost. The pane writes the time that is
/// left with `UpdateFour`.
class EquipFourUICtr : public EquipTwoUICtr {
public:
    void Init() override;

    /// Hides the enter button. A map whose quality or star is out of range is made green.
    void UpdateInfo(const Shared<JsonMapModel>& map);
    void UpdateQuaInfo(eFiveQuationType quality, int star);

    /// Shows the enter button.
    void SetMapEnter(Action<> enter);
    void ShowOrHideBtn(bool show);
    void BtnMapEnterClick();

private:
    // The percent of further drops: by quality from green on, and by star from 1 on.
    static constexpr std::array rangeQuaInfo{25, 50, 75, 100};
    static constexpr std::array rangeStarInfo{0, 50, 100, 150, 200};

    Child<Text> texDiff{this, "texDiff"};
    std::vector<Ref<Image>> imgArray;
    Ref<Button> btnEnter;
    Action<> delFinsh;
};

}  // namespace selvarn
