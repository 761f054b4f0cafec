#include "client/battle/actors/BattleActorModel.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// The skills that change the inner-energy shield: one strikes back with what it absorbs, the other makes it stronger.
constexpr int kShieldRecoilSkill = 17;
constexpr int kStrongShieldSkill = 31;
constexpr float kStrongShieldDamagePerMp = 3;

/// From the first level to the one at which an enemy's whole deck may be upgraded.
constexpr int kLevelsToFullUpgrade = 9;

template <class Piles>
auto& FindPile(Piles& piles, eCardPoolType type) {
    const auto found = piles.find(type);
    if (found == piles.end()) throw Error("the combatant has no pile {}", EnumName(type));
    return found->second;
}

template <class Matches>
Shared<JsonCardModel> TakeTopmost(CardPile& pile, Matches matches) {
    const auto found = std::find_if(pile.begin(), pile.end(), matches);
    if (found == pile.end()) return nullptr;
    const Shared<JsonCardModel> card = *found;
    pile.erase(found);
    return card;
}

int Raised(int value, float scale) { return KTool::FloatCelling((1 + scale) * static_cast<float>(value)); }

}  // namespace

BattleActorModel::BattleActorModel(std::string name, eHeroFaction faction, int level)
    : Name(std::move(name)),
      faction(faction),
      Level(level),
      DicPool{{eCardPoolType::Giveup, {}}, {eCardPoolType::Pool, {}}} {}

BattleActorModel& BattleActorModel::SetHeadId(int id) {
    headIconId = id;
    return *this;
}

BattleActorModel& BattleActorModel::SetMaxHandCount(int count) {
    addHandCount = count;
    return *this;
}

BattleActorModel& BattleActorModel::SetHpInfo(int hp, int maxHp) {
    MaxHp = maxHp;
    CurHp = hp;
    return *this;
}

BattleActorModel& BattleActorModel::SetHpInfo(int hp) { return SetHpInfo(hp, hp); }

BattleActorModel& BattleActorModel::SetApInfo(int ap) {
    MaxAp = ap;
    CurAp = ap;
    return *this;
}

BattleActorModel& BattleActorModel::SetMpInfo(int mp) {
    Mp = mp;
    return *this;
}

BattleActorModel& BattleActorModel::SetAtkInfo(int atk) {
    Atk = atk;
    return *this;
}

BattleActorModel& BattleActorModel::SetDefInfo(int def) {
    Def = def;
    return *this;
}

void BattleActorModel::SetSkillInfo(int skillId, eMapEventType type) {
    npcType = type;
    skills.push_back(MakeShared<SkillModel>(skillId, 1));
}

void BattleActorModel::SetSkillInfo(const std::vector<Shared<SkillModel>>& heroSkills) {
    skills.insert(skills.end(), heroSkills.begin(), heroSkills.end());
}

void BattleActorModel::SetNpc(const Shared<TplNpc>& row) { npc = row; }

void BattleActorModel::InitCard(const std::vector<int>& ids, int level, float star) {
    ClearCardInfo();
    int upgradesLeft = GetHaveLevelNum(static_cast<int>(ids.size()), level);
    for (const int id : ids) {
        const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(id);
        if (!card) continue;
        card->SetStar(star > 1 ? static_cast<int>(star) : 1);
        if (upgradesLeft > 0 && KTool::RangeInt(100) % 2 == 0) {
            card->SetHaveLevel(true);
            --upgradesLeft;
        }
        EnqueueCard(eCardPoolType::Pool, card);
    }
}

void BattleActorModel::InitCard(const std::vector<Shared<CardModel>>& cards) {
    ClearCardInfo();
    CardList copies;
    for (const Shared<CardModel>& card : cards) copies.push_back(MakeShared<CardModel>(*card));
    EnqueueCard(eCardPoolType::Pool, KTool::RandomSortList(copies));
}

int BattleActorModel::GetHaveLevelNum(int num, int level) { return (level - 1) * num / kLevelsToFullUpgrade; }

void BattleActorModel::AddMaxHp(float scale) { SetHpInfo(Raised(MaxHp, scale)); }

void BattleActorModel::AddMaxPower(float scale) {
    if (faction == eHeroFaction::QiZong) {
        Mp = Raised(Mp, scale);
    } else {
        SetApInfo(Raised(MaxAp, scale));
    }
}

void BattleActorModel::SetSpecialEffect(eMapEventEffectType effect) {
    if (effect == eMapEventEffectType::CanEscape) OpSpeicalEffect(eBattleSpecialType::CanEscape, false);
    if (effect == eMapEventEffectType::SuckBlood) OpSpeicalEffect(eBattleSpecialType::SuckBlock, false);
    if (effect == eMapEventEffectType::PtrHurt) OpSpeicalEffect(eBattleSpecialType::PtrHurt, false);
}

void BattleActorModel::End() {
    for (const Shared<SkillModel>& skill : skills) {
        if (skill) skill->ExitBattling();
    }
    ClearCardInfo();
    DicPool.clear();
    skills.clear();
    listSpeical.clear();
}

void BattleActorModel::OpSpeicalEffect(eBattleSpecialType type, bool remove) {
    if (remove) {
        std::erase(listSpeical, type);
    } else if (!HaveSpeicalEffect(type)) {
        listSpeical.push_back(type);
    }
}

bool BattleActorModel::HaveSpeicalEffect(eBattleSpecialType type) const { return Contains(listSpeical, type); }

Shared<SkillModel> BattleActorModel::GetSkillInfo(int id) const {
    for (const Shared<SkillModel>& skill : skills) {
        if (skill && skill->id == id) return skill;
    }
    return nullptr;
}

bool BattleActorModel::CurHpLesstham(float scale) const {
    return static_cast<float>(MaxHp) * scale > static_cast<float>(CurHp);
}

Vec2 BattleActorModel::GetMpDunInfo() {
    if (const auto skill = GetSkillInfo(kStrongShieldSkill)) normal = {skill->GetScale(), kStrongShieldDamagePerMp};
    return normal;
}

float BattleActorModel::GetMpDunOu() const {
    const auto skill = GetSkillInfo(kShieldRecoilSkill);
    return skill ? skill->GetScale() : 0;
}

CardPile& BattleActorModel::GetPoolCard(eCardPoolType type) { return FindPile(DicPool, type); }

int BattleActorModel::GetPoolCardCount(eCardPoolType type) const {
    return static_cast<int>(FindPile(DicPool, type).size());
}

BattleActorModel& BattleActorModel::EnqueueCard(eCardPoolType type, const Shared<JsonCardModel>& card) {
    GetPoolCard(type).push_back(card);
    return *this;
}

BattleActorModel& BattleActorModel::EnqueueCard(eCardPoolType type, const CardList& cards) {
    CardPile& pile = GetPoolCard(type);
    pile.insert(pile.end(), cards.begin(), cards.end());
    return *this;
}

BattleActorModel& BattleActorModel::EnqueueCardOnFirst(eCardPoolType type, const Shared<JsonCardModel>& card) {
    GetPoolCard(type).push_front(card);
    return *this;
}

BattleActorModel& BattleActorModel::EnqueueCardRange(eCardPoolType type, const Shared<JsonCardModel>& card) {
    CardPile& pile = GetPoolCard(type);
    const int place = pile.empty() ? 0 : KTool::RangeInt(static_cast<int>(pile.size()));
    pile.insert(pile.begin() + place, card);
    return *this;
}

Shared<JsonCardModel> BattleActorModel::DequeueCard(eCardPoolType type) {
    CardPile& pile = GetPoolCard(type);
    if (pile.empty()) return nullptr;
    Shared<JsonCardModel> card = std::move(pile.front());
    pile.pop_front();
    return card;
}

Shared<JsonCardModel> BattleActorModel::GetOneHandCardByType(int type) {
    if (type != 0 && HaveSpeicalEffect(eBattleSpecialType::IsRemoveType)) return nullptr;
    return TakeTopmost(GetPoolCard(eCardPoolType::Pool), [type](const auto& card) { return card->IsBelongType(type); });
}

Shared<JsonCardModel> BattleActorModel::GetOneHandCardById(int id) {
    return TakeTopmost(GetPoolCard(eCardPoolType::Pool), [id](const auto& card) { return card->GetTid() == id; });
}

void BattleActorModel::CardFromTo(eCardPoolType from, eCardPoolType to, bool range) {
    CardList moved;
    while (const auto card = DequeueCard(from)) {
        // Asked first, because the marks go with the extras.
        const bool leavesBattle = card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp) ||
                                  card->HaveBattleSpeicalEffect(eCardSpeicalType::NeedRemove);
        card->ClearExtraInfo();
        if (!leavesBattle) moved.push_back(card);
    }
    if (range) moved = KTool::RandomSortList(moved);
    EnqueueCard(to, moved);
}

void BattleActorModel::AddHandCard(const Shared<JsonCardModel>& card) { ListHand.push_back(card); }

Shared<JsonCardModel> BattleActorModel::GetHandCardRange() const {
    return ListHand.at(KTool::RangeInt(static_cast<int>(ListHand.size())));
}

void BattleActorModel::ClearCardInfo() {
    ListHand.clear();
    for (auto& [type, pile] : DicPool) pile.clear();
}

}  // namespace selvarn
