#pragma once

#include <map>
#include <string>
#include <vector>

#include "tools/packer/figures/FigurePiece.h"
#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

struct SourceFile;

/// content/figures: each figure is merged with all that it wears, and its pictures become one texture.
class FigureKind final : public ContentKind {
public:
    void Prepare(Packing& packing) override;
    void Collect(Packing& packing) override;

private:
    void AddFigure(Packing& packing, const SourceFile& file, const FigurePiece& figure) const;
    /// Appends what `piece` wears, innermost first, and then itself. `met` keeps a piece from being worn twice.
    void Dress(const FigurePiece& piece, std::vector<const FigurePiece*>& layers, std::vector<std::string>& met) const;

    std::map<std::string, FigurePiece> wardrobe;           // By stem.
    std::map<std::filesystem::path, FigurePiece> figures;  // By path below the kind's folder, without the extension.
};

}  // namespace selvarn::packer
