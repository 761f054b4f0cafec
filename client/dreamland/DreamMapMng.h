#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"
#include "client/dreamland/floor/MapItemData.h"
#include "engine/base/Math.h"

namespace selvarn {

class BattleActorModel;
class BattleInitData;
class CacheDreamlandMapData;
class CardModel;
class CardUICtr;
class DreamHeroModel;
class DreamInfo;
class DreamlandUICtr;
class EquipModel;
class GoodUICtr;
class IconMoveInfoItem;
class IDreamData;
class JosnDreamlandReward;
class Json;
class JsonCardModel;
class JsonItemModel;
class JsonMapModel;
class JsonPlayerModel;
class KSkelNormalCtr;
class KSkelPeopleCtr;
class MapCommonUICtr;
class MapGenTool;
class MapItemUICtr;
class MapSelectUICtr;
class TplHero;
class TplMapAffix;
enum class ePlayerProperty;
enum class eTplType;

/// The Dream scene: one dreamland run, from its request to its end screen. It owns the run's identity, its floor and
/// the team's figures; the team's numbers and possessions are `DreamPlayerMng`'s. See docs/dreamland.md.
///
/// Every floor that arrives rebuilds `Info`, the cells and the team from their saved texts: keep none of them.
class DreamMapMng : public MonoSingleton<DreamMapMng>, public ISceneCtr {
public:
    // ---- Entering and leaving: DreamMapMng.cpp ----

    /// Once in the application's life, before the first run.
    void Init();
    /// An `IDreamData` starts a new run; anything else continues the account's saved one.
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;
    /// The factor of difficulty of a run.
    static float GetDreamlandStar(int dreamId, int star);
    /// For tests: ordinary runs get this seed and then those after it, in place of the time.
    void SetNextSeed(std::int64_t seed);
    /// Builds the run and sends it to the server, whose first floor then opens the map.
    void HopeEnterDream(const Shared<IDreamData>& data);
    void CallBackInitDreamlandFloor(const Json& reply);
    /// Opens that floor with the account's saved team. If either cannot be read, goes back to the menu.
    void RealEnterDream(const Shared<CacheDreamlandMapData>& map);
    /// Generates the record's floor, and lays its cells over that.
    void LoadMapData(const Shared<CacheDreamlandMapData>& map);
    /// Shows the map over the stage, and drops every other panel.
    void EnterMapSelect();
    void ClearInfo();
    /// Makes every open view redraw the run's numbers.
    void EnterDreamUpdateInfo();
    /// The server has changed the stamina by that much. The next floor that opens tells of a loss.
    void SetChangeAp(int ap);
    void ShowApChange();

    // The tutorial plays on fixed maps, in place of generated ones.

    /// Gives the text to save: the tutorial's while that lasts, else `map`.
    std::string CheckGuideInfo(const std::string& map);
    void CheckGuideBossId(const Shared<CacheDreamlandMapData>& map);
    /// 1 for a text without a boss.
    static int GetNpcBossId(std::string_view map);
    static void SetNpcBossId(const Shared<CacheDreamlandMapData>& map, int npcId);

    // ---- After a broken connection: run/RunReconnection.cpp ----

    /// Goes on from the server's record, which shows what became of the requests that were under way.
    void Reconnected(const Shared<JsonPlayerModel>& record);
    /// Reloads the run's floor from the account, and shows its map in place of whatever was open.
    void RefreshInfo();

    // ---- The run and its floor: run/RunFloors.cpp ----

    /// Whether a run is loaded.
    bool OnDreaming() const;
    Shared<DreamInfo> GetData() const;
    /// 0 without a run.
    int GetDreamId() const;
    /// None before the first run.
    Shared<MapGenTool> GenTool() const;
    /// Both give the floor's table, and throw before the first run.
    const MapCells& GetMapInfo() const;
    const MapCells& GetAllItemData() const;
    /// None where there is no such cell.
    Shared<MapItemData> GetMapItemData(const MapItemPos& pos) const;
    MapItemPos GetStartPos() const;
    Shared<MapItemData> GetEndPointData() const;
    int GetTopOffset(int row) const;
    int GetBottomOffset(int row) const;
    int GetEdgeInfo(const MapItemPos& pos, eMapDir dir) const;
    /// The floor as it is saved.
    Shared<CacheDreamlandMapData> GetDreamMapData() const;
    std::string GetDreamMapJsonData() const;
    /// Generates the floor of `Info`.
    void RefreshMapData();
    /// By the step that the account has reached in this dreamland.
    bool IsLastFloor() const;
    /// Whether the boss of the last floor is beaten.
    bool IsWinDream() const;
    /// Asks the server for the next floor, unless that is under way.
    void RequireEnterNextFloor();
    void RealNextFloor();
    /// The food and the healing that a new floor brings.
    void NextFloorInfoAdd();
    /// Announces the new floor during a change of floors.
    void TitleInfo(std::string_view text);

    /// The map screen; none before it has opened.
    Ref<MapSelectUICtr> GetUI() const;
    void UpdateUIInfo();
    /// Hides or shows the map's corners, after the steps that are queued already.
    void DoFade(bool show);

    // ---- Cells: run/RunEvents.cpp ----

    /// Walks the team to the cell's event. The step has been paid; the bar shows `extraFood` more until it changes.
    void MapEventClick(const Shared<MapItemData>& cell, int extraFood);
    /// Prepares the battle, if the open cell begins with one.
    void EventClick(eMapEventType type);
    void MoveDreamlandUICtr();
    void DreamlandMoveEnd();
    /// Starts the prepared battle, or else opens the event's screen.
    void EventStart(eMapEventType type);
    /// "None" for a kind without a screen.
    static std::string GetMapEventUIName(eMapEventType type);
    /// Back to the map, with the cell as it was.
    void CancelMapEvent();
    /// Gives the cell's event that state, and saves. `addCount` counts it as finished once more; `quit` returns to the
    /// map.
    void FinishMapEvent(const MapItemPos& pos, eMapEventState state, bool addCount, bool quit);
    /// Opens the closed cells that are linked to it, and sends all that changed.
    void SaveCubeInfo(const Shared<MapItemData>& cell);
    void CallBackSetDreamlandOpInfoRes(const Json& reply);
    /// The widget of the first open cell of that kind, where `Fighting` means any fight; none without one.
    Ref<MapItemUICtr> GetItemByMapEventType(eMapEventType type) const;

    // Battles.

    /// Prepares the cell's battle, which `EventStart` then starts.
    Shared<BattleInitData> StartBattling(const Shared<MapItemData>& cell);
    void NpcDealMapAffix(const Shared<BattleActorModel>& npc) const;
    /// The fight of that cell has been won, with that much health left.
    void BattleWin(const Shared<MapItemData>& cell, int curHp);

    // ---- The team's figures and its companions: run/RunTeam.cpp ----

    /// A new figure of the scene's bundle, standing by. It is the caller's.
    Ref<KSkelNormalCtr> InsTaskPeople(std::string_view skelName) const;
    void AddSkel(const Shared<TplHero>& hero);
    /// In his skin, if he wears one.
    void AddSkel(const Shared<DreamHeroModel>& hero);
    void AddSkel(const Ref<KSkelPeopleCtr>& figure);
    /// Puts each on his place on the stage.
    void UpdateSkelPos();
    void ShowOrHideSkel(bool show);
    void ClearSkel();
    /// Where a side's summon stands; the origin without a stage.
    Vec2 GetBBPos(bool isLeft, int index) const;

    /// Whether the tutorial's first fight, which rescues a companion, is still to come.
    static bool IsNeedSaveHuoBan();
    /// Walks into that fight.
    void CheckSaveHuoBan();
    /// Walks to the greeting that opens a run.
    void MeetHuoBan();
    void FinishHuoBan();
    /// Fills a short team with companions, and gives the ids of those who joined. Every hero then has a figure.
    std::vector<int> AddHuoBan();
    void HuoBanAnimInfo(const std::vector<int>& ids);
    static std::string GetAddHuoBanInfo();

    // ---- Affixes: run/RunAffixes.cpp ----

    /// Whether the run is of a kind that has affixes: from a treasure map, or the daily one.
    bool HaveMapAffix() const;
    /// By their type; empty for any other run.
    OrderedMap<int, Shared<TplMapAffix>> GetDreamAffix() const;
    /// The sum of the run's affixes of that type; 0 without a run.
    float GetMapAffixValue(int type) const;
    bool HaveMapAffixValue(int type) const;
    std::string GetMapMapAffixDesc() const;

    // ---- The end: run/RunEnd.cpp ----

    /// Ends the run, or else the saved one, with the server. Without `leaveScene` a lobby follows the end screen.
    void EndDreamGame(bool win, bool leaveScene);
    /// The dreamland whose lobby that is. Call it after `EndDreamGame`.
    void SetWantDreamId(int id);
    void CallBackEndDreamlandRes(const Json& reply);
    /// Opens the end screen, if the server's reply is waiting.
    void CheckShowEndDreamland();
    /// The tutorial's gifts.
    static void AddExtraItem(const Shared<JosnDreamlandReward>& drop);
    /// The end screen has been confirmed.
    void EndDreamland(const Shared<CacheDreamlandMapData>& map);
    static void CheckDreamTutorial(int dreamId);
    static eTplType GetTutorialType(int dreamId);
    void RealBackGame(int dreamId);
    /// Offers another attempt at a lost run.
    void DealAgainGame(const Shared<CacheDreamlandMapData>& map);
    /// Starts it with the same heroes and what they keep. `card` and `equip` may be none.
    void AgainGame(const Shared<CardModel>& card, const Shared<EquipModel>& equip, int gold);

    // ---- Gains and losses, and how they are shown: run/RunGains.cpp ----
    // Those that answer say false when there is too little to lose.

    // The values of `style`. The views redraw the number at once, or else when its icon arrives.
    static constexpr int kUnseen = 0;
    static constexpr int kFloatNumber = 1;
    static constexpr int kFlyToMap = 2;
    /// To the strip above an event, if there is one. Any other value means the same.
    static constexpr int kFlyToStrip = 3;

    bool ChangePropertyWithAnim(ePlayerProperty property, int change, int style);
    /// The maximum.
    void ChangeHpWithAnim(int change, int style);
    void ChangeAtkWithAnim(int change, int style);
    void ChangeDefWithAnim(int change, int style, bool haveWeapon);
    bool ChangeGoldWithAnim(int change, int style);
    bool ChangeFoodWithAnim(int change, int style);
    void ChangeMpWithAnim(int change, int style);
    void ChangeApWithAnim(int change, int style);
    /// These two only show a change that has been made.
    void ChangeCurHpWithAnim(int change, int style);
    void ChangeCurFoodOnlyAnim(int change, int style);
    /// Flies the property's icon, unless it is flying.
    void ChangeProperty(ePlayerProperty property, int change, bool mapSelect);

    /// The run gains these, and shows them once the map is on top.
    void AddItemWithAnim(const std::vector<Shared<JsonItemModel>>& items,
                         const std::vector<Shared<JsonMapModel>>& maps);
    /// An id without an item row is ignored.
    void AddItemWithAnim(int goodsId, int count);
    void AddItemWithAnim(const Shared<JsonItemModel>& item);
    void AddEquipWithAnim(const Shared<EquipModel>& piece);
    void AddCardWithAnim(const Shared<CardModel>& gained);
    /// Has the map screen start what is waiting, which it does with the next two.
    void CheckAddItemAnim();
    void CheckAddItemAnim(const Ref<Node>& target, bool onlyOnMap);
    void CheckAddCardAnim(const Ref<Node>& target, bool onlyOnMap);
    /// Flies a card to the deck button.
    void AddCardOnlyAnim(const Shared<JsonCardModel>& shown);
    /// Flies a cell of the closing reward popup to the bag, and then puts it back below `parent`.
    void GoodUIAnim(const Ref<GoodUICtr>& cell, const Ref<Node>& parent);
    /// The seconds of such a flight.
    float GetCardAnimTimer() const;
    /// Stops all flights and fades, and forgets what was waiting for one.
    void ClearAnimInfo();

    // ---- Assets: run/RunAssets.cpp ----

    /// Loads what a run of these heroes needs, behind the loading screen.
    void LoadDreamMap(int dreamId, const std::vector<int>& heroIds, Action<> done);

    /// None while no run is loaded.
    Shared<DreamInfo> Info;
    /// The stage.
    Ref<selvarn::DreamlandUICtr> DreamlandUICtr;
    /// The next end of a run passes its screen by.
    bool isSkipNext = false;

private:
    friend MonoSingleton;
    DreamMapMng() = default;

    void Preload(const Shared<IDreamData>& request);
    /// Opens the floor that the account now holds; during a change of floors, behind the fade.
    void OpenSavedFloor();
    /// Whether the game has the floor that the record is about, and all its events and enemies.
    static bool IsKnownFloor(const Shared<CacheDreamlandMapData>& map);
    /// False when the saved texts make no run.
    bool RestoreRun(const Shared<CacheDreamlandMapData>& map);
    void LeaveUnreadableRun();
    void ReconnectedWithoutRun(const Shared<JsonPlayerModel>& record);
    void ReconnectedAfterEnd(const Shared<JsonPlayerModel>& record);
    /// The server refuses with a warning, which has been shown.
    void CallBackWarning(const Json& body);
    void LeaveRefusedRun(const Json& timeReply);
    void SendEndRequest();
    void OpenStage();
    void PlaceEventFigures(const MapEventData& event);
    void PlayTeam(bool moving);
    Routine IeFade();
    void ShowChange(ePlayerProperty property, int change, int style, eMapEventEffectType icon,
                    const std::string& color);
    Routine FlyIcon(ePlayerProperty property, int change, bool mapSelect);
    Ref<IconMoveInfoItem> GetIcon(ePlayerProperty property);
    Routine FlyGoods();
    /// Gives the first of the flying goods back to their popup.
    void PutGoodsBack(std::size_t count);
    Routine FlyCard(Shared<JsonCardModel> shown);

    /// Where the run is between its request and its end.
    enum class Phase {
        /// A new run loads its assets.
        Loading,
        /// It has been sent to the server, and waits for its first floor.
        Starting,
        /// The same, but a warning has come since, which may be the refusal of the run.
        MaybeRefused,
        /// From its first floor until its greeting is over.
        Greeting,
        /// It is played. Also when there is no run.
        Underway,
        /// The next floor has been sent to the server, and has not come back yet.
        NextFloorAsked,
        /// The next floor opens behind the fade.
        NextFloorOpening,
    };

    /// What has been gained and not yet shown.
    struct Gains {
        std::vector<Shared<JsonItemModel>> items;
        std::vector<Shared<JsonMapModel>> maps;
        Shared<CardModel> card;
        /// The player knows that card, so it flies without an introduction.
        bool isKnownCard = false;
        /// From the opening of the reward popup until its goods have arrived.
        bool isShowing = false;
    };

    /// What flies to the buttons of the map, or to the numbers.
    struct Flights {
        Ref<Node> goodsTarget, cardTarget;
        /// The cells on loan from the reward popup, and their place in it.
        std::deque<Ref<Node>> goods;
        Ref<Node> goodsParent;
        RoutineHandle goodsRoutine, cardRoutine;
        std::map<ePlayerProperty, RoutineHandle> iconRoutines;
        /// The flying card and icons, made at their first use.
        Ref<CardUICtr> cardView;
        std::map<ePlayerProperty, Ref<IconMoveInfoItem>> icons;
    };

    /// The cell whose event was opened last.
    struct Visit {
        Shared<MapItemData> cell;
        /// None when it does not begin with one.
        Shared<BattleInitData> battle;
        /// From the walk to the cell until the map shows again.
        bool isOpen = false;
    };

    /// How the run ends; it may do so in the menu.
    struct Ending {
        enum class State {
            None,
            /// The request is on its way.
            Asked,
            /// The run stays loaded for its end screen and for the choices after a defeat.
            Answered,
        };
        State state = State::None;
        bool isWon = false;
        /// The scene is left for the menu.
        bool leavesScene = false;
        /// The server's answer, until the end screen opens.
        Shared<Json> reply;
        /// The dreamland whose lobby follows; -1 for that of the run.
        int lobbyId = -1;
    };

    /// Whether the server has been sent a floor that has not come back yet.
    bool AwaitsFloor() const;
    bool IsChangingFloor() const;
    /// Whether the server has been asked to end the run, and has not answered yet.
    bool AwaitsEnd() const;

    Phase phase = Phase::Underway;
    Visit visit;
    Ending ending;
    Gains gains;
    Flights flights;

    /// Made for the first floor, and used for all later ones.
    Shared<MapGenTool> mapTool;
    Ref<MapSelectUICtr> uiCtr;
    Ref<MapCommonUICtr> commonUICtr;
    /// The team's figures, in its order.
    std::vector<Ref<KSkelPeopleCtr>> leftSkels;
    /// The sweeper who meets a beaten team.
    Ref<KSkelNormalCtr> saodisheng;
    std::optional<std::int64_t> nextSeed;
    /// The boss of the tutorial's map.
    int guideNpcId = 1;
    /// The stamina that the run has cost, until the player has been told.
    int changeAp = 0;
    /// The companions who joined last.
    std::vector<int> addIds;
    /// The steps of `DoFade`, and their routine.
    std::deque<bool> que;
    RoutineHandle cor;
};

}  // namespace selvarn
