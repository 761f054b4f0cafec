#include "client/screens/battle/popups/AttackInfoShow.h"

#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {

SELVARN_COMPONENT(AttackInfoShow);

void AttackInfoShow::Init() {
    imgInfo = GetImg("imgAtk");
    texInfo = GetTex("texInfo");
    texNum = GetTex("texNum");
}

void AttackInfoShow::ShowInfo(const Intent& intent) {
    GetNode()->SetActive(true);
    ShowAtNativeSize(imgInfo, intent.GetIcon());
    texInfo->SetText(intent.GetDesc());
    texNum->SetText(std::to_string(intent.value));
    texNum->SetEnabled(intent.HasNumber());
}

}  // namespace selvarn
