// The team's figures on the stage of `DreamMapMng`, and the companions who join it.

#include "client/assets/eABType.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/KEventSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/HeroRecords.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/ColorConst.h"
#include "client/ui/dialogs/DialogMng.h"
#include "client/ui/messages/KMoveInfoMng.h"

namespace selvarn {
namespace {

constexpr float kEventFigureSpeed = 0.7f;

/// A figure that is fit for a battle.
Ref<KSkelPeopleCtr> MakeFighter(const Shared<TplHero>& hero, const std::string& model) {
    return KSkelMng::Instance().GetPeopleAnimObj(hero, model, KSkelMng::kFighter);
}

Ref<KSkelPeopleCtr> MakeFighter(const Shared<TplHero>& hero) { return MakeFighter(hero, hero->model); }

Ref<KSkelPeopleCtr> MakeFighter(const DreamHeroModel& hero) {
    return MakeFighter(hero.GetTplHero(), TplHeroSkin::GetModel(*hero.GetTplHero(), hero.GetSkin()));
}

/// Those who wait for the main hero at a greeting.
std::vector<Ref<KSkelPeopleCtr>> MakeCompanions() {
    if (KGuideManager::Instance().GetCurProgress() < GuideStage::kFirstBossBeaten) {
        return {MakeFighter(TplHero::GetTpl(JsonTeamModel::huobanId[1]))};
    }
    std::vector<Ref<KSkelPeopleCtr>> figures;
    for (int index = 1; index < JsonTeamModel::MaxHeroCount; ++index) {
        if (const auto hero = DreamPlayerMng::Instance().heroes.GetHero(index)) figures.push_back(MakeFighter(*hero));
    }
    return figures;
}

Shared<MapItemData> MakeStagedCell(eMapEventType type, Shared<MapBattteInfo> battle) {
    const auto event = MakeShared<MapEventData>();
    event->Type = type;
    event->SetBattleInfo(std::move(battle));
    return MapItemData::MakeDetached(event);
}

}  // namespace

Ref<KSkelNormalCtr> DreamMapMng::InsTaskPeople(std::string_view skelName) const {
    const auto figure = KSkelMng::Instance().GetNormalAnimObj(eABType::DreamSkel, std::string(skelName),
                                                              DreamlandUICtr->GetSkelParent());
    if (!figure) throw Error("there is no figure {}", skelName);
    figure->PlayAnim("standby", true);
    figure->SetTimeScale(kEventFigureSpeed);
    return figure;
}

void DreamMapMng::PlaceEventFigures(const MapEventData& event) {
    if (TplMapEvent::IsFighting(event.Type)) {
        DreamlandUICtr->SetGoSprite(MakeFighter(TplNpc::GetTpl(event.BattleInfo->npcId)->Tpl()), true);
    } else if (event.Type == eMapEventType::HuoBanTalk || event.Type == eMapEventType::HeroTalk) {
        DreamlandUICtr->SetGoSprites(MakeCompanions(), true);
    } else {
        DreamlandUICtr->SetGoSprite(InsTaskPeople(KLangeage::TranInfoToStr(event.Type) + KTool::skelNameAdd), false);
    }
}

void DreamMapMng::AddSkel(const Shared<TplHero>& hero) { AddSkel(MakeFighter(hero)); }

void DreamMapMng::AddSkel(const Shared<DreamHeroModel>& hero) { AddSkel(MakeFighter(*hero)); }

void DreamMapMng::AddSkel(const Ref<KSkelPeopleCtr>& figure) { leftSkels.push_back(figure); }

void DreamMapMng::UpdateSkelPos() {
    const int count = static_cast<int>(leftSkels.size());
    for (int index = 0; index < count; ++index) {
        const Ref<KSkelPeopleCtr>& figure = leftSkels[index];
        figure->SetParent(DreamlandUICtr->GetSkelParent());
        figure->GetNode()->SetLocalScale({1, 1});
        figure->SetPos(DreamlandUICtr->GetPos(ePointType::People, index, count, true), Space::World);
        figure->PlayAnim(eAnimState::Standby);
    }
}

void DreamMapMng::PlayTeam(bool moving) {
    for (const auto& figure : leftSkels) figure->PlayAnim(moving ? eAnimState::Move : eAnimState::Standby);
}

void DreamMapMng::ShowOrHideSkel(bool show) {
    for (const auto& figure : leftSkels) figure->ShowOrHide(show);
}

void DreamMapMng::ClearSkel() {
    for (const auto& figure : std::exchange(leftSkels, {})) {
        if (figure) figure->End();
    }
    if (saodisheng) saodisheng->End();
    saodisheng = nullptr;
}

Vec2 DreamMapMng::GetBBPos(bool isLeft, int index) const {
    return DreamlandUICtr ? DreamlandUICtr->GetPos(ePointType::BB, index, 0, isLeft) : Vec2{0, 0};
}

bool DreamMapMng::IsNeedSaveHuoBan() {
    const KGuideManager& guide = KGuideManager::Instance();
    return guide.GetCurProgress() == GuideStage::kFirstRun && !guide.GetIsTriggerGuide(eTriggerGuideType::HuoBan);
}

void DreamMapMng::CheckSaveHuoBan() {
    const auto [rescuedId, enemyId] = KGuideManager::firstFightingNpcId;
    const auto battle = MapGenTool::getBattleInfo(enemyId, 1, eMapEventType::Fighting);
    AddSkel(TplNpc::GetTpl(rescuedId)->Tpl());
    MapEventClick(MakeStagedCell(eMapEventType::SaveHuoBan, battle), 0);
}

void DreamMapMng::MeetHuoBan() {
    if (IsChangingFloor()) return;
    PlayTeam(false);
    AddSkel(DreamPlayerMng::Instance().heroes.GetHero(0));
    MapEventClick(MakeStagedCell(eMapEventType::HeroTalk, nullptr), 0);
}

void DreamMapMng::FinishHuoBan() {
    HuoBanAnimInfo(AddHuoBan());
    ShowOrHideSkel(false);
    if (phase != Phase::Greeting) return;
    phase = Phase::Underway;
    if (KGuideManager::Instance().GetCurProgress() != GuideStage::kOver) return;

    DoFade(false);
    const int visit = GamePlayerMng::Instance().dreamlands.GetEnterDreamCount(Info->Id) + 1;
    std::vector<std::string> lines{I18n::GetText("少年第") + KTool::ChangeStrColor(visit, ColorConst::Orange) +
                                       I18n::GetText("次进入") + Info->GetDreamName(),
                                   I18n::GetText("他知道，每次进入幻境都是") +
                                       KTool::ChangeStrColor(I18n::GetText("新的开始"), ColorConst::Orange) + "！"};
    DialogMng::Instance().ShowInfo(std::move(lines), {this, [this] { DoFade(true); }});
}

std::vector<int> DreamMapMng::AddHuoBan() {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    addIds.clear();
    // Nobody joins twice, and nobody whom the account does not own.
    const auto join = [&](int heroId) {
        if (!team.heroes.HaveHeroById(heroId) && team.AddHero(heroId)) addIds.push_back(heroId);
    };
    const int heroCount = team.heroes.GetHeroLength();
    if (heroCount == 1) join(JsonTeamModel::huobanId[0]);
    if ((heroCount == 1 || heroCount == 2) && KGuideManager::Instance().GetHuoBanState())
        join(JsonTeamModel::huobanId[1]);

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

void DreamMapMng::HuoBanAnimInfo(const std::vector<int>& ids) {
    KMoveInfoMng::Instance().ShowInfo(GetAddHuoBanInfo());
    int health = 0;
    for (const int id : ids) health += TplHero::GetTpl(id)->hp;
    ChangeCurHpWithAnim(health, kFlyToMap);
}

std::string DreamMapMng::GetAddHuoBanInfo() { return I18n::GetText("小伙伴加入队伍"); }

}  // namespace selvarn
