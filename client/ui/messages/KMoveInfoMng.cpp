#include "client/ui/messages/KMoveInfoMng.h"

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/IconMoveInfoItem.h"
#include "client/ui/messages/NormalMoveInfoItem.h"
#include "engine/bundle/Template.h"

namespace selvarn {
namespace {

/// The seconds for which a message is held.
constexpr float showTime = 1;
/// The lines' height above the middle, as a share of the screen's.
constexpr float topScale = 0.2f;
constexpr float kSecondsApart = 0.3f;

template <class T>
T TakeFront(std::deque<T>& queue) {
    T front = std::move(queue.front());
    queue.pop_front();
    return front;
}

/// Takes the template if its bundle is there, and else keeps the one from before. A message may come while bundles
/// are loading, so this goes past `KLoad::LoadGo`, which would remember the miss for the whole scene.
void Refresh(Shared<Template>& prefab, eABType bundle, const std::string& name) {
    if (const auto loaded = KLoad::LoadResource(bundle, name, typeid(Template))) prefab = loaded.As<Template>();
}

/// Starts the oldest waiting message on an idle item, or on a new one.
template <class Message, class Item>
void ShowNext(KMoveInfoMng* owner, std::deque<Message>& waiting, std::deque<Ref<Item>>& idle,
              const Shared<Template>& prefab) {
    const Message message = TakeFront(waiting);
    const Ref<Item> item =
        idle.empty() ? prefab->Instantiate(KTool::GetGuideUIRoot())->template AddComponent<Item>() : TakeFront(idle);
    item->ShowInfo(message, showTime, {owner, [&idle](Ref<Item> done) { idle.push_back(done); }});
}

}  // namespace

KMoveInfoMng::KMoveInfoMng() = default;

// In the canvas's units, not in pixels, which would push the lines off a dense screen.
float KMoveInfoMng::GetLineHeight() { return topScale * KTool::GetGuideUIRoot()->GetSize().y; }

void KMoveInfoMng::Init() {
    Refresh(goNormalPrefab, eABType::CommonPrefab, "normalMoveItem");
    Refresh(goIconPrefab, eABType::UnlessLoginPrefab, "IconMoveItem");
}

void KMoveInfoMng::ShowInfo(std::string text) {
    if (text.empty()) return;
    Init();
    if (!goNormalPrefab) return;  // The back key during the start-up.
    queNomralInfo.push_back(std::move(text));
    if (!corStr.IsRunning()) corStr = StartRoutine(IeNormalAnim());
}

void KMoveInfoMng::ShowSprAnim(IconHelpInfo icon) {
    Init();
    if (!goIconPrefab) return;  // A push that overtakes the loading of the menu.
    queIconInfo.push_back(std::move(icon));
    if (!corTex.IsRunning()) corTex = StartRoutine(IeIconAnim());
}

void KMoveInfoMng::ShowApInfo(int num) {
    ShowSprAnim({.Spr = KLoad::LoadSprite(eABType::UnlessLoginSpriteCommon, "apNum"),
                 .Num = num,
                 .Color = ColorConst::ApColor,
                 .scale = IconMoveInfoItem::kIconScale});
}

Routine KMoveInfoMng::IeNormalAnim() {
    while (!queNomralInfo.empty()) {
        ShowNext(this, queNomralInfo, listNormalGo, goNormalPrefab);
        co_await Seconds(kSecondsApart);
    }
}

Routine KMoveInfoMng::IeIconAnim() {
    while (!queIconInfo.empty()) {
        ShowNext(this, queIconInfo, listIconGo, goIconPrefab);
        co_await Seconds(kSecondsApart);
    }
}

}  // namespace selvarn
