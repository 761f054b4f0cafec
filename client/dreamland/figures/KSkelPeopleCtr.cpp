/*
 * Plays a fighter as up to three skeletons in step: the body, an effect, and another one that can
 * take the body's place in the second part of a skill. `Init` builds them from the hero's bundle,
 * and `PlayAnim` sets the state and stores the caller's actions by state. Events and ends of
 * animations come back through the skeletons' callbacks, which find the state by the animation's
 * name, call the stored action and then return the figure to idle. A figure without a body still
 * keeps its state and reports its ends, and `End` gives the bundle back.
 */
#include "client/dreamland/figures/KSkelPeopleCtr.h"

#include <algorithm>
#include <array>

#include "client/assets/KLoad.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/eABType.h"
#include "client/assets/figures/EffectFrames.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/SkelLoadedAssetBundle.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KHudTextMng.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Strings.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/skeleton/AnimationState.h"

namespace selvarn {
namespace {

/// By `eAnimState`.
constexpr std::array<std::string_view, ToInt(eAnimState::None)> animArray = {
    "standby", "attack", "attacked", "skill", "skill1", "move", "dead", "stun", "buff", "assassin"};
constexpr std::string_view kSecondPart = animArray[ToInt(eAnimState::SkillNext)];

constexpr float standbySpeed = 0.7f;
constexpr float kSpecialSkillSpeed = 0.8f;
constexpr float kStunFrameSeconds = 0.06f;
constexpr float kEffectScale = 2;
constexpr std::string_view kShadowBone = "bone";

/// The number of the hit that the event stands for in that state; nothing when it is none.
std::optional<int> GetHitNumber(eAnimState state, std::string_view eventName) {
    // A combo number in the event's name wins over the plain names, which all count as hit 1.
    // "shoot" is a hit during an attack but not during a skill, and a buff takes any name that
    // contains "buff" and ignores combo numbers.
    const std::optional<int> combo = KSkelNormalCtr::GetComboNumber(eventName);
    const auto firstIf = [](bool isHit) { return isHit ? std::optional(1) : std::nullopt; };
    switch (state) {
        case eAnimState::SkillNormal:
        case eAnimState::SkillNext:
            return combo ? combo : firstIf(eventName == "skill");
        case eAnimState::Attack:
            return combo ? combo : firstIf(eventName == "hit" || eventName == "shoot");
        case eAnimState::Buff:
            return firstIf(Contains(eventName, "buff"));
        default:
            return std::nullopt;
    }
}

/// Some styles borrow the hit frames of another.
eHeroSubFaction GetFrameStyle(eHeroSubFaction style) {
    // Each style is replaced at most once, and a style not named here uses its own frames.
    if (style == eHeroSubFaction::None) return eHeroSubFaction::DaoJian;
    if (style == eHeroSubFaction::ZhenQi) return eHeroSubFaction::Bing;
    return style == eHeroSubFaction::GunBang ? eHeroSubFaction::QuanZang : style;
}

/// Without data it hides `parent` and gives none.
Ref<KSkelNormalCtr> MakeOptionalView(const Shared<FigureData>& data, const Ref<Node>& parent) {
    // The node is switched both ways, so a part without a skeleton leaves no empty node showing.
    parent->SetActive(bool(data));
    return data ? KSkelMng::Instance().GetNormalAnimObj(data, parent, 1) : nullptr;
}

}  // namespace

SELVARN_COMPONENT(KSkelPeopleCtr);

void KSkelPeopleCtr::Init(Shared<TplHero> hero, const std::string& model, bool needShader, bool needBuff,
                          Action<> finish) {
    Model = std::move(hero);
    bundleName = Model->GetABName();
    // Adds this view as a user of the bundle. `End` gives that user back by the name stored above.
    KSkelMng::Instance().LoadAb(bundleName);
    if (const Shared<SkelLoadedAssetBundle> bundle = KSkelMng::Instance().GetAB(bundleName)) {
        skillAudio = bundle->GetAsset<AudioClip>(Model->GetSkillAudio());
        if (const auto people = bundle->GetAsset<FigureData>(TplHero::GetAsset1Name(model))) {
            Build(people, bundle->GetAsset<FigureData>(TplHero::GetAsset2Name(model)),
                  bundle->GetAsset<FigureData>(TplHero::GetOtherAnim(model)));
            imgShader->GetNode()->SetActive(needShader);
            if (needBuff) BuildBuffs();
        }
    }
    // Runs even when the bundle or the body is missing, so that whoever waits for the view goes
    // on. Such a view has no `peopleCtr`, which is why the other methods test for it.
    finish();
}

void KSkelPeopleCtr::Build(const Shared<FigureData>& people, const Shared<FigureData>& effect,
                           const Shared<FigureData>& other) {
    effectCtr = MakeOptionalView(effect, GetGo("Effect"));
    otherCtr = MakeOptionalView(other, GetGo("other"));
    if (otherCtr) {
        // Both this skeleton and the body report to `CustomEvent`, but each has its own handler
        // for the end, because the second part of a skill ends with this one.
        otherCtr->SetCustonEvent({this, &KSkelPeopleCtr::CustomEvent});
        otherCtr->SetCompleteFinsh({this, &KSkelPeopleCtr::OtherPlayFinsh});
    }
    peopleCtr = KSkelMng::Instance().GetNormalAnimObj(people, GetPeopleTra(), 1);
    peopleCtr->SetCustonEvent({this, &KSkelPeopleCtr::CustomEvent});
    peopleCtr->SetCompleteFinsh({this, &KSkelPeopleCtr::animPlayFinsh});
    // The callbacks have to be in place before anything plays. The size below is read from the
    // skeletons, so it can only follow once they exist.
    PlayFirstAnim();
    GetNode()->SetSize({GetWidth(), GetHeigth()});
    BuildSkillParts();
}

void KSkelPeopleCtr::PlayFirstAnim() {
    // Catches up with what was asked for before there was a body: first a state, then a bare
    // animation name, which is looped, and otherwise standby.
    if (animState != eAnimState::None) {
        // By way of None, or a figure that died before it was built would refuse to fall.
        PlayAnim(std::exchange(animState, eAnimState::None));
    } else if (defaultAnimName.empty()) {
        PlayAnim(eAnimState::Standby);
    } else {
        playAnim(defaultAnimName, true, 1);
    }
}

void KSkelPeopleCtr::BuildBuffs() {
    const Ref<Node> parent = GetGo("Buff");
    buffCtr1 = KSkelMng::Instance().GetNormalAnimObj(eABType::DreamSkel, "buff_SkeletonData", parent);
    buffCtr2 = KSkelMng::Instance().GetNormalAnimObj(eABType::DreamSkel, "jiadun_SkeletonData", parent);
    buffCtr3 = KSkelMng::Instance().GetNormalAnimObj(eABType::DreamSkel, "podun_SkeletonData", parent);
}

void KSkelPeopleCtr::SetAttackedEffect(HitFrames sprites) {
    // New frames replace the old ones at each call, while the node that shows them is made only
    // once.
    dicEffectsDamaged = std::move(sprites);
    if (texDamgeedCtr) return;
    const Ref<Node> effectImg = Node::Create("effectImg", GetNode());
    // The negative x mirrors the frames.
    effectImg->SetLocalScale({-kEffectScale, kEffectScale});
    texDamgeedCtr = effectImg->AddComponent<KTexsCtr>();
    texDamgeedCtr->AddImgae();
}

void KSkelPeopleCtr::End() {
    GetNode()->Destroy();
    for (const Ref<Node>& part : GetSkillParts()) part->Destroy();
    // `End` is what gives up the bundle's user; `OnDestroy` only removes the skill parts. The name
    // is cleared as it is handed over, so a second call cannot take away a user that belongs to
    // another view.
    KSkelMng::Instance().Unload(std::exchange(bundleName, {}));
}

void KSkelPeopleCtr::OnDestroy() {
    // They may lie outside the view, also when that goes with its parent.
    for (const Ref<Node>& part : GetSkillParts()) part->Destroy();
}

void KSkelPeopleCtr::SetParent(const Ref<Node>& parent) {
    GetNode()->SetParent(parent, Keep::World);
    // The skill parts may hang elsewhere, so they are brought back under the body. Keeping the
    // world placement stops both moves from making anything jump.
    for (const Ref<Node>& part : GetSkillParts()) part->SetParent(GetPeopleTra(), Keep::World);
}

void KSkelPeopleCtr::SetPos(Vec2 position, Space space) { SetPosition(*GetNode(), position, space); }

Vec2 KSkelPeopleCtr::GetSkelPos(Space space) const { return GetPosition(*GetNode(), space); }

void KSkelPeopleCtr::SetDir(bool isRight) {
    const Vec2 scale = GetNode()->GetLocalScale();
    // Facing right is a negative x scale. Only the sign is set, so a scale of 1.5 becomes -1.5 for
    // right however often this is called, and the size survives.
    GetNode()->SetLocalScale({std::copysign(scale.x, isRight ? -1.0f : 1.0f), scale.y});
}

void KSkelPeopleCtr::SetStandOldPos(Vec2 position) { standPos = position; }

void KSkelPeopleCtr::SetGameName(int number) { GetNode()->SetName(fmt::format("skelAnim_{}", number)); }

void KSkelPeopleCtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void KSkelPeopleCtr::SetColor(Color color) {
    if (peopleCtr) peopleCtr->SetColor(color);
}

Ref<Node> KSkelPeopleCtr::GetPeopleTra() {
    if (!traPeople) traPeople = GetTra("People");
    return traPeople;
}

Vec2 KSkelPeopleCtr::GetMiddlePos() const {
    // The centre of the hit frames, once there are any; until then the view's own position.
    return texDamgeedCtr ? texDamgeedCtr->GetPos(Space::World) : GetSkelPos(Space::World);
}

Ref<KTexsCtr> KSkelPeopleCtr::GetTexCtr() const { return texDamgeedCtr; }

float KSkelPeopleCtr::GetWidth() const {
    const float width = peopleCtr ? peopleCtr->GetWidth() : 0;
    // A body without a width of its own borrows that of the effect: 0 and 120 give 120.
    // `GetHeigth` does the same for the height.
    return width == 0 && effectCtr ? effectCtr->GetWidth() : width;
}

float KSkelPeopleCtr::GetHeigth() const {
    const float height = peopleCtr ? peopleCtr->GetHeigth() : 0;
    return height == 0 && effectCtr ? effectCtr->GetHeigth() : height;
}

Shared<const Bone> KSkelPeopleCtr::GetBone(std::string_view name) const {
    return peopleCtr ? peopleCtr->GetBone(name) : nullptr;
}

Vec2 KSkelPeopleCtr::GetBonePos(std::string_view name) const {
    return peopleCtr ? peopleCtr->GetBonePos(name) : Vec2(0);
}

void KSkelPeopleCtr::ShowHud(const std::string& text, Vec2 offset) {
    KHudTextMng::Instance().ShowWordInfo(eHudType::Fade, text, "", ColorConst::skillName, GetNode(), offset);
}

void KSkelPeopleCtr::SetClick(Action<Ref<KSkelPeopleCtr>, bool> click) { delClick = std::move(click); }

void KSkelPeopleCtr::SetSkillClick(Action<Ref<KSkelPeopleCtr>> click) { onSkillClick = std::move(click); }

void KSkelPeopleCtr::OnPointerDown(const PointerEvent&) { delClick(this, true); }

void KSkelPeopleCtr::OnPointerUp(const PointerEvent&) { delClick(this, false); }

void KSkelPeopleCtr::LateUpdate() {
    // The shadow follows the bone sideways only, so it stays on the ground when the body leaps.
    // This runs in `LateUpdate`, and a figure without that bone keeps its shadow where it is.
    if (imgShader && imgShader->GetNode()->IsActiveInHierarchy() && GetBone(kShadowBone)) {
        imgShader->GetNode()->SetLocalX(GetBonePos(kShadowBone).x);
    }
}

void KSkelPeopleCtr::PlayAnim(eAnimState state, Action<int> onEvent, Action<> onFinish) {
    // Death is final: later calls are dropped together with their actions, so `onFinish` does not
    // come. `ResetAnimState` lifts this.
    if (animState == eAnimState::Dead) return;
    // Looked up before the state changes, because `None` throws here and the figure should then
    // keep its old state.
    const std::string name = TranInfo(state);
    animState = state;
    if (!peopleCtr) {
        // Its bundle is missing, and a battle would wait for ever.
        if (!GetLoop(state)) CallAfter(0, std::move(onFinish));
        return;
    }
    // Stored before the animation starts, so that its first event already finds them. There is one
    // pair for each state: playing a state again replaces the actions of its earlier run.
    dicFinsh[state] = std::move(onFinish);
    dicCustom[state] = std::move(onEvent);
    playAnim(name, GetLoop(state), state == eAnimState::Standby ? standbySpeed : 1);
    // Only the first part starts the sound; the second part lets it run on.
    if (state == eAnimState::SkillNormal) KAudioSingleton::Instance().PlayEffectAudio(skillAudio, 1);
}

void KSkelPeopleCtr::playAnim(std::string_view name, bool isLoop, float timeScale) {
    // Remembered even without a body, so that `PlayFirstAnim` can play it later. The number below
    // also counts such calls, so it tells one play from the next even when the name is the same.
    defaultAnimName = name;
    ++animNumber;
    if (!peopleCtr) return;
    // The second part of a skill goes on from the pose of the first. Whatever cuts it short brings the body back.
    const bool isSecondPart = name == kSecondPart;
    // During the second part the other skeleton stands in for the body. Without one the body stays
    // visible and plays that part itself.
    if (otherCtr) peopleCtr->GetNode()->SetActive(!isSecondPart);
    for (const Ref<KSkelNormalCtr>& view : {effectCtr, otherCtr, peopleCtr}) {
        if (!view) continue;
        view->SetTimeScale(timeScale);
        if (!isSecondPart) view->ClearPosInfo();
        view->PlayAnim(defaultAnimName, isLoop);
    }
}

eAnimState KSkelPeopleCtr::GetAnimState() const { return animState; }

int KSkelPeopleCtr::GetAnimNumber() const { return animNumber; }

void KSkelPeopleCtr::ResetAnimState() { animState = eAnimState::None; }

int KSkelPeopleCtr::GetComboCount() {
    if (!peopleCtr) return 1;
    // Counted once for each state and then remembered. The count is taken from the body under the
    // current `animState`, so the state has to be playing when it is first asked for. Without a
    // body it is 1.
    if (!dicCombCount.contains(animState)) dicCombCount[animState] = peopleCtr->GetComboCount();
    return dicCombCount[animState];
}

// Goes past `PlayAnim`, so `animState` stays as it was and no actions are stored. When it ends,
// the body returns to idle like after any state that does not loop.
void KSkelPeopleCtr::PlaySpecialSkillInfo() { playAnim(TranInfo(eAnimState::assassin), false, kSpecialSkillSpeed); }

std::string KSkelPeopleCtr::TranInfo(eAnimState state) {
    const auto position = static_cast<size_t>(state);
    // The table has as many names as there are states before `None`, so `None` itself is refused
    // here.
    if (position >= animArray.size()) throw Error("the state {} has no animation", EnumName(state));
    return std::string(animArray[position]);
}

eAnimState KSkelPeopleCtr::TranInfo(std::string_view name) {
    const auto found = std::ranges::find(animArray, name);
    // An unknown name counts as standby, for which no event is a hit and whose end does not lead
    // back to idle.
    return found == animArray.end() ? eAnimState::Standby : static_cast<eAnimState>(found - animArray.begin());
}

bool KSkelPeopleCtr::GetLoop(eAnimState state) {
    return state == eAnimState::Standby || state == eAnimState::Move || state == eAnimState::Stun;
}

void KSkelPeopleCtr::CustomEvent(Ref<KSkelNormalCtr>, Shared<TrackEntry> entry, const AnimationEvent& event) {
    // The entry's name decides, not `animState`, which may already belong to a newer animation.
    const eAnimState state = TranInfo(entry->GetName());
    if (const std::optional<int> number = GetHitNumber(state, event.name)) dicCustom[state](*number);
}

void KSkelPeopleCtr::animPlayFinsh(Ref<KSkelNormalCtr>, Shared<TrackEntry> entry) {
    const eAnimState state = TranInfo(entry->GetName());
    // The action may destroy this view or start another animation, so everything after it has to
    // look afresh at what is there.
    CallFinish(state);
    if (IsDestroyed()) return;

    const Shared<TrackEntry> current = peopleCtr->GetCurrent();
    // Something else on the track means that a new animation has begun, which a return to idle
    // would cut off. While the other skeleton still plays the second part, `OtherPlayFinsh` does
    // the ending instead.
    const bool wasReplaced = current && current != entry;
    if (wasReplaced || (otherCtr && otherCtr->PlayingAnim(kSecondPart))) return;
    // Looping states go on by themselves, and the dead stay down.
    if (!GetLoop(state) && state != eAnimState::Dead) ReturnToIdle();
}

void KSkelPeopleCtr::OtherPlayFinsh(Ref<KSkelNormalCtr>, Shared<TrackEntry> entry) {
    if (entry->GetName() != kSecondPart) return;
    // `playAnim` hid the body for this part. It is shown again before the action runs, since that
    // may destroy the view.
    peopleCtr->GetNode()->SetActive(true);
    CallFinish(eAnimState::SkillNext);
    // If the action has moved on to another state, that one is left to play.
    if (!IsDestroyed() && animState == eAnimState::SkillNext) ReturnToIdle();
}

void KSkelPeopleCtr::CallFinish(eAnimState state) { dicFinsh[state](); }

void KSkelPeopleCtr::ReturnToIdle() {
    // A stunned figure falls back to its stun pose instead of standby, and its turning sprites are
    // started again with it.
    if (isStun) PlaySprAnim(KLoad::LoadTurnSprites(), true, kStunFrameSeconds, 1);
    PlayAnim(isStun ? eAnimState::Stun : eAnimState::Standby);
}

void KSkelPeopleCtr::PlayBuff(eBuffType type) {
    KAudioSingleton::Instance().PlayBuff(type);
    // This buff has a skeleton to itself, while `hujia` plays on two at once. A view that was made
    // without buffs only gives the sound.
    if (type == eBuffType::pojia) {
        if (buffCtr3) buffCtr3->PlayAnim("pojia", false);
        return;
    }
    if (buffCtr1) buffCtr1->PlayAnim(EnumName(type), false);
    if (buffCtr2 && type == eBuffType::hujia) buffCtr2->PlayAnim("jiadun", false);
}

void KSkelPeopleCtr::PlayAttackedEffect(eHeroSubFaction style) {
    if (texDamgeedCtr) texDamgeedCtr->PlayAnim(GetEffectSprite(style))->SetSave();
}

KTexsCtr::Frames KSkelPeopleCtr::GetEffectSprite(eHeroSubFaction style) const {
    const auto found = dicEffectsDamaged.find(GetFrameStyle(style));
    // A style without frames gives an empty list, as does a view that was never given any.
    return found == dicEffectsDamaged.end() ? KTexsCtr::Frames() : found->second;
}

// Only sets the flag. The pose appears when the animation now playing ends and `ReturnToIdle`
// reads it.
void KSkelPeopleCtr::PlayeStunAnim() { isStun = true; }

void KSkelPeopleCtr::StopStunAnim() {
    // Cleared first, so that nothing ending from here on brings the stun back. A dead figure loses
    // its sprites but does not get up.
    isStun = false;
    ShowOrHideSkillAnim(false);
    PlayAnim(eAnimState::Standby);
}

void KSkelPeopleCtr::PlayChangeStateAnim() {
    // Made at first use and then kept. It is placed where the buff skeleton stands, if the view
    // has one.
    if (!ctrChangeState) {
        ctrChangeState = Node::Create("changeStateTra", GetNode())->AddComponent<KTexsCtr>()->SetSave();
        if (buffCtr1) ctrChangeState->SetPos(buffCtr1->GetSkelPos(Space::Self), Space::Self);
    }
    PlayAnim(eAnimState::Buff);
    ctrChangeState->SetNoNativeSize(kEffectScale);
    ctrChangeState->PlayAnim(EffectFrames::Instance().LoadBossAnim());
}

void KSkelPeopleCtr::PlaySprAnim(KTexsCtr::Frames sprites, bool loop, float secondsPerFrame, int scale) {
    if (!texBtnAnimCtr) return;
    // An image without a sprite would show as a plain square.
    texBtnAnimCtr->ShowOrHide(!sprites.empty());
    texBtnAnimCtr->SetLoop(loop);
    texBtnAnimCtr->SetTimer(secondsPerFrame);
    texBtnAnimCtr->SetNoNativeSize(static_cast<float>(scale));
    texBtnAnimCtr->PlayAnim(std::move(sprites));
}

void KSkelPeopleCtr::ShowOrHideSkillAnim(bool show) {
    if (texBtnAnimCtr) texBtnAnimCtr->ShowOrHide(show);
}

}  // namespace selvarn
