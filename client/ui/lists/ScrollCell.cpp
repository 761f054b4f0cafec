/*
 * Translates a list's messages into virtual calls, whose empty defaults let a cell override just
 * those it needs.
 */
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

void ScrollCell::ScrollCellInit(const std::vector<Value>&) {}

void ScrollCell::ScrollCellIndex(int) {}

void ScrollCell::ScrollCellReturn() {}

void ScrollCell::UpdateItemInfo() {}

// The first message must carry a vector and the second an int; unknown operations are ignored.
void ScrollCell::Receive(std::string_view operation, const Value& argument) {
    if (operation == kInit) {
        ScrollCellInit(argument.As<std::vector<Value>>());
    } else if (operation == kIndex) {
        ScrollCellIndex(argument.As<int>());
    } else if (operation == kReturn) {
        ScrollCellReturn();
    } else if (operation == kUpdateItemInfo) {
        UpdateItemInfo();
    }
}

}  // namespace selvarn
