/*
 * Runs the whole packer on small content folders and inspects the bundles it writes. The fixture
 * lays down the bundle list, one term for translation and one named colour. A test then adds its
 * own art, templates, tables or scripts, packs them, and opens the result as the engine would.
 * Others check the errors for wrong content, what a repeated run makes and writes, and a published
 * patch. The arithmetic in drawings is tested on its own, without packing.
 */
#include "engine/bundle/Assets.h"
#include "engine/bundle/BundleManifest.h"
#include "engine/bundle/Template.h"
#include "engine/bundle/TextAsset.h"
#include "engine/json/Json.h"
#include "engine/platform/Crypto.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "tests/tools/packer/PackingTest.h"
#include "tools/packer/art/Parameters.h"

namespace selvarn::packer {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

// It needs the colour red, which the fixture's library defines.
constexpr char kSquare[] = R"(<svg width="8" height="8"><rect width="8" height="8" fill="$red"/></svg>)";

class PackerTest : public PackingTest {
protected:
    PackerTest() {
        Write("translations.xml", R"(<translations><terms><row from="充值" to="儲值"/></terms></translations>)");
        // The sets decide what a template may use: Game sees Common but not Draw. The TW folder
        // names Tpl as the source of its traditional tables.
        Write("bundles.xml", R"(<bundles>
            <set name="Common"><bundle folder="Common" name="common/all"/></set>
            <set name="Game" sees="Common">
              <bundle folder="Art" name="game/art"/><bundle folder="Panels" name="game/panels"/>
              <bundle folder="Tpl" name="game/tpl"/><bundle folder="TW" name="game/tw" traditional="Tpl"/>
            </set>
            <set name="Draw" sees="Common"><bundle folder="Draw" name="draw"/></set>
        </bundles>)");
        Write("templates/shared/colors.xml", R"(<library><color name="red" value="#ff0000"/></library>)");
    }

    /// At a fraction of the sprite from its lower left corner.
    static Color PixelOf(const Shared<Sprite>& sprite, Vec2 fraction) {
        // The fraction is mapped into the sprite's part of the texture and then to pixels, so a
        // check need not know where the sprite lies or how large it was drawn. A fraction of 1
        // would fall on the pixel past its edge.
        const Vec2 pixel = sprite->GetCoordinates().At(fraction) * sprite->GetTexture()->GetSize();
        return sprite->GetTexture()->Decode().GetPixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    }
};

TEST_F(PackerTest, SheetsDrawTheirRowsInNaturalOrder) {
    // The tile uses this shape by its id alone, without including the file.
    Write("art/shared/defs.svg", R"x(<svg><defs><rect id="half" width="4" height="8"/></defs></svg>)x");
    // The parameters have defaults: blue, and an empty mark, which leaves out the white half.
    Write("art/shared/tile.svg", R"x(<svg width="8" height="8" border="1 2"><params color="#0000ff" n="0" mark=""/>
        <linearGradient id="paint"><stop stop-color="{color}"/></linearGradient>
        <rect width="8" height="8" fill="url(#paint)"/><use if="{mark}" href="#half" fill="#fff"/></svg>)x");
    // Green holds for the sheet's rows, but the last row sets its own red. Counting from 8 to 12
    // by 2 gives f8, f10 and f12.
    Write("art/Art/tiles.xml", R"(<sheet drawing="tile" color="#00ff00">
        <frames name="f{n}" from="8" to="12" step="2"/><sprite name="marked" color="$red" mark="yes"/></sheet>)");
    // Both copies define a gradient with the same id, and each must keep its own colour: blue on
    // the left, red on the right.
    Write("art/Art/two.svg", R"x(<svg width="16" height="8" scale="1">
        <include drawing="tile"/><include drawing="tile" color="$red" transform="translate(8)"/></svg>)x");
    Write("art/Art/wide.svg", R"(<svg width="3000" height="4"/>)");
    Pack(options);

    const auto art = Open("game/art");
    // A plain comparison of text would put f10 and f12 before f8.
    EXPECT_THAT(art->GetAssetNames(typeid(Sprite)), ElementsAre("f8", "f10", "f12", "marked", "two", "wide"));
    const auto marked = art->Load<Sprite>("marked");
    EXPECT_THAT(marked->GetSize(), IsNear(8, 8));
    EXPECT_EQ(marked->GetBorder(), (Border{1, 2, 1, 2}));
    // The white shape covers only the left half, so the red shows at 0.99.
    EXPECT_EQ(PixelOf(marked, {0.25f, 0.5f}), kWhite);
    EXPECT_EQ(PixelOf(marked, {0.99f, 0.5f}), (Color{1, 0, 0, 1}));
    EXPECT_EQ(PixelOf(art->Load<Sprite>("f10"), {0.25f, 0.5f}), (Color{0, 1, 0, 1}));
    EXPECT_EQ(PixelOf(art->Load<Sprite>("two"), {0.25f, 0.5f}), (Color{0, 0, 1, 1}));
    EXPECT_EQ(PixelOf(art->Load<Sprite>("two"), {0.75f, 0.5f}), (Color{1, 0, 0, 1}));
    // The texture is exactly as large as the picture, so nothing else shares it.
    EXPECT_THAT(art->Load<Sprite>("wide")->GetTexture()->GetSize(), IsNear(3000, 4));
}

TEST_F(PackerTest, APictureHasAVariantForTWOnlyIfItsCharactersDiffer) {
    Write("art/shared/seal.svg",
          R"(<svg width="40" height="40"><params glyph=""/><text y="34" font-size="34">{glyph}</text></svg>)");
    // The first character is written alike in simplified and traditional Chinese; the second is
    // not.
    Write("art/Art/seals.xml",
          R"(<sheet drawing="seal"><sprite name="both" glyph="山"/><sprite name="hero" glyph="侠"/></sheet>)");
    Pack(options);

    const auto textureOf = [this](const char* sprite) {
        // The bundle is asked again on each call, so the same lambda serves before and after the
        // variant is set.
        return Open("game/art")->Load<Sprite>(sprite)->GetTexture()->GetName();
    };
    const std::string both = textureOf("both");
    const std::string hero = textureOf("hero");
    Assets::SetVariant("TW");
    EXPECT_EQ(textureOf("both"), both);
    EXPECT_NE(textureOf("hero"), hero);
    // The variant adds no names of its own: a sprite is asked for by the same name in either.
    EXPECT_THAT(Open("game/art")->GetAssetNames(typeid(Sprite)), ElementsAre("both", "hero"));
}

TEST(ParametersTest, FillsInValuesAndArithmetic) {
    const Parameters parameters{{"n", "07"}, {"t", "0.5"}, {"glyph", "剑"}};
    // A lone name keeps its text, 07, while arithmetic takes it as 7. With t at 0.5 the third is 2
    // + 3 * 0.5, and 7 % 4 is 3.
    EXPECT_EQ(FillIn("{glyph}_{n} {n+1} {2 + 3 * -(t - 1)} {n % 4}", parameters), "剑_07 8 3.5 3");
    // Angles are in degrees. The sine of -180 comes out of floating point as a tiny number and
    // must still print as a plain 0.
    EXPECT_EQ(FillIn("{sin(-360 * t)} {cos(60)} {max(t, min(3, floor(2.9)))}", parameters), "0 0.5 2");
    // In order: an unknown name, text in arithmetic, a missing operand, a missing operator, an
    // open bracket, a division by zero, an unknown function, an open brace and an empty one.
    for (const char* wrong : {"{size}", "{glyph * 2}", "{1 +}", "{1 2}", "{(1}", "{1 / 0}", "{tan(1)}", "{n", "{}"}) {
        EXPECT_THROW(FillIn(wrong, parameters), Error) << wrong;
    }
}

TEST_F(PackerTest, StylesPiecesAndOverridesAreLaidOverEachOther) {
    // The style seal builds on small, so it brings along the scale and the rim, but its own size
    // replaces 10 with 20.
    Write("templates/shared/styles.xml", R"(<library>
        <style name="small" size="10" scale="2"><node name="rim" at="1 1" size="3"/></style>
        <style name="seal" style="small" size="20"><defaults for="text" color="$red/50" size="7"/></style>
        <style name="tall" size="20 90"/></library>)");
    Write("templates/shared/card.xml",
          R"(<node at="5 5" size="30"><node name="bar"><text name="label">old</text></node></node>)");
    // Later layers win: the size goes from 10 to 20 to 20 by 90 as the styles are applied, and the
    // node's own scale of 3 beats the 2 from small.
    Write("templates/Panels/Panel.xml", R"(<panel>
        <node name="a" style="seal tall" scale="3"><text size="8">hi</text><node name="rim" at="2 2"/></node>
        <include piece="card" at="6 6"><set node="label">new</set><node name="extra"/></include></panel>)");
    Pack(options);

    const Ref<Node> panel = Open("game/panels")->Load<Template>("Panel")->Instantiate();
    const Ref<Node> a = panel->Find("a");
    EXPECT_THAT(a->GetSize(), IsNear(20, 90));
    EXPECT_THAT(a->GetLocalScale(), IsNear(3, 3));
    // The rim in the panel is merged with the style's rim of the same name, or there would be
    // three children. The style's child comes first, although the panel writes the text before it.
    ASSERT_EQ(a->GetChildCount(), 2);
    EXPECT_THAT(a->GetChild(0)->GetAnchoredPosition(), IsNear(2, 2));
    // The panel moves the rim but gives no size, so the style's 3 remains.
    EXPECT_THAT(a->GetChild(0)->GetSize(), IsNear(3, 3));
    // The text's own size beats the default of 7, while the colour still comes from the defaults;
    // 50 percent is alpha 0x80.
    EXPECT_THAT(a->GetChild(1)->GetSize(), IsNear(8, 8));
    EXPECT_EQ(a->GetChild(1)->GetComponent<Text>()->GetColor(), Color::Parse("#ff000080"));

    // The included node is found under the name of its piece.
    const Ref<Node> card = panel->Find("card");
    // The include's own place replaces the piece's (5, 5), while the size it doesn't mention
    // stays.
    EXPECT_THAT(card->GetAnchoredPosition(), IsNear(6, 6));
    EXPECT_THAT(card->GetSize(), IsNear(30, 30));
    EXPECT_EQ(card->Find("bar/label")->GetComponent<Text>()->GetText(), "new");
    EXPECT_TRUE(card->Find("extra"));
}

TEST_F(PackerTest, TheManifestListsTheBundlesThatTemplatesUse) {
    Write("art/Common/dot.svg", kSquare);
    Write("art/Art/dot.svg", kSquare);
    Write("art/builtin/logo.svg", kSquare);
    // Two bundles that the panel may use have a dot, so the name must say which. The logo comes
    // from builtin.
    Write("templates/Panels/Panel.xml",
          R"(<image sprite="common/all:dot" controller="OfTheGame" itsField="1"><image sprite="logo"/></image>)");
    Pack(options);
    const auto manifest = Open("Linux")->Load<BundleManifest>("AssetBundleManifest");
    // The use of builtin is not listed as a dependency.
    EXPECT_THAT(manifest->GetDependencies("game/panels"), ElementsAre("common/all"));
    EXPECT_THAT(manifest->GetDependencies("game/art"), ElementsAre());
}

TEST_F(PackerTest, TablesAreAlsoPackedInTraditionalChineseUnlessWrittenByHand) {
    // Converting character by character would leave the word in the tips as it is; only the
    // fixture's term changes it.
    Write("tables/Tpl/tpl_item.json", R"([{"id": 1, "名": "金叶", "tips": ["充值"], "rate": 0.1}])");
    Write("tables/Tpl/tpl_story.json", R"([{"text": "剑"}])");
    Write("tables/TW/tpl_story.json", R"([{"text": "刀"}])");
    Pack(options);
    // The numbers come through unchanged, and the converted table is written without spaces.
    EXPECT_EQ(Open("game/tw")->Load<TextAsset>("tpl_item")->GetText(),
              R"([{"id":1,"名":"金葉","tips":["儲值"],"rate":0.1}])");
    // The table written by hand keeps even its space after the colon, so it was copied and not
    // converted.
    EXPECT_EQ(Open("game/tw")->Load<TextAsset>("tpl_story")->GetText(), R"([{"text": "刀"}])");
}

TEST_F(PackerTest, AMistakeStopsItWithFileLineAndReasonBeforeAnythingIsWritten) {
    // The star is in a set that Game does not see, and the dot is in two bundles that it does. The
    // cases on sprite names below rest on this.
    Write("art/Draw/star.svg", kSquare);
    Write("art/Common/dot.svg", kSquare);
    Write("art/Art/dot.svg", kSquare);
    Write("art/shared/tile.svg", R"(<svg width="8" height="8"><params color=""/></svg>)");
    // The loop closes on the third line of this file, and that is the place the error must name,
    // not the template that uses the style.
    Write("templates/shared/styles.xml", "<library><style name='loop'>\n\n<node style='loop'/></style></library>");
    const std::tuple<std::string, std::string, std::string> cases[] = {
        {"templates/Panels/P.xml", "<node>\n<node></nod></node>", "P.xml:2: "},
        {"templates/Panels/P.xml", "<node>\n<lamp/></node>", "P.xml:2: there is no tag <lamp>"},
        {"templates/Panels/P.xml", "<node>a&#10;b<text/>\n\n<text colour='1'/></node>",
         "P.xml:1: no component of P has a field text"},
        {"templates/Panels/P.xml", "<node><text>a&#10;b</text>\n\n<text colour='1'/></node>",
         "P.xml:3: no component of text has a field colour"},
        {"templates/Panels/P.xml", "<node>\n<box color='$mauve'/></node>", "P.xml:2: there is no colour $mauve"},
        {"templates/Panels/P.xml", "<node style='odd'/>", "P.xml:1: there is no style odd"},
        {"templates/Panels/P.xml", "<node style='loop'/>", "styles.xml:3: the style loop contains itself"},
        {"templates/Panels/P.xml", "<node>\n<include piece='P'/></node>", "P.xml:2: the piece P contains itself"},
        {"templates/Panels/P.xml", "<node>\n<set node='x'/></node>", "P.xml:2: there is no node x"},
        {"templates/Panels/P.xml", "<image sprite='moon'/>", "P.xml:1: there is no Sprite named moon"},
        {"templates/Panels/P.xml", "<image sprite='star'/>", "is in draw, which is not always loaded with game/panels"},
        {"templates/Panels/P.xml", "<image sprite='dot'/>", "is in common/all and game/art; say which"},
        {"templates/Nowhere/P.xml", "<node/>", "P.xml: \"Nowhere\" is not a folder of bundles.xml"},
        {"art/Art/a.svg", "<svg width='8'/>", "a.svg:1: <svg> needs the attribute height"},
        {"art/Art/a.svg", "<svg width='8' height='8' border='5'/>", "a.svg:1: the border is wider"},
        {"art/Art/a.svg", "<svg width='8' height='8'>\n<g filter='url(#x)'/></svg>", "a.svg:2: nothing defines #x"},
        {"art/Art/a.svg", "<svg width='8' height='8'>\n<include drawing='a'/></svg>",
         "a.svg:2: the drawing a includes itself"},
        {"art/Art/a.svg", "<svg width='8' height='8' odd:x='1'/>", "a.svg:1: the SVG cannot be drawn"},
        {"art/Art/s.xml", "<sheet drawing='tile'>\n<sprite name='a' colour='1'/></sheet>",
         "s.xml:2: the drawing tile has no parameter colour"},
        {"art/Art/s.xml", "<sheet drawing='tile'>\n<sprite name='dot'/></sheet>",
         "s.xml:2: game/art already has a Sprite named dot"},
        {"tables/Tpl/tpl_a.json", "[\n{\"id\": }]", "tpl_a.json: not valid JSON at line 2"},
        {"tables/Tpl/tpl_a.json", "[{}, 3]", "expected an object"},
    };
    for (const auto& [file, text, message] : cases) {
        Write(file, text);
        EXPECT_THAT([&] { Pack(options); }, FailsWith(message));
        // The file goes away again, or its mistake could hide that of the next case.
        fs::remove(folder / "content" / file);
    }
    // None of the failed runs above may have left a package behind.
    EXPECT_FALSE(fs::exists(options.packageFolder));
}

TEST_F(PackerTest, OnlyWhatChangedIsMadeAndWrittenAndAFreshBuildGivesTheSameBytes) {
    // Two drawings share a bundle and the third is in another, so a change to one shows what else
    // is made or written.
    Write("art/Art/a.svg", kSquare);
    Write("art/Art/b.svg", R"(<svg width="4" height="4"/>)");
    Write("art/Draw/c.svg", R"(<svg width="5" height="5"/>)");
    Pack(options);
    const PackReport again = Pack(options);
    EXPECT_EQ(again.made + again.written, 0);

    Write("art/Art/b.svg", R"(<svg width="6" height="6"/>)");
    const PackReport changed = Pack(options);
    // Only the changed drawing is made; its neighbour in the bundle comes from the cache.
    EXPECT_EQ(changed.made, 1);
    EXPECT_EQ(changed.written, 2) << "the bundle and the file list";

    // With an empty cache everything is made anew. Nothing is written only because the bytes equal
    // those already in the package folder.
    options.cacheFolder = folder / "other cache";
    EXPECT_EQ(Pack(options).written, 0);
}

TEST_F(PackerTest, APatchIsPublishedSignedUnderAHigherVersion) {
    Write("scripts/Common/ui/login.lua", "old");
    Pack(options);
    // The first run has created the key file, which only its owner may use.
    EXPECT_EQ(fs::status(options.keyFile).permissions() & (fs::perms::group_all | fs::perms::others_all),
              fs::perms::none);
    const std::string shippedKey = ReadFile(options.publicKeyFile);

    // The same path as in the content folder, so the patch replaces that script.
    WriteFile(folder / "patch/scripts/Common/ui/login.lua", "new");
    PackOptions patch = options;
    // The patch folder comes after the content folder, and the later one wins.
    patch.contentFolders.push_back(folder / "patch");
    // Without a package folder the shipped bundles stay as they were, for the comparison below.
    patch.packageFolder.clear();
    patch.publishFolder = folder / "server";
    patch.smallVersion = 6;
    Pack(patch);

    const fs::path served = folder / "server/AssetBundles/Linux";
    EXPECT_EQ(ReadFile(served / "versionInfo.txt"), R"({"BigVersion":2,"SmallVersion":6,"realUrl":"http://host/"})");
    EXPECT_FALSE(fs::exists(served / "builtin"));
    std::vector<std::string> different;
    const Json list = Json::Parse(ReadFile(served / "fileInfo.txt"));
    for (const Json& file : list["info"].GetElements()) {
        const auto name = file.Get<std::string>("FileName");
        // Sum and length must describe the very bytes that are served.
        EXPECT_EQ(file.Get<std::string>("Md5"), Md5Hex(ReadFile(served / name)));
        EXPECT_EQ(file.Get<int>("Length"), fs::file_size(served / name));
        // A bundle that the patch doesn't touch must be the same byte for byte as the shipped one.
        if (ReadFile(served / name) != ReadFile(options.packageFolder / name)) different.push_back(name);
    }
    EXPECT_THAT(different, ElementsAre("common/all"));
    const auto bundle = Bundle::Open(served / "common/all");
    EXPECT_EQ(bundle->Load<TextAsset>("ui/login.lua")->GetText(), "new");
    // The patch has to pass with the public key from the first run, so both runs must sign with
    // the same key.
    EXPECT_TRUE(bundle->Verify(shippedKey));
}

}  // namespace
}  // namespace selvarn::packer
