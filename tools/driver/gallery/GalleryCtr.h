#pragma once

#include <string>

#include "client/ui/KUIBase.h"
#include "engine/render/Material.h"
#include "engine/widgets/RecyclingList.h"

namespace selvarn {

/// Runs the test scene "Gallery": it turns the pages, and reports what every control does in the text "report".
class GalleryCtr : public KUIBase {
protected:
    void Awake() override;

private:
    void BindPages();
    void BindControls();
    void ShadeHalfway(const std::string& swatch, Shading shading);
    void Report(const std::string& line);
};

/// A recycling list of numbered copies of a hidden node.
///
/// Fields: `sample` (that node), `count`, and those of `RecyclingList`.
class GalleryList : public RecyclingList {
public:
    void DeclareFields(Fields& fields) override;

protected:
    void Start() override;
    Ref<Node> TakeCell() override;
    void ShowEntry(const Ref<Node>& cell, int entry) override;
    void ReturnCell(const Ref<Node>& cell) override;

private:
    Ref<Node> sample;
    int count = 0;
};

}  // namespace selvarn
