/*
 * Runs one driver script from a file or from standard input. Run reads the options and picks the
 * source, and Drive joins them with the script's header and plays the rest. Errors travel as
 * exceptions up to main, which prints them and returns 1.
 */
#include <fstream>
#include <iostream>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "tools/driver/Driver.h"
#include "tools/driver/Script.h"

using namespace selvarn;

namespace {

/// The script is read only once, because it may be a pipe. The command line wins over its first line.
void Drive(const std::vector<std::string>& commandLine, std::istream& script, std::string_view source) {
    std::vector<std::string> words = DriverOptions::ReadHeader(script);
    // Later words win, so the command line has to come second.
    words.insert(words.end(), commandLine.begin(), commandLine.end());
    const DriverOptions options = DriverOptions::Parse(words);

    Log::SetConsoleLevel(options.verbose ? LogLevel::Info : LogLevel::Error);
    Driver driver(options, std::cout);
    RunScript(driver, script, source);
    driver.Stop();
}

void Run(const std::vector<std::string>& commandLine) {
    // Parsed here just to find the help and the script. Drive parses again, with the header
    // included.
    const DriverOptions given = DriverOptions::Parse(commandLine);
    if (!given.help.empty()) {
        std::cout << given.help;
    } else if (given.script.empty()) {
        Drive(commandLine, std::cin, "input");
    } else {
        std::ifstream file(given.script);
        if (!file) throw Error("cannot read {}", given.script.string());
        Drive(commandLine, file, given.script.string());
    }
}

}  // namespace

int main(int argc, char** argv) {
    try {
        Run({argv + 1, argv + argc});
        return 0;
    } catch (const std::exception& failure) {
        std::cerr << "selvarn-drive: " << failure.what() << '\n';
        return 1;
    }
}
