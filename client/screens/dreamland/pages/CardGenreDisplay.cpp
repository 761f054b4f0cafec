/*
 * Counts how often each genre occurs in the run's deck and lists the counts as rows of
 * GenreWidget. RefreshGenreData recounts the deck, rebuilds the rows and sets the toggle from the
 * saved setting. The rows go into whichever of two lists content_list names, so isSelectCardMode,
 * which changes that list without filling it, needs a refresh after it. The toggle writes the
 * setting through BtnShowChange.
 */
#include "client/screens/dreamland/pages/CardGenreDisplay.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/battle/CardModel.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/screens/dreamland/pages/GenreWidget.h"
#include "client/tables/cards/TplCard.h"
#include "client/widgets/cards/GenreTag.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Toggle.h"

namespace selvarn {
namespace {

/// Beyond these rows, the display rises by a row for each.
constexpr int kRowsAtRest = 4;
constexpr float kRowHeight = 40;

}  // namespace

SELVARN_COMPONENT(CardGenreDisplay);

Ref<CardGenreDisplay> CardGenreDisplay::Create() {
    const Ref<Node> node = KLoad::LoadGo(eABType::DreamPrefab, "CardGenreDisplay")->Instantiate({});
    const Ref<CardGenreDisplay> display = node->GetComponent<CardGenreDisplay>();
    display->Init();
    return display;
}

std::vector<GenreCount> CardGenreDisplay::CountGenres(const std::vector<Shared<CardModel>>& cards) {
    std::vector<GenreCount> genres;
    for (const Shared<CardModel>& card : cards) {
        for (const int id : card->Tpl()->genres()) {
            const auto known = std::ranges::find(genres, id, &GenreCount::id);
            // An id met for the first time gets an entry with count 0 and is then counted like a
            // known one. Cards with genres {3}, {5, 3} and {5} give 3 and 5 a count of 2 each, and
            // the stable sort keeps 3 in front.
            ++(known == genres.end() ? genres.emplace_back(id) : *known).count;
        }
    }
    std::ranges::stable_sort(genres, std::greater{}, &GenreCount::count);
    return genres;
}

void CardGenreDisplay::Init() {
    KUIPanel::Init();
    // Must be set before RefreshGenreData below, which builds its rows under this list.
    content_list = content_list_1;
    toggle = GetGo<Toggle>("toggleGenre");
    toggle->onValueChanged.Add({this, &CardGenreDisplay::BtnShowChange});
    toggle->GetNode()->SetActive(false);
    RefreshGenreData();
}

void CardGenreDisplay::RefreshGenreData() {
    UpdateInfo(CountGenres(DreamPlayerMng::Instance().deck.GetAllCards()));
    toggle->SetOn(KGameSetupSingleton::Instance().isGenre());
}

void CardGenreDisplay::UpdateInfo(const std::vector<GenreCount>& genres) {
    for (const Ref<Node>& row : content_list->GetChildren()) row->Destroy();
    for (const GenreCount& genre : genres) GenreWidget::create(genre.id, genre.count, content_list);
    // In select mode six genres leave two beyond the four, so the panel moves by 80; four or fewer
    // leave it at 0.
    const int beyond = isSelectCard ? std::max(0, static_cast<int>(genres.size()) - kRowsAtRest) : 0;
    GetNode()->SetLocalPosition({0, kRowHeight * static_cast<float>(beyond)});
}

void CardGenreDisplay::isSelectCardMode(bool flag) {
    isSelectCard = flag;
    toggle->GetNode()->SetActive(flag);
    bg2->SetActive(flag);
    content_list = flag ? content_list_1 : content_list_2;
    content_list_1->SetActive(flag && KGameSetupSingleton::Instance().isGenre());
    content_list_2->SetActive(!flag);
}

void CardGenreDisplay::BtnShowChange(bool isDisplay) {
    content_list->SetActive(isDisplay);
    // Saved before the refresh, because that reads the setting back into the toggle.
    KGameSetupSingleton::Instance().setGenre(isDisplay);
    if (isDisplay) {
        RefreshGenreData();
    } else {
        GetNode()->SetLocalPosition({});
    }
    for (const Ref<GenreTag>& tag : KTool::GetUIParent()->GetComponentsInChildren<GenreTag>()) {
        tag->setVisible(isDisplay);
    }
}

}  // namespace selvarn
