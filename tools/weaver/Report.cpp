/*
 * Keeps the outcome of weaving as a number and two lists, and turns them into labelled lines and
 * back. Merge adds to what is there, so reports of single files can be summed up in any order,
 * with only the order of the entries changing.
 */
#include "tools/weaver/Report.h"

#include <sstream>

namespace selvarn::weaver {
namespace {

const std::string kSlots = "slots: ";
const std::string kExempt = "no slot: ";
const std::string kFault = "MISSING: ";

std::string WriteLines(const std::string& label, const std::vector<std::string>& entries) {
    std::string lines;
    for (const std::string& entry : entries) lines += label + entry + "\n";
    return lines;
}

}  // namespace

void Report::AddExempt(const std::string& method, const std::string& reason) {
    exempt.push_back(method + ": " + reason);
}

void Report::AddFault(const std::string& what, const std::string& reason) { faults.push_back(what + ": " + reason); }

std::string Report::Write() const {
    return kSlots + std::to_string(slotCount) + "\n" + WriteLines(kFault, faults) + WriteLines(kExempt, exempt);
}

void Report::Merge(std::string_view written) {
    std::istringstream lines{std::string(written)};
    for (std::string line; std::getline(lines, line);) {
        // Merging "slots: 3" into a count of 2 gives 5. No label is the start of another, so a
        // line matches one at most, and a line without a label is dropped.
        if (line.starts_with(kSlots)) slotCount += std::stoi(line.substr(kSlots.size()));
        if (line.starts_with(kExempt)) exempt.push_back(line.substr(kExempt.size()));
        if (line.starts_with(kFault)) faults.push_back(line.substr(kFault.size()));
    }
}

std::string Report::Summarise() const {
    return std::to_string(slotCount) + " methods have a script slot, " + std::to_string(exempt.size()) +
           " can have none, " + std::to_string(faults.size()) + " should have one\n" + WriteLines(kFault, faults);
}

}  // namespace selvarn::weaver
