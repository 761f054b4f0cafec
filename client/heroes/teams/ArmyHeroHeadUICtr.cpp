/*
 * Shows one slot of a team and turns clicks on it into changes. `Init` sets the slot number and
 * finds the buttons, and `UpdateInfo` then picks the team that later clicks work on. A new hero is
 * just reported through `del`, and the owner changes the team. A weapon is changed here in the
 * player's own data, after which `SendTeams` sends the whole list of teams and redraws the weapon
 * at once.
 */
#include "client/heroes/teams/ArmyHeroHeadUICtr.h"

#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/list/AllHeroUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/ItemSelectUICtr.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/base/Value.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(ArmyHeroHeadUICtr);

Shared<JsonWeaponModel> ArmyHeroHeadUICtr::FindWeapon(JsonTeamModel& team, int slot) {
    const int weaponId = team.GetWeapon(slot);
    // An id of 0 or less means no weapon, so it is not looked up.
    return weaponId > 0 ? GamePlayerMng::Instance().weapons.GetWeapon(weaponId) : nullptr;
}

void ArmyHeroHeadUICtr::Init(int slot, bool canChange) {
    index = slot;
    canChangeWeapon = canChange;
    btnWeapon = InitBtnHaveSound("btnWeapon", {this, &ArmyHeroHeadUICtr::BtnWeaponClick});
    InitBtnHaveSound("btnHead", {this, &ArmyHeroHeadUICtr::BtnChangeClick});
    // The change mark stays hidden until `SetChangeHead`, which therefore has to come after
    // `Init`.
    goChange->SetActive(false);
    HideInfo();
}

void ArmyHeroHeadUICtr::SetChangeHead(ChangeHandler handler) {
    goChange->SetActive(true);
    del = std::move(handler);
}

void ArmyHeroHeadUICtr::UpdateInfo(int team) {
    if (team == kNoTeam) return HideInfo();
    teamIndex = team;
    heroIds = GetTeam()->HeroIds;
    firstId = heroIds.empty() ? 0 : heroIds.front();
    isMp = PartyHeroes::IsMp(heroIds);

    // The list may be shorter than the team has slots: with two ids, slot 2 is empty.
    heroId = index < std::ssize(heroIds) ? heroIds[index] : 0;
    const Shared<GameHeroModel> hero = heroId == 0 ? nullptr : GamePlayerMng::Instance().heroes.GetHero(heroId);
    // `HideInfo` sets `heroId` back to 0, so a hero that cannot be found counts as an empty slot
    // for `GetHeroId` too.
    if (!hero) return HideInfo();
    ShowAtNativeSize(imgIcon, hero->GetHeroIcon(eHeroIconType::Yuan));
    goHead->SetActive(true);
    ShowWeapon();
}

void ArmyHeroHeadUICtr::UpdateInfo(const Shared<TplHero>&) { imgIcon->GetNode()->SetActive(true); }

void ArmyHeroHeadUICtr::ShowWeapon() {
    const Shared<JsonWeaponModel> weapon = FindWeapon(*GetTeam(), index);
    const bool canAdd = canChangeWeapon && !GamePlayerMng::Instance().weapons.GetAllCanEquipWeapon().IsEmpty();
    // A slot that cannot change weapons shows the button for a weapon alone; one that can also
    // shows it when there is something to equip.
    btnWeapon->GetNode()->SetActive(weapon || canAdd);
    if (canChangeWeapon) imgAdd->GetNode()->SetActive(!weapon);
    imgWeapon->GetNode()->SetActive(bool(weapon));
    if (weapon) ShowAtNativeSize(imgWeapon, weapon->GetIcon());
}

void ArmyHeroHeadUICtr::HideInfo() {
    heroId = 0;
    goHead->SetActive(false);
    btnWeapon->GetNode()->SetActive(false);
}

int ArmyHeroHeadUICtr::GetHeroId() const { return heroId; }

void ArmyHeroHeadUICtr::BtnChangeClick() {
    if (!del) return;
    // An empty slot has no hero to describe, so the click goes straight to the choice.
    if (heroId == 0) return SelectHero();
    EquipItemUIMng& popup = EquipItemUIMng::Instance().ShowInfo(GamePlayerMng::Instance().heroes.GetHero(heroId), isMp);
    const EquipItemUICtr::Choice replace{I18n::GetText("替换"), {this, &ArmyHeroHeadUICtr::SelectHero}};
    // The main hero can be taken off as well as replaced. The other slots offer replacement alone.
    if (index == 0) {
        popup.SetClickInfo({I18n::GetText("下阵"), {this, [this] { del(0, 0); }}}, replace);
    } else {
        popup.SetClickInfo(replace);
    }
}

void ArmyHeroHeadUICtr::SelectHero() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Action<int> pick(this, [this](int picked) { del(index, picked); });
    // The faction limit needs a main hero. The main slot sets the faction itself, and without a
    // main hero there is none to match, so both cases use the list without that limit.
    if (index == 0 || firstId == 0) {
        const auto heroes = index == 0 ? player.heroes.GetHerosUnLess(eHeroFaction::ZhongLi) : player.heroes.GetHeros();
        AllHeroUICtr::ShowInfoOne(heroes, pick, {.isShow = true, .noClicks = heroIds});
        return;
    }
    const eHeroFaction faction = TplHero::GetTpl(firstId)->faction;
    const HeroFilter filter{.faction = faction, .minQuality = eThreeQuationType::Blue, .withNeutral = true};
    AllHeroUICtr::ShowInfoTwo(player.heroes.GetHeros(filter), pick, faction, {.noClicks = heroIds});
}

void ArmyHeroHeadUICtr::BtnWeaponClick() {
    const Shared<JsonWeaponModel> weapon = FindWeapon(*GetTeam(), index);
    if (!weapon) return SelectWeapon();
    EquipItemUIMng::Instance()
        .ShowInfo(weapon, isMp)
        .SetClickInfo({I18n::GetText("卸下"), {this, &ArmyHeroHeadUICtr::RequreUnquipWeapon}},
                      {I18n::GetText("替换"), {this, &ArmyHeroHeadUICtr::SelectWeapon}});
}

void ArmyHeroHeadUICtr::SelectWeapon() {
    ItemSelectUICtr::ShowInfo(GamePlayerMng::Instance().weapons.GetAllCanEquipWeapon(GetTeam()->WeaponIds),
                              {this, &ArmyHeroHeadUICtr::RequreEquipWeapon});
}

void ArmyHeroHeadUICtr::RequreEquipWeapon(const Value& chosen) {
    // A value of another type becomes null here and is dropped in the same way as an empty choice.
    const auto weapon = chosen.TryAs<Shared<JsonWeaponModel>>().value_or(nullptr);
    if (!weapon) return;
    // The team has to change before `SendTeams`, which sends what the player's data holds. When
    // the change is refused, nothing is sent and the player gets a message.
    if (GetTeam()->ChangeWeapon(index, weapon->Tid)) return SendTeams();
    KMoveInfoMng::Instance().ShowInfo(PlayerTeams::strWarming());
}

void ArmyHeroHeadUICtr::RequreUnquipWeapon() {
    GetTeam()->RemoveWeapon(index);
    SendTeams();
}

Shared<JsonTeamModel> ArmyHeroHeadUICtr::GetTeam() const { return GamePlayerMng::Instance().teams.GetTeam(teamIndex); }

void ArmyHeroHeadUICtr::SendTeams() {
    const Json body = Json::Object({{"Team", GamePlayerMng::Instance().model->Teams}});
    KNetMng::Instance().RequireInfo(KNetName::Require::SetTeamReq, body, true);
    // Not every list of teams hears the reply.
    ShowWeapon();
}

}  // namespace selvarn
