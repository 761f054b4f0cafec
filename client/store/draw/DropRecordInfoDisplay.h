#pragma once

#include <cstdint>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

/// One find in the draw record.
class DropRecordInfoDisplay : public ScrollCell {
public:
    /// Each row has the time in Unix seconds, the goods id and the count.
    using Rows = std::vector<std::vector<std::int64_t>>;

    /// Takes the `Rows`.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;

private:
    Child<Text> text_L{this, "text_L"};
    Child<Text> text_R{this, "text_R"};
    Rows list;
};

}  // namespace selvarn
