/*
 * Checks the life of nodes and components, the search through the tree, placement, and cloning.
 * Probe appends a letter to a shared text in each hook, so a test can compare the exact order of
 * calls across several components. Tests change the tree, step frames and then take the text,
 * which empties it for the next check. The fixture supplies a parent with one child, both without
 * components.
 */
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

/// Writes a letter for each hook into the text that all probes share.
struct Probe : Component {
    static inline std::string hooks;

    void Awake() override { hooks += 'a'; }
    void OnEnable() override { hooks += 'e'; }
    void Start() override { hooks += 's'; }
    void Update() override {
        hooks += 'u';
        onUpdate();
    }
    void OnDisable() override { hooks += 'd'; }
    void OnDestroy() override {
        hooks += 'x';
        onDestroy();
    }
    // Declared fields are what a clone receives, so `count` and `partners` are both listed here.
    void DeclareFields(Fields& fields) override {
        Component::DeclareFields(fields);
        fields.Add("count", count);
        fields.Add("partners", partners);
    }

    Action<> onUpdate;
    Action<> onDestroy;
    int count = 0;
    std::vector<Ref<Node>> partners;
};

class NodeTest : public EngineTest {
protected:
    // The text is static and outlives each test, so letters from an earlier one must go first.
    NodeTest() { Probe::hooks.clear(); }
    static std::string TakeHooks() { return std::exchange(Probe::hooks, ""); }

    // Must stay above `child`, whose initializer uses it.
    Ref<Node> parent = Node::Create("parent");
    Ref<Node> child = Node::Create("child", parent);
};

TEST_F(NodeTest, HooksFollowTheActiveFlagsAndStartRunsOnce) {
    parent->SetActive(false);
    const auto probe = child->AddComponent<Probe>();
    StepFrames();
    // Awake runs even under an inactive parent; the other hooks wait until the node is active.
    EXPECT_EQ(TakeHooks(), "a");

    parent->SetActive(true);
    StepFrames(2);
    EXPECT_EQ(TakeHooks(), "esuu");

    probe->SetEnabled(false);
    probe->SetEnabled(true);
    StepFrames();
    EXPECT_EQ(TakeHooks(), "deu");

    parent->Destroy();
    // Destroy() is deferred: the probe still exists here and gets one more update before it is
    // disabled and destroyed.
    EXPECT_TRUE(probe);
    StepFrames();
    EXPECT_EQ(TakeHooks(), "udx");
    EXPECT_FALSE(probe || child || parent);
}

TEST_F(NodeTest, AHookMayDestroyItsOwnTreeAtOnce) {
    const auto probe = child->AddComponent<Probe>();
    probe->onUpdate = {probe, [this] { child->DestroyImmediate(); }};
    probe->onDestroy = {probe, [this] { parent->DestroyImmediate(); }};
    parent->AddComponent<Probe>();
    TakeHooks();

    StepFrames(2);
    // Both start, then the child's probe, added first, updates and destroys its node. Its last
    // hook destroys the parent in the middle of that, so the parent's probe is disabled and
    // destroyed without an update.
    EXPECT_EQ(TakeHooks(), "ssudxdx");
    EXPECT_FALSE(child || parent);
    EXPECT_THAT([&] { Node::Create("orphan", parent); }, FailsWith("destroyed Node"));
}

TEST_F(NodeTest, AFailingHookIsLoggedAndTheFrameGoesOn) {
    parent->AddComponent<Probe>()->onUpdate = [] { throw Error("broken update"); };
    child->AddComponent<Probe>();
    StepFrames();
    EXPECT_TRUE(TestLog::TakeError("broken update"));
    // The failing probe writes its letter before it throws, and the child's update still follows.
    EXPECT_EQ(TakeHooks(), "aeaessuu");
}

TEST_F(NodeTest, SearchPrefersTheNodeItselfThenDirectChildrenAndSeesHiddenOnes) {
    const auto deep = Node::Create("x", Node::Create("b", child));
    const auto near = Node::Create("x", child);
    child->SetActive(false);
    near->SetTag("marked");

    EXPECT_EQ(parent->FindRecursive("parent"), parent);
    // The deeper match belongs to a branch that was created first, yet the nearer one wins.
    EXPECT_EQ(parent->FindRecursive("x"), near);
    EXPECT_EQ(parent->FindRecursive("b/x"), deep);
    // Find() does not descend by itself, and "x" is a grandchild.
    EXPECT_FALSE(parent->Find("x"));
    EXPECT_EQ(Scene::FindByTag("marked"), near);
    EXPECT_FALSE(Scene::FindByName("x", Search::ActiveOnly));
    EXPECT_THAT([&] { parent->SetParent(deep); }, FailsWith("lies within it"));
}

TEST_F(NodeTest, AnchorsFollowTheParentsRectangle) {
    child->SetAnchors({0, 1}, {1, 1});
    child->SetPivot({0, 1});
    child->SetSizeDelta({-20, 30});
    child->SetAnchoredPosition({10, -5});
    // The parent is 100 x 100 around the origin, so its upper left corner is at (-50, 50), and
    // adding (10, -5) gives (-40, 45).
    EXPECT_THAT(child->GetWorldPosition(), IsNear(-40, 45));

    parent->SetSize({400, 200});
    // The width follows the parent, 400 - 20 = 380, while the height stays 30. The lower edge is
    // at 100 - 5 - 30 = 65.
    EXPECT_THAT(child->GetSize(), IsNear(380, 30));
    EXPECT_THAT(child->GetWorldBounds().min, IsNear(-190, 65));
}

TEST_F(NodeTest, KeepsItsWorldPlacementUnderATurnedAndMirroredParent) {
    const auto other = Node::Create("other");
    other->SetLocalPosition({7, -3});
    other->SetLocalRotation(30);
    other->SetLocalScale({-2, 2});
    child->SetLocalPosition({10, 0});
    // A quarter turn around the origin takes (10, 0) to (0, 10) and turns the child too, so its
    // local (1, 2) lies at (-2, 1) from there.
    child->RotateAround({}, 90);

    child->SetParent(other, Keep::World);
    EXPECT_THAT(child->GetWorldPosition(), IsNear(0, 10));
    EXPECT_THAT(child->LocalToWorld({1, 2}), IsNear(-2, 11));
    // 750 pixels show 125 units, so 10 units are 60 pixels above the middle of the screen.
    EXPECT_THAT(Screen::WorldToScreen(child->GetWorldPosition()), IsNear(667, 375 + 10 * 750 / 125));
}

TEST_F(NodeTest, ACloneHasTheFieldsAndPointsAtItsOwnNodes) {
    const auto outsider = Node::Create("outsider");
    const auto probe = parent->AddComponent<Probe>();
    probe->count = 3;
    probe->partners = {child, outsider};
    child->SetActive(false);

    const auto copy = parent->Clone(outsider);
    const auto copied = copy->GetComponent<Probe>();
    EXPECT_EQ(copied->count, 3);
    // A reference into the cloned tree is moved to the matching copy; one to a node outside keeps
    // its target, even though that node is also the copy's parent.
    EXPECT_THAT(copied->partners, testing::ElementsAre(copy->Find("child"), outsider));
    EXPECT_FALSE(copy->Find("child")->IsActiveSelf());
    // One pair is from the original and one from the copy; no frame has run, so neither has
    // started.
    EXPECT_EQ(TakeHooks(), "aeae");
}

TEST_F(NodeTest, AChildThatALastHookMovesOutLivesOn) {
    const Ref<Probe> saved = child->AddComponent<Probe>();
    // Runs while the parent is being destroyed, so the child has to leave the tree before its own
    // turn comes.
    parent->AddComponent<Probe>()->onDestroy = {child, [this] { child->SetParent(nullptr); }};

    parent->DestroyImmediate();

    ASSERT_TRUE(saved);
    EXPECT_TRUE(saved->IsActiveAndEnabled());
}

TEST_F(NodeTest, CloningIntoADestroyedParentLeavesNoCopyBehind) {
    child->DestroyImmediate();

    EXPECT_THAT([&] { parent->Clone(child); }, FailsWith("destroyed"));
    // The one child is `parent`; a copy left behind at the root would make it two.
    EXPECT_EQ(Scene::Get().GetRoot().GetChildCount(), 1);
}

}  // namespace
}  // namespace selvarn
