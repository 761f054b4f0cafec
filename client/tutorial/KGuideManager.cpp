#include "client/tutorial/KGuideManager.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "client/tutorial/IGuide.h"
#include "client/tutorial/KGuideHelp.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/bundle/TextAsset.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

/// Reaching this step counts as having completed the tutorial, for the analytics.
constexpr int kReportedStep = 19;

/// A step whose tap starts a run, and with it a stage. After `beforeTemple` the line leads from the menu to it.
struct RunStart {
    int stage, step, beforeTemple;
};
constexpr RunStart kRunStarts[] = {{GuideStage::kFirstRun, 7, 4}, {GuideStage::kSecondRun, 45, 42}};

/// What the first run offers after each of its first fights, and on each of its first corpses.
constexpr std::array<std::array<int, 2>, 2> kFightCards = {{{1, 17}, {1, 304}}};
constexpr std::array<int, 2> kCorpseCards = {18, 304};

}  // namespace

KGuideManager::KGuideManager() : help(MakeShared<KGuideHelp>()) {}

void KGuideManager::UseGuide(const Ref<IGuide>& newGuide) { guide = newGuide; }

void KGuideManager::Init(std::string_view text) {
    // After a reconnection a step may still show. It belongs to the old state.
    StopGuide();
    if (guide) guide->Prepare();
    help = MakeShared<KGuideHelp>();
    try {
        if (!text.empty()) Load(text);
    } catch (const Error& error) {
        Log::Warning("The tutorial ends, because its saved state cannot be read: {}", error.what());
        FinishInfo();
    }
    Next();
}

void KGuideManager::Load(std::string_view text) {
    const auto stored = ParseJson<Shared<KGuideHelp>>(text);
    if (!stored) throw Error("it is null");
    help = stored;
    if (help->curProgress == GuideStage::kOver) ClaimCompletion();

    const auto step = TplTutorial::GetTpl(help->guideId);
    if (!step || help->guideType != eTplType::Tutorial) return;
    help->guideId = step->keyId;
    // Until the companion has joined, saves name her step while it is still ahead.
    if (step->id == huobanId && !help->finshHuoban) help->guideId = huobanId - 1;
    // The game may have ended before the new run was saved. It then has to be started again.
    const auto* const run = std::ranges::find(kRunStarts, help->guideId, &RunStart::step);
    if (run != std::end(kRunStarts) && !GamePlayerMng::Instance().dreamlands.GetDreamlandMap())
        help->guideId = run->beforeTemple;
    // The steps up to here lead to the draw of the second hero, which cannot be repeated.
    if (GamePlayerMng::Instance().heroes.HaveHero(TplHero::secondHero))
        help->guideId = std::max(help->guideId, drawIndex);
}

Shared<KGuideHelp> KGuideManager::GetHelpInfo() const { return help; }

std::string KGuideManager::GetGuideInfoStr() const { return ToJsonText(*help); }

void KGuideManager::RequireSaveGuideInfo(Shared<KGuideHelp> state) {
    if (!state) state = help;
    KGuideHelp saved = *state;
    // The next login goes on after the saved step, and the present one has yet to end. The main line has its `keyId`.
    if (state == help && current && saved.guideType != eTplType::Tutorial) --saved.guideId;
    const std::string text = ToJsonText(saved);
    if (const auto account = GamePlayerMng::Instance().model) account->Guide = text;
    KNetMng::Instance().RequireInfo(KNetName::Require::SetGuideReq, Json::Object({{"GuideInfo", text}}), true);
    if (state->guideId == kReportedStep)
        KSDKManager::Instance().TrackStandardEvent(StandardEventType::CompletedTutorial);
}

int KGuideManager::GetCurProgress() const { return help->curProgress; }

void KGuideManager::SetCurProgress(int stage) {
    if (help->curProgress == stage) return;
    help->curProgress = stage;
    // A lost connection takes the line back, and the player may have started the run without it.
    const auto* const run = std::ranges::find(kRunStarts, stage, &RunStart::stage);
    const bool isBehind = run != std::end(kRunStarts) && help->guideId < run->step;
    if (isBehind) help->guideId = run->step;
    RequireSaveGuideInfo();
    if (isBehind) NextMainGuide();
}

bool KGuideManager::GetIsFinshed(eTplType table) const { return help->GetIsFinshed(table); }

bool KGuideManager::Guiding(int stepId, eTplType table) const { return help->Guiding(stepId, table); }

bool KGuideManager::IsOpenedGameSys(eTplType system) const {
    if (system == eTplType::Tutorial_Robot && !KApp::IsGameType(eGameType::Dev)) return false;
    return help->GetIsOpen(system);
}

void KGuideManager::OpenGameSysInfo(eTplType system) {
    if (help->GetIsOpen(system)) return;
    help->SetIsOpen(system, true);
    RequireSaveGuideInfo();
}

void KGuideManager::CheckOpenRobot(int starCount) {
    if (!KApp::IsGameType(eGameType::Dev) || IsOpenedGameSys(eTplType::Tutorial_Robot)) return;
    const GamePlayerMng& player = GamePlayerMng::Instance();
    if (starCount < 1) starCount = player.cards.GetNowStarNum();
    if (starCount < PlayerCards::allNum.front() || player.heroes.GetHeroFinshStoryCount() == 0) return;
    TriggerTutorial(eTplType::Tutorial_robot_Anim);
    // Saves both.
    OpenGameSysInfo(eTplType::Tutorial_Robot);
}

bool KGuideManager::GetIsTriggerGuide(eTriggerGuideType guide) const { return help->guideHave.GetOr(guide); }

void KGuideManager::TriggerGuide(eTriggerGuideType guide) {
    help->guideHave.Set(guide, true);
    RequireSaveGuideInfo();
}

void KGuideManager::GetGuideReward(int rewardId) {
    KNetMng::Instance().RequireInfo(KNetName::Require::GetGuideRewardReq, Json::Object({{"RewardId", rewardId}}), true);
}

void KGuideManager::GetCard(int cardId) {
    if (Contains(help->getCards, cardId)) return;
    help->getCards.push_back(cardId);
    RequireSaveGuideInfo();
}

bool KGuideManager::IsGetCard(int cardId) const {
    using enum eCardType;
    const auto row = TplCard::GetTpl(cardId);
    if (row && (row->type == ZhenFa || row->type == FanZhi || row->type == XianJin)) return true;
    return Contains(help->getCards, cardId);
}

const std::vector<int>& KGuideManager::GetGetCards() const { return help->getCards; }

int KGuideManager::GetReviewStatus() const { return help->reviewStatus; }

void KGuideManager::SetReviewStatus(int status) {
    help->reviewStatus = status;
    RequireSaveGuideInfo();
}

int KGuideManager::GetOpenDreamlandId() const { return help->openDreamlandId; }

void KGuideManager::SetOpenDreamlandId(int dreamId) {
    help->openDreamlandId = dreamId;
    RequireSaveGuideInfo();
}

std::string KGuideManager::GetMapData() const {
    const bool isFirst = GetCurProgress() < GuideStage::kFirstBossBeaten;
    const Shared<TextAsset> map = KLoad::LoadTex(eABType::Guide, isFirst ? "mapInfo1" : "mapInfo2");
    return map ? map->GetText() : "";
}

void KGuideManager::InitGuideInfo() {
    if (help->curProgress != GuideStage::kFirstRun) return;
    help->finshHuoban = false;
    help->cardIndex = 0;
    help->cardCorpseIndex = 0;
    help->finshSkillGuide = false;
    RequireSaveGuideInfo();
}

bool KGuideManager::GetHuoBanState() const { return help->finshHuoban; }

void KGuideManager::SetHuoban() {
    help->finshHuoban = true;
    RequireSaveGuideInfo();
}

std::optional<std::vector<int>> KGuideManager::GetFightingCardIndex() const {
    const int given = help->cardIndex;
    if (help->curProgress != GuideStage::kFirstRun || !HasIndex(kFightCards, given)) return std::nullopt;
    return std::vector(kFightCards[given].begin(), kFightCards[given].end());
}

void KGuideManager::FinshFighttingCardIndex() {
    ++help->cardIndex;
    RequireSaveGuideInfo();
}

int KGuideManager::GetCorpseCardIndex() const {
    const int given = help->cardCorpseIndex;
    return HasIndex(kCorpseCards, given) ? kCorpseCards[given] : 0;
}

void KGuideManager::FinshCorpseCardIndex() {
    ++help->cardCorpseIndex;
    RequireSaveGuideInfo();
}

bool KGuideManager::GetSkillGuide() const { return help->finshSkillGuide; }

void KGuideManager::FinshSkillGuide() {
    help->finshSkillGuide = true;
    RequireSaveGuideInfo();
}

}  // namespace selvarn
