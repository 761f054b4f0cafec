#pragma once

#include <exception>
#include <string>

/// Call stacks with function names, files and lines, for the log.
namespace selvarn::Backtrace {

/// Whether each `throw` notes its call stack, which costs some microseconds. Off at first.
void RecordThrows(bool record);

/// Where the exception was thrown, each frame on a new line. Empty unless it is this thread's latest recorded one.
std::string OfThrow(const std::exception& exception);

/// Writes the caller's stack to an open file without using the heap, as a signal handler must. Names stay mangled.
void WriteCurrent(int descriptor);

}  // namespace selvarn::Backtrace
