#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/content/Content.h"
#include "server/storage/Accounts.h"

namespace selvarn::server {

struct ServerOptions;

/// Thrown by a handler to turn a request down. Nothing that the handler changed or sent takes effect, and the player
/// reads the text as a floating message.
class Refusal : public Error {
public:
    using Error::Error;
};

class Request;
using Handler = std::function<void(Request&)>;
struct Outcome;

/// What every handler may use, inside the request's transaction.
struct Context {
    /// Does what a request of that player would do, unasked. His client, if it is connected, gets all that is sent,
    /// once the present request is committed.
    ///
    ///     request.ActFor(friendsId, [](Request& request) { Ledger(request).Award({{kGoldLeaves, 100}}); });
    void ActFor(AccountId account, const Handler& act) const;

    /// With the ports that the server really got.
    const ServerOptions& options;
    const Tables& tables;
    const StartingCollection& start;
    const Rivals& rivals;
    const DrawChances& draw;
    const EventCalendar& events;
    Database& database;
    Accounts& accounts;
    /// For `Dice`.
    const std::string& drawSecret;
    /// In Unix seconds.
    std::int64_t now;
    /// What `ActFor` has sent.
    std::vector<Outcome>& pushes;
};

/// What takes long and touches nothing that requests share, such as the hash of a password. It returns the handler that
/// carries on with the result.
using SlowWork = std::function<Handler()>;

/// What a message has led to, once it is committed.
struct Outcome {
    /// For the sender, ready for the wire.
    std::string frames;
    /// Whom the sender's connection stands for from now on.
    std::optional<AccountId> account;
    /// When set, the answer is still to come.
    SlowWork slowWork;
    /// The client has to reconnect, and so to go on from its record.
    bool endsConnection = false;
};

/// One message from a client, while its handler runs.
class Request : public Context {
public:
    Request(const Context& context, const Json& body, std::optional<AccountId> account);

    /// For the sender himself, this is his own request.
    void ActFor(AccountId account, const Handler& act);

    bool IsLoggedIn() const { return outcome.account.has_value(); }
    /// The sender's record. Changes to it are stored when the handler returns, unless they make it too large for a
    /// login. Refuses a sender who is not logged in.
    Player& GetPlayer();

    /// A reply or a push to the sender. All go out in this order, after the commit.
    void Send(std::string_view name, Json message = Json::Object());
    /// The reply that only says that it has worked.
    void Confirm(std::string_view name);
    /// A floating message. Unlike a `Refusal`, it undoes nothing.
    void Warn(std::string_view text);

    /// Makes the sender's connection stand for this account, or for none. An account has one connection at a time.
    void SetAccount(std::optional<AccountId> id);

    /// Has this done beside the other requests. The sender's own next ones wait until the handler that it returns has
    /// answered.
    void WorkBeside(SlowWork work) { outcome.slowWork = std::move(work); }

    /// Stores the record. For the dispatcher.
    Outcome Finish();

    const Json& body;

private:
    void SavePlayer();
    void CheckFitsLogin();

    std::optional<Player> player;
    bool isLogin = false;
    Outcome outcome;
};

/// One GET to the HTTP service, while its handler runs.
struct HttpCall : Context {
    /// Both refuse an argument that is missing or malformed.
    const std::string& GetText(std::size_t index) const;
    int GetNumber(std::size_t index) const;
    /// The account whose player id stands there. Refuses when there is none. An id is no proof of who is asking.
    AccountId GetAccount(std::size_t index) const;
    /// The same for whoever writes in that player's name. Refuses unless he is in the game now.
    AccountId GetWriter(std::size_t index) const;

    /// The path's segments after the route's own word, decoded.
    std::vector<std::string> arguments;
    const std::function<bool(AccountId)>& isPlaying;
};

}  // namespace selvarn::server
