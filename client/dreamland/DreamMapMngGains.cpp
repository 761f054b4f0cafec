/*
 * Answers the calls that report a run's gains and losses. Most pass their own name to
 * `NotBuiltYet` and return false or zero where a result is due. Beyond that, one overload of
 * `CheckAddItemAnim` goes on to the check for the run's end, and `ClearAnimInfo` drops what is
 * still waiting.
 */
#include "client/core/NotBuiltYet.h"
#include "client/dreamland/DreamMapMng.h"

namespace selvarn {

bool DreamMapMng::ChangePropertyWithAnim(ePlayerProperty, int, int) {
    // Outside a run the call is passed over quietly and still gives false, so callers need not
    // test for a run first.
    if (OnDreaming()) NotBuiltYet("DreamMapMng::ChangePropertyWithAnim");
    return {};
}

void DreamMapMng::ChangeHpWithAnim(int, int) { NotBuiltYet("DreamMapMng::ChangeHpWithAnim"); }

void DreamMapMng::ChangeAtkWithAnim(int, int) { NotBuiltYet("DreamMapMng::ChangeAtkWithAnim"); }

void DreamMapMng::ChangeDefWithAnim(int, int, bool) { NotBuiltYet("DreamMapMng::ChangeDefWithAnim"); }

bool DreamMapMng::ChangeGoldWithAnim(int, int) {
    NotBuiltYet("DreamMapMng::ChangeGoldWithAnim");
    // The empty braces make this false.
    return {};
}

bool DreamMapMng::ChangeFoodWithAnim(int, int) {
    NotBuiltYet("DreamMapMng::ChangeFoodWithAnim");
    return {};
}

void DreamMapMng::ChangeMpWithAnim(int, int) { NotBuiltYet("DreamMapMng::ChangeMpWithAnim"); }

void DreamMapMng::ChangeApWithAnim(int, int) { NotBuiltYet("DreamMapMng::ChangeApWithAnim"); }

void DreamMapMng::ChangeCurHpWithAnim(int, int) { NotBuiltYet("DreamMapMng::ChangeCurHpWithAnim"); }

void DreamMapMng::ChangeCurFoodOnlyAnim(int, int) { NotBuiltYet("DreamMapMng::ChangeCurFoodOnlyAnim"); }

void DreamMapMng::ChangeProperty(ePlayerProperty, int, bool) { NotBuiltYet("DreamMapMng::ChangeProperty"); }

void DreamMapMng::AddItemWithAnim(const std::vector<Shared<JsonItemModel>>&, const std::vector<Shared<JsonMapModel>>&) {
    NotBuiltYet("DreamMapMng::AddItemWithAnim");
}

void DreamMapMng::AddItemWithAnim(int, int) { NotBuiltYet("DreamMapMng::AddItemWithAnim"); }

void DreamMapMng::AddItemWithAnim(const Shared<JsonItemModel>&) { NotBuiltYet("DreamMapMng::AddItemWithAnim"); }

void DreamMapMng::AddEquipWithAnim(const Shared<EquipModel>&) { NotBuiltYet("DreamMapMng::AddEquipWithAnim"); }

void DreamMapMng::AddCardWithAnim(const Shared<CardModel>&) { NotBuiltYet("DreamMapMng::AddCardWithAnim"); }

void DreamMapMng::CheckAddItemAnim() {
    NotBuiltYet("DreamMapMng::CheckAddItemAnim");
    // Comes last, so that the run's end is looked at only after the goods have had their turn. The
    // overload that takes a node leaves this check out.
    CheckShowEndDreamland();
}

void DreamMapMng::CheckAddItemAnim(const Ref<Node>&, bool) { NotBuiltYet("DreamMapMng::CheckAddItemAnim"); }

void DreamMapMng::CheckAddCardAnim(const Ref<Node>&, bool) { NotBuiltYet("DreamMapMng::CheckAddCardAnim"); }

void DreamMapMng::AddCardOnlyAnim(const Shared<JsonCardModel>&) { NotBuiltYet("DreamMapMng::AddCardOnlyAnim"); }

void DreamMapMng::GoodUIAnim(const Ref<GoodUICtr>&, const Ref<Node>&) { NotBuiltYet("DreamMapMng::GoodUIAnim"); }

float DreamMapMng::GetCardAnimTimer() const {
    NotBuiltYet("DreamMapMng::GetCardAnimTimer");
    // Zero, from the empty braces.
    return {};
}

void DreamMapMng::ClearAnimInfo() {
    // Stopped before the containers are emptied, so that the routine does not go on with entries
    // that are gone. The three containers are cleared together, which leaves no item or map over
    // from an earlier batch.
    cor.Stop();
    que.clear();
    listItems.clear();
    listMaps.clear();
}

}  // namespace selvarn
