/*
 * Signs players in, creates their accounts and roles, and sends them their whole state. Password
 * work runs beside the request and yields a handler that goes on with a later one, so nothing may
 * be kept by reference in between. LogIn leads to Authenticate for a known name and to
 * CreateAccount for a new one, and both can end in Welcome. A reconnection takes the same password
 * check but skips Welcome.
 */
#include "engine/base/Utf8.h"
#include "server/ServerOptions.h"
#include "server/features/Features.h"
#include "server/rules/NewPlayer.h"
#include "server/rules/RoleName.h"
#include "server/rules/TimedEvents.h"
#include "server/rules/Upkeep.h"
#include "server/runs/Run.h"

namespace selvarn::server {
namespace {

constexpr int kLongestAccount = 128;
constexpr const char* kWrongPassword = "账号或密码错误";

struct Login {
    std::string Account;
    std::string Pwd;
    SELVARN_JSON(Account, Pwd);
};

/// Goes on once the password is found to be right.
void Authenticate(Request& request, const Login& login, const Accounts::Credentials& known, Handler next) {
    // Everything is captured by copy, since the references may be gone when the work runs. The
    // account is set in the returned handler, before next, which asks for the player.
    request.WorkBeside([=]() -> Handler {
        if (!VerifyPassword(login.Pwd, known.passwordHash)) throw Refusal(kWrongPassword);
        return [id = known.id, next](Request& later) {
            later.SetAccount(id);
            next(later);
        };
    });
}

void SendPlayer(Request& request, std::string_view name) {
    Run::DropHeld(request);
    AnnounceEvents(request, request.GetPlayer());
    request.Send(name, Json::Object({{"Player", request.GetPlayer()}}));
}

void Welcome(Request& request) {
    request.GetPlayer().LoginTime = request.now;
    BringUpToDate(request, request.GetPlayer());
    SendPlayer(request, CallBack::LoginRes);
}

void LogIn(Request& request);

void CreateAccount(Request& request, const Login& login) {
    if (login.Account.empty()) throw Refusal("请输入账号");
    if (Utf8::Length(login.Account) > kLongestAccount) throw Refusal("账号过长");
    if (login.Pwd.empty()) throw Refusal("请输入密码");
    request.WorkBeside([login, cost = request.options.passwordCost]() -> Handler {
        // The hash is made while this capture is set up, thus in the work beside; the handler
        // itself only uses the result.
        return [login, hash = HashPassword(login.Pwd, cost)](Request& later) {
            // Another connection may have taken the name in the meantime.
            if (later.accounts.Find(login.Account)) return LogIn(later);
            const AccountId id = later.accounts.Create(login.Account, hash);
            // Saved before the account is set, as Welcome at once asks for this account's player.
            later.accounts.Save(id, MakeNewPlayer(later, id, login.Account));
            later.SetAccount(id);
            Welcome(later);
        };
    });
}

void LogIn(Request& request) {
    const auto login = request.body.As<Login>();
    const auto known = request.accounts.Find(login.Account);
    known ? Authenticate(request, login, *known, Welcome) : CreateAccount(request, login);
}

/// The first message on a new connection after the old one broke.
void RefreshPlayer(Request& request) {
    const auto login = request.body.As<Login>();
    const auto known = request.accounts.Find(login.Account);
    // Unlike LogIn, this creates no account, and an unknown name gets the same message as a wrong
    // password.
    if (!known) throw Refusal(kWrongPassword);
    Authenticate(request, login, *known, [](Request& later) {
        CatchUp(later);
        SendPlayer(later, CallBack::RefreshPlayerRes);
    });
}

void CreatePlayer(Request& request) {
    Player& player = request.GetPlayer();
    // An empty name marks a role that is yet to be created, so a name once set blocks a second
    // creation.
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

}  // namespace

void AddLoginRoutes(Routes& routes) {
    routes.OnPublic(Require::LoginReq, LogIn);
    routes.OnPublic(Require::RefreshPlayerReq, RefreshPlayer);
    routes.OnPublic(Require::CreatePlayReq, CreatePlayer);
    routes.OnPublic(Require::LogoutReq, LogOut);
    // The practice store takes no money, so nobody is owed a rebate.
    routes.On(Require::RebateCheckReq, [](Request&) {});
}

}  // namespace selvarn::server
