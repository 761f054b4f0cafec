/*
 * Draws one hero and turns clicks into requests, dialogs or a change of hero. A change is not
 * drawn here directly: it goes out through `del`, and the screen answers by calling
 * `ShowHeroInfo`. That method sets `heroId`, `tpl` and `souls`, on which clicks and replies rely,
 * so it has to run before them. Star and skin replies update the player's hero first and redraw
 * afterwards.
 */
#include "client/heroes/detail/GameHeroLeftUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/HeroUpgradeShow.h"
#include "client/heroes/detail/HeroUpgradeUICtr.h"
#include "client/heroes/list/HeroOrder.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/services/reviews/ScoreUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/HeroFigure.h"
#include "client/widgets/ItemSelectUICtr.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr const char* kStarEffect = "wx_sx_SkeletonData";

}  // namespace

SELVARN_COMPONENT(GameHeroLeftUICtr);

bool GameHeroLeftUICtr::HaveInfo(int heroId) {
    const PlayerHeroes& heroes = GamePlayerMng::Instance().heroes;
    if (!heroes.OpenFaction(heroId) || !heroes.HeroCanUpgrade(heroId)) return false;
    const Shared<GameHeroModel> hero = heroes.GetHero(heroId);
    // A hero who is not owned has no star limit to meet, since the souls would recruit him. An
    // owned one at `MaxStar` gives no sign, however many souls there are.
    return !hero || hero->GetStar() < TplHero::MaxStar;
}

void GameHeroLeftUICtr::Init(Action<int> showHero) {
    del = std::move(showHero);
    btnPre = InitBtnHaveSound("btnPre", {this, &GameHeroLeftUICtr::BtnPreClick});
    btnNext = InitBtnHaveSound("btnNext", {this, &GameHeroLeftUICtr::BtnNextClick});
    btnSkin = InitBtnHaveSound("btnSkin", {this, &GameHeroLeftUICtr::BtnSkinClick});
    btnUpgrade = InitBtnHaveSound("imgBigInfo", {this, &GameHeroLeftUICtr::BtnUpgradeClick});
    InitBtnHaveSound("btnScore", {this, &GameHeroLeftUICtr::BtnScoreClick});
    imgStarArray = GetGo("StarItem")->GetComponentsInChildren<Image>(Search::All);
    texCtr = imgUpgradeStar->GetNode()->AddComponent<KTexsCtr>()->SetSave();
    texCtr->SetLoop(true);
    figure = GetNode()->GetComponentInChildren<HeroFigure>(Search::All);
    KTool::DoImgRedPoint(imgUpgradeRedPoint, false);

    skelCtr = KSkelMng::Instance().GetNormalAnimObj(eABType::DreamAndGameSkelCommon, kStarEffect, GetNode());
    // The effect can be missing. The screen then works without it, and `PlayUpgrade` tests the
    // pointer again before playing.
    if (skelCtr) {
        skelCtr->SetPos(GetGo("SkelPoint")->GetWorldPosition(), Space::World);
    } else {
        Log::Warning("{}{}", I18n::GetText("错误: "), kStarEffect);
    }

    Hear(KNetName::CallBack::UpgradeHeroStarRes, {this, &GameHeroLeftUICtr::UpgradeHeroStarRes});
    Hear(KNetName::CallBack::UpgradeZhanHunLevelRes, {this, &GameHeroLeftUICtr::UpgradeZhanHunLevelRes});
    Hear(KNetName::CallBack::ChangeHeroSkinRes, {this, &GameHeroLeftUICtr::ChangeHeroSkinRes});
}

void GameHeroLeftUICtr::ShowHeroInfo(int shownId) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    heroId = shownId;
    tpl = TplHero::GetTpl(heroId);
    texName->SetText(tpl->GetName());
    SpriteGetTool::ShowStarInfo(imgStarArray, player.heroes.GetHeroStar(heroId), tpl->GetQuality());
    imgFaction->SetSprite(KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, EnumName(tpl->faction)));
    figure->Show(tpl);
    UpdateSouls();
    imgWeaponAdd->GetNode()->SetActive(!player.weapons.GetAllCanEquipWeapon().IsEmpty());

    const Shared<GameHeroModel> owned = player.heroes.GetHero(heroId);
    // A run's scene has no picker to choose from.
    btnSkin->GetNode()->SetActive(owned && !owned->GetSkins().empty() && player.heroes.DoesSkinOpened() &&
                                  !DreamMapMng::Instance().OnDreaming());
    // The list is rebuilt only when an owned hero is not in it, for example one of another
    // faction, so leafing does not reorder it. A hero who is not owned leaves the old list alone,
    // and both arrows then stay hidden for him.
    if (owned && !Contains(heros, heroId)) heros = HeroOrder::GetHaveHeros(tpl->faction);
    UpdateBrowseButtons();
}

void GameHeroLeftUICtr::UpdateSouls() {
    // Kept in a field because `BtnUpgradeClick` passes the same counts to the dialog.
    souls = GamePlayerMng::Instance().heroes.GetHeroUpgrade(heroId);
    btnUpgrade->GetNode()->GetComponent<Image>()->SetSprite(
        KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, fmt::format("heroItem{}", ToInt(tpl->quality))));
    // The casts keep the fraction: 3 souls of 10 fill 0.3, where whole numbers would give 0.
    imgUpgradeStar->SetFillAmount(static_cast<float>(souls.owned) / static_cast<float>(souls.needed));
    // The flame shows only for an owned hero with at least one soul. The button itself is there in
    // either case.
    const bool collecting = GamePlayerMng::Instance().heroes.HaveHero(heroId) && souls.owned > 0;
    imgUpgradeStar->GetNode()->SetActive(collecting);
    if (collecting) texCtr->PlayAnim(KLoad::LoadDengSprites(tpl->quality), imgUpgradeStar);
    imgUpgradeRedPoint->GetNode()->SetActive(HaveInfo(heroId) && !KApp::IsGameType(eGameType::Version));
}

void GameHeroLeftUICtr::UpdateBrowseButtons() {
    const auto place = std::ranges::find(heros, heroId);
    const bool listed = place != heros.end();
    // With heroes 5, 7 and 9 in the list, 5 offers only the next one, 7 both, and 9 only the
    // previous one. `Browse` does not test the ends itself and depends on these states.
    btnPre->GetNode()->SetActive(listed && place != heros.begin());
    // `listed` has to be tested first, since `place + 1` is not allowed on the end iterator.
    btnNext->GetNode()->SetActive(listed && place + 1 != heros.end());
}

void GameHeroLeftUICtr::Browse(int step) {
    const auto place = std::ranges::find(heros, heroId);
    // With the second of three heroes shown, his index is 1, and a step of 1 passes on the hero at
    // index 2. `heroId` changes only when the screen calls back.
    del(heros.at(place - heros.begin() + step));
}

void GameHeroLeftUICtr::BtnPreClick() { Browse(-1); }

void GameHeroLeftUICtr::BtnNextClick() { Browse(1); }

void GameHeroLeftUICtr::BtnSkinClick() {
    ItemSelectUICtr::ShowHeroSkins(heroId, {this, &GameHeroLeftUICtr::SelectSkin});
}

void GameHeroLeftUICtr::SelectSkin(const Value& chosen) {
    const auto goods = chosen.TryAs<Shared<JsonItemModel>>();
    // A choice of another type, or an empty one, sends no request.
    if (!goods || !*goods) return;
    // The request uses 0 for the hero's own look. The picker stands for that look with the hero's
    // goods, whose id is `heroId + HeroAdd`; for hero 7 the goods 7 + `HeroAdd` send 0, and a skin
    // sends its own id.
    const int skinId = (*goods)->Tid == heroId + TplHero::HeroAdd ? 0 : (*goods)->Tid;
    // The figure keeps its look until `ChangeHeroSkinRes` gets the answer.
    KNetMng::Instance().RequireInfo(KNetName::Require::ChangeHeroSkinReq,
                                    Json::Object({{"HeroId", heroId}, {"SkinId", skinId}}), true);
}

void GameHeroLeftUICtr::BtnScoreClick() { ScoreUICtr::OpenHero(heroId); }

void GameHeroLeftUICtr::BtnUpgradeClick() {
    // The id is 0 until the first hero is shown, and there are no soul counts before that either.
    if (heroId == 0) return;
    // At the highest star there is nothing left to raise, so a message replaces the dialog.
    if (GamePlayerMng::Instance().heroes.GetHeroStar(heroId) >= TplHero::MaxStar) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("已达最高星级"));
    }
    HeroUpgradeUICtr::OpenInfo(heroId, souls.owned, souls.needed);
}

bool GameHeroLeftUICtr::IsShown(const Json& reply) const {
    // A reply that arrives after the player has leafed on to another hero fails the comparison of
    // ids and is ignored.
    return GetNode()->IsActiveInHierarchy() && reply.Get<int>("HeroId") == heroId &&
           GamePlayerMng::Instance().heroes.HaveHero(heroId);
}

void GameHeroLeftUICtr::PlayUpgrade() const {
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::game_heroUpdrade);
    if (skelCtr) skelCtr->PlayAnim("sx", false);
}

void GameHeroLeftUICtr::UpgradeHeroStarRes(const Json& body) {
    if (!IsShown(body)) return;
    const int star = body.Get<int>("Star");
    // The new star is stored before `del` redraws the screen, or the stars and red dots would be
    // drawn from the old one. The sound, the effect and the reveal follow on the updated screen.
    GamePlayerMng::Instance().HeroUpgradeStar(heroId, star);
    del(heroId);
    PlayUpgrade();
    HeroUpgradeShow::Show(heroId, star);
}

void GameHeroLeftUICtr::UpgradeZhanHunLevelRes(const Json& body) {
    // Only the effect is played here; this handler stores no level.
    if (IsShown(body)) PlayUpgrade();
}

void GameHeroLeftUICtr::ChangeHeroSkinRes(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    const Shared<GameHeroModel> owned = GamePlayerMng::Instance().heroes.GetHero(body.Get<int>("HeroId"));
    if (!owned) return;
    // The skin goes to the hero whom the reply names, who need not be the one on the screen. The
    // figure is then redrawn for the shown hero.
    owned->SetSkin(body.Get<int>("SkinId"));
    figure->Show(tpl);
}

}  // namespace selvarn
