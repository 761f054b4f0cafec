// How `DreamMapMng` ends a run, and what follows the end screen.

#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/KApp.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GameData.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/screens/dreamland/end/EndDreamlandUICtr.h"
#include "client/screens/dreamland/end/LoserSelectUICtr.h"
#include "client/screens/dreamland/lobby/DreamModelSelectUICtr.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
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
        return count <= 0 || count == old || goal->IsFinished(old);
    });
    return goals;
}

}  // namespace

void DreamMapMng::EndDreamGame(bool win, bool leaveScene) {
    if (AwaitsEnd() || ending.reply) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("正在结束幻境，请稍等"));
    ending = {.state = Ending::State::Asked, .isWon = win, .leavesScene = leaveScene};
    SendEndRequest();
}

bool DreamMapMng::AwaitsEnd() const { return ending.state == Ending::State::Asked; }

void DreamMapMng::SendEndRequest() {
    const auto map = GamePlayerMng::Instance().dreamlands.GetDreamlandMap();
    const auto team = GamePlayerMng::Instance().dreamlands.GetDreamlandPlayer();
    const std::vector<int> none;
    KNetMng::Instance().RequireInfo(KNetName::Require::EndDreamlandReq,
                                    Json::Object({{"Deck", team ? team->GetAllCard() : none},
                                                  {"Equipments", team ? team->GetAllEquip() : none},
                                                  {"Heros", team ? team->GetHeros() : none},
                                                  {"Weapons", team ? team->GetWeapons() : none},
                                                  {"Map", map ? ToJson(map->Map) : Json()},
                                                  {"Win", ending.isWon}}),
                                    true);
}

void DreamMapMng::SetWantDreamId(int id) { ending.lobbyId = id; }

void DreamMapMng::CallBackEndDreamlandRes(const Json& reply) {
    ending.reply = MakeShared<Json>(reply);
    ending.state = Ending::State::Answered;
    CheckAddItemAnim();
}

void DreamMapMng::CheckShowEndDreamland() {
    const Shared<Json> reply = std::exchange(ending.reply, nullptr);
    if (!reply) return;
    const auto drop = reply->GetOr("Drop", MakeShared<JosnDreamlandReward>());
    AddExtraItem(drop);

    GamePlayerMng& account = GamePlayerMng::Instance();
    const auto counters = reply->Get<GoalCounters>("DreamlandAchieve");
    account.model->DreamlandAchieve = counters;
    const auto map = account.dreamlands.GetDreamlandMap();
    const auto team = account.dreamlands.GetDreamlandPlayer();
    const Goals goals = map && team ? GetAdvancedGoals(map->dreamlandId, team->dreamlandAchieve, counters) : Goals();
    EndDreamlandUICtr::Open({.dreamland = map,
                             .delSure = {this, &DreamMapMng::EndDreamland},
                             .reward = drop,
                             .isWinner = ending.isWon,
                             .dreamEvents = goals,
                             .nexCount = reply->GetOr("LastDreamlandGold", 0),
                             .isSkip = std::exchange(isSkipNext, false)});
}

void DreamMapMng::AddExtraItem(const Shared<JosnDreamlandReward>& drop) {
    if (KGuideManager::Instance().GetCurProgress() > GuideStage::kFirstBossBeaten) return;
    for (const int id : kTutorialGifts) drop->Items.push_back(MakeShared<JsonItemModel>(id, kTutorialGiftCount));
}

void DreamMapMng::EndDreamland(const Shared<CacheDreamlandMapData>& map) {
    const int dreamId = map ? map->dreamlandId : GetDreamId();
    CheckDreamTutorial(dreamId + 1);
    if (!ending.leavesScene) {
        KUISingleton::Instance().ClosePopupPanel(true);
        return DreamModelSelectUICtr::ShowInfo(ending.lobbyId < 0 ? dreamId : ending.lobbyId, false);
    }
    const bool isNormalRun = map && !map->Map && map->dreamlandType == IDreamData::kNormalRun;
    if (!isNormalRun || ending.isWon || !OnDreaming() || IsWinDream()) return RealBackGame(dreamId);
    DealAgainGame(map);
}

void DreamMapMng::CheckDreamTutorial(int dreamId) {
    const eTplType tutorial = GetTutorialType(dreamId);
    if (tutorial == eTplType{} || GamePlayerMng::Instance().dreamlands.GetDreamlandProgress(dreamId) < 0) return;
    KGuideManager::Instance().TriggerTutorial(tutorial);
}

eTplType DreamMapMng::GetTutorialType(int dreamId) {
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

void DreamMapMng::RealBackGame(int dreamId) {
    const auto data = MakeShared<GameData>();
    if (KGuideManager::Instance().GetCurProgress() == GuideStage::kOver) data->dreamid = dreamId;
    KApp::Instance().EnterScene(eSceneType::Game, data);
}

void DreamMapMng::DealAgainGame(const Shared<CacheDreamlandMapData>&) {
    // Whoever or whatever has beaten the team may still be on the stage.
    DreamBattleMng::Instance().End(false);
    OpenStage();
    DreamlandUICtr->FinshMapEvent();
    for (const Ref<KSkelPeopleCtr>& figure : leftSkels) figure->ResetAnimState();
    ShowOrHideSkel(true);
    UpdateSkelPos();

    saodisheng = InsTaskPeople("saodiseng_SkeletonData");
    saodisheng->SetParent(DreamlandUICtr->GetSkelParent(), false)->SetDir(true);
    DreamlandUICtr->SetPeopleInfo(saodisheng);
    LoserSelectUICtr::Open({this, &DreamMapMng::AgainGame}, {this, [this] { RealBackGame(GetDreamId()); }});
}

void DreamMapMng::AgainGame(const Shared<CardModel>& card, const Shared<EquipModel>& equip, int gold) {
    // The stamina that was bought for it may come when the player has already chosen to leave.
    if (!Info) return;
    // A handle of its own, because leaving the scene clears `Info`.
    const Shared<DreamInfo> request = Info;
    request->extraGold = gold;
    request->extraCard = card ? MakeShared<CacheMapCard>(*card) : nullptr;
    request->extraEquip = equip ? MakeShared<CacheMapEquip>(*equip) : nullptr;
    request->nowHeros = DreamPlayerMng::Instance().heroes.GetHeroIds();
    KApp::Instance().EnterScene(eSceneType::Dream, request);
}

}  // namespace selvarn
