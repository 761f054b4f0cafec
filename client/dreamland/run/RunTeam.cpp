/*
 * Keeps the stage figures of the team in one list and plays the scenes in which companions join a
 * run. Figures are matched to heroes purely by position, so they must be appended in the team's
 * order, and AddHuoBan makes only those that the list still lacks. Each scene adds its figure and
 * then hands the screen a cell built for the purpose. FinishHuoBan brings in the companions,
 * credits their health and hides the figures.
 */
#include "client/dreamland/run/RunTeam.h"

#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunGains.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {
namespace {

// Builds an event cell that is not taken from the map, so that a scripted scene can start through
// the screen's MapEventClick. The battle may be null, as it is for the greeting.
Shared<MapItemData> MakeStagedCell(eMapEventType type, Shared<MapBattteInfo> battle) {
    const auto event = MakeShared<MapEventData>();
    event->Type = type;
    event->SetBattleInfo(std::move(battle));
    return MapItemData::MakeDetached(event);
}

}  // namespace

Ref<KSkelPeopleCtr> RunTeam::MakeFighter(const Shared<TplHero>& hero) {
    return KSkelMng::Instance().GetPeopleAnimObj(hero, hero->model, KSkelMng::kFighter);
}

Ref<KSkelPeopleCtr> RunTeam::MakeFighter(const DreamHeroModel& hero) {
    const Shared<TplHero> row = hero.GetTplHero();
    return KSkelMng::Instance().GetPeopleAnimObj(row, TplHeroSkin::GetModel(*row, hero.GetSkin()), KSkelMng::kFighter);
}

void RunTeam::AddSkel(const Shared<TplHero>& hero) { AddSkel(MakeFighter(hero)); }

void RunTeam::AddSkel(const Shared<DreamHeroModel>& hero) { AddSkel(MakeFighter(*hero)); }

void RunTeam::AddSkel(const Ref<KSkelPeopleCtr>& figure) { leftSkels.push_back(figure); }

const RunTeam::Figures& RunTeam::GetSkels() const { return leftSkels; }

// A place depends on the index and on the number of figures, so one newcomer can move everybody
// and the whole row is laid out again. The parent is set first, because the local scale counts
// relative to it.
void RunTeam::UpdateSkelPos() {
    const IRunScreen& screen = DreamMapMng::Instance().GetScreen();
    const int count = static_cast<int>(leftSkels.size());
    for (int index = 0; index < count; ++index) {
        const Ref<KSkelPeopleCtr>& figure = leftSkels[index];
        figure->SetParent(screen.GetSkelParent());
        figure->GetNode()->SetLocalScale({1, 1});
        figure->SetPos(screen.GetPeoplePos(index, count), Space::World);
        figure->PlayAnim(eAnimState::Standby);
    }
}

void RunTeam::PlayTeam(bool moving) {
    for (const auto& figure : leftSkels) figure->PlayAnim(moving ? eAnimState::Move : eAnimState::Standby);
}

void RunTeam::ShowOrHideSkel(bool show) {
    for (const auto& figure : leftSkels) figure->ShowOrHide(show);
}

void RunTeam::ClearSkel() {
    // The list is emptied before the figures end, so nothing that End sets off can find them in
    // it, and a second call does nothing.
    for (const auto& figure : std::exchange(leftSkels, {})) {
        if (figure) figure->End();
    }
}

bool RunTeam::IsNeedSaveHuoBan() {
    const KGuideManager& guide = KGuideManager::Instance();
    return guide.GetCurProgress() == GuideStage::kFirstRun && !guide.GetIsTriggerGuide(eTriggerGuideType::HuoBan);
}

void RunTeam::CheckSaveHuoBan() {
    const auto [rescuedId, enemyId] = KGuideManager::firstFightingNpcId;
    const auto battle = MapGenTool::getBattleInfo(enemyId, 1, eMapEventType::Fighting);
    // Only the figure is added here, not the hero. AddHuoBan later counts it as present and makes
    // no second one for that place.
    AddSkel(TplNpc::GetTpl(rescuedId)->Tpl());
    DreamMapMng::Instance().GetScreen().MapEventClick(MakeStagedCell(eMapEventType::SaveHuoBan, battle), 0);
}

void RunTeam::MeetHuoBan() {
    PlayTeam(false);
    AddSkel(DreamPlayerMng::Instance().heroes.GetHero(0));
    DreamMapMng::Instance().GetScreen().MapEventClick(MakeStagedCell(eMapEventType::HeroTalk, nullptr), 0);
}

void RunTeam::FinishHuoBan() {
    // Joining comes before hiding, so that the newcomers' figures are hidden too.
    HuoBanAnimInfo(AddHuoBan());
    ShowOrHideSkel(false);
    DreamMapMng& run = DreamMapMng::Instance();
    // EndGreeting stands first so that it runs whatever the tutorial's stage is. The text follows
    // only if it returns true and the stage is kOver.
    if (!run.EndGreeting() || KGuideManager::Instance().GetCurProgress() != GuideStage::kOver) return;

    run.GetScreen().DoFade(false);
    const int visit = GamePlayerMng::Instance().dreamlands.GetEnterDreamCount(run.Info->Id) + 1;
    std::vector<std::string> lines{I18n::GetText("少年第") + KTool::ChangeStrColor(visit, ColorConst::Orange) +
                                       I18n::GetText("次进入") + run.Info->GetDreamName(),
                                   I18n::GetText("他知道，每次进入幻境都是") +
                                       KTool::ChangeStrColor(I18n::GetText("新的开始"), ColorConst::Orange) + "！"};
    DialogMng::Instance().ShowInfo(std::move(lines), {this, [] { DreamMapMng::Instance().GetScreen().DoFade(true); }});
}

std::vector<int> RunTeam::AddHuoBan() {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    std::vector<int> addIds;
    // Nobody joins twice, and nobody whom the account does not own.
    const auto join = [&](int heroId) {
        if (!team.heroes.HaveHeroById(heroId) && team.AddHero(heroId)) addIds.push_back(heroId);
    };
    // Taken once, before anyone joins: a single hero can gain both companions and end at three,
    // two heroes can gain only the second, and three or more gain none.
    const int heroCount = team.heroes.GetHeroLength();
    if (heroCount == 1) join(JsonTeamModel::huobanId[0]);
    if ((heroCount == 1 || heroCount == 2) && KGuideManager::Instance().GetHuoBanState())
        join(JsonTeamModel::huobanId[1]);

    // With two figures and three heroes, only the hero at index 2 gets a new figure.
    for (int index = static_cast<int>(leftSkels.size()); index < team.heroes.GetHeroLength(); ++index)
        AddSkel(team.heroes.GetHero(index));
    UpdateSkelPos();
    if (!addIds.empty()) {
        // Health is shown with its own animation.
        using enum ePlayerProperty;
        for (const ePlayerProperty property : {Gold, Food, Ap, Mp, Atk, Def}) KEventSingleton::RunEvent(property);
    }
    return addIds;
}

// Sums the health from the table rows, whatever the heroes' stars: rows of 30 and 20 give 50. With
// no ids the message is still shown, and the change is 0.
void RunTeam::HuoBanAnimInfo(const std::vector<int>& ids) {
    KMoveInfoMng::Instance().ShowInfo(GetAddHuoBanInfo());
    int health = 0;
    for (const int id : ids) health += TplHero::GetTpl(id)->hp;
    DreamMapMng::Instance().GetGains().ChangeCurHpWithAnim(health, GainStyle::FlyToMap);
}

std::string RunTeam::GetAddHuoBanInfo() { return I18n::GetText("小伙伴加入队伍"); }

}  // namespace selvarn
