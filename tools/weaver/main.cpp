/*
 * Command line of the weaver: picks the command from the first argument and hands the work to
 * Project or Report. The exit status is 0 on success, 1 when check finds faults and 2 when an
 * exception reaches main, wrong usage included.
 */
#include <sstream>

#include <fmt/format.h>

#include "tools/weaver/Project.h"
#include "tools/weaver/Text.h"

namespace selvarn::weaver {
namespace {

constexpr const char* kUsage =
    R"(Weaves script slots and bindings into C++ sources. The build runs it: see cmake/Weave.cmake.

  selvarn-weaver precompile SETTINGS
  selvarn-weaver weave      SETTINGS OUTPUT SOURCE
  selvarn-weaver bind       SETTINGS OUTPUT HEADER...   for headers whose sources are woven
  selvarn-weaver bind-plain SETTINGS OUTPUT HEADER...   for headers whose sources are not
  selvarn-weaver report     SETTINGS OUTPUT LIST        adds up the reports that the lines of LIST name
  selvarn-weaver check      REPORT                      fails if a method lacks a slot for no good reason
)";

Report AddUp(const std::string& list) {
    Report report;
    std::istringstream paths(Read(list));
    // Each line is taken whole as a path. One that cannot be read throws, so no partial sum is
    // returned.
    for (std::string path; std::getline(paths, path);) report.Merge(Read(path));
    return report;
}

int Run(const std::vector<std::string>& arguments) {
    const std::string command = arguments.empty() ? "" : arguments[0];
    if (arguments.size() == 2 && command == "check") {
        Report report;
        report.Merge(Read(arguments[1]));
        fmt::print("{}", report.Summarise());
        return report.HasFaults() ? 1 : 0;
    }
    if (arguments.size() == 2 && command == "precompile") {
        Project(arguments[1]).Precompile();
        return 0;
    }
    // From here on there is at least one input, which the calls to front() rely on. A check or
    // precompile with the wrong number of arguments also ends up at a usage error.
    if (arguments.size() < 4) throw std::runtime_error(kUsage);

    const Project project(arguments[1]);
    const std::string& output = arguments[2];
    const std::vector<std::string> inputs(arguments.begin() + 3, arguments.end());
    // Only the first input is used here and by report, while bind takes them all.
    if (command == "weave") {
        project.Weave(inputs.front(), output);
    } else if (command == "bind" || command == "bind-plain") {
        project.Bind(inputs, command == "bind" ? Sources::Woven : Sources::Plain, output);
    } else if (command == "report") {
        const Report report = AddUp(inputs.front());
        WriteIfChanged(output, report.Write());
        fmt::print("{}The whole list is in {}\n", report.Summarise(), output);
        project.PruneCache();
    } else {
        throw std::runtime_error(kUsage);
    }
    return 0;
}

}  // namespace
}  // namespace selvarn::weaver

int main(int argc, char** argv) {
    try {
        // The program's own name is skipped, so the command is argument 0 in Run.
        return selvarn::weaver::Run({argv + 1, argv + argc});
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        // Differs from the 1 of a failed check, so that a caller can tell faults in a report from
        // a run that broke off.
        return 2;
    }
}
