/*
 * Tells how many points a meridian line holds: one for Lase, ten for any other type.
 */
#include "client/tables/heroes/MeridianRows.h"

namespace selvarn {

SELVARN_TABLE(TplMeridianProps);
SELVARN_TABLE(TplMeridianConsume);

int TplMeridianProps::MaxLength(eHeroMaiType type) { return type == eHeroMaiType::Lase ? 1 : kPointsPerMeridian; }

}  // namespace selvarn
