#include "client/robot/RobotMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void RobotMng::Enter(Shared<ISceneData>) {}

void RobotMng::Exit() {}

void RobotMng::Enter() { NotBuiltYet("RobotMng::Enter"); }

void RobotMng::Init() { NotBuiltYet("RobotMng::Init"); }

}  // namespace selvarn
