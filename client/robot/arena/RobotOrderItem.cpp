/*
 * Fills one row of the arena's ranking with a head, a name, a medal or number, and skills. In a
 * scrolling list, ScrollCellInit takes the whole ranking and ScrollCellIndex picks the player from
 * it. The own row of RobotOrderUICtr skips both and calls Init and the longer UpdateInfo directly,
 * where both ways end.
 */
#include "client/robot/arena/RobotOrderItem.h"

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/robot/ActivityRecords.h"
#include "client/robot/skills/RobotSkillItem.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// The skills that have a button.
constexpr int uiLength = 6;
/// The best have a medal each, and the others their number.
constexpr int kMedals = 3;

}  // namespace

SELVARN_COMPONENT(RobotOrderItem);

void RobotOrderItem::Init() {
    // ScrollCellInit calls this each time; without the check, a second call would add the same
    // buttons again.
    if (!btnSkills.empty()) return;
    for (int number = 1; number <= uiLength; ++number) {
        btnSkills.push_back(GetGo<RobotSkillItem>(fmt::format("imgSkill{}", number)));
        btnSkills.back()->Init();
    }
}

void RobotOrderItem::ScrollCellInit(const std::vector<Value>& args) {
    Init();
    // A value of another type counts as an empty ranking, but a missing argument makes `at` throw.
    rank = args.at(0).TryAs<Ranking>().value_or(Ranking());
}

void RobotOrderItem::ScrollCellIndex(int index) {
    if (index < std::ssize(rank) && rank[index]) UpdateInfo(*rank[index]);
}

void RobotOrderItem::UpdateInfo(const JsonArenaDataModel& player) {
    UpdateInfo(player.HeadId, player.Name, player.Skill, player.Rank);
}

void RobotOrderItem::UpdateInfo(int headId, const std::string& name, const std::vector<std::vector<int>>& skills,
                                int order) {
    // Rank 2 shows the sprite order2 and no number; rank 4 shows orderother and a 4. Rank 0 gets
    // orderother without a number.
    const bool hasMedal = order >= 1 && order <= kMedals;
    texName->SetText(name);
    imgInfo->SetSprite(GamePlayerMng::GetHeadIcon(eHeroIconType::Yuan, headId));
    ShowAtNativeSize(imgOrder, KLoad::LoadSprite(eABType::RobotSpriteCommon,
                                                 hasMedal ? fmt::format("order{}", order) : "orderother"));
    texOrder->GetNode()->SetActive(order > kMedals);
    texOrder->SetText(std::to_string(order));
    // Goes by the buttons, not the skills: with two skills the other four buttons get an empty
    // list instead of being passed over, and skills beyond the sixth are left out.
    for (std::size_t place = 0; place < btnSkills.size(); ++place) {
        btnSkills[place]->Show(place < skills.size() ? skills[place] : std::vector<int>());
    }
}

}  // namespace selvarn
