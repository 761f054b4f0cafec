#pragma once

#include <string_view>
#include <vector>

#include "client/ui/KUIBase.h"
#include "engine/base/Value.h"

namespace selvarn {

/// A widget that can be the cell of a `RecyclingScrollList`: it turns the list's messages into calls. A widget with
/// another base takes the same messages in its own `Receive`.
class ScrollCell : public KUIBase {
public:
    static constexpr std::string_view kInit = "ScrollCellInit";
    static constexpr std::string_view kIndex = "ScrollCellIndex";
    static constexpr std::string_view kReturn = "ScrollCellReturn";
    static constexpr std::string_view kUpdateItemInfo = "UpdateItemInfo";

    /// Each time that a list, perhaps another than before, takes it from the pool. So bind buttons only the first time.
    virtual void ScrollCellInit(const std::vector<Value>& args);
    /// Straight after that, with the entry to show.
    virtual void ScrollCellIndex(int index);
    /// Before it goes back to the pool.
    virtual void ScrollCellReturn();
    /// The data that it shows has changed.
    virtual void UpdateItemInfo();

    void Receive(std::string_view operation, const Value& argument) override;
};

}  // namespace selvarn
