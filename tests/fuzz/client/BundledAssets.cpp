// Any bytes as a downloaded bundle, and as one asset in a sound bundle: its entry's name, a line break, its content.

#include "engine/Engine.h"
#include "engine/audio/AudioClip.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleManifest.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/bundle/Template.h"
#include "engine/bundle/TextAsset.h"
#include "engine/render/Material.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/skeleton/FigureData.h"
#include "tests/fuzz/Fuzz.h"

using namespace selvarn;

namespace {

// Only the opening of the bundle and the decoding of a texture may end in an Error. One that
// leaves a LoadAll is a finding.
void LoadEverything(const std::string& bytes) {
    const auto bundle = UnlessRejected([&] { return Bundle::FromBytes(bytes); });
    if (!bundle) return;
    (*bundle)->LoadAll<AudioClip>();
    (*bundle)->LoadAll<BundleManifest>();
    (*bundle)->LoadAll<FigureData>();
    (*bundle)->LoadAll<Material>();
    (*bundle)->LoadAll<Sprite>();
    (*bundle)->LoadAll<Template>();
    (*bundle)->LoadAll<TextAsset>();
    // The width is returned because UnlessRejected needs a value to put into its optional.
    for (const auto& texture : (*bundle)->LoadAll<Texture>()) UnlessRejected([&] { return texture->Decode().width; });
}

}  // namespace

SELVARN_FUZZ(input) {
    // Set up with the first input and kept for the later ones.
    static const Engine engine;
    LoadEverything(std::string(input));

    // Only the first line break divides: "a\nb\nc" becomes an entry "a" with the content "b\nc".
    // The writer may refuse an entry, and then there is nothing to load.
    const std::size_t lineEnd = input.find('\n');
    if (lineEnd == input.npos) return;
    const auto bundle = UnlessRejected([&] {
        BundleWriter writer("sample");
        writer.Add(std::string(input.substr(0, lineEnd)), std::string(input.substr(lineEnd + 1)));
        return writer.Write();
    });
    if (bundle) LoadEverything(*bundle);
}
