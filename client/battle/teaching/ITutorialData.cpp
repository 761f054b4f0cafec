/*
 * Builds the scene's entry data by moving the battle's row into it.
 */
#include "client/battle/teaching/ITutorialData.h"

#include "client/tables/tutorial/TutorialRows.h"

namespace selvarn {

ITutorialData::ITutorialData(Shared<TplTutorialEvent> battle) : eventData(std::move(battle)) {}

}  // namespace selvarn
