/*
 * Builds each figure from layers: the pieces it wears, innermost first, and then the figure
 * itself. Prepare reads all pieces, then merges the layers into one document and one sheet of
 * pictures, and offers that sheet to art as a drawing. Collect lays the sheet out, notes the
 * placements in the document, tries the result on the engine's reader and adds texture and data to
 * the bundle. Layers point into the maps `wardrobe` and `figures`, which may grow meanwhile but
 * must not lose an entry.
 */
#include "tools/packer/kinds/FigureKind.h"

#include <algorithm>

#include <boost/json.hpp>

#include "engine/base/Color.h"
#include "engine/render/pictures/Texture.h"
#include "engine/skeleton/FigureReader.h"
#include "tools/packer/Packing.h"
#include "tools/packer/figures/FigureSheet.h"

namespace selvarn::packer {
namespace {

using Layers = std::vector<const FigurePiece*>;

// Without the extension, the .json and the .svg of one figure get the same key and so meet in one
// FigurePiece.
std::filesystem::path KeyOf(const SourceFile& file) { return (file.folder / file.relative).replace_extension(); }

/// Objects merge member by member, null removes a member, and anything else replaces it.
void Merge(boost::json::object& base, const boost::json::object& layer) {
    for (const auto& [key, value] : layer) {
        // Creates a null member if there was none. If the layer's value is null too, the erase
        // below takes it out again.
        boost::json::value& merged = base[key];
        if (merged.is_object() && value.is_object()) {
            Merge(merged.get_object(), value.get_object());
        } else if (value.is_null()) {
            // The stable form keeps the order of the remaining members; a plain erase would move
            // the last one into the gap. `merged` is dangling from here on.
            base.stable_erase(key);
        } else {
            merged = value;
        }
    }
}

/// The place in the outermost layer that says the most about `path`.
Place Locate(const Layers& layers, const std::vector<std::string>& path) {
    const auto steps = [&](const FigurePiece* layer) { return layer->CountSteps(path); };
    // Searching from the back makes the outermost layer win a tie: if the layers, innermost first,
    // know 1, 2 and 2 steps of the path, the third is chosen. There is always a layer, since Dress
    // appends the piece itself.
    return (*std::ranges::max_element(layers.rbegin(), layers.rend(), {}, steps))->Locate(path);
}

Parameters TakeColors(boost::json::object& document, const Layers& layers, const Palette& palette) {
    Parameters colors;
    if (const auto* given = document.if_contains("colors")) {
        if (!given->is_object()) throw ContentError(Locate(layers, {"colors"}), "\"colors\" is an object");
        for (const auto& member : given->get_object()) {
            At(Locate(layers, {"colors", member.key()}), [&] {
                const auto* text = member.value().if_string();
                const std::string color = palette.Resolve(text ? std::string_view(*text) : "");
                // Checked after the palette has resolved it, so a "$name" must lead to a real
                // colour too.
                if (!Color::Parse(color)) throw Error("a colour is \"#RRGGBB\" or \"$name\"");
                colors[member.key()] = color;
            });
        }
    }
    // Colours serve only to fill in the pictures, so they are kept out of the packed figure.
    document.erase("colors");
    return colors;
}

std::set<std::string> GetSlotNames(const boost::json::object& document) {
    std::set<std::string> names;
    if (const auto* slots = document.if_contains("slots"); slots && slots->is_object()) {
        for (const auto& slot : slots->get_object()) names.emplace(slot.key());
    }
    return names;
}

}  // namespace

void FigureKind::Prepare(Packing& packing) {
    packing.ForEachFile("figures", [this](const SourceFile& file) {
        (file.IsShared() ? wardrobe[file.GetStem()] : figures[KeyOf(file)]).Read(file.path);
    });
    // A second pass, because a figure may wear any piece of the wardrobe, which is complete only
    // now.
    packing.ForEachFile("figures", [&](const SourceFile& file) {
        // Only the .json counts, or a figure that also has an .svg would be assembled twice.
        if (file.IsShared() || file.GetExtension() != ".json") return;
        const Dressed& figure = dressed.emplace(KeyOf(file), Assemble(figures.at(KeyOf(file)), packing)).first->second;
        packing.GetArt().AddDrawing(file.GetStem(), figure.sheet.MakeDrawing(file.GetPlace()));
    });
}

void FigureKind::Collect(Packing& packing) {
    packing.ForEachFile("figures", [&](const SourceFile& file) {
        if (file.IsShared()) return;
        const FigurePiece& figure = figures.at(KeyOf(file));
        // This catches a figure that has a drawing but no description: its .svg comes by here as
        // well.
        if (figure.GetJson().empty()) throw Error("a figure needs a .json file with its bones, or what it wears");
        if (file.GetExtension() == ".json") AddFigure(packing, file, dressed.at(KeyOf(file)));
    });
}

FigureKind::Dressed FigureKind::Assemble(const FigurePiece& figure, Packing& packing) const {
    Layers layers;
    std::vector<std::string> met;
    Dress(figure, layers, met);

    boost::json::object document;
    // Later layers override earlier ones, so the figure has the last word over what it wears. The
    // pictures below follow the same order.
    for (const FigurePiece* layer : layers) Merge(document, layer->GetJson());
    document.erase("wear");

    const Parameters colors = TakeColors(document, layers, packing.GetPalette());
    FigureSheet sheet(GetSlotNames(document), colors);
    for (const FigurePiece* layer : layers) {
        if (layer->GetDrawing()) sheet.Add(*layer->GetDrawing());
    }
    return {std::move(layers), std::move(document), std::move(sheet)};
}

void FigureKind::AddFigure(Packing& packing, const SourceFile& file, Dressed& figure) {
    BundleDraft& bundle = packing.GetBundle(file);
    auto& [layers, document, sheet] = figure;
    if (!sheet.IsEmpty()) {
        // LayOut fills the new "pictures" object as it goes, so this has to happen before the
        // document is serialized.
        const Element svg = sheet.LayOut(file.GetPlace(), document["pictures"].emplace_object());
        bundle.Add<Texture>(file.GetStem(), packing.GetArt().Draw(svg).GetRecipe());
    }

    std::string json = boost::json::serialize(document);
    try {
        // The result is dropped: the call only finds mistakes. Its error names a path in the
        // merged document, which Locate leads back to the file that says it.
        ReadFigure(file.GetStem(), json);
    } catch (const FigureError& error) {
        throw ContentError(Locate(layers, error.path), "{}", error.what());
    }
    bundle.Add<FigureData>(file.GetStem(), std::move(json), file.GetPlace());
}

void FigureKind::Dress(const FigurePiece& piece, Layers& layers, std::vector<std::string>& met) const {
    for (const std::string& name : piece.GetWorn()) {
        const auto worn = wardrobe.find(name);
        if (worn == wardrobe.end())
            throw ContentError(piece.Locate(std::vector<std::string>{"wear"}), "there is no {} to wear", name);
        if (std::ranges::count(met, name)) continue;
        // Noted before going deeper, so that pieces that wear each other come to an end. If a
        // figure wears a and b, and both wear c, the layers are c, a, b and the figure.
        met.push_back(name);
        Dress(worn->second, layers, met);
    }
    layers.push_back(&piece);
}

}  // namespace selvarn::packer
