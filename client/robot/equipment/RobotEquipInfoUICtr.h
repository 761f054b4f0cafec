#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonEquipModel;
class RobotBaseInfoUI;

/// One filled slot of the machine. Its piece can be taken off or replaced, and beside a preview the slot is
/// strengthened or the piece's extra properties are recast, which the player then keeps or not.
class RobotEquipInfoUICtr : public KUIPanel {
public:
    static void ShowEquipBySlot(int position);

    void Init() override;
    /// Takes the position.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    void BtnOpenUpgradeClick();
    void BtnOpenChangeClick();
    void BtnMaterialClick();
    /// Takes the piece off.
    void BtnOneClick();
    /// Replaces it.
    void BtnTwoClick();
    void BtnSaveClick();
    void BtnGiveupClick();
    void BtnSureClick();
    void SelectEnd(int bagSlotId);

    void EquipLevelUpgradeRes(const Json& body);
    void RecastEquipRes(const Json& body);
    void RecastChoiceRes(const Json& body);

private:
    enum class eView { Plain, Compare };
    enum eChoice { kKeep = 1, kDiscard = 2 };

    void ShowPanelInfo(eView view);
    void ShowEquipInfo();
    /// With `announce`, says why a slot at the machine's own level has no next one.
    void ShowUpgradeInfo(bool announce);
    void ShowItemId(int itemId, int needed);
    void ShowOrHideSaveAndGiveUp(bool show);
    void Choose(eChoice choice);
    Shared<JsonEquipModel> GetEquip() const;
    int GetLevel() const;

    Ref<RobotBaseInfoUI> now;
    Ref<RobotBaseInfoUI> next;
    Child<Image> imgPoint{this, "imgRedPoint"};
    /// The material.
    Ref<Button> imgConInfo;
    Child<Text> texConSure{this, "texSure"};
    Child<Text> texConPrice{this, "texMaterialNum"};
    Ref<Button> btnSave;
    Ref<Button> btnGiveup;
    Ref<Button> btn1;
    Ref<Button> btn2;

    int position = -1;
    /// What the button under the preview does: strengthen, or else recast.
    bool isUpgrade = false;
    bool isSave = false;
    // The material, and whether there is enough of it.
    int id = 0;
    bool haveInfo = false;
};

}  // namespace selvarn
