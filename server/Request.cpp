#include "server/Request.h"

#include "client/net/KNetName.h"
#include "client/net/wire/Wire.h"
#include "engine/base/Strings.h"

namespace selvarn::server {
namespace {

/// No client handles it, but like any message it takes the wait overlay down.
constexpr std::string_view kAcknowledgement = "AckRes";

}  // namespace

Request::Request(const Context& context, const Json& body, std::optional<AccountId> account)
    : Context(context), body(body), outcome{.account = account} {}

Player& Request::GetPlayer() {
    if (!outcome.account) throw Refusal("请先登录");
    if (!player) player = accounts.Load(*outcome.account);
    return *player;
}

void Request::Send(std::string_view name, Json message) {
    outcome.frames += Wire::EncodeReply({std::string(name), std::move(message)});
}

void Request::Confirm(std::string_view name) { Send(name, Json::Object({{"Result", 1}})); }

void Request::Warn(std::string_view text) { Send(KNetName::CallBack::WarningRes, Json::Object({{"Msg", text}})); }

void Request::SetAccount(std::optional<AccountId> id) {
    SavePlayer();
    player.reset();
    outcome.account = id;
}

Outcome Request::Finish() {
    SavePlayer();
    if (outcome.frames.empty()) Send(kAcknowledgement);
    return std::move(outcome);
}

void Request::SavePlayer() {
    if (player) accounts.Save(*outcome.account, *player);
}

const std::string& HttpCall::GetText(std::size_t index) const {
    if (index >= arguments.size()) throw Refusal("argument {} is missing", index + 1);
    return arguments[index];
}

int HttpCall::GetNumber(std::size_t index) const {
    const std::optional<int> number = ParseInt(GetText(index));
    if (!number) throw Refusal("argument {} is no number", index + 1);
    return *number;
}

AccountId HttpCall::GetAccount(std::size_t index) const {
    const AccountId id = GetNumber(index);
    if (!accounts.Has(id)) throw Refusal("there is no player {}", id);
    return id;
}

}  // namespace selvarn::server
