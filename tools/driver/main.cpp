#include <fstream>
#include <iostream>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

using namespace selvarn;

namespace {

/// The command line wins over a script's own first line.
DriverOptions ReadOptions(const std::vector<std::string>& commandLine) {
    const DriverOptions given = DriverOptions::Parse(commandLine);
    if (given.script.empty()) return given;
    std::vector<std::string> words = DriverOptions::ReadHeader(given.script);
    words.insert(words.end(), commandLine.begin(), commandLine.end());
    return DriverOptions::Parse(words);
}

void Drive(const DriverOptions& options) {
    Log::SetConsoleLevel(options.verbose ? LogLevel::Info : LogLevel::Error);
    Driver driver(options, std::cout);
    if (options.script.empty()) {
        RunScript(driver, std::cin, "input");
    } else {
        std::ifstream file(options.script);
        if (!file) throw Error("cannot read {}", options.script.string());
        RunScript(driver, file, options.script.string());
    }
    driver.Stop();
}

}  // namespace

int main(int argc, char** argv) {
    try {
        const DriverOptions options = ReadOptions({argv + 1, argv + argc});
        if (options.help.empty()) Drive(options);
        std::cout << options.help;
        return 0;
    } catch (const std::exception& failure) {
        std::cerr << "selvarn-drive: " << failure.what() << '\n';
        return 1;
    }
}
