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

}  // namespace selvarn
