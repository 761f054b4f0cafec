/*
 * Fills one cell of the hero list from a hero's id. The table row gives the name, quality and
 * pictures, while the player's data picks one of three looks: owned, souls being collected, or
 * neither. `Init` comes first, since the other methods use the sprites, beads and delegates that
 * it stores. `UpdateInfo` then sets `heroId`, which the soul count, the red dot and the tap all
 * read.
 */
#include "client/heroes/list/HeroItem.h"

#include "client/assets/MaterialTool.h"
#include "client/assets/SpriteGetTool.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroInfoUICtr.h"
#include "client/i18n/I18n.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(HeroItem);

// Ends hidden, so a new cell shows nothing until `UpdateInfo` gives it a hero.
void HeroItem::Init(HeroCellSprites sprites, Delegate<bool(int)> enabled, Delegate<bool()> showRed) {
    dicBgSpr = std::move(sprites);
    haveColor = std::move(enabled);
    delShowRed = std::move(showRed);
    emptyBeads = GetGo("StarTopItem")->GetComponentsInChildren<Image>(Search::All);
    filledBeads = GetGo("StarBottomItem")->GetComponentsInChildren<Image>(Search::All);
    KExtend::AddEventOnBtnHaveSound(GetNode()->GetComponent<Button>(), {this, &HeroItem::BtnClickInfo});
    HideInfo();
}

void HeroItem::SetClick(ClickHandler click) { delClick = std::move(click); }

void HeroItem::UpdateInfo(int id) {
    const Shared<TplHero> hero = TplHero::GetTpl(id);
    if (!hero) return HideInfo();
    // Set before the calls below, because `ShowStar` and `UpdateRedPoint` read the member for the
    // souls and the dot.
    heroId = id;
    GetNode()->SetActive(true);

    const GamePlayerMng& player = GamePlayerMng::Instance();
    const bool owned = player.heroes.HaveHero(id);
    // Souls count as collecting only while the hero is not owned, so the two flags are never both
    // true.
    const bool collecting = !owned && player.bag.HaveHeroItem(id);
    texName->SetText(owned || collecting ? hero->GetName() : I18n::GetText("查\r\n\r\n看"));
    ShowStar(player.heroes.GetHeroStar(id), hero->GetQuality());
    // An owned hero who may not be tapped is grey too.
    ShowPictures(*hero, owned && haveColor(id));
    imgBan->GetNode()->SetActive(!collecting);
    goStar->SetActive(owned);
    goNo->SetActive(collecting);
    UpdateRedPoint();
}

void HeroItem::ShowPictures(const TplHero& hero, bool inColor) {
    imgXian->SetSprite(dicBgSpr[eHeroItemBgType::xian].GetOr(hero.GetQuality()));
    ShowAtNativeSize(imgBan, dicBgSpr[eHeroItemBgType::ban].GetOr(hero.GetQuality()));
    ShowAtNativeSize(imgIcon, hero.GetHeroIcon(eHeroIconType::BuOu));
    // Set on every update, also for the plain look, because a reused cell may still be grey from
    // its former hero.
    const auto material = MaterialTool::GetMaterial(inColor ? eCustomMaterial::None : eCustomMaterial::Mat_NoColor);
    for (const Ref<Image>& image : {imgXian, imgBan, imgIcon}) image->SetMaterial(material);
}

// Level 3 lights beads 0 to 2 and leaves the rest empty; a level above the bead count lights them
// all. There must be at least as many empty beads as filled ones, or `at` throws.
void HeroItem::ShowStar(int level, eThreeQuationType quality) {
    for (int i = 0; i < std::ssize(filledBeads); ++i) {
        emptyBeads.at(i)->GetNode()->SetActive(i >= level);
        filledBeads[i]->GetNode()->SetActive(i < level);
        filledBeads[i]->SetSprite(dicBgSpr[eHeroItemBgType::zhu].GetOr(quality));
    }
    imgStarLevel->SetSprite(SpriteGetTool::GetStarBgSprGouYu(quality));
    const SoulCount souls = GamePlayerMng::Instance().heroes.GetHeroUpgrade(heroId);
    const std::string count = fmt::format("{}/{}", souls.owned, souls.needed);
    // Reaching the need is enough: 30/30 turns green, 29/30 does not.
    texItemCount->SetText(souls.owned >= souls.needed ? KExtend::ChangeStrColor(count, ColorConst::GreenLow) : count);
}

// Clearing the id also keeps a later `UpdateRedPoint` from lighting a dot on the hidden cell.
void HeroItem::HideInfo() {
    heroId = 0;
    GetNode()->SetActive(false);
}

void HeroItem::UpdateRedPoint() {
    // The id is tested first, so an empty cell asks nothing further.
    const bool show =
        heroId != 0 && !KApp::IsGameType(eGameType::Version) && delShowRed() && GameHeroInfoUICtr::HaveInfo(heroId);
    imgRedPoint->GetNode()->SetActive(show);
    if (show) KTool::DoImgRedPoint(imgRedPoint, true);
}

// Ownership is not tested here, so a tap on a grey hero whom the player lacks still reaches the
// handler if `haveColor` allows it.
void HeroItem::BtnClickInfo() {
    if (haveColor(heroId)) delClick(this, heroId);
}

}  // namespace selvarn
