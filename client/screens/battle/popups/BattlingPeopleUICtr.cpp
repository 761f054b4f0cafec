/*
 * Fills the card beside a pressed figure and stacks its two blocks by measured height. Enter
 * stores the figure, the side and its actor, which the other methods read, then places the card.
 * UpdateOne has to run before UpdateTwo, because the height of the skill's block decides where the
 * lower one hangs. The lower block holds set bonuses for the player's side and one row per kind of
 * intent for the enemy's.
 */
#include "client/screens/battle/popups/BattlingPeopleUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/RightBAC.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/i18n/I18n.h"
#include "client/screens/battle/fighters/AITopAttackInfoUICtr.h"
#include "client/screens/battle/popups/AttackInfoShow.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/KExtend.h"
#include "client/ui/KeepWidgets.h"
#include "client/ui/NativeSize.h"
#include "client/widgets/DarkGround.h"
#include "engine/base/Strings.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

// From the middle of the figure.
constexpr Vec2 kBesideHero{0, 30};
// The negative x puts the card to the left of an enemy's figure.
constexpr Vec2 kBesideEnemy{-430, 30};
/// What a block is higher than its contents.
constexpr float kBlockMargins = 50;
constexpr float kBlockGap = 30;
constexpr float kEnemyRowHeight = 50;

}  // namespace

SELVARN_COMPONENT(BattlingPeopleUICtr);

void BattlingPeopleUICtr::Init() { KUIPanel::Init(); }

void BattlingPeopleUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (args.size() < 2) return;
    Anim = args[0].As<Ref<KSkelPeopleCtr>>();
    isLeft = args[1].As<bool>();
    actor = DreamBattleMng::Instance().GetActorCtr(isLeft);
    parent->SetWorldPosition(Anim->GetMiddlePos());
    // The offset is in the parent's local units, so it can be added only after the world position
    // has been set and turned into a local one.
    parent->SetLocalPosition(parent->GetLocalPosition() + (isLeft ? kBesideHero : kBesideEnemy));
    UpdateTwo(UpdateOne());
    KExtend::ForceRebuildLayoutImmediate(parent);
}

float BattlingPeopleUICtr::UpdateOne() {
    texName->SetText(Anim->Model->GetName());
    if (const Shared<Sprite> faction = KLoad::LoadSprite(eABType::DreamSprite, std::string(EnumName(actor->GetFac()))))
        ShowAtNativeSize(imgFaction, faction);
    traSkillDesc->SetActive(true);
    texSkill->SetText(ForDarkGround(GetSkillText()));
    // Measured after the text is set, since the preferred height follows from the text.
    const float height = texSkill->GetPreferredHeight() + kBlockMargins;
    skillBg->SetHeight(height);
    return height;
}

std::string BattlingPeopleUICtr::GetSkillText() const {
    const Shared<SkillModel> skill = Anim->GetSkill().As<SkillModel>();
    if (!skill || !skill->TplGen() || actor->HaveSpecialEffect(eBattleSpecialType::NoSkill)) return I18n::GetText("无");
    if (isLeft) return skill->GetNormalSkillDescHaveCd(actor->GetIsMpFaction(), true);

    // The player's side gets a ready description, but the enemy's is put together here from the
    // timing and the powers of the actor's own skill. The cast relies on the actor of the right
    // side being a RightBAC.
    const Shared<SkillModel> own = actor.As<RightBAC>()->GetSkill();
    const std::string text = own->TplGen()->GetTimingDesc() + I18n::GetText("时:") +
                             DealCardPowerFactroy::GetDescInfoByPowers(own->ListPower(), actor);
    // The enemy's enemy is the player's hero.
    return ReplaceAll(text, I18n::GetText("敌方"), I18n::GetText("少年"));
}

void BattlingPeopleUICtr::UpdateTwo(float skillHeight) {
    // A skill text 90 high makes a block of 90 + 50 = 140, so the lower block hangs at -(140 + 30)
    // = -170.
    traSuitDesc->SetAnchoredPosition({0, -(skillHeight + kBlockGap)});
    traAction->SetActive(!isLeft);
    // Cleared for both sides, or a hero's bonuses would remain under the enemy's rows when the
    // panel is used again.
    texSuit->SetText("");
    imgSuit->SetSprite(KLoad::LoadSprite(eABType::DreamSprite, isLeft ? "peopletaozhuang" : "peoplexingdong"));
    const float height = isLeft ? ShowSuits() : InsAttackInfoShow();
    // A height of 0 means that a hero has no set bonuses, and hides the block. The enemy's height
    // is at least the margins, so its block shows even without intents.
    traSuitDesc->SetActive(height > 0);
    suitBg->SetHeight(height);
}

float BattlingPeopleUICtr::ShowSuits() {
    texSuit->SetText(ForDarkGround(actor->GetSuits(Anim->GetIndex())));
    return texSuit->GetText().empty() ? 0 : texSuit->GetPreferredHeight() + kBlockMargins;
}

float BattlingPeopleUICtr::InsAttackInfoShow() {
    std::vector<Intent> firstOfEachKind;
    for (const Intent& intent : AITopAttackInfoUICtr::GetListAtk(actor)) {
        // The first intent of a kind wins and later ones are dropped, value included: two of one
        // kind and one of another leave two rows, and a height of 2 * 50 + 50 = 150.
        if (std::ranges::count(firstOfEachKind, intent.kind, &Intent::kind) == 0) firstOfEachKind.push_back(intent);
    }
    KeepWidgets(shows, firstOfEachKind.size(), KLoad::LoadGo(eABType::DreamPrefab, "AttackInfoShow"), traAction);
    for (std::size_t i = 0; i < firstOfEachKind.size(); ++i)
        shows[i]->ShowInfo(firstOfEachKind[i].kind, firstOfEachKind[i].value);
    return static_cast<float>(firstOfEachKind.size()) * kEnemyRowHeight + kBlockMargins;
}

}  // namespace selvarn
