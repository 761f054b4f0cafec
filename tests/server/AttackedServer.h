#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/net/wire/Wire.h"
#include "engine/platform/Files.h"
#include "server/Dispatcher.h"
#include "server/ServerOptions.h"
#include "server/storage/Player.h"

namespace selvarn::server {

/// The server's handlers without a network, and two players who own some of everything: one who sends what no client
/// would, and a bystander.
class AttackedServer {
public:
    /// Where its clock stands.
    static constexpr std::int64_t kTime = 4'102'617'600;
    static constexpr const char* kAttacker = "lin";
    /// Of both players.
    static constexpr const char* kPassword = "open sesame";

    AttackedServer();

    /// The message of a line like `SetHeadIdReq {"HeadId":2}`, with null for a body that is no JSON.
    static Wire::Message ReadLine(std::string_view line);
    /// Those of all files in the folder, in the order of their names.
    static std::vector<Wire::Message> ReadLines(const std::filesystem::path& folder);

    /// Returns whether the server did what it was asked. A refusal has changed nothing.
    bool Send(const Wire::Message& message);
    /// Puts both records back as they were.
    void Restore();

    const std::filesystem::path& GetDataFolder() const { return folder.GetPath(); }
    Player LoadAttacker() { return Load(attacker); }
    Player LoadBystander() { return Load(bystander); }

private:
    AccountId Create(const std::string& name);
    Player Load(AccountId id);

    TemporaryFolder folder;
    ServerOptions options;
    Dispatcher dispatcher;
    Player rich;
    AccountId attacker;
    AccountId bystander;
};

}  // namespace selvarn::server
