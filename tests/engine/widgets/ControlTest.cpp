/*
 * Tests the controls a player touches: buttons, toggles, sliders and input fields. Each control is
 * built from a short XML template under the canvas, then driven by simulated pointer, keyboard and
 * text input, so events take the same path through Input as in use. Input is queued and handled as
 * frames are stepped, which the helpers do after sending it. Tests then compare the control's
 * value, its child nodes and what its listeners heard.
 */
#include "engine/bundle/Template.h"
#include "engine/input/Input.h"
#include "engine/render/Graphic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "tests/support/WidgetTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

class ControlTest : public WidgetTest {
protected:
    template <class T>
    Ref<T> Make(std::string_view xml) {
        // Yields the component of the template's root node, so the wanted control must be on the
        // outermost element.
        return Template("test", xml).Instantiate(canvas)->GetComponent<T>();
    }

    void Type(std::string text) {
        Input::Get().TypeText(std::move(text));
        StepFrames();
    }
    // Queues all keys before a single frame, so they must be handled in order within it.
    void Keys(std::initializer_list<Key> keys) {
        for (const Key key : keys) Input::Get().PressKey(key);
        StepFrames();
    }
    static Ref<Text> LabelOf(const Ref<InputField>& field) {
        return field->GetNode()->FindRecursive("inputText")->GetComponent<Text>();
    }
};

TEST_F(ControlTest, APressShadesTheTargetAndLeavesItsColourAlone) {
    const auto button = Make<Button>("<button color='#ff0000'/>");
    const auto graphic = button->GetTargetGraphic();
    Press({});
    EXPECT_LT(graphic->GetShade().r, 1);
    EXPECT_EQ(graphic->GetColor(), (Color{1, 0, 0, 1}));

    // Hiding the button ends the press. Without a reset it would come back still shaded.
    button->GetNode()->SetActive(false);
    button->GetNode()->SetActive(true);
    EXPECT_EQ(graphic->GetShade(), kWhite);
}

TEST_F(ControlTest, TheMouseLightsUpWhatItCanUseAndAFingerDoesNot) {
    const auto button = Make<Button>("<button color='#808080' with='HoverLight'/>");
    const auto brightnessAt = [&](Vec2 mouse) {
        Input::Get().Move(Input::kMouse, ToScreen(mouse));
        StepFrames();
        return button->GetTargetGraphic()->GetShade().r;
    };
    // The shade multiplies the colour, so a value above 1 brightens it. The grey button leaves
    // room for that.
    EXPECT_GT(brightnessAt({}), 1);
    EXPECT_EQ(brightnessAt({300, 0}), 1);
    brightnessAt({});
    // The tap takes over from the hovering mouse, and no highlight may stay behind once the finger
    // is lifted.
    Tap({});
    EXPECT_EQ(button->GetTargetGraphic()->GetShade(), kWhite);
    button->SetInteractable(false);
    EXPECT_LT(brightnessAt({}), 1);
}

TEST_F(ControlTest, AToggleReportsClicksAndChangesFromCode) {
    const auto toggle = Make<Toggle>("<toggle><node name='mark'/></toggle>");
    std::vector<bool> heard;
    toggle->onValueChanged.Add(Unowned([&](bool on) { heard.push_back(on); }));

    Tap({});
    EXPECT_TRUE(toggle->GetNode()->Find("mark")->IsActiveSelf());
    // Sets what already holds and is therefore not reported; only the tap and the change to false
    // are heard.
    toggle->SetOn(true);
    toggle->SetOn(false);

    EXPECT_THAT(heard, ElementsAre(true, false));
    EXPECT_FALSE(toggle->GetNode()->Find("mark")->IsActiveSelf());
}

TEST_F(ControlTest, AGroupKeepsExactlyOneToggleOn) {
    const auto group =
        Make<ToggleGroup>("<node with='ToggleGroup'><toggle at='-100 0' on='true'/><toggle at='100 0'/></node>");
    const auto toggles = group->GetNode()->GetComponentsInChildren<Toggle>();

    Tap({100, 0});
    // The second tap hits the toggle that is already on. In a group that must not switch it off,
    // or none would be chosen.
    Tap({100, 0});

    EXPECT_FALSE(toggles[0]->IsOn());
    EXPECT_TRUE(toggles[1]->IsOn());
    EXPECT_EQ(group->GetChosen(), toggles[1]);
}

TEST_F(ControlTest, ASliderFollowsThePointerWithinItsLimits) {
    const auto slider = Make<Slider>(
        "<slider size='200 20' min='10' max='20' whole='true'><node name='fill' anchor='fill'/>"
        "<node name='handle' size='20'/></slider>");
    // The point lies 58 of 200 along the slider: 10 + 0.29 * 10 = 12.9, rounded to 13. Fill and
    // handle show the rounded value, 0.3 of the way, hence a width of 60 and the handle at -100 +
    // 60 = -40.
    Press({-42, 0});
    EXPECT_EQ(slider->GetValue(), 13);
    EXPECT_NEAR(slider->GetNode()->Find("fill")->GetSize().x, 60, 0.01);
    EXPECT_THAT(slider->GetNode()->Find("handle")->GetLocalPosition(), IsNear(-40, 0));

    Slide({400, 200});
    EXPECT_EQ(slider->GetValue(), 20);
}

TEST_F(ControlTest, ASliderWithoutAHandleOnlyShows) {
    const auto bar = Make<Slider>("<slider value='0.25'><node name='fill' anchor='fill'/></slider>");
    Tap({40, 0});
    EXPECT_EQ(bar->GetValue(), 0.25f);
    // NaN passes through ordinary comparisons, so it needs handling of its own; here it ends as 0.
    bar->SetValue(std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ(bar->GetValue(), 0);
}

TEST_F(ControlTest, AnInputFieldEditsByCharacters) {
    const auto field = Make<InputField>("<input size='400 50' limit='6'><text name='placeholder'>名字</text></input>");
    Type("无");
    EXPECT_EQ(field->GetText(), "") << "not yet pressed";

    Tap({});
    Type("沈听a澜");
    // Left puts the caret before the last character, so Backspace removes the "a"; Home and Delete
    // then remove the first character.
    Keys({Key::Left, Key::Backspace, Key::Home, Key::Delete, Key::End});
    EXPECT_EQ(field->GetText(), "听澜");
    EXPECT_FALSE(field->GetPlaceholder()->IsEnabled());

    Input::SetClipboard("一\r\n二三四五");
    Keys({Key::Paste});
    // The line break is dropped from the pasted text. Two characters are there already, so the
    // limit of 6 admits four more and cuts off the fifth.
    EXPECT_EQ(field->GetText(), "听澜一二三四");

    Keys({Key::SelectAll, Key::Cut});
    EXPECT_EQ(Input::GetClipboard(), "听澜一二三四");
    EXPECT_TRUE(field->GetPlaceholder()->IsEnabled());
}

TEST_F(ControlTest, ACompositionShowsButIsNotTheTextUntilItIsCommitted) {
    const auto field = Make<InputField>("<input size='400 50' text='大'/>");
    // A press to the right of the text puts the caret at its end, where the composition then
    // appears.
    Tap({150, 0});
    EXPECT_TRUE(Input::GetTextEntryArea());

    Input::Get().Compose("xia");
    // While a composition is open, Backspace belongs to the input method and must not delete the
    // committed character before it.
    Keys({Key::Backspace});
    EXPECT_EQ(LabelOf(field)->GetText(), "大xia");
    EXPECT_EQ(field->GetText(), "大");

    Type("侠");
    EXPECT_EQ(LabelOf(field)->GetText(), "大侠");
    Tap({0, 300});
    EXPECT_FALSE(field->IsEditing());
    EXPECT_FALSE(Input::GetTextEntryArea());
}

TEST_F(ControlTest, TabPassesOnToAPasswordThatNeitherShowsNorCopies) {
    const auto account = Make<InputField>("<input at='0 200'/>");
    const auto password = Make<InputField>("<input password='true'/>");
    Tap({0, 200});
    // No frame is stepped in between, so the tab and the text that follows arrive together; the
    // text must already go to the second field.
    Input::Get().PressKey(Key::Tab);
    Type("密码1");
    Keys({Key::SelectAll, Key::Copy});

    EXPECT_FALSE(account->IsEditing());
    EXPECT_EQ(password->GetText(), "密码1");
    // One star per character, not per byte: the two Chinese characters take three bytes each in
    // UTF-8.
    EXPECT_EQ(LabelOf(password)->GetText(), "***");
    EXPECT_EQ(Input::GetClipboard(), "");
}

TEST_F(ControlTest, OnlyEnterSubmitsAnInputField) {
    const auto field = Make<InputField>("<input size='400 50'/>");
    std::string submitted;
    // Records the word "editing" if the field were still being edited, so the test also checks
    // that editing ends before the listener runs.
    field->onSubmit.Add(Unowned([&] { submitted += field->IsEditing() ? "editing" : field->GetText(); }));
    Tap({});
    Type("侠");
    // Leaves the field without submitting but keeps what was typed, since Enter later submits the
    // same text.
    Keys({Key::Back});
    EXPECT_EQ(submitted, "");

    Tap({});
    Keys({Key::Enter});
    EXPECT_EQ(submitted, "侠");
}

TEST_F(ControlTest, TheCaretOfALongTextStaysInView) {
    const auto field = Make<InputField>("<input size='200 50'/>");
    const Ref<Node> caret = field->GetNode()->FindRecursive("inputCaret");
    const Rect bounds = field->GetNode()->GetWorldBounds();
    Tap({});
    Type(std::string(60, 'w'));
    EXPECT_TRUE(bounds.Contains(caret->GetWorldPosition()));
    // The text is far wider than the field and must scroll. The caret should sit near the right
    // edge, so that as much as possible of the text before it can be seen.
    EXPECT_GT(caret->GetWorldPosition().x, bounds.At({0.8f, 0}).x);
    Keys({Key::Home});
    EXPECT_TRUE(bounds.Contains(caret->GetWorldPosition()));
}

}  // namespace
}  // namespace selvarn
