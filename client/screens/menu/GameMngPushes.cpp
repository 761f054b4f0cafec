// What the server tells about changes to the account.

#include <algorithm>

#include "client/battle/DreamBattleMng.h"
#include "client/core/KEventSingleton.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/game/ScrollMsgUICtr.h"
#include "client/heroes/list/HeroShowUICtr.h"
#include "client/heroes/stele/ShiBeiCardUICtr.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/ServiceRecords.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/screens/menu/GameMng.h"
#include "client/screens/menu/MainMenuUICtr.h"
#include "client/services/GetNormalRewardUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

using Goods = PlayerBag::Goods;
using Maps = PlayerBag::Maps;
using Dreamlands = OrderedMap<int, Shared<JsonDreamlandModel>>;

/// What analytics hears when the first dreamland's first, second and third step is cleared.
constexpr StandardEventType kFirstStepEvents[] = {StandardEventType::UnlockedAchievement,
                                                  StandardEventType::LevelAchieved, StandardEventType::Search};

GamePlayerMng& Player() { return GamePlayerMng::Instance(); }

// Call it after the bag has changed, so that listeners read the new number of scrolls. However
// many scrolls the list holds, the event runs once; an empty list runs none.
void AnnounceScrolls(const Goods& changed) {
    if (std::ranges::any_of(changed, [](const auto& good) { return good->Tid == TplItem::heroReelId; })) {
        KEventSingleton::Instance().RunEvent(KEventName::reelUpdate);
    }
}

// Compares the first dreamland's progress before and after a push. Going from 0 to 1 reports the
// first event of the table, from 1 to 2 the second and from 2 to 3 the third. A jump such as 0 to
// 2 reports nothing, nor does a push that leaves the progress as it was.
void ReportFirstSteps(const Dreamlands& before, const Dreamlands& after) {
    const auto* old = before.Find(TplDreamland::ShaoLin);
    const auto* now = after.Find(TplDreamland::ShaoLin);
    // The dreamland has to be in both maps; without an old entry there is no step to compare with.
    if (!old || !now) return;
    const int step = (*old)->Progress;
    // The old progress is the index into the table, so it is checked against the table's bounds
    // before use.
    if (!HasIndex(kFirstStepEvents, step) || (*now)->Progress != step + 1) return;
    KSDKManager::Instance().TrackStandardEvent(kFirstStepEvents[step]);
}

/// The event may have left the record since the player asked for its reward.
template <class Kind>
void SetEventStatus(Shared<Kind> EventsModel::*event, const Json& body) {
    // The member pointer picks which event record to change, so one function serves all the reward
    // answers. Each link down to that record may be empty and is tested before the status is
    // written.
    const Shared<ConfigModel> config = Player().model->ServerConfig;
    if (config && config->Events && (*config->Events).*event) {
        ((*config->Events).*event)->Status = body.Get<std::vector<int>>("Status");
    }
    // Runs even when no record was found, so that open panels redraw in either case.
    KEventSingleton::Instance().RunEvent(KEventName::UpdateEvents);
}

}  // namespace

// Called once, from Init, before the network is enabled for the first entry. A new push needs its
// handler added here, or GameMng will not hear it.
void GameMng::RegisterServerEvent() {
    namespace Push = KNetName::CallBack;
    // Wraps OpEvent so that all handlers are registered with the same last argument.
    const auto on = [](const char* name, KNetMng::Handler handler) {
        KNetMng::Instance().OpEvent(name, std::move(handler), false);
    };
    on(Push::GetAwardRes, {this, &GameMng::DelGetRewardCallBack});
    on(Push::FirstLootAwardRes, {this, &GameMng::FirstLootAwardRes});
    on(Push::ChangeGoldRes, {this, &GameMng::DelChangeGoldRes});
    on(Push::ChangeDiamondRes, {this, &GameMng::DelChangeDiamondRes});
    on(Push::ChangeAPRes, {this, &GameMng::DelChangeAPRes});
    on(Push::AddItemRes, {this, &GameMng::DelAddItem});
    on(Push::RemoveItemRes, {this, &GameMng::DelRemoveItem});
    on(Push::AddMapRes, {this, &GameMng::DelAddMap});
    on(Push::RemoveMapsRes, {this, &GameMng::DelRemoveMap});
    on(Push::AddHeroRes, {this, &GameMng::DelAddHeroRes});
    on(Push::SetTeamRes, {this, &GameMng::SetTeamRes});
    on(Push::AddMailRes, {this, &GameMng::DelGetMail});
    on(Push::ProgressChangeRes, {this, &GameMng::DelChangeDreamlandRes});
    on(Push::DefeatBoss, {this, &GameMng::DelDefeatBoss});
    on(Push::UpdateReplayRes, {this, &GameMng::UpdateReplayRes});
    on(Push::ChangeDurabilityRes, {this, &GameMng::ChangeDurabilityRes});
    on(Push::StoryInfoChangeRes, {this, &GameMng::StoryInfoChangeRes});
    on(Push::GetDailyDreamlandRes, {this, &GameMng::GetDailyDreamlandRes});
    on(Push::SendRollingMsgRes, {this, &GameMng::SendRollingMsgRes});
    on(Push::SignInRes, {this, &GameMng::SignInRes});
    on(Push::GetTotalTopUpAwardRes, {this, &GameMng::GetTotalTopUpAwardRes});
    on(Push::GetTotalConsumeAwardRes, {this, &GameMng::GetTotalConsumeAwardRes});
    on(Push::BuyEventGiftPackRes, {this, &GameMng::BuyEventGiftPackRes});
    on(Push::GetHeroExchangeRes, {this, &GameMng::GetHeroExchangeRes});
}

// Shows a reward in one of two ways. During a dreamland it joins the gains of the run; elsewhere
// it opens the reward window, with equipment as well. The method itself does not change the
// player's bag: goods and maps reach it through DelAddItem and DelAddMap.
void GameMng::DelGetRewardCallBack(const Json& body) {
    const auto items = body.Get<Goods>("ItemGroup");
    const auto maps = body.Get<Maps>("MapGroup");
    if (DreamMapMng::Instance().OnDreaming()) {
        DreamMapMng::Instance().GetGains().AddItemWithAnim(items, maps);
        // A step's loot arrives after the team has been saved. Half a battle is never saved.
        if (!DreamBattleMng::Instance().IsBattling()) DreamPlayerMng::Instance().SaveDreamlandPlayerJson();
        // Leaves here so that the reward window does not open over the dreamland.
        return;
    }
    GetNormalRewardUICtr::NormalShowInfo(items, maps, body.Get<std::vector<Shared<JsonEquipModel>>>("EquipGroup"));
}

void GameMng::FirstLootAwardRes(const Json&) {
    // Its item arrives by a push of its own.
}

// A body without the amount passes 0 on to OpGold.
void GameMng::DelChangeGoldRes(const Json& body) { Player().OpGold(body.GetOr("Gold", 0)); }

void GameMng::DelChangeDiamondRes(const Json& body) {
    Player().OpDammon(body.GetOr("Diamond", 0));
    // Comes after OpDammon, so that listeners read the amount already changed.
    KEventSingleton::Instance().RunEvent(KEventName::diammonUpdate);
}

// The push carries the whole stamina record, while DreamMapMng wants the difference. If the player
// has 40 and the record says 34, the change passed on is -6. A push without a record changes
// nothing.
void GameMng::DelChangeAPRes(const Json& body) {
    const auto ap = body.Get<Shared<JsonApModel>>("AP");
    if (!ap) return;
    // Must be worked out before SetAp replaces the old record, or the difference would be lost.
    const int change = ap->Num - Player().model->Ap->Num;
    Player().SetAp(ap);
    // The menu exists only in the Game scene, but this push may arrive in others.
    if (uiCtr) uiCtr->DelUpdateAp();
    DreamMapMng::Instance().SetChangeAp(change);
}

// The goods go into the bag first, because both the scroll event and the question to
// ShiBeiCardUICtr are about what the player holds now. The stele's tutorial opens as soon as that
// panel has something to offer.
void GameMng::DelAddItem(const Json& body) {
    const auto items = body.Get<Goods>("Items");
    Player().bag.AddGood(items);
    AnnounceScrolls(items);
    if (ShiBeiCardUICtr::HaveInfo()) KGuideManager::Instance().OpenGameSysInfo(eTplType::Tutorial_ShiBei1);
}

void GameMng::DelRemoveItem(const Json& body) {
    const auto items = body.Get<Goods>("Items");
    Player().bag.RemoveGood(items);
    // Scrolls that were spent are announced too, so that a displayed count can go down as well as
    // up.
    AnnounceScrolls(items);
}

void GameMng::DelAddMap(const Json& body) { Player().bag.OpMap(body.Get<Maps>("Maps")); }

// Unlike DelAddMap, which hands over the maps to add, this passes the list of maps under NewMaps
// to SetMaps.
void GameMng::DelRemoveMap(const Json& body) { Player().bag.SetMaps(body.Get<Maps>("NewMaps")); }

// The hero is stored and the talents updated before anything is shown, so that the card window and
// the guide find the new state. A push without a hero is ignored.
void GameMng::DelAddHeroRes(const Json& body) {
    const auto hero = body.Get<Shared<JsonHeroModel>>("Hero");
    if (!hero) return;
    Player().heroes.UpdateHero(hero);
    Player().talents.UpdateTalent();
    // A push that does not mention IsQuiet counts as not quiet, and the hero is shown. Being quiet
    // skips only this window; the guide still hears of the card below.
    if (!body.GetOr("IsQuiet", false)) HeroShowUICtr::ShowNormal(hero->Tid);
    // A hero without a row in the table has no card to report, so the guide is not told.
    if (const auto row = TplHero::GetTpl(hero->Tid)) KGuideManager::Instance().GetCard(row->GetCard(false));
}

void GameMng::SetTeamRes(const Json& body) {
    Player().teams.UpdateArmyHero(body.Get<std::vector<Shared<JsonTeamModel>>>("Team"));
}

void GameMng::DelGetMail(const Json& body) {
    auto& box = Player().model->MailInfo->Mail;
    // New mail is added behind what is already in the box, so the push needs to hold only the new
    // letters.
    std::ranges::copy(body.Get<std::vector<Shared<JsonMailModel>>>("MailDetail"), std::back_inserter(box));
    if (uiCtr) uiCtr->UpdateEmailState();
}

// The push replaces the whole map, so a dreamland it leaves out is gone from the record
// afterwards.
void GameMng::DelChangeDreamlandRes(const Json& body) {
    Dreamlands& dreamlands = Player().model->Dreamlands;
    // Moves the old map out while the new one goes in. The comparison below needs both, and the
    // old one could not be had once it was overwritten.
    const Dreamlands before = std::exchange(dreamlands, body.Get<Dreamlands>("DreamlandsData"));
    ReportFirstSteps(before, dreamlands);
}

// Replaces the whole list, so the push has to name all bosses defeated so far and not just the
// latest.
void GameMng::DelDefeatBoss(const Json& body) { Player().model->DefeatBoss = body.Get<std::vector<int>>("DefeatBoss"); }

void GameMng::UpdateReplayRes(const Json& body) {
    Player().robots.UpdateReplay(body.Get<std::vector<Shared<JsonReplayModel>>>("Replay"));
}

// Goes to the same player.weapons that GetWeaponDu looks through before a run.
void GameMng::ChangeDurabilityRes(const Json& body) {
    Player().weapons.SetWeapon(body.Get<Shared<JsonWeaponModel>>("Weapon"));
}

void GameMng::StoryInfoChangeRes(const Json& body) {
    Player().heroes.UpdateStroy(body.Get<OrderedMap<int, Shared<JsonStoryModel>>>("StoryInfo"));
}

// Answers the request that RealEnterFinsh sends on each entry. Without a record in the body the
// earlier one stays.
void GameMng::GetDailyDreamlandRes(const Json& body) {
    if (const auto daily = body.Get<Shared<DailyDreamlandModel>>("DailyDreamland"))
        Player().dreamlands.SetDreamDaily(daily);
}

// The message is kept in the player's news as well as scrolled across the screen. An empty one
// does neither.
void GameMng::SendRollingMsgRes(const Json& body) {
    const auto message = body.Get<Shared<RollingMsgModel>>("RollingMsg");
    if (!message) return;
    Player().news.SetRollingMsg(message);
    ScrollMsgUICtr::ShowScrollMsg(message);
}

// This handler and the four below differ only in the event record they name; SetEventStatus does
// the work and takes the new status from the body.
void GameMng::SignInRes(const Json& body) { SetEventStatus(&EventsModel::SignIn, body); }

void GameMng::GetTotalTopUpAwardRes(const Json& body) { SetEventStatus(&EventsModel::TotalTopUp, body); }

void GameMng::GetTotalConsumeAwardRes(const Json& body) { SetEventStatus(&EventsModel::TotalConsume, body); }

void GameMng::BuyEventGiftPackRes(const Json& body) { SetEventStatus(&EventsModel::GiftPacks, body); }

void GameMng::GetHeroExchangeRes(const Json& body) { SetEventStatus(&EventsModel::HeroExchange, body); }

}  // namespace selvarn
