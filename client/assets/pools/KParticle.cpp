/*
 * Shows effects on copies borrowed from `KPoolSingleton`, in two ways that share `Take`. A timed
 * effect is left to its pool, which takes the copy back when the time is up. A flight asks for a
 * pool without a time limit, and the end of its tween calls `Hide`, which reports to the caller
 * and returns the copy. The component stays on the copy between uses, so `poolName` is set once,
 * and the callback and its value for each flight.
 */
#include "client/assets/pools/KParticle.h"

#include "client/assets/KResourceMng.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/assets/pools/SpawnPool.h"
#include "client/core/CanvasSortOrder.h"
#include "client/core/tools/KTool.h"
#include "engine/base/Log.h"
#include "engine/bundle/Template.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/scene/Node.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kNever = KPoolSingleton::kNever;
constexpr float kFlightSeconds = 0.8f;

}  // namespace

void KParticle::SpawnParticle(std::string_view name, const Ref<Node>& parent, float seconds) {
    Take(name, seconds, parent)->Show();
}

void KParticle::SpawnParticle(std::string_view name, Vec2 start, Vec2 end, Value info, Action<const Value&> finish) {
    const Ref<KParticle> effect = Take(name, kNever, KTool::GetUIParent());
    effect->SetInfo(std::move(info), std::move(finish));
    // `Take` has put the copy at the origin of its parent, so the starting point has to be set
    // after it.
    effect->GetNode()->SetWorldPosition(start);
    effect->Show();
    Tweens::MoveWorld(effect->GetNode(), end, kFlightSeconds)
        .SetEase(Ease::Linear)
        .OnComplete({effect, &KParticle::Hide});
}

Ref<KParticle> KParticle::Take(std::string_view name, float seconds, const Ref<Node>& parent) {
    KPoolSingleton& pools = KPoolSingleton::Instance();
    const auto prefab = KResourceMng::Instance().LoadResource<Template>("FX/Prefab/Effect/" + std::string(name));
    // This is repeated at each take because the pools may have ended since the last one.
    pools.AddSpawnPool(name, prefab, seconds);
    const Ref<Node> copy = pools.SpawnGo(name);
    // A reused copy still has its component, so only a new one is set up.
    if (!copy->GetComponent<KParticle>()) copy->AddComponent<KParticle>()->Init(std::string(name));
    copy->SetParent(parent);
    // Position and scale are relative to the parent, so they are reset after it is set; an earlier
    // flight left the copy at its end point.
    copy->SetLocalPosition({0, 0});
    copy->SetLocalScale(1);
    return copy->GetComponent<KParticle>();
}

void KParticle::Init(std::string name) {
    poolName = std::move(name);
    SortParticle(*GetNode());
    GetNode()->SetLocalPosition({0, 0});
}

void KParticle::SortParticle(Node& root) {
    root.GetOrAddComponent<Canvas>()->SetSortingOrder(CanvasSortOrder::NormalParticle);
}

void KParticle::SetInfo(Value value, Action<const Value&> finish) {
    info = std::move(value);
    delFisnh = std::move(finish);
}

void KParticle::Show() { GetNode()->SetActive(true); }

void KParticle::Hide() {
    // Both members are emptied as the callback is called. Otherwise a later timed use of this
    // copy, which sets neither, would still carry the old callback.
    Guarded([this] { std::exchange(delFisnh, {})(std::exchange(info, {})); });
    KPoolSingleton::Instance().DisSpawnGo(poolName, GetNode(), false);
}

}  // namespace selvarn
