#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace selvarn::weaver {

/// Which methods have a slot and why the others have none. The reports of single files add up to that of a library.
class Report {
public:
    void AddSlot() { ++slotCount; }
    /// A method that by its nature can have no slot.
    void AddExempt(const std::string& method, const std::string& reason);
    /// A method, or a whole file, that should have been woven.
    void AddFault(const std::string& what, const std::string& reason);

    bool HasFaults() const { return !faults.empty(); }

    std::string Write() const;
    /// Takes in what `Write` has given.
    void Merge(std::string_view written);

    /// One line with the numbers, then one for each fault.
    std::string Summarise() const;

private:
    int slotCount = 0;
    std::vector<std::string> exempt;
    std::vector<std::string> faults;
};

/// What one run of the weaver makes.
struct Product {
    std::string code;
    Report report;
};

}  // namespace selvarn::weaver
