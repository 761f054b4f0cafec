/*
 * Implements the divided classes with results that tell table, cloth and till apart.
 */
#include "tests/weaving/sample/Teahouse.h"

namespace selvarn {

Cloth::Cloth(const Ref<Table>& table) : table(table) {}
int Cloth::Stain(int spots) { return stains += spots; }
int Cloth::GetSeats() const { return 0; }
int Cloth::GetSeats(int spots) const { return spots; }

// Replaces the old cloth, so the stains start at 0 again.
void Table::Lay() { cloth = MakeShared<Cloth>(this); }
int Table::GetSeats() const { return 4; }

int Till::Take(int received) { return coins += received; }
int Till::GetPrice(const Brew& brew) const { return coins + static_cast<int>(brew.minutes.size()); }

Teahouse& Teahouse::Instance() {
    // Lives until the program ends, and so do the coins in its till.
    static Teahouse teahouse;
    return teahouse;
}

}  // namespace selvarn
