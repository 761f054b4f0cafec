/*
 * Turns short XML texts into node trees and checks placement, components, field values,
 * translation and error messages. Make instantiates a text under a parent or, without one, in the
 * scene, and the tests inspect the tree that comes back. Lantern notes what it sees when it wakes,
 * which shows that fields are filled before Awake runs. GongButton shows that a derived class can
 * take the place of the one its tag brings.
 */
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/render/RawImage.h"
#include "engine/render/pictures/Bitmap.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/HitArea.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

class Lantern : public Component {
public:
    void DeclareFields(Fields& fields) override {
        // The base class declares its own fields too; the names given here are the ones the XML
        // uses.
        Component::DeclareFields(fields);
        fields.Add("glow", glow);
        fields.Add("color", color);
        fields.Add("wick", wick);
    }

    int glow = 0;
    Color color;
    Ref<Lantern> wick;
    // Stays -1 until Awake has run, which puts 0 here if there is no wick.
    int wickGlowAtAwake = -1;

protected:
    void Awake() override { wickGlowAtAwake = wick ? wick->glow : 0; }
};
SELVARN_COMPONENT(Lantern);

class GongButton : public Button {};
SELVARN_COMPONENT(GongButton);

class TemplateTest : public EngineTest {
protected:
    static Ref<Node> Make(std::string_view xml, const Ref<Node>& parent = {}) {
        // A root without a name is called after the last part of this path, and error messages
        // quote the whole of it.
        return Template("Prefabs/Sample", xml).Instantiate(parent);
    }
};

TEST_F(TemplateTest, PlacesNodesWithinTheirParent) {
    const Ref<Node> parent = Make(R"(<node size="400 200"/>)");
    // The parent is centred on the origin and spans -200 to 200 and -100 to 100, with y going up.
    // An inset counts left, bottom, right, top, so 1 2 3 4 gives -199, -98, 197 and 96. With the
    // anchor 0 0 0.5 1 the node spans the left half, -200 to 0, and the size -20 takes 10 off each
    // side. Scale comes before rotation: 40 by 20 becomes 80 by 20, then a quarter turn makes it
    // 20 by 80.
    const std::pair<std::string, Rect> cases[] = {
        {R"()", {{-50, -50}, {50, 50}}},
        {R"(at="10 20" size="40")", {{-10, 0}, {30, 40}}},
        {R"(anchor="top-left" size="40 20")", {{-220, 90}, {-180, 110}}},
        {R"(anchor="top-left" pivot="top-left" at="5 -5" size="40 20")", {{-195, 75}, {-155, 95}}},
        {R"(anchor="fill")", {{-200, -100}, {200, 100}}},
        {R"(anchor="fill" inset="1 2 3 4" pivot="0.2 1")", {{-199, -98}, {197, 96}}},
        {R"(anchor="fill-bottom" pivot="bottom" inset="10" size="0 30")", {{-190, -100}, {190, -70}}},
        {R"(anchor="0 0 0.5 1" size="-20 0")", {{-190, -100}, {-10, 100}}},
        {R"(size="40 20" rotation="90" scale="2 1")", {{-10, -40}, {10, 40}}},
    };
    for (const auto& [attributes, expected] : cases) {
        SCOPED_TRACE(attributes);
        const Rect bounds = Make("<node " + attributes + "/>", parent)->GetWorldBounds();
        EXPECT_THAT(bounds.min, IsNear(expected.min.x, expected.min.y));
        EXPECT_THAT(bounds.max, IsNear(expected.max.x, expected.max.y));
    }
}

TEST_F(TemplateTest, TagsBringTheirComponentsAndGrounds) {
    const Ref<Node> root = Make(R"(<panel tag="top">
        <button name="bare" active="false"/>
        <button name="plain" color="#ff0000" with="Lantern" Lantern.color="#00ff00"/>
        <button name="gong" class="GongButton" sprite="" Button.enabled="false"/>
        <node controller="Lantern"><component class="Lantern" glow="3"/></node>
    </panel>)");
    EXPECT_EQ(root->GetName(), "Sample");
    EXPECT_EQ(Scene::FindByTag("top"), root);
    EXPECT_FALSE(root->Find("bare")->IsActiveSelf());
    // What a button is drawn with depends on its attributes: HitArea for neither, RawImage for a
    // colour, Image for a sprite.
    EXPECT_TRUE(root->Find("bare")->GetComponent<HitArea>());
    EXPECT_EQ(root->Find("plain")->GetComponent<RawImage>()->GetColor(), (Color{1, 0, 0, 1}));
    EXPECT_EQ(root->Find("plain")->GetComponent<Lantern>()->color, (Color{0, 1, 0, 1}));
    EXPECT_TRUE(root->Find("gong")->GetComponent<Image>());
    // The prefix Button also reaches a class derived from it.
    EXPECT_FALSE(root->Find("gong")->GetComponent<GongButton>()->IsEnabled());
    // The controller attribute and the component element name the same class and share one
    // component.
    EXPECT_EQ(root->Find("node")->ViewComponents().size(), 1);
    EXPECT_EQ(root->Find("node")->GetComponent<Lantern>()->glow, 3);
}

TEST_F(TemplateTest, AFieldFindsTheNearestNodeOfThatNameWithItsFieldsSetBeforeAnyoneWakes) {
    const Ref<Node> root = Make(R"(<node>
        <node><node name="a" with="Lantern" wick="wick"/><node name="wick" with="Lantern" glow="1"/></node>
        <node><node name="b" with="Lantern" wick="wick"/><node name="wick" with="Lantern" glow="2"/></node>
    </node>)");
    // Node a comes before its wick in the text; had it woken on creation, this would be 0.
    EXPECT_EQ(root->FindRecursive("a")->GetComponent<Lantern>()->wickGlowAtAwake, 1);
    EXPECT_EQ(root->FindRecursive("b")->GetComponent<Lantern>()->wickGlowAtAwake, 2);
}

TEST_F(TemplateTest, OnlyLabelsAreTranslated) {
    Template::SetTranslator([](const std::string& label) { return "[" + label + "]"; });
    // The line breaks around the text are dropped, while the one written as a character reference
    // stays and CDATA is taken literally.
    EXPECT_EQ(Make("<text>\n  a&#10;<![CDATA[<size=9>b]]>\n</text>")->GetComponent<Text>()->GetText(),
              "[a\n<size=9>b]");
    EXPECT_EQ(Make(R"(<text text="a"/>)")->GetComponent<Text>()->GetText(), "a");
}

TEST_F(TemplateTest, ASpriteGivesItsSizeAndAMissingOneCostsOnlyThePicture) {
    BundleWriter writer("panels");
    writer.Add("textures/0", Bitmap::Filled(40, 20, kWhite).ToPng());
    writer.Add("sprites/seal", "0 0 0 40 20 2 0 0 0 0");
    writer.Add("templates/Panel", R"(<image sprite="seal"><image sprite="gone" size="5"/></image>)");
    const auto bundle = Bundle::FromBytes(writer.Write());

    const auto panel = bundle->Load<Template>("Panel");
    EXPECT_EQ(panel->GetBundle(), bundle);
    const Ref<Node> root = panel->Instantiate();
    // Without a size of its own the node takes the sprite's: 40 by 20 pixels at 2 per unit.
    EXPECT_THAT(root->GetSize(), IsNear(20, 10));
    EXPECT_TRUE(root->GetComponent<Image>()->GetSprite());
    EXPECT_FALSE(root->Find("image")->GetComponent<Image>()->GetSprite());
    EXPECT_TRUE(TestLog::TakeError("template Panel: no loaded bundle has the Sprite gone"));
}

TEST_F(TemplateTest, AMistakeIsNamedWithItsLineAndLeavesNothingBehind) {
    std::string endless;
    for (int i = 0; i < 100'000; ++i) endless += "<node>";
    for (int i = 0; i < 100'000; ++i) endless += "</node>";
    // Among them are nan, which many number parsers accept, and a text nested 100,000 deep, which
    // must end in an error rather than a stack overflow.
    const std::pair<std::string, std::string> cases[] = {
        {"<lamp/>", "there is no tag <lamp>"},
        {"<node at='1 x'/>", "at: \"x\" is not a number"},
        {"<node anchor='1 2 3'/>", "anchor: \"1 2 3\" is not one, two or four numbers"},
        {"<node size='nan'/>", "size:"},
        {"<node controller='Nobody'/>", "there is no component Nobody"},
        {"<text name='t' glow='1'/>", "no component of t has a field glow"},
        {"<node Lantern.glow='1'/>", "Lantern.glow: the node has no Lantern"},
        {"<node with='Lantern' glow='bright'/>", "glow: \"bright\" is not a whole number"},
        {"<node with='Lantern' wick='nowhere'/>", "wick: there is no node nowhere"},
        {"<node at='1></node>", ""},
        {endless, "the nodes are nested more than 64 deep"},
    };
    for (const auto& [child, reason] : cases) {
        const std::string xml = "<node with='Lantern'>\n" + child + "</node>";
        EXPECT_THAT([&] { Make(xml); }, FailsWith("template Prefabs/Sample, line 2: " + reason));
        EXPECT_EQ(Scene::Get().GetRoot().GetChildCount(), 0) << reason;
    }
    EXPECT_THAT([] { Make(""); }, FailsWith("line 1"));
}

}  // namespace
}  // namespace selvarn
