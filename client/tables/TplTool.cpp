/*
 * Loads the tables listed in `kFiles` and answers lookups into them. `StartLoading` has `LoadTpl`
 * make an empty list for each kind, and that list queues its own file through `LoadInfo`. The
 * `IeAnim` routine then works through the queue and hands the texts to the queued callbacks, which
 * fill the lists. All kinds are thus registered before the first text arrives, and a lookup in
 * between finds a table without rows instead of throwing.
 */
#include "client/tables/TplTool.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/i18n/I18n.h"
#include "client/tables/AppEnums.h"
#include "client/tables/TplRow.h"
#include "engine/base/Log.h"
#include "engine/bundle/TextAsset.h"

namespace selvarn {
namespace {

// Ties a kind to its file name without "tpl_". The stem is written out because it cannot be
// derived from the enum name: `Tutorial_GuMu` has "tutorial_shandong".
struct TableFile {
    eTplType type;
    std::string_view stem;
};

/// In the order of loading.
constexpr TableFile kFiles[] = {
    {eTplType::MapEvent, "event"},
    {eTplType::HeroInfo, "hero"},
    {eTplType::CardInfo, "card"},
    {eTplType::GeneralCard, "card_general"},
    {eTplType::SummonCard, "card_summon"},
    {eTplType::FormationCard, "card_formation"},
    {eTplType::CounterCard, "card_counter"},
    {eTplType::Npc, "npc"},
    {eTplType::NpcDeck, "npc_deck"},
    {eTplType::NpcProps, "npc_props"},
    {eTplType::Drop, "drop"},
    {eTplType::Floor, "floor"},
    {eTplType::Dreamland, "dreamland"},
    {eTplType::DreamlandProgress, "dreamland_progress"},
    {eTplType::Buff, "buff"},
    {eTplType::Suit, "suit"},
    {eTplType::Item, "item"},
    {eTplType::EquipProp, "equip_props"},
    {eTplType::Skill, "skill"},
    {eTplType::Weapon, "weapon"},
    {eTplType::Talent, "talent"},
    {eTplType::Stroy, "story"},
    {eTplType::Achieve, "achievement"},
    {eTplType::AchieveAward, "achievement_awards"},
    {eTplType::Topup, "topup"},
    {eTplType::Vip, "vip"},
    {eTplType::VipExp, "vip_exp"},
    {eTplType::Formula, "formula"},
    {eTplType::UpgradeStar, "upgrade_star"},
    {eTplType::MeridianConsume, "meridian_consume"},
    {eTplType::MeridianProps, "meridian_props"},
    {eTplType::Task, "task"},
    {eTplType::DreamlandEvent, "dreamland_event"},
    {eTplType::DreamlandReward, "dreamland_reward"},
    {eTplType::MapAffix, "map_affix"},
    {eTplType::Exp, "exp"},
    {eTplType::Tutorial, "tutorial"},
    {eTplType::Tutorial_Weapon, "tutorial_weapon"},
    {eTplType::Dialog, "dialog"},
    {eTplType::OriginDeck, "origin_deck"},
    {eTplType::Tutorial_HuaShan, "tutorial_huashan"},
    {eTplType::Tutorial_Damo, "tutorial_damo"},
    {eTplType::Tutorial_GuMu, "tutorial_shandong"},
    {eTplType::Tutorial_ZhuLin, "tutorial_zhulin"},
    {eTplType::Tutorial_BingHuoDao, "tutorial_binghuodao"},
    {eTplType::Tutorial_ShiBei1, "tutorial_shibei1"},
    {eTplType::Tutorial_ShiBei2, "tutorial_shibei2"},
    {eTplType::Tutorial_Shop, "tutorial_shop"},
    {eTplType::Tutorial_Task, "tutorial_task"},
    {eTplType::RobotProp, "robot_prop"},
    {eTplType::RobotSkill, "robot_skill"},
    {eTplType::RobotEquip, "robot_equip"},
    {eTplType::RobotShop, "robot_shop"},
    {eTplType::RobotExp, "robot_exp"},
    {eTplType::RobotBuff, "robot_buff"},
    {eTplType::RobotEquipUpgrade, "robot_equip_upgrade"},
    {eTplType::RobotEquipBreakup, "robot_equip_breakup"},
    {eTplType::Tutorial_Event, "tutorial_event"},
    {eTplType::Tutorial_HeroUpgrade, "tutorial_heroupgrade"},
    {eTplType::SevenDay, "event_sevenday"},
    {eTplType::Star_Props, "star_props"},
    {eTplType::GiftPack, "giftpack"},
    {eTplType::StoreSpecial, "store_special"},
    {eTplType::ShopExChange, "shop_exchange"},
    {eTplType::ZhanHunUpgrade, "zhanhun_upgrade"},
    {eTplType::Tutorial_robot_Anim, "tutorial_robot_anim"},
    {eTplType::Tutorial_robot_4Ji, "tutorial_robot_4ji"},
    {eTplType::Tutorial_robot_6Ji, "tutorial_robot_6ji"},
    {eTplType::StoreSkin, "store_skin"},
    {eTplType::HeroSkin, "hero_skin"},
    {eTplType::Genre, "card_genre"},
};

// `GetTplDatas` returns a reference, so its empty answer needs a list that outlives the call.
const ITplList::Rows kNoRows;

// The region picks the bundle, and the path is the same in both.
Shared<TextAsset> FindText(const std::string& path) {
    const bool traditional = KApp::GetRegionType() == eRegionType::TW;
    return KLoad::LoadTex(traditional ? eABType::UnlessLoginTpl_TW : eABType::UnlessLoginTpl, path);
}

// Logs a missing text or an `Error` from the reader and returns normally, so that one bad table
// does not keep the routine from reading the rest.
void HandOver(const std::string& path, const Shared<TextAsset>& text, const Action<const std::string&>& reader) {
    const auto failure = [&path] { return I18n::GetText("加载:") + path + I18n::GetText("错误"); };
    if (!text) return Log::Error(failure());
    try {
        reader(text->GetText());
    } catch (const Error& error) {
        Log::Error("{}: {}", failure(), error.what());
    }
}

}  // namespace

TplTool::TplTool() {}

void TplTool::StartLoading(Action<float> progress, Action<> finsh) {
    // Both callbacks are replaced before the check below, so a call after a finished load runs the
    // new `finsh` and not the one from last time.
    delProgress = std::move(progress);
    delFinsh = std::move(finsh);
    if (loadFinsh) {
        if (delFinsh) delFinsh();
        return;
    }
    // Begins with an empty map, so `LoadTpl` can meet a kind twice only if `kFiles` lists it
    // twice.
    dicAllInfo.emplace();
    for (const TableFile& file : kFiles) LoadTpl(file.type);
}

void TplTool::ClearInfo() {
    // Only the map is emptied. The optional keeps its value, so from here until the next loading
    // `GetTplDatas` throws instead of giving the empty list.
    if (dicAllInfo) dicAllInfo->clear();
    queue.clear();
    maxLength = 0;
    loadFinsh = false;
    isLoading = false;
    // A routine that began at 3 finds 4 when it wakes and ends. A plain flag would not do, since a
    // new load could reset it before the old routine looks.
    ++timesCleared;
}

Shared<ITplList> TplTool::GetTplList(eTplType type) const {
    if (dicAllInfo) {
        if (const auto found = dicAllInfo->find(type); found != dicAllInfo->end()) return found->second;
    }
    throw Error("{}{}{}", I18n::GetText("没有加载过: "), EnumName(type), I18n::GetText(" 类型的tpl数据"));
}

const ITplList::Rows& TplTool::GetTplDatas(eTplType type) const {
    return dicAllInfo ? GetTplList(type)->GetDatas() : kNoRows;
}

Shared<TplData> TplTool::GetTplData(eTplType type, int id) const { return GetTplList(type)->GetData(id); }

// The type `CardInfo` gives "tpl_card"; a kind without a file gives the bare "tpl_".
std::string TplTool::GetTplPath(eTplType type) {
    const auto file = std::ranges::find(kFiles, type, &TableFile::type);
    return "tpl_" + std::string(file == std::end(kFiles) ? "" : file->stem);
}

std::vector<eTplType> TplTool::GetTplTypes() {
    std::vector<eTplType> types;
    for (const TableFile& file : kFiles) types.push_back(file.type);
    return types;
}

void TplTool::LoadTpl(eTplType type) {
    if (dicAllInfo->contains(type)) {
        Log::Error(I18n::GetText("已经加载过: ") + EnumName(type) + I18n::GetText("的tpl数据了"));
        return;
    }
    // Progress is divided by this count. It reaches its full value within `StartLoading`, before
    // the routine can report the first fraction.
    ++maxLength;
    const Shared<ITplList> table = TplRowClasses::MakeList(type);
    table->LoadData(GetTplPath(type), type);
    dicAllInfo->emplace(type, table);
}

void TplTool::LoadInfo(std::string path, Action<const std::string&> callback) {
    queue.push_back({std::move(path), std::move(callback)});
    // A single routine serves the whole queue: the first call starts it, and calls made while it
    // runs only add to its work.
    if (isLoading) return;
    isLoading = true;
    StartRoutine(IeAnim());
}

Routine TplTool::IeAnim() {
    // Remembers which load this routine belongs to.
    const int clearedAtStart = timesCleared;
    for (int count = 1; !queue.empty(); ++count) {
        // Moved out of the queue into the routine's own frame, because `ClearInfo` may empty the
        // queue while the routine waits.
        const QueuedFile file = std::move(queue.front());
        queue.pop_front();
        const Shared<TextAsset> text = FindText(file.path);
        co_await NextFrame();
        // The load was given up during the wait. Leave without touching `isLoading` or
        // `loadFinsh`, which may already belong to a newer load.
        if (timesCleared != clearedAtStart) co_return;

        HandOver(file.path, text, file.callback);
        // A table that failed counts as well, so the fraction still advances: the third of four
        // tables gives 0.75.
        if (delProgress) Guarded([&] { delProgress(static_cast<float>(count) / static_cast<float>(maxLength)); });
        // The reader or the progress callback may itself have called `ClearInfo`, so the check is
        // needed again before the next file is taken.
        if (timesCleared != clearedAtStart) co_return;
    }
    // Both flags are set before the callback, so that a `LoadInfo` made inside it starts a new
    // routine and a `StartLoading` sees the tables as read.
    isLoading = false;
    loadFinsh = true;
    if (delFinsh) delFinsh();
}

}  // namespace selvarn
