/*
 * Looks up the `Image` on the same node on demand and sets it up once, so `alpha` and `canNoColor`
 * must have their values before the first `GetImage` or `SetFadeLevel`.
 */
#include "client/assets/KImage.h"

#include "client/assets/KResourceMng.h"
#include "engine/render/Image.h"
#include "engine/render/Material.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(KImage);

Ref<Image> KImage::GetImage() {
    if (img) return img;
    img = GetNode()->GetComponent<Image>();
    if (!img) return {};
    img->SetAlphaHitThreshold(alpha);
    if (canNoColor) {
        // A copy of the loaded material, so that fading this image leaves the resource itself
        // unchanged.
        mat = MakeShared<Material>(*KResourceMng::Instance().LoadResource<Material>("Custom/ColorFade"));
        img->SetMaterial(mat);
    }
    return img;
}

void KImage::SetFadeLevel(float level) {
    GetImage();
    if (mat) mat->SetFloat("_FadeLevel", level);
}

void KImage::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("alpha", alpha);
    fields.Add("canNoColor", canNoColor);
}

}  // namespace selvarn
