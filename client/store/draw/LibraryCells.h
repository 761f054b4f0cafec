#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/ui/KUIBase.h"
#include "engine/base/Math.h"

namespace selvarn {

class KSkelNormalCtr;
enum class eFiveQuationType;

/// The nine cells of a library room: a light in each that is still closed, the buttons over them, and the effects of a
/// find. The figures of the lights and effects lie where their cells are.
class LibraryCells : public KUIBase {
public:
    static constexpr int kCount = 9;

    /// `click` gets the cell, from 0.
    void Init(Action<int> click);

    void CloseAll();
    /// A cell that is not 0 there has been opened.
    void ShowOpened(const std::vector<int>& pos);
    void Open(int cell);
    /// Marks the cell in which the missed scroll turns up at last.
    void Offer(int cell);

    /// Light in the find's colour breaks out of its cell.
    void PlayOpening(int cell, eFiveQuationType quality);
    /// The same light arrives at that point of the world.
    void PlayLanding(Vec2 position, eFiveQuationType quality);

private:
    void InsPeople();
    Ref<KSkelNormalCtr> MakeSkel(const std::string& name, std::string_view parent);
    void Show(int cell, bool closed);

    /// None where the skeleton is missing.
    std::array<Ref<KSkelNormalCtr>, kCount> listAllPos;
    std::vector<Ref<Button>> listBtn;
    Ref<KSkelNormalCtr> startSkel;
    Ref<KSkelNormalCtr> endSkel;
};

}  // namespace selvarn
