#pragma once

#include <string>
#include <vector>

#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CardModel;
class EquipModel;
class JsonItemModel;
class JsonMapModel;
enum class eMapEventEffectType;
enum class ePlayerProperty;

/// How a change of a number is shown. The views redraw the number at once, or else when its icon arrives.
enum class GainStyle {
    Unseen,
    FloatNumber,
    FlyToMap,
    /// To the strip above an event, if there is one.
    FlyToStrip,
};

/// What the run gains and loses. The numbers and possessions themselves are `DreamPlayerMng`'s.
class RunGains : public Object {
public:
    using Items = std::vector<Shared<JsonItemModel>>;
    using Maps = std::vector<Shared<JsonMapModel>>;

    /// What has been gained and not yet shown. The screen takes it from here.
    struct Waiting {
        Items items;
        Maps maps;
        Shared<CardModel> card;
        /// The player knows that card, so it flies without an introduction.
        bool isKnownCard = false;
    };

    // Numbers. Those that answer say false when there is too little to lose.

    bool ChangePropertyWithAnim(ePlayerProperty property, int change, GainStyle style);
    /// The maximum.
    void ChangeHpWithAnim(int change, GainStyle style);
    void ChangeAtkWithAnim(int change, GainStyle style);
    void ChangeDefWithAnim(int change, GainStyle style);
    bool ChangeGoldWithAnim(int change, GainStyle style);
    bool ChangeFoodWithAnim(int change, GainStyle style);
    void ChangeMpWithAnim(int change, GainStyle style);
    void ChangeApWithAnim(int change, GainStyle style);
    /// These two only show a change that has been made.
    void ChangeCurHpWithAnim(int change, GainStyle style);
    void ChangeCurFoodOnlyAnim(int change, GainStyle style);

    // Goods and cards, which are shown once the map is on top.

    void AddItemWithAnim(const Items& items, const Maps& maps);
    /// An id without an item row is ignored.
    void AddItemWithAnim(int goodsId, int count);
    void AddItemWithAnim(const Shared<JsonItemModel>& item);
    void AddEquipWithAnim(const Shared<EquipModel>& piece);
    void AddCardWithAnim(const Shared<CardModel>& gained);

    Waiting waiting;

private:
    void AddDefence(int change, GainStyle style);
    void ShowChange(ePlayerProperty property, int change, GainStyle style, eMapEventEffectType icon,
                    const std::string& color);
};

}  // namespace selvarn
