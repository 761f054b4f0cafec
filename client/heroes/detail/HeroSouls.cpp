/*
 * Draws the soul count as a bar, a text and an item icon. Init must run before Show, which uses
 * the icon's widget.
 */
#include "client/heroes/detail/HeroSouls.h"

#include "client/net/records/JsonItemModel.h"
#include "client/tables/heroes/TplHero.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(HeroSouls);

void HeroSouls::Init() {
    goodui = GetGo<GoodUICtr>("GoodUICtr");
    goodui->Init({});
}

void HeroSouls::Show(int heroId, int owned, int needed) {
    // The casts keep the fraction: 30 of 40 fills 0.75, where whole numbers would give 0.
    imgProgress->SetFillAmount(static_cast<float>(owned) / static_cast<float>(needed));
    texProgress->SetText(fmt::format("{}/{}", owned, needed));
    goodui->ShowInfo(MakeShared<JsonItemModel>(heroId + TplHero::HeroItemAdd, owned), GoodUICtr::kOwnCount);
}

}  // namespace selvarn
