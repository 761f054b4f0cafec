#include "engine/base/Utf8.h"
#include "server/ServerOptions.h"
#include "server/features/Features.h"
#include "server/rules/NewPlayer.h"
#include "server/rules/RoleName.h"
#include "server/rules/Upkeep.h"
#include "server/runs/Run.h"

namespace selvarn::server {
namespace {

constexpr int kLongestAccount = 128;

struct Login {
    std::string Account;
    std::string Pwd;
    SELVARN_JSON(Account, Pwd);
};

AccountId CreateAccount(Request& request, const Login& login) {
    if (login.Account.empty()) throw Refusal("请输入账号");
    if (Utf8::Length(login.Account) > kLongestAccount) throw Refusal("账号过长");
    if (login.Pwd.empty()) throw Refusal("请输入密码");
    const AccountId id = request.accounts.Create(login.Account, HashPassword(login.Pwd, request.options.passwordCost));
    request.accounts.Save(id, MakeNewPlayer(request, id, login.Account));
    return id;
}

AccountId Authenticate(const std::optional<Accounts::Credentials>& known, const Login& login) {
    if (!known || !VerifyPassword(login.Pwd, known->passwordHash)) throw Refusal("账号或密码错误");
    return known->id;
}

void SendPlayer(Request& request, std::string_view name) {
    Run::DropHeld(request);
    request.Send(name, Json::Object({{"Player", request.GetPlayer()}}));
}

void LogIn(Request& request) {
    const auto login = request.body.As<Login>();
    const auto known = request.accounts.Find(login.Account);
    request.SetAccount(known ? Authenticate(known, login) : CreateAccount(request, login));
    request.GetPlayer().LoginTime = request.now;
    BringUpToDate(request, request.GetPlayer());
    SendPlayer(request, CallBack::LoginRes);
}

/// The first message on a new connection after the old one broke.
void RefreshPlayer(Request& request) {
    const auto login = request.body.As<Login>();
    request.SetAccount(Authenticate(request.accounts.Find(login.Account), login));
    CatchUp(request);
    SendPlayer(request, CallBack::RefreshPlayerRes);
}

void CreatePlayer(Request& request) {
    Player& player = request.GetPlayer();
    if (!player.Name.empty()) throw Refusal("角色已经创建");
    player.Name = ReadRoleName(request.body);
    request.Confirm(CallBack::CreatePlayerRes);
    BringUpToDate(request, player);
    SendPlayer(request, CallBack::LoginRes);
}

void LogOut(Request& request) {
    request.SetAccount(std::nullopt);
    request.Send(CallBack::LogoutRes, Json::Object({{"ExitGame", false}}));
}

void TellTime(Request& request) {
    request.Send(CallBack::GetServerTimeRes, Json::Object({{"ServerTime", request.now}}));
}

}  // namespace

void AddLoginRoutes(Routes& routes) {
    routes.OnPublic(Require::LoginReq, LogIn);
    routes.OnPublic(Require::RefreshPlayerReq, RefreshPlayer);
    routes.OnPublic(Require::CreatePlayReq, CreatePlayer);
    routes.OnPublic(Require::LogoutReq, LogOut);
    routes.OnPublic(Require::GetServerTimeReq, TellTime);
    // Nobody has paid this server, so it owes no rebate.
    routes.On(Require::RebateCheckReq, [](Request&) {});
}

}  // namespace selvarn::server
