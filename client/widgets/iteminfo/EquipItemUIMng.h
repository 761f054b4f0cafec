#pragma once

#include <string>

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class DailyDreamlandModel;
class EquipItemUICtr;
class GameHeroModel;
class JsonEquipModel;
class JsonItemModel;
class JsonWeaponModel;

/// Opens the popup that explains a good, a hero, a weapon or the daily dreamland. Every opening hides the popup's
/// buttons, so give it those afterwards:
///
///     EquipItemUIMng::Instance().ShowInfo(weapon, isMp).SetClickInfo(text, takeOff, true, "", nullptr, true);
///     EquipItemUIMng::Instance().ShowInfo(map).GetUI()->SetMapEnter(startRun);
///
/// `isMp` says that the hero or the weapon serves a team that spends inner energy rather than rage.
class EquipItemUIMng : public Singleton<EquipItemUIMng> {
public:
    /// Any goods record, treasure maps and a run's equipment included.
    EquipItemUIMng& ShowInfo(const Shared<JsonItemModel>& item);
    EquipItemUIMng& ShowInfo(const Shared<JsonEquipModel>& piece);
    EquipItemUIMng& ShowInfo(const Shared<GameHeroModel>& hero, bool isMp);
    EquipItemUIMng& ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp);
    /// A hero whom the player owns.
    EquipItemUIMng& ShowInfoHero(int heroId);
    EquipItemUIMng& ShowDaily(int dreamlandId, Shared<DailyDreamlandModel> daily,
                              Action<Shared<DailyDreamlandModel>> chooseDifficulty);

    // These change the popup that is open.

    /// A button without a text is hidden. With `close` it closes the popup before its action runs.
    void SetClickInfo(const std::string& text1, Action<> action1, bool close1, const std::string& text2,
                      Action<> action2, bool close2);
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
