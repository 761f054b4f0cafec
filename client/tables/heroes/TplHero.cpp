/*
 * Answers questions about a hero's row: names, starting values, card, growth, pictures and
 * animation assets. Most getters read a column or derive a name from one. The story rows are
 * looked up on first use and kept in the hero, while meridian points are fetched from their tables
 * at each call. What a point raises is found straight by hero id, but what it costs goes through
 * the hero's row first. The goods methods reuse the hero's own name, icon and quality.
 */
#include "client/tables/heroes/TplHero.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/MeridianRows.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// What the first and the second partner bring to a team that pays with inner energy.
constexpr int kPartnerMpCards[] = {401, 402};

}  // namespace

SELVARN_TABLE(TplHero);

std::string TplHero::GetTplName() const { return "hero"; }

const std::string& TplHero::GetName() const { return alias.empty() ? name : alias; }

eThreeQuationType TplHero::GetQuality() const { return quality; }

int TplHero::GetStar() const { return star; }

eHeroFaction TplHero::GetFaction() const { return faction; }

bool TplHero::BelongtoFac(eHeroFaction filter) const { return filter == eHeroFaction::All || filter == faction; }

int TplHero::GetCard(bool isMp) const {
    // The card changes only if the team pays with inner energy and this hero is a partner. The
    // first id in huobanId then brings 401, any other partner 402.
    if (!isMp || !Contains(JsonTeamModel::huobanId, id)) return card;
    return kPartnerMpCards[id == JsonTeamModel::huobanId[0] ? 0 : 1];
}

int TplHero::GetPlayerProperty(ePlayerProperty property) const {
    switch (property) {
        case ePlayerProperty::Hp:
            return hp;
        case ePlayerProperty::Ap:
            return ap;
        case ePlayerProperty::Atk:
            return atk;
        case ePlayerProperty::Def:
            return def;
        case ePlayerProperty::Food:
            return food;
        case ePlayerProperty::Gold:
            return gold;
        case ePlayerProperty::Mp:
            return mp;
        default:
            return 0;
    }
}

const std::vector<Shared<TplStory>>& TplHero::GetStroys() {
    // The optional tells "not looked up yet" from "looked up and empty", so a hero without stories
    // is not searched again and a missing id is logged only once.
    if (storys) return *storys;
    std::vector<Shared<TplStory>> rows;
    for (const int storyId : story) {
        if (const auto row = TplStory::GetTpl(storyId)) {
            rows.push_back(row);
        } else {
            Log::Error("tpl_hero row {}: there is no story {}", id, storyId);
        }
    }
    // Stored only when complete. The caller gets a reference into this row, so it must not outlive
    // the row.
    return storys.emplace(std::move(rows));
}

bool TplHero::SkillSpecial1() const { return Contains(skillSpecial1, id); }

bool TplHero::SkillSpecial2() const { return Contains(skillSpecial2, id); }

bool TplHero::GetSkillSpecial1(const Shared<TplHero>& row) { return row && row->SkillSpecial1(); }

bool TplHero::GetSkillSpecial2(const Shared<TplHero>& row) { return row && row->SkillSpecial2(); }

std::vector<int> TplHero::GetMaiProp(int heroId, eHeroMaiType type, int index) {
    const auto row = TplMeridianProps::GetTpl(heroId);
    // A missing row and a point without an entry both end as an empty list.
    return row ? row->GetPoint(type, index).value_or(std::vector<int>()) : std::vector<int>();
}

std::optional<std::vector<std::vector<int>>> TplHero::GetMeridianConsume(int heroId, eHeroMaiType type, int index) {
    const auto hero = GetTpl(heroId);
    // The cost row is named by the hero's row, so an unknown hero ends here with no row, and the
    // result is none.
    const auto row = hero ? TplMeridianConsume::GetTpl(hero->merConsume) : nullptr;
    return row ? row->GetPoint(type, index) : std::nullopt;
}

Shared<Sprite> TplHero::GetHeroIcon(eHeroIconType iconType) const { return SpriteGetTool::GetHeroIcon(id, iconType); }

Shared<Sprite> TplHero::GetHeroMaskBg() const { return SpriteGetTool::GetStarMaskBgSpr(GetBgIndex()); }

Shared<Sprite> TplHero::GetRobotIcon() const { return GetSkillIdIcon(robotSkill); }

Shared<Sprite> TplHero::GetSkillIdIcon(int skillId) {
    return KLoad::LoadSprite(eABType::RobotAndGameSpriteSkill, std::to_string(skillId));
}

Shared<Sprite> TplHero::GetIcon() const { return GetHeroIcon(eHeroIconType::Fang); }

std::string TplHero::GetGoodName() const { return GetName(); }

std::string TplHero::GetGoodNum() const { return ""; }

// GetHeroMaskBg picks its sprite by this number too, so a change here moves both the background
// and the mark on the souls.
int TplHero::GetBgIndex() const { return ToInt(quality) + kFiveQuationAdd; }

std::string TplHero::GetABName() const { return "heros/" + model; }

std::string TplHero::GetSkillAudio() const { return skillEffect.empty() ? "1_01" : skillEffect; }

std::string TplHero::GetSkelName(const std::string& modelName) { return modelName; }

std::string TplHero::GetAsset1Name(const std::string& modelName) { return GetSkelName(modelName) + KTool::skelNameAdd; }

std::string TplHero::GetAsset2Name(const std::string&) { return "effect_SkeletonData"; }

std::string TplHero::GetOtherAnim(const std::string& modelName) {
    // The test is on the model's name, not on the hero, so a skin with another model name gets no
    // second skeleton from these two cases.
    if (modelName == "dushi") return "hama_SkeletonData";
    return modelName == "qinshi" ? "sisheng1_SkeletonData" : "";
}

}  // namespace selvarn
