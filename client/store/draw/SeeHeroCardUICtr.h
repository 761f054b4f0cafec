#pragma once

#include <array>

#include "client/ui/panels/KUIPanel.h"
#include "client/widgets/GoodsRow.h"

namespace selvarn {

/// The heroes that the library may hide, by their quality. A tap on one tells about him.
class SeeHeroCardUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    void ShowAllHero();

    /// Orange, purple and blue.
    std::array<GoodsRow, 3> contentLists;
};

}  // namespace selvarn
