/*
 * Assembles what a battle needs from a cell of the run's map: a model of the team for the left, a
 * model of the cell's enemy for the right, and the figures of both. The team's numbers come from
 * its present state or, in a rescue fight, from fixed values. The enemy is spawned from the cell's
 * battle record, and is adjusted by the run's affixes and the guide's progress before it goes into
 * the data.
 */
#include "client/battle/RunBattle.h"

#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/actors/NpcLoadMng.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapItemData.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/dreamland/run/RunTeam.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/GuideEnums.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

Shared<BattleActorModel> MakeTeamActor(bool isRescue) {
    DreamPlayerMng& team = DreamPlayerMng::Instance();
    const auto actor = MakeShared<BattleActorModel>(team.GetName(), team.heroes.GetHeroFac(), team.numbers.GetLevel());
    actor->SetHeadId(GamePlayerMng::Instance().model->HeadId);
    actor->SetSkillInfo(team.heroes.GetSkills());
    if (isRescue) {
        // A rescue is fought with fixed numbers and a fixed deck; name, head, level and skills are
        // still the team's own. Because of the early return, neither the team's current health nor
        // the altar's blessing counts here.
        const auto [hp, atk, def, ap] = KGuideManager::firstFightingInfo;
        const auto& deck = KGuideManager::firstFightingCards;
        actor->SetMaxHandCount(DreamPlayerMng::maxHandCount);
        actor->SetHpInfo(hp).SetAtkInfo(atk).SetDefInfo(def).SetMpInfo(0).SetApInfo(ap);
        actor->InitCard({deck.begin(), deck.end()}, 1, 1);
        return actor;
    }
    const eMapEventEffectType blessing = team.effects.GetAltarEffect();
    // The blessing acts in two places: `MoreHandCard` raises the hand limit by one here, and
    // whichever blessing it is also goes to the model as its special effect.
    actor->SetMaxHandCount(DreamPlayerMng::maxHandCount + (blessing == eMapEventEffectType::MoreHandCard ? 1 : 0));
    actor->SetHpInfo(team.numbers.GetCurHp(), team.numbers.GetMaxHp())
        .SetAtkInfo(team.numbers.GetAtk())
        .SetDefInfo(team.numbers.GetDef());
    actor->SetMpInfo(team.numbers.GetMp()).SetApInfo(team.numbers.GetAp());
    actor->SetSpecialEffect(blessing);
    actor->InitCard(team.deck.GetAllCards());
    return actor;
}

}  // namespace

Shared<BattleInitData> RunBattle::StartBattling(const Shared<MapItemData>& cell,
                                                const BattleInitData::Figures& enemies) {
    const eMapEventType type = cell->EventData->Type;
    const Shared<MapBattteInfo> battle = cell->EventData->BattleInfo;
    const auto left = MakeTeamActor(type == eMapEventType::SaveHuoBan);
    const DreamMapMng& run = DreamMapMng::Instance();
    const auto npc =
        NpcLoadMng::Instance().SpawnNpcModel(type, battle->npcId, run.Info->diff, battle->level, battle->hpInfo);
    // The affixes and the guide's rule change the spawned model itself, so both must come after
    // the spawn.
    NpcDealMapAffix(npc);
    // Until the guide has reached `kOver`, an enemy is given `NoSkill`; a boss is exempt even
    // then.
    if (KGuideManager::Instance().GetCurProgress() < GuideStage::kOver && type != eMapEventType::Boss) {
        npc->OpSpeicalEffect(eBattleSpecialType::NoSkill, false);
    }

    const auto data = MakeShared<BattleInitData>();
    data->SetMapEvent(cell).SetLeftAcotr(left).SetLeftAnim(run.GetTeam().GetSkels());
    data->SetRightActor(npc).SetRightAnims(enemies);
    data->FigureHome = run.GetScreen().GetSkelParent();
    return data;
}

void RunBattle::NpcDealMapAffix(const Shared<BattleActorModel>& npc) {
    npc->AddMaxHp(DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kEnemyHealth));
}

}  // namespace selvarn
