/*
 * Declares the class that the weaving tests patch and call. Its methods cover many kinds of
 * signature: overloads, operators, static methods, references, views, spans and types that can
 * only be moved. Its fields cover the kinds of value a script may meet, and the private part adds
 * nested types and a bit-field. The bodies are split over two source files.
 */
#pragma once

#include <array>
#include <chrono>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Value.h"
#include "engine/base/lifetime/Event.h"
#include "tests/weaving/sample/Brew.h"

namespace selvarn {

// Declarations are enough, because the methods below use these types only behind references,
// pointers and templates.
class IFire;
class NeverDefined;

class Kettle : public Object {
public:
    Kettle();
    explicit Kettle(int water);
    ~Kettle() override;

    int GetWater() const;
    int Pour(int amount = 10, int spilt = 0);
    static int Double(int number);
    static int Factorial(int number);

    std::string Label(int number) const;
    std::string Label(float number) const;
    std::string Label(const std::string& text) const;

    const std::string& GetName() const;
    std::string_view GetMaker() const;
    Brew& GetBrew();
    Event<int>& OnPoured();

    bool Measure(int& water, std::vector<std::string>& notes) const;
    static int Steep(const Brew& brew);
    static void Rename(Brew& brew, std::string name);
    static Tray MakeTray(int count);
    // A Tray cannot be copied, so a caller has to move it in or pass a temporary.
    static int CountOnTray(Tray tray);
    static int Sum(std::span<const int> numbers);
    static std::vector<Value> Echo(const std::vector<Value>& values);
    static int Apply(const Delegate<int(int)>& function, int number);
    static std::chrono::seconds GetPatience();
    static bool IsLong(std::chrono::seconds time);
    static int CupsOf(const Guest* guest);
    static int HeatOf(const Ref<IFire>& fire);

    // Only there to be woven.
    int Ignore(int, const NeverDefined&, Ref<NeverDefined>, const std::vector<NeverDefined>*, std::unique_ptr<int>);
    void Twin(int a);
    // Thanks to the default this also accepts a single int, like the overload above; only the full
    // signature tells them apart.
    void Twin(int a, int b = 0);
    bool operator==(const Kettle& other) const;
    int operator()(int number);
    explicit operator bool() const;
    auto GetHalf() const -> int;
    int GetQuietly() const noexcept;
    [[noreturn]] void Explode() const;

    enum { kSpouts = 2 };
    static constexpr int kCapacity = 100;
    // Counts only kettles made with an amount of water, since the default constructor does not
    // touch it.
    static inline int made = 0;

    Brew brew;
    Shared<Guest> guest;
    Weak<Guest> lastGuest;
    std::vector<Shared<Guest>> guests;
    std::vector<Brew> menu;
    OrderedMap<std::string, int> stock;
    std::optional<Vec2> place;
    std::array<bool, 2> taps{};
    std::pair<int, std::string> badge;
    Color tint;
    Rect area;
    Action<int> onBoil;

private:
    struct Dent {
        int depth = 0;
    };
    // Complete only in Kettle.cpp, which therefore has to define the constructors and the
    // destructor.
    class Lid;

    int Secret() const;

    int water = 50;
    std::string name = "iron";
    Event<int> poured;
    // One dent of depth 3, not three dents.
    std::vector<Dent> dents{{3}};
    std::unique_ptr<Lid> lid;
    std::mutex mutex;
    // As a bit-field it has no address, so neither a pointer nor a plain reference can refer to
    // it.
    unsigned flag : 1 = 0;
};

namespace Pantry {
int CountJars(int shelves);
}

}  // namespace selvarn
