// The skill button of a figure in battle.

#include "client/assets/MaterialTool.h"
#include "client/assets/figures/IFigureSkill.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/HoldButton.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr std::string_view strSkillBone = "ji";
/// From the top of a figure that lacks that bone.
constexpr Vec2 kSkillOffset{-10, 30};

/// A new player meets skills only after a few fights.
bool MaySkillsShow() {
    const KGuideManager& guide = KGuideManager::Instance();
    // Either test alone is enough, and then the history isn't asked. Otherwise the fight count
    // decides, and a count equal to the threshold already shows them.
    if (guide.GetCurProgress() != GuideStage::kFirstRun || guide.GetSkillGuide()) return true;
    return DreamPlayerMng::Instance().history.GetFightingCount() >= KGuideManager::SkillGuide;
}

/// Moves a part from `position` in the view to the same place under `parent`, readable even if the view is mirrored.
void SetBeside(Node& part, const Ref<Node>& home, Vec2 position, const Ref<Node>& parent) {
    // The detour through `home` is needed because an anchored position is read against the parent,
    // and `position` is in that node's space. It also lets a part that an earlier battle left
    // under `parent` be placed again.
    part.SetParent(home, Keep::World);
    part.SetAnchoredPosition(position);
    part.SetParent(parent, Keep::World);
    // Keeping the world transform under a mirrored view leaves a negative scale, such as (-1, 1),
    // which would turn icon and digits around; the absolute value makes it (1, 1).
    part.SetLocalScale(glm::abs(part.GetLocalScale()));
}

}  // namespace

void KSkelPeopleCtr::BuildSkillParts() {
    btnSkill = InitBtnNoSound("btnSkill", {this, &KSkelPeopleCtr::BtnSkillClick});
    // Held, it tells what the skill does, as the figure does.
    GetGo<HoldButton>("btnSkill")->onHold = {this, [this](bool held) { delClick(this, held); }};
    imgSkillCd = InitBtnNoSound("imgSkillCd", {this, &KSkelPeopleCtr::SkillCDClick});
    texSkillCd = GetTex("texCdNum");
    // Must follow the creation of `imgSkillCd`, which hiding the button reaches for without a
    // check of its own.
    ShowOrHideSkill(false);

    texBtnAnimCtr = Node::Create("skillBtnAnim")->AddComponent<KTexsCtr>()->SetSave();
    texBtnAnimCtr->AddImgae();
    texBtnAnimCtr->SetMaterial(eCustomMaterial::Addtive);
}

std::vector<Ref<Node>> KSkelPeopleCtr::GetSkillParts() const {
    std::vector<Ref<Node>> parts;
    for (const Ref<Component>& part : std::vector<Ref<Component>>{btnSkill, imgSkillCd, texBtnAnimCtr}) {
        if (part) parts.emplace_back(part->GetNode());
    }
    return parts;
}

// Slot and skill are kept even without a button, so `GetIndex` and `GetSkill` answer for such a
// figure too.
void KSkelPeopleCtr::BattlingStart(int slot, Shared<IFigureSkill> battleSkill) {
    index = slot;
    skill = std::move(battleSkill);
    if (!btnSkill) return;
    texBtnAnimCtr->SetParent(InitSkillInfo(), true);
    // Ends as a sibling of the button, not its child, so hiding the button leaves the overlay
    // alone.
    texBtnAnimCtr->SetParent(GetNode()->GetParent(), false);
    texBtnAnimCtr->ShowOrHide(false);
}

Ref<Node> KSkelPeopleCtr::InitSkillInfo() {
    if (skill) {
        btnSkill->GetNode()->GetComponent<Image>()->SetSprite(skill->GetIcon());
        ShowOrHideSkill(MaySkillsShow() && skill->GetCanUse());
        // Comes after the button is shown or hidden, since hiding it would switch the cooldown off
        // again.
        if (skill->GetCurCd() > 0) {
            ShowSkillInfo(skill->GetCurCd());
        } else {
            imgSkillCd->GetNode()->SetActive(false);
        }
    }
    const Ref<Node> button = btnSkill->GetNode();
    button->SetName(fmt::format("btnSkill{}", index));
    SetBeside(*button, GetPeopleTra(), GetSkillPos(), GetNode()->GetParent());
    SetBeside(*imgSkillCd->GetNode(), GetPeopleTra(), GetSkillPos(), GetNode()->GetParent());
    return button;
}

void KSkelPeopleCtr::BattlingEnd() {
    if (texDamgeedCtr) texDamgeedCtr->ShowOrHide(false);
}

int KSkelPeopleCtr::GetIndex() const { return index; }

Shared<IFigureSkill> KSkelPeopleCtr::GetSkill() const { return skill; }

Ref<Node> KSkelPeopleCtr::GetBtnSkill() const { return btnSkill ? btnSkill->GetNode() : nullptr; }

Vec2 KSkelPeopleCtr::GetSkillPos() const {
    // Without the bone, a view 200 high gives (-10, 230).
    return GetBone(strSkillBone) ? GetBonePos(strSkillBone) : kSkillOffset + Vec2(0, GetNode()->GetSize().y);
}

void KSkelPeopleCtr::ShowOrHideSkill(bool show) {
    if (!btnSkill) return;
    btnSkill->GetNode()->SetActive(show);
    // Showing the button doesn't bring the cooldown back; that takes `ShowSkillInfo`.
    if (!show) imgSkillCd->GetNode()->SetActive(false);
}

void KSkelPeopleCtr::ShowSkillInfo(int cooldown) {
    if (!imgSkillCd) return;
    imgSkillCd->GetNode()->SetActive(true);
    texSkillCd->SetText(std::to_string(cooldown));
}

void KSkelPeopleCtr::BtnSkillClick() {
    if (skill) onSkillClick(this);
}

void KSkelPeopleCtr::SkillCDClick() {
    if (!skill || skill->GetCurCd() < 1) return;
    // A cooldown of 3 puts "3" directly before the translated text, so a translation has to read
    // well after a number.
    KMoveInfoMng::Instance().ShowInfo(std::to_string(skill->GetCurCd()) + I18n::GetText("场战斗后冷却完成"));
}

}  // namespace selvarn
