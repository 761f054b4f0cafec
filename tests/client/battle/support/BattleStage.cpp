/*
 * Sets up the dreamland's window as the place of battles, and starts battles on it.
 * `OpenBattleStage` has to run first, as it stores the stage in `TutorialLevelMng`, where
 * `BeginOnStage` finds it. After that `BeginOnStage` can be called for one battle after another on
 * the same stage.
 */
#include "tests/client/battle/support/BattleStage.h"

#include "client/assets/KNormalAssetMng.h"
#include "client/battle/BattleInitData.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/teaching/TutorialLevelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/screens/dreamland/RunScreen.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/Engine.h"

namespace selvarn {

void OpenBattleStage(int dreamId) {
    const Shared<TplDreamland> dreamland = TplDreamland::GetTpl(dreamId);
    bool loaded = false;
    KNormalAssetMng::Instance().LoadAssetBundles({dreamland->GetAssetBundleName()}, nullptr,
                                                 Unowned([&loaded] { loaded = true; }));
    while (!loaded) Engine::Get().Step();

    const auto stage = KUISingleton::Instance().OpenWindow(KUIName_Dream::DreamlandUICtr).As<DreamlandUICtr>();
    stage->InitMapInfo(dreamland);
    TutorialLevelMng::Instance().bgUICtr = stage;
    // For the places of the summons.
    RunScreen::Instance().DreamlandUICtr = stage;
    DreamBattleMng::Instance().UseScreen({});
}

void BeginOnStage(const Shared<BattleInitData>& battle) {
    const Ref<DreamlandUICtr> stage = TutorialLevelMng::Instance().bgUICtr;
    for (const Ref<KSkelPeopleCtr>& old : stage->GetNode()->GetComponentsInChildren<KSkelPeopleCtr>()) old->End();
    for (const bool isLeft : {true, false}) {
        const BattleInitData::Figures& figures = isLeft ? battle->LeftHeroCtr : battle->RightHeroCtr;
        const int count = static_cast<int>(figures.size());
        for (int i = 0; i < count; ++i) {
            // Replaces the place that the figure got when it was made, which did not depend on the
            // stage.
            figures[i]->SetPos(stage->GetPos(ePointType::People, i, count, isLeft), Space::World);
            // The sides get opposite values, so that they face opposite ways.
            figures[i]->SetDir(!isLeft);
        }
    }
    // Comes last, so the battle begins with its figures already in place.
    DreamBattleMng::Instance().ChangeGameState(eBattleState::InitBattle, battle);
}

}  // namespace selvarn
