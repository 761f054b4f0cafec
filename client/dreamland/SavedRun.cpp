/*
 * Converts a running dream into records that can be written as JSON, and answers questions about
 * the team from those records. The constructors and `SetMap` copy from the live models, while
 * `UpdateHeroes` lets each part of the run write itself into the team's record. The id lists and
 * the final score are computed from the records alone. They follow the pointers without checks, so
 * a record that was read from JSON has to pass `RequireSound` first.
 */
#include "client/dreamland/SavedRun.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"

namespace selvarn {
namespace {

constexpr char kCounterKey[] = "fakeValue";

// The order is the meaning of `index` in `GetEndDreamScore`, so a new line belongs at the end.
enum ScoreLine { kEvents, kEnemies, kMartialHeroes, kBosses, kCards, kEquipment };

template <class Record>
void RequireAll(const std::vector<Shared<Record>>& records, std::string_view key) {
    for (const Shared<Record>& record : records) {
        if (!record) throw JsonError(fmt::format("{} holds a null", key));
    }
}

}  // namespace

void ReadJson(const Json& json, SavedCounter& counter) {
    // Both {"fakeValue": 7} and a plain 7 give 7. An object without the key gives 0.
    counter.value = json.IsObject() ? json.GetOr(kCounterKey, 0) : json.As<int>();
}

void WriteJson(Json& json, const SavedCounter& counter) { json = Json::Object({{kCounterKey, counter.value}}); }

CacheOpInfo::CacheOpInfo() = default;

CacheOpInfo::CacheOpInfo(const MapItemData& cell) : pos(cell.Pos), valid(cell.Valid), isDouble(cell.isDouble) {
    const Shared<MapEventData>& event = cell.EventData;
    // Without an event the type and the state stay `None`, and there is no opponent and no stock.
    if (!event) return;
    type = event->Type;
    state = event->State;
    finshCount = event->FinshCount;
    // The pointer is shared, so a later change to the opponent, such as its health, shows in this
    // record too.
    battleInfo = event->BattleInfo;
    dicIds = event->dicIds;
}

void CacheDreamlandMapData::SetMap(const DreamInfo& info) {
    dreamlandId = info.Id;
    dreamlandType = info.Type;
    teamIndex = info.TeamIndex;
    floor = info.CurFloor;
    star = info.Star;
    diff = info.diff;
    seed = info.GetDreamlandSeed();
    apRatio = info.ApRatio;
    progress = info.progress;
    Map = info.Map;
    daily = info.Daily;
}

void CacheDreamlandMapData::SetOp(std::vector<Shared<CacheOpInfo>> cells) { opInfo = std::move(cells); }

CacheMapCard::CacheMapCard() = default;

CacheMapCard::CacheMapCard(const CardModel& card)
    : id(card.Tid), star(card.Star), haveLevel(card.GetHaveLevel()), addEffects(card.GetSpecialPower()) {}

Shared<CardModel> CacheMapCard::Restore() const {
    // An id of 0 or less is never looked up. Callers have to expect none, for such an id as well
    // as for a card that cannot be made.
    const Shared<CardModel> card = id > 0 ? CardLoadMng::Instance().SpawnCard(id) : nullptr;
    if (!card) return nullptr;
    card->SetStar(star);
    card->SetHaveLevel(haveLevel);
    card->OpSpecialPowers(addEffects);
    return card;
}

CacheMapEquip::CacheMapEquip() = default;

CacheMapEquip::CacheMapEquip(const EquipModel& piece)
    : id(piece.Tid), suit(piece.suit), pos(piece.GetPosType()), level(piece.GetLevel()), seed(piece.seed) {}

MapTaskModel::MapTaskModel() = default;

MapTaskModel::MapTaskModel(int cardId, int equipId) : cardId(cardId), equipId(equipId) {}

void CachePlayerBase::OpenDreamlandEvent(eMapEventType type) { ++dicEventCount[type]; }

// A new record has its `baseInfo` from the start, so the counters can be used at once.
CacheDreamlandPlayerData::CacheDreamlandPlayerData(std::vector<std::vector<int>> achieve)
    : dreamlandAchieve(std::move(achieve)), baseInfo(MakeShared<CachePlayerBase>()) {}

void CacheDreamlandPlayerData::RequireSound() const {
    if (!baseInfo) throw JsonError("baseInfo is null");
    // The heroes have to be checked before `GetPieces` runs below, because it reads the equipment
    // of each hero without a check. A hero's own card may be null, and `GetAllCard` allows for
    // that.
    RequireAll(heros, "heros");
    RequireAll(cards, "cards");
    RequireAll(weapons, "weapons");
    RequireAll(dicItem.Values(), "dicItem");
    RequireAll(maps, "maps");
    RequireAll(extraCards, "extraCards");
    RequireAll(listWin, "listWin");
    for (const Shared<CacheMapEquip>& piece : GetPieces()) {
        if (!piece) throw JsonError("a list of pieces holds a null");
        // Comparing by order takes the slots from `Helmet` to `Shoes` as one unbroken range of the
        // enum.
        if (piece->pos < eEquipPos::Helmet || piece->pos > eEquipPos::Shoes) {
            throw JsonError(fmt::format("the piece {} has the slot {}", piece->id, ToInt(piece->pos)));
        }
    }
}

void CacheDreamlandPlayerData::UpdateHeroes(const DreamPlayerMng& run) {
    run.heroes.Save(*this);
    run.deck.Save(*this);
    run.equipment.Save(*this);
    run.weapons.Save(*this);
}

std::vector<int> CacheDreamlandPlayerData::GetAllCard() const {
    std::vector<int> ids;
    for (const auto& card : cards) ids.push_back(card->id);
    // A hero without a card adds a 0, which the next step removes. Deck cards 12 and 15 and two
    // heroes, one with card 20 and one with none, give 12, 15, 20, 0 and then 12, 15, 20.
    for (const auto& hero : heros) ids.push_back(hero->card ? hero->card->id : 0);
    std::erase_if(ids, [](int id) { return id <= 0; });
    return ids;
}

std::vector<int> CacheDreamlandPlayerData::GetAllEquip() const {
    std::vector<int> ids;
    for (const auto& piece : GetPieces()) ids.push_back(MapEquipGenMng::Instance().GetEquip(piece->suit, piece->pos));
    // Pieces that the tables do not know drop out here, so the result can be shorter than the list
    // of pieces and its positions do not match theirs.
    std::erase(ids, MapEquipGenMng::kNoPiece);
    return ids;
}

std::vector<int> CacheDreamlandPlayerData::GetHeros() const {
    std::vector<int> ids;
    for (const auto& hero : heros) ids.push_back(hero->id);
    return ids;
}

std::vector<int> CacheDreamlandPlayerData::GetWeapons() const {
    std::vector<int> ids;
    for (const auto& slot : weapons) {
        if (slot->id > 0) ids.push_back(slot->id);
    }
    return ids;
}

int CacheDreamlandPlayerData::GetSeeDreamlandEventCount(eMapEventType type) const {
    return baseInfo->dicEventCount.GetOr(type);
}

int CacheDreamlandPlayerData::GetWinCount(eMapEventType type) const {
    int stars = 0;
    for (const auto& win : listWin) {
        // The table is only asked for opponents of the wanted kind. One that has no row any more,
        // or no hero behind its row, adds no stars.
        const Shared<TplNpc> npc = win->eventType == type ? TplNpc::GetTpl(win->npcId) : nullptr;
        if (npc && npc->Tpl()) stars += npc->Tpl()->star;
    }
    return stars;
}

int CacheDreamlandPlayerData::GetEndDreamScore(int index) const {
    int sum = 0;
    switch (index) {
        case kEvents:
            // Counts by the numeric value of the kinds, both ends included, so a kind inserted
            // between these two enumerators would score as well. Three opened events give 6
            // points.
            for (int kind = ToInt(eMapEventType::TreasureBox); kind <= ToInt(eMapEventType::MysteryMan); ++kind) {
                sum += GetSeeDreamlandEventCount(static_cast<eMapEventType>(kind));
            }
            return 2 * sum;
        case kEnemies:
            return GetWinCount(eMapEventType::Fighting);
        case kMartialHeroes:
            // Both kinds of martial hero share this line: 3 stars from one and 4 from the other
            // give 14.
            return 2 * (GetWinCount(eMapEventType::MainHero) + GetWinCount(eMapEventType::RangeHero));
        case kBosses:
            return 5 * GetWinCount(eMapEventType::Boss);
        case kCards:
            for (const auto& card : extraCards) sum += card->star;
            return 2 * sum;
        case kEquipment:
            for (const auto& piece : GetPieces()) sum += piece->level;
            return 2 * sum;
        default:
            return 0;
    }
}

std::vector<Shared<CacheMapEquip>> CacheDreamlandPlayerData::GetPieces() const {
    // The list is a copy but the pieces in it are shared, so adding to it leaves `equips` alone
    // while changing a piece would change the record.
    std::vector<Shared<CacheMapEquip>> pieces = equips;
    for (const auto& hero : heros) pieces.insert(pieces.end(), hero->listEquip.begin(), hero->listEquip.end());
    return pieces;
}

}  // namespace selvarn
