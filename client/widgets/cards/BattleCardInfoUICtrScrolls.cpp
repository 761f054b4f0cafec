// The card popup's two texts, each on a sheet that is pulled out to the right from behind the card. A sheet's own mask
// opens at once, and its text's follows the sheet's edge.

#include "client/widgets/DarkGround.h"
#include "client/widgets/cards/BattleCardInfoUICtr.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// The way of a sheet's right edge.
constexpr float kRolledX = 20;
constexpr float kSpreadX = 330;
constexpr float kDescriptionTop = 285;
/// How much higher each sheet is than its text.
constexpr float kDescriptionMargins = 25;
constexpr float kKeywordsMargins = 55;

/// Gives the height that the `parts` have taken.
float Write(const Ref<Text>& text, const std::string& value, float margins, std::initializer_list<Ref<Node>> parts) {
    text->SetText(ForDarkGround(value));
    const float height = text->GetPreferredHeight() + margins;
    for (const Ref<Node>& part : parts) part->SetHeight(height);
    return height;
}

}  // namespace

void BattleCardInfoUICtr::InitScrolls() {
    rectInfoMask = GetTra("imgInfoMask");
    rectInfoMask2 = GetTra("imgInfoMask2");

    rectExploreMask = GetTra("imgExploreMask");
    rectExploreMask2 = GetTra("imgExploreMask2");
}

void BattleCardInfoUICtr::ShowTexts(const std::string& description, const std::string& keywords) {
    const float height =
        Write(texDesc, description, kDescriptionMargins, {img1->GetNode(), rectInfoMask, rectInfoMask2});
    goExplore->SetActive(!keywords.empty());
    goExplore->SetLocalY(kDescriptionTop - height);
    Write(texExplore, keywords, kKeywordsMargins, {imgExplore->GetNode(), rectExploreMask, rectExploreMask2});
}

void BattleCardInfoUICtr::DoAnimInfo() {
    RollUp();
    JuanZhouAnim();
}

void BattleCardInfoUICtr::JuanZhouAnim() {
    juanZhouQue1 = Unroll(img1->GetNode(), 0, {this, &BattleCardInfoUICtr::SetInfoInfo})
                       .OnComplete({this, &BattleCardInfoUICtr::JuanZhouFinish});
    if (goExplore->IsActiveSelf()) {
        juanZhouQue2 = Unroll(imgExplore->GetNode(), betwwnTimer, {this, &BattleCardInfoUICtr::SetExploreInfo});
        return;
    }
    // The preview may have keywords that the card lacks.
    imgExplore->GetNode()->SetLocalX(kSpreadX);
    SetExploreInfo(normalLength);
}

Tween BattleCardInfoUICtr::Unroll(const Ref<Node>& sheet, float delay, Action<float> setWidth) {
    sheet->SetLocalX(kRolledX);
    const float sheetSeconds = moveTimer * (kSpreadX - kRolledX) / normalLength;
    return Sequence(this)
        .Append(Tweens::MoveLocalX(sheet, kSpreadX, sheetSeconds).SetEase(easeType))
        .Join(Tweens::Number(this, 0, normalLength, moveTimer, std::move(setWidth)).SetDelay(delay).SetEase(easeType));
}

void BattleCardInfoUICtr::RollUp() {
    juanZhouQue1.Kill();
    juanZhouQue2.Kill();
    SetInfoInfo(0);
    SetExploreInfo(0);
}

void BattleCardInfoUICtr::SetInfoInfo(float width) {
    rectInfoMask->SetWidth(width);
    rectInfoMask2->SetWidth(width > 0 ? normalLength : 0);
}

void BattleCardInfoUICtr::SetExploreInfo(float width) {
    rectExploreMask->SetWidth(width);
    rectExploreMask2->SetWidth(width > 0 ? normalLength : 0);
}

}  // namespace selvarn
