/*
 * Shows a hero's meridian points, answers taps on them and plays the opening of a new one. Init
 * loads the sprites first, since each point is handed its line's list, and Enter then fills the
 * points from the hero's model. A tap shows a bonus, opens a popup or is refused. An opened point
 * comes back as an event, which runs the animation on that point's widget. The static checks need
 * no page and lead to CanOpen.
 */
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"

#include <algorithm>
#include <array>

#include "client/assets/KLoad.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/KEventName.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/meridians/MaiItemUICtr.h"
#include "client/heroes/meridians/MeridianMeridianUICtr.h"
#include "client/i18n/I18n.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/MeridianRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// A point's pictures, as their names end. After them come the frames of its opening.
constexpr std::array strInfo = {"Bg", "Rotate", "Finsh"};
/// The opening plays them backwards.
constexpr int kOpeningFrames = 19;
constexpr float kOpeningFrameSeconds = 0.02f;
constexpr float kOpeningScale = 2;

}  // namespace

SELVARN_COMPONENT(GameHeroRightMaiUICtr);

// Only the first closed point of each line is tried, as points open in order. With points 0 to 3
// open, point 4 is tested; a line with no closed point is passed over.
bool GameHeroRightMaiUICtr::HaveInfo(int heroId) {
    const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
    if (!hero) return false;
    for (const eHeroMaiType line : {eHeroMaiType::Ren, eHeroMaiType::Du, eHeroMaiType::Lase}) {
        const int maiLength = TplMeridianProps::MaxLength(line);
        int firstClosed = 0;
        while (firstClosed < maiLength && hero->GetMaiState(line, firstClosed)) ++firstClosed;
        if (firstClosed < maiLength && CanOpen(hero, line, firstClosed)) return true;
    }
    return false;
}

bool GameHeroRightMaiUICtr::HaveInfo(int heroId, eHeroMaiType line, int index) {
    return CanOpen(GamePlayerMng::Instance().heroes.GetHero(heroId), line, index);
}

bool GameHeroRightMaiUICtr::ArmyHaveInfo(int heroId) {
    return Contains(GamePlayerMng::Instance().teams.GetArmyHeroIds(), heroId) && HaveInfo(heroId);
}

// Each cost is a pair of a good's id and the number needed. A missing cost list means that the
// point cannot open, while an empty one counts as paid.
bool GameHeroRightMaiUICtr::CanOpen(const Shared<GameHeroModel>& hero, eHeroMaiType line, int index) {
    if (!hero || !hero->MaiCanOpen(line, index)) return false;
    const auto costs = TplHero::GetMeridianConsume(hero->GetId(), line, index);
    return costs && std::ranges::all_of(*costs, [](const std::vector<int>& cost) {
               return GamePlayerMng::Instance().bag.GetGoodNum(cost.at(0)) >= cost.at(1);
           });
}

void GameHeroRightMaiUICtr::Init() {
    LoadMaiSprite();
    const auto renArray = GetGo("Ren")->GetComponentsInChildren<MaiItemUICtr>(Search::All);
    const auto duArray = GetGo("Du")->GetComponentsInChildren<MaiItemUICtr>(Search::All);
    const auto last = GetGo<MaiItemUICtr>("LastMai");
    // The last point is a line of its own with one widget, at index 0, so the loops here and in
    // Enter need no special case for it.
    points = {{eHeroMaiType::Ren, renArray}, {eHeroMaiType::Du, duArray}, {eHeroMaiType::Lase, {last}}};
    for (const auto& [line, widgets] : points) {
        for (int i = 0; i < std::ssize(widgets); ++i) {
            widgets[i]->Init(line, i, dicMaiInfo.At(line), {this, &GameHeroRightMaiUICtr::BtnMaiClick});
        }
    }
    HearEvent(KEventName::HeroMaiOpen, {this, &GameHeroRightMaiUICtr::EventMaiOpen});
    animCtr = GetNode()->AddComponent<KTexsCtr>()->SetSave();
    animCtr->SetNoNativeSize(kOpeningScale);
    animCtr->SetTimer(kOpeningFrameSeconds);
    GameHeroRightCommonUICtr::Init();
}

// Each line's list gets 3 pictures at indexes 0 to 2 and then 19 frames at 3 to 21. The order
// matters, because EventMaiOpen finds the frames by their offset.
void GameHeroRightMaiUICtr::LoadMaiSprite() {
    using enum eHeroMaiType;
    const auto load = [](const std::string& name) { return KLoad::LoadSprite(eABType::GameSpriteHeroMai, name); };
    for (const eHeroMaiType line : {Ren, Du, Lase}) {
        for (const char* part : strInfo) {
            dicMaiInfo[line].push_back(load("heroMai" + EnumName(line) + part));
        }
        // The last point has no frames of its own and borrows those of Ren. The names run from
        // "19" down to "01", padded to two digits.
        const std::string opening = "maiAnim" + EnumName(line == Lase ? Ren : line);
        for (int frame = kOpeningFrames; frame > 0; --frame) {
            dicMaiInfo[line].push_back(load(fmt::format("{}{:02}", opening, frame)));
        }
    }
}

void GameHeroRightMaiUICtr::Enter(int shownId) {
    GameHeroRightCommonUICtr::Enter(shownId);
    heroId = shownId;
    const Shared<GameHeroModel> hero = GetGameHeroModel(heroId);
    for (const auto& [line, widgets] : points) {
        for (int i = 0; i < std::ssize(widgets); ++i) {
            widgets[i]->UpdateInfo(heroId, hero->GetMaiState(line, i), hero->MaiCanOpen(line, i));
        }
    }
}

void GameHeroRightMaiUICtr::BtnMaiClick(bool open, eHeroMaiType line, int index) {
    // An open point shows its bonus whether or not the hero is owned; ownership matters only for a
    // closed one.
    if (open) {
        const std::string bonus = MeridianMeridianUICtr::MeridianProps(heroId, line, index);
        CommonSureUICtr::ShowInfo(KLangeage::GetMaiStr(line, index) + ":" + bonus, I18n::GetText("确定"));
    } else if (GamePlayerMng::Instance().heroes.HaveHero(heroId)) {
        KUISingleton::Instance().OpenPopupNormal(KUIName_Game::MeridianOpenUICtr, {heroId, line, index});
    } else {
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("未拥有武侠，无法打通经脉"));
    }
}

void GameHeroRightMaiUICtr::EventMaiOpen(const Value& info) {
    const auto opened = info.As<std::vector<int>>();
    // The event may be about another hero than the one on the page, and is then ignored.
    if (opened.at(0) != heroId) return;
    const auto line = static_cast<eHeroMaiType>(opened.at(1));
    const auto* widgets = points.Find(line);
    if (!widgets) return Log::Error("打通经脉错误");
    const Ref<MaiItemUICtr> point = widgets->at(opened.at(2));
    // One player serves all the points, so its finish handler is set to the opened point before
    // each run. The size of strInfo, 3, is the index where the frames begin.
    animCtr->SetFinsh({point.Get(), &MaiItemUICtr::AnimFinsh});
    animCtr->PlayAnim(dicMaiInfo.At(line), point->GetImgFinsh(), strInfo.size());
}

}  // namespace selvarn
