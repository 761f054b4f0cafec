#include "server/Request.h"

#include "client/net/KNetName.h"
#include "client/net/wire/Wire.h"
#include "engine/base/Strings.h"

namespace selvarn::server {
namespace {

/// Of a record's payload. The rest of the frame is for what a login adds by itself.
constexpr std::size_t kMaxRecordSize = Wire::kMaxPayloadSize - (4 << 10);
/// Records up to this length fit, whatever they hold.
constexpr std::size_t kHarmlessLength = kMaxRecordSize / 4 * 3 - (1 << 10);

}  // namespace

void Context::ActFor(AccountId account, const Handler& act) const {
    const Json noBody;
    Request request(*this, noBody, account);
    act(request);
    pushes.push_back(request.Finish());
}

Request::Request(const Context& context, const Json& body, std::optional<AccountId> account)
    : Context(context), body(body), outcome{.account = account} {}

void Request::ActFor(AccountId account, const Handler& act) {
    account == outcome.account ? act(*this) : Context::ActFor(account, act);
}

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
    isLogin = true;
}

Outcome Request::Finish() {
    SavePlayer();
    return std::move(outcome);
}

void Request::SavePlayer() {
    if (!player) return;
    // The login's own answer has shown that the record fits.
    if (!isLogin) CheckFitsLogin();
    accounts.Save(*outcome.account, *player);
}

/// A record that outgrew its frame would lock the player out for good. One that is too large already may still shrink.
void Request::CheckFitsLogin() {
    const std::string record = ToJsonText(*player);
    if (record.size() <= kHarmlessLength) return;
    const std::size_t size = Wire::Pack(record).size();
    if (size <= kMaxRecordSize) return;
    if (size > Wire::Pack(ToJsonText(accounts.Load(*outcome.account))).size()) throw Refusal("存档过大");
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

AccountId HttpCall::GetWriter(std::size_t index) const {
    const AccountId id = GetAccount(index);
    if (!isPlaying(id)) throw Refusal("player {} is not in the game", id);
    return id;
}

}  // namespace selvarn::server
