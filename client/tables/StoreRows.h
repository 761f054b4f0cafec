#pragma once

#include <string>

#include "client/tables/TplData.h"
#include "engine/base/Shared.h"

// What the store sells. Each accessor gives the column with the suffix "SG" in that region, and else the plain one.

namespace selvarn {

/// Diamonds for real money.
class TplTopup : public TplData {
public:
    static Shared<TplTopup> GetTpl(int id);

    const std::string& GetName() const;
    float GetPrice() const;
    int GetProductId() const;

    std::string name;
    float price = 0;
    int productId = 0;
    std::string nameSG;
    float priceSG = 0;
    int productIdSG = 0;
};

class TplGiftPack : public TplData {
public:
    static Shared<TplGiftPack> GetTpl(int id);

    float GetPrice() const;
    int GetProductId() const;

    std::string name;
    float price = 0;
    int productId = 0;
    float priceSG = 0;
    int productIdSG = 0;
};

}  // namespace selvarn
