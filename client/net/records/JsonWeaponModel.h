#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/tables/IGoodUI.h"
#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Object.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

enum class ePlayerProperty;

/// One of the player's divine weapons. At star 0 it is not forged yet, and shows the numbers of star 1.
/// Without a row, all that would come from there is 0 or empty.
class JsonWeaponModel : public Object, public IGoodUI {
public:
    /// The hours in which a point of durability comes back.
    static constexpr int reveTimer = 4;
    static constexpr int MaxDurability = 10;
    static constexpr int MaxStar = 5;

    JsonWeaponModel();
    JsonWeaponModel(int tid, int star, int durability);

    /// Takes what the server has pushed. The cooldown is the client's own, and stays.
    void UpdateInfo(const JsonWeaponModel& newer);

    int GetId() const;
    int GetStar() const;
    std::string GetName() const;
    /// Whether it has the highest star.
    bool IsFull() const;
    std::vector<int> GetOre() const;

    /// 0 while it is not forged.
    int GetDurability() const;
    bool isMaxDurablity() const;
    // None of these goes below 0.
    void ChangeDurability(int change);
    void ChangeWeaponCd(int change);
    void SetWeaponCd(int cd);
    bool HaveCd() const;
    /// Whether its button works now.
    bool CanUse() const;

    /// The row's value for its star.
    float GetWeaponValueFloat() const;
    /// The full cooldown in battles, with the run's affixes; for a weapon without a button, its amount.
    int GetMacCd() const;
    /// A cooldown with what the run's affixes add.
    int WeaponExtraCd(int cd) const;
    /// The run answers what that is. Until there has been one, nothing is added.
    static void SetExtraCd(Delegate<int()> extra);

    // What it adds to its team.
    int GetHp() const;
    /// Rage, or what that is worth in inner energy.
    int GetLan(bool isQiZong) const;
    int GetAtk() const;
    int GetDef() const;
    int GetGold() const;
    int GetFood() const;
    int GetProperty(ePlayerProperty property) const;

    /// Its name and its skill.
    std::string GetBattingDesc() const;
    /// Its star, its durability and what it adds, a line each.
    std::string GetInfoDesc(bool isMp) const;

    Shared<Sprite> GetNormalIcon() const;
    /// That of its drawing.
    Shared<Sprite> GetItemIcon() const;

    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    /// The name as well.
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    int Tid = 0;
    int Star = 0;
    int Durability = 0;
    /// The battles of this run until its button works again.
    int curCdCool = 0;
    /// When the next point of durability comes back, in Unix time.
    std::int64_t LastTime = 0;
    SELVARN_JSON(Tid, Star, Durability, curCdCool, LastTime);
};

}  // namespace selvarn
