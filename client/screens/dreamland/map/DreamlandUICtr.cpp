/*
 * Stages one event of a run at a time: scenery is loaded, figures are placed beyond the edge, the
 * walk brings them in, and the end of the event clears them. `GetPosPoint` gives both ends of the
 * walk, so placing, moving and the final snap agree. `motion` holds the walk and later the slide,
 * and `ReturnToOrigin` ends either. The battle flag must be set before `StartMove`, which hands it
 * to the scenery.
 */
#include "client/screens/dreamland/map/DreamlandUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/screens/dreamland/map/DreamConMapUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// Between the figures of the right side.
constexpr float kFigureSpacing = 200;
constexpr float kSpeedUp = 2;

/// The second or the third for the indexes 1 and 2, and otherwise the first.
Vec2 PickPoint(int index, const Ref<Node>& first, const Ref<Node>& second, const Ref<Node>& third) {
    return (index == 1 ? second : index == 2 ? third : first)->GetWorldPosition();
}

}  // namespace

SELVARN_COMPONENT(DreamlandUICtr);

void DreamlandUICtr::Init() {
    KUIPanel::Init();
    // Taken once, before anything shifts the stage's children; `GetPosPoint` builds on this value
    // and not on the marker's current place.
    posOld = traEndPoint->GetLocalPosition();
}

void DreamlandUICtr::InitMapInfo(const Shared<TplDreamland>& dreamland) {
    const std::string name = dreamland->GetPrefabName();
    if (!mapCtr || name != preName) {
        const Shared<Template> scenery = KLoad::LoadGo(dreamland->GetAssetBundleName(), name);
        // Thrown before the old scenery is destroyed, so a failed load leaves that one in place.
        if (!scenery) throw Error("the scenery {} is not in a loaded bundle {}", name, dreamland->GetAssetBundleName());
        if (mapCtr) mapCtr->GetNode()->DestroyImmediate();
        preName = name;

        const Ref<Node> root = scenery->Instantiate(GetNode());
        root->SetLocalScale(1);
        root->SetLocalPosition({0, 0});
        // As the first child, the scenery is drawn behind the figures, and `MoveInfo` can skip it
        // by starting at index 1.
        root->MoveToBack();
        mapCtr = root->GetComponent<DreamConMapUICtr>();
        mapCtr->Init(dreamland);
    }
    // Needed for kept scenery too: its foreground may still be on the battle screen after the last
    // walk.
    mapCtr->SetParent(false);
}

void DreamlandUICtr::SetGoSprites(std::vector<Ref<KSkelPeopleCtr>> anims, bool isRight) {
    skelAnim = std::move(anims);
    normalAnim = {};
    for (int i = 0; i < std::ssize(skelAnim); ++i) {
        skelAnim[i]->SetParent(GetNode());
        skelAnim[i]->GetNode()->SetLocalScale(1);
        skelAnim[i]->SetPos(GetPosPoint(i, true), Space::World);
        skelAnim[i]->SetDir(isRight);
    }
}

void DreamlandUICtr::SetGoSprite(const Ref<KSkelPeopleCtr>& anim, bool isRight) { SetGoSprites({anim}, isRight); }

void DreamlandUICtr::SetGoSprite(const Ref<KSkelNormalCtr>& anim, bool isRight) {
    skelAnim.clear();
    normalAnim = anim;
    anim->GetNode()->SetPivot({0.5f, 0});
    anim->SetParent(GetNode(), false)->SetPos(GetPosPoint(0, true), Space::World)->SetDir(isRight);
}

void DreamlandUICtr::SetPeopleInfo(const Ref<KSkelNormalCtr>& people) const {
    people->SetPos(rightBB1->GetWorldPosition(), Space::World);
}

void DreamlandUICtr::SetIsFighting(bool fighting) { isFighting = fighting; }

void DreamlandUICtr::StartMove(Action<> finish) {
    // An earlier slide would leave the stage off its origin, and the world points of the walk are
    // worked out from the stage's place.
    ReturnToOrigin();
    if (mapCtr) mapCtr->StartMove(isFighting);

    const std::vector<Ref<Node>> walkers = GetWalkers();
    if (walkers.empty()) {
        MoveFinsh(std::move(finish));
    } else {
        motion = Sequence(this).AppendInterval(timer);
        for (int i = 0; i < std::ssize(walkers); ++i) {
            // The end point is fixed here as a world x, and linear easing keeps the figures at an
            // even pace beside each other.
            motion.Join(Tweens::MoveWorldX(walkers[i], GetPosPoint(i, false).x, timer).SetEase(Ease::Linear));
        }
        motion.OnComplete({this, [this, finish] { MoveFinsh(finish); }});
    }
    Time::SetScale(KGameSetupSingleton::Instance().isBattleSpeedUp() ? kSpeedUp : 1);
}

void DreamlandUICtr::MoveFinsh(Action<> finish) {
    int index = 0;
    // Sets the exact end points, y included, whereas the tween has moved x alone.
    for (const Ref<Node>& walker : GetWalkers()) walker->SetWorldPosition(GetPosPoint(index++, false));
    // `finish` comes before `EndMove`, which looks for the battle screen when the walk leads to a
    // battle; this gives the callback the chance to open it.
    finish();
    if (mapCtr) mapCtr->EndMove();
}

void DreamlandUICtr::DoMoveInfo(Action<> finish) {
    motion = Sequence(this).AppendInterval(waitTimer);
    // The slide is set in the parent's units, so the distance follows the stage's own scale: at a
    // scale of 0.5, -90 becomes -45.
    const float distance = moveDistance * GetNode()->GetLocalScale().x;
    motion.Append(Tweens::MoveLocalX(GetNode(), distance, animTimer).SetEase(ease)).OnComplete(std::move(finish));
}

void DreamlandUICtr::MoveInfo(float x) {
    for (int i = 1; i < GetNode()->GetChildCount(); ++i) {
        const Ref<Node> child = GetNode()->GetChild(i);
        child->SetLocalX(child->GetLocalPosition().x - x);
    }
}

void DreamlandUICtr::FinshMapEvent() {
    ReturnToOrigin();
    // The list is emptied before the first `End`, so `skelAnim` no longer offers figures that are
    // ending.
    for (const Ref<KSkelPeopleCtr>& figure : std::exchange(skelAnim, {})) {
        if (figure) figure->End();
    }
    if (normalAnim) normalAnim->End();
    normalAnim = {};
    if (mapCtr) mapCtr->FinshMapEvent();
    Time::SetScale(1);
}

void DreamlandUICtr::ReturnToOrigin() {
    // A walk or slide left running would go on moving things after the reset.
    motion.Kill();
    GetNode()->SetLocalPosition({0, 0});
}

std::vector<Ref<Node>> DreamlandUICtr::GetWalkers() const {
    std::vector<Ref<Node>> walkers;
    if (normalAnim) walkers.emplace_back(normalAnim->GetNode());
    for (const Ref<KSkelPeopleCtr>& figure : skelAnim) {
        // A figure that is gone is left out, and those behind it move up by one index.
        if (figure) walkers.emplace_back(figure->GetNode());
    }
    return walkers;
}

Vec2 DreamlandUICtr::GetPosPoint(int index, bool start) const {
    // Figure 1 starts at 1115 - 200 = 915 from the remembered place and ends at -200. Start and
    // end differ by 1115 for every index, so the spacing holds throughout the walk.
    const float offset = static_cast<float>(start ? lengh : 0) - kFigureSpacing * static_cast<float>(index);
    return traEndPoint->GetParent()->LocalToWorld(posOld + Vec2(offset, 0));
}

Vec2 DreamlandUICtr::GetPos(ePointType type, int index, int maxCount, bool isLeft) const {
    if (type == ePointType::BB) {
        return isLeft ? PickPoint(index, leftBB1, leftBB2, leftBB3) : PickPoint(index, rightBB1, rightBB2, rightBB3);
    }
    if (type != ePointType::People) return {0, 0};
    // People on the right share the first figure's end point, whatever their index. On the left,
    // one alone takes the second point, two take the second and third, and other counts go by
    // index.
    if (!isLeft) return GetPosPoint(0, false);
    if (maxCount == 1) return LeftPeople2->GetWorldPosition();
    if (maxCount != 2) return PickPoint(index, LeftPeople1, LeftPeople2, LeftPeople3);
    if (index != 0 && index != 1) return {0, 0};
    return (index == 0 ? LeftPeople2 : LeftPeople3)->GetWorldPosition();
}

Vec2 DreamlandUICtr::GetSaveHuoBan() const { return LeftPeople3->GetWorldPosition(); }

// Empty while the right side holds a `KSkelNormalCtr`, which is kept in `normalAnim`.
std::vector<Ref<KSkelPeopleCtr>> DreamlandUICtr::GetRightSkelCtr() const { return skelAnim; }

Ref<Node> DreamlandUICtr::GetSkelParent() const { return GetNode(); }

}  // namespace selvarn
