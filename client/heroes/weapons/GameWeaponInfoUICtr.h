#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/Countdown.h"
#include "client/ui/TabButtons.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;
class JsonWeaponModel;
class KSkelNormalCtr;
enum class ePlayerProperty;

/// A divine weapon's detail screen, where it is forged, raised and repaired.
class GameWeaponInfoUICtr : public KUIPanel {
public:
    static void ShowInfo(const Shared<JsonWeaponModel>& weapon);
    /// Whether the bag holds the drawings and the ores that forge the weapon, or raise it by a star.
    static bool CanUpgrade(int weaponId);
    /// How much of one ore it takes to reach that star, or to repair a weapon of that star.
    static int GetNeedOreCount(int star, int oreId, bool repair);

    void Init() override;
    /// Takes the account's record of the weapon.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;
    void OnApplicationPause(bool paused) override;

    void BtnUpgradeClick();
    void BtnFixupClick();
    void BtnSureClick();
    void ResWeaponUpgrade(const Json& body);
    /// An answer or a push that carries a weapon. One that doesn't show here changes nothing on the screen.
    void UpdateWeaponInfo(const Json& body);

private:
    /// A row for one property that the weapon adds.
    class WeaponHelp {
    public:
        /// The rows of the template count from 1.
        WeaponHelp(const KUIBase& panel, int number);
        void ShowInfo(ePlayerProperty property, int value) const;
        void Hide() const;

    private:
        /// The name of the property's icon.
        static std::string TranInfoSprInfo(ePlayerProperty property);

        Ref<Node> go;
        Ref<Image> imgInfo;
        Ref<Text> texName;
        Ref<Text> texNum;
    };

    /// Readies what tells of the weapon: its properties, its costs and the effect of a new star.
    void InitInfoShow();
    /// Shows the account's present record of the weapon, and stays on the tab.
    void ShowOwned();
    void UpdateInfo();
    void UpdateTexInfo() const;
    /// The skill and the durability, with the time until the next point unless that is empty.
    void UpdateDuInfo(const std::string& timeLeft) const;
    void UpdateTimer();
    void CountDown(std::int64_t seconds);
    void updateBtnState(const Ref<Button>& tab);
    void UpdateUpgradeInfo(bool upgrade);
    void DealNeedNum(int star, bool repair) const;

    Ref<Button> btnUpgrade;
    Ref<Button> btnFixup;
    TabButtons tabs{eABType::CommonSprite, "tab-off", "tab-on"};
    Child<Text> texUpgrade{this, "texUpgrade"};
    Child<Text> texFixup{this, "texFixUp"};
    Child<Image> imgIcon{this, "imgWeaponInfo"};
    Child<Text> texBigName{this, "TexBigName"};
    Child<Text> texSmallName{this, "TexSmallName"};
    Child<Text> texStar{this, "TexStar"};
    Child<Text> texDesc{this, "TexDesc"};
    Child<Text> texSure{this, "texSure"};
    std::vector<Ref<GoodUICtr>> goodUiCtr;
    std::vector<WeaponHelp> infos;
    /// Plays when the weapon gains a star.
    Ref<KSkelNormalCtr> skelCtr;

    Shared<JsonWeaponModel> model;
    /// Whether it shows what the next star takes, and not a repair.
    bool isUpgrade = true;
    Countdown corWeapon;
};

}  // namespace selvarn
