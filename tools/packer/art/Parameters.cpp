/*
 * Replaces the braces in drawings by parameter values or by the results of small calculations.
 * FillIn finds the braces and passes what is between them to Evaluate, which looks for a parameter
 * of that name before it starts a Calculator. The Calculator reads from left to right and shortens
 * its remaining text as it goes, so one instance serves for one expression.
 */
#include "tools/packer/art/Parameters.h"

#include <cctype>
#include <charconv>
#include <cmath>
#include <numbers>

#include "engine/base/Error.h"
#include "engine/base/Strings.h"
#include "tools/packer/source/Element.h"

namespace selvarn::packer {
namespace {

constexpr int kMaxDepth = 32;

/// Works out one expression by recursive descent.
class Calculator {
public:
    Calculator(std::string_view expression, const Parameters& parameters) : rest(expression), parameters(parameters) {}

    // Whatever Sum could not use is an error, so "2 3" is refused. So is an infinite or undefined
    // result, as from 1/0 or sqrt(-1).
    double Calculate() {
        const double result = Sum();
        if (!Trim(rest).empty()) throw Error("\"{}\" is left over", Trim(rest));
        if (!std::isfinite(result)) throw Error("the result is no number");
        return result;
    }

private:
    // Products are read whole before they are added, so 2+3*4 is 14, and the loop works from the
    // left, so 7-2-1 is 4.
    double Sum() {
        for (double value = Product();;) {
            if (Take('+')) {
                value += Product();
            } else if (Take('-')) {
                value -= Product();
            } else {
                return value;
            }
        }
    }

    double Product() {
        for (double value = Factor();;) {
            if (Take('*')) {
                value *= Factor();
            } else if (Take('/')) {
                value /= Factor();
            } else if (Take('%')) {
                // The result takes the sign of the left side: -7%3 is -1.
                value = std::fmod(value, Factor());
            } else {
                return value;
            }
        }
    }

    // A minus sign belongs to the factor after it, so 2--3 is 5. Signs, brackets and function
    // arguments all recurse through here, which is why the depth is limited here, to protect the
    // stack.
    double Factor() {
        if (++depth > kMaxDepth) throw Error("it is nested more than {} deep", kMaxDepth);
        const double value = Take('-') ? -Factor() : Take('(') ? Closed(Sum()) : Operand();
        --depth;
        return value;
    }

    // A letter starts a function or parameter name, anything else must be a number. Factor's
    // attempts with Take have already removed the spaces in front.
    double Operand() {
        if (rest.empty() || !std::isalpha(static_cast<unsigned char>(rest.front()))) return Number();
        const auto isInName = [](unsigned char character) { return std::isalnum(character) || character == '_'; };
        const std::string_view name(rest.begin(), std::ranges::find_if_not(rest, isInName));
        rest.remove_prefix(name.size());
        if (Take('(')) return Closed(Call(name));

        const auto parameter = parameters.find(name);
        if (parameter == parameters.end()) throw Error("there is no parameter {}", name);
        const std::optional<float> value = ParseFloat(parameter->second);
        if (!value) throw Error("{} is \"{}\", which is no number", name, parameter->second);
        return *value;
    }

    // from_chars does not skip spaces and reports an error on empty text, so a missing operand
    // ends up here as well.
    double Number() {
        double value = 0;
        const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), value);
        if (error != std::errc()) throw Error("a number is missing");
        rest.remove_prefix(static_cast<std::size_t>(end - rest.data()));
        return value;
    }

    // The opening bracket is already taken, and Operand checks the closing one. Angles are in
    // degrees: sin(30) is 0.5.
    double Call(std::string_view function) {
        const double first = Sum();
        if (function == "sin") return std::sin(first * std::numbers::pi / 180);
        if (function == "cos") return std::cos(first * std::numbers::pi / 180);
        if (function == "abs") return std::abs(first);
        if (function == "sqrt") return std::sqrt(first);
        if (function == "floor") return std::floor(first);
        if (function != "min" && function != "max") throw Error("there is no function {}", function);
        if (!Take(',')) throw Error("{} takes two numbers", function);
        const double second = Sum();
        return function == "min" ? std::min(first, second) : std::max(first, second);
    }

    // The argument is worked out before the call, so the text now stands right after the bracketed
    // part.
    double Closed(double value) {
        if (!Take(')')) throw Error("a closing bracket is missing");
        return value;
    }

    // Spaces are dropped even when the sign does not match; Operand and Number rely on that.
    bool Take(char sign) {
        rest = Trim(rest);
        if (!rest.starts_with(sign)) return false;
        rest.remove_prefix(1);
        return true;
    }

    std::string_view rest;
    const Parameters& parameters;
    int depth = 0;
};

std::string Evaluate(std::string_view expression, const Parameters& parameters) {
    // A lone name yields its value as it is, so a parameter may hold text such as a colour. Only
    // in arithmetic must it be a number.
    if (const auto parameter = parameters.find(Trim(expression)); parameter != parameters.end())
        return parameter->second;
    try {
        // Rounded so that the sine of 180 is written as 0; adding zero takes the sign off a negative one.
        return fmt::format("{}", std::round(Calculator(expression, parameters).Calculate() * 1e4) / 1e4 + 0.0);
    } catch (const Error& error) {
        throw Error("in {{{}}}: {}", expression, error.what());
    }
}

}  // namespace

// "a{2*3}b" becomes "a6b". Inserted values are not searched again, so braces within them stay as
// they are.
std::string FillIn(std::string_view text, const Parameters& parameters) {
    std::string filled;
    for (std::size_t open; (open = text.find('{')) != text.npos;) {
        const std::size_t close = text.find('}', open);
        if (close == text.npos) throw Error("\"{}\" has no closing brace", text.substr(open));
        filled += text.substr(0, open);
        filled += Evaluate(text.substr(open + 1, close - open - 1), parameters);
        text.remove_prefix(close + 1);
    }
    return filled += text;
}

void FillIn(Element& element, const Parameters& parameters) {
    At(element.place, [&] {
        element.text = FillIn(element.text, parameters);
        for (Element::Attribute& attribute : element.attributes) attribute.value = FillIn(attribute.value, parameters);
    });
}

}  // namespace selvarn::packer
