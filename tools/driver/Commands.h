#pragma once

#include <span>
#include <string>

namespace selvarn {

class Driver;

/// Runs the command that the first word names. Throws the reason when it fails.
void RunCommand(Driver& driver, std::span<const std::string> words);

/// A line of help for each command.
std::string DescribeCommands();

}  // namespace selvarn
