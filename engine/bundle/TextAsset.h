#pragma once

#include <string>

#include "engine/base/Asset.h"

namespace selvarn {

/// A file of a bundle as it stands: a table, a script, a word list.
class TextAsset : public Asset {
public:
    TextAsset(std::string name, std::string text);

    const std::string& GetText() const { return text; }

private:
    std::string text;
};

}  // namespace selvarn
