/*
 * Shows one icon with its number, and colours a damage number by how it compares with a second
 * one. `Init` has to run before `ShowInfo`, or the outline is not found and keeps its colour.
 * `HideInfo` just turns the node off, so the item can be shown again.
 */
#include "client/widgets/cards/CardRightItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/tables/CardEnums.h"
#include "client/tables/EffectEnums.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr float kScale = 1.2f;

}  // namespace

SELVARN_COMPONENT(CardRightItemUICtr);

void CardRightItemUICtr::Init() {
    outline = texNum->GetNode()->GetComponent<Outline>();
    GetNode()->SetLocalScale(kScale);
}

void CardRightItemUICtr::ShowInfo(eCardRightType kind, const std::vector<int>& numbers, bool getCard) {
    GetNode()->SetActive(true);
    // The sprite is looked up by the enumerator's name, so renaming one changes which icon is
    // loaded.
    ShowAtNativeSize(imgInfo, KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, EnumName(kind)));
    texNum->SetText(getCard ? std::to_string(numbers.at(0)) : "?");

    // Less damage is as bad as a higher cost, and wears its colours.
    const bool compared = kind == eCardRightType::damage && numbers.size() >= 2;
    // {6, 8} takes the first pair of colours and {9, 8} the second; {8, 8} or a single number
    // stays white.
    if (compared && numbers[0] < numbers[1]) return SetColors(ColorConst::CardUseAdd, ColorConst::CardUseAddOutline);
    if (compared && numbers[0] > numbers[1]) return SetColors(ColorConst::CardUseCut, ColorConst::CardUseCutOutline);
    SetColors(ColorConst::White, ColorConst::CardAPOutline);
}

void CardRightItemUICtr::HideInfo() { GetNode()->SetActive(false); }

void CardRightItemUICtr::SetColors(const char* text, const char* edge) {
    texNum->SetColor(KExtend::HexToColor(text));
    if (outline) outline->SetColor(KExtend::HexToColor(edge));
}

}  // namespace selvarn
