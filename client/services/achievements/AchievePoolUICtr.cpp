/*
 * Hands a list of achievements to a scroll list that it finds by name. Init must come first, as
 * UpdateRealInfo uses that list unchecked.
 */
#include "client/services/achievements/AchievePoolUICtr.h"

#include "client/ui/lists/RecyclingScrollList.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr int kPooledLines = 5;

}  // namespace

SELVARN_COMPONENT(AchievePoolUICtr);

void AchievePoolUICtr::Init() {
    loop = GetGo<RecyclingScrollList>("VerticalScroll_Grid");
    loop->cellSource.SetInfo(eABType::GamePrefab, "achieveDesItem", kPooledLines);
}

// Virtual, so that a derived pool can choose among the lines and still draw through
// UpdateRealInfo.
void AchievePoolUICtr::UpdateInfo(const Lines& lines) { UpdateRealInfo(lines); }

void AchievePoolUICtr::UpdateRealInfo(const Lines& lines) {
    Show(true);
    loop->Fill(lines.size(), {lines});
}

void AchievePoolUICtr::Show(bool show) { GetNode()->SetActive(show); }

}  // namespace selvarn
