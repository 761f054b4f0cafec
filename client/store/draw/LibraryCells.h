#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "engine/base/Math.h"

namespace selvarn {

class JsonItemModel;
class KSkelNormalCtr;
class LibraryFind;
enum class eFiveQuationType;

/// The nine cells of a library room: a button for each, with a scroll in the light while it is still closed, and the
/// effects of a find. The figure of the opening has an animation for each cell, which plays where that is.
class LibraryCells : public KUIBase {
public:
    static constexpr int kCount = 9;

    /// `click` gets the cell, from 0.
    void Init(Action<int> click);

    void CloseAll();
    /// A cell that is not 0 there has been opened.
    void ShowOpened(const std::vector<int>& pos);
    void Open(int cell);
    /// Shows what it held, until the cells are closed.
    void ShowFind(int cell, const Shared<JsonItemModel>& found);
    /// Marks the cell in which the missed scroll turns up at last.
    void Offer(int cell);

    /// Light in the find's colour breaks out of its cell.
    void PlayOpening(int cell, eFiveQuationType quality);
    /// The same light arrives at that point of the world.
    void PlayLanding(Vec2 position, eFiveQuationType quality);

private:
    void InsPeople();
    Ref<KSkelNormalCtr> MakeSkel(const std::string& name, const Ref<Node>& parent);
    void Show(int cell, bool closed);

    Child<Node> skelBurst{this, "skelBurst"};
    /// None where the skeleton is missing.
    std::array<Ref<KSkelNormalCtr>, kCount> listAllPos;
    std::vector<Ref<Button>> listBtn;
    std::vector<Ref<LibraryFind>> finds;
    Ref<KSkelNormalCtr> startSkel;
    Ref<KSkelNormalCtr> endSkel;
};

}  // namespace selvarn
