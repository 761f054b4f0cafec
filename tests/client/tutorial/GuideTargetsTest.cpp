/*
 * Walks the steps of all tutorial tables and checks that the node each one points at exists in a
 * template and, where a tap on it must end the step, can receive that tap. The fixture loads the
 * tables and panel bundles once, then instantiates templates on demand and keeps the nodes for
 * later steps. A step's path is resolved to a panel first, then to a node that the panel makes
 * while being filled, or else to one of its own descendants. Controllers are not told of these
 * nodes, which is why the filled-in ones need a table here.
 */
#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/core/tools/KTool.h"
#include "client/tables/TplTool.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "engine/bundle/Template.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Node.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

/// What a panel makes only as it is filled. Steps call it by `name`, and in its template it is `node`, or the root.
constexpr struct {
    // `name` is compared with the whole rest of the path after the panel, so it may hold slashes
    // itself, as in "1_0/btnEventType".
    std::string_view panel, name;
    // Where `source` lives, which can differ from the panel's own bundle. It has to be one of
    // kPanelBundles, as no others are loaded.
    eABType bundle;
    const char* source;
    std::string_view node = {};
} kMadeNodes[] = {
    {"AllHeroUICtr", "HeroItem", eABType::RobotAndGamePrefab, "HeroItem"},
    {"DreamlandProgressRewardUICtr", "DreamProgressGetItem0", eABType::GamePrefab, "DreamProgressGetItem"},
    {"GameShiBeiUICtr", "ImgBg", eABType::GamePrefab, "CardItem", "ImgBg"},
    {"GameShiBeiUICtr", "btnAuto", eABType::GamePrefab, "ShiBeiStudyItem", "btnAuto"},
    {"GameShiBeiUICtr", "btnStart", eABType::GamePrefab, "ShiBeiStudyItem", "btnStart"},
    {"GameWeaponUICtr", "goOpen", eABType::GamePrefab, "WeaponItem", "goOpen"},
    {"MapBattlingUICtr", "CardItem_1", eABType::DreamAndGamePrefab, "Card"},
    {"MapBattlingUICtr", "CardItem_3", eABType::DreamAndGamePrefab, "Card"},
    {"MapBattlingUICtr", "btnSkill0", eABType::DreamAndGamePrefab, "SkelAnim", "btnSkill"},
    {"MapCaveUICtr", "findCard/Bottom", eABType::DreamPrefab, "MapSelectItemUICtr", "Bottom"},
    {"MapEventAltarUICtr", "Bottom", eABType::DreamPrefab, "MapSelectItemUICtr", "Bottom"},
    {"MapEventCorpseUICtr", "Bottom", eABType::DreamPrefab, "MapSelectItemUICtr", "Bottom"},
    {"MapSelectUICtr", "1_0/btnEventType", eABType::DreamPrefab, "MapItemUICtr", "btnEventType"},
    {"MapSelectUICtr", "2_1/btnEventType", eABType::DreamPrefab, "MapItemUICtr", "btnEventType"},
    {"MapSelectUICtr", "2_3/btnEventType", eABType::DreamPrefab, "MapItemUICtr", "btnEventType"},
};

// Searched in this order for a panel's template, and the first bundle that has it wins.
constexpr eABType kPanelBundles[] = {eABType::GamePrefab,   eABType::DreamAndGamePrefab, eABType::RobotAndGamePrefab,
                                     eABType::DreamPrefab,  eABType::UnlessLoginPrefab,  eABType::RobotPrefab,
                                     eABType::CommonPrefab, eABType::DrawPrefab};

/// Whether a tap on the target itself is all that ends the step.
bool EndsAtTarget(const TplTutorial& step) {
    constexpr int kPointing = 2, kExplaining = 3, kDragging = 5;
    // An explaining step qualifies only with maskCanClick at 0 and some text to show. Types not
    // named here return false, so their targets need no pointer handler.
    if (step.type == kExplaining) return step.maskCanClick == 0 && !step.content.empty();
    return step.type == kPointing || step.type == kDragging;
}

// Looks at components on the node itself, not on its parents or children. A press, click or drag
// handler is enough.
bool TakesPointer(const Node& node) {
    return std::ranges::any_of(node.ViewComponents(), [](const auto& component) {
        return dynamic_cast<PressHandler*>(component.get()) || dynamic_cast<ClickHandler*>(component.get()) ||
               dynamic_cast<DragHandler*>(component.get());
    });
}

class GuideTargetsTest : public ClientTest {
protected:
    GuideTargetsTest() {
        LoadTables();
        std::vector<std::string> names;
        for (const eABType type : kPanelBundles) names.push_back(KResourceMng::TranAbToStr(type));
        bool loaded = false;
        // Loading runs through callbacks: Init calls back, that starts the bundles, and their
        // callback sets the flag. The lambdas hold references to `names` and `loaded`, so the
        // constructor must not return before the loop below has seen the flag.
        KNormalAssetMng::Instance().Init(
            Unowned([&] { KNormalAssetMng::Instance().LoadAssetBundles(names, {}, Unowned([&] { loaded = true; })); }));
        while (!loaded) StepFrames();
    }

    /// Made once, without its controller being told.
    Ref<Node> Make(eABType bundle, const std::string& name) {
        // A reference into the map, so the assignment below fills the cache. A template that was
        // not found leaves a null entry, which is looked up again next time. Entries with the same
        // bundle and source, such as CardItem_1 and CardItem_3, share one node.
        Ref<Node>& made = nodes[{bundle, name}];
        if (made) return made;
        const Shared<Template> source = KLoad::LoadGo(bundle, name);
        return made = source ? source->Instantiate(KTool::GetUIParent()) : nullptr;
    }

    Ref<Node> FindTarget(const std::string& path) {
        // Only the first slash splits: "MapCaveUICtr/findCard/Bottom" becomes the panel
        // MapCaveUICtr and the name "findCard/Bottom". Without a slash the panel itself is the
        // target.
        const std::size_t slash = path.find('/');
        const std::string panelName = path.substr(0, slash);
        Ref<Node> panel;
        for (const eABType bundle : kPanelBundles) {
            if (!panel) panel = Make(bundle, panelName);
        }
        if (!panel || slash == std::string::npos) return panel;

        const std::string name = path.substr(slash + 1);
        // The table goes first, so an entry here overrides a child of the same name in the panel.
        for (const auto& made : kMadeNodes) {
            if (made.panel != panelName || made.name != name) continue;
            const Ref<Node> root = Make(made.bundle, made.source);
            return root && !made.node.empty() ? root->FindRecursive(made.node) : root;
        }
        return panel->FindRecursive(name);
    }

private:
    std::map<std::pair<eABType, std::string>, Ref<Node>> nodes;
};

TEST_F(GuideTargetsTest, EachStepPointsAtWhatATemplateHasAndAtWhatTakesTheTapThatEndsIt) {
    int tables = 0;
    for (const eTplType table : EnumValues<eTplType>()) {
        if (!TplRowClasses::Has(table)) continue;
        const auto rows = TplTool::Instance().GetTplDatas(table);
        // The type of the first row stands for the whole table, which is how tables of steps are
        // told from the rest.
        if (rows.empty() || !rows.front().As<TplTutorial>()) continue;
        ++tables;
        for (const auto& row : rows) {
            const auto step = row.As<TplTutorial>();
            SCOPED_TRACE(fmt::format("step {} of {}: {}", step->id, EnumName(table), step->path));
            const Ref<Node> target = FindTarget(step->path);
            EXPECT_TRUE(target) << "no template has it";
            // A missing target has already been reported above and must not be dereferenced here.
            // Both checks let the loop go on, so one run lists all the bad steps.
            EXPECT_TRUE(!target || !EndsAtTarget(*step) || TakesPointer(*target)) << "nothing ends the step";
        }
    }
    // Keeps the test from passing when the filter above skips tables by mistake. A new table of
    // steps has to raise this number.
    EXPECT_EQ(tables, 15);
}

}  // namespace
}  // namespace selvarn
