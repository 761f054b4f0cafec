/*
 * Turns the plain numbers and ids of `SideSetup` into the start data of a battle. `MakeBattle`
 * dresses the team, then builds a model and a row of figures for each side. It neither begins the
 * battle nor applies `buffs`, which is left to the caller. The team belongs to the global
 * `DreamPlayerMng`, so each call replaces the sets of the one before.
 */
#include "tests/client/battle/support/BattleSetup.h"

#include "client/battle/BattleInitData.h"
#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/dreamland/TplSuit.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {
namespace {

/// From the middle of the screen to a side's front figure, and from there to each further one.
constexpr float kFrontX = 300;
constexpr float kFigureGap = 120;

// Keeps the order of the ids, and makes a separate card for each, also for repeated ones.
CardList MakeCards(const std::vector<int>& ids) {
    CardList cards;
    for (const int id : ids) cards.push_back(MakeShared<CardModel>(id));
    return cards;
}

Shared<BattleActorModel> MakeModel(const SideSetup& side) {
    const auto model = MakeShared<BattleActorModel>("", side.faction, 1);
    // With `hp` 40 and `maxHp` 0 the side has 40 of 40; with `maxHp` 100 it enters wounded, with
    // 40 of 100.
    model->SetHpInfo(side.hp, side.maxHp > 0 ? side.maxHp : side.hp).SetApInfo(side.ap).SetMpInfo(side.mp);
    model->SetAtkInfo(side.atk).SetDefInfo(side.def).SetMaxHandCount(side.draws);
    model->ExtraHp = side.armour;
    if (!side.figures.empty()) model->headIconId = side.figures.front();
    // The deck is empty because the cards below go straight into the hand and the piles that the
    // setup names.
    model->InitCard(std::vector<Shared<CardModel>>());
    model->ListHand = MakeCards(side.hand);
    model->EnqueueCard(eCardPoolType::Pool, MakeCards(side.pool));
    model->EnqueueCard(eCardPoolType::Giveup, MakeCards(side.discard));
    for (const int id : side.skills) model->skills.push_back(MakeShared<SkillModel>(id, 1));
    if (side.npc != 0) model->SetNpc(TplNpc::GetTpl(side.npc));
    return model;
}

BattleInitData::Figures MakeFigures(const std::vector<int>& heroes, float direction) {
    BattleInitData::Figures figures;
    for (const int id : heroes) {
        const Shared<TplHero> hero = TplHero::GetTpl(id);
        const Ref<KSkelPeopleCtr> figure = KSkelMng::Instance().GetPeopleAnimObj(hero, hero->model, KSkelMng::kFighter);
        // `figures.size()` is still the count before this one, so three heroes stand at 300, 420
        // and 540, or at the negatives of these for a `direction` of -1.
        figure->SetPos({direction * (kFrontX + kFigureGap * static_cast<float>(figures.size())), 0}, Space::Self);
        figures.push_back(figure);
    }
    return figures;
}

}  // namespace

// Works on the manager's own list, so an empty `suits` leaves the team without heroes.
void WearSuits(const std::vector<int>& suits) {
    std::vector<Shared<DreamHeroModel>>& team = DreamPlayerMng::Instance().heroes.GetHeroes();
    team.clear();
    for (const int suitId : suits) {
        const Shared<TplSuit> suit = TplSuit::GetTpl(suitId);
        // Each set gets a hero made from the same first row of the table, so the heroes differ
        // only in what they wear.
        team.push_back(MakeShared<DreamHeroModel>(TplHero::GetAll().front()));
        for (const int itemId : TplSuit::GetEquipments(suitId)) {
            const auto piece = MakeShared<EquipModel>();
            // A piece is given just its set and its slot, the latter looked up from the item's id.
            piece->suit = suitId;
            piece->pos = suit->GetSlot(itemId);
            team.back()->DressEquip(piece);
        }
    }
}

Shared<BattleInitData> MakeBattle(const SideSetup& left, const SideSetup& right) {
    // Only the left side's sets are worn; `right.suits` has no effect.
    WearSuits(left.suits);
    const auto data = MakeShared<BattleInitData>();
    data->SetLeftAcotr(MakeModel(left)).SetRightActor(MakeModel(right));
    data->SetLeftAnim(MakeFigures(left.figures, -1)).SetRightAnims(MakeFigures(right.figures, 1));
    return data;
}

}  // namespace selvarn
