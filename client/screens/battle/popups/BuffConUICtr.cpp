/*
 * Lists a side's statuses beside its head. Open passes the side to Enter, which gathers the texts,
 * has InsInfo provide exactly as many rows, fills them in order and then places the list by the
 * width it measured. For the player's side the map's features take the first rows. The rows are
 * kept in `list` and reused from one opening to the next.
 */
#include "client/screens/battle/popups/BuffConUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/i18n/I18n.h"
#include "client/screens/battle/MapBattlingUICtr.h"
#include "client/screens/battle/fighters/DreamBuff.h"
#include "client/screens/battle/popups/BuffDescItem.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KeepWidgets.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// From the middle of the head.
constexpr float kGap = 50;
constexpr float kDrop = 20;

std::vector<std::string> GetFeatureLines() {
    std::vector<std::string> lines;
    // One line for each affix, with an orange label in front of its description.
    for (const auto& [type, affix] : DreamMapMng::Instance().GetAffixes().GetDreamAffix())
        lines.push_back(KTool::ChangeStrColor(I18n::GetText("地图特性："), ColorConst::Orange) + affix->desc);
    return lines;
}

}  // namespace

SELVARN_COMPONENT(BuffConUICtr);

void BuffConUICtr::Open(const Ref<BattleActorCtr>& side) {
    KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::BuffConUICtr, {side});
}

void BuffConUICtr::Init() {
    KUIPanel::Init();
    rowTemplate = KLoad::LoadGo(eABType::DreamPrefab, "buffDescItem");
}

void BuffConUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const Ref<BattleActorCtr> side = args.empty() ? nullptr : args[0].As<Ref<BattleActorCtr>>();
    // Without a side the rows are left as they were.
    if (!side) return;
    const std::vector<std::string> features = side->IsUser() ? GetFeatureLines() : std::vector<std::string>{};
    const std::vector<Shared<Buff>> buffs = DreamBuff::GetBuffAddSpecial(*side, false);
    // Has to precede the filling, which indexes `list` up to this sum without checking.
    InsInfo(features.size() + buffs.size());

    std::size_t row = 0;
    for (const std::string& line : features) list[row++]->ShowInfo(line, "");
    int width = 0;
    // Only status rows are measured. The width matters just for the enemy's side, and that side
    // has no feature rows.
    for (const Shared<Buff>& buff : buffs) width = std::max(width, list[row++]->ShowInfo(buff));
    PlaceBeside(side->IsUser(), width);
}

void BuffConUICtr::InsInfo(std::size_t count) { KeepWidgets(list, count, rowTemplate, parent); }

void BuffConUICtr::PlaceBeside(bool isLeft, int width) {
    const auto screen = KUISingleton::Instance().TryGetUI(KUIName_Dream::MapBattlingUICtr).As<MapBattlingUICtr>();
    parent->SetWorldPosition((isLeft ? screen->GetLeftHead() : screen->GetRightHead())->GetWorldPosition());
    // The enemy's list is moved left by its own width as well as the gap: rows 300 wide give -50 -
    // 300 = -350. The player's needs only the gap of 50, whatever its width.
    const Vec2 shift{isLeft ? kGap : -kGap - static_cast<float>(width), -kDrop};
    parent->SetAnchoredPosition(parent->GetAnchoredPosition() + shift);
}

}  // namespace selvarn
