#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

class GoodUICtr;
class IGoodUI;
class TplAchievement;
enum class eAchieveType;

/// One achievement: its next goal, and its steps, of which the reached ones are lit.
class AchieveDesItemUICtr : public ScrollCell {
public:
    /// Takes the achievements of the list (a vector of `Shared<TplAchievement>`).
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;
    void ShowInfo(const Shared<TplAchievement>& line);

private:
    struct Step {
        Ref<Image> img;
        Ref<Text> tex;
    };

    /// They fill the last places.
    void UpdateState(const TplAchievement& line) const;
    /// Writes on each step what it is worth.
    void ShowTexNum(int points) const;
    static int GetAchievePoint(eAchieveType type);
    static Shared<IGoodUI> GetPicture(const Shared<TplAchievement>& line);

    std::vector<Shared<TplAchievement>> list;
    Ref<GoodUICtr> goodUICtr;
    Child<Text> texDesc{this, "TexDesc"};
    std::vector<Step> steps;
};

}  // namespace selvarn
