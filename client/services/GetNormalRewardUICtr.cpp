/*
 * Shows received goods in a popup row, and sends them flying when it closes on a dreamland's map.
 * The three vectors travel as panel arguments, and `Enter` joins them and puts them on cells from
 * the pool in `lists`. `showCount` carries the number of filled cells from `Enter` to `Exit`. The
 * cells outlive a closing and are used again, until `End` destroys them one by one.
 */
#include "client/services/GetNormalRewardUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/DreamBattleMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/KExtend.h"
#include "client/ui/dialogs/SystemShowUICtr.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodsRow.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GetNormalRewardUICtr);

namespace {

eTriggerGuideType GuideFor(eGoodType type) {
    switch (type) {
        case eGoodType::Are:
        case eGoodType::WeaponItem:
            return eTriggerGuideType::Weapon;
        case eGoodType::Drug:
            return eTriggerGuideType::Drug;
        case eGoodType::DreamEquip:
            return eTriggerGuideType::Equip;
        default:
            return eTriggerGuideType::None;
    }
}

}  // namespace

// `Enter` reads the three lists by their positions 0, 1 and 2, so their order here must match.
void GetNormalRewardUICtr::NormalShowInfo(const Items& items, const Maps& maps, const Equips& equips) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_UnLessLogin::GetNormalRewardUICtr, {items, maps, equips});
}

void GetNormalRewardUICtr::DreamShowInfo(const Items& items, const Maps& maps) { NormalShowInfo(items, maps, {}); }

void GetNormalRewardUICtr::Init() {
    KUIPanel::Init();
    cellTemplate = KLoad::LoadGo(eABType::UnlessLoginPrefab, "GoodUICtr");
}

void GetNormalRewardUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    std::vector<Shared<IGoodUI>> goods;
    AppendGoods<JsonItemModel>(goods, args, 0);
    AppendGoods<JsonMapModel>(goods, args, 1);
    AppendGoods<JsonEquipModel>(goods, args, 2);

    // With 3 items, 1 map and 4 equips there are 8 goods, of which the items, the map and the
    // first equip show.
    showCount = std::min(maxCount, static_cast<int>(goods.size()));
    InsGoodUI(showCount);
    for (int i = 0; i < showCount; ++i) {
        lists[i]->ShowInfo(goods[i], GoodUICtr::kOwnCount);
        lists[i]->ShowGoodName(true);
        if (goods[i].As<EquipModel>() || goods[i].As<JsonEquipModel>()) lists[i]->ShowOrHideCount(false);
    }
    // Only now are the cells that an earlier opening hid a part of the row again.
    KExtend::ForceRebuildLayoutImmediate(parent);
}

void GetNormalRewardUICtr::Exit() {
    KUIPanel::Exit();
    // Elsewhere the cells stay in the row, ready for the next `Enter`.
    if (!DreamMapMng::Instance().OnDreaming() || DreamBattleMng::Instance().IsBattling()) return;

    bool guiding = false;
    for (int i = showCount - 1; i >= 0; --i) {
        const Ref<GoodUICtr> cell = lists[i];
        if (!cell) continue;
        // Once one cell has started a guide, the rest are not asked, so a closing explains one
        // kind at most. The loop runs backwards: of two new kinds, the one further along the row
        // is explained.
        guiding = guiding || CheckHaveGuideTrigger(cell);
        cell->ShowGoodName(false);
        ResetInfo(cell);
        DreamMapMng::Instance().GetScreen().GoodUIAnim(cell->GetNode(), parent);
    }
}

void GetNormalRewardUICtr::End() {
    KUIPanel::End();
    for (const Ref<GoodUICtr>& cell : lists) {
        if (cell) cell->GetNode()->Destroy();
    }
}

void GetNormalRewardUICtr::InsGoodUI(int count) {
    // Destroyed cells read as null and must go before the count. With 5 in the list, 2 of them
    // destroyed and 4 wanted, 3 remain and one is made.
    std::erase_if(lists, [](const Ref<GoodUICtr>& cell) { return !cell; });
    while (std::ssize(lists) < count) {
        lists.push_back(cellTemplate->Instantiate(parent)->GetComponent<GoodUICtr>());
        lists.back()->Init(&GoodUICtr::NormalShowInfo);
    }
    for (int i = count; i < std::ssize(lists); ++i) lists[i]->RemoveGood(true);
    // Each reset moves its cell to the end of the row, so going upwards leaves the cells in the
    // order of their goods.
    for (int i = 0; i < count; ++i) ResetInfo(lists[i]);
}

void GetNormalRewardUICtr::ResetInfo(const Ref<GoodUICtr>& cell) {
    Node& node = *cell->GetNode();
    node.SetParent(parent);
    node.SetLocalScale(Vec2(1));
    node.MoveToFront();
}

// Goods that are no `JsonItemModel`, or that have no table row, end up as `None` and start
// nothing. So does a kind whose guide has been triggered before.
bool GetNormalRewardUICtr::CheckHaveGuideTrigger(const Ref<GoodUICtr>& cell) {
    const Shared<JsonItemModel> item = cell->GetGood().As<JsonItemModel>();
    const Shared<TplItem> row = item ? item->Tpl() : nullptr;
    const eTriggerGuideType guide = row ? GuideFor(row->type) : eTriggerGuideType::None;
    if (guide == eTriggerGuideType::None || KGuideManager::Instance().GetIsTriggerGuide(guide)) return false;

    KGuideManager::Instance().TriggerGuide(guide);
    SystemShowUICtr::Show(guide, ToInt(row->type));
    return true;
}

}  // namespace selvarn
