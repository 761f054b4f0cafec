/*
 * Reads the player's count for a goal once and derives from it both the progress text and whether
 * the points are coloured as earned.
 */
#include "client/screens/dreamland/lobby/EvenItemtUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr const char* kEarnedColor = "#00AE3BFF";

}  // namespace

SELVARN_COMPONENT(EvenItemtUICtr);

void EvenItemtUICtr::Init() {}

void EvenItemtUICtr::UpdateInfo(Shared<TplDreamlandEvent> goal) {
    // A row that HideInfo switched off must come back on when it is given another goal.
    GetNode()->SetActive(true);
    tpl = std::move(goal);
    const int count = GamePlayerMng::Instance().dreamlands.GetDreamlandEventInfoByEvent(*tpl);
    texName->SetText(tpl->GetDesc(count, true));
    // An unfinished goal gets no colour markup, so its points keep the label's own colour.
    texPoint->SetText(tpl->IsFinished(count) ? KExtend::ChangeStrColor(tpl->point, kEarnedColor)
                                             : std::to_string(tpl->point));
}

void EvenItemtUICtr::HideInfo() { GetNode()->SetActive(false); }

}  // namespace selvarn
