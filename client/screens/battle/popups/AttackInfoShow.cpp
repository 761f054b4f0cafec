/*
 * Fills one row from a kind and a value through a temporary Intent, which supplies the icon, the
 * wording and whether the number is shown.
 */
#include "client/screens/battle/popups/AttackInfoShow.h"

#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(AttackInfoShow);

void AttackInfoShow::Init() {}

void AttackInfoShow::ShowInfo(Intent::Kind kind, int value) {
    const Intent intent{kind, value};
    // Rows are reused, so one hidden earlier has to be switched on again.
    GetNode()->SetActive(true);
    ShowAtNativeSize(imgInfo, intent.GetIcon());
    texInfo->SetText(intent.GetDesc());
    texNum->SetText(std::to_string(value));
    texNum->SetEnabled(intent.HasNumber());
}

void AttackInfoShow::Hide() { GetNode()->SetActive(false); }

}  // namespace selvarn
