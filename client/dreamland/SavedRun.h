#pragma once

// A run as the account keeps it: two JSON texts, one of the map and one of the team. A floor's layout and a piece's
// numbers are not in them; both follow from their seeds. Stored runs depend on every key, odd spellings included.

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapItemPos.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/EffectEnums.h"

namespace selvarn {

class CardModel;
class DreamInfo;
class DreamPlayerMng;
class EquipModel;
class MapItemData;

/// One cell of the floor.
class CacheOpInfo : public Object {
public:
    CacheOpInfo();
    /// Shares the cell's opponent.
    explicit CacheOpInfo(const MapItemData& cell);

    MapItemPos pos;
    /// Both `None` for a cell without an event.
    eMapEventType type = eMapEventType::None;
    eMapEventState state = eMapEventState::None;
    int finshCount = 0;
    /// None unless it is a fighting cell.
    Shared<MapBattteInfo> battleInfo;
    bool valid = false;
    bool isDouble = false;
    /// None until its shop has sold something.
    std::optional<ShopStock> dicIds;
    SELVARN_JSON(pos, type, state, finshCount, battleInfo, valid, isDouble, dicIds);
};

/// Which run it is, and the floor that it has reached.
class CacheDreamlandMapData : public Object {
public:
    /// Takes all but the cells.
    void SetMap(const DreamInfo& info);
    void SetOp(std::vector<Shared<CacheOpInfo>> cells);

    int dreamlandId = 0;
    /// 1 along the dreamland's progress, 2 by a treasure map, 3 the daily challenge.
    int dreamlandType = 0;
    int teamIndex = 0;
    /// From 1.
    int floor = 0;
    /// The chosen difficulty, and the factor that follows from it.
    int star = 0;
    float diff = 0;
    std::int64_t seed = 0;
    /// The factor on its stamina.
    int apRatio = 0;
    /// The step of the dreamland's progress that it plays.
    int progress = 0;
    /// Only in runs of their type.
    Shared<JsonMapModel> Map;
    Shared<DailyDreamlandModel> daily;
    /// Every place of the floor's grid.
    std::vector<Shared<CacheOpInfo>> opInfo;
    SELVARN_JSON(dreamlandId, dreamlandType, teamIndex, floor, star, diff, seed, apRatio, progress, Map, daily, opInfo);
};

/// A card of the run.
class CacheMapCard : public Object {
public:
    CacheMapCard();
    explicit CacheMapCard(const CardModel& card);

    /// A new card like the saved one; none when the table no longer has it.
    Shared<CardModel> Restore() const;

    int id = 0;
    int star = 0;
    /// It has been upgraded in this run.
    bool haveLevel = false;
    std::vector<eCardSpecialPower> addEffects;
    SELVARN_JSON(id, star, haveLevel, addEffects);
};

/// A piece of equipment.
class CacheMapEquip : public Object {
public:
    CacheMapEquip();
    explicit CacheMapEquip(const EquipModel& piece);

    /// Its item id.
    int id = 0;
    int suit = 0;
    eEquipPos pos = eEquipPos::None;
    int level = 0;
    std::int64_t seed = 0;
    SELVARN_JSON(id, suit, pos, level, seed);
};

/// A weapon slot.
class CacheMapWeapon : public Object {
public:
    /// 0 for an empty one.
    int id = 0;
    /// What is left of its cooldown.
    int cd = 0;
    SELVARN_JSON(id, cd);
};

/// One hero of the run.
class CacheMapHeroInfo : public Object {
public:
    int id = 0;
    /// What he wears.
    std::vector<Shared<CacheMapEquip>> listEquip;
    /// His own card, if he still has one.
    Shared<CacheMapCard> card;
    /// What is left of his skill's cooldown.
    int skillCd = 0;
    SELVARN_JSON(id, listEquip, card, skillCd);
};

/// A contract: to hand over that card or that piece later in the run.
class MapTaskModel : public Object {
public:
    MapTaskModel();
    MapTaskModel(int cardId, int equipId);

    int cardId = 0;
    int equipId = 0;
    bool isFinsh = false;
    SELVARN_JSON(cardId, equipId, isFinsh);
};

/// A number that is written as {"fakeValue": n}. A plain number is read as well.
struct SavedCounter {
    int value = 0;
};
void ReadJson(const Json& json, SavedCounter& counter);
void WriteJson(Json& json, const SavedCounter& counter);

/// The team's numbers and statistics.
class CachePlayerBase : public Object {
public:
    void OpenDreamlandEvent(eMapEventType type);

    SavedCounter Level, CurExp, Food, Gold;
    /// What the run itself adds to the heroes' and the weapons' values.
    SavedCounter UserHp, UserMp, UserAp, UserAtk, UserDef;
    /// The health that is missing: 0 or less.
    SavedCounter CutHp;
    /// 1 when a change of equipment would have killed the team: its health until the maximum covers the loss again.
    SavedCounter CurHp;
    /// The maximum that the run began with.
    SavedCounter StartHp;
    std::string Name;
    /// How long the altar's blessing lasts, and what it is.
    ePowerArea Area = ePowerArea::None;
    eMapEventEffectType SpeicalEffect = eMapEventEffectType::None;
    /// All that has been gained and spent.
    int GetGold = 0, UseGold = 0, GetFood = 0, UseFood = 0;
    /// How often each card has been played, and each kind of event opened.
    OrderedMap<int, int> UseCards;
    OrderedMap<eMapEventType, int> dicEventCount;
    /// A floor has had the contract's event.
    bool haveHeTong = false;
    /// Only carried along.
    int dreamState = 0;
    /// The gold that was kept from a lost attempt.
    int extraGold = 0;
    SELVARN_JSON(Level, CurExp, Food, Gold, UserHp, UserMp, UserAp, UserAtk, UserDef, CutHp, CurHp, StartHp, Name, Area,
                 SpeicalEffect, GetGold, UseGold, GetFood, UseFood, UseCards, dicEventCount, haveHeTong, dreamState,
                 extraGold);
};

/// The state of the run's team. `DreamPlayerMng` plays on this very object, and explains its switches.
class CacheDreamlandPlayerData : public Object {
public:
    explicit CacheDreamlandPlayerData(std::vector<std::vector<int>> achieve = {});

    /// Throws a `JsonError` for what no run can be built from: a null in place of a record, or a piece without a slot.
    void RequireSound() const;
    /// Copies what the run keeps as models.
    void UpdateHeroes(const DreamPlayerMng& run);

    /// The ids of the deck's cards, then of the heroes' own.
    std::vector<int> GetAllCard() const;
    /// The item ids of the spare pieces, then of the worn ones, as far as the tables know them.
    std::vector<int> GetAllEquip() const;
    std::vector<int> GetHeros() const;
    /// Without the empty slots.
    std::vector<int> GetWeapons() const;
    int GetSeeDreamlandEventCount(eMapEventType type) const;
    /// The stars of the beaten opponents of that kind.
    int GetWinCount(eMapEventType type) const;
    /// A line of the final score: 0 events, 1 enemies, 2 martial heroes, 3 bosses, 4 cards, 5 equipment; else 0.
    int GetEndDreamScore(int index) const;

    /// The account's goal counters when the run began.
    std::vector<std::vector<int>> dreamlandAchieve;
    SavedCounter charInfo1, charInfo2;
    bool seeBonfire = false;
    bool lookAds = false;
    bool buyRuChangJuan = false;
    eFoodType foodType = eFoodType::Meat;
    int foodState = 0;
    int cutFoodNum = 1;
    bool autoChangeEquip = true;
    int extraBuffStack = 0;
    Shared<CachePlayerBase> baseInfo;
    /// In the order of the team.
    std::vector<Shared<CacheMapHeroInfo>> heros;
    std::vector<Shared<CacheMapCard>> cards;
    /// Those that nobody wears.
    std::vector<Shared<CacheMapEquip>> equips;
    std::vector<Shared<CacheMapWeapon>> weapons;
    /// The items and the treasure maps that the run has found.
    OrderedMap<int, Shared<JsonItemModel>> dicItem;
    std::vector<Shared<JsonMapModel>> maps;
    Shared<MapTaskModel> hetongInfo;
    /// Every card that was gained on the way, as it was then.
    std::vector<Shared<CacheMapCard>> extraCards;
    std::vector<Shared<MapBattteInfo>> listWin;
    int nexCardId = 0;
    /// The opened events of each floor.
    std::vector<int> counts;
    /// The places of the stories that each kind of event has been told with, until all have had their turn.
    OrderedMap<eMapEventType, std::vector<int>> toldStories;
    SELVARN_JSON(dreamlandAchieve, charInfo1, charInfo2, seeBonfire, lookAds, buyRuChangJuan, foodType, foodState,
                 cutFoodNum, autoChangeEquip, extraBuffStack, baseInfo, heros, cards, equips, weapons, dicItem, maps,
                 hetongInfo, extraCards, listWin, nexCardId, counts, toldStories);

private:
    /// The spare pieces, then the worn ones.
    std::vector<Shared<CacheMapEquip>> GetPieces() const;
};

}  // namespace selvarn
