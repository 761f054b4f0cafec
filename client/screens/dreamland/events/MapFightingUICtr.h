#pragma once

#include <optional>

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

class JsonCardModel;
class TplNpc;

/// The meeting with a martial hero, before or after a fight: up to three choices from the cell's encounter row. A
/// choice has its effects and ends the cell, or leads on to another row, to a battle or to a gamble.
/// Choices are numbered from 1.
class MapFightingUICtr : public MapEventUICtr {
public:
    /// Also leads an open screen on to the cell's present row.
    static void OpenInfo(Shared<MapItemData> cell);

    void Init() override;
    void Exit() override;
    /// Returns to the map from a cell that has no encounter.
    void UpdateInfo(Shared<MapItemData> cell) override;
    void WriteEffectAnim() override;
    void UpdateDescInfo() override;

    void BtnOneClick();
    void BtnTwoClick();
    void BtnThreeClick();
    /// Only checks the choice's cost; it is paid with the other effects, once any chooser has answered.
    void ChoiceClick(int choice);
    /// The choice's first change of food or gold, as its effect and its amount.
    std::optional<std::array<int, 2>> GetPrice(int choice) const;

private:
    struct ChoiceButton {
        Ref<Button> button;
        Ref<Text> text;
    };

    void UpdateSelectTexInfo();
    /// The choice's text and the summary of its effects, as far as it has them.
    std::vector<std::string> GetFightingDesc(int choice) const;
    /// Those on one line, and on two.
    std::string GetFightingDescOne(int choice) const;
    std::string GetFightingDescTwo(int choice) const;
    bool OneLineEnough(std::string text) const;

    void RealDeal(int choice);
    /// The row that the choice leads on to, if any. The way into the gamble sets its stake.
    Shared<TplMapEvent> FindNextEvent(int choice);
    void EnterEvent(const Shared<TplMapEvent>& next);
    void Guess(int choice);
    /// Opens the choice's chooser, if it has one, and finishes after that.
    void deelInfo(int choice);
    void cardAddPower(Shared<JsonCardModel> card, const std::string& message);
    void DealEventFinsh(const std::string& message);
    /// The effects that need no chooser.
    void DealBaseInfo();
    void SetCharInfo(int choice);

    std::array<ChoiceButton, 3> choices;
    Child<Text> texTitle{this, "texTitle"};
    /// The one whom the story is about.
    Child<Image> imgSpeaker{this, "imgSpeaker"};
    Shared<TplNpc> npc;
    Shared<TplMapEvent> map;
    /// The guesses made in the gamble, and its stake.
    int count = 0;
    int rangGold = 0;
    /// The choice that is being carried out.
    int index = -1;
};

}  // namespace selvarn
