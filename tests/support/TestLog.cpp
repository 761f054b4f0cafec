/*
 * Collects log messages by level while a test runs and turns leftover errors into failures when it
 * ends. The watcher's observer fills the shared map, TakeError removes expected errors from it,
 * and the end of the test empties it for the next.
 */
#include "tests/support/TestLog.h"

#include <map>
#include <mutex>

#include <gtest/gtest.h>

#include "engine/base/Strings.h"

namespace selvarn::TestLog {
namespace {

std::mutex mutex;
std::map<LogLevel, std::vector<std::string>> messages;

class Watcher : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        // Messages locks the mutex itself and std::mutex is not recursive, so the lock below must
        // come after this loop.
        for (const std::string& error : Messages(LogLevel::Error)) ADD_FAILURE() << "logged error: " << error;
        const std::scoped_lock lock(mutex);
        messages.clear();
    }

    Log::Observer observer{[](LogLevel level, std::string_view message) {
        const std::scoped_lock lock(mutex);
        messages[level].emplace_back(message);
    }};
};

}  // namespace

bool TakeError(std::string_view part) {
    const std::scoped_lock lock(mutex);
    return std::erase_if(messages[LogLevel::Error], [part](const auto& error) { return Contains(error, part); }) > 0;
}

std::vector<std::string> Messages(LogLevel level) {
    const std::scoped_lock lock(mutex);
    return messages[level];
}

// The listener list takes ownership of the watcher.
void Install() { testing::UnitTest::GetInstance()->listeners().Append(new Watcher); }

}  // namespace selvarn::TestLog
