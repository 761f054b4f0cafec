/*
 * Checks the message format from text to frame, along with small helpers and records used near it.
 * A request text starts with a digest, is packed into a payload and gets a length in front; the
 * cutter recovers payloads from bytes that arrive in pieces. No connection is opened, so a failure
 * here points at the format itself.
 */
#include "client/net/NetHelpers.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/wire/Wire.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

TEST(Wire, FramesAgreeWithThoseOfOtherTools) {
    // Made with Python's hashlib, gzip and base64.
    const std::string text = R"(ddd1bf2bdf96d2555ce03ba954e2fd82{"GetServerTimeReq":{}})";
    const std::string request =
        "H4sIAAAAAAACA0tJSTFMSjNKSkmzNEsxMjU1TU41ME5KtDQ1STVKS7EwqlZyTy0JTi0qSy0KycxNDUotVLKqrq0FAOVf7Pc3AAAA";
    const std::string reply = "H4sIAAAAAAACA6tWck8tCU4tKkstCsnMTQ1KLVayqlZCCChZGdbWAgAgJREoJQAAAA==";

    // Dropping two bytes removes the length. The unpacked texts are compared because two gzip
    // implementations may compress the same text differently.
    EXPECT_EQ(Wire::Unpack(Wire::EncodeRequest({"GetServerTimeReq"}, "sample").substr(2)), text);
    EXPECT_EQ(Wire::DecodeRequest(request, "sample").name, "GetServerTimeReq");
    EXPECT_EQ(Wire::DecodeReply(reply).body["ServerTime"], 1);
    // The length is written low byte first, so 0x81F2 becomes F2 81.
    EXPECT_EQ(Wire::Frame(std::string(0x81F2, 'x')).substr(0, 3), "\xF2\x81x");
}

TEST(Wire, AStreamMayBeSplitAtAnyByte) {
    // A length of 384 needs both bytes, 80 01, so a cut between them is a real test.
    const std::string middle(0x180, 'x');
    const std::string stream = Wire::Frame("first") + Wire::Frame("") + Wire::Frame(middle) + Wire::Frame("last");
    // Both ends are included, so one of the two reads may be empty.
    for (std::size_t split = 0; split <= stream.size(); ++split) {
        Wire::FrameCutter cutter;
        std::vector<std::string> payloads;
        for (const std::string& read : {stream.substr(0, split), stream.substr(split)}) {
            cutter.Append(read);
            while (const auto payload = cutter.Next()) payloads.emplace_back(*payload);
        }
        ASSERT_THAT(payloads, ElementsAre("first", "", middle, "last")) << split;
        ASSERT_EQ(cutter.GetPendingSize(), 0);
    }
}

TEST(Wire, SizesHaveTheirLimits) {
    EXPECT_EQ(Wire::Frame(std::string(65535, 'x')).size(), 65537);
    EXPECT_THAT([] { Wire::Frame(std::string(65536, 'x')); }, FailsWith("65536 bytes does not fit"));
    // Spaces compress to a small payload, so this limit concerns the unpacked text.
    EXPECT_THAT([] { Wire::Unpack(Wire::Pack(std::string(Wire::kMaxTextSize + 1, ' '))); }, FailsWith("more than"));
}

TEST(Wire, OnlyPasswordsAreMasked) {
    // Escaped quotes do not end a password early, numbers are masked as text, and a value cut
    // short is masked to its end. The word Pwd inside a string or a longer key is left alone.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"A":{"Pwd":"a\"b\\","Name":"Pwd"}})", R"({"A":{"Pwd":"******","Name":"Pwd"}})"},
        {R"([{"pwd" : 1234},{"Pwd":""}])", R"([{"pwd" : "******"},{"Pwd":"******"}])"},
        {R"({"Say":"\"Pwd\":1","OldPwd":2})", R"({"Say":"\"Pwd\":1","OldPwd":2})"},
        {R"({"Pwd":"cut sho)", R"({"Pwd":"******")"},
    };
    for (const auto& [text, masked] : cases) EXPECT_EQ(Wire::MaskPasswords(text), masked);
}

TEST(NetHelpers, ServeScripts) {
    KNetInfo info("SetNameReq");
    info.Add("Name", "青");
    EXPECT_EQ(info.GetInfo().Dump(), R"({"SetNameReq":{"Name":"青"}})");
    EXPECT_TRUE(MsgHepler::TranStrToJO("null").IsNull());
    EXPECT_THAT([] { MsgHepler::TranStrToJO("[]"); }, FailsWith("expected an object"));
    // Upper-case hex digits are accepted.
    EXPECT_TRUE(KMD5Help::verifyMd5Hash("abc", "900150983CD24FB0D6963F7D28E17F72"));
}

TEST(ServerRecords, ReadTheirWireSpellings) {
    auto server = ParseJson<JsonServerInfo>(R"({"Id":7,"DoMain":"a.example","TcpPort":"3563","Name":"A"})");
    EXPECT_EQ(server.DoMain, "a.example");
    EXPECT_EQ(server.GetPort(), 3563);
    EXPECT_EQ(server.ToString(), "id: 7 :A");
    server.TcpPort = "abc";
    // A port that is not a number reads as 0 and does not throw.
    EXPECT_EQ(server.GetPort(), 0);

    const auto config = ParseJson<ConfigModel>(R"({"RollingMsg":{"EndTime":4102444800}})");
    // This value exceeds 2147483647, so the field needs more than 32 signed bits.
    EXPECT_EQ(config.RollingMsg->EndTime, 4'102'444'800);
    EXPECT_FALSE(config.Events);
}

}  // namespace
}  // namespace selvarn
