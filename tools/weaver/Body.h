#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "tools/weaver/Clang.h"

namespace selvarn::weaver {

/// Where the body of a function lies in its file.
struct Body {
    enum class Form { Braces, Defaulted, TryBlock };

    Form form = Form::Braces;
    /// The offsets of the two braces, or of the "=" and the ";" of "= default;".
    unsigned open = 0;
    unsigned close = 0;
    bool hasReturn = false;
    /// It, or a lambda inside it, is a coroutine.
    bool suspends = false;
};

/// Finds bodies among the tokens of a file, since libclang has skipped them.
class BodyFinder {
public:
    BodyFinder(const Unit& unit, CXFile file, std::string_view text);

    /// Nothing for a mere declaration.
    std::optional<Body> Find(CXCursor function) const;

private:
    struct Token {
        unsigned offset;
        std::string_view text;
    };

    /// The empty text past the end.
    std::string_view At(std::size_t index) const { return index < tokens.size() ? tokens[index].text : ""; }
    /// The bracket that closes the one at `index`.
    std::size_t FindClosing(std::size_t index) const;
    std::size_t SkipInitialisers(std::size_t colon) const;
    Body ReadBraces(std::size_t open) const;

    std::vector<Token> tokens;
};

}  // namespace selvarn::weaver
