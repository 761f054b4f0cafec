#include "client/game/LoginMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void LoginMng::Enter(Shared<ISceneData>) { NotBuiltYet("LoginMng::Enter"); }

void LoginMng::Exit() { NotBuiltYet("LoginMng::Exit"); }

void LoginMng::InitGame() { NotBuiltYet("LoginMng::InitGame"); }

Json LoginMng::GetUserInfo() const {
    NotBuiltYet("LoginMng::GetUserInfo");
    return Json::Object();
}

int LoginMng::GetServerId() const {
    NotBuiltYet("LoginMng::GetServerId");
    return 0;
}

std::string LoginMng::GetServerName() const {
    NotBuiltYet("LoginMng::GetServerName");
    return " ";
}

}  // namespace selvarn
