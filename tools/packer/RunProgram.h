#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace selvarn::packer {

/// Runs a program of the PATH, without a shell, and gives its standard output. When it fails, what it wrote to standard
/// error is thrown. Any thread may call this.
std::string RunProgram(std::vector<std::string> arguments, std::string_view input);

}  // namespace selvarn::packer
