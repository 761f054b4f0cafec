/*
 * Runs the weaver program on small sources in a temporary folder and inspects what it leaves
 * there: the woven source, its report and its list of dependencies. A test passes its text to
 * Process, which returns the report, and may then ask PassesCheck whether the weaver accepts that
 * report. Weaving and checking are separate steps, so weaving can succeed where the check fails.
 */
#include <cstdlib>

#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

using testing::HasSubstr;

/// Runs the weaver with the build's settings, but with a cache of its own.
class WeaverTest : public testing::Test {
protected:
    // The cache lies in the temporary folder, so no test can be answered from an earlier run, and
    // the last test can count the entries.
    WeaverTest() { WriteFile(At("settings"), ReadFile(WOVEN_FOLDER "/settings") + "cache=" + At("cache") + "\n"); }

    std::string At(const std::string& name) const { return folder.GetPath() / name; }

    static bool Run(const std::string& arguments) {
        // Only an exit status of 0 counts as success. The program's normal output is thrown away,
        // but its error output still shows.
        return std::system(("\"" WEAVER_PROGRAM "\" " + arguments + " > /dev/null").c_str()) == 0;
    }

    /// Gives the report.
    std::string Process(const std::string& command, const std::string& name, const std::string& text) {
        WriteFile(At(name), text);
        // The weaver must succeed even on text that does not parse or misses a slot; such trouble
        // belongs in the report.
        EXPECT_TRUE(Run(fmt::format("{} '{}' '{}' '{}'", command, At("settings"), At("out.cpp"), At(name))));
        return ReadFile(At("out.cpp.slots"));
    }

    bool PassesCheck() const { return Run(fmt::format("check '{}'", At("out.cpp.slots"))); }

    TemporaryFolder folder;
};

TEST_F(WeaverTest, TheReportExplainsEachMethodWithoutASlot) {
    const std::string report = Process("weave", "Cup.cpp", R"(namespace selvarn {
        struct Cup {
            ~Cup() {}
            void Fill() {}
            void Empty() noexcept {}
            template <class T> void Hold(T) {}
        };
    })");
    // Of the four methods only Fill can have a slot; the other three are listed with their
    // reasons. Such reasons alone do not fail the check.
    EXPECT_THAT(report, HasSubstr("slots: 1\n"));
    EXPECT_THAT(report, HasSubstr("Cup::~Cup(): it is a destructor"));
    EXPECT_THAT(report, HasSubstr("Cup::Empty(): it is noexcept"));
    EXPECT_THAT(report, HasSubstr("Cup::Hold(T): it is a template"));
    EXPECT_TRUE(PassesCheck());
}

TEST_F(WeaverTest, AMethodInAHeaderFailsTheCheck) {
    EXPECT_THAT(Process("bind", "Cup.h", "namespace selvarn { struct Cup { void Fill() {} }; }"),
                HasSubstr("MISSING: Cup::Fill(): it is defined in its header"));
    EXPECT_FALSE(PassesCheck());
}

TEST_F(WeaverTest, AFileThatDoesNotParseGoesToTheCompilerAsItIsAndFailsTheCheck) {
    EXPECT_THAT(Process("weave", "Cup.cpp", "Saucer saucer;"), HasSubstr("unknown type name 'Saucer'"));
    // The text arrives unchanged after a line that names its file, so the compiler can report the
    // error itself.
    EXPECT_THAT(ReadFile(At("out.cpp")), testing::EndsWith("Cup.cpp\"\nSaucer saucer;\n"));
    EXPECT_FALSE(PassesCheck());
}

TEST_F(WeaverTest, FilesThatAreCompiledTogetherAreWovenTogether) {
    WriteFile(At("Cup.cpp"), "namespace selvarn { struct Cup { void Fill() {} }; }");
    // Jug uses Cup without including it, which works only if both files are processed as one, in
    // the order of the includes.
    WriteFile(At("Jug.cpp"), "namespace selvarn { struct Jug { void Pour(Cup) {} }; }");
    EXPECT_THAT(Process("weave", "Both.cpp", "#include \"Cup.cpp\"\n#include \"Jug.cpp\"\n"), HasSubstr("slots: 2\n"));
    const std::string woven = ReadFile(At("out.cpp"));
    EXPECT_LT(woven.find("Cup.cpp\"\nnamespace selvarn { struct Cup"),
              woven.find("Jug.cpp\"\nnamespace selvarn { struct Jug"));
    EXPECT_THAT(woven, testing::Not(HasSubstr("#include \"Cup.cpp\"")));
}

TEST_F(WeaverTest, AChangedHeaderIsNotAnsweredFromTheCache) {
    const std::string source = "#include \"" + At("Cup.h") + "\"\nnamespace selvarn { void Cup::Fill(Amount) {} }";
    // The source text stays the same while the header goes from short to float and back. A cache
    // that looked at the source alone would give the old type in the second round.
    for (const std::string type : {"short", "float", "short"}) {
        WriteFile(At("Cup.h"), "#pragma once\nnamespace selvarn { using Amount = " + type +
                                   "; struct Cup { void Fill(Amount); }; }");
        Process("weave", "Cup.cpp", source);
        EXPECT_THAT(ReadFile(At("out.cpp")), HasSubstr("= " + type + ";"));
        EXPECT_THAT(ReadFile(At("out.cpp.d")), HasSubstr(At("Cup.h")));
    }
    // The third round has the same input as the first, so three runs leave two entries.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(At("cache")), {}), 2);
}

}  // namespace
}  // namespace selvarn
