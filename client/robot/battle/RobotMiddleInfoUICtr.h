#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/robot/battle/RobotPuppet.h"
#include "client/ui/Child.h"

namespace selvarn {

class FigureData;
class JsonActionModel;
class KSkelNormalCtr;
class KTexsCtr;
class RobotBattlingModelInfo;
class RobotBattlingUICtr;
class RobotBulletHelp;
class Sprite;
class TplRobotSkill;
class TrackEntry;
struct AnimationEvent;

/// The animations of a machine that the replay asks for by name. A skill's own are in its row.
struct RobotAnimName {
    static constexpr std::string_view standby = "standby";
    static constexpr std::string_view freeze = "freeze";
    static constexpr std::string_view stun = "stun";
    static constexpr std::string_view damage = "attacked";
    static constexpr std::string_view dead = "dead";
};

/// One machine on the battle screen, with its puppet and the frames that lie over it. It performs the script's attacks
/// and skills, and tells the screen at which moment their numbers count, and when they are over.
class RobotMiddleInfoUICtr : public KUIBase {
public:
    using Frames = std::vector<Shared<Sprite>>;

    void Init(bool isLeft, Ref<RobotBattlingUICtr> screen);
    void BattleStart(Shared<RobotBattlingModelInfo> info);
    /// Follows the replay's speed.
    void UpdateTimerScale();

    void MoveTarget(float x, Action<> done);
    void MoveBack();

    /// Performs an attack or a skill, and then calls the screen's `AttackFinsh` once, whatever is missing for the show.
    void ShowAction(Shared<JsonActionModel> shown);
    void PlayAnim(std::string_view name, bool loop);
    /// Stands as its states let it.
    void Rest();
    /// Shows what its states do to it: frozen, stunned, or neither.
    void CheckSpecialAnim();
    /// Once, over the machine.
    void PlayZhongDu(Frames frames);

    /// Lets the puppet strike. Gives the seconds that this takes, with or without a puppet.
    float PlayKuiLeiSkill();
    /// Hands the puppet over to the other machine.
    void MoveKuiLei();

    const Shared<RobotBattlingModelInfo>& GetModel() const;
    Ref<KSkelNormalCtr> GetMainPeople() const;
    Ref<Node> GetRobotPoint() const;
    Ref<Node> GetHitPoint() const;
    float GetNowPeoplePosx() const;
    float GetHeight() const;
    Ref<RobotMiddleInfoUICtr> GetOther() const;

    bool IsLeft = false;

private:
    void MakeSkeleton();
    void MakeFrames();

    /// Whether an effect plays beside the attacker, which then must end too.
    bool PlayEffectAnim(const TplRobotSkill& skill);
    Ref<KSkelNormalCtr> PrepareEffect(const std::string& name, const Shared<FigureData>& data, const Ref<Node>& parent);

    void CustomEvent(Ref<KSkelNormalCtr> view, Shared<TrackEntry> entry, const AnimationEvent& event);
    void SkelAnimFinsh(Ref<KSkelNormalCtr> view, Shared<TrackEntry> entry);
    void Effect(Ref<KSkelNormalCtr> view, Shared<TrackEntry> entry);

    /// The whole of it. A projectile brings its share by itself.
    void ApplyChange();
    void NormalAtk(int index, int count);
    void Shoot(const Shared<RobotBulletHelp>& help);
    void BulletFinsh(Shared<RobotBulletHelp> help);
    void DamageAnim();
    /// The second of an action's parts to finish ends it.
    void CheckAttackOver();
    void FinishAction();

    void PlaySpecialInfo(std::string_view name);

    // Of these, only the puppet's doesn't move with the machine.
    Child<Node> robotPoint{this, "robot"};
    Child<Node> hitPoint{this, "hitPoint"};
    Child<Node> zhongDuPoint{this, "zhongDuPoint"};
    Child<Node> effectPoint{this, "effectPoint"};
    Child<RobotPuppet> petPoint{this, "pet"};

    Ref<RobotBattlingUICtr> root;
    Shared<RobotBattlingModelInfo> model;
    Ref<KSkelNormalCtr> skelCtr;
    Ref<KTexsCtr> hitEffectCtr;
    Ref<KTexsCtr> stunMore;
    Ref<KTexsCtr> zhongfuMore;

    /// The action that it is performing, or none.
    Shared<JsonActionModel> action;
    Shared<TplRobotSkill> now;
    int effectFinsh = 0;
    /// Whether its numbers have counted, or are on their way.
    bool hasStruck = false;
    /// The state whose frames play, or empty.
    std::string_view special;
};

}  // namespace selvarn
