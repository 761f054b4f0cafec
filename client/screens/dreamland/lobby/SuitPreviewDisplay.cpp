#include "client/screens/dreamland/lobby/SuitPreviewDisplay.h"

#include <algorithm>

#include "client/dreamland/DreamPlayerMng.h"
#include "client/dreamland/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr int kSlotCount = 5;

/// None for a slot that the set leaves empty.
Shared<EquipModel> PreviewPiece(const TplSuit& suit, eEquipPos slot) {
    const Shared<TplItem> item = TplItem::GetTpl(suit.TranSlot(slot));
    if (!item) return nullptr;
    const auto piece = MakeShared<EquipModel>(item);
    piece->SetPropsTpl(slot).SetSuitTpl(suit.id);

    const Shared<EquipModel> held = DreamPlayerMng::Instance().GetEquip(item->id);
    if (held) piece->seed = held->seed;
    piece->SetStarLevel(held ? held->level + 1 : 1);
    if (!held) return piece;

    piece->level = 1;
    for (const auto number : {&EquipModel::hp, &EquipModel::atk, &EquipModel::ap, &EquipModel::def}) {
        (*piece).*number = std::max(0, (*piece).*number - (*held).*number);
    }
    return piece;
}

}  // namespace

SELVARN_COMPONENT(SuitPreviewDisplay);

void SuitPreviewDisplay::ScrollCellInit(const std::vector<Value>& args) {
    list = args.at(0).As<std::vector<int>>();
    Init();
}

void SuitPreviewDisplay::Init() {
    content = GetGo("content");
    text_info = GetTex("text_info");
}

void SuitPreviewDisplay::ScrollCellIndex(int index) {
    suitId = list.at(index);
    getSuitData();
}

void SuitPreviewDisplay::getSuitData() {
    std::vector<Shared<JsonItemModel>> pieces;
    for (int slot = 1; slot <= kSlotCount; ++slot) {
        const Shared<EquipModel> piece = PreviewPiece(*TplSuit::GetTpl(suitId), static_cast<eEquipPos>(slot));
        if (!piece) continue;
        piece->SetNumStr(" ");
        pieces.push_back(piece);
    }
    UpdateText();
    UpdateInfo(pieces);
}

void SuitPreviewDisplay::UpdateText() {
    const Shared<TplSuit> suit = TplSuit::GetTpl(suitId);
    text_info->SetText(I18n::GetText(suit->GetName()) + ":" + I18n::GetText(suit->GetEffect()));
}

void SuitPreviewDisplay::UpdateInfo(const std::vector<Shared<JsonItemModel>>& items) {
    for (int i = 0; i < content->GetChildCount(); ++i) {
        const Ref<Node> icon = content->GetChild(i);
        icon->SetActive(i < std::ssize(items));
        if (!icon->IsActiveSelf()) continue;
        const Ref<GoodUICtr> cell = icon->GetComponent<GoodUICtr>();
        cell->Init({this, &SuitPreviewDisplay::BtnRightItemClick});
        cell->ShowInfo(items[i], GoodUICtr::kOwnCount);
        cell->ShowOrHideCount(false);
    }
}

void SuitPreviewDisplay::BtnRightItemClick(Ref<GoodUICtr> cell) { GoodUICtr::NormalShowInfoByItem(cell->GetGood()); }

}  // namespace selvarn
