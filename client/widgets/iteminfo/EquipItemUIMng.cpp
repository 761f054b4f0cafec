/*
 * Gives the rest of the client one place from which to open the item popup. Each Show method goes
 * through GetUICtr, which opens the popup and remembers it, and then passes the record on.
 * SetClickInfo and UpdateRobotEquip work on the remembered popup without opening it, so they need
 * an earlier Show call.
 */
#include "client/widgets/iteminfo/EquipItemUIMng.h"

#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/iteminfo/EquipItemUICtr.h"

namespace selvarn {

EquipItemUIMng::EquipItemUIMng() = default;

EquipItemUIMng& EquipItemUIMng::ShowInfo(const Shared<JsonItemModel>& item) {
    GetUICtr()->ShowInfo(item);
    return *this;
}

EquipItemUIMng& EquipItemUIMng::ShowGoods(int goodsId) {
    // A good that the player does not hold is shown through a temporary record with a count of 1,
    // which never enters the bag.
    const Shared<JsonItemModel> held = GamePlayerMng::Instance().bag.GetGood(goodsId);
    return ShowInfo(held ? held : MakeShared<JsonItemModel>(goodsId, 1));
}

EquipItemUIMng& EquipItemUIMng::ShowInfo(const Shared<JsonEquipModel>& piece) {
    GetUICtr()->ShowInfo(piece);
    return *this;
}

EquipItemUIMng& EquipItemUIMng::ShowInfo(const Shared<GameHeroModel>& hero, bool isMp) {
    GetUICtr()->ShowInfo(hero, isMp);
    return *this;
}

EquipItemUIMng& EquipItemUIMng::ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp) {
    GetUICtr()->ShowInfo(weapon, isMp);
    return *this;
}

EquipItemUIMng& EquipItemUIMng::ShowInfoHero(int heroId) {
    const auto hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
    // Thrown before the popup opens, so an unknown hero leaves the screen as it was.
    if (!hero) throw Error("the player does not own the hero {}", heroId);
    return ShowInfo(hero, false);
}

EquipItemUIMng& EquipItemUIMng::ShowDaily(int dreamlandId, Shared<DailyDreamlandModel> daily,
                                          Action<Shared<DailyDreamlandModel>> chooseDifficulty) {
    GetUICtr()->ShowDaily(dreamlandId, std::move(daily), std::move(chooseDifficulty));
    return *this;
}

void EquipItemUIMng::SetClickInfo(EquipItemUICtr::Choice first, EquipItemUICtr::Choice second) {
    uiCtr->ShowInfo(std::move(first), std::move(second));
}

// Goes to the open popup directly. Through GetUICtr it would count as a new opening, and the
// buttons would be hidden.
void EquipItemUIMng::UpdateRobotEquip(const Shared<JsonEquipModel>& piece) { uiCtr->ShowInfo(piece); }

Ref<EquipItemUICtr> EquipItemUIMng::GetUI() const { return uiCtr; }

Ref<EquipItemUICtr> EquipItemUIMng::GetUICtr() {
    // Assigned anew on each opening, so GetUI gives the popup of the latest one.
    uiCtr = KUISingleton::Instance().OpenPopupEnterAnim(KUIName_UnLessLogin::EquipItemCommonUICtr).As<EquipItemUICtr>();
    return uiCtr;
}

}  // namespace selvarn
