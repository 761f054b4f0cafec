/*
 * Joins a hero's record with his table row and derives his attributes, skill, talent, card and
 * open meridian points from the two. Both ways of building a model end in the Init that takes a
 * row, which sums the meridian bonuses into one map; the attributes, the skill's level and the
 * card's star all draw on that map. Opening a point in the record therefore changes nothing but
 * the point's own state until UpdateMeridianExtraInfo runs again. Most getters fall back to a
 * default when the row or the record is absent.
 */
#include "client/game/GameHeroModel.h"

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/MeridianRows.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {
namespace {

constexpr std::array kMeridianLines = {eHeroMaiType::Ren, eHeroMaiType::Du, eHeroMaiType::Lase};

/// What a meridian point raises, by its kind from 1.
constexpr std::array kMeridianBonuses = {ePlayerProperty::Hp,   ePlayerProperty::CardLevel,  ePlayerProperty::Gold,
                                         ePlayerProperty::Food, ePlayerProperty::SkillLevel, ePlayerProperty::Atk,
                                         ePlayerProperty::Def,  ePlayerProperty::Ap};

// GetInfoDesc writes its lines in this order, attack first and food last.
constexpr std::pair<ePlayerProperty, std::string_view> kInfoLabels[] = {
    {ePlayerProperty::Atk, "攻击+"}, {ePlayerProperty::Hp, "气血+"},   {ePlayerProperty::Mp, "真气+"},
    {ePlayerProperty::Ap, "怒气+"},  {ePlayerProperty::Gold, "铜钱+"}, {ePlayerProperty::Def, "防御+"},
    {ePlayerProperty::Food, "食物+"}};

int BonusOf(const TplHeroSkin& skin, ePlayerProperty property) {
    switch (property) {
        case ePlayerProperty::Hp:
            return skin.hp;
        case ePlayerProperty::Ap:
            return skin.ap;
        case ePlayerProperty::Atk:
            return skin.atk;
        case ePlayerProperty::Def:
            return skin.def;
        default:
            return 0;
    }
}

}  // namespace

GameHeroModel::GameHeroModel() = default;

GameHeroModel::GameHeroModel(Shared<TplHero> row) {
    // Runs while there is no record yet, so every meridian point reads as closed and the model
    // starts without meridian bonuses.
    Init(row);
    if (row) jsonModel = MakeShared<JsonHeroModel>(*row);
}

GameHeroModel::GameHeroModel(Shared<JsonHeroModel> record) { Init(std::move(record)); }

void GameHeroModel::Init(Shared<JsonHeroModel> record) {
    // The record must be in place before the row's Init, which reads the open points from it. It
    // may not be null.
    jsonModel = std::move(record);
    Init(TplHero::GetTpl(jsonModel->Tid));
}

void GameHeroModel::Init(Shared<TplHero> row) {
    if (!row) return;
    tplModel = std::move(row);
    listStory.clear();
    // Needs the row, whose id and faction decide the bonuses, and must precede the skill, whose
    // level is one of them.
    UpdateMeridianExtraInfo();
    skill = MakeShared<SkillModel>(tplModel->skill, GetExtraInfo(ePlayerProperty::SkillLevel));
    talent = TplTalent::GetTpl(GetTalentId());
}

Shared<Sprite> GameHeroModel::GetIcon() const { return tplModel ? tplModel->GetIcon() : nullptr; }

std::string GameHeroModel::GetGoodName() const { return tplModel ? tplModel->GetGoodName() : ""; }

std::string GameHeroModel::GetGoodNum() const { return tplModel ? tplModel->GetGoodNum() : ""; }

int GameHeroModel::GetBgIndex() const { return tplModel ? tplModel->GetBgIndex() : ToInt(eFiveQuationType::Blue); }

// Who he is.

Shared<TplHero> GameHeroModel::GetTplHero() const { return tplModel; }

Shared<JsonHeroModel> GameHeroModel::GetJosnModel() const { return jsonModel; }

int GameHeroModel::GetId() const { return tplModel ? tplModel->id : 1; }

std::string GameHeroModel::GetName() const { return tplModel ? tplModel->GetName() : ""; }

std::string GameHeroModel::GetDesc() const { return tplModel ? tplModel->desc : ""; }

std::string GameHeroModel::GetSource() const { return tplModel ? tplModel->source : ""; }

eThreeQuationType GameHeroModel::GetQuality() const { return tplModel ? tplModel->quality : eThreeQuationType::Blue; }

eHeroFaction GameHeroModel::GetFaction() const { return tplModel ? tplModel->GetFaction() : eHeroFaction::None; }

bool GameHeroModel::BelongToFaction(eHeroFaction faction) const { return tplModel && tplModel->BelongtoFac(faction); }

bool GameHeroModel::SameFaction(const Shared<GameHeroModel>& other) const {
    // The other hero is asked about this one's faction, not the reverse. He may not be null, and
    // without a row he belongs to none.
    return other->BelongToFaction(GetFaction());
}

Shared<Sprite> GameHeroModel::GetHeroIcon(eHeroIconType type) const {
    return tplModel ? tplModel->GetHeroIcon(type) : nullptr;
}

Shared<Sprite> GameHeroModel::GetHeroMaskBg() const { return tplModel ? tplModel->GetHeroMaskBg() : nullptr; }

// Star and war soul.

int GameHeroModel::GetStar() const {
    if (jsonModel) return jsonModel->Star;
    return tplModel ? tplModel->star : 1;
}

void GameHeroModel::UpdateStar(int star) {
    if (jsonModel) jsonModel->Star = star;
}

int GameHeroModel::GetHunLevel() const { return jsonModel ? jsonModel->ZhanHunLevel : 1; }

void GameHeroModel::UpgradeHun(int level) {
    if (jsonModel) jsonModel->ZhanHunLevel = level;
}

int GameHeroModel::GetRobotLevel() const {
    // The table gives the levels above the first, so 0 means level 1 and 2 means level 3.
    return TplZhanHunUpgrade::GetInfo(ePlayerProperty::SkillLevel, GetHunLevel()) + 1;
}

// Attributes.

int GameHeroModel::GetPlayerProperty(ePlayerProperty property, bool withHun) const {
    int value = tplModel ? tplModel->GetPlayerProperty(property) : 0;
    value += GetExtraInfo(property) + TplStarProps::GetProp(property, GetStar()) + GetSkinProperty(property);
    // The war soul's value is the share on top of 1. A row's 20 with 3 from meridians, 2 from the
    // star and 5 from skins makes 30, and a war soul value of 1 doubles that to 60. What
    // GetAddInfo gives is added afterwards and is not multiplied.
    if (withHun) value *= 1 + TplZhanHunUpgrade::GetInfo(property, GetHunLevel());
    return value + GetAddInfo(property);
}

int GameHeroModel::GetAddInfo(ePlayerProperty) const { return 0; }

std::string GameHeroModel::GetInfoDesc() const {
    std::string text;
    for (const auto& [property, label] : kInfoLabels) {
        // Shown without the war soul's factor. Properties at 0 or below get no line.
        const int value = GetPlayerProperty(property, false);
        if (value > 0) text += fmt::format("{}{}\r\n", I18n::GetText(label), value);
    }
    return text;
}

// Talent, skill and card.

int GameHeroModel::GetTalentId() const { return tplModel ? tplModel->talent : 1; }

Shared<TplTalent> GameHeroModel::GetTalent() const { return talent; }

// With a quality whose number is 3, star 3 gives level 1 and star 5 gives level 3.
int GameHeroModel::GetTalentLevel() const { return tplModel ? GetStar() - ToInt(tplModel->quality) + 1 : 1; }

float GameHeroModel::GetTalentNum(bool first) const { return talent ? talent->GetNowNum(GetTalentLevel(), first) : 0; }

Shared<SkillModel> GameHeroModel::GetSkill() {
    // Set on every call, so that bonuses summed again since the last one take effect. Without a
    // bonus the level is 1.
    if (skill) skill->SetLevel(GetExtraInfo(ePlayerProperty::SkillLevel) + 1);
    return skill;
}

Shared<CardModel> GameHeroModel::GetCard(bool isMp) {
    // The card is kept once it has been made, so isMp has no effect on later calls. Its star is
    // still set each time, from the current meridian bonuses.
    if (!gameCard && tplModel) gameCard = CardLoadMng::Instance().SpawnCard(tplModel->GetCard(isMp));
    if (gameCard) gameCard->SetStar(GetCardStar());
    return gameCard;
}

int GameHeroModel::GetCardStar() const { return GetExtraInfo(ePlayerProperty::CardLevel) + 1; }

// Meridians.

int GameHeroModel::MeridianBit(eHeroMaiType line, int index) {
    // The lines lie one after the other in a single number. If a line had 5 points, Ren would take
    // bits 0 to 4, Du bits 5 to 9 and the final point bit 10, whatever index is passed for it.
    switch (line) {
        case eHeroMaiType::Ren:
            return index;
        case eHeroMaiType::Du:
            return kPointsPerMeridian + index;
        case eHeroMaiType::Lase:
            return 2 * kPointsPerMeridian;
        default:
            return 0;
    }
}

bool GameHeroModel::GetMaiState(eHeroMaiType line, int index) const {
    const int bit = MeridianBit(line, index);
    // The range is checked before the shift, since shifting by a negative count is undefined.
    // Without a record every point is closed.
    return jsonModel && bit >= 0 && bit <= MeridianBit(eHeroMaiType::Lase, 0) && (jsonModel->Meridian >> bit & 1) != 0;
}

// With points 0 to 2 of a line open, only 3 qualifies among the later ones: 2 is open already, and
// 4 still waits for 3. The final point looks just at the last point of both lines.
bool GameHeroModel::MaiCanOpen(eHeroMaiType line, int index) const {
    if (line == eHeroMaiType::Lase) {
        const int last = kPointsPerMeridian - 1;
        return GetMaiState(eHeroMaiType::Ren, last) && GetMaiState(eHeroMaiType::Du, last);
    }
    return index == 0 || (GetMaiState(line, index - 1) && !GetMaiState(line, index));
}

std::vector<int> GameHeroModel::GetMaiProp(eHeroMaiType line, int index) const {
    return TplHero::GetMaiProp(GetId(), line, index);
}

// Counts every open point, even one behind a closed point, whose bonus is not counted.
int GameHeroModel::GetOpenedMeridianNum() const {
    int count = 0;
    for (const eHeroMaiType line : kMeridianLines) {
        for (int index = 0; index < TplMeridianProps::MaxLength(line); ++index) count += GetMaiState(line, index);
    }
    return count;
}

int GameHeroModel::GetExtraInfo(ePlayerProperty property) const { return dicExtraInfo.GetOr(property); }

void GameHeroModel::UpdateMeridianExtraInfo() {
    // The bonuses are added up below, so without clearing them a second run would double them.
    dicExtraInfo.Clear();
    for (const eHeroMaiType line : kMeridianLines) UpdateMeridianExtraInfo(line);
}

void GameHeroModel::UpdateMeridianExtraInfo(eHeroMaiType line) {
    for (int index = 0; index < TplMeridianProps::MaxLength(line) && GetMaiState(line, index); ++index) {
        const std::vector<int> bonus = GetMaiProp(line, index);
        // Kinds count from 1, so 1 is health and 8 is rage. An incomplete or unknown entry is
        // skipped without ending the line, and the points after it still count.
        if (bonus.size() < 2 || bonus[0] < 1 || bonus[0] > std::ssize(kMeridianBonuses)) continue;
        const ePlayerProperty property = kMeridianBonuses[bonus[0] - 1];
        // Heroes of this faction get inner energy in place of rage, at MpIsApPower for each point:
        // if that were 10, a bonus of 2 would give 20.
        if (property == ePlayerProperty::Ap && GetFaction() == eHeroFaction::QiZong) {
            OpenExtraInfo(ePlayerProperty::Mp, bonus[1] * TplHero::MpIsApPower);
        } else {
            OpenExtraInfo(property, bonus[1]);
        }
    }
}

void GameHeroModel::OpenExtraInfo(ePlayerProperty property, int value) { dicExtraInfo[property] += value; }

// Skins.

std::vector<int> GameHeroModel::GetSkins() const {
    std::vector<int> skinIds;
    // Walks the whole skin table on each call, and GetPlayerProperty comes through here for every
    // property it is asked for.
    for (const auto& skin : TplHeroSkin::GetAll()) {
        if (skin->heroId == GetId() && GamePlayerMng::Instance().bag.HaveGood(skin->itemId))
            skinIds.push_back(skin->itemId);
    }
    return skinIds;
}

int GameHeroModel::GetSkinProperty(ePlayerProperty property) const {
    int bonus = 0;
    for (const int skinId : GetSkins()) bonus += BonusOf(*TplHeroSkin::GetTpl(skinId), property);
    return bonus;
}

int GameHeroModel::GetSkin() const { return jsonModel ? jsonModel->CurrentSkin : 0; }

void GameHeroModel::SetSkin(int skinId) {
    if (jsonModel) jsonModel->CurrentSkin = skinId;
}

// Stories.

void GameHeroModel::SetStroy(Shared<TplStory> story) { listStory.push_back(std::move(story)); }

// Adds to what is there, so setting the same stories twice lists them twice. Init empties the
// list.
void GameHeroModel::SetStroy(const std::vector<Shared<TplStory>>& stories) {
    listStory.insert(listStory.end(), stories.begin(), stories.end());
}

const std::vector<Shared<TplStory>>& GameHeroModel::GetStroys() const { return listStory; }

}  // namespace selvarn
