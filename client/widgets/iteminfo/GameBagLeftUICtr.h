#pragma once

#include <cstdint>

#include "client/ui/Countdown.h"
#include "client/ui/KUIBase.h"

namespace selvarn {

class EquipFourUICtr;
class EquipOneUICtr;
class EquipSevenUICtr;
class EquipSixUICtr;
class EquipThreeUICtr;
class EquipTwoUICtr;
class GameHeroModel;
class JsonEquipModel;
class JsonItemModel;
class JsonWeaponModel;

/// Explains one thing, in the section that suits its kind. It is the content of the item popup, and stands beside the
/// bag's grid as the piece "GameBagLeftUICtr", which has a use button. The host calls `Init` and `End` from its own.
class GameBagLeftUICtr : public KUIBase {
public:
    /// The sections, which are its children "One" to "Seven". There is no fifth, and the seventh may be missing.
    enum Section : int {
        kPlainSection = 1,
        kGradedSection = 2,
        kEquipSection = 3,
        kMapSection = 4,
        kFighterSection = 6,
        kRobotSection = 7,
        kNoSection = 8,
    };

    void Init();
    void End();

    /// Goods of an unknown kind leave the sections as they are.
    void ShowInfo(const Shared<JsonItemModel>& record);
    void ShowInfo(const Shared<JsonEquipModel>& piece);
    void ShowInfo(const Shared<GameHeroModel>& hero, bool isMp);
    void ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp);
    /// Shows the pane with only that `Section`.
    void ShowType(int index);
    void ShowOrHide(bool show);
    void Hide();

    // Each shows its section's button until the next good is shown.

    void SetMapEnter(Action<> enter);
    void SetBallSure(Action<> use);

    /// Asks the server to use one of the goods shown last. The reply is the host's.
    void BtnUseClick();

private:
    void ShowNormal(const Shared<JsonItemModel>& record);
    void ShowItem(const Shared<JsonItemModel>& record);
    void ShowEquip(const Shared<JsonItemModel>& record);
    void ShowMap(const Shared<JsonItemModel>& record);
    /// Counts down to a treasure map's expiry, in Unix time.
    void ieAnim(std::int64_t expiry);

    Ref<EquipOneUICtr> oneUICtr;
    Ref<EquipTwoUICtr> twoUICtr;
    Ref<EquipThreeUICtr> threeUICtr;
    Ref<EquipFourUICtr> fourUICtr;
    Ref<EquipSixUICtr> sixUICtr;
    Ref<EquipSevenUICtr> sevenUICtr;
    Ref<Button> btnUse;
    Shared<JsonItemModel> item;
    Countdown cor;
};

}  // namespace selvarn
