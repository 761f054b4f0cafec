/*
 * Turns the background whenever robotStartRotate is raised and swaps which half of the isles is in
 * sight. When a turn ends, the half that arrived grows and the hidden half is scattered anew, so
 * the reshuffle stays out of view.
 */
#include "client/robot/hub/RobotBgUICtr.h"

#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float angleYun = 13;
constexpr float kArrivedScale = 1.5f;
constexpr int kFewestIsles = 2;

}  // namespace

SELVARN_COMPONENT(RobotBgUICtr);

void RobotBgUICtr::Init() {
    KUIPanel::Init();
    traYun->SetLocalRotation(angleYun);
    RangeDao();
    HearEvent(KEventName::robotStartRotate, {this, &RobotBgUICtr::robotStartRotate});
}

void RobotBgUICtr::robotStartRotate() {
    // Has to come before the flip: the completion of a swing cut short runs DaoFade and RangeDao,
    // which go by isLeft to tell the halves apart.
    swing.Kill(Completion::Run);
    isLeft = !isLeft;
    DoRotate();
}

void RobotBgUICtr::DoRotate() {
    swing = Sequence(this)
                .Append(Tweens::Rotate(traDao, isLeft ? -angleDao : 0, rotateTimer).SetEase(Ease::Linear))
                .Join(Tweens::Rotate(traYun, isLeft ? -angleYun : angleYun, rotateTimer).SetEase(Ease::Linear))
                .OnComplete({this, [this] {
                                 DaoFade();
                                 RangeDao();
                             }});
}

Ref<Node> RobotBgUICtr::GetDaoByIndex(bool firstHalf, int index) const {
    return GetTra(fmt::format("dao{}{}", firstHalf ? 0 : 1, index + 1));
}

void RobotBgUICtr::DaoFade() {
    for (int index = 0; index < kIslesOfHalf; ++index)
        Tweens::Scale(GetDaoByIndex(!isLeft, index), kArrivedScale, scaleTimer).SetEase(Ease::Linear);
}

void RobotBgUICtr::RangeDao() {
    const std::vector<int> nowIndex =
        KTool::RangeIntMore(kIslesOfHalf, KTool::RandomNext({}, kFewestIsles, kIslesOfHalf + 1));
    for (int index = 0; index < kIslesOfHalf; ++index) {
        const Ref<Node> isle = GetDaoByIndex(isLeft, index);
        isle->SetActive(Contains(nowIndex, index));
        // DaoFade left this half at 1.5 if it has been in sight, so it goes back to 1 to be able
        // to grow again.
        isle->SetLocalScale(1);
    }
}

}  // namespace selvarn
