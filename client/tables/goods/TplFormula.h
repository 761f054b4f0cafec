#pragma once

#include <string>
#include <vector>

#include "client/tables/IGoodUI.h"
#include "client/tables/TplRow.h"

namespace selvarn {

class JsonItemModel;
class TplFormulaList;

/// A recipe: up to three materials that the server turns into one product. As goods it shows that product.
///
/// The list of a slot depends on the slot's type, and always ends in the count:
///
///     kGivenItem    item id, count
///     kAnyOfType    eGoodType, eFiveQuationType, count
///     any higher    eGoodType, star, eFiveQuationType, count
class TplFormula : public TplRow<TplFormula, eTplType::Formula>, public IGoodUI {
public:
    using List = TplFormulaList;

    // The types of slots and of products.
    static constexpr int kEmptySlot = 0;
    static constexpr int kGivenItem = 1;
    static constexpr int kAnyOfType = 2;
    static constexpr int kMapProduct = 3;

    /// The word for a quality's colour; empty below 1.
    static std::string GetQuaName(int quality);
    /// One piece of those goods.
    static Shared<JsonItemModel> GetItemModel(int goodsId);

    // Slots count from 0; any other number is the third.

    int GetMaterialType(int slot) const;
    const std::vector<int>& GetMaterialInfo(int slot) const;
    /// 0 for a slot without a list.
    int GetMaterialNum(int slot) const;
    /// What the slot asks for, without the count. Throws when its list is too short for its type.
    std::string GetMaterialStr(int slot) const;

    /// The number of slots in use.
    int GetMaterialNum() const;
    /// Whether every material is a given item.
    bool IsSure() const;
    /// How many of that item one crafting takes. Only recipes of the types 4 and 5 tell their slots apart.
    int GetNumByMaterialId(int itemId) const;
    /// Throws when there is no product.
    int GetProductId() const;

    Shared<Sprite> GetIcon() const override;
    std::string GetGoodName() const override;
    /// The name again.
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;

    std::string name;
    int type = 0;
    int productType = 0;
    /// Laid out like a slot's list.
    std::vector<int> product;
    int materialType1 = 0;
    std::vector<int> material1;
    int materialType2 = 0;
    std::vector<int> material2;
    /// The type of the third slot.
    int materialType2_1 = 0;
    std::vector<int> material3;
    SELVARN_JSON(id, name, type, productType, product, materialType1, material1, materialType2, material2,
                 materialType2_1, material3);

private:
    int EntryOf(const std::vector<int>& list, int index) const;
};

class TplFormulaList : public TplListCtr<TplFormula> {
public:
    /// The first recipe that makes that item, or none.
    Shared<TplFormula> GetCanFormula(int goodId) const;
};

}  // namespace selvarn
