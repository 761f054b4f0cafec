#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class RecyclingScrollList;
class Toggle;

/// Melts many pieces of the bag at once, chosen by their quality or one by one.
class MoreDecomposeUICtr : public KUIPanel {
public:
    static void Open();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    bool IsSelected(int slotId) const;
    /// One piece by itself.
    void SureClick(int slotId, bool ticked);
    void BtnSureClick();
    void EquipDecomposeRes(const Json& body);

private:
    void Restart();
    /// Selects just the pieces of the ticked qualities.
    void ShowQuaInfo();
    void ShowYield();

    /// By quality, from 1. The best has none.
    std::vector<Ref<Toggle>> toggles;
    Child<Text> texHopeNum{this, "texHopeNum"};
    Ref<RecyclingScrollList> loop;
    std::vector<int> selectInfos;
    std::vector<int> allInfos;
};

}  // namespace selvarn
