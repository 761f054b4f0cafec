/*
 * Draws one set as a row of sample pieces with its name and effect. The scroll list must call
 * ScrollCellInit, which stores the ids, before ScrollCellIndex, which picks one and redraws
 * everything from it.
 */
#include "client/screens/dreamland/lobby/SuitPreviewDisplay.h"

#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr int kSlotCount = 5;

}  // namespace

SELVARN_COMPONENT(SuitPreviewDisplay);

void SuitPreviewDisplay::ScrollCellInit(const std::vector<Value>& args) {
    list = args.at(0).As<std::vector<int>>();
    Init();
}

void SuitPreviewDisplay::Init() {}

void SuitPreviewDisplay::ScrollCellIndex(int index) {
    suitId = list.at(index);
    getSuitData();
}

void SuitPreviewDisplay::getSuitData() {
    std::vector<Shared<JsonItemModel>> pieces;
    // Slots are numbered from 1 to 5. A slot for which no piece is made is skipped, so the pieces
    // after it move up and leave no gap.
    for (int slot = 1; slot <= kSlotCount; ++slot) {
        const Shared<EquipModel> piece =
            MapEquipGenMng::Instance().SpawnEquip(suitId, static_cast<eEquipPos>(slot), 1, 0);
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
        // The icons are those already under content: with 3 pieces the first three are on and the
        // rest off, and pieces beyond the last icon are not shown. Setting both cases lets a row
        // be drawn again for another set.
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
