#pragma once

#include <cstdint>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class CardGenreDisplay;
class CardModel;
class EquipModel;
class Graphic;
class MapEventSelectData;
class MapSelectItemUICtr;
enum class eEquipmentType;

/// The reward chooser: up to four cards, pieces or other options. It closes, and then hands the chosen one to its
/// caller, or none when the player declines. Adding the reward to the run is the caller's job.
class BattleFindCardUICtr : public KUIPanel {
public:
    using Option = Shared<MapEventSelectData>;

    static void RealShowTreasureInfo(std::int64_t seed, const std::vector<Option>& options, Action<Option> chosen,
                                     bool isCard);
    /// Draws `num` cards as `CardLoadMng::SpawnCardRangeByNum` does.
    static void RealShowCardInfo(Action<Shared<CardModel>> chosen, bool high, std::int64_t seed, int num,
                                 float hightRange);
    static void RealShowCardInfo(std::int64_t seed, Action<Shared<CardModel>> chosen, const std::vector<int>& ids);
    /// Draws `num` pieces as `MapEquipGenMng::RangeEquip` does.
    static void RealShowEquipInfo(Action<Shared<EquipModel>> chosen, std::int64_t seed, int num,
                                  eEquipmentType equipType);
    /// For the chooser that has just been opened, if any, when its reward costs something: one must then be taken,
    /// unless it offers none.
    static void ForbidLeaving();
    /// The tutorial's first stage offers two fixed cards in place of those drawn.
    static std::vector<int> GuideDeal(const std::vector<int>& ids);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void AnimEnd() override;
    /// Never by its mask: the caller waits for an answer.
    bool GetCanClose() const override;

    void ShowInfo(std::int64_t seed, const std::vector<Option>& options, Action<Option> chosen, bool isCard);
    /// Centres the row for that many options.
    void UpdateItemPos(int count);

    void CardUICtrClick(Option option);
    void BtnLeaveClick();
    void BtnEquipClick();
    void BtnCardClick();

private:
    std::vector<Ref<MapSelectItemUICtr>> arrayUICtr;
    Ref<Button> btnEquip;
    Vec2 oldPos;
    Child<Node> traAllItem{this, "AllItem"};
    Ref<Button> btnLeave;
    std::vector<Ref<Graphic>> fades;
    Ref<CardGenreDisplay> cardGenreDisplay;
    Action<Option> delClick;
};

}  // namespace selvarn
