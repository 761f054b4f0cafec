#pragma once

/// What `login` types, and whose record the shortcuts change.
namespace selvarn::DriverAccount {

inline constexpr char kName[] = "player";
inline constexpr char kPassword[] = "secret";
inline constexpr char kRoleName[] = "江湖客";

}  // namespace selvarn::DriverAccount
