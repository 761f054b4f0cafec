/*
 * Writes one side's name, portrait, attack, defence, armour and health into the widgets that the
 * struct refers to. It keeps no battle values of its own: callers pass them in, and each method
 * overwrites what was shown before.
 */
#include "client/screens/battle/fighters/FighterPlate.h"

#include "client/assets/SpriteGetTool.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"

namespace selvarn {

void FighterPlate::ShowSide(const Ref<BattleActorCtr>& side) const {
    const Ref<KSkelPeopleCtr> leader = side->Figures().GetFirstOne();
    texName->SetText(leader ? leader->Model->GetName() : "");

    const int chosenId = side->Model()->headIconId;
    // An id of 0 means that no portrait was chosen. With a leader of id 12 the head is then 12;
    // without a leader it stays 0.
    const int headId = chosenId == 0 && leader ? leader->Model->id : chosenId;
    const Shared<Sprite> head = SpriteGetTool::GetHeroIcon(headId, eHeroIconType::Fang);
    // A missing sprite hides the node, so the head of an earlier side can't linger.
    imgHead->GetNode()->SetActive(bool(head));
    if (head) ShowAtNativeSize(imgHead, head);
}

void FighterPlate::SetAtkDef(int attack, int defence) const {
    texAtk->SetText(std::to_string(attack));
    texDef->SetText(std::to_string(defence));
}

void FighterPlate::ShowAtkDef(bool show) const {
    texAtk->GetNode()->SetActive(show);
    texDef->GetNode()->SetActive(show);
}

void FighterPlate::SetArmour(int armour) const {
    texExtraHp->SetText(std::to_string(armour));
    texExtraHp->GetNode()->SetActive(armour > 0);
    imgExtraHp->GetNode()->SetActive(armour > 0);
}

void FighterPlate::SetHpText(int curHp, int maxHp) const { texHp->SetText(fmt::format("{}/{}", curHp, maxHp)); }

}  // namespace selvarn
