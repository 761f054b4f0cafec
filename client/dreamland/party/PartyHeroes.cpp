/*
 * Keeps a run's team as an ordered list whose first hero sets the faction, and with it which card
 * each hero is asked for. Restore rebuilds the list from the saved record by way of OpDreamHero,
 * and Save writes it back whole. The two character values live in the run's record instead, so
 * they read 0 while there is no run.
 */
#include "client/dreamland/party/PartyHeroes.h"

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

/// A condition is the least and the most that fit; an empty one always holds.
bool Meets(int value, const std::vector<int>& condition) {
    // Both ends count: {2, 5} holds for 2 and for 5 but not for 6. A single number such as {3} is
    // front and back at once, so only 3 fits.
    return condition.empty() || (condition.front() <= value && value <= condition.back());
}

}  // namespace

PartyHeroes::PartyHeroes(const Shared<CacheDreamlandPlayerData>& record) : playerData(record) {}

void PartyHeroes::Clear() { listHero.clear(); }

// Appends, so the list must be empty beforehand or heroes come twice. When a hero is dropped those
// after him move up, and if he was the first, the next one sets the faction.
void PartyHeroes::Restore(const CacheDreamlandPlayerData& saved) {
    for (const Shared<CacheMapHeroInfo>& info : saved.heros) {
        const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(info->id);
        if (!owned) continue;
        const auto hero = MakeShared<DreamHeroModel>(owned);
        hero->SetDreamJsonInfo(*info);
        OpDreamHero(hero);
    }
}

void PartyHeroes::Save(CacheDreamlandPlayerData& record) const {
    record.heros.clear();
    for (const auto& hero : listHero) record.heros.push_back(hero->GetDreamJsonInfo());
}

Shared<DreamHeroModel> PartyHeroes::GetHero(int index) const {
    return index >= 0 && index < GetHeroLength() ? listHero[index] : nullptr;
}

std::vector<Shared<DreamHeroModel>>& PartyHeroes::GetHeroes() { return listHero; }

const std::vector<Shared<DreamHeroModel>>& PartyHeroes::GetHeroes() const { return listHero; }

int PartyHeroes::GetHeroLength() const { return static_cast<int>(listHero.size()); }

std::vector<int> PartyHeroes::GetHeroIds() const {
    std::vector<int> ids;
    for (const auto& hero : listHero) ids.push_back(hero->GetId());
    return ids;
}

// Should an id occur twice, the later hero wins.
Shared<DreamHeroModel> PartyHeroes::GetHeroById(int heroId) const {
    Shared<DreamHeroModel> last;
    for (const auto& hero : listHero) {
        if (hero->GetId() == heroId) last = hero;
    }
    return last;
}

bool PartyHeroes::HaveHeroById(int heroId) const { return bool(GetHeroById(heroId)); }

void PartyHeroes::OpDreamHero(const Shared<DreamHeroModel>& hero) {
    if (!hero) return;
    listHero.push_back(hero);
    KGuideManager& guide = KGuideManager::Instance();
    // He must be in the list by now: the first hero decides the faction, which would still be None
    // without him, and so which card he is asked for.
    const Shared<CardModel> card = hero->GetCard(GetIsMpFaction());
    if (card && guide.GetCurProgress() != GuideStage::kFirstRun) guide.GetCard(card->Tid);
}

eHeroFaction PartyHeroes::GetHeroFac() const {
    return listHero.empty() ? eHeroFaction::None : listHero.front()->GetTplHero()->faction;
}

bool PartyHeroes::GetIsMpFaction() const { return GetHeroFac() == eHeroFaction::QiZong; }

bool PartyHeroes::IsMp(const std::vector<int>& heroIds) {
    // Goes by the first id and the hero table alone, so it needs no team. An empty list or an id
    // without a row gives false.
    const Shared<TplHero> mainHero = heroIds.empty() ? nullptr : TplHero::GetTpl(heroIds.front());
    return mainHero && mainHero->faction == eHeroFaction::QiZong;
}

std::vector<Shared<SkillModel>> PartyHeroes::GetSkills() const {
    std::vector<Shared<SkillModel>> skills;
    for (const auto& hero : listHero) skills.push_back(hero->GetSkill());
    return skills;
}

void PartyHeroes::CutSkillCutCd(int battles) {
    for (const auto& skill : GetSkills()) skill->CutCurCd(battles);
}

void PartyHeroes::ChangeCharacter(int which, int value, eChange how) {
    if (!playerData || (which != 1 && which != 2)) return;
    int& character = (which == 1 ? playerData->charInfo1 : playerData->charInfo2).value;
    // Any `how` but Set adds, and nothing bounds the result: 3 changed by -5 gives -2.
    character = how == eChange::Set ? value : character + value;
}

int PartyHeroes::GetChar1() const { return playerData ? playerData->charInfo1.value : 0; }

int PartyHeroes::GetChar2() const { return playerData ? playerData->charInfo2.value : 0; }

bool PartyHeroes::CharSuit(int eventId) const {
    const Shared<TplMapEvent> event = TplMapEvent::GetTpl(eventId);
    // Without a run both values count as 0 and are still tested.
    return event && Meets(GetChar1(), event->charCondition1) && Meets(GetChar2(), event->charCondition2);
}

}  // namespace selvarn
