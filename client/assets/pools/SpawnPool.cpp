/*
 * Keeps each copy in one of two lists, shown or hidden. ShowGo and HideGo move it between them and
 * keep its timer and active state in step. InsGo hands out new copies already shown.
 */
#include "client/assets/pools/SpawnPool.h"

#include <algorithm>

#include "client/assets/pools/PoolGoCtr.h"
#include "engine/base/Lists.h"
#include "engine/base/Random.h"
#include "engine/bundle/Template.h"
#include "engine/scene/Node.h"

namespace selvarn {

KPoolSingleton::SpawnPool::SpawnPool(std::string name, Shared<Template> prefab, Ref<Node> holder, float seconds)
    : goName(std::move(name)),
      prefab(std::move(prefab)),
      parent(std::move(holder)),
      isAutoHide(seconds != kNever),
      autoHideTimer(seconds) {
    // InsGo also starts the timer when the pool hides by itself; HideGo stops it again.
    const Ref<Node> first = InsGo();
    first->SetLocalPosition({0, 0});
    HideGo(first);
}

Ref<Node> KPoolSingleton::SpawnPool::SpawnGo() {
    if (falseListGo.empty()) return InsGo();
    // Held by value, because ShowGo erases the entry from the list.
    Ref<Node> copy = falseListGo[Random::Range(0, FalseCount())];
    ShowGo(copy);
    return copy;
}

void KPoolSingleton::SpawnPool::DisSpawnGo(const Ref<Node>& copy, bool realRemove) {
    // A copy that is really removed is only forgotten here, not hidden.
    if (realRemove) {
        std::erase(trueListGo, copy);
        std::erase(falseListGo, copy);
    } else if (Contains(trueListGo, copy)) {
        // Only shown copies get here. Returning one twice would otherwise list it twice as hidden,
        // and two callers could be given the same node.
        HideGo(copy);
    }
}

void KPoolSingleton::SpawnPool::DisSpawnGo() {
    // Walks over a duplicate of the list, since HideGo erases from the original.
    for (const Ref<Node>& copy : std::vector(trueListGo)) DisSpawnGo(copy, false);
}

void KPoolSingleton::SpawnPool::ClearPool() {
    for (std::vector<Ref<Node>>* copies : {&trueListGo, &falseListGo}) {
        for (; !copies->empty(); copies->pop_back()) {
            if (copies->back()) copies->back()->Destroy();
        }
    }
    prefab = nullptr;
    if (parent) parent->Destroy();
}

int KPoolSingleton::SpawnPool::TrueCount() const { return static_cast<int>(trueListGo.size()); }

int KPoolSingleton::SpawnPool::FalseCount() const { return static_cast<int>(falseListGo.size()); }

Ref<Node> KPoolSingleton::SpawnPool::InsGo() {
    Ref<Node> copy = prefab->Instantiate(parent);
    copy->GetOrAddComponent<PoolGoCtr>()->Init(goName);
    ShowGo(copy);
    return copy;
}

void KPoolSingleton::SpawnPool::ShowGo(Ref<Node> copy) {
    std::erase(falseListGo, copy);
    trueListGo.push_back(copy);
    if (isAutoHide) copy->GetComponent<PoolGoCtr>()->StartAutoHide(autoHideTimer);
    copy->SetActive(true);
}

void KPoolSingleton::SpawnPool::HideGo(Ref<Node> copy) {
    std::erase(trueListGo, copy);
    falseListGo.push_back(copy);
    if (isAutoHide) copy->GetComponent<PoolGoCtr>()->EndAutoHide();
    copy->SetActive(false);
    // Brings the copy back under the holder, wherever its user had put it.
    copy->SetParent(parent);
}

}  // namespace selvarn
