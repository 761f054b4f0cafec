/*
 * Installs the log watcher before the tests run, so it sees each one.
 */
#include <gmock/gmock.h>

#include "tests/support/TestLog.h"

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    selvarn::TestLog::Install();
    return RUN_ALL_TESTS();
}
