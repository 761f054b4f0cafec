/*
 * Opens a box by rolling a few kinds of reward, filling each with a concrete amount or item, and
 * handing them to the choosing page. The pick comes back to SelectInfoClick, which applies it and
 * then ends the cell; declining ends it too. Kinds and contents come from the cell's one seeded
 * generator, so a draw added, removed or moved changes what the later ones give.
 */
#include "client/screens/dreamland/events/MapEventTreasureBoxUICtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/pages/BattleFindCardUICtr.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// In the order of the draw.
enum class BoxReward { Equip, Gold, Food, Health, Card, Count };

constexpr int kBoxRewards = 2;
// The reward's label spells out 10% by itself, so the two must change together.
constexpr int kBoxHealPercent = 10;

}  // namespace

SELVARN_COMPONENT(MapEventTreasureBoxUICtr);

void MapEventTreasureBoxUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    const auto map = GetCurTpl();
    UpdateSelectItem({MakeOption(Effect::kaibaoxiang, map->choice1), MakeOption(Effect::Raoguoqu, map->choice2)});
    // Opening a box hides the row, and the panel is used again for the next one.
    traAllItem->SetActive(true);
}

void MapEventTreasureBoxUICtr::SelectClick(Option option) {
    if (option->EffectType != Effect::kaibaoxiang) return Leave();
    // This must be set before the rolls, because the card roll reads it. A value above 0 also adds
    // a third reward to the usual two.
    rangeInfo = GamePlayerMng::Instance().talents.GetEventAddOneRange(eMapEventType::TreasureBox);
    const int count = kBoxRewards + (rangeInfo > 0 ? 1 : 0);
    Options rewards;
    for (const int kind : KTool::RangeInt(static_cast<int>(BoxReward::Count), count, random))
        rewards.push_back(RollReward(kind));
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::comomn_PanelOpen);
    traAllItem->SetActive(false);
    BattleFindCardUICtr::RealShowTreasureInfo(seed, rewards, {this, &MapEventTreasureBoxUICtr::SelectInfoClick}, false);
}

MapEventUICtr::Option MapEventTreasureBoxUICtr::RollReward(int kind) {
    switch (static_cast<BoxReward>(kind)) {
        case BoxReward::Equip:
            return MakeOption(Effect::AddEquip, "", MapEquipGenMng::Instance().RangeEquip(random, eEquipmentType::All));
        case BoxReward::Gold: {
            // The upper bound is left out, so this gives 20 to 40 coins.
            const int gold = random->Next(20, 41);
            return MakeOption(Effect::Gold, I18n::GetText("+铜钱") + std::to_string(gold), gold);
        }
        case BoxReward::Food: {
            const int food = random->Next(2, 5);
            return MakeOption(Effect::OpFoodPower,
                              fmt::format("+{}{}", food, DreamPlayerMng::Instance().supplies.GetFoodDesc()), food);
        }
        case BoxReward::Health:
            return MakeOption(Effect::CurHp, I18n::GetText("恢复10%气血"), kBoxHealPercent);
        default: {
            const int card = CardLoadMng::Instance().SpawnCardRangeByType(false, random, 0, rangeInfo);
            // Coins never fall back further, so the call goes only one level deep. The box may
            // then offer coins twice.
            if (card == CardLoadMng::kNoCard) return RollReward(static_cast<int>(BoxReward::Gold));
            return MakeOption(Effect::ConCard, "", card);
        }
    }
}

void MapEventTreasureBoxUICtr::SelectInfoClick(Option reward) {
    if (!reward) return Leave();
    // The cell is ended by the callback, not here, as the reward may first need an answer from the
    // player.
    Apply(reward, GainStyle::FlyToMap, {this, &MapEventTreasureBoxUICtr::FinishCell});
}

void MapEventTreasureBoxUICtr::Leave() { FinishCell(""); }

}  // namespace selvarn
