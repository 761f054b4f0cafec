/*
 * Takes stock of the drawn scene once and answers questions from that. The constructor walks the
 * draw order and fills two sets of nodes and the texts that can be read. Find cuts a name into
 * steps and lets Collect search below the nodes of the step before, with IsShown and Matches as
 * its tests, while Describe prints the same tree as lines. FindTouchPoint and ExplainUntouchable
 * are static: they leave the stored sets alone and ask the pointer dispatcher at the moment of the
 * call.
 */
#include "tools/driver/Sight.h"

#include <algorithm>
#include <cmath>

#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"
#include "engine/input/PointerDispatcher.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/text/Text.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"

namespace selvarn {
namespace {

constexpr char kTextMark = '@';
// Compared with the product of both alphas: 0.1 from the draw order times 0.05 of the graphic is
// 0.005, which counts as invisible.
constexpr float kLeastAlpha = 0.01f;

/// One step of a name: "Card[2]" is the second of the nodes that "Card" means.
struct Step {
    std::string_view pattern;
    // Counts from 1. 0 means that no number was given, and Find then keeps all matches.
    int ordinal = 0;
};

// "Panel/Card[2]/@1/2" gives "Panel", "Card" with ordinal 2, and "@1/2". An empty name gives no
// steps, so Find returns nothing. The patterns are views into `name`, whose characters must
// outlive them.
std::vector<Step> SplitSteps(std::string_view name) {
    std::vector<Step> steps;
    while (!name.empty()) {
        // A text may hold slashes, so it is always the last step.
        const std::size_t end = name.front() == kTextMark ? name.size() : std::min(name.find('/'), name.size());
        Step& step = steps.emplace_back(Step{name.substr(0, end)});
        // The 1 skips the slash. After the last step there is none, and the minimum keeps the cut
        // inside the string.
        name.remove_prefix(std::min(end + 1, name.size()));

        const std::size_t bracket = step.pattern.rfind('[');
        if (bracket == std::string_view::npos || !step.pattern.ends_with(']')) continue;
        // For "Card[2]" the bracket is at 4 and the size is 7, so one character from 5 on is
        // parsed: "2".
        const auto ordinal = ParseInt(step.pattern.substr(bracket + 1, step.pattern.size() - bracket - 2));
        // "Card[0]" and "Card[x]" fail this test and stay whole, as plain names.
        if (ordinal && *ordinal > 0) step = {step.pattern.substr(0, bracket), *ordinal};
    }
    return steps;
}

// Every walk goes on to the root or to a node that is already in the set. A known node therefore
// has its ancestors in the set too, and the walk can stop there.
void AddWithAncestors(std::unordered_set<const Node*>& nodes, Ref<Node> node) {
    while (node && nodes.insert(node.Get()).second) node = node->GetParent();
}

// Rectangles that merely share an edge do not overlap.
bool Overlaps(const Rect& a, const Rect& b) {
    return a.min.x < b.max.x && a.max.x > b.min.x && a.min.y < b.max.y && a.max.y > b.min.y;
}

/// The middle first, then a lattice that reaches close to the edges, and to those of the screen for the mask, which is
/// larger. Then the graphics below the node.
std::vector<Vec2> PointsToTry(const Node& node) {
    constexpr float kFractions[] = {0.5f, 0.35f, 0.65f, 0.2f, 0.8f, 0.04f, 0.96f, 0.09f, 0.91f};
    std::vector<Vec2> points;
    for (const float y : kFractions) {
        for (const float x : kFractions) {
            points.push_back(Screen::WorldToScreen(node.LocalToWorld(node.GetRect().At({x, y}))));
        }
    }
    for (const auto& graphic : node.GetComponentsInChildren<Graphic>()) {
        points.push_back(ScreenBounds(*graphic->GetNode()).Center());
    }
    // The order survives, so the first point left is the middle of the node whenever that is on
    // the screen.
    std::erase_if(points, [](Vec2 point) { return !Rect{{}, Screen::Size()}.Contains(point); });
    return points;
}

// The first kind that fits gives the word, so a toggle that also handles clicks is still "toggle".
// The words for disabled and for the sprite are added independently of it, as in " toggle=on
// disabled <name>".
std::string DescribeState(const Node& node) {
    std::string state;
    if (const auto* toggle = node.FindComponent<Toggle>()) {
        state = toggle->IsOn() ? " toggle=on" : " toggle=off";
    } else if (const auto* slider = node.FindComponent<Slider>()) {
        state = " slider=" + FormatFloat(slider->GetValue());
    } else if (const auto* input = node.FindComponent<InputField>()) {
        state = input->IsEditing() ? " input=editing" : " input";
    } else if (node.FindComponent<ScrollView>()) {
        state = " scroll";
    } else if (node.FindComponent<PressHandler>() || node.FindComponent<ClickHandler>()) {
        state = " tap";
    }
    if (const auto* control = node.FindComponent<Control>(); control && !control->IsInteractable())
        state += " disabled";
    if (const auto* image = node.FindComponent<Image>(); image && image->IsEnabled() && image->GetSprite()) {
        state += " <" + image->GetSprite()->GetName() + ">";
    }
    return state;
}

}  // namespace

Sight::Sight() {
    DrawOrder order;
    order.Collect();
    for (const auto& graphic : Scene::FindAll<Graphic>()) {
        // Visible or not, each enabled graphic counts here. IsShown needs this to tell a node
        // whose graphics are out of view from one that has none.
        if (graphic->IsEnabled()) AddWithAncestors(withGraphics, graphic->GetNode());
    }
    for (const DrawOrder::Entry& entry : order.GetEntries()) {
        Node* node = entry.graphic->GetNode();
        Rect view{{}, Screen::Size()};
        if (entry.clip != DrawOrder::kUnclipped) view = view.Intersection(order.GetClips()[entry.clip].bounds);
        const bool opaque = entry.alpha * entry.graphic->GetAlpha() >= kLeastAlpha;
        // An invisible graphic that takes the pointer counts as being in view, so a script can
        // find a bare touch area by name.
        const bool felt = entry.hittable && entry.graphic->IsHitTarget();
        // A determinant of 0 means that the node is squeezed to a line or a point, for example by
        // a scale of 0.
        if (!(opaque || felt) || node->GetLocalToWorld().Determinant() == 0) continue;
        if (view.IsEmpty() || !Overlaps(ScreenBounds(*node), view)) continue;

        AddWithAncestors(withGraphicsInView, node);
        if (auto* text = dynamic_cast<Text*>(entry.graphic); text && opaque && !text->GetText().empty()) {
            // The map keeps its own copy, because strings in the vector may move when it grows and
            // TextOn hands out views.
            textByNode[node] = texts.emplace_back(text->GetPlainText());
        }
    }
}

std::vector<Ref<Node>> Sight::Find(std::string_view name) const {
    std::vector<Ref<Node>> found;
    bool atTop = true;
    for (const Step& step : SplitSteps(name)) {
        const auto parents = std::exchange(found, {});
        // The first step alone starts at the root of the scene. Later steps start at what the
        // previous one found, and once that is empty they find nothing either.
        if (std::exchange(atTop, false)) Collect(Scene::Get().GetRoot(), step.pattern, found);
        for (const Ref<Node>& parent : parents) Collect(*parent, step.pattern, found);

        // A whole text beats those that only contain it.
        if (step.pattern.starts_with(kTextMark)) {
            const auto partial = [&](const Ref<Node>& node) { return TextOn(*node) != step.pattern.substr(1); };
            // With "Buy" and "Buy now" on the screen, "@Buy" keeps the first. If no text is a
            // whole match, the partial ones stay.
            if (!std::ranges::all_of(found, partial)) std::erase_if(found, partial);
        }
        if (step.ordinal > std::ssize(found)) return {};
        if (step.ordinal > 0) found = {found[step.ordinal - 1]};
    }
    return found;
}

bool Sight::IsShown(const Node& node) const {
    // A node whose graphics are all disabled is in neither set, so it passes like an empty group
    // as long as it is active.
    return node.IsActiveInHierarchy() && (withGraphicsInView.contains(&node) || !withGraphics.contains(&node));
}

std::string Sight::Describe(const Ref<Node>& root) const {
    std::string out;
    for (const Ref<Node>& node : root ? std::vector{root} : Scene::Get().GetRoot().GetChildren())
        Describe(*node, 0, out);
    return out;
}

std::optional<Vec2> Sight::FindTouchPoint(const Ref<Node>& node) {
    const Ref<Node> wanted = PointerDispatcher::PressTargetOf(node);
    std::optional<Vec2> onInnerControl;
    for (const Vec2& point : PointsToTry(*node)) {
        const auto hits = PointerDispatcher::NodesAt(point);
        if (hits.empty()) continue;
        const Ref<Node>& top = hits.front();
        const bool onNode = top->IsWithin(*node);
        // Two nodes outside of controls both have a null press target. Equality alone would then
        // accept a point on a stranger, so without a target the hit must lie within the node.
        if (PointerDispatcher::PressTargetOf(top) == wanted && (onNode || wanted)) return point;
        // The hit is below the node but belongs to another control, such as a button on a card. It
        // serves when no point reaches the node's own target.
        if (onNode && !onInnerControl) onInnerControl = point;
    }
    return onInnerControl;
}

std::string Sight::ExplainUntouchable(const Ref<Node>& node) {
    const auto points = PointsToTry(*node);
    if (points.empty()) return node->GetPath() + " is off the screen";
    const auto hits = PointerDispatcher::NodesAt(points.front());
    const Ref<Node> target = PointerDispatcher::PressTargetOf(node);
    const auto own = [&](const Ref<Node>& hit) { return hit->IsWithin(target ? *target : *node); };
    // This also catches an empty list of hits, so `front` below has an element.
    if (std::ranges::none_of(hits, own)) return "nothing of " + node->GetPath() + " takes the pointer";
    return node->GetPath() + " is covered by " + hits.front()->GetPath();
}

void Sight::Collect(const Node& parent, std::string_view step, std::vector<Ref<Node>>& found) const {
    for (const auto& child : parent.ViewChildren()) {
        // A hidden node is skipped with everything below it.
        if (!IsShown(*child)) continue;
        // Parents from the previous step may be nested, and the inner one's children are then
        // reached twice. The search still goes on below a known node.
        const bool known = Contains(found, child.get());
        if (!known && Matches(*child, step)) found.emplace_back(child.get());
        Collect(*child, step, found);
    }
}

bool Sight::Matches(const Node& node, std::string_view step) const {
    if (!step.starts_with(kTextMark)) return node.GetName() == step;
    // Names must match whole, but texts need only contain the words. A node without a readable
    // text never matches.
    return !TextOn(node).empty() && Contains(TextOn(node), step.substr(1));
}

std::string_view Sight::TextOn(const Node& node) const {
    const auto found = textByNode.find(&node);
    return found == textByNode.end() ? std::string_view() : found->second;
}

void Sight::Describe(const Node& node, int depth, std::string& out) const {
    // Ancestors of a node in this set are in it as well, so stopping here loses no visible
    // descendant.
    if (!withGraphicsInView.contains(&node)) return;
    // As in a picture: from the upper left corner.
    const Rect bounds = ScreenBounds(node);
    // Screen points count upwards, so the top is turned round: on a screen 1080 high, a node that
    // reaches up to 1000 is printed at 80. Each level indents by two blanks.
    out += fmt::format("{:{}}{} {},{} {}x{}{}", "", depth * 2, node.GetName(), std::lround(bounds.min.x),
                       std::lround(Screen::Size().y - bounds.max.y), std::lround(bounds.Size().x),
                       std::lround(bounds.Size().y), DescribeState(node));
    if (!TextOn(node).empty()) {
        // Line breaks are written out as \n to keep each node on one line.
        out += fmt::format(" \"{}\"", ReplaceAll(ReplaceAll(TextOn(node), "\r", ""), "\n", "\\n"));
        if (!node.FindComponent<Text>()->Fits()) out += " overflows";
    }
    out += '\n';
    for (const auto& child : node.ViewChildren()) Describe(*child, depth + 1, out);
}

Rect ScreenBounds(const Node& node) { return Screen::GetWorldToScreen().Bounds(node.GetWorldBounds()); }

bool IsOnTop(std::string_view panel) {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    return top && top->Same(panel);
}

}  // namespace selvarn
