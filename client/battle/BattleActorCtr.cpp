/*
 * Answers a call on a battle side by handing the called method's qualified name to NotBuiltYet;
 * the empty constructor is the one exception. The methods read no arguments, touch no fields and
 * call none of their neighbours, so they share no state and the order of calls makes no difference
 * to what they return. Should NotBuiltYet return, a void method simply ends and a method that
 * returns by value gives a default-made result, such as 0, false, an empty list or a default
 * handle. Methods that return a reference throw Error instead, because they have no object to
 * refer to.
 */
#include "client/battle/BattleActorCtr.h"

#include "client/core/NotBuiltYet.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

namespace selvarn {

// With an empty body the members keep their default initialisers, so a side can be created before
// it has a model. Binding one is left to Init, a separate call.
BattleActorCtr::BattleActorCtr() {}

void BattleActorCtr::Init(const Shared<BattleActorModel>& newModel) { NotBuiltYet("BattleActorCtr::Init"); }

// The Ref that comes back is default-made and does not point at this side. A caller that chains on
// the result must test it first, or keep using the handle it already has.
Ref<BattleActorCtr> BattleActorCtr::SetAnim(const std::vector<Ref<KSkelPeopleCtr>>& figures) {
    NotBuiltYet("BattleActorCtr::SetAnim");
    return {};
}

void BattleActorCtr::InitBattingStart(const Ref<Node>& parent, const Ref<IBattleScreen>& screen) {
    NotBuiltYet("BattleActorCtr::InitBattingStart");
}

void BattleActorCtr::BattleStart() { NotBuiltYet("BattleActorCtr::BattleStart"); }

void BattleActorCtr::BattingStartAdd() { NotBuiltYet("BattleActorCtr::BattingStartAdd"); }

// Records no phase, so Dead followed by Reviving leaves the side exactly as it was before either
// call.
void BattleActorCtr::Dead() { NotBuiltYet("BattleActorCtr::Dead"); }

void BattleActorCtr::Reviving() { NotBuiltYet("BattleActorCtr::Reviving"); }

void BattleActorCtr::End() { NotBuiltYet("BattleActorCtr::End"); }

const Shared<BattleActorModel>& BattleActorCtr::Model() const {
    NotBuiltYet("BattleActorCtr::Model");
    // The result is a reference and must name an object that outlives the call. Writing return {}
    // here would bind it to a temporary Shared that is gone once the method returns, so the path
    // ends in a throw.
    throw Error("not built");
}

// Cannot be used to ask whether the side has a trigger: as the result is a reference, no empty Ref
// comes back, unlike with GetFirstOne.
const Ref<BACTriggerCtr>& BattleActorCtr::GetTrigger() const {
    NotBuiltYet("BattleActorCtr::GetTrigger");
    throw Error("not built");
}

eHeroFaction BattleActorCtr::GetFac() const {
    NotBuiltYet("BattleActorCtr::GetFac");
    // For an enum, {} is the value 0, whether or not an enumerator has that number. A caller
    // cannot tell it from a faction that was looked up.
    return {};
}

bool BattleActorCtr::IsUser() const {
    NotBuiltYet("BattleActorCtr::IsUser");
    return {};
}

void BattleActorCtr::OpSpecialEffect(eBattleSpecialType type, bool remove) {
    NotBuiltYet("BattleActorCtr::OpSpecialEffect");
}

// Gives false for every type, even straight after OpSpecialEffect with the same type, since
// neither method stores or reads a flag. A test for EndRoundNow, which decides whether a skill
// makes its attack, therefore comes out as not set.
bool BattleActorCtr::HaveSpecialEffect(eBattleSpecialType type) const {
    NotBuiltYet("BattleActorCtr::HaveSpecialEffect");
    return {};
}

void BattleActorCtr::WantEndRound(bool checkSaveCard) { NotBuiltYet("BattleActorCtr::WantEndRound"); }

void BattleActorCtr::WantEscape() { NotBuiltYet("BattleActorCtr::WantEscape"); }

// False both before and after WantEscape, because the two share no field. A loop that waits here
// for true would not end by itself.
bool BattleActorCtr::GetWantEscale() const {
    NotBuiltYet("BattleActorCtr::GetWantEscale");
    return {};
}

bool BattleActorCtr::IsChangingState() const {
    NotBuiltYet("BattleActorCtr::IsChangingState");
    return {};
}

std::string BattleActorCtr::GetSuits(int index) const {
    NotBuiltYet("BattleActorCtr::GetSuits");
    return {};
}

bool BattleActorCtr::HaveSuit(int suitType) const {
    NotBuiltYet("BattleActorCtr::HaveSuit");
    return {};
}

Ref<KSkelPeopleCtr> BattleActorCtr::GetFirstOne() const {
    NotBuiltYet("BattleActorCtr::GetFirstOne");
    return {};
}

// The index is not compared with the number of figures: 0, -1 and 99 all give the same default
// Ref, so callers have to test the result rather than rely on a range check here.
Ref<KSkelPeopleCtr> BattleActorCtr::GetPeopleByIndex(int index) const {
    NotBuiltYet("BattleActorCtr::GetPeopleByIndex");
    return {};
}

Vec2 BattleActorCtr::GetFirstPos(Space space) const {
    NotBuiltYet("BattleActorCtr::GetFirstPos");
    return {};
}

// The scale is a default Vec2 and not one taken from a figure. Code that multiplies by it gets
// whatever the default components give, which need not be a neutral factor of one.
Vec2 BattleActorCtr::GetLocalScale() const {
    NotBuiltYet("BattleActorCtr::GetLocalScale");
    return {};
}

Vec2 BattleActorCtr::GetBBPos(int slot) const {
    NotBuiltYet("BattleActorCtr::GetBBPos");
    return {};
}

// Does not follow PlayAttack: a wait for the attack to finish ends at its first check, even when
// an attack was requested just before.
bool BattleActorCtr::IsAttacking() const {
    NotBuiltYet("BattleActorCtr::IsAttacking");
    return {};
}

void BattleActorCtr::AllHeroPlayAnim(eAnimState state) { NotBuiltYet("BattleActorCtr::AllHeroPlayAnim"); }

void BattleActorCtr::PlayAttack(const Shared<ActorAttackInfo>& info) { NotBuiltYet("BattleActorCtr::PlayAttack"); }

// Both PlayAttack overloads pass the same text, so the name alone does not tell whether an index
// was given. The three GiveUpCard overloads share one text in the same way.
void BattleActorCtr::PlayAttack(const Shared<ActorAttackInfo>& info, int index) {
    NotBuiltYet("BattleActorCtr::PlayAttack");
}

void BattleActorCtr::PlaySkillAnim(int index) { NotBuiltYet("BattleActorCtr::PlaySkillAnim"); }

void BattleActorCtr::PlayAnim(int index, eAnimState state) { NotBuiltYet("BattleActorCtr::PlayAnim"); }

void BattleActorCtr::PlayBuffEffect(bool isDebuff) { NotBuiltYet("BattleActorCtr::PlayBuffEffect"); }

void BattleActorCtr::AddZhenfaAnim(const Shared<BattleZhenFaCtr>& formation) {
    NotBuiltYet("BattleActorCtr::AddZhenfaAnim");
}

void BattleActorCtr::InitHandCard() { NotBuiltYet("BattleActorCtr::InitHandCard"); }

void BattleActorCtr::AddHandCardAddGuide(int count) { NotBuiltYet("BattleActorCtr::AddHandCardAddGuide"); }

std::vector<int> BattleActorCtr::GuideUpdate() {
    NotBuiltYet("BattleActorCtr::GuideUpdate");
    return {};
}

// The size of the list is what counts, not the number asked for: AddHandCardByCount(3, true)
// returns a list of size 0, so reading its first element without a check is out of range.
CardList BattleActorCtr::AddHandCardByCount(int count, bool trigger) {
    NotBuiltYet("BattleActorCtr::AddHandCardByCount");
    return {};
}

// A single card has no empty list to stand for "none", so the result is a default Shared and needs
// a null test where the list variants need empty().
Shared<JsonCardModel> BattleActorCtr::AddHandCard(bool trigger) {
    NotBuiltYet("BattleActorCtr::AddHandCard");
    return {};
}

CardList BattleActorCtr::AddHandCardByType(int type, int count) {
    NotBuiltYet("BattleActorCtr::AddHandCardByType");
    return {};
}

// Both arguments are int, as in AddHandCardByType, so swapping the id and the count compiles
// without complaint. Check the order at each call when changing either signature.
CardList BattleActorCtr::AddHandCardById(int cardId, int count) {
    NotBuiltYet("BattleActorCtr::AddHandCardById");
    return {};
}

void BattleActorCtr::AddHandCardByEffect(int effect) { NotBuiltYet("BattleActorCtr::AddHandCardByEffect"); }

Shared<JsonCardModel> BattleActorCtr::AddHandConCard(Shared<JsonCardModel> card, int state) {
    NotBuiltYet("BattleActorCtr::AddHandConCard");
    return {};
}

int BattleActorCtr::GetExtraCardNum() {
    NotBuiltYet("BattleActorCtr::GetExtraCardNum");
    return {};
}

Shared<JsonCardModel> BattleActorCtr::FindConCardById(int tid, eCardSpeicalType special, bool haveLevel, int star) {
    NotBuiltYet("BattleActorCtr::FindConCardById");
    return {};
}

// An empty specials list gets no treatment of its own; it gives the same default card as a filled
// one. Unlike FindConCardById, this search has no star argument.
Shared<JsonCardModel> BattleActorCtr::FindConCardByIdMoreSpecial(int tid, const std::vector<eCardSpeicalType>& specials,
                                                                 bool haveLevel) {
    NotBuiltYet("BattleActorCtr::FindConCardByIdMoreSpecial");
    return {};
}

CardList BattleActorCtr::FindHandCardByIds(const std::vector<int>& ids, bool boingUp) {
    NotBuiltYet("BattleActorCtr::FindHandCardByIds");
    return {};
}

CardList BattleActorCtr::FindHandCardById(int cardId, int count) {
    NotBuiltYet("BattleActorCtr::FindHandCardById");
    return {};
}

Shared<JsonCardModel> BattleActorCtr::FindOneCardByType(int type, eCardSpeicalType special, bool haveLevel) {
    NotBuiltYet("BattleActorCtr::FindOneCardByType");
    return {};
}

// The bool comes first, and int and bool convert into each other silently: FindOneCardRange(3,
// true) compiles and means haveLevel = true with star = 1.
Shared<JsonCardModel> BattleActorCtr::FindOneCardRange(bool haveLevel, int star) {
    NotBuiltYet("BattleActorCtr::FindOneCardRange");
    return {};
}

void BattleActorCtr::GiveUpCard(int count) { NotBuiltYet("BattleActorCtr::GiveUpCard"); }

// The card is taken by value, so the call holds its own handle. A card that leaves the hand list
// while the call runs would still be alive until it returns.
void BattleActorCtr::GiveUpCard(Shared<JsonCardModel> card, bool triggerGiveUp, bool uiAnim) {
    NotBuiltYet("BattleActorCtr::GiveUpCard");
}

void BattleActorCtr::GiveUpCard(const Ref<BattleCardUICtr>& view, bool triggerGiveUp) {
    NotBuiltYet("BattleActorCtr::GiveUpCard");
}

// The second argument is uiAnim here but triggerGiveUp in GiveUpCard. Turning one call into the
// other with the same literals compiles and changes what they mean.
void BattleActorCtr::RemoveHandCard(Shared<JsonCardModel> card, bool uiAnim, int triggerType) {
    NotBuiltYet("BattleActorCtr::RemoveHandCard");
}

// Takes the same arguments as AddCardsOnModel but does not call it. After the call the card is
// still wherever it was, in the hand or in a pool.
void BattleActorCtr::MoveCardToPool(eCardPoolType type, const Shared<JsonCardModel>& card, bool first) {
    NotBuiltYet("BattleActorCtr::MoveCardToPool");
}

void BattleActorCtr::AddCardsOnModel(eCardPoolType type, const Shared<JsonCardModel>& card, bool first) {
    NotBuiltYet("BattleActorCtr::AddCardsOnModel");
}

void BattleActorCtr::CheckPoolZero() { NotBuiltYet("BattleActorCtr::CheckPoolZero"); }

void BattleActorCtr::MoveCardFromGiveUpToPool() { NotBuiltYet("BattleActorCtr::MoveCardFromGiveUpToPool"); }

// False is not derived from the pools: GetPoolCardCount gives 0 for every pool while this says no
// shuffle is needed. Neither answer can stand in for the other.
bool BattleActorCtr::GetNeedShuffle() const {
    NotBuiltYet("BattleActorCtr::GetNeedShuffle");
    return {};
}

void BattleActorCtr::AddTrapCard(const Shared<JsonCardModel>& card, const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::AddTrapCard");
}

void BattleActorCtr::IceCard(int num) { NotBuiltYet("BattleActorCtr::IceCard"); }

void BattleActorCtr::EndRoundSaveHand(const Shared<JsonCardModel>& card) {
    NotBuiltYet("BattleActorCtr::EndRoundSaveHand");
}

// The signature gives a changeable list out of a const method, so const on the side does not
// protect the hand. A non-const reference cannot bind to the temporary that return {} would make,
// hence the throw below.
CardList& BattleActorCtr::GetListHand() const {
    NotBuiltYet("BattleActorCtr::GetListHand");
    throw Error("not built");
}

// A count is a plain value, so 0 can come back where GetListHand has to throw. A loop from 0 up to
// this count makes no pass and does not get as far as GetHandCardByIndex.
int BattleActorCtr::GetListHandCount() const {
    NotBuiltYet("BattleActorCtr::GetListHandCount");
    return {};
}

int BattleActorCtr::GetListHaneCountNOZero() const {
    NotBuiltYet("BattleActorCtr::GetListHaneCountNOZero");
    return {};
}

CardList BattleActorCtr::GetListHandNotPlaying() const {
    NotBuiltYet("BattleActorCtr::GetListHandNotPlaying");
    return {};
}

CardList BattleActorCtr::GetListHandUnLessCard(const Shared<JsonCardModel>& except) const {
    NotBuiltYet("BattleActorCtr::GetListHandUnLessCard");
    return {};
}

Shared<JsonCardModel> BattleActorCtr::GetHandCardByIndex(int index) const {
    NotBuiltYet("BattleActorCtr::GetHandCardByIndex");
    return {};
}

// The list is returned by value, so a caller may sort or cut it without touching the hand. It can
// hold fewer cards than num: asking for 2 gives 0, and element 1 must not be read unchecked. A
// null except does no harm here, as it is not dereferenced.
CardList BattleActorCtr::GetHandsCardByTypeUnLess(int type, int num, const Shared<JsonCardModel>& except,
                                                  bool haveSpecial) const {
    NotBuiltYet("BattleActorCtr::GetHandsCardByTypeUnLess");
    return {};
}

CardList BattleActorCtr::GetHandsCardByIdUnLess(int id, int num, const Shared<JsonCardModel>& except,
                                                bool haveSpecial) const {
    NotBuiltYet("BattleActorCtr::GetHandsCardByIdUnLess");
    return {};
}

int BattleActorCtr::GetHandTypeCardCount(int type) const {
    NotBuiltYet("BattleActorCtr::GetHandTypeCardCount");
    return {};
}

int BattleActorCtr::GetPoolCardCount(eCardPoolType type) const {
    NotBuiltYet("BattleActorCtr::GetPoolCardCount");
    return {};
}

CardList BattleActorCtr::GetPoolCard(eCardPoolType type) const {
    NotBuiltYet("BattleActorCtr::GetPoolCard");
    return {};
}

int BattleActorCtr::GetAllCardsCount() const {
    NotBuiltYet("BattleActorCtr::GetAllCardsCount");
    return {};
}

// The const on result covers the handle and not the model behind it, so the signature allows
// numbers to be written into the caller's result. This body writes none, and the result keeps what
// the caller put there.
void BattleActorCtr::PlayCard(Shared<JsonCardModel> card, int useState, const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::PlayCard");
}

void BattleActorCtr::DealCardEffect(const Shared<JsonCardModel>& card, const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::DealCardEffect");
}

// Has the same parameters as realDealCardPower but does not pass the call on. powerIndex is not
// checked against the card's powers.
void BattleActorCtr::dealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                                   const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::dealCardPower");
}

void BattleActorCtr::realDealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                                       const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::realDealCardPower");
}

// result comes by value, unlike in the neighbouring methods. Pointing it at another model inside
// the method would not be seen by the caller; only changes to the model itself would.
bool BattleActorCtr::DealCardSpecial(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                                     Shared<DealPowerResultModel> result) {
    NotBuiltYet("BattleActorCtr::DealCardSpecial");
    return {};
}

void BattleActorCtr::DealCardRevolt(const Shared<JsonCardModel>& card) {
    NotBuiltYet("BattleActorCtr::DealCardRevolt");
}

void BattleActorCtr::DealCardEffect29(const Shared<JsonCardModel>& played) {
    NotBuiltYet("BattleActorCtr::DealCardEffect29");
}

void BattleActorCtr::DealCardEffect55() { NotBuiltYet("BattleActorCtr::DealCardEffect55"); }

// The chain is a const reference, so it cannot be extended in place; going one step deeper takes a
// new chain object. No reference to it is kept, so a temporary may be passed.
void BattleActorCtr::PlaySkill(const Shared<SkillModel>& skill, const Shared<DealPowerResultModel>& result,
                               bool mustPlay, const Value& info, const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::PlaySkill");
}

void BattleActorCtr::TimingGetDamage(const Shared<DealPowerResultModel>& result, const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::TimingGetDamage");
}

bool BattleActorCtr::IsConditionOk(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                                   const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::IsConditionOk");
    return {};
}

bool BattleActorCtr::HaveSpecialCondition(const Shared<JsonCardModel>& card) {
    NotBuiltYet("BattleActorCtr::HaveSpecialCondition");
    return {};
}

bool BattleActorCtr::CardHaveSpeicalEffect(const Shared<JsonCardModel>& card, eCardSpeicalType type) {
    NotBuiltYet("BattleActorCtr::CardHaveSpeicalEffect");
    return {};
}

// The Check methods from here to CheckHandTimiting answer false without looking at the side or the
// card. A condition built on one is unmet, while a negated one, such as !CheckRolling(), is met.
bool BattleActorCtr::CheckRoundStart() const {
    NotBuiltYet("BattleActorCtr::CheckRoundStart");
    return {};
}

bool BattleActorCtr::CheckCarom(const Shared<JsonCardModel>& card) const {
    NotBuiltYet("BattleActorCtr::CheckCarom");
    return {};
}

bool BattleActorCtr::CheckPoolIsOnlyOne() const {
    NotBuiltYet("BattleActorCtr::CheckPoolIsOnlyOne");
    return {};
}

bool BattleActorCtr::CheckHandIsOnlyOne() const {
    NotBuiltYet("BattleActorCtr::CheckHandIsOnlyOne");
    return {};
}

bool BattleActorCtr::CheckShunDown() const {
    NotBuiltYet("BattleActorCtr::CheckShunDown");
    return {};
}

bool BattleActorCtr::CheckRolling() const {
    NotBuiltYet("BattleActorCtr::CheckRolling");
    return {};
}

bool BattleActorCtr::CheckVolient() const {
    NotBuiltYet("BattleActorCtr::CheckVolient");
    return {};
}

bool BattleActorCtr::CheckLearnedMore() const {
    NotBuiltYet("BattleActorCtr::CheckLearnedMore");
    return {};
}

bool BattleActorCtr::CheckMaster(const Shared<JsonCardModel>& card) const {
    NotBuiltYet("BattleActorCtr::CheckMaster");
    return {};
}

bool BattleActorCtr::CheckHandTimiting(const Shared<JsonCardModel>& card) const {
    NotBuiltYet("BattleActorCtr::CheckHandTimiting");
    return {};
}

// cutExtraNum is not written, so the caller's variable keeps its earlier value. It must be set
// before the call, or reading it afterwards is undefined. info is a copy, and the hurt returned is
// 0 whatever it holds.
int BattleActorCtr::GetHurt(AttackInfo info, int& cutExtraNum, const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::GetHurt");
    return {};
}

// Returns a new default AttackInfo, not the one passed in. Assigning the result back over the
// argument therefore discards all that the caller had filled in.
AttackInfo BattleActorCtr::CalculHurtInfo(AttackInfo info, const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::CalculHurtInfo");
    return {};
}

AttackInfo BattleActorCtr::GetHurtByConDamage(eHurtType type, int damage, eActorType target) {
    NotBuiltYet("BattleActorCtr::GetHurtByConDamage");
    return {};
}

bool BattleActorCtr::CheckDodge() {
    NotBuiltYet("BattleActorCtr::CheckDodge");
    return {};
}

// The result is the enum value 0 and not typeHunLuan, so a type passed in does not come back
// unchanged.
eHurtType BattleActorCtr::GetHurtChange(bool isSelf, bool calcul, eHurtType typeHunLuan) {
    NotBuiltYet("BattleActorCtr::GetHurtChange");
    return {};
}

float BattleActorCtr::GetDicEasyInfo(eHurtType type, int mode) {
    NotBuiltYet("BattleActorCtr::GetDicEasyInfo");
    return {};
}

float BattleActorCtr::GetDicDiffInfo(eHurtType type, bool isCalcul) {
    NotBuiltYet("BattleActorCtr::GetDicDiffInfo");
    return {};
}

// The return type needs the class name in front because it stands before the scope of
// BattleActorCtr is entered. In GetInfo the same type is a parameter, after the method's qualified
// name, and needs no prefix.
BattleActorCtr::HurtTable BattleActorCtr::GetTypeChange(int buffType, int mode) {
    NotBuiltYet("BattleActorCtr::GetTypeChange");
    return {};
}

// The table is not searched, so a type that it holds and one that it lacks both give 0.
float BattleActorCtr::GetInfo(const HurtTable& table, eHurtType type) {
    NotBuiltYet("BattleActorCtr::GetInfo");
    return {};
}

void BattleActorCtr::ActorAttack(int value) { NotBuiltYet("BattleActorCtr::ActorAttack"); }

// What 0 means depends on its use: as an addend it leaves a damage of 120 at 120, as a factor it
// turns 120 into 0. The same holds for the other two scales below.
float BattleActorCtr::ExtraOpDamageAddScale() {
    NotBuiltYet("BattleActorCtr::ExtraOpDamageAddScale");
    return {};
}

float BattleActorCtr::ExtraOpDamageCutScale() {
    NotBuiltYet("BattleActorCtr::ExtraOpDamageCutScale");
    return {};
}

float BattleActorCtr::ExtraThoseScale() {
    NotBuiltYet("BattleActorCtr::ExtraThoseScale");
    return {};
}

int BattleActorCtr::GetCurHp() const {
    NotBuiltYet("BattleActorCtr::GetCurHp");
    return {};
}

// Gives 0, as GetCurHp does. A health share worked out as current over maximum must test for 0
// first, since integer division by zero is undefined.
int BattleActorCtr::GetMaxHp() const {
    NotBuiltYet("BattleActorCtr::GetMaxHp");
    return {};
}

void BattleActorCtr::OpCurHp(int hp, bool set) { NotBuiltYet("BattleActorCtr::OpCurHp"); }

// Leads to neither CutHpTrigger nor Dead; each is a call of its own. There is no lower bound to
// rely on either, because the health is not changed.
void BattleActorCtr::CutHp(eHurtType type, int hp) { NotBuiltYet("BattleActorCtr::CutHp"); }

void BattleActorCtr::CutHpTrigger() { NotBuiltYet("BattleActorCtr::CutHpTrigger"); }

// AddCurHp(25, ...) returns 0 and leaves the health alone. A caller that shows or adds up healing
// should use this result and not the 25 it asked for.
int BattleActorCtr::AddCurHp(int value, bool trigger, bool showHud, const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::AddCurHp");
    return {};
}

// Does not hand its argument back: ExtraOpCurHp(40) gives 0, so a caller that puts the result in
// place of hp loses the whole amount.
int BattleActorCtr::ExtraOpCurHp(int hp) {
    NotBuiltYet("BattleActorCtr::ExtraOpCurHp");
    return {};
}

int BattleActorCtr::GetExtraHp() const {
    NotBuiltYet("BattleActorCtr::GetExtraHp");
    return {};
}

void BattleActorCtr::OpExtraHp(int extra, bool set) { NotBuiltYet("BattleActorCtr::OpExtraHp"); }

void BattleActorCtr::CutExtraHp(int hp, bool trigger) { NotBuiltYet("BattleActorCtr::CutExtraHp"); }

int BattleActorCtr::AddExtraHp(int value, bool trigger, const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::AddExtraHp");
    return {};
}

int BattleActorCtr::ExtraOpExtraHp(int extraHp) {
    NotBuiltYet("BattleActorCtr::ExtraOpExtraHp");
    return {};
}

void BattleActorCtr::ShowHudInfo(eBattleResoultType kind, int num, bool triggerEffect) {
    NotBuiltYet("BattleActorCtr::ShowHudInfo");
}

// Does not fan out to SuitEffectTrigger, SkillTimming, HandListTiming or ExtraBuffTiming, so one
// call passes on one name and not five. Of these, HandListTiming alone takes no chain.
void BattleActorCtr::Trigger(eTimingType timing, eActorType source, const Value& info, bool bothSides,
                             const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::Trigger");
}

void BattleActorCtr::SuitEffectTrigger(eTimingType timing, eActorType source, const Value& info,
                                       const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::SuitEffectTrigger");
}

void BattleActorCtr::SkillTimming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::SkillTimming");
}

void BattleActorCtr::HandListTiming(eTimingType timing, eActorType source, const Value& info) {
    NotBuiltYet("BattleActorCtr::HandListTiming");
}

void BattleActorCtr::ExtraBuffTiming(eTimingType timing, eActorType source, const Value& info,
                                     const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::ExtraBuffTiming");
}

void BattleActorCtr::AddBuff(const Shared<Buff>& buff, const TriggerChain& chain) {
    NotBuiltYet("BattleActorCtr::AddBuff");
}

void BattleActorCtr::RemoveBuff(const Shared<Buff>& buff) { NotBuiltYet("BattleActorCtr::RemoveBuff"); }

// False comes back both for a type the side has and for one it lacks, so it does not prove that
// the buff was absent.
bool BattleActorCtr::RemoveBuffByType(int type, int stack) {
    NotBuiltYet("BattleActorCtr::RemoveBuffByType");
    return {};
}

void BattleActorCtr::ClearBuffInfo() { NotBuiltYet("BattleActorCtr::ClearBuffInfo"); }

void BattleActorCtr::DealBuff(int type, int count) { NotBuiltYet("BattleActorCtr::DealBuff"); }

void BattleActorCtr::DealDrugBuff(int num, const Shared<DealPowerResultModel>& result) {
    NotBuiltYet("BattleActorCtr::DealDrugBuff");
}

float BattleActorCtr::GetBuffNowValue(int buffType, int mode) {
    NotBuiltYet("BattleActorCtr::GetBuffNowValue");
    return {};
}

// A stack of 0 agrees with the false of IsHaveBuff and the empty list of GetBuffs. Keep the three
// in step when changing one, since callers may test any of them.
int BattleActorCtr::GetBuffStack(int buffType) const {
    NotBuiltYet("BattleActorCtr::GetBuffStack");
    return {};
}

bool BattleActorCtr::IsHaveBuff(int buffType) const {
    NotBuiltYet("BattleActorCtr::IsHaveBuff");
    return {};
}

std::vector<Shared<Buff>> BattleActorCtr::GetBuffs(int buffType) const {
    NotBuiltYet("BattleActorCtr::GetBuffs");
    return {};
}

std::vector<Shared<Buff>> BattleActorCtr::GetBuffAddSpecial(bool haveAffix) const {
    NotBuiltYet("BattleActorCtr::GetBuffAddSpecial");
    return {};
}

int BattleActorCtr::GetZhenFaCount() const {
    NotBuiltYet("BattleActorCtr::GetZhenFaCount");
    return {};
}

std::vector<Shared<BattleZhenFaCtr>> BattleActorCtr::GetZhenFa() const {
    NotBuiltYet("BattleActorCtr::GetZhenFa");
    return {};
}

void BattleActorCtr::AddZhenFa(const Shared<CardModel>& card, const Shared<TplCardFormation>& formation, int num) {
    NotBuiltYet("BattleActorCtr::AddZhenFa");
}

void BattleActorCtr::RangeCopyZhenFa(int num) { NotBuiltYet("BattleActorCtr::RangeCopyZhenFa"); }

void BattleActorCtr::CopyAllZhenFa() { NotBuiltYet("BattleActorCtr::CopyAllZhenFa"); }

void BattleActorCtr::RangeKillZhenFa() { NotBuiltYet("BattleActorCtr::RangeKillZhenFa"); }

bool BattleActorCtr::RemoveZhenFa(const Shared<BattleZhenFaCtr>& formation) {
    NotBuiltYet("BattleActorCtr::RemoveZhenFa");
    return {};
}

int BattleActorCtr::GetPetCount() const {
    NotBuiltYet("BattleActorCtr::GetPetCount");
    return {};
}

std::vector<int> BattleActorCtr::GetPets() const {
    NotBuiltYet("BattleActorCtr::GetPets");
    return {};
}

void BattleActorCtr::RemovePet(int index, int id) { NotBuiltYet("BattleActorCtr::RemovePet"); }

void BattleActorCtr::RangeKillPet() { NotBuiltYet("BattleActorCtr::RangeKillPet"); }

void BattleActorCtr::PetAddRound(int count) { NotBuiltYet("BattleActorCtr::PetAddRound"); }

// The elements are IOtherCard handles and not numbers, whatever the name suggests. Looping over
// the empty vector is valid and does nothing.
std::vector<Shared<IOtherCard>> BattleActorCtr::GetTriggerIds() const {
    NotBuiltYet("BattleActorCtr::GetTriggerIds");
    return {};
}

bool BattleActorCtr::StartRound(bool clear) {
    NotBuiltYet("BattleActorCtr::StartRound");
    return {};
}

void BattleActorCtr::StartRoundAdd() { NotBuiltYet("BattleActorCtr::StartRoundAdd"); }

void BattleActorCtr::EndRound(bool isExtraRound) { NotBuiltYet("BattleActorCtr::EndRound"); }

// Only answers, and does not call EndRoundNow. It is not const, so it cannot be asked through a
// const side.
bool BattleActorCtr::CheckEndRoundNow() {
    NotBuiltYet("BattleActorCtr::CheckEndRoundNow");
    return {};
}

void BattleActorCtr::EndRoundNow() { NotBuiltYet("BattleActorCtr::EndRoundNow"); }

void BattleActorCtr::AttackEnd() { NotBuiltYet("BattleActorCtr::AttackEnd"); }

void BattleActorCtr::NormalAttackEnd() { NotBuiltYet("BattleActorCtr::NormalAttackEnd"); }

// False is no neutral default: it reads as a side that pays for its cards with rage rather than
// inner energy.
bool BattleActorCtr::GetIsMpFaction() const {
    NotBuiltYet("BattleActorCtr::GetIsMpFaction");
    return {};
}

int BattleActorCtr::GetLan() const {
    NotBuiltYet("BattleActorCtr::GetLan");
    return {};
}

// canLessZero has no effect, as in OpCurAp and OpMp: with OpLan(-5, false) no floor is applied,
// because no amount is changed.
void BattleActorCtr::OpLan(int value, bool canLessZero) { NotBuiltYet("BattleActorCtr::OpLan"); }

void BattleActorCtr::OpCurAp(int value, bool canLessZero) { NotBuiltYet("BattleActorCtr::OpCurAp"); }

void BattleActorCtr::OpMp(int value, bool canLessZero) { NotBuiltYet("BattleActorCtr::OpMp"); }

void BattleActorCtr::ActorUseLan(int power, bool reset) { NotBuiltYet("BattleActorCtr::ActorUseLan"); }

int BattleActorCtr::GetUseLan() const {
    NotBuiltYet("BattleActorCtr::GetUseLan");
    return {};
}

// Not const, unlike GetDef, so code that holds a const side can ask for its defence but not for
// its attack.
int BattleActorCtr::GetAtk(bool haveBuff) {
    NotBuiltYet("BattleActorCtr::GetAtk");
    return {};
}

int BattleActorCtr::GetDef() const {
    NotBuiltYet("BattleActorCtr::GetDef");
    return {};
}

void BattleActorCtr::OpAtk(int value) { NotBuiltYet("BattleActorCtr::OpAtk"); }

void BattleActorCtr::OpDef(int value) { NotBuiltYet("BattleActorCtr::OpDef"); }

const std::vector<int>& BattleActorCtr::GetPlayCards(ePowerArea area) const {
    NotBuiltYet("BattleActorCtr::GetPlayCards");
    throw Error("not built");
}

int BattleActorCtr::GetPlaySpecialCards(ePowerArea area) const {
    NotBuiltYet("BattleActorCtr::GetPlaySpecialCards");
    return {};
}

int BattleActorCtr::GetPlayCountByType(ePowerArea area, int type) const {
    NotBuiltYet("BattleActorCtr::GetPlayCountByType");
    return {};
}

int BattleActorCtr::GetPlayCountById(ePowerArea area, int id) const {
    NotBuiltYet("BattleActorCtr::GetPlayCountById");
    return {};
}

// No tally stands behind this or the play counts above: PlayCard and GiveUpCard record nothing, so
// the numbers are still 0 after cards were played or given up.
int BattleActorCtr::GetDiscardNum() const {
    NotBuiltYet("BattleActorCtr::GetDiscardNum");
    return {};
}

int BattleActorCtr::GetDrawCardNum() const {
    NotBuiltYet("BattleActorCtr::GetDrawCardNum");
    return {};
}

}  // namespace selvarn
