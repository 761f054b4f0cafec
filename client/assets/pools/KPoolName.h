#pragma once

#include <string_view>

namespace selvarn {

/// The names of the pools. An effect's pool has the name of the effect.
struct KPoolName {
    /// A debuff's flight to its icon, and the burst there.
    static constexpr std::string_view particle_debuff1 = "Effect_hong1";
    static constexpr std::string_view particle_debuff2 = "Effect_hong2";
    /// The same for a buff.
    static constexpr std::string_view particle_buff1 = "Effect_lan1";
    static constexpr std::string_view particle_buff2 = "Effect_lan2";

    static constexpr std::string_view dreamBulletCtr = "bulletCtr";
    static constexpr std::string_view robotBullet = "robotBulletCtr";
    static constexpr std::string_view hudText = "hudText";
};

}  // namespace selvarn
