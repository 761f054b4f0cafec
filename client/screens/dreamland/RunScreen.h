#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "client/core/MonoSingleton.h"
#include "client/dreamland/IRunScreen.h"

namespace selvarn {

class BattleInitData;
class DreamlandUICtr;
class KSkelNormalCtr;
class MapCommonUICtr;
class MapEventData;
class MapSelectUICtr;
enum class eMapEventType;

/// The screens of a run, as its rules see them: the stage, the map that lies over it, and the walk from there to a
/// cell's event or battle.
class RunScreen : public MonoSingleton<RunScreen>, public IRunScreen {
public:
    Ref<Node> GetSkelParent() const override;
    Vec2 GetPeoplePos(int index, int count) const override;
    Vec2 GetBBPos(bool isLeft, int index) const override;

    void EnterMapSelect() override;
    bool HasMap() const override;
    void EnterNextFloor() override;
    void DoFade(bool show) override;
    /// The map; none before it has opened.
    Ref<MapSelectUICtr> GetUI() const;
    void UpdateUIInfo();
    /// The strip of the run's numbers above an event; none before the first.
    Ref<MapCommonUICtr> GetStrip() const;

    void MapEventClick(const Shared<MapItemData>& cell, int extraFood) override;
    /// Prepares the battle, if the open cell begins with one.
    void EventClick(eMapEventType type);
    void MoveDreamlandUICtr();
    void DreamlandMoveEnd();
    /// Starts the prepared battle, or else opens the event's screen.
    void EventStart(eMapEventType type);
    /// "None" for a kind without a screen.
    static std::string GetMapEventUIName(eMapEventType type);
    Shared<MapItemData> GetOpenCell() const override;
    void ShowVictory(const Shared<MapItemData>& cell) override;
    void CancelMapEvent() override;
    bool IsBattling() const override;
    void EndBattle(bool exitDream) override;

    void ChangeProperty(ePlayerProperty property, int change, bool mapSelect) override;
    void CheckAddItemAnim() override;
    void AddCardOnlyAnim(const Shared<JsonCardModel>& shown) override;
    void GoodUIAnim(const Ref<Node>& cell, const Ref<Node>& parent) override;
    void ClearAnimInfo() override;

    void ShowEnd(RunResult result) override;
    void ShowLobby(int dreamId) override;
    void DealAgainGame() override;
    void ClearInfo() override;

    /// The stage.
    Ref<selvarn::DreamlandUICtr> DreamlandUICtr;

private:
    friend MonoSingleton;
    RunScreen() = default;

    void OpenStage();
    /// A new figure of the scene's bundle, standing by.
    Ref<KSkelNormalCtr> InsTaskPeople(std::string_view skelName) const;
    void PlaceEventFigures(const MapEventData& event);
    Routine IeFade();

    /// The cell whose event was opened last.
    struct Visit {
        Shared<MapItemData> cell;
        /// None when it does not begin with one.
        Shared<BattleInitData> battle;
        /// From the walk to the cell until the map shows again.
        bool isOpen = false;
    };
    Visit visit;

    Ref<MapSelectUICtr> uiCtr;
    Ref<MapCommonUICtr> commonUICtr;
    /// The sweeper who meets a beaten team.
    Ref<KSkelNormalCtr> saodisheng;
    /// The steps of `DoFade`, and their routine.
    std::deque<bool> que;
    RoutineHandle cor;
};

}  // namespace selvarn
