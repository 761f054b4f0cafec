/*
 * Packs small figures made of shared parts and checks what comes out. The fixture writes a rig
 * with bones, slots and drawings, and a cap that draws one slot anew. Each test adds a doll that
 * wears such parts and packs it. The tests then read the figure or a portrait drawn from it, or
 * expect an error that names the right file.
 */
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/skeleton/FigureData.h"
#include "tests/tools/packer/PackingTest.h"

namespace selvarn::packer {
namespace {

constexpr char kFigure[] = "figures/heros/doll/doll.json";

class FigureKindTest : public PackingTest {
protected:
    FigureKindTest() {
        // The rig draws body and hat as the same full square, in a colour that a figure can
        // change.
        Write("figures/shared/rig.json", R"({
            "size": [10, 20], "colors": {"coat": "#0000ff"},
            "bones": {"hips": {"at": [1, 2]}, "head": {"parent": "hips"}},
            "slots": {"body": ["hips"], "hat": ["head"]},
            "animations": {"nod": [], "bow": []}
        })");
        Write("figures/shared/rig.svg", R"(<svg fill="{coat}">
            <svg slots="body hat" viewBox="0 0 8 8"><rect width="8" height="8"/></svg></svg>)");
        // The box spans y from -10 to -6, but the rectangle only its upper half, so a test can
        // tell the cap's hat from the rig's.
        Write("figures/shared/cap.svg", R"(<svg>
            <svg slots="hat" viewBox="-3 -10 6 4"><rect x="-3" y="-10" width="6" height="2"/></svg></svg>)");
    }
};

TEST_F(FigureKindTest, AFigureIsWhatItWearsWithItsOwnWordsOnTop) {
    // The doll changes one colour, adds a turn to a bone that keeps the rig's place, and removes
    // an animation with null.
    Write(kFigure, R"({"wear": ["rig", "cap"], "colors": {"coat": "#0000ff80"},
                       "bones": {"hips": {"turn": 5}}, "animations": {"bow": null}})");
    Pack(options);
    const auto doll = Open("heros/doll")->Load<FigureData>("doll");
    EXPECT_THAT(doll->bones[0].at, IsNear(1, 2));
    EXPECT_EQ(doll->bones[0].turn, 5);
    EXPECT_TRUE(doll->FindAnimation("nod"));
    EXPECT_FALSE(doll->FindAnimation("bow"));

    const auto alphaAt = [&](const SlotData& slot, float fractionUp) {
        // The first and last uv serve as opposite corners of the slot, with fractions counted from
        // the lower edge.
        return doll->sheet->GetAlpha(Rect{slot.uvs.front(), slot.uvs.back()}.At({0.5f, fractionUp}));
    };
    ASSERT_EQ(doll->slots.size(), 2u);
    // The rig's drawing takes the doll's colour, whose alpha 0x80 is 128 / 255, about 0.502.
    EXPECT_NEAR(alphaAt(doll->slots[0], 0.5f), 0.5f, 0.01f);
    const SlotData& hat = doll->slots[1];
    EXPECT_THAT(hat.pulls.front().point, IsNear(-3, 6)) << "the cap's lower left corner, with y up";
    // The cap names no colour of the figure, so its filled upper half is opaque.
    EXPECT_EQ(alphaAt(hat, 0.75f), 1);
    EXPECT_EQ(alphaAt(hat, 0.25f), 0);
    // Nothing has changed since the first run, so nothing is made again.
    EXPECT_EQ(Pack(options).made, 0);
}

TEST_F(FigureKindTest, ArtCanDrawOneSlotOfAFigure) {
    Write(kFigure, R"({"wear": ["rig", "cap"], "colors": {"coat": "#0000ff80"}})");
    // Moved by (19, 10), the cap's box covers x from 16 to 22 and y from 0 to 4, filled down to 2.
    // The rig's hat would have begun at (19, 10) and covered (22, 13).
    Write("art/builtin/portrait.svg", R"svg(<svg width="32" height="16">
        <include drawing="doll" slot="body"/>
        <include drawing="doll" slot="beard" transform="translate(8 0)"/>
        <include drawing="doll" slot="hat" transform="translate(19 10)"/></svg>)svg");
    Pack(options);
    const auto portrait = Open("builtin")->Load<Sprite>("portrait");
    const auto alphaAt = [&](float x, float down) {
        // Points are given in the drawing's units with y down: 4 down of 16 is a fraction of 0.75
        // up.
        return portrait->GetTexture()->GetAlpha(portrait->GetCoordinates().At({x / 32, 1 - down / 16}));
    };
    EXPECT_NEAR(alphaAt(4, 4), 0.5f, 0.01f) << "the body, in the figure's own colour";
    EXPECT_EQ(alphaAt(12, 4), 0) << "a slot that it lacks";
    EXPECT_EQ(alphaAt(19, 1), 1) << "the cap";
    EXPECT_EQ(alphaAt(22, 13), 0) << "the rig's hat, which the cap has replaced";
}

TEST_F(FigureKindTest, AMistakeIsBlamedOnTheFileAndLineThatMadeIt) {
    // These two parts are wrong only for a figure that wears them, so they matter just to the last
    // two cases. There the blame falls on the part's file and not on the doll's.
    Write("figures/shared/tail.svg", "<svg>\n<svg slots=\"tail\" viewBox=\"0 0 1 1\"/></svg>");
    Write("figures/shared/limp.json", "{\"animations\": {\"limp\": [\n{\"time\": 0},\n{\"time\": 1, \"leg\": 4}]}}");
    const std::pair<std::string, std::string> cases[] = {
        {"{\n\n\"wear\" []}", "doll.json:3: syntax error"},
        {"{\n\"wear\": [\"wig\"]}", "doll.json:2: there is no wig to wear"},
        {"{\"wear\": [\"rig\"], \"colors\": {\n\"coat\": \"blue\"}}", "doll.json:2: a colour is"},
        {"{\"wear\": [\"rig\"], \"bones\": {\n\"head\": {\n\"at\": 3}}}",
         "doll.json:3: the figure doll, at /bones/head/at"},
        {R"({"wear": ["rig", "tail"]})", "tail.svg:2: the figure has no slot tail"},
        {R"({"wear": ["rig", "limp"]})", "limp.json:3: the figure doll, at /animations/limp/1/leg: no bone"},
    };
    for (const auto& [json, message] : cases) {
        // Each case overwrites the doll, so only one mistake is in force at a time.
        Write(kFigure, json);
        EXPECT_THAT([&] { Pack(options); }, FailsWith(message));
    }
}

}  // namespace
}  // namespace selvarn::packer
