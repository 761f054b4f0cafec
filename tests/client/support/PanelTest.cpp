/*
 * Gives panel tests a loaded scene, ways to look up what is on the screen, and a finger. The
 * constructor prepares the loading screen, the scene's bundles and the sounds, stepping frames
 * until each has loaded. Lookups walk the node tree or the list of texts and take the last match,
 * and the named taps turn such a match into a point. All taps end in `TapWorld`, which presses and
 * releases there and then lets the client react.
 */
#include "tests/client/support/PanelTest.h"

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Strings.h"
#include "engine/input/Input.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

Ref<Node> FindLast(const Node& parent, const std::string& pathEnd) {
    Ref<Node> last;
    for (const auto& child : parent.ViewChildren()) {
        // An inactive node hides its whole subtree, so the search does not go below it.
        if (!child->IsActiveSelf()) continue;
        // The slash in front makes names match whole: "/TexOne" fits "BtnOne/TexOne" but not
        // "BtnOne/MyTexOne". A match further down or in a later sibling replaces this one.
        if (("/" + child->GetPath()).ends_with(pathEnd)) last = child.get();
        if (Ref<Node> below = FindLast(*child, pathEnd)) last = below;
    }
    return last;
}

Ref<Node> Required(Ref<Node> node, std::string_view name) {
    // Reports the name that was looked for, where using the empty reference would not tell which
    // lookup failed.
    if (!node) throw Error("no visible node is called {}", name);
    return node;
}

}  // namespace

PanelTest::PanelTest(eSceneType scene, const EngineOptions& options) : ClientTest(options) {
    // Has to come before `LoadScene`, which hides the loading screen at its end.
    LoadingMng::Instance().Init();
    // The Draw scene is only ever entered from Game, and lives on bundles that Game leaves loaded.
    if (scene == eSceneType::Draw) LoadScene(eSceneType::Game);
    LoadScene(scene);

    bool loaded = false;
    KAudioSingleton::Instance().Init();
    KAudioSingleton::Instance().LoadAudio(nullptr, Unowned([&] { loaded = true; }));
    while (!loaded) StepFrames();
}

void PanelTest::LoadScene(eSceneType scene) {
    bool loaded = false;
    // The scene's bundles are requested from inside the callback, once the asset manager is ready.
    // Both callbacks refer to `loaded`, which the loop below keeps alive until the inner one has
    // run.
    KNormalAssetMng::Instance().Init(
        Unowned([&] { KResourceMng::Instance().LoadScenesRes(scene, Unowned([&] { loaded = true; }), 1); }));
    while (!loaded) StepFrames();
    LoadingMng::Instance().HideLoading();
    KUISingleton::Instance().Init();
}

Ref<Node> PanelTest::Find(std::string_view name) { return FindLast(Scene::Get().GetRoot(), "/" + std::string(name)); }

std::string PanelTest::TextOf(std::string_view name) {
    return Required(Find(name), name)->GetComponent<Text>()->GetText();
}

std::string PanelTest::SpriteOf(std::string_view name) {
    return Required(Find(name), name)->GetComponent<Image>()->GetSprite()->GetName();
}

bool PanelTest::Shows(std::string_view part) {
    return std::ranges::any_of(Scene::FindAll<Text>(), [part](const Ref<Text>& text) {
        return text->IsEnabled() && Contains(text->GetPlainText(), part);
    });
}

void PanelTest::Tap(std::string_view name) { TapWorld(Required(Find(name), name)->GetWorldBounds().Center()); }

void PanelTest::TapText(std::string_view label) {
    Ref<Node> last;
    for (const Ref<Text>& text : Scene::FindAll<Text>()) {
        // Compares the whole text without its tags, so a label that is merely part of a longer
        // text is not tapped.
        if (text->GetPlainText() == label) last = text->GetNode();
    }
    TapWorld(Required(last, label)->GetWorldBounds().Center());
}

void PanelTest::TapAt(Vec2 point) { TapWorld(KTool::GetUIParent()->LocalToWorld(point)); }

void PanelTest::TapWorld(Vec2 point) {
    // The input works in screen coordinates. Press and release fall between the same two frames,
    // and the two frames after them let the tap take effect before the test goes on.
    Input::Get().Press(0, Screen::WorldToScreen(point));
    Input::Get().Release(0, Screen::WorldToScreen(point));
    StepFrames(2);
}

}  // namespace selvarn
