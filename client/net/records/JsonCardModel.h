#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "client/tables/CardEnums.h"
#include "client/tables/QualityEnums.h"
#include "client/tables/cards/BattleEffectModel.h"
#include "engine/base/Value.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/json/JsonRecord.h"

namespace selvarn {

class BattleActorCtr;
class ICardView;
class Sprite;
class TplCard;
class TplGeneralCard;
class TplUpgradeStar;

/// One card that a player owns or plays: an id and a star. It answers all that needs no running battle; the battle's
/// `CardModel` derives from it and keeps the rest. A card without a row has no name, no type and no cost, and one
/// without a script has no powers. Outside a battle, an actor is an empty `Ref`.
class JsonCardModel : public Object {
public:
    JsonCardModel();
    JsonCardModel(int tid, int star);

    // Its rows.

    /// None for an unknown id, and a blank row for id 0.
    Shared<TplCard> Tpl() const;
    /// Its effect script. Formations and summons have none.
    Shared<TplGeneralCard> Gen() const;

    int GetTid() const;
    int GetStar() const;
    std::string GetName() const;
    eThreeQuationType GetQuality() const;
    eCardType GetCardType() const;
    eCardSubType GetSubType() const;
    eCardFaction GetFaction() const;
    /// In the shops of a run.
    int GetPrice() const;
    /// Its picture, and the ground behind that.
    std::array<Shared<Sprite>, 2> GetCardImg() const;
    /// Its frames; see `SpriteGetTool::GetCardBgInfo`.
    std::array<Shared<Sprite>, 3> GetKuangImg() const;

    // Its kind.

    /// Whether `type` is its type, sub-type or faction, or 0. A shape-shifting card is of every kind.
    bool IsBelongType(int type) const;
    /// Whether `other` belongs to this card's sub-type, or is marked as being of every kind.
    bool SameSubType(const Shared<JsonCardModel>& other) const;
    /// The same for its faction.
    bool SameFacType(const Shared<JsonCardModel>& other) const;
    /// Whether it is an inner art or a formation, whatever its faction.
    bool IsQiZong() const;
    /// Whether it goes to a pile as soon as it is played.
    bool UseNowEnter() const;

    // Its cost.

    /// In inner energy when `isMp`, else in rage. A battle card also asks its actor.
    virtual int GetUseValueHaveActor(const Ref<BattleActorCtr>& actor, bool isMp);
    /// The row's cost of that kind, as a star and the upgrade change it.
    int GetStarUseValue(eCardUseType kind, int star, bool upgraded) const;
    int GetBaseUseValue(eCardUseType kind) const;
    /// The cost `info` after a change of that code and value.
    int GetUseChange(int info, int effectType, float effectValue) const;

    // Its powers.

    /// A battle card rebuilds the list at each call: copy it to keep it across another.
    virtual const PowerList& GetPowers() const;
    int GetEffectCount() const;
    bool HavePowerInfo(int index) const;
    /// Logs an index that is not there, and gives none.
    Shared<BattleEffectModel> GetPowerByIndex(int index) const;
    /// None past the last power.
    Shared<BattleEffectModel> GetEffect(int index) const;
    /// The first of that type, or none.
    Shared<BattleEffectModel> GetBattleEffect(int effectType) const;
    bool HaveBattleEffect(int effectType) const;
    bool HaveBattleEffect(eCardSpecialPower keyword) const;
    /// The indexes of the powers with that condition.
    std::vector<int> HaveBattleEffect(eTriggerCondition condition) const;
    bool HaveSpeicalEffect(eTriggerCondition condition) const;
    bool HaveNumType(int valueType) const;
    /// The power that it hands on to other cards, or none.
    Shared<BattleEffectModel> GetAddPower() const;
    bool HaveDamage() const;
    bool ToOtherDamge() const;

    // Its stars.

    /// No higher than the highest.
    void SetStar(int star);
    int NextStar() const;
    /// Raises the star if it can, and gives the message for the player.
    std::string UpgradeStar();
    /// Whether there is a star to rise to.
    bool CanUpgradeLevel() const;
    /// The costs of the next star.
    Shared<TplUpgradeStar> GetUpgrade() const;

    // Its texts.

    std::string GetDefaultDesc() const;
    /// The word for the cards of a type, sub-type or faction.
    static std::string GetCardTypeDesc(int type);
    /// The message that names it; empty for none.
    static std::string TranInfoToStr(const Shared<JsonCardModel>& card);
    /// Floats that message.
    static void ShowInfo(const Shared<JsonCardModel>& card);

    // Its state in a battle. Here nothing is kept, and every answer is 0, false or empty.

    /// Whether it is upgraded, which is apart from its star.
    virtual bool GetHaveLevel() const;
    virtual void SetHaveLevel(bool upgraded);
    /// Upgrades it, and gives the message for the player.
    virtual std::string UpgradeLevel();
    virtual void OpBattlingSpeicalEffect(eCardSpeicalType mark, bool remove);
    virtual bool HaveBattleSpeicalEffect(eCardSpeicalType mark) const;
    /// Adds to the change of its cost.
    virtual void OpExtraUse(int change);
    virtual int GetExtraUse() const;
    /// Sets the rounds that its summon stays longer.
    virtual void OpZhaoHuanRound(int rounds);
    virtual int GetZhaoHuanRound() const;
    /// Freezes it.
    virtual void IceInfo();
    /// Thaws it, as it is kept over the end of a round.
    virtual void SaveCardClearInfo();
    /// Forgets its view and all that lasts only until it enters the draw pile.
    virtual void ClearExtraInfo();
    /// Counts it as played `count` times.
    virtual void PlayCard(bool withAnim, int count);
    virtual int GetPlayCount() const;
    virtual void AddPower(const Shared<BattleEffectModel>& power);
    /// Counts a timing that it watches from the hand, and sums what that carries.
    virtual void TimingCard(const Value& info);
    virtual int GetTimingCount() const;
    virtual int GetTimingRecoreInfo() const;

    /// Its view while it is in a hand on the screen.
    void SetCardUICtr(const Ref<ICardView>& view);
    const Ref<ICardView>& GetCardUICtr() const;

    /// 0 is a blank card.
    int Tid = 0;
    int Star = 0;
    SELVARN_JSON(Tid, Star);

    /// On its way out of the hand, so that the hand's queries pass it over.
    bool isPlaying = false;
    /// Shown outside a run, in the deck of a team that pays with inner energy.
    bool inMpTeam = false;

protected:
    Ref<ICardView> uiCtr;

private:
    // Found at their first use.
    mutable Shared<TplCard> tplModel;
    mutable Shared<TplGeneralCard> gen;
    mutable std::array<Shared<Sprite>, 3> kuangImgs;
};

}  // namespace selvarn
