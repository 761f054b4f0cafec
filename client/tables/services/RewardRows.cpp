/*
 * Applies the table macro to three reward rows; only the awards row names its table here.
 */
#include "client/tables/services/RewardRows.h"

namespace selvarn {

SELVARN_TABLE(TplTask);
SELVARN_TABLE(TplAchievementAwards);
SELVARN_TABLE(TplSevenDay);

std::string TplAchievementAwards::GetTplName() const { return "achievement_awards"; }

}  // namespace selvarn
