#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/tables/IGoodUI.h"
#include "client/tables/QualityEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

class TplStory;

/// A hero that the player can collect, or, above `maxHeroId`, any other figure that fights or is shown.
class TplHero : public TplRow<TplHero, eTplType::HeroInfo>, public IGoodUI {
public:
    // What a hero's id is raised by to give the goods id of its souls, and of the hero itself.
    static constexpr int HeroItemAdd = 4000;
    static constexpr int HeroAdd = 5000;
    static constexpr int MaxStar = 5;
    /// What one point of rage is worth in inner energy.
    static constexpr int MpIsApPower = 4;
    static constexpr int maxHeroId = 1000;
    /// The hero of the tutorial's draw.
    static constexpr int secondHero = 30;
    /// The puppet of robot mode.
    static constexpr int KuiLei = 3006;
    /// The heroes whose skill is a leap, and those whose skill is a dash.
    static constexpr std::array<int, 2> skillSpecial1 = {18, 29};
    static constexpr std::array<int, 1> skillSpecial2 = {10};

    std::string GetTplName() const override;
    /// The alias, if there is one.
    const std::string& GetName() const;
    eThreeQuationType GetQuality() const;
    int GetStar() const;
    eHeroFaction GetFaction() const;
    /// Every hero belongs to `All`.
    bool BelongtoFac(eHeroFaction filter) const;
    /// Its own card. The two partners bring another one to a team that pays with inner energy.
    int GetCard(bool isMp) const;
    /// The starting value; 0 for what is no column.
    int GetPlayerProperty(ePlayerProperty property) const;
    /// The rows of `story`. An id without a row is logged and left out.
    const std::vector<Shared<TplStory>>& GetStroys();

    bool SkillSpecial1() const;
    bool SkillSpecial2() const;
    // False for no row.
    static bool GetSkillSpecial1(const Shared<TplHero>& row);
    static bool GetSkillSpecial2(const Shared<TplHero>& row);

    // Growth.

    /// What a meridian point raises, as a code and an amount. Empty when there is no such point.
    static std::vector<int> GetMaiProp(int heroId, eHeroMaiType type, int index);
    /// What opening it takes, each as a goods id and a count. None when it cannot be opened.
    static std::optional<std::vector<std::vector<int>>> GetMeridianConsume(int heroId, eHeroMaiType type, int index);

    // Pictures.

    Shared<Sprite> GetHeroIcon(eHeroIconType iconType) const;
    /// The mark on its souls.
    Shared<Sprite> GetHeroMaskBg() const;
    Shared<Sprite> GetRobotIcon() const;
    /// The icon of a skill of robot mode.
    static Shared<Sprite> GetSkillIdIcon(int skillId);

    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    /// The bundle of its figure, which also holds all its skins.
    std::string GetABName() const;
    /// The name of the skill's sound in that bundle.
    std::string GetSkillAudio() const;

    // The skeletons of a model, which is a hero's own or that of a skin.

    static std::string GetSkelName(const std::string& modelName);
    /// The body.
    static std::string GetAsset1Name(const std::string& modelName);
    /// The effects that play along with it.
    static std::string GetAsset2Name(const std::string& modelName);
    /// The one that plays the second part of the skill; empty for most.
    static std::string GetOtherAnim(const std::string& modelName);

    std::string name;
    std::string alias;
    /// Where the hero comes from.
    std::string source;
    // What it adds to the two character values of a run, which map events test.
    int char1 = 0;
    int char2 = 0;
    std::string desc;
    eThreeQuationType quality = eThreeQuationType::Default;
    /// Before the player owns it. For an enemy: what beating it scores.
    int star = 0;
    int maxStar = MaxStar;
    eHeroSubFaction type = eHeroSubFaction::None;
    eHeroFaction faction = eHeroFaction::ZhongLi;
    int atk = 0;
    int hp = 0;
    int def = 0;
    int ap = 0;
    int mp = 0;
    int gold = 0;
    int food = 0;
    int card = 0;
    int talent = 0;
    int skill = 0;
    std::string skillEffect;
    /// Its row of `TplMeridianConsume`.
    int merConsume = 0;
    /// Unused: the row of `TplMeridianProps` has the hero's own id.
    int merProps = 0;
    std::string model;
    // In the pairs below, the first is for the plain attack and the second for the skill.
    /// From 1000 on, a projectile flies.
    int range = 0;
    int skillRange = 0;
    int bulletType1 = 0;
    int bulletType2 = 0;
    std::string bullet1;
    std::string bullet2;
    /// The look of the hit; `None` takes `type`.
    eHeroSubFaction attacked1 = eHeroSubFaction::None;
    eHeroSubFaction attacked2 = eHeroSubFaction::None;
    /// The animation of an attack's last blow, if that is another.
    std::string lastattack;
    std::vector<int> story;
    int robotSkill = 0;
    SELVARN_JSON(id, name, alias, source, char1, char2, desc, quality, star, maxStar, type, faction, atk, hp, def, ap,
                 mp, gold, food, card, talent, skill, skillEffect, merConsume, merProps, model, range, skillRange,
                 bulletType1, bulletType2, bullet1, bullet2, lastattack, story, attacked1, attacked2, robotSkill);

private:
    std::optional<std::vector<Shared<TplStory>>> storys;
};

}  // namespace selvarn
