#pragma once

#include <string>
#include <vector>

#include "client/tables/GoodEnums.h"
#include "client/tables/QualityEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

/// Anything that the player can hold in a stack. Its id is the goods id.
///
/// Goods that stand for a row of another table have that row's id plus an offset, which the other row class names
/// (`TplHero::HeroAdd`). The kind of a goods id is always the `type` of its row, never its range.
class TplItem : public TplRow<TplItem, eTplType::Item> {
public:
    /// Gold leaves, in which `price` is paid.
    static constexpr int jinyezi = 1;
    /// The scroll that a hero draw spends.
    static constexpr int heroReelId = 11;

    // Tokens that refresh a shop, refresh the tasks, and finish a stele study.
    static constexpr int shopBall = 15;
    static constexpr int taskBall = 16;
    static constexpr int shibeiBall = 17;

    // Tickets that open the mystery shop, the shop's card and hero pages, the forge, the task board and the tailor.
    static constexpr int shenmiShop = 3001;
    static constexpr int cardShop = 3002;
    static constexpr int HeroShop = 3003;
    static constexpr int obliShop = 3004;
    static constexpr int hetongShop = 3005;
    static constexpr int skinShop = 3006;

    /// Plus a dreamland's id: the token that opens its special lane of goal rewards.
    static constexpr int tiaozhanlin = 50;
    /// The charm that revives a run's team once.
    static constexpr int shiziJia = 3101;

    // Robot mode: the smelting stone, the coins of the arena and the expedition, and three refinement stones.
    static constexpr int rongLianShi = 30001;
    static constexpr int wuDouBi = 30002;
    static constexpr int tongQian = 30003;
    static constexpr int lowXiLian = 30004;
    static constexpr int middleXiLian = 30005;
    static constexpr int highXiLian = 30006;

    TplItem();
    /// A row that is in no table.
    TplItem(int id, std::string name, std::string desc, eGoodType type, eFiveQuationType quality);

    std::string GetTplName() const override;
    /// The alias when that has two characters or more.
    const std::string& GetName() const;
    bool IsHeroReel() const;
    /// One line for each entry of `origin`.
    std::string GetSourceDesc() const;

    eGoodType type = eGoodType::None;
    std::string alias;
    std::string name;
    eFiveQuationType quality = eFiveQuationType::None;
    int scope = 0;
    /// Of one piece.
    float price = 0;
    /// Not 0 on a hero's souls: the collection does not list the hero.
    int isSpecial = 0;
    std::string desc;
    /// 1: the bag offers to use it.
    int canUse = 0;
    /// The points that using one restores. Only the server reads it.
    int stamina = 0;
    /// Where it comes from. The player reads it, and the server sells or drops it there. Up to 50 a fixed place (listed
    /// in the .cpp file), 50 + d the special goal lane of dreamland d, 100 + d its drops.
    std::vector<int> origin;
    SELVARN_JSON(id, type, alias, name, quality, scope, price, isSpecial, desc, canUse, stamina, origin);
};

}  // namespace selvarn
