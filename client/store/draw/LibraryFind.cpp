/*
 * Shows a found item that pops up in front of turning, fading rays. Show sets the starting scale,
 * alpha and rotation itself, so the same node can be used again after Hide.
 */
#include "client/store/draw/LibraryFind.h"

#include "client/net/records/JsonItemModel.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kFirstScale = 0.3f;
constexpr float kLargestScale = 1.25f;
constexpr float kSpringSeconds = 0.25f;
constexpr float kSettleSeconds = 0.15f;
constexpr float kRaysSeconds = 1.6f;
constexpr float kRaysTurn = 90;

}  // namespace

SELVARN_COMPONENT(LibraryFind);

void LibraryFind::Show(const Shared<JsonItemModel>& found) {
    const Ref<Node> node = GetNode();
    node->SetActive(true);
    const Ref<GoodUICtr> good = GetGo<GoodUICtr>("good");
    good->Init(&GoodUICtr::NormalShowInfo);
    good->ShowInfo(found, GoodUICtr::kOwnCount);
    texName->SetText(found->GetGoodName());

    node->SetLocalScale(kFirstScale);
    // Grows from 0.3 to 1.25 in 0.25 seconds and settles at 1 after another 0.15, while the rays
    // go on until 1.6 seconds.
    Sequence(node)
        .Append(Tweens::Scale(node, kLargestScale, kSpringSeconds).SetEase(Ease::OutCubic))
        .Append(Tweens::Scale(node, 1, kSettleSeconds));
    // The last Show faded the rays to 0, so without this they would stay invisible at the next
    // find.
    rays->SetColor(rays->GetColor().WithAlpha(1));
    rays->GetNode()->SetLocalRotation(0);
    Tweens::Fade(rays, 0, kRaysSeconds);
    Tweens::Rotate(rays->GetNode(), kRaysTurn, kRaysSeconds).SetEase(Ease::Linear);
}

void LibraryFind::Hide() { GetNode()->SetActive(false); }

}  // namespace selvarn
