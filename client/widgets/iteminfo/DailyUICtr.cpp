/*
 * Presents the daily challenge through the goods section by building a treasure map from the day's
 * record, and hands that record back to the caller when the enter button is tapped.
 */
#include "client/widgets/iteminfo/DailyUICtr.h"

#include "client/i18n/I18n.h"
#include "client/net/records/DreamlandRecords.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(DailyUICtr);

void DailyUICtr::Init() {
    // Comes first, because UpdateOne writes to a text that the base looks up here.
    EquipOneUICtr::Init();
    btnEnter = InitBtnHaveSound("BtnDailyEnter", {this, &DailyUICtr::BtnEnterClick});
    UpdateOne(I18n::GetText("每日挑战"));
    SetCaption("enterText", "选择难度");
}

void DailyUICtr::Show(int dreamlandId, Shared<DailyDreamlandModel> record, Callback chooseDifficulty) {
    ShowOrHide(true);
    // Stored before UpdateInfo, which reads the status from it. The record must not be null.
    daily = std::move(record);
    del = std::move(chooseDifficulty);

    const auto map = MakeShared<JsonMapModel>(dreamlandId + JsonMapModel::MapAdd, 1);
    map->Quality = eFiveQuationType::Purple;
    map->Seed = daily->Seed;
    UpdateInfo(map);
}

void DailyUICtr::Hide() { ShowOrHide(false); }

void DailyUICtr::BtnEnterClick() { del(daily); }

void DailyUICtr::UpdateInfo(const Shared<JsonMapModel>& map) {
    UpdateGoodUI(map);
    UpdateTwo(map->GetDesc(), eFiveQuationType::None);
    // One attempt is left while the status is 0, and none at any other value.
    texDesc->SetText(I18n::GetText("今日剩余次数：") + (daily->Status == 0 ? "1" : "0"));
}

}  // namespace selvarn
