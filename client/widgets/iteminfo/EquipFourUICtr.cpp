/*
 * Draws a treasure map and works out its drop bonus from quality and star. UpdateInfo corrects the
 * map first, then fills the texts, cell and stars from it, and hides the enter button. SetMapEnter
 * must therefore follow UpdateInfo, since it stores the action and shows the button again.
 */
#include "client/widgets/iteminfo/EquipFourUICtr.h"

#include "client/i18n/I18n.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/KLangeage.h"
#include "client/ui/KExtend.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/base/Lists.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(EquipFourUICtr);

void EquipFourUICtr::Init() {
    EquipTwoUICtr::Init();
    KExtend::GetCom(GetGo("StarItem"), imgArray);
    btnEnter = InitOptionalBtn("BtnMapEnter", {this, &EquipFourUICtr::BtnMapEnterClick});
    SetCaption("enterText", "进入");
}

void EquipFourUICtr::UpdateInfo(const Shared<JsonMapModel>& map) {
    const int grade = ToInt(map->Quality) - ToInt(eFiveQuationType::Green);
    const int step = map->Star - 1;
    const bool inRange = HasIndex(rangeQuaInfo, grade) && HasIndex(rangeStarInfo, step);
    // The two percentages add up: a green map with one star gives 25 + 0 = 25, and one two grades
    // higher with three stars gives 75 + 100 = 175. If either index is out of range, the bonus is
    // the green 25 alone.
    const int bonus = inRange ? rangeQuaInfo[grade] + rangeStarInfo[step] : rangeQuaInfo.front();
    // Changes the caller's record, not a copy, and does so before the name and description are
    // read. A star of 6 is enough to turn a purple map green; the star itself is kept.
    if (!inRange) map->Quality = eFiveQuationType::Green;

    UpdateOne(map->GetGoodName()).UpdateTwo(map->GetDesc(), eFiveQuationType::None);
    UpdateGoodUI(map);
    UpdateThree(std::to_string(map->GetNeedAp()));
    UpdateQuaInfo(map->GetGoodQuality(), map->Star);

    const auto& difficulties = KLangeage::MapHart();
    // Looked up by star alone, so the quality has no say in the difficulty's name.
    const std::string difficulty = HasIndex(difficulties, step) ? difficulties[step] : I18n::GetText("普通");
    texDiff->SetText(
        fmt::format("{}{}{}{}%", I18n::GetText("幻境难度:"), difficulty, I18n::GetText("\r\n道具掉落：+"), bonus));
    ShowOrHideBtn(false);
}

void EquipFourUICtr::UpdateQuaInfo(eFiveQuationType quality, int star) {
    GoodUICtr::ShowStars(imgArray, quality, star);
}

void EquipFourUICtr::SetMapEnter(Action<> enter) {
    delFinsh = std::move(enter);
    ShowOrHideBtn(true);
}

void EquipFourUICtr::ShowOrHideBtn(bool show) {
    if (btnEnter) btnEnter->GetNode()->SetActive(show);
}

void EquipFourUICtr::BtnMapEnterClick() { delFinsh(); }

}  // namespace selvarn
