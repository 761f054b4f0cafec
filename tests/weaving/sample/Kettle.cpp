/*
 * Defines most of Kettle, together with two hidden helpers: a class in the unnamed namespace and
 * the private Lid. The bodies are small and have distinct results, so a caller can tell which
 * overload or version has run. Secret leads through both helpers.
 */
#include "tests/weaving/sample/Kettle.h"

namespace selvarn {
namespace {

class Whistle {
public:
    explicit Whistle(int pitch) : pitch{pitch} {}
    auto GetPitch() const { return pitch; }

private:
    int pitch;
};

}  // namespace

class Kettle::Lid {
public:
    int GetWeight() const { return Whistle(7).GetPitch(); }
};

Kettle::Kettle() = default;

// Counts the kettle and names it "clay" before the check, so one with negative water exists as
// well but lacks " pot".
Kettle::Kettle(int water) : water(water), name{"clay"}, lid(std::make_unique<Lid>()) {
    ++made;
    if (water < 0) return;
    name += " pot";
}

// Defined here because destroying the `unique_ptr` needs the complete Lid, which the header only
// declares.
Kettle::~Kettle() = default;

int Kettle::GetWater() const { return water; }

int Kettle::Pour(int amount, int spilt) {
    // The water is lowered before the event, so listeners already find the new level. They are
    // told the amount without what was spilt.
    water -= amount + spilt;
    poured.Raise(amount);
    return water;
}

int Kettle::Double(int number) { return number * 2; }
int Kettle::Factorial(int number) { return number <= 1 ? 1 : number * Factorial(number - 1); }

std::string Kettle::Label(int) const { return "whole"; }
std::string Kettle::Label(float /*number*/) const { return "fraction"; }
std::string Kettle::Label(const std::string& text) const { return text; }

const std::string& Kettle::GetName() const { return name; }
std::string_view Kettle::GetMaker() const { return "smith"; }
Brew& Kettle::GetBrew() { return brew; }
Event<int>& Kettle::OnPoured() { return poured; }

bool Kettle::Measure(int& measured, std::vector<std::string>& notes) const {
    measured = water;
    notes.push_back("measured");
    return true;
}

// Gives 7 with a lid. A kettle made without arguments has none and gives 0.
int Kettle::Secret() const { return lid ? lid->GetWeight() : 0; }

int Kettle::Ignore(int, const NeverDefined&, Ref<NeverDefined>, const std::vector<NeverDefined>*,
                   std::unique_ptr<int>) {
    return flag;
}
void Kettle::Twin(int) {}
void Kettle::Twin(int, int) {}
bool Kettle::operator==(const Kettle& other) const { return water == other.water; }
int Kettle::operator()(int number) { return number; }
Kettle::operator bool() const { return water > 0; }
auto Kettle::GetHalf() const -> int { return water / 2; }
int Kettle::GetQuietly() const noexcept { return water; }
void Kettle::Explode() const { throw Error("the kettle has burst in line {}", __LINE__); }

int Pantry::CountJars(int shelves) { return shelves * 4; }

}  // namespace selvarn
