#include "client/screens/dreamland/events/MapFightingUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void MapFightingUICtr::OpenInfo(Shared<MapItemData>) { NotBuiltYet("MapFightingUICtr::OpenInfo"); }

void MapFightingUICtr::Init() { NotBuiltYet("MapFightingUICtr::Init"); }

void MapFightingUICtr::Exit() { NotBuiltYet("MapFightingUICtr::Exit"); }

void MapFightingUICtr::UpdateInfo(Shared<MapItemData>) { NotBuiltYet("MapFightingUICtr::UpdateInfo"); }

void MapFightingUICtr::WriteEffectAnim() { NotBuiltYet("MapFightingUICtr::WriteEffectAnim"); }

void MapFightingUICtr::UpdateDescInfo() { NotBuiltYet("MapFightingUICtr::UpdateDescInfo"); }

void MapFightingUICtr::BtnOneClick() { NotBuiltYet("MapFightingUICtr::BtnOneClick"); }

void MapFightingUICtr::BtnTwoClick() { NotBuiltYet("MapFightingUICtr::BtnTwoClick"); }

void MapFightingUICtr::BtnThreeClick() { NotBuiltYet("MapFightingUICtr::BtnThreeClick"); }

void MapFightingUICtr::ChoiceClick(int) { NotBuiltYet("MapFightingUICtr::ChoiceClick"); }

std::optional<std::array<int, 2>> MapFightingUICtr::GetPrice(int) const {
    NotBuiltYet("MapFightingUICtr::GetPrice");
    return {};
}

void MapFightingUICtr::UpdateSelectTexInfo() { NotBuiltYet("MapFightingUICtr::UpdateSelectTexInfo"); }

std::vector<std::string> MapFightingUICtr::GetFightingDesc(int) const {
    NotBuiltYet("MapFightingUICtr::GetFightingDesc");
    return {};
}

std::string MapFightingUICtr::GetFightingDescOne(int) const {
    NotBuiltYet("MapFightingUICtr::GetFightingDescOne");
    return {};
}

bool MapFightingUICtr::OneLineEnough(std::string) const {
    NotBuiltYet("MapFightingUICtr::OneLineEnough");
    return {};
}

void MapFightingUICtr::RealDeal(int) { NotBuiltYet("MapFightingUICtr::RealDeal"); }

Shared<TplMapEvent> MapFightingUICtr::FindNextEvent(int) {
    NotBuiltYet("MapFightingUICtr::FindNextEvent");
    return {};
}

void MapFightingUICtr::EnterEvent(const Shared<TplMapEvent>&) { NotBuiltYet("MapFightingUICtr::EnterEvent"); }

void MapFightingUICtr::Guess(int) { NotBuiltYet("MapFightingUICtr::Guess"); }

void MapFightingUICtr::deelInfo(int) { NotBuiltYet("MapFightingUICtr::deelInfo"); }

void MapFightingUICtr::cardAddPower(Shared<JsonCardModel>, const std::string&) {
    NotBuiltYet("MapFightingUICtr::cardAddPower");
}

void MapFightingUICtr::DealEventFinsh(const std::string&) { NotBuiltYet("MapFightingUICtr::DealEventFinsh"); }

void MapFightingUICtr::DealBaseInfo() { NotBuiltYet("MapFightingUICtr::DealBaseInfo"); }

void MapFightingUICtr::SetCharInfo(int) { NotBuiltYet("MapFightingUICtr::SetCharInfo"); }

}  // namespace selvarn
