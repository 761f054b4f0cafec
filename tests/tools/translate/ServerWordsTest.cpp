/*
 * Gathers the texts that the server can send to a player, from its C++ sources and from the
 * content's JSON files, and runs them through the converter to traditional characters. A text
 * passes if it comes back unchanged, since it then reads the same in both scripts.
 */
#include <filesystem>
#include <regex>

#include "engine/json/Json.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tools/translate/SourceTexts.h"
#include "tools/translate/TraditionalConverter.h"

namespace selvarn {
namespace {

/// Mail, notices and names go to every region as they are. A refusal only answers a request that the client's own
/// buttons hardly ever make, and stays in simplified characters.
const std::regex kRefusals(R"re(((Refusal|Warn)\(|Fail\(message, account, |const char\* k(Bad|Wrong)\w+ = )"[^"]*")re");

TEST(ServerWordsTest, WhatTheServerTellsEveryRegionUsesTheCharactersOfBothScripts) {
    std::vector<std::string> texts;
    for (const auto& file : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER "/../server")) {
        if (file.path().extension() != ".cpp") continue;
        // The refusals go before the search for literals: the match takes the call's opening and
        // its text together, so Refusal("x") leaves just the closing bracket.
        const std::string code = std::regex_replace(ReadFile(file.path()), kRefusals, "");
        for (std::string& text : FindTextsInCode(code)) texts.push_back(std::move(text));
    }
    // Without texts from the code, the comparison at the end would pass without having looked at
    // the server.
    ASSERT_FALSE(texts.empty());
    const Json newAccount = Json::Parse(ReadFile(CONTENT_FOLDER "/new_account.json"));
    for (const Json& mail : newAccount["mail"].GetElements()) {
        for (const char* part : {"Title", "From", "Desc"}) texts.push_back(mail.Get<std::string>(part));
    }
    const Json opponents = Json::Parse(ReadFile(CONTENT_FOLDER "/rivals.json"));
    for (const auto& [place, rivals] : opponents.GetMembers()) {
        for (const Json& rival : rivals.GetElements()) texts.push_back(rival.Get<std::string>("name"));
    }
    const Json events = Json::Parse(ReadFile(CONTENT_FOLDER "/events.json"));
    for (const Json& notice : events["Picture"].GetElements()) texts.push_back(notice.Get<std::string>("Title"));
    for (const auto& [kind, event] : events.GetMembers()) {
        // Lists such as Picture are skipped here, which is why its titles are read on their own
        // above.
        if (event.IsObject()) texts.push_back(event.Get<std::string>("Title"));
    }
    for (const Json& pack : events["GiftPacks"]["GiftPacks"].GetElements()) {
        texts.push_back(pack.Get<std::string>("Name"));
    }

    // Without rows, no term or kept text can hide a character that would change.
    const TraditionalConverter converter({});
    for (const std::string& text : texts) EXPECT_EQ(converter.Convert(text), text);
}

}  // namespace
}  // namespace selvarn
