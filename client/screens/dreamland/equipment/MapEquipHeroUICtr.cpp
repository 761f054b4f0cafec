/*
 * Shows one hero with his equipment, and moves pieces between his slots and the bag. A change goes
 * to the hero's model first, then to the party's equipment, and last to the cells and glows, so
 * that the glows are judged by what he wears now. `Init` has to run before the rest, because it
 * fills the map of cells. `SetHero` changes just the model and the figure, so `UpdateHeroUIInfo`
 * must follow it to bring texts, weapon and slots into line.
 */
#include "client/screens/dreamland/equipment/MapEquipHeroUICtr.h"

#include "client/assets/eABType.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/SkillModel.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/screens/dreamland/equipment/MapEquipPageUICtr.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/NativeSize.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

/// In the order of the template's cells.
constexpr std::array kSlots = {eEquipPos::Helmet, eEquipPos::Ornament, eEquipPos::Cloth, eEquipPos::Glove,
                               eEquipPos::Shoes};

/// For a piece that has just come off, and may have carried all the health that was left.
void PutAway(const Shared<EquipModel>& piece) {
    // Callers take the piece off the hero's model first, so the health check already counts
    // without it. `UpdateUserInfo` comes last, after the check and the bag.
    DreamPlayerMng& player = DreamPlayerMng::Instance();
    player.numbers.CheckDeadEquipChange();
    player.equipment.AddEquip(piece, {.worn = false});
    player.numbers.UpdateUserInfo();
}

}  // namespace

SELVARN_COMPONENT(MapEquipHeroUICtr);

void MapEquipHeroUICtr::Init(const Ref<MapEquipPageUICtr>& root) {
    const auto cells = GetNode()->GetComponentsInChildren<GoodUICtr>(Search::All);
    // The position of a cell in the template decides its slot. `at` refuses a template with fewer
    // than five cells.
    for (std::size_t i = 0; i < kSlots.size(); ++i) {
        cells.at(i)->Init({root, &MapEquipPageUICtr::BtnLeftGoodUICtr});
        dicAllEquip[kSlots[i]] = cells[i];
    }
    InitBtnHaveSound("BtnWeapon", {this, &MapEquipHeroUICtr::BtnWeaponClick});
    // Without this node `imgPoss` stays empty, and `ShowPlaceholder` has no image to switch.
    if (const Ref<Node> placeholders = GetOptionalGo("defaultEquip")) {
        imgPoss = placeholders->GetComponentsInChildren<Image>(Search::All);
    }

    // `MakeGlow` looks up the cell's position in `dicAllEquip`, so the glows can be made only
    // after the loop above.
    tex1 = MakeGlow("tz_blue_SkeletonData", eEquipPos::Helmet, -105);
    tex2 = MakeGlow("tz_orange_SkeletonData", eEquipPos::Cloth, -15);
    tex3 = MakeGlow("tz_orange_SkeletonData", eEquipPos::Glove, 30);
    for (const eEquipPos slot : kSlots) HideEquipInfo(slot);
}

Ref<KSkelNormalCtr> MapEquipHeroUICtr::MakeGlow(const std::string& skeleton, eEquipPos slot, float degrees) const {
    return KSkelMng::Instance()
        .GetNormalAnimObj(eABType::DreamSkel, skeleton, GetNode())
        ->SetParent(GetNode(), true)
        ->SetPos(dicAllEquip.at(slot)->GetNode()->GetWorldPosition(), Space::World)
        ->SetRotate(degrees, Space::Self);
}

Shared<DreamHeroModel> MapEquipHeroUICtr::Data() const { return data; }

void MapEquipHeroUICtr::SetHero(Shared<DreamHeroModel> hero) {
    // Ended before `anim` is overwritten below, as this panel would then have no handle left to
    // the old figure.
    if (anim) anim->End();
    data = std::move(hero);
    const Shared<TplHero> row = data->GetTplHero();
    const std::string model = TplHeroSkin::GetModel(*row, data->GetSkin());
    anim = KSkelMng::Instance().GetPeopleAnimObj(row, model, {});
    anim->SetParent(skelAnimPoint);
    anim->SetPos({0, 0}, Space::Self);
    // The page may still be growing into place, which the figure must not make up for.
    anim->GetNode()->SetLocalScale(1);
}

void MapEquipHeroUICtr::UpdateHeroUIInfo(int index) {
    DreamPlayerMng& player = DreamPlayerMng::Instance();
    const Shared<SkillModel> skill = data->GetSkill();
    // The empty text matters: it clears the skill of the hero shown before.
    texSkill->SetText(skill ? skill->GetPageDesc(player.heroes.GetIsMpFaction()) : "");
    texHeroName->SetText(data->GetName());

    const std::vector<int> weapons = player.weapons.GetWeapons();
    // Weapons belong to places in the team. With two weapons, the hero at index 2 gets id 0, which
    // counts as none, and the image is hidden.
    const int weaponId = index < std::ssize(weapons) ? weapons[index] : 0;
    const Shared<JsonWeaponModel> weapon =
        weaponId >= 1 ? GamePlayerMng::Instance().weapons.GetWeapon(weaponId) : nullptr;
    imgWeapon->GetNode()->SetActive(static_cast<bool>(weapon));
    if (weapon) ShowAtNativeSize(imgWeapon, weapon->GetItemIcon());

    // Empty slots are redrawn too, because their cells may still show the previous hero's pieces.
    for (const eEquipPos slot : kSlots) {
        if (data->IsExiseEquip(slot)) {
            ShowEquipInfo(data->GetEquip(slot));
        } else {
            HideEquipInfo(slot);
        }
    }
    UpdateSuitEffect();
}

Shared<EquipModel> MapEquipHeroUICtr::DressEquip(const Shared<EquipModel>& piece) {
    // If helmet A is worn and B is put on, B leaves the bag, A goes into it, the cell shows B, and
    // A is returned. For an empty slot the result is null and nothing is put away.
    Shared<EquipModel> replaced = data->DressEquip(piece);
    DreamPlayerMng::Instance().equipment.RemoveEquip(piece);
    if (replaced) PutAway(replaced);
    ShowEquipInfo(piece);
    UpdateSuitEffect();
    return replaced;
}

void MapEquipHeroUICtr::DisDressEquip(eEquipPos slot) {
    const Shared<EquipModel> piece = data->DisDressEquip(slot);
    // An empty slot ends here, with bag and display unchanged.
    if (!piece) return;
    PutAway(piece);
    HideEquipInfo(slot);
    UpdateSuitEffect();
}

void MapEquipHeroUICtr::ShowEquipInfo(const Shared<EquipModel>& piece) {
    ShowPlaceholder(piece->pos, false);
    dicAllEquip.at(piece->pos)->ShowInfo(piece, GoodUICtr::kOwnCount);
}

void MapEquipHeroUICtr::HideEquipInfo(eEquipPos slot) {
    ShowPlaceholder(slot, true);
    dicAllEquip.at(slot)->RemoveGood(true);
}

void MapEquipHeroUICtr::ShowPlaceholder(eEquipPos slot, bool show) {
    // The slot's number is one more than its image's index, so slot 3 uses image 2. Slots past the
    // end of the list are skipped, which covers a template without placeholders.
    if (ToInt(slot) <= std::ssize(imgPoss)) imgPoss.at(ToInt(slot) - 1)->GetNode()->SetActive(show);
}

void MapEquipHeroUICtr::UpdateSuitEffect() {
    // All three are started together, hidden or not, before their visibility is set. The second
    // and third share one condition, so they come and go as a pair.
    for (const Ref<KSkelNormalCtr>& glow : {tex1, tex2, tex3}) glow->PlayAnim("tz", true);
    tex1->ShowOrHide(data->HaveSuitOne());
    tex2->ShowOrHide(data->HaveSuitTwo());
    tex3->ShowOrHide(data->HaveSuitTwo());
}

void MapEquipHeroUICtr::BtnWeaponClick() {}

}  // namespace selvarn
