#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class ArmyCommon;
class DailyDreamlandModel;
class IDreamData;
class Json;
class JsonMapModel;
class TplDreamland;

/// A dreamland's lobby, where the player picks a team and a kind of run. It starts only runs by treasure map itself;
/// the others start from the ladder, `DreamlandProgressRewardUICtr`.
class DreamModelSelectUICtr : public KUIPanel {
public:
    /// With `tutorPanel` it opens on the dreamland's teaching battles.
    static void ShowInfo(int dreamlandId, bool tutorPanel);

    void Init() override;
    /// Takes the two arguments of `ShowInfo`.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;
    void AccountReplaced() override;

    /// A run by treasure map with the present dreamland, team and map. The last is none until one has been picked.
    Shared<IDreamData> getDreamData() const;

    void BtnServerClick();
    void BtnMapClick();
    void BtnDailyClick();
    void BtnTutorClick();
    void BtnChangeArmyClick();
    void BtnSuiViewClick();
    void BtnMoreEventClick();
    void GetAchieveRes(const Json& body);

private:
    static constexpr int eventLength = 3;

    void ShowDreamland();
    /// Shows the kinds of run that are on offer, moved up into the two slots, and what the tutorial keeps back.
    void ShowModes();
    bool OffersTutor() const;
    bool OffersDaily() const;
    void ShowTeam(int teamIndex);
    void ShowChallenges();
    void AskForReview();

    /// The team's first hero; 0, and a message to the player, when it has none.
    int RequireLeader() const;
    void OpenLadder(Shared<DailyDreamlandModel> daily);
    void ShowMap(const Value& chosen);

    Ref<ArmyCommon> common;
    Child<Image> imgPicture{this, "imgPicture"};
    Child<Text> texDreamlandName{this, "TexDreamName"};
    // The lines of the first goals.
    Child<Text> tex1{this, "texEvent1"};
    Child<Text> tex2{this, "texEvent2"};
    Child<Text> tex3{this, "texEvent3"};
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    Child<Image> imgServerPoint{this, "imgServerPoint"};
    Child<Image> imgFood{this, "imgFood"};
    Child<Text> texFood{this, "texFoodType"};
    /// The same in the team's numbers, which call it food elsewhere.
    Child<Image> imgTeamFood{this, "foodIcon"};
    Child<Text> texTeamFood{this, "fText"};
    Ref<Button> btnMap;
    Child<Image> imgMap{this, "imgMap"};
    Ref<Button> btnTutor;
    Ref<Button> btnDaily;
    /// The two slots: where the template has the first two of those buttons.
    Vec2 localMap;
    Vec2 localTutor;
    Ref<Button> btnChangeArmy;
    Child<Node> goChangeFighting{this, "goChangeFighting"};
    Ref<Button> btnSuitView;

    Shared<TplDreamland> dreamland;
    int curTeamIndex = 0;
    Shared<JsonMapModel> mapSelect;
};

}  // namespace selvarn
