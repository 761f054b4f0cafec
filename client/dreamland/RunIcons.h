#pragma once

#include <string>

namespace selvarn {

enum class eMapEventEffectType;
enum class ePlayerProperty;

/// The names of the icons that stand for a run's properties. `PropertyIcons` loads them.
class RunIcons {
public:
    RunIcons() = delete;

    /// Empty for a property without an icon.
    static std::string NameOf(ePlayerProperty property);
    static std::string NameOf(eMapEventEffectType type);

    /// Lets a change that a map event has made float up.
    static void ShowInfoByColor(eMapEventEffectType type, int num, std::string color);
};

}  // namespace selvarn
