/*
 * Gathers what a battle starts with. The chainable setters return the object itself, so the two
 * sides, the map cell and the figures can be given in one expression. Actors and the cell replace
 * what was set before, while figures join the end of their side's list and so keep the order of
 * the calls.
 */
#include "client/battle/BattleInitData.h"

namespace selvarn {

BattleInitData& BattleInitData::SetMapEvent(const Shared<MapItemData>& cell) {
    MapEventData = cell;
    return *this;
}

BattleInitData& BattleInitData::SetLeftAcotr(const Shared<BattleActorModel>& actor) {
    LeftActor = actor;
    return *this;
}

BattleInitData& BattleInitData::SetRightActor(const Shared<BattleActorModel>& actor) {
    RightActor = actor;
    return *this;
}

BattleInitData& BattleInitData::SetLeftAnim(const Figures& figures) {
    LeftHeroCtr.insert(LeftHeroCtr.end(), figures.begin(), figures.end());
    return *this;
}

BattleInitData& BattleInitData::SetRightAnim(const Ref<KSkelPeopleCtr>& figure) {
    RightHeroCtr.push_back(figure);
    return *this;
}

BattleInitData& BattleInitData::SetRightAnims(const Figures& figures) {
    RightHeroCtr.insert(RightHeroCtr.end(), figures.begin(), figures.end());
    return *this;
}

// Returns nothing, so in a chain of setters it has to be called on its own.
void BattleInitData::SetTutor(std::string description, std::string tip) {
    titleName = std::move(description);
    tips = std::move(tip);
}

}  // namespace selvarn
