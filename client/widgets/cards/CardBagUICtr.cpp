/*
 * Fills a grid with card faces and answers a tap with the card's detail, or with a handler if one
 * is set. `Init` comes first, because it loads the template of a face and sets the columns. Both
 * forms of `Enter` end in the same path: `UpdateInfo(int)` provides the faces and sizes the grid,
 * then face i gets card i. `Exit` empties the faces but keeps them for the next `Enter`.
 */
#include "client/widgets/cards/CardBagUICtr.h"

#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/widgets/layout/GridLayout.h"

namespace selvarn {
namespace {

constexpr float kBottomMargin = 10;

}  // namespace

SELVARN_COMPONENT(CardBagUICtr);

void CardBagUICtr::Init(bool have) {
    InitSomeInfo();
    haveCard = have;
}

void CardBagUICtr::InitSomeInfo() {
    parent = GetGo<GridLayout>("Parent");
    parent->SetColumns(oneRowCount);
    prefab = KLoad::LoadGo(eABType::DreamAndGamePrefab, "MapCard");
}

void CardBagUICtr::End() {}

void CardBagUICtr::Enter(const std::vector<Shared<CardModel>>& cards) { UpdateInfo(cards); }

void CardBagUICtr::Enter(const std::vector<Shared<JsonCardModel>>& cards, const Ref<BattleActorCtr>& side) {
    UpdateInfo(static_cast<int>(cards.size()));
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // Set at each filling, because a face forgets its handler in its own `Exit`.
        listCardUICtr[i]->SetClickInfo({this, &CardBagUICtr::BtnCardUIClick});
        listCardUICtr[i]->ShowInfo(cards[i], side);
    }
}

void CardBagUICtr::UpdateInfo(const std::vector<Shared<CardModel>>& cards) {
    Enter({cards.begin(), cards.end()}, nullptr);
}

void CardBagUICtr::UpdateInfo(int count) {
    const Ref<Node> grid = parent->GetNode();
    while (std::ssize(listCardUICtr) < count) {
        const Ref<CardUICtr> face = listCardUICtr.emplace_back(prefab->Instantiate(grid)->GetComponent<CardUICtr>());
        face->Init();
        face->SetNoNoGetCard(haveCard);
    }
    for (std::size_t spare = count; spare < listCardUICtr.size(); ++spare) {
        listCardUICtr[spare]->Exit();
        listCardUICtr[spare]->HideInfo();
    }

    // Rounds up: 11 cards in rows of 5 give (11 + 4) / 5 = 3 rows, and no cards give 0.
    const int rows = (count + oneRowCount - 1) / oneRowCount;
    grid->SetHeight(parent->GetCellSize().y * static_cast<float>(rows) + parent->GetPadding().rightTop.y +
                    kBottomMargin);
    // A new list starts at the top, wherever the last one had been moved.
    grid->SetAnchoredPosition({});
}

void CardBagUICtr::Exit() {
    for (const Ref<CardUICtr>& face : listCardUICtr) face->Exit();
    del = nullptr;
}

void CardBagUICtr::SetItemClick(CardUICtr::ClickHandler handler) { del = std::move(handler); }

void CardBagUICtr::BtnCardUIClick(Ref<CardUICtr> face) {
    if (del) return del(face);
    BattleCardInfoUICtr::ShowInfo(face, {.have = haveCard});
}

void CardBagUICtr::DeclareFields(Fields& fields) {
    KUIBase::DeclareFields(fields);
    // It has to be above zero, since the row count divides by it, and set before `Init` hands it
    // to the grid.
    fields.Add("oneRowCount", oneRowCount);
}

}  // namespace selvarn
