/*
 * Turns the two character values into states, words, a sprite name and places on screen. `Show`
 * reads the current values on each call and hands them to `ShowAxis`, which draws one axis from
 * `GetState`, `GetCharDesc` and `GetLinePos`. The static methods need no instance, so the same
 * rules can serve other screens.
 */
#include "client/screens/dreamland/map/MapHeroMoreInfo.h"

#include <algorithm>

#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

// By state.
constexpr std::array<const char*, 3> char1Info = {"混乱", "中立", "守序"};
constexpr std::array<const char*, 3> char2Info = {"邪恶", "中立", "善良"};

bool IsState(int state) { return state >= MapHeroMoreInfo::kLow && state <= MapHeroMoreInfo::kHigh; }

}  // namespace

SELVARN_COMPONENT(MapHeroMoreInfo);

// Values from -1 to 1 are neutral; -2 is already low, and 2 is high.
int MapHeroMoreInfo::GetState(int value) { return value < -1 ? kLow : value > 1 ? kHigh : kNeutral; }

std::string MapHeroMoreInfo::GetCharSprInfo(int state1, int state2) {
    if (!IsState(state1) || !IsState(state2)) return "char01";
    // Counts from 1 in groups of three, with the high state of the first axis first: states 2 and
    // 0 give char01, 1 and 1 give char05, 0 and 2 give char09.
    return fmt::format("char{:02}", (kHigh - state1) * 3 + state2 + 1);
}

std::string MapHeroMoreInfo::GetCharDesc(int curState, int value, bool isChar1, int showNum) {
    const std::string word = I18n::GetText((isChar1 ? char1Info : char2Info).at(curState)) + " ";
    // A neutral value matches neither pole, so both words then appear without a number.
    if (curState != showNum) return word;
    return word + (value > 0 ? "+" : "") + std::to_string(value);
}

void MapHeroMoreInfo::Init() { Hide(); }

void MapHeroMoreInfo::Show() {
    GetNode()->SetActive(true);
    DreamPlayerMng& player = DreamPlayerMng::Instance();
    ShowAxis({imgRed, imgLine1, texChar1, texChar2}, player.heroes.GetChar1(), true);
    ShowAxis({imgGreen, imgLine2, texChar3, texChar4}, player.heroes.GetChar2(), false);
    const auto exp = player.numbers.GetExp();
    texExp->SetText(fmt::format("{}{}/{}", I18n::GetText("经验:"), exp[0], exp[1]));
}

void MapHeroMoreInfo::Hide() { GetNode()->SetActive(false); }

void MapHeroMoreInfo::ShowAxis(const Axis& axis, int value, bool isChar1) const {
    const int state = GetState(value);
    // In the neutral state the marker is placed at the high pole too, but the next line hides it.
    axis.marker->GetNode()->SetWorldPosition((state == kLow ? axis.low : axis.high)->GetNode()->GetWorldPosition());
    axis.marker->SetEnabled(state != kNeutral);
    axis.low->SetText(GetCharDesc(kLow, value, isChar1, state));
    axis.high->SetText(GetCharDesc(kHigh, value, isChar1, state));
    const Ref<Node> line = axis.line->GetNode();
    line->SetAnchoredPosition({GetLinePos(value), line->GetAnchoredPosition().y});
}

float MapHeroMoreInfo::GetLinePos(int value) const {
    const float step = (endPos - startPos) / static_cast<float>(length);
    // Ten steps over 100 units make 10 each: 0 lies at 0 and 3 at 30, while -7 would be -70 and is
    // held at -50.
    return std::clamp(startPos + step * static_cast<float>(value + length / 2), startPos, endPos);
}

}  // namespace selvarn
