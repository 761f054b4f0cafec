/*
 * Feeds messages straight to the server's dispatcher and reads the frames it returns, with two
 * well-stocked accounts in a temporary folder. The constructor makes both accounts and keeps a
 * copy of the first one's record, which Restore writes back after Send has changed it. Records are
 * loaded and saved inside transactions of the dispatcher. ReadLine and ReadLines turn text into
 * messages for Send.
 */
#include "tests/server/AttackedServer.h"

#include <set>

#include "client/net/KNetName.h"
#include "engine/base/Strings.h"
#include "server/rules/Ledger.h"
#include "server/rules/NewPlayer.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

constexpr int kCheapPasswordCost = 1;
constexpr int kPlenty = 1000;
constexpr int kOpenStory = 101;
/// What the requests in tests/fuzz/seeds/RequestBodies pay with.
constexpr int kGoods[] = {7,    11,   12,   15,   16,    17,   18,    201,   202,   301,   302,   1001, 1011,
                          1012, 3002, 3003, 4001, 10126, 7001, 30001, 30002, 30003, 30004, 30005, 32001};

// Raises just those dreamlands, bounties and stories that the record has already, so they must be
// there before the call.
void Enrich(const Context& context, Player& player) {
    player.Name = "沈青崖";
    player.Diamond = 1'000'000;
    for (const int id : kGoods) player.Items[id] = {id, kPlenty};
    for (auto& [id, dreamland] : player.Dreamlands) dreamland.Progress = DreamlandProgress::kDailyProgress;
    for (int& count : player.Achievement) count = kPlenty;
    for (Bounty& bounty : player.Tasks.Task) bounty.Progress = kPlenty;
    for (auto& [id, story] : player.StoryInfo) {
        story.FinishNum = kPlenty;
        // True becomes 1: the rewards of the other stories count as fetched, while that of 101 is
        // still open.
        story.Fetch = id != kOpenStory;
    }
    player.Machine.Level = 20;
    player.Machine.Equip[3] = {.EquipId = 2};
    Ledger(context, player).GrantPieces({{.EquipId = 1}, {.EquipId = 1}, {.EquipId = 2}});
    BringUpToDate(context, player);
}

}  // namespace

// Members are set up in the order of their declaration: Create needs the dispatcher, which needs
// the options, which need the folder.
AttackedServer::AttackedServer()
    : options{.dataFolder = folder.GetPath(), .clock = [] { return kTime; }},
      dispatcher(options),
      attacker(Create(kAttacker)),
      bystander(Create("wei")) {
    // Sent before `rich` is loaded, so that whatever they write to the record belongs to the state
    // that Restore brings back.
    for (const char* request :
         {"GetEventsReq", "GetSteleReq", "GetShopInfoReq", "RefreshArenaInfoReq", "GetExpeditionReq"}) {
        Send({request, Json::Object()});
    }
    rich = Load(attacker);
}

Wire::Message AttackedServer::ReadLine(std::string_view line) {
    // Without a blank, find gives npos, for which substr would throw. So the length is taken
    // instead: `GetSteleReq` gives 11, thus the whole line as the name and an empty text for the
    // body.
    const std::size_t blank = std::min(line.find(' '), line.size());
    Wire::Message message{std::string(line.substr(0, blank)), nullptr};
    try {
        message.body = Json::Parse(line.substr(blank));
    } catch (const Error&) {
    }
    return message;
}

std::vector<Wire::Message> AttackedServer::ReadLines(const std::filesystem::path& folder) {
    // The iterator has no fixed order. The set sorts the paths, so that the same folder gives the
    // same sequence of messages.
    std::set<std::filesystem::path> files(std::filesystem::directory_iterator(folder), {});
    std::vector<Wire::Message> messages;
    for (const auto& file : files) {
        for (const std::string& line : Split(ReadFile(file), "\n")) {
            if (!line.empty()) messages.push_back(ReadLine(line));
        }
    }
    return messages;
}

AccountId AttackedServer::Create(const std::string& name) {
    AccountId id = 0;
    dispatcher.Transact([&](const Context& context) {
        id = context.accounts.Create(name, HashPassword(kPassword, kCheapPasswordCost));
        Player player = MakeNewPlayer(context, id, name);
        BringUpToDate(context, player);
        Enrich(context, player);
        context.accounts.Save(id, player);
    });
    return id;
}

Player AttackedServer::Load(AccountId id) {
    Player player;
    dispatcher.Transact([&](const Context& context) { player = context.accounts.Load(id); });
    return player;
}

bool AttackedServer::Send(const Wire::Message& message) {
    // The first frame alone decides, and an answer without a whole frame counts as not done.
    Wire::FrameCutter cutter;
    cutter.Append(dispatcher.Handle(message, attacker).frames);
    const auto answer = cutter.Next();
    // None yet when it takes long, as for a password.
    return answer && Wire::DecodeReply(*answer).name != KNetName::CallBack::WarningRes;
}

void AttackedServer::Restore() {
    dispatcher.Transact([&](const Context& context) { context.accounts.Save(attacker, rich); });
}

}  // namespace selvarn::server
