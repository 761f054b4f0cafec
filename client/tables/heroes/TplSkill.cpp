/*
 * Gives the skill row its table macro and the name "skill".
 */
#include "client/tables/heroes/TplSkill.h"

namespace selvarn {

SELVARN_TABLE(TplSkill);

std::string TplSkill::GetTplName() const { return "skill"; }

}  // namespace selvarn
