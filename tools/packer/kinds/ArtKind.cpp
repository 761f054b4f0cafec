/*
 * Makes sprites from .svg pictures and from the rows of .xml sheets, in two passes over the same
 * folder. Prepare hands every .svg to the art library first, so that Collect can draw with any of
 * them, whatever the order of the files. Collect then draws plain pictures directly and walks
 * sheets with SheetReader, which hands parameters down from sheet to row. Both ways end in
 * AddPicture, which adds the sprite and, where the writing differs, a second one for TW.
 */
#include "tools/packer/kinds/ArtKind.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/bundle/Bundle.h"
#include "tools/packer/Packing.h"

namespace selvarn::packer {
namespace {

constexpr int kMaxFrames = 1000;

/// Only the characters: the paths between them are long.
std::string ToTraditional(const std::string& svg, Packing& packing) {
    // The cast is needed where char is signed: there the bytes of a multi-byte UTF-8 character are
    // negative and would pass as ASCII. All bytes of such a character are 0x80 or more, so a run
    // never cuts one in half.
    const auto isAscii = [](char unit) { return static_cast<unsigned char>(unit) < 0x80; };
    std::string converted;
    for (auto at = svg.begin(); at != svg.end();) {
        const auto begin = std::find_if_not(at, svg.end(), isAscii);
        const auto end = std::find_if(begin, svg.end(), isAscii);
        converted.append(at, begin);
        // Neighbouring characters are converted as one run, not one by one, so the converter sees
        // them together.
        if (begin != end) converted += packing.GetTraditionalConverter().Convert({begin, end});
        at = end;
    }
    return converted;
}

/// With a variant for the region TW if that writes a character differently.
void AddPicture(Packing& packing, BundleDraft& bundle, const std::string& name, Picture picture) {
    bundle.AddSprite(name, picture);
    std::string traditional = ToTraditional(picture.svg, packing);
    if (traditional == picture.svg) return;
    picture.svg = std::move(traditional);
    bundle.AddSprite(Bundle::GetVariantName(name, "TW"), picture);
}

int TakeNumber(Element& row, std::string_view name, std::string_view fallback) {
    const std::optional<int> number = ParseInt(row.Take(name, fallback));
    // With negative numbers refused here, to - from cannot overflow in AddFrames.
    if (!number || *number < 0) throw ContentError(row.place, "<frames> needs a whole number for {}", name);
    return *number;
}

class SheetReader {
public:
    SheetReader(Packing& packing, BundleDraft& bundle) : packing(packing), bundle(bundle) {}

    void Read(const Element& element, Parameters inherited) {
        if (element.tag == "sheet") {
            // `inherited` is this sheet's own copy: an inner sheet overrides the outer one for
            // what is below it, and its siblings see nothing of that.
            for (const auto& [name, value] : element.attributes) inherited[name] = value;
            for (const Element& child : element.children) Read(child, inherited);
        } else if (element.tag == "sprite") {
            AddSprite(element, inherited);
        } else if (element.tag == "frames") {
            AddFrames(element, std::move(inherited));
        } else {
            throw ContentError(element.place, "expected <sheet>, <sprite> or <frames>");
        }
    }

private:
    void AddFrames(Element row, Parameters inherited) {
        const int from = TakeNumber(row, "from", "0");
        const int to = TakeNumber(row, "to", "");
        const int step = TakeNumber(row, "step", "1");
        const int digits = std::clamp(TakeNumber(row, "digits", "1"), 1, 9);
        // The test for step 0 must stay first, as it guards the division. From 0 to 999 by 1 is
        // still allowed, as 999 is below the limit; up to 1000 is not.
        if (step == 0 || to < from || (to - from) / step >= kMaxFrames) {
            throw ContentError(row.place, "a sequence has 1 to {} frames", kMaxFrames);
        }
        // The last number need not be hit: from 0 to 10 by 4 gives 10 / 4 + 1 = 3 frames, numbered
        // 0, 4 and 8.
        const int count = (to - from) / step + 1;
        for (int index = 0; index < count; ++index) {
            // Padded with zeros but never cut: with 3 digits, 7 becomes "007" and 1234 stays
            // "1234".
            inherited["n"] = fmt::format("{:0{}}", from + index * step, digits);
            // Runs from 0 up to but not including 1: four frames get 0, 0.25, 0.5 and 0.75.
            inherited["t"] = FormatFloat(static_cast<float>(index) / static_cast<float>(count));
            AddSprite(row, inherited);
        }
    }

    /// What a row inherits counts only where its drawing has such a parameter; what it says itself must be one.
    void AddSprite(Element row, const Parameters& inherited) {
        At(row.place, [&] {
            // Done before the name is read, so that a name can contain the frame's number. `row`
            // is a copy for the same reason: each frame has to start from the unfilled text.
            FillIn(row, inherited);
            const std::string name = row.Require("name");
            const std::string drawing =
                inherited.contains("drawing") ? row.Get("drawing", inherited.at("drawing")) : row.Require("drawing");

            Parameters values;
            for (const auto& [parameter, unused] : packing.GetArt().GetDefaults(drawing, row.place)) {
                // Filled in only now, so that a value set on an outer sheet can refer to the n and
                // t of the frames below it.
                if (inherited.contains(parameter)) values[parameter] = FillIn(inherited.at(parameter), inherited);
            }
            // Comes second, so that the row's own values win over inherited ones.
            for (const auto& [parameter, value] : row.attributes) {
                if (parameter != "name" && parameter != "drawing") values[parameter] = value;
            }
            AddPicture(packing, bundle, name, packing.GetArt().Draw(drawing, values, row.place));
        });
    }

    Packing& packing;
    BundleDraft& bundle;
};

}  // namespace

void ArtKind::Prepare(Packing& packing) {
    packing.ForEachFile("art", [&](const SourceFile& file) {
        if (file.GetExtension() != ".svg") return;
        Element svg = Element::Read(file.path);
        // Has to come before the next line, which moves the tree away.
        if (file.IsShared() && !ArtLibrary::IsDrawing(svg)) packing.GetArt().AddDefinitions(svg);
        packing.GetArt().AddDrawing(file.GetStem(), std::move(svg));
    });
}

void ArtKind::Collect(Packing& packing) {
    packing.ForEachFile("art", [&](const SourceFile& file) {
        if (file.GetExtension() == ".xml") {
            SheetReader(packing, packing.GetBundle(file)).Read(Element::Read(file.path), {});
        } else if (file.GetExtension() != ".svg") {
            // Prepare passes over such a file in silence, so this is where it is refused.
            throw Error("art is an .svg file, or a sheet in an .xml file");
        } else if (const Element svg = Element::Read(file.path); !file.IsShared() && !ArtLibrary::IsDrawing(svg)) {
            AddPicture(packing, packing.GetBundle(file), file.GetStem(), packing.GetArt().Draw(svg));
        }
    });
}

}  // namespace selvarn::packer
