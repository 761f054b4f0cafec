/*
 * Splits an achievement list by faction and shows one faction at a time. `UpdateInfo` groups the
 * lines in `dicInfo` and chooses `YouXia`, and `BtnClick` marks the chosen button and hands its
 * group to the base class. `Init` has to come first, as it fills the `buttons` that `BtnClick`
 * dresses. The two derived pools differ only in where they look up a line's faction.
 */
#include "client/services/achievements/AchieveFactionPools.h"

#include "client/assets/SpriteGetTool.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/services/TplAchievement.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

enum ButtonState { kChosen, kNotChosen };

void Dress(const Ref<Button>& button, ButtonState state) {
    button->GetNode()->GetComponent<Image>()->SetSprite(SpriteGetTool::GetAchieveRightBtnStateSpr(state));
}

}  // namespace

SELVARN_COMPONENT(AchievePoolHeroUICtr);
SELVARN_COMPONENT(AchieveCardPoolUICtr);

void AchieveFactionPool::Init() {
    AchievePoolUICtr::Init();
    using enum eHeroFaction;
    const std::pair<const char*, eHeroFaction> names[] = {
        {"btn1", ZhongLi}, {"btn2", HaoXia}, {"btn3", YouXia}, {"btn4", CiKe}, {"btn5", QiZong}};
    for (const auto& [name, faction] : names) {
        // The faction is captured by copy, as `names` is gone by the time of a click.
        buttons[faction] = InitBtnHaveSound(name, {this, [this, faction] { BtnClick(faction); }});
    }
    const Ref<Node> last = buttons[QiZong]->GetNode();
    const bool isOpen = GamePlayerMng::Instance().heroes.DoesFactionOpened(QiZong);
    const bool showsAll = !KApp::IsGameType(eGameType::Version);
    buttons[CiKe]->GetNode()->SetActive(showsAll);
    last->SetActive(showsAll && isOpen);
    if (!isOpen) buttons[ZhongLi]->GetNode()->SetLocalPosition(last->GetLocalPosition());
}

void AchieveFactionPool::UpdateInfo(const Lines& lines) {
    // Otherwise a second call would add its lines to the old groups.
    dicInfo.clear();
    for (const auto& line : lines) dicInfo[GetFaction(*line)].push_back(line);
    BtnClick(eHeroFaction::YouXia);
}

void AchieveFactionPool::BtnClick(eHeroFaction faction) {
    // Returns before `btnPre` changes, so the earlier choice and its list stay.
    if (!GamePlayerMng::Instance().heroes.DoesFactionOpened(faction)) {
        KMoveInfoMng::Instance().ShowInfo("职业尚未开放");
        return;
    }
    // The old button comes first: when the same one is clicked again, it must end as chosen.
    if (btnPre) Dress(btnPre, kNotChosen);
    btnPre = buttons[faction];
    Dress(btnPre, kChosen);
    if (!dicInfo.contains(faction)) return Show(false);
    UpdateRealInfo(dicInfo[faction]);
}

eHeroFaction AchievePoolHeroUICtr::GetFaction(const TplAchievement& line) const {
    return TplHero::GetTpl(line.id)->faction;
}

// Cards go through `TranFaction` to get the `eHeroFaction` that keys the groups and buttons.
eHeroFaction AchieveCardPoolUICtr::GetFaction(const TplAchievement& line) const {
    return KTool::TranFaction(TplCard::GetTpl(line.id)->faction);
}

}  // namespace selvarn
