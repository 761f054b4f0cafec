#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Error.h"
#include "engine/skeleton/FigureData.h"

namespace selvarn {

/// A mistake in a figure, with the place where it is.
class FigureError : public Error {
public:
    FigureError(std::string_view figure, std::vector<std::string> path, std::string reason);

    /// The keys and indexes that lead from the top of the document to the mistake.
    std::vector<std::string> path;
    std::string reason;
};

/// Reads a packed figure: one JSON document that holds all that the figure wears, and where its pictures are on the
/// sheet. The caller supplies the sheet itself. Throws an `Error`, a `FigureError` when the text is JSON at all.
Shared<FigureData> ReadFigure(std::string name, std::string_view json);

}  // namespace selvarn
