/*
 * Defines the static methods of Kettle that pass records, trays, lists, functions and interfaces
 * across a call. Steep goes through Sum, which lets a test patch the inner call and watch the
 * outer one.
 */
#include <numeric>

#include "tests/weaving/sample/Kettle.h"
#include "tests/weaving/sample/Stoves.h"

namespace selvarn {

int Kettle::Steep(const Brew& brew) { return Sum(brew.minutes); }
void Kettle::Rename(Brew& brew, std::string name) { brew.name = std::move(name); }

Tray Kettle::MakeTray(int count) {
    // Each brew has one owner, so the tray is moved out, not copied. A count of 0 or less gives an
    // empty tray.
    Tray tray;
    while (count-- > 0) tray.brews.push_back(std::make_unique<Brew>());
    return tray;
}

int Kettle::CountOnTray(Tray tray) { return static_cast<int>(tray.brews.size()); }
int Kettle::Sum(std::span<const int> numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
std::vector<Value> Kettle::Echo(const std::vector<Value>& values) { return values; }
int Kettle::Apply(const Delegate<int(int)>& function, int number) { return function(number); }
std::chrono::seconds Kettle::GetPatience() { return std::chrono::seconds(90); }
bool Kettle::IsLong(std::chrono::seconds time) { return time.count() > 60; }
// The guest must not be null.
int Kettle::CupsOf(const Guest* guest) { return guest->cups; }
int Kettle::HeatOf(const Ref<IFire>& fire) { return fire->GetHeat(); }

}  // namespace selvarn
