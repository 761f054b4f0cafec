#pragma once

#include <deque>
#include <map>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class CardUICtr;
class IconMoveInfoItem;
class JsonCardModel;
enum class ePlayerProperty;

/// Shows what a run gains and loses, as `RunGains` has it waiting: numbers, goods and cards fly to their places on the
/// map or in an event.
class GainFlights : public MonoSingleton<GainFlights> {
public:
    /// When gains may be shown.
    enum class When { Now, OnMap };

    /// Flies the property's icon to the map, or else to the strip above an event, unless it is flying.
    void ChangeProperty(ePlayerProperty property, int change, bool mapSelect);

    /// Shows the goods that are waiting, which later fly to the target, and then a waiting end of the run.
    void CheckAddItemAnim(const Ref<Node>& target, When when);
    /// Whether the reward popup is open, or its goods are flying.
    bool IsShowing() const;
    /// Flies a cell of the closing reward popup to the bag, and then puts it back below `parent`.
    void GoodUIAnim(const Ref<Node>& cell, const Ref<Node>& parent);

    /// Flies the card that is waiting to the target, or introduces it first.
    void CheckAddCardAnim(const Ref<Node>& target, When when);
    void AddCardOnlyAnim(const Shared<JsonCardModel>& shown);
    /// The seconds of such a flight.
    float GetCardAnimTimer() const;

    /// Stops all flights, and forgets what was waiting for one.
    void ClearAnimInfo();

private:
    friend MonoSingleton;
    GainFlights() = default;

    Routine FlyIcon(ePlayerProperty property, int change, bool mapSelect);
    Ref<IconMoveInfoItem> GetIcon(ePlayerProperty property);
    Routine FlyGoods();
    /// Gives the first of the flying goods back to their popup.
    void PutGoodsBack(std::size_t count);
    Routine FlyCard(Shared<JsonCardModel> shown);

    Ref<Node> goodsTarget, cardTarget;
    /// From the opening of the reward popup until its goods have arrived.
    bool isShowing = false;
    /// The cells on loan from the reward popup, and their place in it.
    std::deque<Ref<Node>> goods;
    Ref<Node> goodsParent;
    RoutineHandle goodsRoutine, cardRoutine;
    std::map<ePlayerProperty, RoutineHandle> iconRoutines;
    /// The flying card and icons, made at their first use.
    Ref<CardUICtr> cardView;
    std::map<ePlayerProperty, Ref<IconMoveInfoItem>> icons;
};

}  // namespace selvarn
