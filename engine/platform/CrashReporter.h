#pragma once

#include <exception>
#include <filesystem>
#include <string>

#include "engine/base/Service.h"

namespace selvarn {

/// While it exists the log also goes to a file, if that can be written, and a fatal signal or an exception that nothing
/// catches leaves its backtrace there before the process ends. A program's `main` owns it; tests have none.
class CrashReporter : public Service<CrashReporter> {
public:
    explicit CrashReporter(const std::filesystem::path& logFile);
    ~CrashReporter();

    /// Names the application in the log. From now on an exception that is logged and survived also tells where it was
    /// thrown. Does nothing when there is no reporter.
    static void CaptureExceptions(const std::string& applicationId);

private:
    static void OnFatalSignal(int signal);
    [[noreturn]] static void OnTerminate();

    std::string logFile;
    std::string signalStack;  // So that a stack overflow can be reported too.
    std::terminate_handler earlierTerminate;
};

}  // namespace selvarn
