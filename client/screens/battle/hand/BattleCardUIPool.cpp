/*
 * Keeps card views for reuse by moving them between two lists: SpawnCard takes from the free queue
 * into the lent list, and DisSpawnCard moves them back. Init has to come first, since new views
 * are made from the template it loads.
 */
#include "client/screens/battle/hand/BattleCardUIPool.h"

#include "client/assets/KLoad.h"
#include "client/i18n/I18n.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "engine/base/Log.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(BattleCardUIPool);

void BattleCardUIPool::Init() { cardTemplate = KLoad::LoadGo(eABType::DreamAndGamePrefab, "Card"); }

Ref<BattleCardUICtr> BattleCardUIPool::SpawnCard() {
    if (listNow.empty()) InitOneCard();
    const Ref<BattleCardUICtr> view = listNow.front();
    listNow.pop_front();
    listRemove.push_back(view);
    view->GetNode()->SetActive(true);
    return view;
}

void BattleCardUIPool::DisSpawnCard(const Ref<BattleCardUICtr>& view) {
    if (!view || !cardTemplate) return;
    view->ClearInfo();
    // Erasing doubles as the test for being lent out, so a view returned twice is not queued
    // twice.
    if (std::erase(listRemove, view) == 0) return Log::Warning(I18n::GetText("不在移除列表当中，不能回到对象池"));
    listNow.push_back(view);
    view->GetNode()->SetParent(GetNode());
}

int BattleCardUIPool::GetLentCount() const { return static_cast<int>(listRemove.size()); }

void BattleCardUIPool::InitOneCard() {
    const auto view = cardTemplate->Instantiate(GetNode())->GetComponent<BattleCardUICtr>();
    view->Init();
    listNow.push_back(view);
}

}  // namespace selvarn
