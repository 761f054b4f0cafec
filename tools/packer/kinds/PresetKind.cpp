/*
 * Packs a .ttf or .otf file whole as a font, and reads any other file as XML in which each child
 * of the root makes one material or font.
 */
#include "tools/packer/kinds/PresetKind.h"

#include "engine/platform/Files.h"
#include "engine/render/Material.h"
#include "engine/scene/Fields.h"
#include "engine/text/Font.h"
#include "tools/packer/Packing.h"

namespace selvarn::packer {
namespace {

void AddPreset(BundleDraft& bundle, const Element& preset) {
    if (preset.tag == "material") {
        const std::string& shading = preset.Require("shading");
        // The parsed value is not kept, as the bundle gets the text itself.
        ParseEnumField(shading, EnumTable::Of<Shading>());
        bundle.Add<Material>(preset.Require("name"), shading + ' ' + preset.Get("amount"), preset.place);
    } else if (preset.tag == "font") {
        const std::string weight = preset.Get("weight", "regular");
        if (weight != "regular" && weight != "bold") throw Error("a font's weight is regular or bold");
        // A Font's data is thus either the word for its weight or, from Collect, the bytes of a
        // font file.
        bundle.Add<Font>(preset.Require("name"), weight, preset.place);
    } else {
        throw Error("expected <material> or <font>");
    }
}

}  // namespace

void PresetKind::Collect(Packing& packing) {
    packing.ForEachFile("presets", [&](const SourceFile& file) {
        BundleDraft& bundle = packing.GetBundle(file);
        if (file.GetExtension() == ".ttf" || file.GetExtension() == ".otf") {
            return bundle.Add<Font>(file.GetStem(), ReadFile(file.path), file.GetPlace());
        }
        for (const Element& preset : Element::Read(file.path).children) {
            // Wrapped one by one, so that an error thrown without a place is tied to the preset it
            // came from.
            At(preset.place, [&] { AddPreset(bundle, preset); });
        }
    });
}

}  // namespace selvarn::packer
