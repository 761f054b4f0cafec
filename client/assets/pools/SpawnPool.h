#pragma once

#include <string>
#include <vector>

#include "client/assets/pools/KPoolSingleton.h"

namespace selvarn {

/// The copies of one template. It grows on demand and never shrinks.
class KPoolSingleton::SpawnPool {
public:
    /// Starts with one hidden copy. Hidden copies hang under `holder`, which the pool takes over.
    SpawnPool(std::string name, Shared<Template> prefab, Ref<Node> holder, float seconds);

    /// A hidden copy, drawn with the global random generator even when there is only one; else a new copy.
    Ref<Node> SpawnGo();
    void DisSpawnGo(const Ref<Node>& copy, bool realRemove);
    /// Hides all shown copies.
    void DisSpawnGo();
    /// Destroys the copies and the holder. The pool is of no use afterwards.
    void ClearPool();

    /// The numbers of shown and of hidden copies.
    int TrueCount() const;
    int FalseCount() const;

private:
    Ref<Node> InsGo();
    void ShowGo(Ref<Node> copy);
    void HideGo(Ref<Node> copy);

    std::string goName;
    Shared<Template> prefab;
    Ref<Node> parent;
    bool isAutoHide;
    float autoHideTimer;
    std::vector<Ref<Node>> trueListGo;
    std::vector<Ref<Node>> falseListGo;
};

}  // namespace selvarn
