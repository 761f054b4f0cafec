#pragma once

#include <array>

#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;

/// The heroes that the library may hide, by their quality. A tap on one tells about him.
class SeeHeroCardUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    void ShowAllHero();

    /// Orange, purple and blue.
    std::array<RowList<GoodUICtr>, 3> contentLists;
};

}  // namespace selvarn
