#pragma once

#include <map>
#include <vector>

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"
#include "engine/base/Math.h"

namespace selvarn {

class DreamInfo;
class DreamlandUICtr;
class GoodUICtr;
class JsonItemModel;
class JsonMapModel;
class MapItemData;
class Sprite;
struct MapItemPos;
enum class eMapEventState;
enum class eHeroSubFaction;
enum class ePlayerProperty;

/// The Dream scene: one dreamland run.
class DreamMapMng : public MonoSingleton<DreamMapMng>, public ISceneCtr {
public:
    using Frames = std::vector<Shared<Sprite>>;

    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

    /// Once in the application's life, before the first run.
    void Init();
    /// Whether a run is loaded.
    bool OnDreaming() const;
    /// Reloads the run's map from the account, after a reconnection.
    void RefreshInfo();
    /// Gains goods and treasure maps with the reward animation.
    void AddItemWithAnim(const std::vector<Shared<JsonItemModel>>& items,
                         const std::vector<Shared<JsonMapModel>>& maps);
    /// The server has changed the stamina by that much. The map screen tells of a loss.
    void SetChangeAp(int ap);

    /// The sum of the run's affixes of that type; 0 without a run.
    float GetMapAffixValue(int type) const;
    bool HaveMapAffixValue(int type) const;
    /// Whether the run is of a kind that has affixes: from a treasure map, or the daily one.
    bool HaveMapAffix() const;
    /// 0 without a run.
    int GetDreamId() const;

    /// The run gains these goods, with the reward animation. An id without an item row is ignored.
    void AddItemWithAnim(int goodsId, int count);
    /// Changes one of the run's numbers; false when there is too little to lose. `style` 0 shows nothing, 1 floats the
    /// number and 2 flies icons.
    bool ChangePropertyWithAnim(ePlayerProperty property, int change, int style);
    /// Ends the run, or else the saved one, with the server.
    void EndDreamGame(bool win, bool changeView);
    /// The dreamland whose lobby is to open once the run has ended.
    void SetWantDreamId(int id);
    /// Flies a cell of the closing reward popup to the bag, and then puts it back below `parent`.
    void GoodUIAnim(const Ref<GoodUICtr>& cell, const Ref<Node>& parent);

    /// The fight of that cell has been won, with that much health left.
    void BattleWin(const Shared<MapItemData>& cell, int curHp);
    /// Gives the cell's event that state, and saves. `addCount` counts it as finished once more; `quit` returns to the
    /// map.
    void FinishMapEvent(const MapItemPos& pos, eMapEventState state, bool addCount, bool quit);
    /// Where a side's summon stands; the origin without a travel view.
    Vec2 GetBBPos(bool isLeft, int index) const;

    /// The flash of a skill button.
    Frames LoadSkillBtn();
    /// The smoke in which a summon arrives.
    Frames LoadPetAnim();
    /// A boss's change of state.
    Frames LoadBossAnim();
    /// The frames of being hit, by the style of the blow.
    std::map<eHeroSubFaction, Frames> LoadBulletInfo();

    /// None while no run is loaded.
    Shared<DreamInfo> Info;
    /// The run's travel view.
    Ref<selvarn::DreamlandUICtr> DreamlandUICtr;

private:
    friend MonoSingleton;
    DreamMapMng() = default;

    int wantId = 0;
    int changeAp = 0;

    // Loaded at their first use.
    Frames skillBtnFrames;
    Frames petFrames;
    Frames bossFrames;
};

}  // namespace selvarn
