#pragma once

#include <vector>

#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class JsonCardModel;
class MapBattteInfo;
class MapTaskModel;

/// What a run's team has met, done and promised.
class PartyHistory {
public:
    explicit PartyHistory(const Shared<CacheDreamlandPlayerData>& record);

    void DefeatNpc(const Shared<MapBattteInfo>& battle);
    /// Tells the server that the account has met this boss, unless it knows.
    void DefeatBoss(int bossId);
    /// Whether it has. Both need no run.
    bool SeedBoss(int npcId) const;
    void RecordPlayCard(const Shared<JsonCardModel>& card);

    void OpenDreamlandEvent(int floor, eMapEventType kind);
    /// How many of the opened events were fights.
    int GetFightingCount() const;
    /// The opened events of each floor.
    std::vector<int> GetMapItemOpenedCount() const;
    /// Draws one of the `count` stories that an event of that kind has, from 0. None comes twice while others are left.
    int DrawStory(eMapEventType kind, int count);

    // The contract, "HeTong".
    void AddTask(const Shared<MapTaskModel>& task);
    Shared<MapTaskModel> GetHeTong() const;
    void FinishHeTong();
    /// Whether a floor of this run has had the contract's event.
    bool ShowedHeTong() const;
    void SetShowHeTong();

    /// Whether this floor's bonfire has been found. Only the tomb needs one: elsewhere, and without a run, true.
    bool GetBonfire() const;
    void OpBonfire(bool seen);
    /// Whether this floor's advert has been watched.
    bool IsLookAds() const;
    void OpIsLookAds(bool taken);
    /// Whether the run has bought a shop's ticket.
    bool BuyRuChangJuan() const;
    void OpRuChangJuan(bool taken);

private:
    const Shared<CacheDreamlandPlayerData>& playerData;
};

}  // namespace selvarn
