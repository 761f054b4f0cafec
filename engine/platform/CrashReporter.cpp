/*
 * Installs handlers for fatal signals and `std::terminate`, and takes them back in the destructor.
 * A signal is reported with plain writes to descriptors, then raised again to end the process. An
 * uncaught exception goes through the log and then to `abort`, whose SIGABRT enters the signal
 * path too.
 */
#include "engine/platform/CrashReporter.h"

#include <csignal>
#include <cstdlib>
#include <cstring>

#include <fcntl.h>
#include <unistd.h>

#include "engine/base/Backtrace.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr int kFatalSignals[] = {SIGSEGV, SIGBUS, SIGILL, SIGFPE, SIGABRT};
constexpr std::size_t kSignalStackSize = 256 << 10;
constexpr unsigned kReportSeconds = 10;

void HandleFatalSignals(void (*handler)(int)) {
    struct sigaction action {};
    action.sa_handler = handler;
    // SA_RESETHAND restores the default action on entry, so the `raise` that ends `OnFatalSignal`
    // kills the process instead of reporting again.
    action.sa_flags = SA_ONSTACK | SA_RESETHAND;
    for (const int signal : kFatalSignals) ::sigaction(signal, &action, nullptr);
}

}  // namespace

CrashReporter::CrashReporter(const std::filesystem::path& logFile)
    : logFile(logFile), signalStack(kSignalStackSize, '\0') {
    try {
        Log::OpenFile(logFile);
    } catch (const std::exception& error) {
        Log::Warning("there is no log file: {}", error.what());
    }
    // The kernel keeps this pointer, so `signalStack` must not be resized until the destructor has
    // disabled the stack.
    const stack_t stack{.ss_sp = signalStack.data(), .ss_size = signalStack.size()};
    ::sigaltstack(&stack, nullptr);
    HandleFatalSignals(OnFatalSignal);
    earlierTerminate = std::set_terminate(OnTerminate);
}

CrashReporter::~CrashReporter() {
    Backtrace::RecordThrows(false);
    std::set_terminate(earlierTerminate);
    HandleFatalSignals(SIG_DFL);
    const stack_t none{.ss_flags = SS_DISABLE};
    ::sigaltstack(&none, nullptr);
}

void CrashReporter::CaptureExceptions(const std::string& applicationId) {
    if (!Exists()) return;
    Log::Info("crash reports of application {} go to {}", applicationId, Get().logFile);
    Backtrace::RecordThrows(true);
}

void CrashReporter::OnFatalSignal(int signal) {
    // The heap and the log's lock may be in any state, so this uses neither. Should it hang, the alarm ends it.
    ::alarm(kReportSeconds);
    // If this fails, `file` is -1 and writing to it merely fails; standard error is still tried.
    const int file = ::open(Get().logFile.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
    const char* const heading[] = {"fatal signal: ", ::sigdescr_np(signal), "\n"};
    for (const int output : {file, STDERR_FILENO}) {
        for (const char* text : heading) std::ignore = ::write(output, text, std::strlen(text));
        Backtrace::WriteCurrent(output);
    }
    std::raise(signal);
}

void CrashReporter::OnTerminate() {
    try {
        // Rethrowing gives the exception a type to catch. Without a current one, control falls
        // through to `abort`.
        if (const auto exception = std::current_exception()) std::rethrow_exception(exception);
    } catch (const std::exception&) {
        Log::CurrentException();
    } catch (...) {
        Log::Error("uncaught error of an unknown type");
    }
    std::abort();
}

}  // namespace selvarn
