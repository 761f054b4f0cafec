/*
 * Parses JSON text by letting Boost's event parser drive a handler that keeps finished values and
 * keys on two stacks. When a container ends, its count tells how many entries on top belong to it;
 * they move into the container, which is then pushed as a value itself, so that the root is left
 * at the end. With a taker, each element of an outermost array is handed over once it is complete
 * and then dropped, so a long table need not stand in memory as one tree.
 */
#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>

#include <boost/json/basic_parser_impl.hpp>

#include "engine/base/Utf8.h"
#include "engine/json/JsonTree.h"

namespace selvarn {
namespace {

using ElementTaker = std::function<void(const Json&)>;
using Code = boost::json::error_code;
using Text = boost::json::string_view;

// Also bounds the recursion of Dump over a parsed tree.
constexpr std::size_t kMaxDepth = 64;

/// Turns the parser's events into a tree. Finished values wait on a stack until their container ends, so that each
/// list and object is allocated once, at its final size.
class JsonBuilder {
public:
    // The parser demands these four limits of its handler. They are set as high as they go, which
    // leaves the depth as the limit that counts.
    static constexpr std::size_t max_object_size = std::numeric_limits<std::size_t>::max();
    static constexpr std::size_t max_array_size = max_object_size;
    static constexpr std::size_t max_key_size = max_object_size;
    static constexpr std::size_t max_string_size = max_object_size;

    /// With a taker, the elements of an outermost array go to it, and the array ends up empty.
    explicit JsonBuilder(const ElementTaker* taker) : taker(taker) {}

    // For use after a complete parse, when the root is the one value left on the stack.
    Json TakeRoot() { return std::move(values.back()); }

    bool on_document_begin(Code&) { return true; }
    bool on_document_end(Code&) { return true; }
    bool on_comment_part(Text, Code&) { return true; }
    bool on_comment(Text, Code&) { return true; }
    bool on_number_part(Text, Code&) { return true; }

    bool on_array_begin(Code&) {
        // Only an array that opens at depth 0 can start the streaming. Arrays inside a root object
        // open at depth 1 or more and are built as usual.
        if (depth++ == 0) streaming = taker != nullptr;
        return true;
    }
    bool on_array_end(std::size_t count, Code&) {
        // The parser counts the elements that were handed over too, but they have left the stack,
        // so there are none to collect.
        if (--depth == 0 && streaming) count = 0;
        const auto first = values.end() - static_cast<std::ptrdiff_t>(count);
        Json::Elements elements(std::make_move_iterator(first), std::make_move_iterator(values.end()));
        values.erase(first, values.end());
        return Push(std::move(elements));
    }

    bool on_object_begin(Code&) {
        ++depth;
        return true;
    }
    bool on_object_end(std::size_t count, Code&) {
        // The depth falls before Push is called, so an object that is itself an element of the
        // streamed array is seen at depth 1 and handed over. Arrays do the same.
        --depth;
        const auto firstKey = keys.end() - static_cast<std::ptrdiff_t>(count);
        const auto firstValue = values.end() - static_cast<std::ptrdiff_t>(count);
        Json::Members members;
        members.reserve(count);
        auto value = firstValue;
        // Keys and values were pushed in the same order, so the last count entries of both stacks
        // pair up one to one.
        for (auto key = firstKey; key != keys.end(); ++key) members.emplace_back(std::move(*key), std::move(*value++));
        keys.erase(firstKey, keys.end());
        values.erase(firstValue, values.end());
        return Push(std::move(members));
    }

    bool on_key_part(Text part, std::size_t, Code&) { return Collect(part); }
    bool on_key(Text last, std::size_t, Code&) {
        // The text may be a view into parts, so it must be copied before parts is cleared.
        keys.emplace_back(Complete(last));
        parts.clear();
        return true;
    }
    bool on_string_part(Text part, std::size_t, Code&) { return Collect(part); }
    bool on_string(Text last, std::size_t, Code&) {
        Push(Complete(last));
        parts.clear();
        return true;
    }

    bool on_int64(std::int64_t number, Text, Code&) { return Push(number); }
    // Comes only for numbers above the range of int64. As doubles they may lose their last digits.
    bool on_uint64(std::uint64_t number, Text, Code&) { return Push(static_cast<double>(number)); }
    bool on_double(double number, Text, Code& code) {
        if (std::isfinite(number)) return Push(number);
        // Failing through the code gives the error a line and a column, which the exception of the
        // Json constructor would lack.
        code = boost::json::error::exponent_overflow;
        return false;
    }
    bool on_bool(bool flag, Code&) { return Push(flag); }
    bool on_null(Code&) { return Push(nullptr); }

private:
    template <class T>
    bool Push(T&& value) {
        values.emplace_back(std::forward<T>(value));
        // Depth 1 is directly inside the outermost array. Deeper values stay on the stack until
        // their container ends.
        if (streaming && depth == 1) HandOver();
        return true;
    }

    void HandOver() {
        try {
            (*taker)(values.back());
        } catch (const JsonError& error) {
            // The count of elements already taken is the index of the one that failed.
            throw error.Inside(handedOver);
        }
        ++handedOver;
        values.pop_back();
    }

    bool Collect(Text part) {
        parts.append(part.data(), part.size());
        return true;
    }
    std::string_view Complete(Text last) {
        // A text in one piece is passed on as a view, without a copy.
        if (parts.empty()) return {last.data(), last.size()};
        return parts.append(last.data(), last.size());
    }

    const ElementTaker* taker;
    bool streaming = false;
    std::size_t handedOver = 0;
    int depth = 0;
    std::vector<Json> values;
    std::vector<std::string> keys;
    std::string parts;  // A text with escapes arrives in pieces.
};

[[noreturn]] void ThrowSyntaxError(std::string_view accepted, std::string_view reason) {
    const auto line = std::ranges::count(accepted, '\n') + 1;
    // On the first line rfind gives npos, and npos + 1 wraps to 0, so the whole text counts as the
    // line.
    const int column = Utf8::Length(accepted.substr(accepted.rfind('\n') + 1)) + 1;
    throw JsonError(fmt::format("not valid JSON at line {}, column {}: {}", line, column, reason));
}

Json ParseText(std::string_view text, const ElementTaker* taker) {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
    if (text.empty()) ThrowSyntaxError(text, "the text is empty");

    boost::json::parse_options options;
    options.max_depth = kMaxDepth;
    boost::json::basic_parser<JsonBuilder> parser(options, taker);
    Code code;
    // The false says that no more text will come, so a value that is cut short is an error.
    const std::size_t used = parser.write_some(false, text.data(), text.size(), code);
    if (code) ThrowSyntaxError(text.substr(0, used), code.message());
    // The parser stops without an error after the first complete value, so a text such as "1 2"
    // has to be refused here.
    if (used < text.size()) ThrowSyntaxError(text.substr(0, used), "more follows the value");
    return parser.handler().TakeRoot();
}

}  // namespace

Json Json::Parse(std::string_view text) { return ParseText(text, nullptr); }

void Json::ParseEach(std::string_view text, const ElementTaker& take) {
    const Json root = ParseText(text, &take);
    // A root of another kind never reaches the taker and is refused only now, after the whole text
    // has been parsed.
    if (!root.IsArray()) root.ThrowNot("a list");
}

}  // namespace selvarn
