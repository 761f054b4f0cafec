#pragma once

namespace selvarn {

class Driver;

/// From the main menu to the hub.
void EnterMachineMode(Driver& driver);

/// Gives the account's machine six war souls and an explored enemy, the wild beast or another machine, and fights it
/// until the battle is on the screen. From the main menu it first enters robot mode.
void StartMachineFight(Driver& driver, bool againstBeast);

}  // namespace selvarn
