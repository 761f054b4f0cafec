/*
 * Takes the option and callback at construction, while the generator and state come later through
 * setters and stay unset and 0 until then.
 */
#include "client/dreamland/floor/DealEventHelp.h"

#include "client/core/tools/SeededRandom.h"
#include "client/dreamland/floor/MapEventSelectData.h"

namespace selvarn {

DealEventHelp::DealEventHelp(Shared<MapEventSelectData> data, Action<const std::string&> delFinsh)
    : data(std::move(data)), delFinsh(std::move(delFinsh)) {}

void DealEventHelp::SetRange(Shared<SeededRandom> generator) { random = std::move(generator); }

void DealEventHelp::SetState(int style) { state = style; }

}  // namespace selvarn
