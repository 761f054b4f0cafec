#include "tools/driver/monkey/Tastes.h"

#include "engine/base/Strings.h"
#include "engine/scene/Node.h"
#include "tools/driver/monkey/Dice.h"

namespace selvarn::Tastes {
namespace {

struct Liking {
    /// A part of the path.
    std::string_view control;
    float appeal;
};

/// The first that fits counts.
constexpr Liking kLikings[] = {
    {"/BtnLogin", 3},
    {"/shaolin", 8},
    {"/BtnServer", 8},
    {"/DreamProgressGetItem", 3},
    {"/CardItem_", 8},
};

struct Answer {
    std::string_view field;
    const char* text;
};

constexpr Answer kAnswers[] = {{"InputUserName", "player"}, {"InputPwd", "secret"}, {"InputName", "江湖客"}, {"input", "TINGYU"}};
constexpr float kAnswerChance = 0.7f;

constexpr const char* kAwkwardTexts[] = {
    "",          " ",      "0",   "-1",     "99999999999999999999", "{0}{}%s%n", "<color=red>侠",  "</b><size=900>",
    "'; --\"\\", "../a?b=c&d#", "😀𠀀é", "一\n二\t三", "长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长长",
};

}  // namespace

float Appeal(const Ref<Node>&, std::string_view path) {
    for (const Liking& liking : kLikings) {
        if (Contains(path, liking.control)) return liking.appeal;
    }
    return 1;
}

bool IsHandCard(const Node& node) { return node.GetName().starts_with("CardItem_"); }

std::string PickText(std::string_view field, Dice& dice) {
    for (const Answer& answer : kAnswers) {
        if (answer.field == field && dice.Chance(kAnswerChance)) return answer.text;
    }
    return dice.Pick(kAwkwardTexts);
}

}  // namespace selvarn::Tastes
