/*
 * Lets the player search the body or walk on; walking on finishes the cell without a message. A
 * search gives one reward, which the tutorial's first run takes from the guide and other runs roll
 * from the cell's generator. Both are applied in the same way and differ in what runs afterwards.
 */
#include "client/screens/dreamland/events/MapEventCorpseUICtr.h"

#include "client/core/tools/SeededRandom.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/run/RunGains.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// In the order of the draw.
enum class CorpseReward { Card, Food, Gold, Count };

}  // namespace

SELVARN_COMPONENT(MapEventCorpseUICtr);

void MapEventCorpseUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    const auto map = GetCurTpl();
    UpdateSelectItem({MakeOption(Effect::CorpseOpen, map->choice1), MakeOption(Effect::Kuaguoqu, map->choice2)});
}

void MapEventCorpseUICtr::SelectClick(Option option) {
    if (option->EffectType != Effect::CorpseOpen) return FinishCell("");
    const auto& guide = KGuideManager::Instance();
    if (guide.GetCurProgress() == GuideStage::kFirstRun) {
        // The guide names the card, so neither the kind nor the card is left to chance in this
        // run.
        Apply(MakeOption(Effect::ConCard, "", guide.GetCorpseCardIndex()), GainStyle::FlyToMap,
              {this, &MapEventCorpseUICtr::FinishTutorialSearch});
    } else {
        Apply(RollReward(), GainStyle::FlyToMap, {this, &MapEventCorpseUICtr::FinishCell});
    }
}

MapEventUICtr::Option MapEventCorpseUICtr::RollReward() {
    // The kind is drawn before the amount or the card, all from one generator; another order would
    // change what the same seed gives.
    const auto kind = static_cast<CorpseReward>(random->Next(0, static_cast<int>(CorpseReward::Count)));
    if (kind == CorpseReward::Food) return MakeOption(Effect::OpFoodPower, "", random->Next(1, 4));
    if (kind == CorpseReward::Card) {
        const int card = CardLoadMng::Instance().SpawnCardRangeByType(false, random, 0, 0);
        if (card != CardLoadMng::kNoCard) return MakeOption(Effect::ConCard, "", card);
    }
    return MakeOption(Effect::Gold, "", random->Next(20, 40));
}

void MapEventCorpseUICtr::FinishTutorialSearch(const std::string& message) {
    FinishCell(message);
    // The guide is told last, when the reward has been applied and FinishCell has been called.
    KGuideManager::Instance().FinshCorpseCardIndex();
}

}  // namespace selvarn
