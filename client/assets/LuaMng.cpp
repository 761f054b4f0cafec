/*
 * Checks the signature of the loaded hot-fix bundle, then lets the script environment fetch its
 * modules from that bundle and runs "main". `Init` opens the way: until it succeeds no loader is
 * attached. Afterwards each `require` that reaches the loader goes through the signature check
 * again, and `Update` drives the environment every frame.
 */
#include "client/assets/LuaMng.h"

#include <utility>
#include <vector>

#include "client/assets/KResourceMng.h"
#include "client/core/settings/AppSettings.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/TextAsset.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

constexpr int kFramesBetweenCollections = 100;

/// Scripts find the members of the second classes on the first one too. See docs/hot-patching.md.
const std::pair<std::string, std::vector<std::string>> kDividedClasses[] = {
    {"BACTriggerCtr", {"SideBuffs"}},
    {"BattleActorCtr",
     {"SideCards", "SidePlays", "PowerConditions", "SideHealth", "SideDamage", "SideEnergy", "SideBuffs",
      "BACTriggerCtr", "BACSkelCtr", "DreamBuff"}},
    {"DealCardPowerFactroy", {"CardTexts"}},
    {"DreamBattleMng", {"BattleActions"}},
    {"DreamMapMng",
     {"RunAffixes", "RunEnd", "RunFloor", "RunGains", "RunTeam", "RunBattle", "RunScreen", "GainFlights",
      "EffectFrames", "GuideMap"}},
    {"DreamModelSelectUICtr", {"JsonMapModel"}},
    {"DreamPlayerMng",
     {"PartyHeroes", "PartyWeapons", "PartyNumbers", "PartySupplies", "PartyDeck", "PartyEquipment", "PartyBag",
      "PartyHistory", "PartyEffects", "TplHero"}},
    {"DreamSpecialUICtr", {"MapGenTool"}},
    {"GameHeroRightStoryUICtr", {"PlayerHeroes"}},
    {"GameMng", {"KApp"}},
    {"GamePlayerMng",
     {"PlayerBag", "PlayerCards", "PlayerWeapons", "PlayerHeroes", "PlayerTalents", "PlayerTeams", "PlayerDreamlands",
      "PlayerAchievements", "PlayerVip", "PlayerStore", "PlayerNews", "PlayerRobots", "HeroOrder", "KGuideManager"}},
    {"GameShiBeiUICtr", {"PlayerCards"}},
    {"JsonCardModel", {"CardTexts", "PlayerCards"}},
    {"KGuideManager", {"TutorialGuide"}},
    {"KLangeage", {"DreamTexts"}},
    {"KMoveInfoMng", {"RunIcons"}},
    {"KSkelMng", {"BulletCtr"}},
    {"KTool", {"BannedWords", "KLoad", "SpriteGetTool"}},
    {"LoginMng", {"ServerList"}},
    {"MachineEquipUICtr", {"TplRobotEquip"}},
    {"MapEventDealMng", {"ChoiceText", "EventPickers"}},
    {"TplCardSummon", {"CardTexts"}},
    {"TplDreamlandEvent", {"PlayerDreamlands"}},
    {"TplGenre", {"GenreTag"}},
    {"TplHero", {"PlayerHeroes"}},
    {"TplNpc", {"ChoiceText"}},
    {"TplZhanHunUpgrade", {"PlayerHeroes"}},
};

}  // namespace

LuaMng::LuaMng() {
    // Done in the constructor, so that the divided classes are known before any script can run.
    for (const auto& [whole, parts] : kDividedClasses) luaEnv.AddParts(whole, parts);
}

void LuaMng::Init() {
    if (!GetVerifiedHotfix()) {
        Log::Error("the hot-fix bundle has no valid signature, so no script is loaded");
        return;
    }
    // This records the signature and not the success of the scripts: it stays true when `LoadMain`
    // logs an error.
    verified = true;
    // The loader has to be in place before `LoadMain`, whose `require('main')` gets the module
    // through it.
    luaEnv.AddLoader({this, &LuaMng::LoadModule});
    LoadMain();
}

void LuaMng::LoadMain() {
    try {
        luaEnv.Run("require('main')", "chunk");
    } catch (const Error& error) {
        Log::Error(error.what());
    }
}

ScriptEnv& LuaMng::LuaEnv() { return luaEnv; }

bool LuaMng::IsVerified() const { return verified; }

ScriptFunction LuaMng::GetLuaFunction(const std::string& name) {
    // The first result is kept for good. A name that is asked for before a script defines it keeps
    // that early result, even when the function exists later.
    if (!dicInfo.contains(name)) dicInfo.emplace(name, luaEnv.GetGlobals().GetFunction(name));
    return dicInfo.at(name);
}

bool LuaMng::Verify(const Shared<Bundle>& bundle) {
    // A missing bundle counts as not verified, so callers may pass the result of a failed search.
    return bundle && bundle->Verify(AppSettings::Current().scriptPublicKey);
}

void LuaMng::Update() {
    luaEnv.Tick();
    // A collection runs on frames 100, 200, 300 and so on, which spreads its cost instead of
    // paying it every frame.
    if (Time::FrameCount() % kFramesBetweenCollections == 0) luaEnv.CollectGarbage();
}

std::optional<std::string> LuaMng::LoadModule(const std::string& moduleName) {
    const Shared<Bundle> hotfix = GetVerifiedHotfix();
    // Both a missing bundle and a missing asset end as no script, which the loader reports as an
    // empty optional.
    const auto script = hotfix ? hotfix->Load<TextAsset>(ReplaceAll(moduleName, ".", "/") + ".lua") : nullptr;
    return script ? std::optional(script->GetText()) : std::nullopt;
}

Shared<Bundle> LuaMng::GetVerifiedHotfix() {
    const Shared<Bundle> loaded = Assets::FindBundle(KResourceMng::TranAbToStr(eABType::CommonHotfix));
    // The check runs again only when the loaded bundle is another object than the one that passed,
    // so requiring many modules costs one check. A bundle that fails is remembered as none and is
    // therefore checked anew on the next call.
    if (loaded != verifiedHotfix.Lock()) verifiedHotfix = Verify(loaded) ? loaded : nullptr;
    // The reference is weak, so this cache does not keep an unloaded bundle in memory. Once the
    // bundle is gone, the result is none.
    return verifiedHotfix.Lock();
}

}  // namespace selvarn
