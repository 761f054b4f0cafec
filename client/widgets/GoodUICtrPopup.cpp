// What a tap on a goods cell opens.

#include "client/battle/CardModel.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"

namespace selvarn {
namespace {

/// The popup stays open beneath the screen that its button opens.
void OfferDetail(std::string_view label, Action<> open) {
    EquipItemUIMng::Instance().SetClickInfo({I18n::GetText(label), std::move(open), /*close=*/false});
}

void OpenHero(int heroId) {
    // Ids up to and including `maxHeroId` open the hero's panel; higher ones only get a message.
    if (heroId <= TplHero::maxHeroId) {
        KUISingleton::Instance().OpenPopupNormal(KUIName_DreamAndGame::GameHeroInfoUICtr, {heroId, /*canMai=*/false});
    } else {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("暂未开放,敬请期待"));
    }
}

void OpenWeapon(const Shared<JsonWeaponModel>& weapon) {
    // An empty result means that the panel couldn't be made. Nothing has opened then, so a message
    // answers the tap instead.
    if (KUISingleton::Instance().OpenPopupNormal(KUIName_Game::GameWeaponInfoUICtr, {weapon})) return;
    // The scene of a run doesn't have this panel.
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText("离开幻境后方可查看"));
}

void OpenCard(int cardId) { BattleCardInfoUICtr::ShowInfoNormal(CardLoadMng::Instance().GetCard(cardId), {}); }

// Shows the popup first and then adds what fits the item. The checks run in order and the first
// match ends them, so an item gets at most one detail button.
void ShowItem(const Shared<JsonItemModel>& item) {
    EquipItemUIMng& popup = EquipItemUIMng::Instance().ShowInfo(item);
    if (const auto drawing = item->GetTplWeapon()) {
        const auto weapon = GamePlayerMng::Instance().weapons.GetWeapon(drawing->id);
        // A weapon that the player doesn't have gives an empty record and so no button. The
        // callback holds the record itself, which keeps it alive until the button is used.
        if (weapon) OfferDetail("神兵详情", Unowned([weapon] { OpenWeapon(weapon); }));
    } else if (const auto hero = item->GetTplHero()) {
        // Only the id is captured, here and for cards, so the callback doesn't hold on to the
        // table row.
        OfferDetail("武侠详情", Unowned([id = hero->id] { OpenHero(id); }));
    } else if (const auto card = item->GetTplCard()) {
        OfferDetail("卡牌详情", Unowned([id = card->id] { OpenCard(id); }));
    } else if (item->GetGoodType() == eGoodType::RobotEquip) {
        // The item's id is the equipment's id raised by `itemAdd`, so an item at `itemAdd` + 7
        // stands for equipment 7. The record is made just for this popup.
        popup.UpdateRobotEquip(MakeShared<JsonEquipModel>(item->Tid - JsonEquipModel::itemAdd));
    }
}

}  // namespace

void GoodUICtr::NormalShowInfo(Ref<GoodUICtr> cell) { NormalShowInfoByItem(cell->GetGood()); }

// The classes are tried in turn and the first that fits decides. Only goods of the item class go
// through `ShowItem` and can get its detail button; a weapon or a piece of robot equipment goes
// straight to the popup.
void GoodUICtr::NormalShowInfoByItem(const Shared<IGoodUI>& good) {
    if (const auto item = good.As<JsonItemModel>()) {
        ShowItem(item);
    } else if (const auto weapon = good.As<JsonWeaponModel>()) {
        EquipItemUIMng::Instance().ShowInfo(weapon, false);
    } else if (const auto piece = good.As<JsonEquipModel>()) {
        EquipItemUIMng::Instance().ShowInfo(piece);
    }
}

}  // namespace selvarn
