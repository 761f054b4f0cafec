#pragma once

#include <vector>

#include "client/widgets/cards/CardUICtr.h"

namespace selvarn {

class CardModel;
class GridLayout;

/// Cards as faces in a grid, in the order given. Faces are made as they are needed and then reused.
///
/// Fields: `oneRowCount`.
class CardBagUICtr : public KUIBase {
public:
    /// `have` says whether the cards count as owned.
    virtual void Init(bool have);
    virtual void End();
    virtual void Enter(const std::vector<Shared<CardModel>>& cards);
    /// With the numbers that they have for that side of a battle.
    void Enter(const std::vector<Shared<JsonCardModel>>& cards, const Ref<BattleActorCtr>& side);
    /// Empties the faces and forgets the click handler.
    virtual void Exit();

    /// Takes the place of the card's detail.
    void SetItemClick(CardUICtr::ClickHandler handler);
    void BtnCardUIClick(Ref<CardUICtr> face);

    void DeclareFields(Fields& fields) override;

protected:
    void InitSomeInfo();
    /// Shows the cards as they are outside a battle.
    void UpdateInfo(const std::vector<Shared<CardModel>>& cards);
    /// Has faces for that many cards, and makes the grid as high as their rows.
    void UpdateInfo(int count);

    Ref<GridLayout> parent;
    std::vector<Ref<CardUICtr>> listCardUICtr;
    int oneRowCount = 5;
    Shared<Template> prefab;
    CardUICtr::ClickHandler del;
    bool haveCard = false;
};

}  // namespace selvarn
