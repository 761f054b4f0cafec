/*
 * Shows one review in a row of the popup, with its stars, its like count and the like button. Show
 * fills the row at once and then asks, through the popup, whether the player likes the review
 * already; until that is answered, taps on the button are ignored. A like goes through the popup
 * too, which adds the hero or card that is shown. Answers that come after the row has moved on to
 * another review are dropped.
 */
#include "client/services/reviews/GradeItem.h"

#include "client/assets/KLoad.h"
#include "client/i18n/I18n.h"
#include "client/net/records/ServiceRecords.h"
#include "client/services/reviews/ScoreUICtr.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GradeItem);

void GradeItem::Init(Ref<ScoreUICtr> popup) {
    super = popup;
    btnZan = InitBtnHaveSound("btnZan", {this, &GradeItem::BtnZanClick});
    KExtend::GetCom(GetGo("allYe"), imgsInfo);
    ShowYe(1);
}

void GradeItem::Show(Shared<JsonReviewModel> review) {
    if (!review) return Hide();
    model = std::move(review);
    GetNode()->SetActive(true);
    texName->SetText(model->Name);
    texTime->SetText(model->GetTimeDesc());
    texCon->SetText(model->Comments);
    texCon->GetNode()->SetAnchoredPosition({});
    ShowYe(model->Star);
    curZanNum = model->LikeCount;
    UpdateZanNum();
    // Reset before the new request, or a tap could act on what was learnt about the review shown
    // before.
    isGeted = false;
    UpdateZanState(false);
    // The row may show another review by the time of the answer.
    super->CheckLikeH(*model, {this, [this, asked = model](bool liked) {
                                   if (model != asked) return;
                                   isGeted = true;
                                   UpdateZanState(liked);
                               }});
}

void GradeItem::Hide() {
    // With no model, an answer still on its way fails its comparison and can't touch the hidden
    // row.
    model = nullptr;
    isGeted = false;
    GetNode()->SetActive(false);
}

void GradeItem::ShowYe(int stars) { ScoreUICtr::ShowYe(imgsInfo, stars, "scorestar"); }

void GradeItem::UpdateZanNum() { texZanNum->SetText(std::to_string(curZanNum)); }

void GradeItem::UpdateZanState(bool liked) {
    isLike = liked;
    btnZan->GetNode()->GetComponent<Image>()->SetSprite(
        KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, liked ? "scorezan" : "scorezan1"));
}

void GradeItem::BtnZanClick() {
    if (!isGeted) return;
    if (isLike) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("已经点过赞了"));
    super->Like(model->PlayerId, {this, [this, liked = model] {
                                      // Should two taps both have sent a request, the second
                                      // answer stops here because isLike is already true. The
                                      // count then goes from 7 to 8, and not to 9.
                                      if (model != liked || isLike) return;
                                      UpdateZanState(true);
                                      ++curZanNum;
                                      UpdateZanNum();
                                  }});
}

}  // namespace selvarn
