#include "client/dreamland/floor/MapEventDealMng.h"

#include "client/core/NotBuiltYet.h"
#include "client/dreamland/floor/MapEventSelectData.h"

namespace selvarn {

void MapEventDealMng::DealEventEffect(const MapEventSelectData& data, int state, const Finish& finish,
                                      std::int64_t seed, float hight) {
    if (EventTypeIsSpecial(data.EffectType)) {
        DealSpecialEventEffect(data.EffectType, finish, seed, hight);
        return;
    }
    // A copy, because a fatal effect may close the screen that keeps it.
    const Finish done = finish;
    const std::string text = DealEventEffect(data.EffectType, data.EffectIdOrPower, state, seed);
    if (done) done(text);
}

std::string MapEventDealMng::DealEventEffect(eMapEventEffectType, int, int, std::int64_t) {
    NotBuiltYet("MapEventDealMng::DealEventEffect");
    return {};
}

void MapEventDealMng::DealSpecialEventEffect(eMapEventEffectType, const Finish&, std::int64_t, float) {
    NotBuiltYet("MapEventDealMng::DealSpecialEventEffect");
}

bool MapEventDealMng::EventTypeIsSpecial(eMapEventEffectType type) {
    using enum eMapEventEffectType;
    switch (type) {
        case Find3Card:
        case DisCardInfo:
        case UpgradeCardInfo:
        case UpgradeEquip:
        case CopyOneCard:
        case FindHightCard:
        case FindEquip:
        case ChangeCard:
        case AddCardPower:
        case FindFactionEquip:
        case FindCaveCard:
            return true;
        default:
            return false;
    }
}

const TplMapEvent::Result& MapEventDealMng::GetEventSelect(const TplMapEvent& event, int index) {
    return index == 1 ? event.result1 : index == 2 ? event.result2 : event.result3;
}

std::string MapEventDealMng::GetEventNormalSelectDesc(const TplMapEvent& event, int index) {
    return index == 1 ? event.choice1 : index == 2 ? event.choice2 : event.choice3;
}

std::string MapEventDealMng::GetFightingSelectDesc(const Shared<TplNpc>&, const TplMapEvent&, int) {
    NotBuiltYet("MapEventDealMng::GetFightingSelectDesc");
    return {};
}

}  // namespace selvarn
