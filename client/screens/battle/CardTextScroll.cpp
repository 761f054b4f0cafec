/*
 * Lays a text on a sheet and reveals it by widening two masks while the sheet slides right.
 * SetText fixes the heights, and Unroll, Spread and RollUp set the widths, each stopping a running
 * animation first so that two never compete.
 */
#include "client/screens/battle/CardTextScroll.h"

#include "client/widgets/DarkGround.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// The way of the sheet's right edge.
constexpr float kRolledX = 20;
constexpr float kSpreadX = 330;

}  // namespace

SELVARN_COMPONENT(CardTextScroll);

void CardTextScroll::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("text", text);
    fields.Add("sheet", sheet);
    fields.Add("textMask", textMask);
    fields.Add("sheetMask", sheetMask);
    fields.Add("padding", padding);
}

void CardTextScroll::SetText(const std::string& value) {
    text->SetText(ForDarkGround(value));
    // Measured after the new text is in place. A text 100 high with a padding of 20 makes all
    // three parts 120 high.
    const float height = text->GetPreferredHeight() + padding;
    for (const Ref<Node>& part : {sheet, textMask, sheetMask}) part->SetHeight(height);
}

float CardTextScroll::GetHeight() const { return sheet->GetSize().y; }

void CardTextScroll::RollUp() {
    Stop();
    SetWidth(0);
}

void CardTextScroll::Unroll(float seconds, float delay, Action<> done) {
    RollUp();
    sheet->SetLocalX(kRolledX);
    // The time is scaled to the shorter way: the sheet travels 310 while the text mask grows by
    // 360, so 0.36 seconds become 0.31 and both keep the same average pace.
    Tweens::MoveLocalX(sheet, kSpreadX, seconds * (kSpreadX - kRolledX) / normalLength).SetEase(easeType);
    Tweens::Number(this, 0, normalLength, seconds, {this, &CardTextScroll::SetWidth})
        .SetDelay(delay)
        .SetEase(easeType)
        .OnComplete(std::move(done));
}

void CardTextScroll::Spread() {
    Stop();
    sheet->SetLocalX(kSpreadX);
    SetWidth(normalLength);
}

void CardTextScroll::Stop() {
    Tweens::KillByTarget(this);
    // The slide runs on the sheet and the widening on this component, so each needs its own kill.
    Tweens::KillByTarget(sheet);
}

void CardTextScroll::SetWidth(float width) {
    textMask->SetWidth(width);
    // Any width above 0 opens the sheet's mask fully: 1 already gives 360, and only 0 shuts it.
    sheetMask->SetWidth(width > 0 ? normalLength : 0);
}

}  // namespace selvarn
