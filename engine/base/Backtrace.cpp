/*
 * Replaces the C++ runtime's throw entry point so that the stack can be noted while it still
 * exists. When recording is on, a throw stores bare addresses in a per-thread record, and
 * `OfThrow` later turns them into names and lines on the same thread. `WriteCurrent` takes a
 * separate path that formats each frame in a buffer on the stack and writes it straight to the
 * descriptor.
 */
#include "engine/base/Backtrace.h"

#include <array>
#include <atomic>
#include <cstdlib>
#include <memory>
#include <tuple>

#include <backtrace.h>
#include <cxxabi.h>
#include <dlfcn.h>
#include <fmt/format.h>
#include <unistd.h>

namespace selvarn::Backtrace {
namespace {

constexpr std::size_t kMaxFrames = 48;
constexpr std::size_t kLineSize = 512;
// The name is cut at 300 characters, which leaves room in a 512-byte line for the path.
constexpr const char* kLineFormat = "    at {:.300} ({}:{})";

/// The frames of a thread's latest `throw`.
struct ThrowSite {
    const void* exception = nullptr;
    std::array<std::uintptr_t, kMaxFrames> frames{};
    std::size_t count = 0;
};

std::atomic<bool> recording = false;
thread_local ThrowSite latest;

void IgnoreFailure(void*, const char*, int) {}

backtrace_state* Symbols() {
    static backtrace_state* const state = backtrace_create_state(nullptr, true, IgnoreFailure, nullptr);
    return state;
}

int NoteFrame(void*, std::uintptr_t address) {
    latest.frames[latest.count++] = address;
    // Nonzero ends the walk, so a 49th frame is never written past the array.
    return latest.count == kMaxFrames;
}

int AppendFrame(void* text, std::uintptr_t, const char* file, int line, const char* function) {
    if (!file || !function) return 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(function, nullptr, nullptr, nullptr),
                                                      std::free);
    *static_cast<std::string*>(text) += '\n' + fmt::format(kLineFormat, name ? name.get() : function, file, line);
    return 0;
}

struct FrameWriter {
    static int Write(void* self, std::uintptr_t, const char* file, int line, const char* function) {
        auto& writer = *static_cast<FrameWriter*>(self);
        if (!file || !function) return 0;
        char text[kLineSize];
        // At most 511 characters, so the newline still fits. The name is not demangled because
        // that would allocate.
        char* end = fmt::format_to_n(text, kLineSize - 1, kLineFormat, function, file, line).out;
        *end++ = '\n';
        std::ignore = ::write(writer.descriptor, text, static_cast<std::size_t>(end - text));
        return ++writer.count == kMaxFrames;
    }

    int descriptor;
    std::size_t count = 0;
};

}  // namespace

/// Stands in for the runtime's entry point of every `throw`, those inside the standard library included: by the time an
/// exception is caught, the stack that explains it is gone.
[[noreturn]] void Throw(void* exception, std::type_info* type, void (*destroy)(void*)) asm("__cxa_throw");

void Throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
    static const auto runtime = reinterpret_cast<decltype(&Throw)>(::dlsym(RTLD_NEXT, "__cxa_throw"));
    // Noted even when recording is off: with a count of 0, an older stack cannot pass for this
    // exception's.
    latest.exception = exception;
    latest.count = 0;
    if (recording) backtrace_simple(Symbols(), 1, NoteFrame, IgnoreFailure, nullptr);
    runtime(exception, type, destroy);
    std::abort();
}

void RecordThrows(bool record) { recording = record; }

std::string OfThrow(const std::exception& exception) {
    std::string text;
    // The runtime is given the address of the whole object, while a caught reference may point to
    // a base inside it; the cast finds the whole object again.
    if (dynamic_cast<const void*>(&exception) != latest.exception) return text;
    for (std::size_t i = 0; i < latest.count; ++i) {
        backtrace_pcinfo(Symbols(), latest.frames[i], AppendFrame, IgnoreFailure, &text);
    }
    return text;
}

void WriteCurrent(int descriptor) {
    FrameWriter writer{descriptor};
    backtrace_full(Symbols(), 1, FrameWriter::Write, IgnoreFailure, &writer);
}

}  // namespace selvarn::Backtrace
