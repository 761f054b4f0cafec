/*
 * Builds the fixed list of foods once in `Init`, then looks them up by item id or draws one of the
 * ids. `Init` must run first, since both the lookup and the draw use what it fills.
 */
#include "client/dreamland/floor/MapFoodGenMng.h"

#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr int kPricePerFood = 15;

/// Item ids, and the food that each gives.
constexpr std::pair<int, int> kFoods[] = {{7, 2}, {8, 5}, {9, 10}};

}  // namespace

Food::Food(int id, int power) : Id(id), Power(power), model(MakeShared<JsonItemModel>(id, 1)) {}

std::string Food::GetName() const { return model->GetGoodName(); }

// Follows from the food alone: amounts of 2, 5 and 10 cost 30, 75 and 150.
int Food::GetPrice() const { return Power * kPricePerFood; }

void MapFoodGenMng::Init() {
    for (const auto& [id, power] : kFoods) dicAllFod.Set(id, MakeShared<Food>(id, power));
    listAllId = dicAllFod.Keys();
}

int MapFoodGenMng::RangeFood(const Shared<SeededRandom>& random) const {
    // The draw is an index into the ids, not an id, so the order of the table decides which food a
    // given seed yields.
    return listAllId.at(KTool::RandomNext(random, 0, dicAllFod.Count()));
}

Shared<Food> MapFoodGenMng::GetFood(int id) const {
    const Shared<Food> food = dicAllFod.GetOr(id);
    if (!food) Log::Error(I18n::GetText("没有id为: ") + std::to_string(id) + I18n::GetText("的食物"));
    return food;
}

}  // namespace selvarn
