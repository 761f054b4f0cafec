// A wall of small cards: 1,000 visible nodes, 200 of them texts, and 100 running tweens. Like a real screen it mixes a
// dozen atlases, materials, masks, outlines and turned pictures.

#include <benchmark/benchmark.h>

#include "bench/frame/MeasureFrames.h"
#include "engine/Engine.h"
#include "engine/render/Image.h"
#include "engine/render/Material.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/render/canvas/Mask.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/Node.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

// 20 columns by 5 rows make 100 cards; at ten nodes each, those are the 1,000 nodes.
constexpr int kColumns = 20;
constexpr int kRows = 5;
constexpr int kAtlasCount = 12;
constexpr int kIconsPerCard = 5;

class Gallery {
public:
    Gallery() {
        // The atlases must exist before the first card, because NextSprite picks from them by
        // index.
        for (int i = 0; i < kAtlasCount; ++i) {
            atlases.push_back(MakeShared<Texture>("atlas", Bitmap::Filled(64, 64, kWhite)));
        }
        root->AddComponent<Canvas>();
        root->AddComponent<CanvasScaler>();
        for (int i = 0; i < kColumns * kRows; ++i) AddCard(i);
    }

private:
    /// Ten nodes, two of them texts, and one tween.
    void AddCard(int index) {
        // The cell is counted from the middle of the wall. Index 0 gives (-9.5, -2), which the
        // spacing of 64 by 140 turns into (-608, -280); index 99 gives the opposite corner, (608,
        // 280).
        const Vec2 cell(index % kColumns - (kColumns - 1) / 2.0f, index / kColumns - (kRows - 1) / 2.0f);
        const Ref<Node> card = Add<Image>(root, cell * Vec2(64, 140), {60, 130})->GetNode();
        // A card takes eight sprites in all, so with twelve atlases its background comes from
        // atlas 0, 8 or 4 in turn.
        card->GetComponent<Image>()->SetSprite(NextSprite({8, 8, 8, 8}));

        const Ref<Image> window = Add<Image>(card, {0, 30}, {44, 44});
        window->SetSprite(NextSprite());
        window->GetNode()->AddComponent<Mask>();
        // At 56 units the art is larger than its window of 44, so the mask has something to cut
        // off.
        const Ref<Image> art = Add<Image>(window->GetNode(), {}, {56, 56});
        art->SetSprite(NextSprite());
        // Each card gets a material of its own, and the cards go through the first six shadings in
        // turn.
        art->SetMaterial(MakeShared<Material>("look", EnumValues<Shading>().at(index % 6)));
        // The icons stand at x = -22, -11, 0, 11 and 22, which leaves a gap of 1 between their
        // widths of 10.
        for (int i = 0; i < kIconsPerCard; ++i) Add<Image>(card, {i * 11 - 22, 58}, {10, 10})->SetSprite(NextSprite());

        const Ref<Text> name = Add<Text>(card, {}, {56, 16});
        name->SetFontSize(13);
        name->SetText("断江斩");
        name->GetNode()->AddComponent<Outline>();
        const Ref<Text> effect = Add<Text>(card, {0, -36}, {56, 52});
        effect->SetFontSize(10);
        // The index makes this text different on each card.
        effect->SetText(fmt::format("造成<color=#B5342AFF>{}</color>点伤害，施加2层流血。", index));

        // Of the 100 cards, 34 rotate, 33 change their scale and 33 move.
        const Tween tween = index % 3 == 0   ? Tweens::Rotate(card, 8, 1)
                            : index % 3 == 1 ? Tweens::Scale(card, 0.9f, 1)
                                             : Tweens::MoveLocalY(card, card->GetLocalPosition().y + 10, 1);
        // A tween that came to its end would leave later frames with less work than the first
        // ones.
        tween.SetLoop(Loop::BackAndForth);
    }

    template <class T>
    static Ref<T> Add(const Ref<Node>& parent, Vec2 position, Vec2 size) {
        const Ref<Node> node = Node::Create("part", parent);
        node->SetLocalPosition(position);
        node->SetSize(size);
        return node->AddComponent<T>();
    }

    // Moves on to the next atlas with each call, so sprites taken one after another have different
    // textures.
    Shared<Sprite> NextSprite(const Border& border = {}) {
        return MakeShared<Sprite>("sprite", atlases[spriteCount++ % kAtlasCount], Sprite::Region{8, 8, 48, 48}, 2,
                                  border);
    }

    Ref<Node> root = Node::Create("gallery");
    std::vector<Shared<Texture>> atlases;
    int spriteCount = 0;
};

void DrawGallery(benchmark::State& state) {
    // Declared first, so that the engine is there before the nodes are made and is destroyed after
    // the gallery.
    Engine engine;
    const Gallery gallery;
    MeasureFrames(state);
}
BENCHMARK(DrawGallery)->Name("frame/gallery")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace selvarn
