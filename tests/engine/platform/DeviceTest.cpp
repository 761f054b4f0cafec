/*
 * Tests the parts that touch the operating system: files, the clock, folders and secrets, the
 * keyring, host lookup and the crash log. Several tests change state that belongs to the whole
 * process, such as limits, signal handlers, the umask and environment variables, and put it back
 * afterwards, by hand or through ScopedVariable. The crash and the keyring test run in a child
 * process whose end is checked.
 */
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <thread>

#include <sys/resource.h>
#include <sys/stat.h>

#include "engine/platform/Clock.h"
#include "engine/platform/CrashReporter.h"
#include "engine/platform/Files.h"
#include "engine/platform/KeyringStore.h"
#include "engine/platform/Network.h"
#include "engine/platform/Platform.h"
#include "tests/support/EngineTest.h"
#include "tests/support/MortalProcess.h"
#include "tests/support/RawSocket.h"
#include "tests/support/ScopedVariable.h"

namespace selvarn {
namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

TEST(Files, AFailedWriteLeavesTheOldFileAndNoLitter) {
    const TemporaryFolder folder;
    const fs::path file = folder / "new/save.txt";
    WriteFile(file, "first");
    WriteFile(file, std::string("se\0cond", 7));

    rlimit usual{};
    ::getrlimit(RLIMIT_FSIZE, &usual);
    // Allows 1 MiB per file, so the 2 MiB write below fails on the way. The hard limit stays as it
    // is, because an ordinary process could not raise it again.
    const rlimit fullDisk{1 << 20, usual.rlim_max};
    // Going past the limit raises SIGXFSZ, which ends the process by default; ignored, it leaves
    // the write to fail with an error.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    ::setrlimit(RLIMIT_FSIZE, &fullDisk);
    EXPECT_THAT([&] { WriteFile(file, std::string(2 << 20, 'x')); }, FailsWith("save.txt: File too large"));
    ::setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);

    EXPECT_EQ(ReadFile(file), std::string("se\0cond", 7));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / "new"), {}), 1);
    EXPECT_THAT([&] { ReadFile(folder / "absent"); }, FailsWith("absent: No such file"));
    EXPECT_THAT([&] { ReadFile(folder / "new"); }, FailsWith("new: Is a directory"));
}

TEST(Files, KilledWritersLeaveAWholeFileAndNoLitterForLong) {
    const TemporaryFolder folder;
    const fs::path file = folder / "save.txt";
    const auto writeForever = [&] {
        // Each file is 1 MiB of a single letter, so a mix of two writes or a short one shows in
        // the comparison below.
        for (char letter = 'a';; letter = letter == 'z' ? 'a' : letter + 1)
            WriteFile(file, std::string(1 << 20, letter));
    };
    WriteFile(file, std::string(1 << 20, 'a'));
    // Ten rounds with two writers each; kills also gives the milliseconds before they end, from 0
    // to 18.
    for (int kills = 0; kills < 20; kills += 2) {
        {
            const MortalProcess one(writeForever), other(writeForever);
            std::this_thread::sleep_for(std::chrono::milliseconds(kills));
        }
        const std::string text = ReadFile(file);
        ASSERT_EQ(text, std::string(1 << 20, text.at(0)));
        // A killed writer may leave a temporary file; the next write has to clear it away.
        WriteFile(file, text);
        ASSERT_EQ(std::distance(fs::directory_iterator(folder.GetPath()), {}), 1);
    }
}

TEST(Files, APrivateProgramsFilesAreForItsUserAlone) {
    const TemporaryFolder folder;
    // With this mask alone new files could be readable by others, so the strict permissions below
    // are due to KeepFilesPrivate.
    const mode_t usual = ::umask(022);
    KeepFilesPrivate();
    WriteFile(folder / "new/save.txt", "");
    ::umask(usual);
    EXPECT_EQ(status(folder / "new").permissions(), fs::perms::owner_all);
    EXPECT_EQ(status(folder / "new/save.txt").permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST(Files, NamesThatLeaveTheirFolderAreRecognised) {
    for (const char* name : {"a", "common/prefab", "a..b/..c"}) EXPECT_TRUE(StaysInsideFolder(name)) << name;
    // a/../../b climbs out after going in, and a backslash counts as a separator too.
    for (const char* name : {"", "/etc", "..", "a/../../b", "a\\..\\b"}) EXPECT_FALSE(StaysInsideFolder(name)) << name;
}

TEST(Clock, LocalTimeUsesTheOffsetOfTheInstant) {
    // One hour ahead of UTC, two from the last Sunday of March to the last Sunday of October. The
    // rule is spelled out, so no time zone database is needed.
    const ScopedVariable zone("TZ", "CET-1CEST,M3.5.0,M10.5.0/3");
    constexpr std::int64_t kNewYear2019 = 1'546'300'800;
    // January to June have 181 days in 2019: 31 + 28 + 31 + 30 + 31 + 30.
    constexpr std::int64_t kFirstOfJuly = kNewYear2019 + 181 * 86400;
    EXPECT_EQ(Clock::ToLocal(kNewYear2019), (LocalTime{2019, 1, 1, 1}));
    EXPECT_EQ(Clock::ToLocal(kFirstOfJuly), (LocalTime{2019, 7, 1, 2}));
    EXPECT_EQ(Clock::FromLocal({2019, 7, 1, 2}), kFirstOfJuly);
    EXPECT_THAT([] { Clock::ToLocal(INT64_MAX); }, FailsWith("beyond the calendar"));

    const Engine engine;
    Clock::SetUtcOffset(8 * 3600);
    EXPECT_EQ(Clock::ToLocal(kNewYear2019), (LocalTime{2019, 1, 1, 8}));
    // Day 32 of December runs over into 1 January 2019, and midnight there comes 8 hours before
    // midnight UTC.
    EXPECT_EQ(Clock::FromLocal({2018, 12, 32}), kNewYear2019 - 8 * 3600);
}

TEST(Platform, AnEngineLeavesNothingBehindUnlessItUsesTheDesktop) {
    const TemporaryFolder home;
    const ScopedVariable dataHome("XDG_DATA_HOME", home.GetPath().c_str());
    fs::path temporary;
    {
        // This engine must be gone before the checks that follow the block, since its end is what
        // removes the folder.
        const Engine engine;
        Clock::SetNow(7);
        Platform::GetSecrets().Store("password", "口令");
        temporary = Platform::GetPersistentFolder();
        WriteFile(temporary / "settings", "");
    }
    EXPECT_FALSE(fs::exists(temporary));
    EXPECT_TRUE(fs::is_empty(home.GetPath()));

    const Engine engine;
    EXPECT_NE(Clock::Now(), 7);
    EXPECT_EQ(Platform::GetSecrets().Load("password"), std::nullopt);
    Platform::UseDesktop("lantern");
    EXPECT_EQ(Platform::GetPersistentFolder(), home / "lantern");
    EXPECT_TRUE(Platform::IsReachable("127.0.0.1"));

    // With neither variable set there is no default place to derive, so the folder given must be
    // enough.
    const ScopedVariable noDataHome("XDG_DATA_HOME", nullptr);
    const ScopedVariable noHome("HOME", nullptr);
    Platform::UseDesktop("lantern", home / "chosen");
    EXPECT_EQ(Platform::GetPersistentFolder(), home / "chosen");
}

TEST(Platform, OnlyWebAddressesAreOpened) {
    const Engine engine;
    // Many programs would take --help as an option; the accepted address keeps its space and
    // semicolon as they are.
    for (const char* url : {"file:///etc/passwd", "--help", "https://example.org/a b;c"}) Platform::OpenUrl(url);
    EXPECT_THAT(Platform::GetOpenedUrls(), testing::ElementsAre("https://example.org/a b;c"));
    EXPECT_TRUE(TestLog::TakeError("is not a web address"));
}

TEST(Platform, AKeyringThatNeverAnswersHoldsTheGameUpOnce) {
    // In a process of its own, which ends at once: the desktop's libraries keep threads and memory for good.
    const RawSocket silentBus = RawSocket::Listen();
    const ScopedVariable bus("DBUS_SESSION_BUS_ADDRESS",
                             fmt::format("tcp:host=127.0.0.1,port={}", silentBus.GetPort()).c_str());
    const auto remembersForThisRun = [] {
        KeyringStore keyring("lantern");
        const bool emptyAtFirst = !keyring.Load("password");
        // Timing starts after the first Load has given up; the later calls must not wait for the
        // bus again.
        const auto givenUp = std::chrono::steady_clock::now();
        keyring.Store("password", "口令");
        const bool remembers = keyring.Load("password") == "口令" && !keyring.Load("another");
        return emptyAtFirst && remembers && std::chrono::steady_clock::now() - givenUp < std::chrono::seconds(1);
    };
    EXPECT_EXIT(std::_Exit(remembersForThisRun() ? 0 : 1), testing::ExitedWithCode(0), "");
}

TEST(Network, NumbersResolveToThemselves) {
    EXPECT_THAT(ResolveHost("127.0.0.1"), testing::ElementsAre(IpAddress{AddressFamily::IPv4, "127.0.0.1"}));
    EXPECT_THAT(ResolveHost(""), testing::IsEmpty());
    for (const char* host : {"127.0.0.1", ""}) EXPECT_TRUE(HostLookup(host).IsDone());
    EXPECT_EQ(IpAddress::Parse("::1").family, AddressFamily::IPv6);
    EXPECT_FALSE(IsLoopbackHost("127.example.org"));
}

TEST(Network, ANameIsLookedUpInTheBackground) {
    HostLookup lookup("localhost");
    while (!lookup.IsDone()) std::this_thread::yield();
    EXPECT_THAT(lookup.TakeAddresses(), testing::Contains(IpAddress::Parse("127.0.0.1")));
}

// Throws on each call, as the last valid index is size() - 1. Not inlined, and with work left
// after the call, it keeps a stack frame of its own for the log to name.
[[gnu::noinline]] int ReachPastTheEnd(const std::vector<int>& numbers) { return numbers.at(numbers.size()) + 1; }

TEST(CrashReporter, TheLogFileTellsWhereThingsWentWrong) {
    const TemporaryFolder folder;
    const auto stumbleThenCrash = [&] {
        // A limit of zero keeps the crash from writing a core file.
        const rlimit noCoreFile{};
        ::setrlimit(RLIMIT_CORE, &noCoreFile);
        const CrashReporter reporter(folder / "game.log");
        CrashReporter::CaptureExceptions("5e17a4b90c");
        // Guarded catches the error, so the process lives on to the crash.
        Guarded([] { ReachPastTheEnd({}); });
        std::raise(SIGSEGV);
    };
    EXPECT_EXIT(stumbleThenCrash(), testing::KilledBySignal(SIGSEGV), "");

    const std::string log = ReadFile(folder / "game.log");
    const std::size_t crash = log.find("fatal signal: Segmentation fault");
    ASSERT_NE(crash, std::string::npos) << log;
    // The part before the signal comes from the exception and names the function that threw.
    EXPECT_THAT(log.substr(0, crash), AllOf(HasSubstr("uncaught error"), HasSubstr("ReachPastTheEnd")));
    EXPECT_THAT(log.substr(crash), HasSubstr("DeviceTest.cpp:"));
}

}  // namespace
}  // namespace selvarn
