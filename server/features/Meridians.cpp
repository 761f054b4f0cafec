/*
 * Opens meridian points on heroes and crafts goods from recipes, both paid through the ledger. The
 * handlers check the request before they charge, then hand over the result and reply. A hero's
 * open points are the bits of a single number. For crafting, GetMaterials gives the cost of one
 * product, and Multiply scales both that cost and the product.
 */
#include <algorithm>
#include <limits>

#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

/// Whether all points are open that lead to this one.
bool IsReached(const Hero& hero, int point) {
    // The last point joins two paths: it needs the end of the first line as well as the point just
    // before it.
    if (point == Hero::kLastPoint) return hero.IsOpen(Hero::kPointsOfLine - 1) && hero.IsOpen(Hero::kLastPoint - 1);
    // The first point of a line needs nothing, and the short circuit keeps point 0 from asking for
    // point -1.
    return point % Hero::kPointsOfLine == 0 || hero.IsOpen(point - 1);
}

void OpenPoint(Request& request) {
    const int heroId = request.body.Get<int>("HeroId");
    const int point = request.body.Get<int>("MeridianId");
    Player& player = request.GetPlayer();
    const auto owned = player.Heroes.find(heroId);
    if (owned == player.Heroes.end()) throw Refusal("未拥有武侠，无法打通经脉");
    if (point < 0 || point > Hero::kLastPoint) throw Refusal("没有这个穴位");
    Hero& hero = owned->second;
    if (hero.IsOpen(point)) throw Refusal("穴位已经打通");
    if (!IsReached(hero, point)) throw Refusal("请先打通前面的穴位");

    const Json* costs =
        request.tables.Find("meridian_consume", request.tables.Get("hero", heroId).GetOr("merConsume", 0));
    const Goods materials = costs ? ReadGoods((*costs)[Hero::GetColumn(point)]) : Goods();
    // A missing cost row or an empty column refuses the point, so a gap in the table doesn't open
    // it for free.
    if (materials.empty()) throw Refusal("这个穴位无法打通");
    Ledger(request).Charge(materials);
    hero.Meridian |= 1 << point;
    Raise(player, Achievement::MeridianPoints, 1);
    request.Send(CallBack::ActiveMeridianRes, Json::Object({{"Result", 1}, {"Hero", hero}}));
}

/// The goods that a recipe takes. Refuses one that asks for goods of a kind, which no screen offers.
Goods GetMaterials(const Json& recipe) {
    static constexpr int kNone = 0, kGivenItem = 1;
    Goods materials;
    for (const auto& [type, column] :
         {std::pair{"materialType1", "material1"}, {"materialType2", "material2"}, {"materialType2_1", "material3"}}) {
        const int kind = recipe.GetOr(type, kNone);
        if (kind == kNone) continue;
        if (kind != kGivenItem) throw Refusal("无法合成");
        for (const Stack& stack : ReadGoods(recipe[column])) materials.push_back(stack);
    }
    return materials;
}

Goods Multiply(Goods goods, int times) {
    for (Stack& stack : goods) {
        // Multiplied in 64 bits, so that 2000000000 times 2 is seen as too large instead of
        // overflowing.
        const std::int64_t count = std::int64_t{stack.Num} * times;
        if (count > std::numeric_limits<int>::max()) throw Refusal("数量有误");
        stack.Num = static_cast<int>(count);
    }
    return goods;
}

/// The request doesn't say how many products it wants: that follows from the materials that it offers.
void Craft(Request& request) {
    const Json* recipe = request.tables.Find("formula", request.body.Get<int>("FormulaId"));
    if (!recipe) throw Refusal("没有这个配方");
    const Goods materials = GetMaterials(*recipe);
    const Goods offered = ReadGoods(request.body["Items"]);
    // Take a recipe of 2 and 5: an offer of 6 and 15 gives 6 / 2 = 3 times, and matches. An offer
    // of 7 and 15 also gives 3, but 7 is not 6, so it is refused. The max avoids a division by
    // zero.
    const int times =
        offered.empty() || materials.empty() ? 0 : offered.front().Num / std::max(materials.front().Num, 1);
    if (times < 1 || offered != Multiply(materials, times)) throw Refusal("材料有误");

    Ledger ledger(request);
    ledger.Charge(offered);
    ledger.Award(Multiply(ReadGoods((*recipe)["product"]), times));
    request.Send(CallBack::TransmuteRes, Json::Object({{"Result", 1}}));
}

}  // namespace

void AddMeridianRoutes(Routes& routes) {
    routes.On(Require::ActiveMeridianReq, OpenPoint);
    routes.On(Require::TransmuteReq, Craft);
}

}  // namespace selvarn::server
