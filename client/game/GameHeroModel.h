#pragma once

#include <string>
#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/tables/IGoodUI.h"
#include "client/tables/QualityEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CardModel;
class JsonHeroModel;
class SkillModel;
class TplHero;
class TplStory;
class TplTalent;

/// A hero as the screens and the runs see him: the server's record joined with his table row.
///
/// The meridian bonuses, the skill and the talent row are fixed when the model is built, so a changed record gets a new
/// model. Star, war soul and skins are read anew by every query. The writers change the record in place.
/// Without a row he is a nameless blue hero of id 1 and no faction, and has no pictures, skill or card.
class GameHeroModel : public Object, public IGoodUI {
public:
    /// For a subclass, which calls `Init` itself.
    GameHeroModel();
    /// A hero whom the player need not own, with a record of his own at the row's star.
    explicit GameHeroModel(Shared<TplHero> row);
    explicit GameHeroModel(Shared<JsonHeroModel> record);

    void Init(Shared<JsonHeroModel> record);
    void Init(Shared<TplHero> row);

    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    // Who he is.
    Shared<TplHero> GetTplHero() const;
    Shared<JsonHeroModel> GetJosnModel() const;
    int GetId() const;
    std::string GetName() const;
    std::string GetDesc() const;
    /// Where he can be obtained.
    std::string GetSource() const;
    eThreeQuationType GetQuality() const;
    eHeroFaction GetFaction() const;
    /// Everyone belongs to `All`.
    bool BelongToFaction(eHeroFaction faction) const;
    bool SameFaction(const Shared<GameHeroModel>& other) const;
    Shared<Sprite> GetHeroIcon(eHeroIconType type) const;
    /// The ground behind his souls.
    Shared<Sprite> GetHeroMaskBg() const;

    // Star and war soul ("Hun").
    int GetStar() const;
    void UpdateStar(int star);
    int GetHunLevel() const;
    void UpgradeHun(int level);
    /// The level of his skill in robot mode.
    int GetRobotLevel() const;

    // Attributes.
    /// The row's value plus the bonuses of meridians, stars and skins; `withHun` multiplies that by the war soul's
    /// factor. `GetAddInfo` comes on top.
    int GetPlayerProperty(ePlayerProperty property, bool withHun) const;
    /// What a subclass adds to a property; 0 here.
    virtual int GetAddInfo(ePlayerProperty property) const;
    /// A line such as "攻击+2" for each property above 0.
    std::string GetInfoDesc() const;

    // Talent, skill and card.
    int GetTalentId() const;
    Shared<TplTalent> GetTalent() const;
    /// 1 at the star of his quality.
    int GetTalentLevel() const;
    /// The talent's first or second value at that level.
    float GetTalentNum(bool first) const;
    /// Always the same object, so that its cooldown lasts.
    Shared<SkillModel> GetSkill();
    /// His own card, or none. The first call decides which: a companion has another in a team that plays with inner
    /// energy.
    virtual Shared<CardModel> GetCard(bool isMp);
    int GetCardStar() const;

    // Meridians ("Mai"). Points count from 0 along their line.
    /// The point's bit in the record's `Meridian`, which is also its id; 0 for no line.
    static int MeridianBit(eHeroMaiType line, int index);
    /// Whether the point is open.
    bool GetMaiState(eHeroMaiType line, int index) const;
    /// Whether the points before it are open. A line's first point and the final point may be open already.
    bool MaiCanOpen(eHeroMaiType line, int index) const;
    /// The kind and the value of the point's bonus; empty when the table has none.
    std::vector<int> GetMaiProp(eHeroMaiType line, int index) const;
    int GetOpenedMeridianNum() const;
    /// The bonus of the open points on a property. Each line counts up to its first closed point.
    int GetExtraInfo(ePlayerProperty property) const;
    void UpdateMeridianExtraInfo();

    // Skins. A skin's id is its goods id.
    /// Those of his that the player owns.
    std::vector<int> GetSkins() const;
    /// The bonus of all of those, whether worn or not.
    int GetSkinProperty(ePlayerProperty property) const;
    /// The one that he wears; 0 for none.
    int GetSkin() const;
    void SetSkin(int skinId);

    /// Appends to the story rows that a screen keeps with the model.
    void SetStroy(Shared<TplStory> story);
    void SetStroy(const std::vector<Shared<TplStory>>& stories);
    const std::vector<Shared<TplStory>>& GetStroys() const;

protected:
    Shared<JsonHeroModel> jsonModel;
    Shared<TplHero> tplModel;
    Shared<SkillModel> skill;
    Shared<TplTalent> talent;
    std::vector<Shared<TplStory>> listStory;
    Shared<CardModel> gameCard;

private:
    void UpdateMeridianExtraInfo(eHeroMaiType line);
    void OpenExtraInfo(ePlayerProperty property, int value);

    OrderedMap<ePlayerProperty, int> dicExtraInfo;
};

}  // namespace selvarn
