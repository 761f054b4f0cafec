// What `DreamPlayerMng` remembers of a run, and the switches that its events set.

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// A condition is the least and the most that fit; an empty one always holds.
bool Meets(int value, const std::vector<int>& condition) {
    return condition.empty() || (condition.front() <= value && value <= condition.back());
}

}  // namespace

void DreamPlayerMng::DefeatNpc(const Shared<MapBattteInfo>& battle) {
    if (playerData && battle) playerData->listWin.push_back(battle);
}

void DreamPlayerMng::DefeatBoss(int bossId) {
    if (SeedBoss(bossId)) return;
    KNetMng::Instance().RequireInfo(KNetName::Require::DefeatBoss, Json::Object({{"BossId", bossId}}), true);
}

bool DreamPlayerMng::SeedBoss(int npcId) const { return Contains(GamePlayerMng::Instance().model->DefeatBoss, npcId); }

void DreamPlayerMng::OpenDreamlandEvent(int floor, eMapEventType kind) {
    if (!playerData) return;
    Numbers().OpenDreamlandEvent(kind);
    std::vector<int>& counts = playerData->counts;
    if (std::ssize(counts) < floor) counts.push_back(0);
    if (floor >= 1 && std::ssize(counts) >= floor) ++counts[floor - 1];
}

int DreamPlayerMng::GetFightingCount() const {
    if (!playerData) return 0;
    int fights = 0;
    for (const auto& [kind, count] : Numbers().dicEventCount) fights += TplMapEvent::IsFighting(kind) ? count : 0;
    return fights;
}

std::vector<int> DreamPlayerMng::GetMapItemOpenedCount() const {
    return playerData ? playerData->counts : std::vector<int>();
}

int DreamPlayerMng::DrawStory(eMapEventType kind, int count) {
    if (!playerData) return KTool::RangeInt(count);
    std::vector<int>& told = playerData->toldStories[kind];
    // When all have been told they begin anew, but not with the last.
    if (std::ssize(told) >= count) told.erase(told.begin(), told.end() - 1);

    std::vector<int> left;
    for (int story = 0; story < count; ++story) {
        if (count == 1 || !Contains(told, story)) left.push_back(story);
    }
    told.push_back(left[KTool::RangeInt(static_cast<int>(left.size()))]);
    return told.back();
}

void DreamPlayerMng::RecordPlayCard(const Shared<JsonCardModel>& card) {
    if (playerData) ++Numbers().UseCards[card->Tid];
}

void DreamPlayerMng::ChangeCharacter(int which, int value, bool set) {
    if (!playerData || (which != 1 && which != 2)) return;
    int& character = (which == 1 ? playerData->charInfo1 : playerData->charInfo2).value;
    character = set ? value : character + value;
}

int DreamPlayerMng::GetChar1() const { return playerData ? playerData->charInfo1.value : 0; }

int DreamPlayerMng::GetChar2() const { return playerData ? playerData->charInfo2.value : 0; }

bool DreamPlayerMng::CharSuit(int eventId) const {
    const Shared<TplMapEvent> event = TplMapEvent::GetTpl(eventId);
    return event && Meets(GetChar1(), event->charCondition1) && Meets(GetChar2(), event->charCondition2);
}

void DreamPlayerMng::AddTask(const Shared<MapTaskModel>& task) {
    if (playerData) playerData->hetongInfo = task;
}

Shared<MapTaskModel> DreamPlayerMng::GetHeTong() const { return playerData ? playerData->hetongInfo : nullptr; }

void DreamPlayerMng::FinishHeTong() {
    if (const auto task = GetHeTong()) task->isFinsh = true;
}

bool DreamPlayerMng::ShowedHeTong() const { return playerData && Numbers().haveHeTong; }

void DreamPlayerMng::SetShowHeTong() {
    if (playerData) Numbers().haveHeTong = true;
}

void DreamPlayerMng::SetAltarEffect(eMapEventEffectType effect) {
    if (playerData) Numbers().SpeicalEffect = effect;
}

void DreamPlayerMng::SetAltarEffect(ePowerArea area) {
    if (playerData) Numbers().Area = area;
}

eMapEventEffectType DreamPlayerMng::GetAltarEffect() const {
    return playerData ? Numbers().SpeicalEffect : eMapEventEffectType::None;
}

ePowerArea DreamPlayerMng::GetAltarArea() const { return playerData ? Numbers().Area : ePowerArea::None; }

bool DreamPlayerMng::GetBonfire() const {
    const DreamMapMng& run = DreamMapMng::Instance();
    if (run.OnDreaming() && run.GetDreamId() != TplDreamland::GuMu) return true;
    return !playerData || playerData->seeBonfire;
}

void DreamPlayerMng::OpBonfire(bool seen) {
    if (playerData) playerData->seeBonfire = seen;
}

bool DreamPlayerMng::IsLookAds() const { return playerData && playerData->lookAds; }

void DreamPlayerMng::OpIsLookAds(bool taken) {
    if (playerData) playerData->lookAds = taken;
}

bool DreamPlayerMng::BuyRuChangJuan() const { return playerData && playerData->buyRuChangJuan; }

void DreamPlayerMng::OpRuChangJuan(bool taken) {
    if (playerData) playerData->buyRuChangJuan = taken;
}

int DreamPlayerMng::GetAutoCard() const { return playerData ? playerData->nexCardId : 0; }

void DreamPlayerMng::SetAutoCard(int scriptId) {
    if (playerData) playerData->nexCardId = scriptId;
}

int DreamPlayerMng::GetExtraBuffStack() const { return playerData ? playerData->extraBuffStack : 0; }

void DreamPlayerMng::OpExtraBuff(int stacks, bool set) {
    if (playerData) playerData->extraBuffStack = set ? stacks : GetExtraBuffStack() + stacks;
}

}  // namespace selvarn
