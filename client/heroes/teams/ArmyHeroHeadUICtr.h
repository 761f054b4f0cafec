#pragma once

#include <vector>

#include "client/ui/Child.h"

namespace selvarn {

class JsonTeamModel;
class JsonWeaponModel;
class TplHero;

/// One slot of a team: a hero's head, and the weapon that goes with it. The slot sends a change of weapon itself.
class ArmyHeroHeadUICtr : public KUIBase {
public:
    /// Told the slot and the hero chosen for it; hero 0 takes the main hero off.
    using ChangeHandler = Action<int, int>;

    static constexpr int kNoTeam = -1;

    /// None for an empty slot, and for a weapon that the player does not own.
    static Shared<JsonWeaponModel> FindWeapon(JsonTeamModel& team, int slot);

    void Init(int slot, bool canChange);
    void SetChangeHead(ChangeHandler handler);

    /// Shows this slot of the team at that position.
    void UpdateInfo(int team);
    /// Only shows the head's image again; its picture stays, whichever the hero.
    void UpdateInfo(const Shared<TplHero>& hero);
    void HideInfo();
    /// 0 for an empty slot.
    int GetHeroId() const;

    void BtnChangeClick();
    void BtnWeaponClick();
    void SelectHero();
    void SelectWeapon();
    /// Ignores anything but a weapon.
    void RequreEquipWeapon(const Value& chosen);
    void RequreUnquipWeapon();

private:
    Shared<JsonTeamModel> GetTeam() const;
    void ShowWeapon();
    void SendTeams();

    Child<Node> goHead{this, "goImgHead"};
    Ref<Button> btnWeapon;
    Child<Node> goChange{this, "ImgChange"};
    Child<Image> imgIcon{this, "ImgIcon"};
    Child<Image> imgAdd{this, "imgAdd"};
    Child<Image> imgWeapon{this, "ImgFaction"};

    int index = 0;
    int teamIndex = 0;
    int heroId = 0;
    int firstId = 0;  // The main hero, whose faction decides who may join.
    std::vector<int> heroIds;
    ChangeHandler del;
    bool canChangeWeapon = false;
    bool isMp = false;
};

}  // namespace selvarn
