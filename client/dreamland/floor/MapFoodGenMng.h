#pragma once

#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonItemModel;
class SeededRandom;

/// A kind of provisions.
class Food : public Object {
public:
    Food(int id, int power);

    std::string GetName() const;
    /// In a run's coins.
    int GetPrice() const;

    /// Its item id.
    int Id = 0;
    /// The food that it gives.
    int Power = 0;
    /// One of it, for its name and icon.
    Shared<JsonItemModel> model;
};

/// The provisions that shops sell and events give.
class MapFoodGenMng : public Singleton<MapFoodGenMng> {
public:
    void Init();
    /// The item id of any kind, with one draw from `random` or else from the global generator.
    int RangeFood(const Shared<SeededRandom>& random = {}) const;
    /// Logs an error and gives none for an id that is no food.
    Shared<Food> GetFood(int id) const;

private:
    friend Singleton;
    MapFoodGenMng() = default;

    OrderedMap<int, Shared<Food>> dicAllFod;
    std::vector<int> listAllId;
};

}  // namespace selvarn
