#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/heroes/teams/ArmyHeroHeadUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

class Json;
enum class eHeroFaction;

/// One of the player's teams: three heads, its faction, and the totals that it starts a run with. Between `Init` and
/// `End` it redraws itself whenever the server confirms the teams, whichever screen sent them.
class ArmyCommon : public KUIBase {
public:
    static constexpr int MaxCount = 3;
    /// A number for each `ePlayerProperty` from `Hp` to `Mp`, at that value minus 1.
    using Totals = std::array<int, 7>;

    void Init(bool canChangeWeapon);

    /// Lets the player change heroes. The owner then changes the team and sends it.
    void SetChangeHead(const ArmyHeroHeadUICtr::ChangeHandler& handler);

    /// Shows the team at that position, and no team where the account has none.
    void UpdateInfo(int index);
    /// Shows no team.
    void HideInfo();
    /// The hero of each slot; 0 for an empty one.
    std::vector<int> GetHeros() const;

    void BtnHelpDetailClick();
    void SetTeamResCallBack(const Json& body);

private:
    /// Works out the three parts of the totals, and gives the faction of the first owned hero.
    eHeroFaction AddUp(JsonTeamModel& team);
    void UpdateTexInfo(const Totals& values);
    std::string DescribePart(const char* title, const Totals& part) const;

    Child<Image> imgFaction{this, "imgFaction"};
    std::vector<Ref<ArmyHeroHeadUICtr>> headInfo;
    Child<Text> texHp{this, "texHp"};
    Child<Text> texDef{this, "texDef"};
    Child<Text> texAtk{this, "texAtk"};
    Child<Text> texFood{this, "texFood"};
    Child<Text> texGold{this, "texGold"};
    Child<Image> imgPower{this, "imgPower"};
    Child<Text> texPowerName{this, "texPowerName"};
    Child<Text> texPower{this, "texPower"};
    Ref<Button> btnHelpDetail;

    bool isMp = false;
    int teamIndex = 0;
    Totals arr_role{};
    Totals arr_talent{};
    Totals arr_weapon{};
};

}  // namespace selvarn
