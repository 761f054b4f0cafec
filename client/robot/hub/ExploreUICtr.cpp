/*
 * Shows the sight ahead on two buttons that take turns: isLeft names the one in view, and a swing
 * hands the view to the other. DoAnim flips isLeft and starts the swing, and SetTarGetInfo then
 * paints the button that isLeft names, so callers keep that order. The member type decides what a
 * tap does: None goes by the event in the player's model, other values open that system. A loss
 * given to APAnim waits for RotateEnd.
 */
#include "client/robot/hub/ExploreUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/KEventSingleton.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/robot/RobotMng.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/hub/RobotBgUICtr.h"
#include "client/robot/machine/RobotLevelShow.h"
#include "client/tables/RobotEnums.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// What the player can come upon.
constexpr int kBeast = 1;
constexpr int kFind = 2;
constexpr int kMachine = 3;

/// From which a new sight grows.
constexpr float minScale = 0.5f;
constexpr float kPauseSeconds = 0.02f;
constexpr float kRiseSeconds = 0.5f;
constexpr float kFadeSeconds = 1;

// Machines 2 and 3 have pictures of their own, so MachineId 2 gives "mapjijia2", while 1 falls
// back to "mapjijia". An unknown EventType gives an empty name, which SetTarGetInfo takes as
// nothing to show.
std::string GetExploreName(const JsonExploreEventModel& event) {
    switch (event.EventType) {
        case kBeast:
            return "mapmanhuang";
        case kFind:
            return "maptansuox";
        case kMachine:
            return event.MachineId == 2 || event.MachineId == 3 ? fmt::format("mapjijia{}", event.MachineId)
                                                                : "mapjijia";
        default:
            return "";
    }
}

void Request(const char* name) { KNetMng::Instance().RequireInfo(name, {}, true); }

}  // namespace

SELVARN_COMPONENT(ExploreUICtr);

void ExploreUICtr::Init() {
    btn0Info = InitBtnHaveSound("btnNowInfo", {this, &ExploreUICtr::BtnExplore});
    btn1Info = InitBtnHaveSound("btnLeftInfo", {this, &ExploreUICtr::BtnExplore});
    for (const Ref<Button>& target : {btn0Info, btn1Info}) target->GetNode()->SetActive(false);

    // Sorted by name alone: a frame that doesn't start with "horizontal" joins the vertical ones,
    // whatever it is called.
    for (const Shared<Sprite>& frame : KLoad::LoadSprites(eABType::RobotSpriteRotate))
        (frame->GetName().starts_with("horizontal") ? listHorizontal : listVertical).push_back(frame);
    const Ref<Image> streaks = GetImg("imgAnim");
    imgAnim = streaks->GetNode()->AddComponent<KTexsCtr>();
    imgAnim->SetImage(streaks);
    imgAnim->SetLoop(true);
    imgAnim->SetHavaNativeSize(false);
    imgAnim->ShowOrHide(false);

    pos = goApAnim->GetLocalPosition();
    goApAnim->SetActive(false);
    Hear(KNetName::CallBack::ExploreRes, {this, &ExploreUICtr::ExploreRes});
    // What the player has come upon before is still there.
    Hear(KNetName::CallBack::WarningRes, {this, [this](const Json&) {
                                              if (type == eRobotSys::None) ShowEvent();
                                          }});
}

void ExploreUICtr::Enter() {
    ieRotateAnim.Kill(Completion::Run);
    ShowEvent();
}

// Resets type first, so that a tap goes by the event again and not to a system shown before. With
// no event the button is hidden.
void ExploreUICtr::ShowEvent() {
    type = eRobotSys::None;
    const Shared<JsonExploreEventModel> event = GamePlayerMng::Instance().model->Explore;
    SetTarGetInfo(event ? GetExploreName(*event) : "");
}

void ExploreUICtr::SetTarGetInfo(const std::string& spriteName) {
    const Ref<Button>& target = isLeft ? btn1Info : btn0Info;
    const Shared<Sprite> sprite =
        spriteName.empty() ? nullptr : KLoad::LoadSprite(eABType::RobotSpriteCommon, spriteName);
    if (sprite) ShowAtNativeSize(target->GetNode()->GetComponent<Image>(), sprite);
    // Also hides the button when a name was given but no sprite came back.
    target->GetNode()->SetActive(bool(sprite));
}

// ---- Exploring ----

void ExploreUICtr::ExploreReq() {
    Request(KNetName::Require::ExploreReq);
    type = eRobotSys::None;
    // From here on isLeft names the incoming button, so the outgoing one keeps its picture.
    DoAnim();
    // Until the reply says what is there.
    SetTarGetInfo("");
}

void ExploreUICtr::ExploreRes(const Json& body) {
    GamePlayerMng::Instance().model->Explore = body.Get<Shared<JsonExploreEventModel>>("ExploreInfo");
    // The player may have turned to something else meanwhile.
    if (type == eRobotSys::None) ShowEvent();
    if (body.GetOr("LevelUp", 0) == 1) RobotLevelShow::ShowInfo();
}

void ExploreUICtr::EnterRobotSys(eRobotSys system) {
    type = system;
    DoAnim();
    SetTarGetInfo(system == eRobotSys::Expedition ? "mapyuanzheng" : "mapbiwu");
}

void ExploreUICtr::BtnExplore() {
    if (type != eRobotSys::None) return RobotMng::Instance().OpenSys(type, /*levelUp=*/false);
    const Shared<JsonExploreEventModel> event = GamePlayerMng::Instance().model->Explore;
    if (!event) return;
    if (event->EventType == kBeast || event->EventType == kMachine) {
        RobotBattlingMng::Instance().HopeBattling(eRobotSys::Explore);
        Request(KNetName::Require::ExploreBattleReq);
    } else if (event->EventType == kFind) {
        Request(KNetName::Require::GetExploreAwardReq);
    }
}

// ---- The swing ----

bool ExploreUICtr::IsAniming() const { return ieRotateAnim.IsActive(); }

// The first swing finds isLeft false, so it turns to -35 degrees and brings in btn1Info; the
// second turns back to 0 with btn0Info. The turn takes 0.5 s, the pause 0.02 s and the growth from
// half to full size 0.2 s, 0.72 s in all.
void ExploreUICtr::DoAnim() {
    // Runs RotateEnd for a swing cut short, so a loss it still held shows now.
    ieRotateAnim.Kill(Completion::Run);
    const float angle = isLeft ? 0 : -RobotBgUICtr::angleDao;
    isLeft = !isLeft;
    const Ref<Node> incoming = (isLeft ? btn1Info : btn0Info)->GetNode();
    incoming->SetLocalScale(minScale);
    imgAnim->PlayAnim(listHorizontal);
    ieRotateAnim = Sequence(this)
                       .Append(Tweens::Rotate(traRotate, angle, RobotBgUICtr::rotateTimer).SetEase(Ease::Linear))
                       .AppendCallback({this, [this] { imgAnim->ShowOrHide(false); }})
                       .AppendInterval(kPauseSeconds)
                       .AppendCallback({this, [this] { imgAnim->PlayAnim(listVertical); }})
                       .Append(Tweens::Scale(incoming, 1, RobotBgUICtr::scaleTimer).SetEase(Ease::Linear))
                       .OnComplete({this, &ExploreUICtr::RotateEnd});
    // RobotBgUICtr flips its own isLeft on this event and turns by the same angle in the same
    // time, so one event per swing keeps both in step.
    KEventSingleton::Instance().RunEvent(KEventName::robotStartRotate);
}

// Holds a single value: a later call replaces a loss not yet shown, and 0 clears it.
void ExploreUICtr::APAnim(int newChange) { change = newChange; }

void ExploreUICtr::RotateEnd() {
    imgAnim->ShowOrHide(false);
    // Taken and reset in one step, so that the next swing doesn't show the same loss again. Gains
    // and 0 stop below.
    const int loss = std::exchange(change, 0);
    if (loss >= 0) return;
    apAnim.Kill();
    goApAnim->SetActive(true);
    goApAnim->SetLocalPosition(pos);
    texApAnim->SetText(std::to_string(loss));
    // The last fade left both parts transparent, or partly so if it was killed, so their colour is
    // restored.
    for (const Ref<Graphic>& part : {Ref<Graphic>(texApAnim), Ref<Graphic>(imgApAnim)}) part->SetColor(kWhite);
    apAnim =
        Sequence(this)
            .Append(Tweens::MoveLocalY(goApAnim, KMoveInfoMng::GetLineHeight(), kRiseSeconds).SetEase(Ease::InCubic))
            .Append(Tweens::Fade(imgApAnim, 0, kFadeSeconds).SetEase(Ease::Linear))
            .Join(Tweens::Fade(texApAnim, 0, kFadeSeconds).SetEase(Ease::Linear))
            .OnComplete({this, [this] { goApAnim->SetActive(false); }});
}

}  // namespace selvarn
