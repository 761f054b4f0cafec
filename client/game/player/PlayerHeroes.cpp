/*
 * Keeps a game model for each hero the player owns and works out factions, soul costs and story
 * rewards. Rebuild makes the models from the record's heroes and UpdateHero adds or replaces one,
 * so Rebuild has to run after the record's hero list is exchanged; until then the queries answer
 * from the old models. Souls are counted in the bag and stories read from the record at each call,
 * so they need no rebuild. GetTpls keeps a separate set of models made from table rows.
 */
#include "client/game/player/PlayerHeroes.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/game/GameHeroModel.h"
#include "client/game/player/PlayerBag.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/base/Log.h"

namespace selvarn {

bool HeroFilter::Fits(const GameHeroModel& hero) const {
    // Only the faction test is waived for a ZhongLi hero; `minQuality` still applies.
    const bool isNeutral = withNeutral && hero.GetFaction() == eHeroFaction::ZhongLi;
    return (isNeutral || hero.BelongToFaction(faction)) && hero.GetQuality() >= minQuality;
}

PlayerHeroes::PlayerHeroes(const Shared<JsonPlayerModel>& record, const PlayerBag& bag) : model(record), bag(bag) {}

void PlayerHeroes::Rebuild() {
    dicHeroModel.Clear();
    for (const auto& [id, hero] : model->Heroes) UpdateHero(hero);
}

void PlayerHeroes::UpdateHero(Shared<JsonHeroModel> hero) {
    if (!hero) return;
    // His model would give the id 1, and take that hero's place.
    if (!TplHero::GetTpl(hero->Tid)) return Log::Error("The account has the hero {}, whom the table lacks", hero->Tid);
    // An earlier model is replaced, not updated, so a handle taken from GetHero before this call
    // no longer follows the hero.
    dicHeroModel.Set(hero->Tid, MakeShared<GameHeroModel>(hero));
}

void PlayerHeroes::HeroUpgradeHun(int heroId, int level) {
    if (const auto hero = GetHero(heroId)) hero->UpgradeHun(level);
}

Shared<GameHeroModel> PlayerHeroes::GetHero(int heroId) const { return dicHeroModel.GetOr(heroId); }

bool PlayerHeroes::HaveHero(int heroId) const { return dicHeroModel.Contains(heroId); }

int PlayerHeroes::GetHeroStar(int heroId) const {
    const Shared<GameHeroModel> hero = GetHero(heroId);
    return hero ? hero->GetStar() : 1;
}

int PlayerHeroes::GetHaveHeroCount() const { return dicHeroModel.Count(); }

// This is the live collection, which Rebuild clears, so it must not be iterated across a call to
// Rebuild or UpdateHero.
const PlayerHeroes::ById& PlayerHeroes::GetHeros() const { return dicHeroModel; }

PlayerHeroes::ById PlayerHeroes::GetHeros(const HeroFilter& filter) const {
    ById found;
    for (const auto& [id, hero] : dicHeroModel) {
        if (filter.Fits(*hero)) found.Add(id, hero);
    }
    return found;
}

PlayerHeroes::ById PlayerHeroes::GetHerosUnLess(eHeroFaction faction) const {
    ById found;
    for (const auto& [id, hero] : dicHeroModel) {
        if (!hero->BelongToFaction(faction)) found.Add(id, hero);
    }
    return found;
}

const PlayerHeroes::ById& PlayerHeroes::GetTpls() {
    // The models are made anew only when the table's rows differ from those last used.
    // `collectable` stays the same object, so a reference returned earlier then shows the new set.
    if (rows == TplHero::GetAll()) return collectable;
    rows = TplHero::GetAll();
    collectable.Clear();
    for (const auto& row : rows) {
        if (row->id > TplHero::maxHeroId || collectable.Contains(row->id)) continue;
        collectable.Add(row->id, MakeShared<GameHeroModel>(row));
    }
    return collectable;
}

bool PlayerHeroes::DoesFactionOpened(eHeroFaction faction) const {
    // Tested first, so that the range below, which relies on the order of the enum, has no say on
    // this faction.
    if (faction == eHeroFaction::QiZong) return KApp::HasLaterContent();
    return faction >= eHeroFaction::ZhongLi && faction <= eHeroFaction::YouXia;
}

bool PlayerHeroes::DoesSkinOpened() const { return KApp::HasLaterContent(); }

bool PlayerHeroes::OpenFaction(int heroId) const {
    const Shared<TplHero> row = TplHero::GetTpl(heroId);
    return row && DoesFactionOpened(row->faction);
}

// Growth.

SoulCount PlayerHeroes::GetHeroUpgrade(int heroId) const {
    const int owned = bag.GetGoodNum(heroId + TplHero::HeroItemAdd);
    if (const auto hero = GetHero(heroId)) {
        // From star 3 the cost asked for is that of star 4 alone. At `MaxStar` the value stays
        // there, so the need shown is still that of the last star.
        const int next = std::min(TplHero::MaxStar, hero->GetStar() + 1);
        return {owned, TplUpgradeStar::GetHeroNum(next, next)};
    }
    const Shared<TplHero> row = TplHero::GetTpl(heroId);
    return {owned, TplUpgradeStar::GetHeroNum(1, row ? ToInt(row->quality) : 0)};
}

bool PlayerHeroes::HeroCanUpgrade(int heroId) const {
    const SoulCount souls = GetHeroUpgrade(heroId);
    return souls.owned >= souls.needed;
}

SoulCount PlayerHeroes::GetZhanUpgradeInfo(int heroId) const {
    const Shared<GameHeroModel> hero = GetHero(heroId);
    // A hero who is not owned counts as level 0, so his next level is 1.
    const int nextLevel = std::min(TplZhanHunUpgrade::MaxLevel, (hero ? hero->GetHunLevel() : 0) + 1);
    const Shared<TplZhanHunUpgrade> next = TplZhanHunUpgrade::GetTpl(nextLevel);
    return {bag.GetGoodNum(heroId + TplHero::HeroItemAdd), next ? next->num : 0};
}

int PlayerHeroes::HeroItemIsEnough(int heroId) const {
    const Shared<GameHeroModel> hero = GetHero(heroId);
    if (!hero) return 0;
    return bag.GetGoodNum(heroId + TplHero::HeroItemAdd) -
           TplUpgradeStar::GetSumAbove(hero->GetStar(), &TplUpgradeStar::hero);
}

// Stories.

void PlayerHeroes::UpdateStroy(OrderedMap<int, Shared<JsonStoryModel>> stories) {
    model->StoryInfo = std::move(stories);
}

void PlayerHeroes::FetchStoryStroy(int storyId) {
    if (const auto story = GetStroyModel(storyId)) story->Fetch = 1;
}

Shared<JsonStoryModel> PlayerHeroes::GetStroyModel(int storyId) const { return model->StoryInfo.GetOr(storyId); }

int PlayerHeroes::GetStroyStatus(int storyId) const {
    const Shared<JsonStoryModel> story = GetStroyModel(storyId);
    // A story without a record counts as under way, so it is neither ready for its reward nor
    // fetched.
    return story ? story->GetStatus() : JsonStoryModel::kUnderWay;
}

std::ptrdiff_t PlayerHeroes::CountStories(const TplHero& hero, int status) const {
    return std::ranges::count(hero.story, status, [this](int id) { return GetStroyStatus(id); });
}

bool PlayerHeroes::StroyCanGet(int heroId) const {
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    return hero && HaveHero(heroId) && CountStories(*hero, JsonStoryModel::kRewardReady) > 0;
}

// One unfetched story is enough for false, and so is a hero without stories, while an id without a
// row gives true.
bool PlayerHeroes::HeroOpenAnim(int heroId) const {
    const Shared<TplHero> hero = TplHero::GetTpl(heroId);
    if (!hero) return true;
    return !hero->story.empty() && CountStories(*hero, JsonStoryModel::kFetched) == std::ssize(hero->story);
}

int PlayerHeroes::GetHeroFinshStoryCount() const {
    // HeroOpenAnim does not ask about ownership, so the count runs over the keys of the owned
    // heroes. Those had a row when UpdateHero took them in.
    return static_cast<int>(std::ranges::count_if(dicHeroModel.Keys(), [this](int id) { return HeroOpenAnim(id); }));
}

}  // namespace selvarn
