#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/dreamland/party/PartyBag.h"
#include "client/dreamland/party/PartyDeck.h"
#include "client/dreamland/party/PartyEffects.h"
#include "client/dreamland/party/PartyEquipment.h"
#include "client/dreamland/party/PartyHeroes.h"
#include "client/dreamland/party/PartyHistory.h"
#include "client/dreamland/party/PartyNumbers.h"
#include "client/dreamland/party/PartySupplies.h"
#include "client/dreamland/party/PartyWeapons.h"

namespace selvarn {

class DreamInfo;
class GameHeroModel;
class Json;

/// The hero team while a dreamland run is in progress. It begins, saves and ends the team, and does what concerns
/// several of its topics, which are its members. What it counts stands in the saved record itself, so that saving is
/// only writing that out. Nothing here shows a change: `DreamMapMng` does.
///
/// Without a run, the queries of all topics answer 0, false or none, and writers do nothing, unless they say otherwise.
class DreamPlayerMng : public Singleton<DreamPlayerMng> {
public:
    /// The cards that the player's side draws for each new hand.
    static constexpr int maxHandCount = 5;
    /// The most of either energy that a side can hold in a battle.
    static constexpr int LanMaxValue = 999999;

    PartyHeroes heroes{playerData};
    PartyWeapons weapons{playerData};
    PartyNumbers numbers{playerData, heroes, weapons};
    PartySupplies supplies{playerData, numbers};
    PartyDeck deck{playerData, heroes, weapons};
    PartyEquipment equipment{playerData, heroes, numbers};
    PartyBag bag{playerData, equipment};
    PartyHistory history{playerData};
    PartyEffects effects{playerData};

    // ---- Beginning, saving and ending ----

    /// Empties the team, the deck, the bag and the weapon slots.
    void Init();
    /// A new run of those of the heroes whom the player owns. `DreamMapMng::Info` must be set, for its affixes.
    void Init(const std::string& name, const std::vector<int>& heroIds, const Shared<DreamInfo>& info);
    /// Continues a saved run, whose record becomes the live one. A record without heroes leaves the team empty.
    /// A team that was saved dead is revived, or ends the run.
    void Init(const Shared<CacheDreamlandPlayerData>& data);
    /// Takes over the server's copy after a reconnection, but keeps the cooldowns of the old state.
    void RefreshPlayerRes(const Shared<CacheDreamlandPlayerData>& old, const Shared<CacheDreamlandPlayerData>& fresh);
    /// Whether the server has confirmed every save, and that record of its is the last of them.
    bool HasSaved(const Shared<CacheDreamlandPlayerData>& record) const;
    /// In place of `RefreshPlayerRes`: goes on as it is with the account's new record, and repeats a save that is lost.
    void KeepAfterReconnection();
    /// Resets what lasts for one floor.
    void EnterDream(int dreamId);
    void End();

    /// Writes the record into the account, and with `send` to the server as well.
    void SaveDreamlandPlayerJson(bool send = true);
    void CallBackSavePlayerData(const Json& reply);
    /// Throws without a run.
    std::string GetPlayerDataJson();
    /// The live record, brought up to date.
    Shared<CacheDreamlandPlayerData> GetPlayData();

    // ---- What concerns several topics ----

    /// The player's.
    std::string GetName() const;
    /// He joins, with his gold, food and character. Gives the account's hero; none for one who is not owned.
    Shared<GameHeroModel> AddHero(int heroId);
    /// False only when there is too little food or gold. `Hp` is the maximum. It raises no event.
    bool ChangeProperty(ePlayerProperty property, int change);
    /// Lowers the cooldowns of the heroes' skills and of the weapons by one battle.
    void EnterBattle();
    /// Saves the run with no health left.
    void SetDead();
    /// Without health left, spends a reviving charm or else ends the run.
    void CheckDead();

private:
    friend Singleton;
    DreamPlayerMng();

    void TakeTeamWeapons(int teamIndex);
    void DealStartingDeck(const std::vector<int>& heroIds);
    /// What a new attempt keeps from a lost one.
    void ExtraSave(const DreamInfo& info);
    /// What the run's affixes do once, at its start.
    void ExtraMapDeal(std::int64_t seed);

    /// None without a run. The topics read and write it as well.
    Shared<CacheDreamlandPlayerData> playerData;
    /// The record as it was loaded or last sent, and how many sendings the server has not answered yet.
    std::string savedText;
    int unconfirmedSaves = 0;
};

}  // namespace selvarn
