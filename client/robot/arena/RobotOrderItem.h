/*
 * Declares a ranking row that serves both as a cell of a scrolling list and as a fixed item, which
 * its panel fills by calling Init and UpdateInfo itself.
 */
#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonArenaDataModel;
class RobotSkillItem;

/// One player in the arena's ranking, with the skills of his machine.
class RobotOrderItem : public ScrollCell {
public:
    using Ranking = std::vector<Shared<JsonArenaDataModel>>;

    /// Takes the ranking.
    void ScrollCellInit(const std::vector<Value>& args) override;
    // An index past the ranking, or a null entry, leaves the row as it was.
    void ScrollCellIndex(int index) override;

    void Init();
    void UpdateInfo(const JsonArenaDataModel& player);
    // Needs Init first, as without buttons no skill is shown.
    void UpdateInfo(int headId, const std::string& name, const std::vector<std::vector<int>>& skills, int order);

private:
    Child<Image> imgInfo{this, "imgInfo"};
    Child<Text> texName{this, "texName"};
    Child<Image> imgOrder{this, "imgOrder"};
    Child<Text> texOrder{this, "texOrder"};
    // Empty until Init, which also takes this as the sign that it has yet to run.
    std::vector<Ref<RobotSkillItem>> btnSkills;
    Ranking rank;
};

}  // namespace selvarn
