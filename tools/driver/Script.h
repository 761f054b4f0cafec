#pragma once

#include <iosfwd>
#include <string>
#include <string_view>
#include <vector>

namespace selvarn {

class Driver;

/// The words of one line. Double quotes hold blanks together, and inside them a backslash takes the next character as
/// it is. A "#" that begins a word begins a comment. Throws when a quote is left open.
std::vector<std::string> SplitWords(std::string_view line);

/// Runs the commands, each as soon as its line has been read. The first that fails, or during which an error is logged,
/// throws an error that names `source`, the line and the reason.
void RunScript(Driver& driver, std::istream& lines, std::string_view source);

}  // namespace selvarn
