/*
 * Ties one dispatcher to the game service and one or two HTTP services, and lets the owning
 * program reach into the running server. Stored records are read and changed through the
 * dispatcher's transactions, so these calls take turns with the handlers. Functions passed in run
 * under the dispatcher's lock and must not call such a method again.
 */
#include "server/Server.h"

#include "client/net/wire/Wire.h"
#include "engine/platform/Platform.h"
#include "server/Dispatcher.h"
#include "server/rules/Ledger.h"
#include "server/transport/HttpService.h"
#include "server/transport/TcpService.h"

namespace selvarn::server {
namespace {

AccountId FindAccount(const Context& context, const std::string& loginName) {
    const auto account = context.accounts.Find(loginName);
    if (!account) throw Error("there is no account \"{}\"", loginName);
    return account->id;
}

}  // namespace

// The dispatcher comes first because the services refer to it; it is thus also destroyed last,
// after they are gone.
struct Server::Parts {
    explicit Parts(const ServerOptions& options)
        : dispatcher(options), tcp(options.port, options.frameSalt, dispatcher), http(options.httpPort, dispatcher) {
        dispatcher.runBetweenRequests = [this](const auto& work) { tcp.RunBetweenRequests(work); };
        dispatcher.push = [this](const Outcome& pushes) { tcp.Push(pushes); };
        dispatcher.isPlaying = [this](AccountId account) { return tcp.IsPlaying(account); };
    }

    Dispatcher dispatcher;
    TcpService tcp;
    HttpService http;
    std::optional<HttpService> overseasHttp;
};

Server::Server(ServerOptions chosen) : options(std::move(chosen)), parts(std::make_unique<Parts>(options)) {
    if (options.updateFolder.empty()) options.updateFolder = Platform::GetProgramFolder().parent_path() / "published";
    // The dispatcher refers to these same options, so the real ports have to be in place before
    // the services start and handlers read them.
    options.port = parts->tcp.GetPort();
    options.httpPort = parts->http.GetPort();
    if (options.overseasHttpPort) {
        options.overseasHttpPort = parts->overseasHttp.emplace(*options.overseasHttpPort, parts->dispatcher).GetPort();
    }
    // First, because the others' requests are handled on its thread.
    parts->tcp.Start();
    parts->http.Start();
    if (parts->overseasHttp) parts->overseasHttp->Start();
}

// Defaulted here, where `Parts` is complete, as the `unique_ptr` needs.
Server::~Server() = default;

void Server::Broadcast(std::string_view name, const Json& body) {
    parts->tcp.Broadcast(Wire::EncodeReply({std::string(name), body}));
}

void Server::DropConnections() { parts->tcp.DropConnections(); }

bool Server::IsEvenWith(const TcpTraffic& client) { return parts->tcp.IsEvenWith(client); }

Player Server::GetPlayer(const std::string& loginName) {
    Player stored;
    EditPlayer(loginName, [&](Player& player) { stored = player; });
    return stored;
}

void Server::EditPlayer(const std::string& loginName, const std::function<void(Player&)>& edit) {
    // Two parameters select the other overload; a lambda with one would call this method again.
    EditPlayer(loginName, [&](Player& player, Ledger&) { edit(player); });
}

void Server::EditPlayer(const std::string& loginName, const std::function<void(Player&, Ledger&)>& edit) {
    parts->dispatcher.Transact([&](const Context& context) {
        const AccountId account = FindAccount(context, loginName);
        Player player = context.accounts.Load(account);
        // The ledger works on the same copy that is saved below, and an edit that throws saves
        // nothing.
        Ledger ledger(context, player);
        edit(player, ledger);
        context.accounts.Save(account, player);
    });
}

void Server::ActFor(const std::string& loginName, const std::function<void(Request&)>& act) {
    // `Context::ActFor` must run between two requests of the game connections, so the wait for
    // that comes before the transaction.
    parts->tcp.RunBetweenRequests([&] {
        parts->dispatcher.Transact(
            [&](const Context& context) { context.ActFor(FindAccount(context, loginName), act); });
    });
}

}  // namespace selvarn::server
