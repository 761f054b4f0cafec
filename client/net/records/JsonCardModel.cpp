/*
 * Answers what a card is, costs and does, from its id and star. The template and the general row
 * are looked up at first use and kept: the template gives name, types and base cost, the row gives
 * powers and scripted costs. Effect queries go through GetPowers and cost queries through
 * GetStarUseValue, and both pass on the flag of GetHaveLevel. Most of the battle-state methods
 * near the end do nothing here or give a neutral value.
 */
#include "client/net/records/JsonCardModel.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/EffectChange.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr int kPricePerQuality = 30;
constexpr int kPricePerStar = 10;
// A shared empty list, so that GetPowers can return a reference even for a card without a general
// row.
const PowerList kNoPowers;

// Tries type, then subtype, then faction, and the first enum that has the number names it. A
// number in none of them gives the empty text.
std::string GetKindName(int type) {
    if (KTool::CardTypeIs<eCardType>(type)) return KLangeage::TranInfoToStr(static_cast<eCardType>(type));
    if (KTool::CardTypeIs<eCardSubType>(type)) return KLangeage::TranInfoToStr(static_cast<eCardSubType>(type));
    if (KTool::CardTypeIs<eCardFaction>(type)) return KLangeage::TranInfoToStr(static_cast<eCardFaction>(type));
    return "";
}

}  // namespace

JsonCardModel::JsonCardModel() {}

JsonCardModel::JsonCardModel(int tid, int star) : Tid(tid), Star(star) {}

Shared<TplCard> JsonCardModel::Tpl() const {
    // Id 0 gets a blank template without a lookup, and a negative id gets none, so callers must
    // test the result. Only a template that was found is kept; otherwise the next call looks
    // again.
    if (!tplModel && Tid >= 0) tplModel = Tid == 0 ? MakeShared<TplCard>() : TplCard::GetTpl(Tid);
    return tplModel;
}

Shared<TplGeneralCard> JsonCardModel::Gen() const {
    if (!gen) gen = TplGeneralCard::GetTpl(Tid);
    return gen;
}

int JsonCardModel::GetTid() const { return Tid; }

int JsonCardModel::GetStar() const { return Star; }

// The call to Tpl() is what fills tplModel, so the member may be read only after it. The getters
// below rely on the same order.
std::string JsonCardModel::GetName() const { return Tpl() ? tplModel->GetName() : ""; }

eThreeQuationType JsonCardModel::GetQuality() const { return Tpl() ? tplModel->quality : eThreeQuationType::Default; }

eCardType JsonCardModel::GetCardType() const { return Tpl() ? tplModel->type : eCardType::None; }

eCardSubType JsonCardModel::GetSubType() const { return Tpl() ? tplModel->subType : eCardSubType::None; }

eCardFaction JsonCardModel::GetFaction() const { return Tpl() ? tplModel->faction : eCardFaction::None; }

// The first star adds nothing: a quality of value 2 at star 3 gives 2 * 30 + 2 * 10 = 80.
int JsonCardModel::GetPrice() const { return ToInt(GetQuality()) * kPricePerQuality + (Star - 1) * kPricePerStar; }

std::array<Shared<Sprite>, 2> JsonCardModel::GetCardImg() const {
    return Tpl() ? tplModel->GetCardIcon() : std::array<Shared<Sprite>, 2>();
}

std::array<Shared<Sprite>, 3> JsonCardModel::GetKuangImg() const {
    // The first image stands for the whole set, so as long as it is null each call asks for the
    // set again.
    if (!kuangImgs[0]) kuangImgs = SpriteGetTool::GetCardBgInfo(GetCardType(), GetSubType(), GetFaction());
    return kuangImgs;
}

bool JsonCardModel::IsBelongType(int type) const {
    // Type 0 fits every card, and a card with the HuaXing power fits every type, even without a
    // template.
    return type == 0 || (Tpl() && tplModel->IsBelongType(type)) || HaveBattleEffect(eCardSpecialPower::HuaXing);
}

bool JsonCardModel::SameSubType(const Shared<JsonCardModel>& other) const {
    // The question goes to the other card, so only its wildcard powers count, and swapping the two
    // cards can change the answer. The other card must not be null.
    return other->IsBelongType(ToInt(GetSubType())) || other->HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType);
}

bool JsonCardModel::SameFacType(const Shared<JsonCardModel>& other) const {
    return other->IsBelongType(ToInt(GetFaction())) || other->HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType);
}

bool JsonCardModel::IsQiZong() const {
    return GetCardType() == eCardType::NeiGong || GetCardType() == eCardType::ZhenFa;
}

bool JsonCardModel::UseNowEnter() const { return GetCardType() != eCardType::ZhenFa; }

int JsonCardModel::GetUseValueHaveActor(const Ref<BattleActorCtr>&, bool isMp) {
    const bool pricedInMp = GetFaction() == eCardFaction::QiZong;
    const int cost = GetStarUseValue(pricedInMp ? eCardUseType::Mp : eCardUseType::Ap, Star, GetHaveLevel());
    // A cost already in the wanted unit passes unchanged, and otherwise the rate converts it. If
    // the rate were 10, 2 Ap would become 20 Mp, and 25 Mp would become 2 Ap, since the fraction
    // is lost.
    if (isMp == pricedInMp) return cost;
    return isMp ? cost * TplHero::MpIsApPower : cost / TplHero::MpIsApPower;
}

int JsonCardModel::GetStarUseValue(eCardUseType kind, int star, bool upgraded) const {
    int cost = GetBaseUseValue(kind);
    // At most one source adjusts the base cost. A card with a general row never reaches the
    // branches below, even when its row sets no cost.
    if (Gen()) {
        // A negative answer means that the row sets no cost, so the base cost stays; 0 is a real
        // cost and makes the card free.
        if (const int scripted = gen->GetPower(star, upgraded); scripted >= 0) cost = scripted;
    } else if (GetCardType() == eCardType::ZhenFa) {
        // Each star above the default takes one off and each star below adds one: base 3 with
        // default star 1 gives 3 + 1 - 3 = 1 at star 3.
        if (const auto formation = TplCardFormation::GetTpl(Tid)) cost += formation->GetDefaultStar() - star;
    } else if (GetCardType() == eCardType::ZhaoHuan) {
        if (const auto summon = TplCardSummon::GetTpl(Tid)) cost = summon->GetPower(cost, upgraded);
    }
    // Stars can push the sum below zero: base 1 with default star 1 gives -1 at star 3, which
    // becomes 0.
    return std::max(0, cost);
}

int JsonCardModel::GetBaseUseValue(eCardUseType kind) const {
    if (!Tpl()) return 0;
    if (kind == eCardUseType::Mp) return tplModel->mp;
    return kind == eCardUseType::Ap ? tplModel->ap : 0;
}

int JsonCardModel::GetUseChange(int info, int effectType, float effectValue) const {
    return effectType == EffectChange::kSetCost ? KTool::FloatCelling(effectValue) : info;
}

const PowerList& JsonCardModel::GetPowers() const {
    // The star and the upgrade flag select the list, so indexes found before a change of star must
    // be looked up anew.
    return Gen() ? gen->GetBattleEffect(Star, GetHaveLevel()) : kNoPowers;
}

int JsonCardModel::GetEffectCount() const { return static_cast<int>(GetPowers().size()); }

bool JsonCardModel::HavePowerInfo(int index) const { return BattleEffectModel::HavePowerInfo(GetPowers(), index); }

Shared<BattleEffectModel> JsonCardModel::GetPowerByIndex(int index) const {
    const PowerList& powers = GetPowers();
    if (HasIndex(powers, index)) return powers[index];
    Log::Warning("{} card {}, power {}", I18n::GetText("索引太大？"), Tid, index);
    return nullptr;
}

Shared<BattleEffectModel> JsonCardModel::GetEffect(int index) const {
    // Checks the index first, so that a missing power gives null without the warning of
    // GetPowerByIndex.
    return HavePowerInfo(index) ? GetPowerByIndex(index) : nullptr;
}

Shared<BattleEffectModel> JsonCardModel::GetBattleEffect(int effectType) const {
    const PowerList& powers = GetPowers();
    const int index = BattleEffectModel::HaveBattleEffect(powers, effectType);
    return index < 0 ? nullptr : powers[index];
}

bool JsonCardModel::HaveBattleEffect(int effectType) const { return GetBattleEffect(effectType) != nullptr; }

bool JsonCardModel::HaveBattleEffect(eCardSpecialPower keyword) const { return HaveBattleEffect(ToInt(keyword)); }

// Unlike the overloads above, this gives positions in GetPowers, in rising order: matches at the
// first and third power give 0 and 2.
std::vector<int> JsonCardModel::HaveBattleEffect(eTriggerCondition condition) const {
    const PowerList& powers = GetPowers();
    std::vector<int> indexes;
    for (int i = 0; i < std::ssize(powers); ++i) {
        if (powers[i]->TriggerCon == condition) indexes.push_back(i);
    }
    return indexes;
}

bool JsonCardModel::HaveSpeicalEffect(eTriggerCondition condition) const {
    return !HaveBattleEffect(condition).empty();
}

bool JsonCardModel::HaveNumType(int valueType) const {
    return std::ranges::any_of(GetPowers(), [&](const auto& power) { return power->EffectValueType == valueType; });
}

Shared<BattleEffectModel> JsonCardModel::GetAddPower() const {
    return Gen() ? gen->GetAddPower(Star, GetHaveLevel()) : nullptr;
}

bool JsonCardModel::HaveDamage() const { return BattleEffectModel::GetHaveDamage(GetPowers()); }

bool JsonCardModel::ToOtherDamge() const { return BattleEffectModel::ToOtherDamage(GetPowers()); }

// Only the upper end is capped; a low value is stored as it is.
void JsonCardModel::SetStar(int star) { Star = std::min(star, TplCard::MaxStar); }

int JsonCardModel::NextStar() const { return std::min(Star + 1, TplCard::MaxStar); }

std::string JsonCardModel::UpgradeStar() {
    // The check precedes the change, so a card at the top star keeps it and the player gets the
    // refusal text. Nothing is charged here; only the star changes.
    if (!CanUpgradeLevel()) {
        return I18n::GetText("卡牌") + KTool::ChangeStrColor(I18n::GetText("满级"), ColorConst::Red) +
               I18n::GetText(",无法升级");
    }
    SetStar(Star + 1);
    return I18n::GetText("修炼武学: ") + KTool::ChangeStrColor(GetName(), ColorConst::GreenLow) + I18n::GetText("成功");
}

bool JsonCardModel::CanUpgradeLevel() const { return Star < TplCard::MaxStar; }

// At the top star NextStar gives that same star, so a row found here does not mean that an upgrade
// is possible; CanUpgradeLevel tells that.
Shared<TplUpgradeStar> JsonCardModel::GetUpgrade() const { return TplUpgradeStar::GetTpl(NextStar()); }

std::string JsonCardModel::GetDefaultDesc() const { return Tpl() ? tplModel->desc : ""; }

std::string JsonCardModel::GetCardTypeDesc(int type) { return GetKindName(type) + I18n::GetText("牌"); }

std::string JsonCardModel::TranInfoToStr(const Shared<JsonCardModel>& card) {
    // Null gives the empty text, which ShowInfo hands on as it is.
    return card ? I18n::GetText("卡牌: ") + KTool::ChangeStrColor(card->GetName(), ColorConst::GreenLow) : "";
}

void JsonCardModel::ShowInfo(const Shared<JsonCardModel>& card) {
    KMoveInfoMng::Instance().ShowInfo(TranInfoToStr(card));
}

// With false here, costs and powers are those of the card that has not been upgraded.
bool JsonCardModel::GetHaveLevel() const { return false; }

void JsonCardModel::SetHaveLevel(bool) {}

std::string JsonCardModel::UpgradeLevel() { return ""; }

void JsonCardModel::OpBattlingSpeicalEffect(eCardSpeicalType, bool) {}

// With false here, the second test in SameSubType and SameFacType adds nothing for a card of this
// class.
bool JsonCardModel::HaveBattleSpeicalEffect(eCardSpeicalType) const { return false; }

void JsonCardModel::OpExtraUse(int) {}

int JsonCardModel::GetExtraUse() const { return 0; }

void JsonCardModel::OpZhaoHuanRound(int) {}

int JsonCardModel::GetZhaoHuanRound() const { return 0; }

void JsonCardModel::IceInfo() {}

void JsonCardModel::SaveCardClearInfo() {}

// The view is all that this class has to drop; the star and the cached rows stay.
void JsonCardModel::ClearExtraInfo() { uiCtr = {}; }

void JsonCardModel::PlayCard(bool, int) {}

int JsonCardModel::GetPlayCount() const { return 0; }

void JsonCardModel::AddPower(const Shared<BattleEffectModel>&) {}

void JsonCardModel::TimingCard(const Value&) {}

int JsonCardModel::GetTimingCount() const { return 0; }

int JsonCardModel::GetTimingRecoreInfo() const { return 0; }

void JsonCardModel::SetCardUICtr(const Ref<ICardView>& view) { uiCtr = view; }

const Ref<ICardView>& JsonCardModel::GetCardUICtr() const { return uiCtr; }

}  // namespace selvarn
