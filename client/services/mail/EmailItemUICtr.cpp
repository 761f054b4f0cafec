/*
 * Fills one row of the mail list and, on a tap, hands the mail it last showed to the callback from
 * Init, which therefore has to be set before the row can be tapped.
 */
#include "client/services/mail/EmailItemUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/net/records/ServiceRecords.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(EmailItemUICtr);

void EmailItemUICtr::Init(Callback click) {
    del = std::move(click);
    InitBtnHaveSound("btnEmail", {this, &EmailItemUICtr::BtnClick});
}

void EmailItemUICtr::ShowInfo(Shared<JsonMailModel> mail, bool chosen) {
    model = std::move(mail);
    texTitle->SetText(model->Title);
    texTimer->SetText(KTool::TranTimeToStr(model->Time));
    goChosen->SetActive(chosen);
}

void EmailItemUICtr::BtnClick() { del(model); }

}  // namespace selvarn
