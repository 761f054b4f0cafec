#include "client/screens/battle/fighters/FighterPlate.h"

#include <algorithm>
#include <cmath>

#include "client/assets/SpriteGetTool.h"
#include "client/assets/figures/KSkelPeopleCtr.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/game/HeroEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

SELVARN_COMPONENT(FighterPlate);

void FighterPlate::Init(bool isLeft) {
    const std::string which = isLeft ? "Left" : "Right";
    imgHead = GetImg("img" + which + "Head");
    texName = GetTex("tex" + which + "Name");
    imgHp = GetImg("img" + which + "Hp");
    imgTrail = GetImg("img" + which + "Hp2");
    texHp = GetTex("tex" + which + "Hp");
    imgExtraHp = GetImg("img" + which + "ExtraHp");
    texExtraHp = GetTex("tex" + which + "ExtraHp");
    texAtk = GetTex("tex" + which + "Atk");
    texDef = GetTex("tex" + which + "Def");
}

void FighterPlate::SetSide(const Ref<BattleActorCtr>& fighter) {
    side = fighter;
    const Shared<Sprite> head = SpriteGetTool::GetHeroIcon(side->Model()->headIconId, eHeroIconType::Fang);
    imgHead->GetNode()->SetActive(bool(head));
    if (head) ShowAtNativeSize(imgHead, head);
    const Ref<KSkelPeopleCtr> leader = side->GetFirstOne();
    texName->SetText(leader ? leader->Model->GetName() : "");
}

Ref<Node> FighterPlate::GetHead() const { return imgHead->GetNode(); }

void FighterPlate::SetAtkDef(int attack, int defence) {
    texAtk->SetText(std::to_string(attack));
    texDef->SetText(std::to_string(defence));
}

void FighterPlate::ShowAtkDef(bool show) {
    texAtk->GetNode()->SetActive(show);
    texDef->GetNode()->SetActive(show);
}

void FighterPlate::UpdateArmour() {
    const int armour = side->GetExtraHp();
    texExtraHp->SetText(std::to_string(armour));
    texExtraHp->GetNode()->SetActive(armour > 0);
    imgExtraHp->GetNode()->SetActive(armour > 0);
}

void FighterPlate::CatchUp() { curHp = side->GetCurHp(); }

bool FighterPlate::OpHp(int change, bool now) {
    const int maxHp = side->GetMaxHp();
    curHp = std::max(std::min(curHp + change, maxHp), 0);
    texHp->SetText(fmt::format("{}/{}", curHp, maxHp));

    const bool dead = curHp == 0 && side->GetCurHp() < 1;
    const float fill = curHp == 0 ? 0 : static_cast<float>(curHp) / static_cast<float>(maxHp);
    UpdateUserHpProgress(fill, now || (curHp == 0 && !dead));
    return dead;
}

void FighterPlate::UpdateUserHpProgress(float fill, bool now) {
    StopBars();
    if (now) {
        UpdateUserHpNow(fill);
    } else {
        barRoutine = StartRoutine(IeHpAnim(fill));
    }
}

void FighterPlate::StopBars() {
    barRoutine.Stop();
    barTween.Kill();
}

Routine FighterPlate::IeHpAnim(float target) {
    const float now = std::min(imgHp->GetFillAmount(), imgTrail->GetFillAmount());
    const bool gain = now < target;
    (gain ? imgTrail : imgHp)->SetFillAmount(target);
    co_await Seconds(waitHpTimr);
    const float seconds = std::max(std::abs(target - now) * hpAnimTimer, minTimer);
    barTween = Tweens::Fill(gain ? imgHp : imgTrail, target, seconds).SetEase(Ease::Linear);
}

void FighterPlate::UpdateUserHpNow(float fill) {
    imgHp->SetFillAmount(fill);
    imgTrail->SetFillAmount(fill);
}

}  // namespace selvarn
