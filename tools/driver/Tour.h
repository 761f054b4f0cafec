#pragma once

namespace selvarn {

class Driver;

/// Goes from the title screen through every panel of the game, and adds a picture of each to the driver's album. Where
/// taps would need luck or a long time, it stages what leads there. Throws when a panel of the client was left out.
void TakeTour(Driver& driver);

}  // namespace selvarn
