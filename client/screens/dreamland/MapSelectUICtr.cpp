#include "client/screens/dreamland/MapSelectUICtr.h"

#include "client/dreamland/DreamPlayerMng.h"
#include "client/i18n/I18n.h"

namespace selvarn {
namespace {

/// Of the highest health, for each step; before any affix.
constexpr int kStarvationPercent = 5;

}  // namespace

std::string MapSelectUICtr::GetFoodZeroDesc() {
    if (DreamPlayerMng::Instance().GetFoodState() < 1) return {};
    return I18n::GetText("饥饿状态:每探索1次，失去生命（等同于生命上限的") + std::to_string(kStarvationPercent) + "%）";
}

}  // namespace selvarn
