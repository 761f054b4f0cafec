/*
 * Grows a piece of equipment level by level and reports its numbers as properties, price and text.
 * Loading, copying and making a piece all end in `SetStarLevel`, which clears the numbers and
 * replays `UpgradeLevel`. Each replay reads the slot's growth row and the seed, so both must be
 * set before the level. The rage value is stored unconverted, and turned into inner energy only
 * when read, according to the team of the moment.
 */
#include "client/dreamland/party/EquipModel.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {

EquipModel::EquipModel() = default;

EquipModel::EquipModel(const Shared<TplItem>& item) : JsonItemModel(item->id, 1) {}

EquipModel::EquipModel(const CacheMapEquip& saved)
    : JsonItemModel(saved.id, 1), suit(saved.suit), pos(saved.pos), seed(saved.seed) {
    SetStarLevel(saved.level);
}

// Numbers that were put in by `SetInfo` do not survive a copy, since the new piece is regrown from
// seed and level.
EquipModel::EquipModel(const EquipModel& other) : EquipModel(CacheMapEquip(other)) {}

EquipModel& EquipModel::SetSuitTpl(int suitId) {
    suit = suitId;
    return *this;
}

EquipModel& EquipModel::SetPropsTpl(eEquipPos slot) {
    pos = slot;
    return *this;
}

EquipModel& EquipModel::SetStarLevel(int newLevel) {
    level = hp = atk = ap = def = 0;
    for (int i = 0; i < std::min(newLevel, maxLevel); ++i) UpgradeLevel();
    return *this;
}

void EquipModel::SetInfo(int health, int attack, int rage, int defence) {
    hp = std::max(health, 0);
    atk = std::max(attack, 0);
    ap = std::max(rage, 0);
    def = std::max(defence, 0);
}

// The slot needs a growth row by now. The row's atk, ap and def are rising thresholds for a single
// draw, not separate chances: with 0.3, 0.6 and 0.9, a draw of 45 gives 0.45 and raises ap, while
// 95 raises none of the three.
bool EquipModel::UpgradeLevel() {
    if (IsMaxLevel()) {
        level = maxLevel;
        return false;
    }
    ++level;
    const auto growth = GetEquipProp();
    // A new generator each time, so that every level of a piece gains the same.
    const auto random = KTool::GetRandom(seed);
    const float draw = static_cast<float>(KTool::RandomNext(random, 0, 100)) / 100.0f;
    if (draw < growth->atk) {
        ++atk;
    } else if (draw < growth->ap) {
        ++ap;
    } else if (draw < growth->def) {
        ++def;
    }
    // This second draw must stay behind the first on the same generator, or pieces that are
    // already saved would regrow with other numbers. An even draw adds 1: a growth of 4 gives 5
    // health.
    hp += growth->hp + (KTool::RandomNext(random, 0, 100) % 2 == 0 ? 1 : 0);
    return true;
}

bool EquipModel::IsMaxLevel() const { return level >= maxLevel; }

int EquipModel::GetLevel() const { return level; }

eEquipPos EquipModel::GetPosType() const { return pos; }

Shared<TplEquipProp> EquipModel::GetEquipProp() const { return TplEquipProp::GetEquipProp(ToInt(pos)); }

Shared<TplSuit> EquipModel::GetSuit() const { return TplSuit::GetTpl(suit); }

std::string EquipModel::GetSuitName() const {
    const auto row = GetSuit();
    return row ? row->GetName() : "";
}

std::string EquipModel::GetSuitDesc() const { return GetSuit()->GetEffect(); }

int EquipModel::GetPrice() const { return level * GetEquipProp()->price; }

// Ap and Mp give the same answer, so a caller that sums both would count the bonus twice.
int EquipModel::GetPlayerProperty(ePlayerProperty property) const {
    switch (property) {
        case ePlayerProperty::Hp:
            return hp;
        case ePlayerProperty::Ap:
        case ePlayerProperty::Mp:
            return DreamPlayerMng::Instance().heroes.GetIsMpFaction() ? ap * TplHero::MpIsApPower : ap;
        case ePlayerProperty::Atk:
            return atk;
        case ePlayerProperty::Def:
            return def;
        default:
            return 0;
    }
}

std::string EquipModel::GetGoodNum() const { return GetGoodNum(false); }

std::string EquipModel::GetGoodNum(bool haveLevel) const {
    return haveLevel ? fmt::format("{}Lv.{}", GetGoodName(), level) : GetGoodName();
}

std::string EquipModel::GetDesc() const {
    std::string text = JsonItemModel::GetDesc();
    const auto addLine = [&text](std::string_view label, int bonus) {
        if (bonus > 0) text += fmt::format("{}{}\r\n", I18n::GetText(label), bonus);
    };
    addLine("攻击: +", atk);
    addLine("气血: +", hp);
    addLine("防御: +", def);
    return text + GetLanDesc() + "\r\n";
}

// Asks for Ap even under the inner energy label, because `GetPlayerProperty` has converted it by
// then.
std::string EquipModel::GetLanDesc() const {
    if (ap < 1) return "";
    const char* label = DreamPlayerMng::Instance().heroes.GetIsMpFaction() ? "真气: +" : "怒气: +";
    return I18n::GetText(label) + std::to_string(GetPlayerProperty(ePlayerProperty::Ap));
}

}  // namespace selvarn
