#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/ui/Child.h"

namespace selvarn {

class DreamHeroModel;
class EquipModel;
class GoodUICtr;
class KSkelNormalCtr;
class KSkelPeopleCtr;
class MapEquipPageUICtr;
enum class eEquipPos;

/// One hero on the equipment page: his figure, skill and weapon, and his five slots with the glows of complete sets.
class MapEquipHeroUICtr : public KUIBase {
public:
    void Init(const Ref<MapEquipPageUICtr>& root);
    /// The hero shown, or none.
    Shared<DreamHeroModel> Data() const;
    /// Replaces the figure.
    void SetHero(Shared<DreamHeroModel> hero);
    /// Redraws the rest; `index` is the hero's place in the team.
    void UpdateHeroUIInfo(int index);

    /// Puts on a piece from the bag. Gives the one that has gone into the bag in its place, if any.
    Shared<EquipModel> DressEquip(const Shared<EquipModel>& piece);
    /// Puts the slot's piece into the bag.
    void DisDressEquip(eEquipPos slot);

    /// Does nothing: weapons are chosen before the run.
    void BtnWeaponClick();

private:
    /// A glow that reaches from that slot towards the next one of its set.
    Ref<KSkelNormalCtr> MakeGlow(const std::string& skeleton, eEquipPos slot, float degrees) const;
    void ShowEquipInfo(const Shared<EquipModel>& piece);
    void HideEquipInfo(eEquipPos slot);
    void ShowPlaceholder(eEquipPos slot, bool show);
    void UpdateSuitEffect();

    Shared<DreamHeroModel> data;
    Child<Text> texHeroName{this, "TextHeroName"};
    Child<Text> texSkill{this, "texSkill"};
    Child<Image> imgWeapon{this, "ImgWeapon"};
    std::map<eEquipPos, Ref<GoodUICtr>> dicAllEquip;
    /// What the empty slots show, in their order; a template may have none.
    std::vector<Ref<Image>> imgPoss;
    Child<Node> skelAnimPoint{this, "SkelPoint"};
    Ref<KSkelPeopleCtr> anim;
    /// The glow of the set of two, and the two of the set of three.
    Ref<KSkelNormalCtr> tex1, tex2, tex3;
};

}  // namespace selvarn
