#pragma once

#include <string>
#include <vector>

#include "tools/packer/kinds/ContentKind.h"
#include "tools/packer/source/TemplateLibrary.h"

namespace selvarn::packer {

class BundleDraft;

/// content/templates: each is packed with its styles and pieces worked in, and tried out on the engine's components.
class TemplateKind final : public ContentKind {
public:
    void Prepare(Packing& packing) override;
    void Collect(Packing& packing) override;
    void Check(Packing& packing) override;

private:
    struct Packed {
        BundleDraft* bundle;
        std::string name;
        std::string xml;
        std::vector<Place> places;  // Where each line of `xml` came from.
    };

    TemplateLibrary library;
    std::vector<Packed> templates;
};

}  // namespace selvarn::packer
