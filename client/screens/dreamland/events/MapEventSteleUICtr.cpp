/*
 * Offers the team one randomly drawn special power for a card of the deck, or the choice to pass
 * by. The power is drawn while the options are built and kept in powerId, so the offer's text, the
 * search for a suitable card and the grant all mean the same one. Either answer ends the cell.
 */
#include "client/screens/dreamland/events/MapEventSteleUICtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/CardModel.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/core/tools/SeededRandom.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/dreamland/EventTools.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

using Effect = eMapEventEffectType;

}  // namespace

SELVARN_COMPONENT(MapEventSteleUICtr);

void MapEventSteleUICtr::UpdateInfo(Shared<MapItemData> cell) {
    MapEventUICtr::UpdateInfo(std::move(cell));
    // The base's UpdateInfo must run first, since it makes the generator from this cell's seed.
    powerId = TplCard::cardSpecialIds[random->Next(0, static_cast<int>(TplCard::cardSpecialIds.size()))];
    const std::string offer = I18n::GetText("随机给予一张卡牌") + GetPowerName() + I18n::GetText("效果");
    UpdateSelectItem({MakeOption(Effect::SteleStudy, offer), MakeOption(Effect::Raoguoqu, GetCurTpl()->choice2)});
}

std::string MapEventSteleUICtr::GetPowerName() const { return DealCardPowerFactroy::GetDeal(powerId)->GetEffectName(); }

void MapEventSteleUICtr::SelectClick(Option option) {
    FinishCell(option->EffectType == Effect::SteleStudy ? Study() : "");
}

std::string MapEventSteleUICtr::Study() {
    auto cards = DreamPlayerMng::Instance().deck.GetAllCards();
    // Only cards without the power stay in the draw: of 5 cards with 2 that have it, one of 3 is
    // picked.
    std::erase_if(cards, [this](const auto& card) { return card->HaveBattleEffect(powerId); });
    // The cell is still used up in this case, with an empty message.
    if (cards.empty()) return "";
    const auto& card = cards[random->Next(0, static_cast<int>(cards.size()))];
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_add_buff);
    card->OpSpecialPower(static_cast<eCardSpecialPower>(powerId));
    return KExtend::ChangeStrColor(card->GetName(), ColorConst::Red) + I18n::GetText("获得效果:") + GetPowerName();
}

}  // namespace selvarn
