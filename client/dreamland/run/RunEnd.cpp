/*
 * Ends a run with the server and decides where the player goes next. EndDreamGame clears the old
 * state and sends the request; CallBackEndDreamlandRes stores the reply until
 * CheckShowEndDreamland takes it, updates the account's goal counters and opens the end screen.
 * Confirming that screen leads to EndDreamland, which chooses between a lobby, the menu and the
 * offer to play again. These steps share the state, the chosen way and the reply, and the state
 * stays Answered after the reply is taken.
 */
#include "client/dreamland/run/RunEnd.h"

#include "client/core/KApp.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunFloor.h"
#include "client/game/GameData.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Log.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

/// What the tutorial's first run brings home besides its drops: ten of each.
constexpr int kTutorialGifts[] = {1002, 1004};
constexpr int kTutorialGiftCount = 10;

/// For each dreamland, the count of each of its goals.
using GoalCounters = std::vector<std::vector<int>>;
using Goals = std::vector<Shared<TplDreamlandEvent>>;

// Turns a goal id into a position inside its dreamland. If oneDreamLength were 100, goal 203 of
// dreamland 3 would be index 203 - 200 - 1 = 2 of row 2. Values below zero wrap to huge unsigned
// numbers, so the two size checks catch them too; a miss is logged and counts as 0.
int GetCount(const GoalCounters& counters, int dreamId, const TplDreamlandEvent& goal) {
    const std::size_t land = dreamId - 1;
    const std::size_t index = goal.id - (dreamId - 1) * TplDreamlandEvent::oneDreamLength - 1;
    if (land < counters.size() && index < counters[land].size()) return counters[land][index];
    Log::Warning("{}{}", goal.id, I18n::GetText("索引有问题"));
    return 0;
}

/// The goals that were open `before` and have moved since: those that are finished now first, then by id.
Goals GetAdvancedGoals(int dreamId, const GoalCounters& before, const GoalCounters& now) {
    using Order = PlayerDreamlands::GoalOrder;
    Goals goals = GamePlayerMng::Instance().dreamlands.GetTpls(dreamId, Order::FinishedFirst);
    std::erase_if(goals, [&](const Shared<TplDreamlandEvent>& goal) {
        const int count = GetCount(now, dreamId, *goal);
        const int old = GetCount(before, dreamId, *goal);
        // Drops goals without progress, unchanged ones and those already finished before. Going
        // from 2 to 5 on a goal that was open at 2 keeps it; 5 to 5 does not.
        return count <= 0 || count == old || goal->IsFinished(old);
    });
    return goals;
}

}  // namespace

RunEnd::RunEnd() { ClearInfo(); }

void RunEnd::EndDreamGame(Way chosen) {
    // A second request now would let ClearInfo throw away a reply whose screen has not opened yet.
    if (IsUnderway()) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("正在结束幻境，请稍等"));
    // Resets `way` as well. Repeat passes `way` itself, which works because `chosen` is a copy.
    ClearInfo();
    way = chosen;
    state = State::Asked;
    SendEndRequest();
}

bool RunEnd::AwaitsEnd() const { return state == State::Asked; }

bool RunEnd::IsAnswered() const { return state == State::Answered; }

// The state alone would not do: it is Answered both while the reply waits and after the screen has
// taken it.
bool RunEnd::IsUnderway() const { return AwaitsEnd() || reply; }

void RunEnd::SendEndRequest() {
    const auto map = GamePlayerMng::Instance().dreamlands.GetDreamlandMap();
    const auto team = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
    const std::vector<int> none;
    KNetMng::Instance().RequireInfo(KNetName::Require::EndDreamlandReq,
                                    Json::Object({{"Deck", team ? team->GetAllCard() : none},
                                                  {"Equipments", team ? team->GetAllEquip() : none},
                                                  {"Heros", team ? team->GetHeros() : none},
                                                  {"Weapons", team ? team->GetWeapons() : none},
                                                  {"Map", map ? ToJson(map->Map) : Json()},
                                                  {"Win", way.isWon}}),
                                    true);
}

void RunEnd::SetWantDreamId(int id) { lobbyId = id; }

void RunEnd::CallBackEndDreamlandRes(const Json& answer) {
    // Stored before the screen is told, so that whatever this call sets off finds the reply in
    // place.
    reply = MakeShared<Json>(answer);
    state = State::Answered;
    DreamMapMng::Instance().GetScreen().CheckAddItemAnim();
}

void RunEnd::CheckShowEndDreamland() {
    // Taking the reply out makes a second call do nothing and ends IsUnderway before the screen
    // opens.
    const Shared<Json> answer = std::exchange(reply, nullptr);
    if (!answer) return;
    // A reply without a drop gets an empty one, because AddExtraItem writes into it.
    const auto drop = answer->GetOr("Drop", MakeShared<JosnDreamlandReward>());
    AddExtraItem(drop);

    GamePlayerMng& account = GamePlayerMng::Instance();
    const auto counters = answer->Get<GoalCounters>("DreamlandAchieve");
    account.model->DreamlandAchieve = counters;
    const auto map = account.dreamlands.GetDreamlandMap();
    const auto team = account.dreamlands.GetDreamlandPlayer();
    // The earlier counts come from the run's own record, as the account's have just been
    // overwritten.
    const Goals goals = map && team ? GetAdvancedGoals(map->dreamlandId, team->dreamlandAchieve, counters) : Goals();
    // Comes last, since a skipped screen can call EndDreamland before ShowEnd returns. isSkipNext
    // is cleared here, so it covers one end only.
    DreamMapMng::Instance().GetScreen().ShowEnd({.dreamland = map,
                                                 .delSure = {this, &RunEnd::EndDreamland},
                                                 .reward = drop,
                                                 .isWinner = way.isWon,
                                                 .dreamEvents = goals,
                                                 .nexCount = answer->GetOr("LastDreamlandGold", 0),
                                                 .isSkip = std::exchange(isSkipNext, false)});
}

void RunEnd::AddExtraItem(const Shared<JosnDreamlandReward>& drop) {
    if (KGuideManager::Instance().GetCurProgress() > GuideStage::kFirstBossBeaten) return;
    for (const int id : kTutorialGifts) drop->Items.push_back(MakeShared<JsonItemModel>(id, kTutorialGiftCount));
}

void RunEnd::EndDreamland(const Shared<CacheDreamlandMapData>& map) {
    const DreamMapMng& run = DreamMapMng::Instance();
    const int dreamId = map ? map->dreamlandId : run.GetDreamId();
    // Checks the dreamland after this one: a run in 1 tries the tutorial of 2.
    CheckDreamTutorial(dreamId + 1);
    if (!way.leavesScene) return run.GetScreen().ShowLobby(lobbyId < 0 ? dreamId : lobbyId);
    const bool isNormalRun = map && !map->Map && map->dreamlandType == IDreamData::kNormalRun;
    // The offer to play again is left for a lost normal run that is still loaded and whose floor
    // is not won. OnDreaming stands before GetFloor so that the floor is asked only while a run is
    // on.
    if (!isNormalRun || way.isWon || !run.OnDreaming() || run.GetFloor().IsWinDream()) return RealBackGame(dreamId);
    run.GetScreen().DealAgainGame();
}

void RunEnd::CheckDreamTutorial(int dreamId) {
    const eTplType tutorial = GetTutorialType(dreamId);
    if (tutorial == eTplType{} || GamePlayerMng::Instance().dreamlands.GetDreamlandProgress(dreamId) < 0) return;
    KGuideManager::Instance().TriggerTutorial(tutorial);
}

eTplType RunEnd::GetTutorialType(int dreamId) {
    switch (dreamId) {
        case TplDreamland::HuaShan:
            return eTplType::Tutorial_HuaShan;
        case TplDreamland::DaMo:
            return eTplType::Tutorial_Damo;
        case TplDreamland::GuMu:
            return eTplType::Tutorial_GuMu;
        case TplDreamland::BingHuoDao:
            return eTplType::Tutorial_BingHuoDao;
        case TplDreamland::ZhuLin:
            return eTplType::Tutorial_ZhuLin;
        default:
            return {};
    }
}

void RunEnd::RealBackGame(int dreamId) {
    const auto data = MakeShared<GameData>();
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kOver) data->dreamid = dreamId;
    KApp::Instance().EnterScene(eSceneType::Game, data);
}

void RunEnd::AgainGame(const Shared<CardModel>& card, const Shared<EquipModel>& equip, int gold) {
    // A handle of its own, because leaving the scene clears it.
    const Shared<DreamInfo> request = DreamMapMng::Instance().Info;
    // The stamina that was bought for it may come when the player has already chosen to leave.
    if (!request) return;
    request->extraGold = gold;
    // None overwrites a card that an earlier retry left in the same request.
    request->extraCard = card ? MakeShared<CacheMapCard>(*card) : nullptr;
    request->extraEquip = equip ? MakeShared<CacheMapEquip>(*equip) : nullptr;
    request->nowHeros = DreamPlayerMng::Instance().heroes.GetHeroIds();
    KApp::Instance().EnterScene(eSceneType::Dream, request);
}

// Only the state goes; `way` stays for Repeat, and `lobbyId` for RepeatInMenu.
void RunEnd::ForgetRequest() { state = State::None; }

void RunEnd::Repeat() {
    // A defeat or a skipped end is sent again at once, a win only while the floor still counts as
    // won.
    if (!way.isWon || isSkipNext || DreamMapMng::Instance().GetFloor().IsWinDream()) EndDreamGame(way);
}

void RunEnd::RepeatInMenu() {
    if (GamePlayerMng::Instance().dreamlands.GetDreamlandMap()) return SendEndRequest();
    // The run has been given up, and what it brought home is in the record.
    ForgetRequest();
    RealBackGame(lobbyId);
}

// Leaves isSkipNext alone, so that it can be set before EndDreamGame.
void RunEnd::ClearInfo() {
    state = State::None;
    // A lobby follows an end that the game has not asked for.
    way = {.leavesScene = false};
    reply = nullptr;
    lobbyId = -1;
}

}  // namespace selvarn
