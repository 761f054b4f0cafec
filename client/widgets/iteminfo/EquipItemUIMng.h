#pragma once

#include "client/core/Singleton.h"
#include "client/widgets/iteminfo/EquipItemUICtr.h"

namespace selvarn {

class DailyDreamlandModel;
class GameHeroModel;
class JsonEquipModel;
class JsonItemModel;
class JsonWeaponModel;

/// Opens the popup that explains a good, a hero, a weapon or the daily dreamland. Every opening hides the popup's
/// buttons, so give it those afterwards:
///
///     EquipItemUIMng::Instance().ShowInfo(weapon, isMp).SetClickInfo({text, takeOff});
///     EquipItemUIMng::Instance().ShowInfo(map).GetUI()->SetMapEnter(startRun);
///
/// `isMp` says that the hero or the weapon serves a team that spends inner energy rather than rage.
class EquipItemUIMng : public Singleton<EquipItemUIMng> {
public:
    /// Any goods record, treasure maps and a run's equipment included.
    EquipItemUIMng& ShowInfo(const Shared<JsonItemModel>& item);
    /// What the player has of those goods, or else one of them.
    EquipItemUIMng& ShowGoods(int goodsId);
    EquipItemUIMng& ShowInfo(const Shared<JsonEquipModel>& piece);
    EquipItemUIMng& ShowInfo(const Shared<GameHeroModel>& hero, bool isMp);
    EquipItemUIMng& ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp);
    /// A hero whom the player owns.
    EquipItemUIMng& ShowInfoHero(int heroId);
    EquipItemUIMng& ShowDaily(int dreamlandId, Shared<DailyDreamlandModel> daily,
                              Action<Shared<DailyDreamlandModel>> chooseDifficulty);

    // These change the popup that is open.

    void SetClickInfo(EquipItemUICtr::Choice first, EquipItemUICtr::Choice second = {});
    void UpdateRobotEquip(const Shared<JsonEquipModel>& piece);

    /// The popup opened last; none before the first opening of a scene.
    Ref<EquipItemUICtr> GetUI() const;

private:
    friend Singleton;
    EquipItemUIMng();

    /// Opens the popup, or raises it.
    Ref<EquipItemUICtr> GetUICtr();

    Ref<EquipItemUICtr> uiCtr;
};

}  // namespace selvarn
