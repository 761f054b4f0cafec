/*
 * Answers questions about one recipe row: what each slot asks for, how many pieces, and how the
 * product looks as goods. The slot accessors pick the column for a slot number, and the texts and
 * counts build on them. Entries that must exist are read through EntryOf, which throws with the
 * recipe's id instead of reading past the end.
 */
#include "client/tables/goods/TplFormula.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/goods/TplItem.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

constexpr int kSlotCount = 3;

bool CountsEachMaterial(int recipeType) { return recipeType == 4 || recipeType == 5; }

bool StartsWith(const std::vector<int>& list, int first) { return !list.empty() && list.front() == first; }

Shared<Sprite> IconOfKind(eGoodType kind) {
    switch (kind) {
        case eGoodType::HeroItem:
        case eGoodType::Hero:
            return KLoad::LoadSprite(eABType::GameSprite, "FormulaHero");
        case eGoodType::CardItem:
        case eGoodType::Card:
            return KLoad::LoadSprite(eABType::GameSprite, "FormulaCard");
        case eGoodType::TreasureMap:
            return KLoad::LoadSprite(eABType::GameSprite, "FormulaMap");
        default:
            return nullptr;
    }
}

}  // namespace

SELVARN_TABLE(TplFormula);

std::string TplFormula::GetQuaName(int quality) {
    // An empty word below 1 lets the callers join it into a text without a special case.
    return quality < 1 ? "" : KLangeage::TranInfoToStr(static_cast<eFiveQuationType>(quality));
}

Shared<JsonItemModel> TplFormula::GetItemModel(int goodsId) { return MakeShared<JsonItemModel>(goodsId, 1); }

int TplFormula::GetMaterialType(int slot) const {
    return slot == 0 ? materialType1 : slot == 1 ? materialType2 : materialType2_1;
}

const std::vector<int>& TplFormula::GetMaterialInfo(int slot) const {
    return slot == 0 ? material1 : slot == 1 ? material2 : material3;
}

int TplFormula::GetMaterialNum(int slot) const {
    const std::vector<int>& material = GetMaterialInfo(slot);
    // The count is last in every layout, so it can be read without knowing the slot's type.
    return material.empty() ? 0 : material.back();
}

std::string TplFormula::GetMaterialStr(int slot) const {
    const int slotType = GetMaterialType(slot);
    if (slotType == kEmptySlot) return "";

    // Reads an entry only when a branch below asks for it, so a short list throws only if the
    // missing entry is needed.
    const auto entry = [&](int index) { return EntryOf(GetMaterialInfo(slot), index); };
    if (slotType == kGivenItem) {
        const auto item = TplItem::GetTpl(entry(0));
        return item ? item->GetName() : "";
    }
    const std::string kind = KLangeage::TranGoodTypeToStr(static_cast<eGoodType>(entry(0)));
    if (slotType == kAnyOfType) return GetQuaName(entry(1)) + kind;
    // The longest layout: a list {kind, 3, 2, 5} gives three stars, the word for quality 2 and the
    // kind, while the 5 is the count and stays out. A star of 0 drops the star part.
    const std::string stars = entry(1) > 0 ? std::to_string(entry(1)) + I18n::GetText("星") : "";
    return stars + GetQuaName(entry(2)) + kind;
}

// The first slot is counted without a look at its type. Types 1, 2 and 0 give 1 + 1 + 0 = 2.
int TplFormula::GetMaterialNum() const { return 1 + (materialType2 != kEmptySlot) + (materialType2_1 != kEmptySlot); }

// Empty (0) and given item (1) are the two lowest types, so the largest of the three decides: 1,
// 0, 1 is sure, 1, 2, 0 is not.
bool TplFormula::IsSure() const { return std::max({materialType1, materialType2, materialType2_1}) <= kGivenItem; }

int TplFormula::GetNumByMaterialId(int itemId) const {
    if (CountsEachMaterial(type)) {
        for (int slot = 0; slot < kSlotCount; ++slot) {
            if (StartsWith(GetMaterialInfo(slot), itemId)) return GetMaterialNum(slot);
        }
    }
    // Also reached by types 4 and 5 when no slot's list starts with the item; the first slot's
    // count then stands in.
    return GetMaterialNum(0);
}

int TplFormula::GetProductId() const { return EntryOf(product, 0); }

Shared<Sprite> TplFormula::GetIcon() const {
    switch (productType) {
        case kGivenItem:
            return SpriteGetTool::GetItemSpr(GetProductId());
        case kAnyOfType:
            return IconOfKind(static_cast<eGoodType>(GetProductId()));
        case kMapProduct:
            // The picture is fixed, so the product list is not read here.
            return IconOfKind(eGoodType::TreasureMap);
        default:
            return nullptr;
    }
}

std::string TplFormula::GetGoodName() const { return name; }

std::string TplFormula::GetGoodNum() const { return name; }

int TplFormula::GetBgIndex() const {
    if (productType == kGivenItem) return GetItemModel(GetProductId())->GetBgIndex();
    // The last entry but one is the quality in both layouts that have one. A product {kind, 4, 1}
    // gives 4 - 1 = 3, and qualities 1 and 2 both give 1.
    return std::max(EntryOf(product, static_cast<int>(product.size()) - 2) - 1, 1);
}

int TplFormula::EntryOf(const std::vector<int>& list, int index) const {
    if (!HasIndex(list, index)) throw Error("recipe {} has a list that is too short", id);
    return list[index];
}

Shared<TplFormula> TplFormulaList::GetCanFormula(int goodId) const {
    for (const auto& recipe : GetList()) {
        // The type must be tested too, because the first entry of other products is a kind, whose
        // number could equal a goods id.
        if (recipe->productType == TplFormula::kGivenItem && StartsWith(recipe->product, goodId)) return recipe;
    }
    return nullptr;
}

}  // namespace selvarn
