#include "tools/weaver/Body.h"

#include <algorithm>
#include <span>
#include <stdexcept>

namespace selvarn::weaver {

BodyFinder::BodyFinder(const Unit& unit, CXFile file, std::string_view text) {
    const CXSourceRange whole = clang_getRange(clang_getLocationForOffset(unit.Get(), file, 0),
                                               clang_getLocationForOffset(unit.Get(), file, text.size()));
    CXToken* lexed = nullptr;
    unsigned count = 0;
    clang_tokenize(unit.Get(), whole, &lexed, &count);
    for (const CXToken& token : std::span(lexed, count)) {
        if (clang_getTokenKind(token) == CXToken_Comment) continue;
        const CXSourceRange extent = clang_getTokenExtent(unit.Get(), token);
        const unsigned start = Place(clang_getRangeStart(extent)).offset;
        tokens.push_back({start, text.substr(start, Place(clang_getRangeEnd(extent)).offset - start)});
    }
    clang_disposeTokens(unit.Get(), lexed, count);
}

std::optional<Body> BodyFinder::Find(CXCursor function) const {
    std::size_t index = std::ranges::lower_bound(tokens, Place(function).offset, {}, &Token::offset) - tokens.begin();
    // The symbol of an operator may be an "=".
    if (At(index) == "operator" && At(index + 1) != "(") index += 2;

    for (; index < tokens.size() && At(index) != ";"; ++index) {
        if (At(index) == "(") index = FindClosing(index);
        if (At(index) == ":") index = SkipInitialisers(index);
        if (At(index) == "{") return ReadBraces(index);
        if (At(index) == "try") return Body{.form = Body::Form::TryBlock};
        if (At(index) == "=" && At(index + 1) == "default") {
            return Body{Body::Form::Defaulted, tokens[index].offset, tokens.at(index + 2).offset};
        }
    }
    return std::nullopt;
}

std::size_t BodyFinder::FindClosing(std::size_t index) const {
    for (int depth = 0; index < tokens.size(); ++index) {
        if (At(index) == "(" || At(index) == "{") ++depth;
        if ((At(index) == ")" || At(index) == "}") && --depth == 0) return index;
    }
    throw std::runtime_error("its brackets do not pair up");
}

std::size_t BodyFinder::SkipInitialisers(std::size_t colon) const {
    for (std::size_t index = colon; index < tokens.size(); ++index) {
        if (At(index) != "(" && At(index) != "{") continue;
        index = FindClosing(index);
        if (At(index + 1) == "{") return index + 1;
    }
    throw std::runtime_error("a constructor has no body");
}

Body BodyFinder::ReadBraces(std::size_t open) const {
    const std::size_t close = FindClosing(open);
    Body body{.open = tokens[open].offset, .close = tokens[close].offset};
    for (std::size_t index = open; index < close; ++index) {
        body.hasReturn |= At(index) == "return";
        body.suspends |= At(index) == "co_await" || At(index) == "co_return" || At(index) == "co_yield";
    }
    return body;
}

}  // namespace selvarn::weaver
