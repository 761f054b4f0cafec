#pragma once

#include <map>
#include <string>
#include <vector>

#include "tools/packer/figures/FigurePiece.h"
#include "tools/packer/figures/FigureSheet.h"
#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

struct SourceFile;

/// content/figures: each figure is merged with all that it wears, and its pictures become one texture.
/// They also become a drawing of the same name, from which art can make a portrait.
class FigureKind final : public ContentKind {
public:
    void Prepare(Packing& packing) override;
    void Collect(Packing& packing) override;

private:
    /// A figure with all that it wears.
    struct Dressed {
        std::vector<const FigurePiece*> layers;
        boost::json::object document;
        FigureSheet sheet;
    };

    Dressed Assemble(const FigurePiece& figure, Packing& packing) const;
    static void AddFigure(Packing& packing, const SourceFile& file, Dressed& figure);
    /// Appends what `piece` wears, innermost first, and then itself. `met` keeps a piece from being worn twice.
    void Dress(const FigurePiece& piece, std::vector<const FigurePiece*>& layers, std::vector<std::string>& met) const;

    std::map<std::string, FigurePiece> wardrobe;           // By stem.
    std::map<std::filesystem::path, FigurePiece> figures;  // By path below the kind's folder, without the extension.
    std::map<std::filesystem::path, Dressed> dressed;      // Likewise.
};

}  // namespace selvarn::packer
