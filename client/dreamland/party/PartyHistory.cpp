/*
 * Notes what a run's team does straight into the run's record and answers from it, holding no
 * state of its own. Without a run the notes are dropped and the questions get a neutral answer.
 * Bosses are the exception: they belong to the account, so that question goes to the account's
 * model and the news to the server.
 */
#include "client/dreamland/party/PartyHistory.h"

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/base/Lists.h"

namespace selvarn {

PartyHistory::PartyHistory(const Shared<CacheDreamlandPlayerData>& record) : playerData(record) {}

void PartyHistory::DefeatNpc(const Shared<MapBattteInfo>& battle) {
    if (playerData && battle) playerData->listWin.push_back(battle);
}

void PartyHistory::DefeatBoss(int bossId) {
    // The list is not changed here, so until the account's model holds this boss a second call
    // sends the request again.
    if (SeedBoss(bossId)) return;
    KNetMng::Instance().RequireInfo(KNetName::Require::DefeatBoss, Json::Object({{"BossId", bossId}}), true);
}

bool PartyHistory::SeedBoss(int npcId) const { return Contains(GamePlayerMng::Instance().model->DefeatBoss, npcId); }

void PartyHistory::OpenDreamlandEvent(int floor, eMapEventType kind) {
    if (!playerData) return;
    playerData->baseInfo->OpenDreamlandEvent(kind);
    std::vector<int>& counts = playerData->counts;
    // Floors count from 1 and a call adds at most one entry, so they are expected one after
    // another: on floor 3, {4, 2} becomes {4, 2, 0} and then {4, 2, 1}. A floor below 1 is not
    // counted.
    if (std::ssize(counts) < floor) counts.push_back(0);
    if (floor >= 1 && std::ssize(counts) >= floor) ++counts[floor - 1];
}

int PartyHistory::GetFightingCount() const {
    if (!playerData) return 0;
    int fights = 0;
    for (const auto& [kind, count] : playerData->baseInfo->dicEventCount)
        fights += TplMapEvent::IsFighting(kind) ? count : 0;
    return fights;
}

std::vector<int> PartyHistory::GetMapItemOpenedCount() const {
    return playerData ? playerData->counts : std::vector<int>();
}

int PartyHistory::DrawStory(eMapEventType kind, int count) {
    // Nothing is remembered without a run, so here a story may come twice.
    if (!playerData) return KTool::RangeInt(count);
    std::vector<int>& told = playerData->toldStories[kind];
    // When all have been told they begin anew, but not with the last.
    if (std::ssize(told) >= count) told.erase(told.begin(), told.end() - 1);

    // With 3 stories and {2, 0} told, only 1 is left. The next call cuts {2, 0, 1} down to {1} and
    // chooses between 0 and 2, so no story follows itself across rounds. A single story would shut
    // itself out, hence the exception for a count of 1.
    std::vector<int> left;
    for (int story = 0; story < count; ++story) {
        if (count == 1 || !Contains(told, story)) left.push_back(story);
    }
    told.push_back(left[KTool::RangeInt(static_cast<int>(left.size()))]);
    return told.back();
}

void PartyHistory::RecordPlayCard(const Shared<JsonCardModel>& card) {
    if (playerData) ++playerData->baseInfo->UseCards[card->Tid];
}

void PartyHistory::AddTask(const Shared<MapTaskModel>& task) {
    if (playerData) playerData->hetongInfo = task;
}

Shared<MapTaskModel> PartyHistory::GetHeTong() const { return playerData ? playerData->hetongInfo : nullptr; }

void PartyHistory::FinishHeTong() {
    // The task is shared with the record, so marking it here marks the run's own contract.
    if (const auto task = GetHeTong()) task->isFinsh = true;
}

bool PartyHistory::ShowedHeTong() const { return playerData && playerData->baseInfo->haveHeTong; }

void PartyHistory::SetShowHeTong() {
    if (playerData) playerData->baseInfo->haveHeTong = true;
}

bool PartyHistory::GetBonfire() const {
    const DreamMapMng& run = DreamMapMng::Instance();
    // Outside GuMu a run never reads the flag, whatever OpBonfire has stored.
    if (run.OnDreaming() && run.GetDreamId() != TplDreamland::GuMu) return true;
    return !playerData || playerData->seeBonfire;
}

void PartyHistory::OpBonfire(bool seen) {
    if (playerData) playerData->seeBonfire = seen;
}

bool PartyHistory::IsLookAds() const { return playerData && playerData->lookAds; }

void PartyHistory::OpIsLookAds(bool taken) {
    if (playerData) playerData->lookAds = taken;
}

bool PartyHistory::BuyRuChangJuan() const { return playerData && playerData->buyRuChangJuan; }

void PartyHistory::OpRuChangJuan(bool taken) {
    if (playerData) playerData->buyRuChangJuan = taken;
}

}  // namespace selvarn
