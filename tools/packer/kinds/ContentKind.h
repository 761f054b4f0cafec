#pragma once

namespace selvarn::packer {

class Packing;

/// Turns the files of one folder of the content into assets. Packer.cpp lists the kinds. Each step is run for all of
/// them before the next begins, and only when there was no mistake so far.
class ContentKind {
public:
    virtual ~ContentKind() = default;

    /// Makes known what other files refer to: colours, styles, drawings.
    virtual void Prepare(Packing& /*packing*/) {}
    /// Adds the assets to their bundles.
    virtual void Collect(Packing& packing) = 0;
    /// Checks what needs every asset to be there.
    virtual void Check(Packing& /*packing*/) {}
};

}  // namespace selvarn::packer
