/*
 * Draws one team and adds up what its heroes, faction talents and weapons give. `Init` finds the
 * heads and must come first; `UpdateInfo` then reads the team from the player's data, lets `AddUp`
 * fill the three parts, and writes their sum to the labels. The parts stay stored, so the help
 * button can list them apart without working them out again. A reply from the server updates the
 * player's data and leads back through `UpdateInfo` for the same position.
 */
#include "client/heroes/teams/ArmyCommon.h"

#include <numeric>

#include "client/assets/KLoad.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetName.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/base/Lists.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

// Read at a property's value minus 1, like `Totals`, so the order must follow `ePlayerProperty`.
// The names are keys for `I18n::GetText`.
constexpr const char* arr_statName[] = {"气血", "怒气", "攻击", "防御", "食物", "铜钱", "真气"};
constexpr int kDetailSize = 20;
const Vec2 kDetailOffset{0, 100};

constexpr int IndexOf(ePlayerProperty property) { return ToInt(property) - 1; }

constexpr int PowerIndex(bool isMp) { return IndexOf(isMp ? ePlayerProperty::Mp : ePlayerProperty::Ap); }

template <class ValueOf>
void AddEach(ArmyCommon::Totals& totals, ValueOf valueOf) {
    // Property values start at 1 and the array at 0, so entry 0 takes property 1 and entry 6 takes
    // property 7.
    for (std::size_t i = 0; i < totals.size(); ++i) totals[i] += valueOf(static_cast<ePlayerProperty>(i + 1));
}

// Goes by the sum, so a part of seven zeros is empty and one with a single 1 is not.
bool IsEmpty(const ArmyCommon::Totals& part) { return std::reduce(part.begin(), part.end()) < 1; }

}  // namespace

SELVARN_COMPONENT(ArmyCommon);

void ArmyCommon::Init(bool canChangeWeapon) {
    headInfo = GetGo("Heros")->GetComponentsInChildren<ArmyHeroHeadUICtr>(Search::All);
    for (int slot = 0; slot < std::ssize(headInfo); ++slot) headInfo[slot]->Init(slot, canChangeWeapon);
    btnHelpDetail = InitBtnHaveSound("btnHelpDetail", {this, &ArmyCommon::BtnHelpDetailClick});
    UpdateTexInfo({});
    Hear(KNetName::CallBack::SetTeamRes, {this, &ArmyCommon::SetTeamResCallBack});
}

void ArmyCommon::SetChangeHead(const ArmyHeroHeadUICtr::ChangeHandler& handler) {
    for (const auto& head : headInfo) head->SetChangeHead(handler);
}

void ArmyCommon::UpdateInfo(int index) {
    // Kept even when there is no team there, so that a later reply redraws this position.
    teamIndex = index;
    if (!HasIndex(GamePlayerMng::Instance().model->Teams, index)) return HideInfo();
    const Shared<JsonTeamModel> team = GamePlayerMng::Instance().teams.GetTeam(index);
    const eHeroFaction faction = AddUp(*team);
    for (int slot = 0; slot < MaxCount; ++slot) headInfo.at(slot)->UpdateInfo(index);

    const bool hasLeader = faction != eHeroFaction::None;
    imgFaction->GetNode()->SetActive(hasLeader);
    if (hasLeader) {
        ShowAtNativeSize(imgFaction, KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, EnumName(faction)));
    }

    // Has to be set before `UpdateTexInfo`, which uses it to choose between Ap and Mp for the
    // power label.
    isMp = PartyHeroes::IsMp(team->HeroIds);
    Totals total{};
    // Health of 30 from heroes, 5 from talents and 10 from weapons is shown as 45.
    for (std::size_t i = 0; i < total.size(); ++i) total[i] = arr_role[i] + arr_talent[i] + arr_weapon[i];
    UpdateTexInfo(total);
    imgPower->SetSprite(KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, isMp ? "HeroMp" : "HeroAp"));
    texPowerName->SetText(I18n::GetText(arr_statName[PowerIndex(isMp)]));
}

eHeroFaction ArmyCommon::AddUp(JsonTeamModel& team) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // Starts from zero, or each redraw would add to the last one.
    arr_role = arr_talent = arr_weapon = {};
    eHeroFaction faction = eHeroFaction::None;
    for (const int heroId : team.HeroIds) {
        if (!player.heroes.HaveHero(heroId)) continue;
        const Shared<GameHeroModel> hero = player.heroes.GetHero(heroId);
        // An unowned id in the first slot passes this choice on to the next owned hero.
        if (faction == eHeroFaction::None) faction = hero->GetFaction();
        AddEach(arr_role, [&](ePlayerProperty property) { return hero->GetPlayerProperty(property, false); });
    }
    // Weapons are counted by slot, whether or not the slot holds an owned hero.
    for (int slot = 0; slot < team.GetWeaponCount(); ++slot) {
        const Shared<JsonWeaponModel> weapon = ArmyHeroHeadUICtr::FindWeapon(team, slot);
        if (weapon) AddEach(arr_weapon, [&](ePlayerProperty property) { return weapon->GetProperty(property); });
    }
    // Talents count once for the team's faction, not once for each hero. Without an owned hero
    // there is no faction to ask for.
    if (faction != eHeroFaction::None) {
        AddEach(arr_talent,
                [&](ePlayerProperty property) { return player.talents.GetPlayerExtraInfo(faction, property); });
    }
    return faction;
}

void ArmyCommon::HideInfo() {
    for (const auto& head : headInfo) head->UpdateInfo(ArmyHeroHeadUICtr::kNoTeam);
    arr_role = arr_talent = arr_weapon = {};
    UpdateTexInfo({});
    imgFaction->GetNode()->SetActive(false);
}

std::vector<int> ArmyCommon::GetHeros() const {
    std::vector<int> heroIds;
    for (const auto& head : headInfo) heroIds.push_back(head->GetHeroId());
    return heroIds;
}

void ArmyCommon::UpdateTexInfo(const Totals& values) {
    texHp->SetText(std::to_string(values[IndexOf(ePlayerProperty::Hp)]));
    texAtk->SetText(std::to_string(values[IndexOf(ePlayerProperty::Atk)]));
    texDef->SetText(std::to_string(values[IndexOf(ePlayerProperty::Def)]));
    texFood->SetText(std::to_string(values[IndexOf(ePlayerProperty::Food)]));
    texGold->SetText(std::to_string(values[IndexOf(ePlayerProperty::Gold)]));
    texPower->SetText(std::to_string(values[PowerIndex(isMp)]));
}

void ArmyCommon::BtnHelpDetailClick() {
    // The heroes' part is listed even when it is zero; the other two get a heading when they hold
    // something.
    std::string text = DescribePart("武侠", arr_role);
    if (!IsEmpty(arr_talent)) text += DescribePart("天赋", arr_talent);
    if (!IsEmpty(arr_weapon)) text += DescribePart("神兵", arr_weapon);
    SkillInfoDescUICtr::OpenInfo(text, btnHelpDetail->GetNode()->GetWorldPosition(), kDetailOffset);
}

std::string ArmyCommon::DescribePart(const char* title, const Totals& part) const {
    std::string line;
    // The currency that the team pays with stands in the place of rage.
    for (int place = 0; place < IndexOf(ePlayerProperty::Mp); ++place) {
        // The loop stops before Mp, so Mp is listed here in place of Ap or not at all.
        const int i = place == IndexOf(ePlayerProperty::Ap) ? PowerIndex(isMp) : place;
        // Hp 30 and Atk 5, with the rest 0, give "气血+30 攻击+5 " before translation.
        if (part[i] != 0) line += fmt::format("{}+{} ", I18n::GetText(arr_statName[i]), part[i]);
    }
    return KExtend::ChangeStrColor(I18n::GetText(title), ColorConst::Orange) + ":\r\n" +
           KExtend::ChangeSize(line + "\r\n", kDetailSize);
}

void ArmyCommon::SetTeamResCallBack(const Json& body) {
    // `UpdateInfo` reads the teams from the player's data, so the reply has to go there first.
    GamePlayerMng::Instance().teams.UpdateArmyHero(body.Get<std::vector<Shared<JsonTeamModel>>>("Team"));
    UpdateInfo(teamIndex);
}

}  // namespace selvarn
