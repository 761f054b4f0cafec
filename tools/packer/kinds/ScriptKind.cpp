/*
 * Packs the text of each script unchanged and refuses any other file.
 */
#include "tools/packer/kinds/ScriptKind.h"

#include "engine/bundle/TextAsset.h"
#include "engine/platform/Files.h"
#include "tools/packer/Packing.h"

namespace selvarn::packer {

void ScriptKind::Collect(Packing& packing) {
    packing.ForEachFile("scripts", [&](const SourceFile& file) {
        if (file.GetExtension() != ".lua") throw Error("a script is a .lua file");
        // generic_string writes forward slashes on every platform, so a script's name does not
        // depend on where it was packed.
        packing.GetBundle(file).Add<TextAsset>(file.relative.generic_string(), ReadFile(file.path), file.GetPlace());
    });
}

}  // namespace selvarn::packer
