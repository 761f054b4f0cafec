#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class DailyDreamlandModel;
class Json;
class ProgressGetItemUICtr;
class TplDreamland;
class TplDreamlandProgress;

/// A dreamland's ladder of difficulty steps, from which a run starts or a passed step's reward is claimed. It also
/// lists the dreamland's teaching battles. "XueZhan" is the blood battle: the same steps for more stamina and drops.
class DreamlandProgressRewardUICtr : public KUIPanel {
public:
    /// With `daily`, its steps start the daily challenge.
    static void Opendiff(int dreamId, int teamIndex, Shared<DailyDreamlandModel> daily);
    static void OpenTutor(int dreamId);
    /// Whether this region has the dreamland, and a step's reward can be claimed.
    static bool HaveInfo(int dreamId);
    /// The place of a step's row among its dreamland's claimed flags.
    static int GetIndex(int dreamlandId, int id);

    void Init() override;
    /// Takes the arguments of either opening.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    /// Shows the ladder, on its normal lane.
    void UpdateDiff();
    /// Shows the teaching battles.
    void UpdateTotor();
    /// Shows the normal lane, or else the blood battle's.
    void UpdateModel(bool normal);
    void BtnNormalClick();
    void BtnXueZhanClick();

    /// The step is marked only by the reply, and the server pushes the goods itself.
    void RequreLandAward(Ref<ProgressGetItemUICtr> item, Shared<TplDreamlandProgress> step);
    void LandAwardFetchRes(const Json& body);

private:
    /// The steps on offer, the highest first.
    std::vector<Shared<TplDreamlandProgress>> GetShownSteps(bool normal) const;
    void ShowXueZhan(bool show);

    Child<Text> texTitle{this, "texDreamland"};
    RowList<ProgressGetItemUICtr> rows;
    Child<Node> parent{this, "Parent"};
    Ref<Button> btnNormal;
    Child<Text> texNormal{this, "texNormal"};
    Vec2 normalPos;
    Ref<Button> btnXueZhan;
    Child<Text> texXueZhan{this, "texXueZhan"};
    Vec2 xueZhanPos;

    Shared<TplDreamland> info;
    int dreamlandId = 0;
    /// Shows the teaching battles in place of the ladder.
    bool isTeaching = false;
    int team = 0;
    Shared<DailyDreamlandModel> daily;
    int curProgress = 0;

    // The claim that is waiting for the server.
    Ref<ProgressGetItemUICtr> itemUI;
    Shared<TplDreamlandProgress> progress;
};

}  // namespace selvarn
