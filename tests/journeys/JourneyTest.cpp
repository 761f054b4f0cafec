/*
 * Turns each listed journey script into a test of its own, played from start to finish by a fresh
 * driver.
 */
#include <filesystem>
#include <fstream>
#include <iostream>

#include <gtest/gtest.h>

#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

namespace selvarn {
namespace {

/// Every .journey file of this folder, listed by the build.
constexpr const char* kJourneyFiles[] = {
#include "JourneyFiles.inc"
};

class Journey : public testing::TestWithParam<const char*> {};

TEST_P(Journey, Plays) {
    std::ifstream script(GetParam());
    ASSERT_TRUE(script) << GetParam();
    // The header is read before the driver exists, because it holds the options the driver is
    // built with.
    Driver driver(DriverOptions::Parse(DriverOptions::ReadHeader(script)), std::cout);
    RunScript(driver, script, GetParam());
    driver.Stop();
}

std::string NameOf(const testing::TestParamInfo<const char*>& info) {
    // GoogleTest names allow no hyphens, so buy-scroll.journey becomes buy_scroll.
    std::string name = std::filesystem::path(info.param).stem();
    std::ranges::replace(name, '-', '_');
    return name;
}

INSTANTIATE_TEST_SUITE_P(, Journey, testing::ValuesIn(kJourneyFiles), NameOf);

}  // namespace
}  // namespace selvarn
