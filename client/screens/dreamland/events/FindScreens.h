#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"

namespace selvarn {

// The events that give something for nothing, and are over after one choice.

/// The old man of the cave improves a card, or teaches a new one.
class MapCaveUICtr : public MapEventUICtr {
public:
    void Init() override;
    /// Brings the options back when a chooser was closed without an answer.
    void UpdatePanel() override;
    Ref<Node> GetGoInfo() const override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    Ref<Node> go;
};

/// Someone lies by the road, with a card, food or gold in his bundle.
class MapEventCorpseUICtr : public MapEventUICtr {
public:
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    /// Coins in place of a card when none suits the team.
    Option RollReward();
    void FinishTutorialSearch(const std::string& message);
};

/// The smith, despite the name: he improves a piece of equipment or gives one, and waits for those who pass him by.
class MapEventOblivionUICtr : public MapEventUICtr {
public:
    void Init() override;
    Ref<Node> GetGoInfo() const override;
    /// The tutorial counts the first visit of each cell.
    void WordAnimEnd() override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    Ref<Node> go;
};

/// The stele gives a special power to a random card of the deck.
class MapEventSteleUICtr : public MapEventUICtr {
public:
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    std::string GetPowerName() const;
    /// Gives the text to show; nothing when every card has the power already.
    std::string Study();

    int powerId = 0;
};

/// A box with two or three things in it, of which the player takes one.
class MapEventTreasureBoxUICtr : public MapEventUICtr {
public:
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

private:
    /// Coins in place of a card when none suits the team.
    Option RollReward(int kind);
    /// None when the player has declined them all.
    void SelectInfoClick(Option reward);
    void Leave();

    /// What the talents add to the chance of a good card.
    float rangeInfo = 0;
};

}  // namespace selvarn
