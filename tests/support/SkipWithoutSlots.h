#pragma once

#include <gtest/gtest.h>

/// Begins a test that needs script slots or bindings, which the dev preset does not weave.
#ifdef SELVARN_WOVEN
#define SKIP_WITHOUT_SLOTS() static_assert(true)
#else
#define SKIP_WITHOUT_SLOTS() GTEST_SKIP() << "this build weaves no script slots"
#endif
