/*
 * Binds the floor, drop and experience rows to their tables.
 */
#include "client/tables/dreamland/LevelRows.h"

#include <algorithm>

#include "client/tables/TplTool.h"

namespace selvarn {

SELVARN_TABLE(TplFloor);
SELVARN_TABLE(TplDrop);
SELVARN_TABLE(TplExp);

// Counts rows, so it matches the highest floor only while floors run from 1 without gaps.
int TplFloor::MaxFloor() { return static_cast<int>(TplTool::Instance().GetTplDatas(kTable).size()); }

std::string TplFloor::GetTplName() const { return "floor"; }

std::string TplDrop::GetTplName() const { return "drop"; }

Shared<TplExp> TplExp::GetTpl(int level) { return TplRow::GetTpl(std::min(level, MaxLevel)); }

}  // namespace selvarn
