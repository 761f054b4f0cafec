#pragma once

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonCardModel;
class MapItemData;
class Node;
enum class ePlayerProperty;
struct RunResult;

/// All that the rules of a run know of its screens and of its battles. The stage is the ground on which the team stands
/// and walks; the map lies over it between two cells.
class IRunScreen {
public:
    virtual ~IRunScreen() = default;

    // The stage. All points are points of the world.

    /// The parent of all figures on it; none before it has opened.
    virtual Ref<Node> GetSkelParent() const = 0;
    /// The place of hero `index` out of `count`.
    virtual Vec2 GetPeoplePos(int index, int count) const = 0;
    /// Where a side's summon stands; the origin without a stage.
    virtual Vec2 GetBBPos(bool isLeft, int index) const = 0;

    // The map.

    /// Shows it over the stage, and drops every other panel.
    virtual void EnterMapSelect() = 0;
    /// Whether this run has shown it yet.
    virtual bool HasMap() const = 0;
    virtual void EnterNextFloor() = 0;
    /// Hides or shows its corners, after the steps that are queued already.
    virtual void DoFade(bool show) = 0;

    // Cells.

    /// Walks the team to the cell's event. The step has been paid; the bar shows `extraFood` more until it changes.
    virtual void MapEventClick(const Shared<MapItemData>& cell, int extraFood) = 0;
    /// None while the team is on the map.
    virtual Shared<MapItemData> GetOpenCell() const = 0;
    /// The fight of that cell has been won.
    virtual void ShowVictory(const Shared<MapItemData>& cell) = 0;
    /// Back to the map, with the cell as it was.
    virtual void CancelMapEvent() = 0;
    virtual bool IsBattling() const = 0;
    /// Breaks the battle off, if there is one. Unless `exitDream`, the map's music returns.
    virtual void EndBattle(bool exitDream) = 0;

    // Gains and losses.

    /// Flies the property's icon to the map, or else to the strip above an event if there is one.
    virtual void ChangeProperty(ePlayerProperty property, int change, bool mapSelect) = 0;
    /// Shows the goods and cards that are waiting, and then an end of the run that is.
    virtual void CheckAddItemAnim() = 0;
    /// Flies a card to the deck's button.
    virtual void AddCardOnlyAnim(const Shared<JsonCardModel>& shown) = 0;
    /// Flies a cell of the closing reward popup to the bag, and then puts it back below `parent`.
    virtual void GoodUIAnim(const Ref<Node>& cell, const Ref<Node>& parent) = 0;
    /// Stops all flights and fades, and forgets what was waiting for one.
    virtual void ClearAnimInfo() = 0;

    // The end.

    virtual void ShowEnd(RunResult result) = 0;
    virtual void ShowLobby(int dreamId) = 0;
    /// Offers another attempt at a lost run. Answered with `RunEnd::AgainGame` or `RealBackGame`.
    virtual void DealAgainGame() = 0;
    /// The run is left.
    virtual void ClearInfo() = 0;
};

}  // namespace selvarn
