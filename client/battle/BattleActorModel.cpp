/*
 * Sets up the data of a battle side from a name, a faction and a level, and answers further calls
 * by passing the method's qualified name to NotBuiltYet. Only the constructor stores anything; the
 * other methods neither read nor change what it set. Methods that return a reference end in a
 * throw, so a chain of setters gets no further than its first link. Getters that return by value
 * fall back to 0, false or an empty result.
 */
#include "client/battle/BattleActorModel.h"

#include "client/core/NotBuiltYet.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

namespace selvarn {

// In faction(faction) the outer name is the member and the inner one the parameter. Members are
// initialised in the order of their declaration in the class, not of this list; that does no harm,
// as each takes its value from a parameter and not from another member.
BattleActorModel::BattleActorModel(std::string name, eHeroFaction faction, int level)
    : Name(name), faction(faction), Level(level) {}

BattleActorModel& BattleActorModel::SetHeadId(int id) {
    NotBuiltYet("BattleActorModel::SetHeadId");
    // Throws rather than returning *this, so a caller cannot carry on with a model that looks as
    // if it had taken the id.
    throw Error("not built");
}

BattleActorModel& BattleActorModel::SetMaxHandCount(int count) {
    NotBuiltYet("BattleActorModel::SetMaxHandCount");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::SetHpInfo(int hp, int maxHp) {
    NotBuiltYet("BattleActorModel::SetHpInfo");
    throw Error("not built");
}

// Passes the same text as the overload with two numbers, so SetHpInfo(80) and SetHpInfo(80, 100)
// cannot be told apart by name. Health and maximum are both untouched.
BattleActorModel& BattleActorModel::SetHpInfo(int hp) {
    NotBuiltYet("BattleActorModel::SetHpInfo");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::SetApInfo(int ap) {
    NotBuiltYet("BattleActorModel::SetApInfo");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::SetMpInfo(int mp) {
    NotBuiltYet("BattleActorModel::SetMpInfo");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::SetAtkInfo(int atk) {
    NotBuiltYet("BattleActorModel::SetAtkInfo");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::SetDefInfo(int def) {
    NotBuiltYet("BattleActorModel::SetDefInfo");
    throw Error("not built");
}

void BattleActorModel::SetSkillInfo(int skillId, eMapEventType type) { NotBuiltYet("BattleActorModel::SetSkillInfo"); }

void BattleActorModel::SetSkillInfo(const std::vector<Shared<SkillModel>>& heroSkills) {
    NotBuiltYet("BattleActorModel::SetSkillInfo");
}

void BattleActorModel::SetNpc(const Shared<TplNpc>& row) { NotBuiltYet("BattleActorModel::SetNpc"); }

// star is a float while level is an int, so a fraction passed as the level is cut off: 2.5 arrives
// as 2.
void BattleActorModel::InitCard(const std::vector<int>& ids, int level, float star) {
    NotBuiltYet("BattleActorModel::InitCard");
}

void BattleActorModel::InitCard(const std::vector<Shared<CardModel>>& cards) {
    NotBuiltYet("BattleActorModel::InitCard");
}

int BattleActorModel::GetHaveLevelNum(int num, int level) {
    NotBuiltYet("BattleActorModel::GetHaveLevelNum");
    return {};
}

void BattleActorModel::AddMaxHp(float scale) { NotBuiltYet("BattleActorModel::AddMaxHp"); }

void BattleActorModel::AddMaxPower(float scale) { NotBuiltYet("BattleActorModel::AddMaxPower"); }

void BattleActorModel::SetSpecialEffect(eMapEventEffectType effect) {
    NotBuiltYet("BattleActorModel::SetSpecialEffect");
}

void BattleActorModel::End() { NotBuiltYet("BattleActorModel::End"); }

void BattleActorModel::OpSpeicalEffect(eBattleSpecialType type, bool remove) {
    NotBuiltYet("BattleActorModel::OpSpeicalEffect");
}

// Reads no flag, so the answer stays false after OpSpeicalEffect with the same type.
bool BattleActorModel::HaveSpeicalEffect(eBattleSpecialType type) const {
    NotBuiltYet("BattleActorModel::HaveSpeicalEffect");
    return {};
}

Shared<SkillModel> BattleActorModel::GetSkillInfo(int id) const {
    NotBuiltYet("BattleActorModel::GetSkillInfo");
    return {};
}

bool BattleActorModel::CurHpLesstham(float scale) const {
    NotBuiltYet("BattleActorModel::CurHpLesstham");
    return {};
}

Vec2 BattleActorModel::GetMpDunInfo() {
    NotBuiltYet("BattleActorModel::GetMpDunInfo");
    return {};
}

float BattleActorModel::GetMpDunOu() const {
    NotBuiltYet("BattleActorModel::GetMpDunOu");
    return {};
}

// The pile is returned by reference so that callers can change it in place. An empty temporary
// could not serve for that, hence the throw where GetPoolCardCount can simply give 0.
CardPile& BattleActorModel::GetPoolCard(eCardPoolType type) {
    NotBuiltYet("BattleActorModel::GetPoolCard");
    throw Error("not built");
}

int BattleActorModel::GetPoolCardCount(eCardPoolType type) const {
    NotBuiltYet("BattleActorModel::GetPoolCardCount");
    return {};
}

BattleActorModel& BattleActorModel::EnqueueCard(eCardPoolType type, const Shared<JsonCardModel>& card) {
    NotBuiltYet("BattleActorModel::EnqueueCard");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::EnqueueCard(eCardPoolType type, const CardList& cards) {
    NotBuiltYet("BattleActorModel::EnqueueCard");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::EnqueueCardOnFirst(eCardPoolType type, const Shared<JsonCardModel>& card) {
    NotBuiltYet("BattleActorModel::EnqueueCardOnFirst");
    throw Error("not built");
}

BattleActorModel& BattleActorModel::EnqueueCardRange(eCardPoolType type, const Shared<JsonCardModel>& card) {
    NotBuiltYet("BattleActorModel::EnqueueCardRange");
    throw Error("not built");
}

// An empty pool is not told apart from a filled one: the result is a default Shared either way,
// and callers must test it before use.
Shared<JsonCardModel> BattleActorModel::DequeueCard(eCardPoolType type) {
    NotBuiltYet("BattleActorModel::DequeueCard");
    return {};
}

Shared<JsonCardModel> BattleActorModel::GetOneHandCardByType(int type) {
    NotBuiltYet("BattleActorModel::GetOneHandCardByType");
    return {};
}

Shared<JsonCardModel> BattleActorModel::GetOneHandCardById(int id) {
    NotBuiltYet("BattleActorModel::GetOneHandCardById");
    return {};
}

void BattleActorModel::CardFromTo(eCardPoolType from, eCardPoolType to, bool range) {
    NotBuiltYet("BattleActorModel::CardFromTo");
}

void BattleActorModel::AddHandCard(const Shared<JsonCardModel>& card) { NotBuiltYet("BattleActorModel::AddHandCard"); }

// Being const, it could not take the card out of the hand by itself; removal would need another
// call.
Shared<JsonCardModel> BattleActorModel::GetHandCardRange() const {
    NotBuiltYet("BattleActorModel::GetHandCardRange");
    return {};
}

void BattleActorModel::ClearCardInfo() { NotBuiltYet("BattleActorModel::ClearCardInfo"); }

}  // namespace selvarn
