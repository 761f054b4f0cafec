/*
 * Layers a dreamland's scenery and starts and stops its motion with the walk. `Init` must come
 * first, since it finds the canvases and the moving pieces that later calls use. `StartMove` notes
 * whether a battle follows, and `EndMove` reads that to decide whether the foreground changes its
 * parent. `FinshMapEvent` stops the pieces and hides the snow.
 */
#include "client/screens/dreamland/map/DreamConMapUICtr.h"

#include "client/assets/KResourceMng.h"
#include "client/core/CanvasSortOrder.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/ui/KExtend.h"
#include "client/ui/effects/KMoveAnim.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/bundle/Template.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(DreamConMapUICtr);

void DreamConMapUICtr::Init(const Shared<TplDreamland>& dreamland) {
    traBg = GetGo<Canvas>("bg");
    traBg->SetSortingOrder(CanvasSortOrder::MapBg);
    traFont = GetGo<Canvas>("font");
    traFont->SetSortingOrder(CanvasSortOrder::UI);

    if (dreamland->id == TplDreamland::HuaShan) {
        const auto snow = KResourceMng::Instance().LoadResource<Template>("FX/Prefab/Effect/xuehua");
        goXueHua = snow->Instantiate(traFont->GetNode());
        goXueHua->GetOrAddComponent<Canvas>()->SetSortingOrder(CanvasSortOrder::MapParticle);
    }

    KExtend::GetCom(GetNode(), anims);
    for (const Ref<KMoveAnim>& anim : anims) anim->Init();
    ShowOrHideXueHua(false);
}

void DreamConMapUICtr::StartMove(bool fighting) {
    isFighting = fighting;
    for (const Ref<KMoveAnim>& anim : anims) anim->StartMove();
    SetParent(false);
    ShowOrHideXueHua(true);
}

void DreamConMapUICtr::EndMove() {
    for (const Ref<KMoveAnim>& anim : anims) anim->StopMove();
    if (isFighting) SetParent(true);
}

void DreamConMapUICtr::FinshMapEvent() {
    // An event can be cut short in the middle of the walk.
    for (const Ref<KMoveAnim>& anim : anims) anim->StopMove();
    ShowOrHideXueHua(false);
}

void DreamConMapUICtr::SetParent(bool toBattle) {
    if (!toBattle) return SetMapFontParent(GetNode()->GetParent());
    const Ref<KUIPanel> battle = KUISingleton::Instance().TryGetUI(KUIName_Dream::MapBattlingUICtr);
    // The battle screen is looked up and used at once, so it must exist before a walk to a battle
    // ends.
    SetMapFontParent(battle.As<MapBattlingUICtr>()->GetMapFont());
}

void DreamConMapUICtr::SetMapFontParent(const Ref<Node>& parent) {
    const Ref<Node> foreground = traFont->GetNode();
    foreground->SetParent(parent);
    // Aligning comes after the change of parent, since the new parent's place may differ from the
    // old one's.
    foreground->SetWorldPosition(GetNode()->GetWorldPosition());
    foreground->MoveToFront();
}

void DreamConMapUICtr::ShowOrHideXueHua(bool show) {
    if (goXueHua) goXueHua->SetActive(show);
}

void DreamConMapUICtr::OnDestroy() {
    // The foreground hangs below the stage or the battle screen, so destroying this node alone
    // would not take it along.
    if (traFont) traFont->GetNode()->Destroy();
}

}  // namespace selvarn
