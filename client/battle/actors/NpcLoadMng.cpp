/*
 * Turns an enemy's table row into a battle model for a cell type, difficulty and level.
 * SpawnNpcModel looks up the enemy, its look and its faction's growth row, and throws before
 * anything is built if one is missing. It then works out hand size, health, defence and attack and
 * fills the model. The three numbers share one pattern: a base grown by difficulty and level, a
 * random spread, the enemy's own factor, then rounding up. The spreads come from the global
 * generator, so the order of the calls decides which number gets which draw.
 */
#include "client/battle/actors/NpcLoadMng.h"

#include <algorithm>

#include "client/battle/actors/BattleActorModel.h"
#include "client/core/tools/KTool.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"

namespace selvarn {
namespace {

constexpr int kLastLevelWithoutQiZong = 5;
constexpr float kLeastSpread = 0.9f;
constexpr float kMostSpread = 1.1f;
constexpr float kHeroHpFactor = 1.5f;
constexpr int kBossHpFactor = 2;

// How much faster a number grows with the level, for each step of the difficulty.
constexpr float kHpGrowthPerStar = 0.5f;
constexpr float kDefGrowthPerStar = 0.2f;
constexpr float kAtkGrowthPerStar = 0.3f;

/// Spreads a number, applies the enemy's own factor if it has one, and rounds up.
int Finish(float value, float amend) {
    value *= Random::Range(kLeastSpread, kMostSpread);
    if (amend > 0) value *= amend;
    // Rounding comes last, so no fraction is lost on the way: 26 with a spread of 1.1 and a factor
    // of 1.5 gives 42.9, then 43.
    return KTool::FloatCelling(std::max(value, 0.0f));
}

/// Attack and defence grow evenly with the level.
float Grow(int base, float perStar, float perLevel, float growthPerStar, float star, int level) {
    // Difficulty 1 gives 0 steps. With base 10, perStar 4, perLevel 2, growth 0.2, star 2 and
    // level 6 the result is 10 + 4 + 1.2 * 2 * 5 = 26.
    const float steps = star - 1;
    return static_cast<float>(base) + perStar * steps +
           (1 + growthPerStar * steps) * perLevel * static_cast<float>(level - 1);
}

/// Health grows with the square of the level at first, and ever more evenly later.
float HpCurve(int level) {
    constexpr int kSteepness = 13;
    constexpr int kBendLevel = 100;
    // The division is made in float, so low levels keep their fraction: level 1 gives about 0.13,
    // and level 100 gives 130000 / 200 = 650.
    return static_cast<float>(kSteepness * level * level) / static_cast<float>(level + kBendLevel);
}

eHeroFaction DrawFaction(int level) {
    for (;;) {
        const auto faction =
            static_cast<eHeroFaction>(Random::Range(ToInt(eHeroFaction::HaoXia), ToInt(eHeroFaction::QiZong) + 1));
        // QiZong is drawn again up to level 5, so the number of draws taken there is not fixed.
        if (faction != eHeroFaction::QiZong || level > kLastLevelWithoutQiZong) return faction;
    }
}

/// Heroes have half as much health again, and so have the tutorial's bosses. Later bosses have double.
int RaiseHpForRank(int hp, eMapEventType type) {
    const bool isBoss = type == eMapEventType::Boss;
    // Must come before the next test, which also takes bosses: 101 health becomes 202 here, but
    // 152 there.
    if (isBoss && KGuideManager::Instance().GetCurProgress() >= GuideStage::kOver) return hp * kBossHpFactor;
    if (isBoss || type == eMapEventType::RangeHero || type == eMapEventType::MainHero) {
        return KTool::FloatCelling(static_cast<float>(hp) * kHeroHpFactor);
    }
    return hp;
}

}  // namespace

Shared<BattleActorModel> NpcLoadMng::SpawnNpcModel(eMapEventType type, int id, float star, int level, int hp) const {
    const Shared<TplNpc> npc = GetNpc(id);
    if (!npc) throw Error("There is no enemy {}", id);
    const Shared<TplHero> look = npc->Tpl();
    if (!look) throw Error("Enemy {} has the look of hero {}, who has no row", id, npc->heroId);
    const eHeroFaction faction = npc->type == eHeroFaction::ZhongLi ? DrawFaction(level) : npc->type;
    const Shared<TplNpcProps> prop = getProp(ToInt(faction));
    if (!prop) throw Error("Enemy {} is of faction {}, which has no row of enemy numbers", id, ToInt(faction));

    // Goes by the faction settled above, which a ZhongLi row gets by drawing.
    const int handCount = GetMaxHandCount(faction, level) + (type == eMapEventType::Fighting ? 0 : 1);
    // Worked out even when the caller passes hp, so the generator advances in both cases. A passed
    // hp then stands as it is, without the raise for rank.
    const int fullHp = RaiseHpForRank(GetHp(*npc, *prop, star, level), type);
    const int def = GetDef(*npc, *prop, star, level);
    const int atk = GetAtk(*npc, *prop, star, level);

    const auto model = MakeShared<BattleActorModel>(npc->name, faction, level);
    model->SetSkillInfo(npc->featureCard1, type);
    model->SetHpInfo(hp > 0 ? hp : fullHp).SetAtkInfo(atk).SetDefInfo(def).SetApInfo(1).SetMpInfo(1);
    model->SetMaxHandCount(handCount).SetHeadId(look->id);
    model->InitCard(npc->GetDeck1(), level, star);
    model->SetNpc(npc);
    return model;
}

Shared<TplNpc> NpcLoadMng::GetNpc(int id) const { return TplNpc::GetTpl(id); }

Shared<TplNpc> NpcLoadMng::rangeOneNpc(const Shared<SeededRandom>& random) const {
    const auto& rows = TplNpc::GetAll();
    return rows.empty() ? nullptr : rows[KTool::RangeInt(static_cast<int>(rows.size()), random)];
}

Shared<TplNpcProps> NpcLoadMng::getProp(int type) const { return TplNpcProps::GetTpl(type); }

Shared<TplNpcDeck> NpcLoadMng::GetDeck(int level) const { return TplNpcDeck::GetList().GetRealData(level); }

int NpcLoadMng::GetMaxHandCount(eHeroFaction type, int level) const {
    const Shared<TplNpcDeck> deck = GetDeck(level);
    if (!deck) throw Error("The table of the enemies' hand sizes is empty");
    switch (type) {
        case eHeroFaction::CiKe:
            return deck->hand2;
        case eHeroFaction::YouXia:
            return deck->hand3;
        case eHeroFaction::QiZong:
            return deck->hand4;
        default:
            return deck->hand1;
    }
}

int NpcLoadMng::GetHp(const TplNpc& npc, const TplNpcProps& prop, float star, int level) const {
    const float steps = star - 1;
    const float growth = static_cast<float>(prop.hpLevel) * HpCurve(level) * (1 + kHpGrowthPerStar * steps);
    const int computed = Finish(static_cast<float>(prop.hp) + prop.hpStar * steps + growth, npc.hpAmend);
    // A fixed health in the row skips difficulty, level, spread and hpAmend. Otherwise hp 50,
    // hpStar 10, hpLevel 2, star 3 and level 100 make 50 + 20 + 2 * 650 * 2 = 2670 before the
    // spread.
    return npc.hp > 0 ? npc.hp : computed;
}

int NpcLoadMng::GetDef(const TplNpc& npc, const TplNpcProps& prop, float star, int level) const {
    return Finish(Grow(prop.def, prop.defStar, prop.defLevel, kDefGrowthPerStar, star, level), npc.defAmend);
}

int NpcLoadMng::GetAtk(const TplNpc& npc, const TplNpcProps& prop, float star, int level) const {
    return Finish(Grow(prop.atk, prop.atkStar, prop.atkLevel, kAtkGrowthPerStar, star, level), npc.atkAmend);
}

}  // namespace selvarn
