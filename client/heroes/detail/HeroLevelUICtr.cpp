/*
 * Runs the popup that raises a hero's war soul. OpenInfo passes the hero and the two soul counts
 * as arguments, Enter stores and draws them, and the upgrade button compares them before it sends
 * the request. The popup stays open until the answer arrives or the player closes it.
 */
#include "client/heroes/detail/HeroLevelUICtr.h"

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/HeroSouls.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// By `TplZhanHunUpgrade::effect`.
constexpr const char* kEffects[] = {"", "攻击+100%", "生命+100%", "装甲+100%", "技能等级+1"};

}  // namespace

SELVARN_COMPONENT(HeroLevelUICtr);

void HeroLevelUICtr::OpenInfo(int heroId, int owned, int needed) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_RobotAndGame::HeroLevelUICtr, {heroId, owned, needed});
}

void HeroLevelUICtr::Init() {
    KUIPanel::Init();
    souls = GetGo<HeroSouls>("souls");
    souls->Init();
    InitBtnHaveSound("btnUpgrade", {this, &HeroLevelUICtr::BtnUpgradeLevel});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    Hear(KNetName::CallBack::UpgradeZhanHunLevelRes, {this, &HeroLevelUICtr::UpgradeZhanHunLevelRes});
}

void HeroLevelUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // The three values are read by position, so a shorter list closes the panel before any of them
    // is touched.
    if (args.size() < 3) return CloseNow();
    heroId = args[0].As<int>();
    now = args[1].As<int>();
    nex = args[2].As<int>();
    souls->Show(heroId, now, nex);

    const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
    const int level = hero->GetHunLevel();
    imgHead->SetSprite(hero->GetHeroIcon(eHeroIconType::Yuan));
    texName->SetText(hero->GetName() + I18n::GetText("战魂"));
    // The closing bracket is part of the translated word: level 3 gives "(3级)".
    texLevel->SetText(fmt::format("({}{}", level, I18n::GetText("级)")));
    // The levels are split over two texts. The division rounds down, so an odd maximum of 9 would
    // give 1 to 4 and 5 to 9.
    constexpr int kHalf = TplZhanHunUpgrade::MaxLevel / 2;
    tex1->SetText(GetInfo(level, 1, kHalf));
    tex2->SetText(GetInfo(level, kHalf + 1, TplZhanHunUpgrade::MaxLevel));
}

std::string HeroLevelUICtr::GetInfo(int reached, int start, int end) {
    std::string lines;
    for (int level = start; level <= end; ++level) {
        const Shared<TplZhanHunUpgrade> row = TplZhanHunUpgrade::GetTpl(level);
        // A level without a row is left out, with no blank line in its place.
        if (!row) continue;
        // Guards the index into kEffects, which has texts at 1 to 4. Any other effect still gets
        // its level, with nothing after it. Level 3 with effect 2 reads "3级:生命+100%" before
        // translation.
        const bool known = row->effect > 0 && row->effect < std::ssize(kEffects);
        const std::string line =
            fmt::format("{}{}{}", level, I18n::GetText("级:"), I18n::GetText(known ? kEffects[row->effect] : ""));
        lines += (level <= reached ? KExtend::ChangeStrColor(line, ColorConst::GreenHigh) : line) + "\r\n";
    }
    return lines;
}

void HeroLevelUICtr::AccountReplaced() { CloseNow(); }

void HeroLevelUICtr::BtnUpgradeLevel() {
    // Compares the counts that were given at opening; the bag is not asked again.
    if (now < nex) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("武魂不足，无法升级"));
    KNetMng::Instance().RequireInfo(KNetName::Require::UpgradeZhanHunLevelReq, Json::Object({{"HeroId", heroId}}),
                                    true);
}

void HeroLevelUICtr::UpgradeZhanHunLevelRes(const Json&) {
    // The handler is registered once in Init and not on each opening, so an answer can come while
    // the panel is hidden.
    if (GetNode()->IsActiveInHierarchy()) CloseNow();
}

}  // namespace selvarn
