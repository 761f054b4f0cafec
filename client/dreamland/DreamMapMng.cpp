#include "client/dreamland/DreamMapMng.h"

#include "client/assets/KLoad.h"
#include "client/battle/DreamBattleMng.h"
#include "client/core/NotBuiltYet.h"
#include "client/dreamland/DreamInfo.h"
#include "client/game/HeroEnums.h"
#include "engine/base/Strings.h"
#include "engine/render/Sprite.h"

namespace selvarn {
namespace {

/// The sprites `prefix` + "00" up to `last`, without those that are missing.
DreamMapMng::Frames LoadFrames(std::string_view prefix, int last, int step = 1) {
    DreamMapMng::Frames frames;
    for (int number = 0; number <= last; number += step) {
        const auto frame = KLoad::LoadSprite(eABType::DreamSpriteAnim, fmt::format("{}{:02}", prefix, number));
        if (frame) frames.push_back(frame);
    }
    return frames;
}

}  // namespace

void DreamMapMng::Enter(Shared<ISceneData>) { NotBuiltYet("DreamMapMng::Enter"); }

void DreamMapMng::Exit() { NotBuiltYet("DreamMapMng::Exit"); }

void DreamMapMng::Init() {
    DreamBattleMng::Instance().Init();
    NotBuiltYet("the rest of DreamMapMng::Init");
}

bool DreamMapMng::OnDreaming() const { return bool(Info); }

void DreamMapMng::RefreshInfo() { NotBuiltYet("DreamMapMng::RefreshInfo"); }

void DreamMapMng::AddItemWithAnim(const std::vector<Shared<JsonItemModel>>&, const std::vector<Shared<JsonMapModel>>&) {
    NotBuiltYet("DreamMapMng::AddItemWithAnim");
}

void DreamMapMng::SetChangeAp(int ap) { changeAp = ap; }

float DreamMapMng::GetMapAffixValue(int) const {
    if (OnDreaming()) NotBuiltYet("DreamMapMng::GetMapAffixValue");
    return 0;
}

bool DreamMapMng::HaveMapAffixValue(int) const {
    if (OnDreaming()) NotBuiltYet("DreamMapMng::HaveMapAffixValue");
    return false;
}

bool DreamMapMng::HaveMapAffix() const {
    if (OnDreaming()) NotBuiltYet("DreamMapMng::HaveMapAffix");
    return false;
}

int DreamMapMng::GetDreamId() const { return Info ? Info->Id : 0; }

void DreamMapMng::AddItemWithAnim(int, int) { NotBuiltYet("DreamMapMng::AddItemWithAnim"); }

DreamMapMng::Frames DreamMapMng::LoadSkillBtn() {
    if (skillBtnFrames.empty()) skillBtnFrames = LoadFrames("cjb_", 28, 2);
    return skillBtnFrames;
}

DreamMapMng::Frames DreamMapMng::LoadPetAnim() {
    if (petFrames.empty()) petFrames = LoadFrames("yanwu_", 26);
    return petFrames;
}

DreamMapMng::Frames DreamMapMng::LoadBossAnim() {
    if (bossFrames.empty()) bossFrames = LoadFrames("nuqi_", 26);
    return bossFrames;
}

std::map<eHeroSubFaction, DreamMapMng::Frames> DreamMapMng::LoadBulletInfo() {
    std::map<eHeroSubFaction, Frames> frames;
    for (const Shared<Sprite>& sprite : KLoad::LoadSprites(eABType::DreamAndGameEffectHit)) {
        for (const eHeroSubFaction style : EnumValues<eHeroSubFaction>()) {
            if (style == eHeroSubFaction::None || !Contains(sprite->GetName(), EnumName(style))) continue;
            frames[style].push_back(sprite);
            break;
        }
    }
    return frames;
}

bool DreamMapMng::ChangePropertyWithAnim(ePlayerProperty, int, int) {
    if (OnDreaming()) NotBuiltYet("DreamMapMng::ChangePropertyWithAnim");
    return false;
}

void DreamMapMng::EndDreamGame(bool, bool) { NotBuiltYet("DreamMapMng::EndDreamGame"); }

void DreamMapMng::SetWantDreamId(int id) { wantId = id; }

void DreamMapMng::GoodUIAnim(const Ref<GoodUICtr>&, const Ref<Node>&) { NotBuiltYet("DreamMapMng::GoodUIAnim"); }

void DreamMapMng::BattleWin(const Shared<MapItemData>&, int) { NotBuiltYet("DreamMapMng::BattleWin"); }

void DreamMapMng::FinishMapEvent(const MapItemPos&, eMapEventState, bool, bool) {
    NotBuiltYet("DreamMapMng::FinishMapEvent");
}

Vec2 DreamMapMng::GetBBPos(bool, int) const {
    if (DreamlandUICtr) NotBuiltYet("DreamMapMng::GetBBPos");
    return {};
}

}  // namespace selvarn
