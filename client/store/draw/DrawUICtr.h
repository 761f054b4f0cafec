#pragma once

#include <vector>

#include "client/store/draw/LibraryCells.h"
#include "client/store/draw/LibraryDoors.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/render/canvas/CanvasGroup.h"

namespace selvarn {

class GoodUICtr;
class JsonItemModel;
class KSkelNormalCtr;

/// The library. Before its doors a girl receives the player; behind them he opens one room's cells, for a scroll each,
/// until he finds the hero that the room hides and the next one opens. The server decides what a cell holds.
class DrawUICtr : public KUIPanel {
public:
    void Init() override;
    /// Shows the closed doors.
    void Enter(const PanelArgs& args) override;
    /// Leaves an open room as it is.
    void UpdatePanel() override;
    /// The answer to the last draw may have been lost, so the search begins again at the doors.
    void AccountReplaced() override;
    void Exit() override;

    /// The doors are moving, or what has just been found is still to be shown.
    bool IsBusy() const;

    void SelectTypeClick();
    /// From a room back to the doors, and from there out of the library.
    void BtnBackClick();
    void BtnHelpClick();
    void BtnLightClick(int cell);

    void CallBackHero(const Json& body);
    /// The reveal of a found hero has closed.
    void BtnSureHero();
    /// On to the next room, once he has seen the dolls of a hero exchange.
    void BtnRefreshClick();

private:
    /// The draws in this room that lead to the certain one.
    static constexpr int maxCount = 9;

    void ResetInfo();
    void ShowEntrance();
    void HideEntrance();
    void AnimInfo();
    void EnterRoom();
    void GoToNextRoom();
    void UpdateAllAnim();
    void CheckMustHero();
    void UpdateReel();
    void UpdateDiamond();
    void UpdateLeave();
    void ShowItems();
    /// The hero whose reveal follows the light of the last find, or 0.
    int GetFoundHero() const;
    /// If that was the last cell, the others go, and one of them comes back.
    void SearchAgain();
    Routine IeAnim();
    Routine IeDrawAnimHero(float seconds);

    Child<LibraryCells> cells{this, "room"};
    Child<LibraryDoors> doors{this, "doors"};
    Child<Node> top{this, "top"};
    Child<Node> goCount{this, "goCount"};
    /// The girl, the curtains and the two buttons.
    Child<CanvasGroup> entrance{this, "entrance"};
    Ref<KSkelNormalCtr> girl;

    std::vector<Ref<GoodUICtr>> goods;
    /// What this room has yielded since it was entered.
    std::vector<Shared<JsonItemModel>> items;

    /// The doors are closed, and the girl stands before them.
    bool isPeolple = true;
    /// The doors are moving.
    bool isAnim = false;
    /// The popup with the dolls is open.
    bool isSeeingDolls = false;
    /// The scroll has been found only after all cells had been opened.
    bool isGuaranteed = false;
    /// The hero was owned already, and has become souls.
    bool fragTransform = false;
    /// The cell of the last request.
    int index = -1;
    /// Game time of the last request.
    float preClickTimer = 0;
    RoutineHandle cor;
    RoutineHandle corDraw;
};

}  // namespace selvarn
