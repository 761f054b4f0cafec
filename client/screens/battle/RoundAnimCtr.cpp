/*
 * Slides the layers of the battle screen sideways as one. Init stores the figures' layer and the
 * foreground, so it has to come first; BattleStart then looks for the stage, which may be missing.
 * Each slide goes through DoMoveInfo, which replaces the one before, and BattleEnd kills the last
 * and resets the positions.
 */
#include "client/screens/battle/RoundAnimCtr.h"

#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

SELVARN_COMPONENT(RoundAnimCtr);

void RoundAnimCtr::Init(const Ref<MapBattlingUICtr>& screen) {
    root = screen;
    actorTra = root->GetActorParent();
    mapFont = root->GetMapFont();
}

void RoundAnimCtr::BattleStart() {
    Ref<DreamlandUICtr> stage = RunScreen::Instance().DreamlandUICtr;
    // With neither a run's stage nor a tutorial's, `dreamTra` is null and GetLayers leaves it out.
    if (!stage) stage = TutorialLevelMng::Instance().bgUICtr;
    dreamTra = stage ? stage->GetNode() : nullptr;
    DoMoveInfo(moveDistance, {});
}

void RoundAnimCtr::ShowAnim(bool isLeft, Action<> finish) {
    const auto arrive = [this, isLeft, finish] {
        root->ReadyStartRound(isLeft, true);
        finish();
    };
    DoMoveInfo(isLeft ? moveDistance : -moveDistance, {this, arrive});
}

void RoundAnimCtr::LeftReviving() { DoMoveInfo(moveDistance, {}); }

void RoundAnimCtr::BattleEnd() {
    slide.Kill();
    for (const Ref<Node>& layer : GetLayers()) layer->SetLocalPosition({0, 0});
}

std::vector<Ref<Node>> RoundAnimCtr::GetLayers() const {
    std::vector<Ref<Node>> layers{actorTra, mapFont};
    if (dreamTra) layers.push_back(dreamTra);
    return layers;
}

void RoundAnimCtr::DoMoveInfo(float x, Action<> finish) {
    slide.Kill();
    slide = Sequence(this);
    for (const Ref<Node>& layer : GetLayers()) {
        // The stage is a panel of its own, which shrinks on a narrow screen.
        const float distance = x * layer->GetLocalScale().x;
        slide.Join(Tweens::MoveLocalX(layer, distance, animTimer).SetEase(ease));
    }
    slide.OnComplete(std::move(finish));
}

}  // namespace selvarn
