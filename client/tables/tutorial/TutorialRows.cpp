/*
 * Binds the tutorial's rows to their tables, and answers what a plain column cannot: whether a
 * position is set, which trials belong to a dreamland, and how a hint is coloured.
 */
#include "client/tables/tutorial/TutorialRows.h"

#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/ColorConst.h"

namespace selvarn {
namespace {

// An empty list becomes no value, so a caller tests for a position before it reads x and y.
std::optional<std::vector<int>> UnlessEmpty(const std::vector<int>& position) {
    return position.empty() ? std::nullopt : std::optional(position);
}

}  // namespace

SELVARN_TABLE(TplTutorial, eTplType::Tutorial_Weapon, eTplType::Tutorial_HuaShan, eTplType::Tutorial_Damo,
              eTplType::Tutorial_GuMu, eTplType::Tutorial_BingHuoDao, eTplType::Tutorial_ZhuLin,
              eTplType::Tutorial_ShiBei1, eTplType::Tutorial_ShiBei2, eTplType::Tutorial_Shop, eTplType::Tutorial_Task,
              eTplType::Tutorial_HeroUpgrade, eTplType::Tutorial_robot_Anim, eTplType::Tutorial_robot_4Ji,
              eTplType::Tutorial_robot_6Ji);
SELVARN_TABLE(TplDialog);
SELVARN_TABLE(TplTutorialEvent);

std::optional<std::vector<int>> TplTutorial::GetImgPos() const { return UnlessEmpty(imagePos); }

std::optional<std::vector<int>> TplTutorial::GetLocalPos() const { return UnlessEmpty(localpos); }

// Matches the `dreamland` column and not the row's id, so one dreamland can have several trials.
std::vector<Shared<TplTutorialEvent>> TplTutorialEvent::GetTpls(int dreamlandId) {
    return FindAll([&](const auto& trial) { return trial.dreamland == dreamlandId; });
}

std::string TplTutorialEvent::GetTips() const { return TplMapEvent::TranInfoStr(tips, ColorConst::GreenLow); }

}  // namespace selvarn
