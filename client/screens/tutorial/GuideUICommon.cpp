/*
 * Gives the overlay's widgets their common ground: showing and hiding, typed text, and boxes that
 * fit their text and stay on the screen. `Init` comes before the first `Show`, as it stores the
 * finishing action and leaves the widget hidden. `wordAnim` is set by `Type` and dropped by
 * `Hide`, and while it plays a tap completes the text instead of going on.
 */
#include "client/screens/tutorial/GuideUICommon.h"

#include "client/tables/tutorial/TutorialRows.h"
#include "client/ui/effects/TypeWriterEffect.h"
#include "engine/scene/Screen.h"

namespace selvarn {
namespace {

constexpr float kSideShare = 0.125f;
constexpr float kEdgeShare = 0.24f;

/// Above and below the text of a box, together.
constexpr float kBoxMargins = 53;
/// Between a box and the edge of the screen, at least.
constexpr float kScreenMargin = 16;

Vec2 ToPoint(const std::vector<int>& pair) { return {pair.at(0), pair.at(1)}; }

}  // namespace

void GuideUICommon::Init(Action<> finish) {
    delFinsh = std::move(finish);
    RealInit();
    Hide();
}

void GuideUICommon::Show(const Shared<TplTutorial>&, const Ref<Node>&) { GetNode()->SetActive(true); }

void GuideUICommon::Hide() {
    // Typing stops with the widget, and would otherwise seem to go on when it shows again.
    if (Playing()) wordAnim->EndAnim(false);
    wordAnim = nullptr;
    GetNode()->SetActive(false);
}

void GuideUICommon::QuickShow() {
    if (Playing()) wordAnim->EndAnim(true);
}

void GuideUICommon::RealInit() {}

// Checks nothing itself. The action that `KGuideUICtr` hands in goes through `WantClose`, and that
// is where a text still being typed holds the step back.
void GuideUICommon::Finsh() { delFinsh(); }

void GuideUICommon::WantClose(const Action<>& end) {
    if (Playing()) return wordAnim->EndAnim(true);
    end();
}

bool GuideUICommon::Playing() const { return wordAnim && wordAnim->IsPlaying(); }

float GuideUICommon::GetChangeWidth() { return Screen::Size().x * kSideShare; }

float GuideUICommon::GetChangeHeight() { return Screen::Size().y * kEdgeShare; }

void GuideUICommon::Type(const Ref<Text>& into, std::string content, Action<> done) {
    wordAnim = TypeWriterEffect::DoText(into, std::move(content), std::move(done));
}

void GuideUICommon::FillBox(const Ref<Node>& box, const Ref<Text>& into, const std::string& content) {
    // The whole text goes in first, because the height is measured from it: a text 100 high makes
    // a box of 153. The typing then starts in a box of its final size.
    into->SetText(content);
    box->SetHeight(into->GetPreferredHeight() + kBoxMargins);
}

void GuideUICommon::PlaceBox(const Ref<Node>& box, const TplTutorial& step, const Ref<Node>& target, Vec2 place) const {
    // A place relative to the target counts only when the step also has one from the middle, which
    // it then replaces.
    if (const auto fromMiddle = step.GetImgPos()) {
        place = ToPoint(*fromMiddle);
        if (const auto fromTarget = step.GetLocalPos())
            place = GetNode()->WorldToLocal(target->LocalToWorld(ToPoint(*fromTarget)));
    }
    // How far the box's middle may lie from the widget's. With a widget 1280 wide and a box of 400
    // that is 424 to either side. For a box too large to fit it is 0, which centres the box
    // instead of giving `clamp` reversed limits.
    const Vec2 room = glm::max((GetNode()->GetSize() - box->GetSize()) / 2.0f - kScreenMargin, Vec2(0));
    box->SetLocalPosition(glm::clamp(place, -room, room));
}

}  // namespace selvarn
