/*
 * Sets up a dream run that needs no server and whose sums can be checked by hand. The constructor
 * fills the game tables with a few small rows and loads an account, and BeginTrio then starts a
 * run from them. The helpers work on the singletons that the game itself uses, so what one helper
 * changes is seen by the next. The saved-run test arms the account before it begins the run and
 * adds pieces and cards after that.
 */
#pragma once

#include <vector>

#include "client/battle/CardModel.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonWeaponModel.h"
#include "tests/client/support/PanelTest.h"
#include "tests/client/support/RunState.h"

namespace selvarn {

/// A run's team without a floor or a server, over a few heroes and pieces of known numbers.
class PartyTest : public PanelTest {
protected:
    using Ids = std::vector<int>;

    // These are the ids of the HeroInfo rows added in the constructor, so both places must change
    // together.
    static constexpr int kSwordsman = 1, kMonk = 2, kButcher = 7, kHermit = 41;
    // Three pairs and two trios, by their set's id and their first piece's.
    static constexpr int kPairA = 2, kHelmetA = 2006, kOrnamentA = 2007;
    static constexpr int kHelmetB = 2011, kOrnamentB = 2012;
    static constexpr int kHelmetC = 2016, kHelmetD = 2021;
    // Set 5 with the shoes' slot must spawn piece 2005, which the saved-run test looks for in the
    // record.
    static constexpr int kTrioA = 5, kClothA = 2003, kGloveA = 2004, kShoesA = 2005;
    static constexpr int kClothB = 2008, kGloveB = 2009;

    PartyTest() : PanelTest(eSceneType::Dream) {
        AddRows(eTplType::HeroInfo, R"([
            {"id": 1, "faction": 3, "quality": 1, "star": 1, "hp": 40, "atk": 1, "ap": 1, "mp": 4, "gold": 20,
             "food": 4, "char1": 1, "char2": 2, "card": 322, "skill": 101},
            {"id": 2, "faction": 1, "quality": 1, "star": 1, "hp": 35, "def": 2, "ap": 1, "mp": 4, "gold": 5,
             "food": 5, "char1": 2, "char2": -1, "card": 120, "skill": 20},
            {"id": 7, "faction": 1, "quality": 1, "star": 1, "hp": 25, "skill": 1},
            {"id": 41, "faction": 4, "quality": 1, "star": 1, "hp": 30, "ap": 1, "mp": 8, "card": 427, "skill": 31}])");
        // A piece gains its slot's one value, and 10 or 11 health.
        SetRows(eTplType::EquipProp, R"([{"id": 1, "hp": 10, "atk": 1, "price": 20}, {"id": 2, "hp": 10, "ap": 1},
            {"id": 3, "hp": 10, "def": 1}, {"id": 4, "hp": 10}, {"id": 5, "hp": 10, "atk": 0.3, "ap": 0.5, "def": 0.8}])");
        SetRows(eTplType::OriginDeck, R"([{"id": 1, "deck": [1, 3]}, {"id": 3, "deck": [17, 1, 3]}])");
        AddRows(eTplType::Weapon, R"([{"id": 1, "hp": 7, "atk": 2, "gold": 10, "food": 1, "value": [9, 8, 7, 6, 5]}])");
        // The one empty team gives Arm a place to write to, since GetTeam throws for a position
        // that the account lacks.
        LoadPlayer(R"({"Name": "少侠", "Teams": [{}], "DreamlandAchieve": [[1, 2]]})");
    }

    static DreamPlayerMng& Team() { return DreamPlayerMng::Instance(); }
    static GamePlayerMng& Account() { return GamePlayerMng::Instance(); }
    static MapEquipGenMng& Smith() { return MapEquipGenMng::Instance(); }
    /// 100 health, 1 attack, 2 defence, 25 gold and 9 food.
    static void BeginTrio(int dreamId = 1) { BeginRun({kSwordsman, kMonk, kButcher}, dreamId); }

    // An id of 0 stands for an empty slot: it adds no weapon to the account but keeps its place in
    // the team's list.
    static void Arm(const Ids& weaponIds) {
        for (const int id : weaponIds) {
            if (id > 0) Account().weapons.SetWeapon(MakeShared<JsonWeaponModel>(id, 1, 10));
        }
        Account().teams.GetTeam(0)->WeaponIds = weaponIds;
    }
    // The id also serves as the seed, so a piece is spawned from the same numbers in each test.
    static void Gain(const Ids& itemIds, bool autoEquip = true) {
        for (const int id : itemIds) Team().equipment.AddEquip(Smith().SpawnEquip(id, id), {.worn = autoEquip});
    }
    static Shared<CardModel> Card(int id) { return CardLoadMng::Instance().SpawnCard(id); }

    // Takes any range of pointers to things with a Tid, and keeps their order and duplicates.
    static Ids IdsOf(const auto& things) {
        Ids ids;
        for (const auto& thing : things) ids.push_back(thing->Tid);
        return ids;
    }
    static Ids WornBy(int index) { return IdsOf(Team().heroes.GetHero(index)->GetEquips()); }
    /// Ends the run, and continues it from its text.
    static void Reload() {
        // The save has to come before End, because Init reads the run back from the account's
        // record.
        Team().SaveDreamlandPlayerJson(/*send=*/false);
        Team().End();
        Team().Init(Account().dreamlands.GetDreamlandPlayer());
    }
};

}  // namespace selvarn
