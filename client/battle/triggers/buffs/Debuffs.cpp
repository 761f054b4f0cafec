#include "client/battle/triggers/buffs/Debuffs.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

bool Buff9::IsDebuff() const {
    NotBuiltYet("Buff9::IsDebuff");
    return {};
}

std::string Buff9::GetBuffCountInfo() const {
    NotBuiltYet("Buff9::GetBuffCountInfo");
    return {};
}

void Buff9::DelBuff(int, const Shared<DealPowerResultModel>&) { NotBuiltYet("Buff9::DelBuff"); }

void ShareDebuff::AddBuff(const Shared<Buff>&) { NotBuiltYet("ShareDebuff::AddBuff"); }

bool ShareDebuff::IsDebuff() const {
    NotBuiltYet("ShareDebuff::IsDebuff");
    return {};
}

float ShareDebuff::GetNowValue(int) {
    NotBuiltYet("ShareDebuff::GetNowValue");
    return {};
}

std::string ShareDebuff::GetBuffCountInfo() const {
    NotBuiltYet("ShareDebuff::GetBuffCountInfo");
    return {};
}

void Buff10::DealBuff(int) { NotBuiltYet("Buff10::DealBuff"); }

float Buff10::GetShare(int) const {
    NotBuiltYet("Buff10::GetShare");
    return {};
}

void Buff11::DealBuff(int) { NotBuiltYet("Buff11::DealBuff"); }

float Buff11::GetShare(int) const {
    NotBuiltYet("Buff11::GetShare");
    return {};
}

}  // namespace selvarn
