/*
 * Fills one row of the achievement list with a text, a picture and up to five steps.
 * `ScrollCellInit` stores the list and looks up the widgets, and has to run before
 * `ScrollCellIndex`, which picks a line from that list. `ShowInfo` then draws the line, leaving
 * the steps to `UpdateState` and the choice of picture to `GetPicture`.
 */
#include "client/services/achievements/AchieveDesItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "client/tables/services/TplAchievement.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr int uiLenth = 5;

}  // namespace

SELVARN_COMPONENT(AchieveDesItemUICtr);

void AchieveDesItemUICtr::ScrollCellInit(const std::vector<Value>& args) {
    list = args.at(0).As<std::vector<Shared<TplAchievement>>>();
    // A later call only swaps the list. Without this return, `steps` would grow by five entries
    // each time.
    if (goodUICtr) return;
    goodUICtr = GetGo<GoodUICtr>("GoodUICtr");
    goodUICtr->Init({});
    for (int number = 1; number <= uiLenth; ++number) {
        steps.push_back({GetImg(fmt::format("img{}", number)), GetTex(fmt::format("tex{}", number))});
    }
}

void AchieveDesItemUICtr::ScrollCellIndex(int index) { ShowInfo(list.at(index)); }

void AchieveDesItemUICtr::ShowInfo(const Shared<TplAchievement>& line) {
    texDesc->SetText(line->GetDesc(line->GetIndex()));
    UpdateState(*line);
    goodUICtr->ShowInfo(GetPicture(line), GoodUICtr::kOwnCount);
    goodUICtr->ShowOrHideCount(false);
}

void AchieveDesItemUICtr::UpdateState(const TplAchievement& line) const {
    ShowTexNum(GetAchievePoint(line.GetAchieveType()));
    // With 3 goals `first` is 2, so places 0 and 1 are hidden and 2 to 4 show.
    const int first = uiLenth - static_cast<int>(line.number.size());
    for (int place = 0; place < uiLenth; ++place) {
        const auto& [img, tex] = steps[place];
        img->GetNode()->SetActive(place >= first);
        tex->GetNode()->SetActive(place >= first);
        // If one of those 3 goals is reached, place 2 is lit (0 < 1) and place 3 is not (1 < 1).
        // Hidden places also count as reached, which nobody sees.
        const bool reached = place - first < line.GetIndex();
        img->SetSprite(KLoad::LoadSprite(eABType::GameSprite, reached ? "achieve_normal" : "achieve_noColor"));
    }
}

void AchieveDesItemUICtr::ShowTexNum(int points) const {
    for (const Step& step : steps) step.tex->SetText(std::to_string(points));
}

int AchieveDesItemUICtr::GetAchievePoint(eAchieveType type) {
    return type == eAchieveType::Card || type == eAchieveType::HeroMeridians ? 2 : 5;
}

// Adding the offset of its kind turns the line's id into the id of the goods to draw. The count of
// 1 does not show, as `ShowInfo` hides it. For other types the line is its own picture.
Shared<IGoodUI> AchieveDesItemUICtr::GetPicture(const Shared<TplAchievement>& line) {
    switch (line->GetAchieveType()) {
        case eAchieveType::Hero:
        case eAchieveType::HeroMeridians:
            return MakeShared<JsonItemModel>(line->id + TplHero::HeroAdd, 1);
        case eAchieveType::Card:
            return MakeShared<JsonItemModel>(line->id + TplCard::CardAdd, 1);
        case eAchieveType::Dreamland:
            return MakeShared<JsonMapModel>(line->id + JsonMapModel::MapAdd, 1);
        case eAchieveType::Weapon:
            return MakeShared<JsonItemModel>(line->id + TplWeapon::WeaponItemAdd, 1);
        default:
            return line;
    }
}

}  // namespace selvarn
