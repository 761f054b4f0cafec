#pragma once

#include <string>
#include <vector>

#include "client/net/records/JsonCardModel.h"

namespace selvarn {

/// A card as it lives in a run and its battles. The run keeps its upgrade and its granted keywords; a battle works on
/// a copy, and adds marks, counters, powers and a change of cost. It tells its view of each change, if it has one.
class CardModel : public JsonCardModel {
public:
    /// With one star.
    explicit CardModel(int cardId);
    /// Takes over only what the run keeps: id, star, upgrade and keywords.
    explicit CardModel(const CardModel& other);

    /// Never below 0.
    int GetUseValueHaveActor(const Ref<BattleActorCtr>& actor, bool isMp) override;
    void OpExtraUse(int change) override;
    int GetExtraUse() const override;

    const PowerList& GetPowers() const override;
    /// `base`, then the added powers, then the keywords that none of those has. Valid until the card's next answer.
    const PowerList& GetRealPower(const PowerList& base) const;
    /// Does nothing when a power of that type has been added before.
    void AddPower(const Shared<BattleEffectModel>& power) override;
    /// The text lines of the added powers and the keywords alone.
    static std::vector<std::string> GetCardExtraDesc(const Shared<CardModel>& card, const Ref<BattleActorCtr>& actor);

    /// Grants a keyword, once.
    void OpSpecialPower(eCardSpecialPower keyword);
    void OpSpecialPowers(const std::vector<eCardSpecialPower>& keywords);
    const std::vector<eCardSpecialPower>& GetSpecialPower() const;
    bool HaveSpecialAddPower(eCardSpecialPower keyword) const;
    /// A new power that carries out the keyword.
    static Shared<BattleEffectModel> GetShiBeiEffect(eCardSpecialPower keyword);

    bool GetHaveLevel() const override;
    void SetHaveLevel(bool upgraded) override;
    std::string UpgradeLevel() override;

    void OpBattlingSpeicalEffect(eCardSpeicalType mark, bool remove) override;
    bool HaveBattleSpeicalEffect(eCardSpeicalType mark) const override;
    void IceInfo() override;
    void SaveCardClearInfo() override;

    void OpZhaoHuanRound(int rounds) override;
    int GetZhaoHuanRound() const override;

    /// Forces a kind on its damage.
    void SetHurtTypeNoIdle(eHurtType type);
    /// The forced kind, or `None`.
    eHurtType GetHurtType() const;

    void PlayCard(bool withAnim, int count) override;
    int GetPlayCount() const override;

    /// `info` is a `Buff`, an `AttackInfo` or a number, as the timing has it.
    void TimingCard(const Value& info) override;
    int GetTimingCount() const override;
    int GetTimingRecoreInfo() const override;

    /// Keeps the upgrade, the keywords, the added powers and the plays.
    void ClearExtraInfo() override;

private:
    /// Whether its first power of that type changes its own cost rather than that of other cards.
    bool ChangesOwnCost(int effectType) const;
    void CountTiming(int amount);

    bool haveLevel = false;
    int extraUse = 0;
    /// A bit for each `eCardSpeicalType`.
    unsigned listSpeical = 0;
    int zhaohuanExtraRound = 0;
    /// The plays that count towards its evolution.
    int playCount = 0;
    int timingCount = 0;
    int timingRecordInfo = 0;
    eHurtType hurtType = eHurtType::None;
    PowerList extraPower;
    std::vector<eCardSpecialPower> extraEffectIds;
    /// The powers of `extraEffectIds`, in their order.
    PowerList keywordPowers;
    mutable PowerList realInfo;
};

}  // namespace selvarn
