/*
 * Runs a contract for one card or one piece of equipment. UpdateInfo takes the wanted option from
 * the cell or rolls one, and ReadWanted turns it into cardId or equipId, leaving the other at
 * kNotWanted. The hand-over, the name messages and the task all work from these two ids. A
 * hand-over reports itself through FinshHeTong and then closes the cell, while taking the contract
 * along only stores the task and closes.
 */
#include "client/screens/dreamland/events/MapHeTongUICtr.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/core/tools/SeededRandom.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventData.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/party/MapEquipGenMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/screens/dreamland/pages/MapSelectItemUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/goods/TplItem.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

/// What is wanted when a draw has given nothing.
constexpr int kFallbackEquipId = 2001;
constexpr int kFallbackCardId = 1;

void ShowNotOwned(const std::string& name) {
    KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Common_NoHave) + name);
}

}  // namespace

SELVARN_COMPONENT(MapHeTongUICtr);

void MapHeTongUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    // Only an empty list leads to a roll. A cell that already has its options keeps the first as
    // the wanted one, so opening it again does not change the contract.
    const Option wanted = eventData->ListCurSelectData.empty() ? RollWanted() : eventData->ListCurSelectData[0];
    // Must come before the options are shown and before IsFinshHeTong is asked: it may replace the
    // option's id, and it sets the ids that the check reads.
    ReadWanted(*wanted);
    const auto map = GetCurTpl();
    wanted->SetBtnDescInfo(map->choice1);
    UpdateSelectItem({wanted, MakeOption(Effect::Raoguoqu, map->choice2)});
    arrayUICtr[0]->SetHeTongNoClick(IsFinshHeTong());
}

MapEventUICtr::Option MapHeTongUICtr::RollWanted() {
    // An odd draw asks for equipment and an even one for a card: 37 gives equipment, 0 or 64 a
    // card.
    if (random->Next(0, 100) % 2 == 1) {
        return MakeOption(Effect::AddEquip, "", MapEquipGenMng::Instance().RangeEquip(random, eEquipmentType::All));
    }
    return MakeOption(Effect::ConCard, "", CardLoadMng::Instance().SpawnCardRangeByType(true, random, 0, 0));
}

void MapHeTongUICtr::ReadWanted(MapEventSelectData& wanted) {
    // The panel outlives a lost run, whose contract must not leak into the next one's.
    cardId = equipId = kNotWanted;
    // A reference, so a fallback is written back into the option and both agree. A wanted card
    // with id 0 becomes 1 in the option and in cardId, while 7 stays 7 in both.
    int& id = wanted.EffectIdOrPower;
    if (wanted.EffectType != Effect::AddEquip) {
        cardId = id = id < 1 ? kFallbackCardId : id;
        return;
    }
    equipId = id = id < 1 ? kFallbackEquipId : id;
    // An id without a row in the item table gets an empty description instead of a name.
    const auto item = TplItem::GetTpl(equipId);
    wanted.SetTexDescInfo(item ? KExtend::ChangeStrColor(item->GetName(), ColorConst::GreenLow) : "");
}

void MapHeTongUICtr::WordAnimEnd() {
    MapEventUICtr::WordAnimEnd();
    // The bag is the only record of the gift: as long as the item is missing from it, the end of
    // the text gives the item again.
    if (GamePlayerMng::Instance().bag.HaveGood(TplItem::hetongShop)) return;
    KGuideManager::Instance().GetGuideReward(KGuideManager::kHeTongReward);
    DreamMapMng::Instance().GetGains().AddItemWithAnim(TplItem::hetongShop, 1);
}

bool MapHeTongUICtr::IsFinshHeTong() const {
    // Both ids are looked up although one of them is kNotWanted, so this relies on no card or
    // piece having the id -1.
    return DreamPlayerMng::Instance().deck.HaveCard(cardId) || DreamPlayerMng::Instance().equipment.GetEquip(equipId);
}

void MapHeTongUICtr::SelectClick(Option option) {
    if (option->EffectType == Effect::AddEquip) return GiveEquip();
    if (option->EffectType == Effect::ConCard) return GiveCard();
    // Whatever is neither of the two hand-overs takes the contract along. The task gets both ids,
    // for example card 7 and equipment -1.
    DreamPlayerMng::Instance().history.AddTask(MakeShared<MapTaskModel>(cardId, equipId));
    CloseEvent();
}

void MapHeTongUICtr::GiveEquip() {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    const auto piece = team.equipment.GetEquip(equipId);
    // With no piece to read the name from, one is spawned for it. The contract stays open, as it
    // does in GiveCard when the card is missing.
    if (!piece) return ShowNotOwned(MapEquipGenMng::Instance().SpawnEquip(equipId, seed)->GetGoodName());
    // The piece leaves first, so that the health check and the refreshed numbers are based on the
    // equipment that remains.
    team.equipment.RemoveEquip(piece);
    // A piece that was worn may have carried all the health that was left.
    team.numbers.CheckDeadEquipChange();
    team.numbers.UpdateUserInfo();
    FinshHeTong();
    CloseEvent();
}

void MapHeTongUICtr::GiveCard() {
    // `GetCards` has only the deck's first copy, which may be the upgraded one.
    auto copies = DreamPlayerMng::Instance().deck.GetAllCards();
    // Thins out a local list, not the deck itself. If no copy is left, SelectSuitCard returns null
    // and the player only sees the card's name.
    std::erase_if(copies, [this](const auto& copy) { return copy->Tid != cardId; });
    const auto card = SelectSuitCard(copies);
    if (!card) return ShowNotOwned(CardLoadMng::Instance().GetCard(cardId)->GetName());
    DreamPlayerMng::Instance().deck.RemoveCard(card);
    FinshHeTong();
    CloseEvent();
}

Shared<CardModel> MapHeTongUICtr::SelectSuitCard(const std::vector<Shared<CardModel>>& cards) {
    // Taking the minimum of an empty range is undefined, so this check has to come first.
    if (cards.empty()) return nullptr;
    // The smallest pair wins, and the star is negated so that a higher one counts as smaller. Of
    // (0, -2), (0, -3) and (1, -5) the second is taken: not upgraded, three stars. Among equals
    // the first in the list wins.
    return std::ranges::min(cards, {},
                            [](const auto& card) { return std::pair(card->GetHaveLevel(), -card->GetStar()); });
}

void MapHeTongUICtr::FinshHeTong() {
    DreamPlayerMng::Instance().history.FinishHeTong();
    KNetMng::Instance().RequireInfo(KNetName::Require::FinishHeTong,
                                    Json::Object({{"CardId", cardId}, {"EuqipId", equipId}}), true);
}

void MapHeTongUICtr::CloseEvent() { FinishCell(""); }

}  // namespace selvarn
