// The heroes, teams and stories of `GamePlayerMng`.

#include <algorithm>
#include <tuple>

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

// With `withNeutral`, heroes of `ZhongLi` pass whatever faction is asked for.
bool FitsFaction(const GameHeroModel& hero, eHeroFaction faction, bool withNeutral) {
    return hero.BelongToFaction(faction) || (withNeutral && hero.GetFaction() == eHeroFaction::ZhongLi);
}

/// The companions take the slots from the number of heroes on, even when an empty slot lies before a hero.
void FillWithCompanions(std::vector<int>& heroIds) {
    // For {5, 7, 0} the count is 2, so the first companion goes to position 2, and the next is
    // appended if the team has room.
    auto slot = std::ranges::count_if(heroIds, [](int id) { return id > 0; });
    for (const int companion : JsonTeamModel::huobanId) {
        if (slot >= JsonTeamModel::MaxHeroCount) return;
        // The slot starts at no more than the size and moves by one, so adding a single element is
        // always enough.
        if (slot == std::ssize(heroIds)) heroIds.emplace_back();
        heroIds[slot++] = companion;
    }
}

}  // namespace

// Heroes.

void GamePlayerMng::UpdateHero(Shared<JsonHeroModel> hero) {
    if (!hero) return;
    // His model would give the id 1, and take that hero's place.
    if (!TplHero::GetTpl(hero->Tid)) return Log::Error("The account has the hero {}, whom the table lacks", hero->Tid);
    // Each update makes a new model, so a pointer taken earlier from `GetHero` does not follow it.
    dicHeroModel.Set(hero->Tid, MakeShared<GameHeroModel>(hero));
}

void GamePlayerMng::HeroUpgradeStar(int heroId, int star) {
    const Shared<GameHeroModel> hero = GetHero(heroId);
    if (!hero) return;
    hero->UpdateStar(star);
    // Comes after the hero has his new star, so that the talents are worked out from the new
    // state.
    UpdateTalent();
}

void GamePlayerMng::HeroUpgradeHun(int heroId, int level) {
    if (const auto hero = GetHero(heroId)) hero->UpgradeHun(level);
}

Shared<GameHeroModel> GamePlayerMng::GetHero(int heroId) const { return dicHeroModel.GetOr(heroId); }

bool GamePlayerMng::HaveHero(int heroId) const { return dicHeroModel.Contains(heroId); }

int GamePlayerMng::GetHeroStar(int heroId) const {
    const Shared<GameHeroModel> hero = GetHero(heroId);
    // A hero whom the player lacks counts as having one star here, not zero.
    return hero ? hero->GetStar() : 1;
}

int GamePlayerMng::GetHaveHeroCount() const { return dicHeroModel.Count(); }

const GamePlayerMng::Heroes& GamePlayerMng::GetHeros() const { return dicHeroModel; }

GamePlayerMng::Heroes GamePlayerMng::GetHeros(eHeroFaction faction, eThreeQuationType minQuality,
                                              bool withNeutral) const {
    Heroes found;
    for (const auto& [id, hero] : dicHeroModel) {
        // The quality is a lower bound, and a hero of exactly `minQuality` is kept.
        if (FitsFaction(*hero, faction, withNeutral) && hero->GetQuality() >= minQuality) found.Add(id, hero);
    }
    return found;
}

GamePlayerMng::Heroes GamePlayerMng::GetHerosUnLess(eHeroFaction faction) const {
    Heroes found;
    for (const auto& [id, hero] : dicHeroModel) {
        if (!hero->BelongToFaction(faction)) found.Add(id, hero);
    }
    return found;
}

std::vector<int> GamePlayerMng::GetHaveHeros(eHeroFaction faction) const {
    // Neutral heroes are left out, and no quality is too low.
    return SortHero(GetHeros(faction, eThreeQuationType::Default, false).Keys());
}

std::vector<int> GamePlayerMng::GetAllHeros(eHeroFaction faction, bool withNeutral, const Heroes& heroes,
                                            int& haveCount) const {
    // Starts from 0 whatever the caller passed in, and counts only heroes that pass the filter
    // below.
    haveCount = 0;
    std::vector<int> heroIds;
    for (const auto& [id, hero] : heroes) {
        if (!FitsFaction(*hero, faction, withNeutral) || !DoesFactionOpened(hero->GetFaction())) continue;
        heroIds.push_back(id);
        // `heroes` need not be the player's own, so each id is looked up among those he has.
        if (HaveHero(id)) ++haveCount;
    }
    return SortHero(heroIds);
}

std::vector<int> GamePlayerMng::SortHero(const std::vector<int>& heroIds) const {
    // Ascending, so each key is turned round but for the id, which is the last.
    std::vector<std::tuple<bool, bool, bool, bool, int, int>> ranks;
    for (const int id : heroIds) {
        const Shared<TplHero> row = TplHero::GetTpl(id);
        if (!row) throw Error("cannot sort the hero {}, whom the table lacks", id);
        // False sorts before true, so the negated flags bring owned heroes to the front, then
        // those who can be upgraded, then those for whom the story and information checks hold.
        // The negated background index puts 3 before 2, as -3 is less than -2. The id settles what
        // is left, so the order of different heroes never depends on the input.
        ranks.emplace_back(!HaveHero(id), !TplHero::HeroCanUpgrade(id), !GameHeroRightStoryUICtr::StroyCanGet(id),
                           !GameHeroRightMaiUICtr::HaveInfo(id), -row->GetBgIndex(), id);
    }
    std::ranges::sort(ranks);

    std::vector<int> sorted;
    for (const auto& rank : ranks) sorted.push_back(std::get<5>(rank));
    return sorted;
}

bool GamePlayerMng::DoesFactionOpened(eHeroFaction faction) const {
    // Decided before the range check, so that this faction follows the later content alone.
    if (faction == eHeroFaction::QiZong) return HasLaterContent();
    // Relies on the order of the enumerators: the open factions must lie between these two.
    return faction >= eHeroFaction::ZhongLi && faction <= eHeroFaction::YouXia;
}

bool GamePlayerMng::DoesSkinOpened() const { return HasLaterContent(); }

// Teams.

void GamePlayerMng::UpdateArmyHero(std::vector<Shared<JsonTeamModel>> teams) {
    model->Teams = std::move(teams);
    // The new teams come without this step's companions, so each replacement has to be followed by
    // it.
    CheckArmyInfo();
}

void GamePlayerMng::CheckArmyInfo() {
    for (const auto& team : model->Teams) {
        // A team without a hero in its first slot counts as unused. It gets no companions, and
        // `GetArmyHeroIds` skips it too.
        if (team && !team->HeroIds.empty() && team->HeroIds.front() > 0) FillWithCompanions(team->HeroIds);
    }
}

Shared<JsonTeamModel> GamePlayerMng::GetTeam(int position) const {
    const auto& teams = model->Teams;
    // Goes by the place in the list and throws when there is none, while `GetArmyHeros` goes by
    // the team's own `Index` and returns an empty list.
    if (!HasIndex(teams, position)) {
        throw Error("the account has {} teams, and none at position {}", teams.size(), position);
    }
    return teams[position];
}

std::vector<int> GamePlayerMng::GetArmyHeros(int index) const {
    for (const auto& team : model->Teams) {
        if (team && team->Index == index) return team->HeroIds;
    }
    return {};
}

std::vector<int> GamePlayerMng::GetArmyHeroIds() const {
    std::vector<int> heroIds;
    for (const auto& team : model->Teams) {
        if (!team || team->HeroIds.empty() || team->HeroIds.front() == 0) continue;
        // Copies the slots as they are, so empty later slots come along as 0, and a hero in two
        // teams appears twice.
        std::ranges::copy(team->HeroIds, std::back_inserter(heroIds));
    }
    return heroIds;
}

std::string GamePlayerMng::strWarming() { return I18n::GetText("无法携带重复神兵"); }

// Stories.

void GamePlayerMng::UpdateStroy(OrderedMap<int, Shared<JsonStoryModel>> stories) {
    model->StoryInfo = std::move(stories);
}

void GamePlayerMng::FetchStoryStroy(int storyId) {
    // Marks the account's own record; a story without one is left alone.
    if (const auto story = GetStroyModel(storyId)) story->Fetch = 1;
}

Shared<JsonStoryModel> GamePlayerMng::GetStroyModel(int storyId) const { return model->StoryInfo.GetOr(storyId); }

int GamePlayerMng::GetStroyStatus(int storyId) const {
    const Shared<JsonStoryModel> story = GetStroyModel(storyId);
    // A story that the account has no record of counts as under way.
    return story ? story->GetStatus() : JsonStoryModel::kUnderWay;
}

int GamePlayerMng::GetHeroFinshStoryCount() const {
    // Only the player's own heroes are asked.
    return static_cast<int>(std::ranges::count_if(dicHeroModel.Keys(), GameHeroRightStoryUICtr::HeroOpenAnim));
}

}  // namespace selvarn
