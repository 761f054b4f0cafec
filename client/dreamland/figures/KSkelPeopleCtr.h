#pragma once

#include <map>
#include <string>
#include <string_view>

#include "client/assets/figures/AnimEnums.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/ui/Child.h"
#include "client/ui/messages/IHudTarget.h"
#include "engine/base/Color.h"
#include "engine/input/PointerEvent.h"

namespace selvarn {

class AudioClip;
class FigureData;
class IFigureSkill;
class KSkelNormalCtr;
class TplHero;
class TrackEntry;
enum class eHeroSubFaction;
struct AnimationEvent;
struct Bone;

/// A hero, an enemy or a summon on screen; `KSkelMng::GetPeopleAnimObj` makes it from the template "SkelAnim".
/// Its origin is the middle of the body, 120 above the ground.
///
/// It is asked for a state, tells of that animation's hits and of its end, and then goes back to standing, or to the
/// stunned loop, by itself. Around the body it keeps the effect skeletons, the frame players and the skill button.
class KSkelPeopleCtr : public KUIBase, public PressHandler, public IHudTarget {
public:
    using HitFrames = std::map<eHeroSubFaction, KTexsCtr::Frames>;

    /// Builds the view in the skin `model`, and calls `finish` before it returns. It holds one user of the hero's
    /// bundle until `End`. Without a body in that bundle it stays empty, and requests only change its state.
    void Init(Shared<TplHero> hero, const std::string& model, bool needShader, bool needBuff, Action<> finish = {});
    /// Lets it show hits.
    void SetAttackedEffect(HitFrames sprites);
    void End();

    // Placement and looks.

    /// Keeps its place in the world, and takes its skill button along again.
    void SetParent(const Ref<Node>& parent);
    void SetPos(Vec2 position, Space space);
    Vec2 GetSkelPos(Space space) const;
    void SetDir(bool isRight);
    void SetStandOldPos(Vec2 position);
    void SetGameName(int number);
    void ShowOrHide(bool show);
    void SetColor(Color color);
    Ref<Node> GetPeopleTra();
    /// Where blows land, in the world.
    Vec2 GetMiddlePos() const;
    /// The player of the hit frames.
    Ref<KTexsCtr> GetTexCtr() const;
    float GetWidth() const;
    float GetHeigth() const;
    Shared<const Bone> GetBone(std::string_view name) const;
    Vec2 GetBonePos(std::string_view name) const;
    /// A floating text over the figure.
    void ShowHud(const std::string& text, Vec2 offset);

    /// Gets true as the figure is pressed and false as it is released.
    void SetClick(Action<Ref<KSkelPeopleCtr>, bool> click);
    /// The player taps the button of its skill.
    void SetSkillClick(Action<Ref<KSkelPeopleCtr>> click);
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    // Animation.

    /// Starts the state's animation from its first frame. `onEvent` gets the number of each hit, and `onFinish` runs
    /// at its end, or at the end of every loop; both stay until the state is asked for again. Ignored while dead.
    /// Without a figure, a state that doesn't loop ends at once.
    void PlayAnim(eAnimState state, Action<int> onEvent = {}, Action<> onFinish = {});
    /// Plays a name on every skeleton, and leaves the state as it is.
    void playAnim(std::string_view name, bool isLoop, float timeScale);
    eAnimState GetAnimState() const;
    /// Grows with every animation that it starts, so that whoever waits for one can tell that it was cut short.
    int GetAnimNumber() const;
    /// The only way out of `Dead`.
    void ResetAnimState();
    /// The number of the last hit of the present state, as it was when first asked for.
    int GetComboCount();
    void PlaySpecialSkillInfo();

    /// The name of the state's animation. Throws for `None`.
    static std::string TranInfo(eAnimState state);
    /// `Standby` for a name that no state has.
    static eAnimState TranInfo(std::string_view name);
    static bool GetLoop(eAnimState state);

    // Effects.

    void PlayBuff(eBuffType type);
    /// The frames of a hit in the attacker's style.
    void PlayAttackedEffect(eHeroSubFaction style);
    KTexsCtr::Frames GetEffectSprite(eHeroSubFaction style) const;
    /// The stunned loop begins when the present animation ends.
    void PlayeStunAnim();
    void StopStunAnim();
    /// A boss's change of state.
    void PlayChangeStateAnim();
    /// Frames over the place of the skill button.
    void PlaySprAnim(KTexsCtr::Frames sprites, bool loop, float secondsPerFrame, int scale);
    void ShowOrHideSkillAnim(bool show);

    // The skill button. For a battle it moves beside the view, so that it stays put while the figure attacks.

    /// `slot` is the figure's place in its side; `battleSkill` may be none.
    void BattlingStart(int slot, Shared<IFigureSkill> battleSkill);
    void BattlingEnd();
    int GetIndex() const;
    Shared<IFigureSkill> GetSkill() const;
    Ref<Node> GetBtnSkill() const;
    /// In the space of `GetPeopleTra`.
    Vec2 GetSkillPos() const override;
    /// Hiding the button hides the cooldown too.
    void ShowOrHideSkill(bool show);
    /// Shows the cooldown, in battles.
    void ShowSkillInfo(int cooldown);
    void BtnSkillClick();
    void SkillCDClick();

    Shared<TplHero> Model;
    /// Where the battle puts it back after an attack.
    Vec2 standPos;

protected:
    void LateUpdate() override;
    void OnDestroy() override;

private:
    void Build(const Shared<FigureData>& people, const Shared<FigureData>& effect, const Shared<FigureData>& other);
    void PlayFirstAnim();
    void BuildSkillParts();
    void BuildBuffs();
    Ref<Node> InitSkillInfo();
    /// The button, the cooldown and the overlay, as far as they exist.
    std::vector<Ref<Node>> GetSkillParts() const;

    void CustomEvent(Ref<KSkelNormalCtr> view, Shared<TrackEntry> entry, const AnimationEvent& event);
    void animPlayFinsh(Ref<KSkelNormalCtr> view, Shared<TrackEntry> entry);
    void OtherPlayFinsh(Ref<KSkelNormalCtr> view, Shared<TrackEntry> entry);
    void CallFinish(eAnimState state);
    void ReturnToIdle();

    std::string bundleName;
    Shared<AudioClip> skillAudio;
    Ref<Node> traPeople;
    Child<Image> imgShader{this, "imgShader"};
    Action<Ref<KSkelPeopleCtr>, bool> delClick;
    Action<Ref<KSkelPeopleCtr>> onSkillClick;

    Ref<KSkelNormalCtr> peopleCtr;
    /// Plays the same names as the body.
    Ref<KSkelNormalCtr> effectCtr;
    /// Stands in for the body during "skill1", in the few models that have it.
    Ref<KSkelNormalCtr> otherCtr;
    /// The effects in general, the shield, and the breaking shield.
    Ref<KSkelNormalCtr> buffCtr1;
    Ref<KSkelNormalCtr> buffCtr2;
    Ref<KSkelNormalCtr> buffCtr3;

    eAnimState animState = eAnimState::None;
    int animNumber = 0;
    std::string defaultAnimName;
    bool isStun = false;
    std::map<eAnimState, Action<>> dicFinsh;
    std::map<eAnimState, Action<int>> dicCustom;
    std::map<eAnimState, int> dicCombCount;

    HitFrames dicEffectsDamaged;
    Ref<KTexsCtr> texDamgeedCtr;
    Ref<KTexsCtr> ctrChangeState;
    /// The overlay: the button's flash and the stars of a stun.
    Ref<KTexsCtr> texBtnAnimCtr;

    int index = 0;
    Shared<IFigureSkill> skill;
    Ref<Button> btnSkill;
    Ref<Button> imgSkillCd;
    Ref<Text> texSkillCd;
};

}  // namespace selvarn
