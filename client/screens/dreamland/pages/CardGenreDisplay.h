#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class CardModel;
class Toggle;

/// How many cards of a deck carry one genre.
struct GenreCount {
    int id = 0;
    int count = 0;
};

/// The genres of the run's deck, the most frequent first. It is a part of the screen that holds and initialises it.
class CardGenreDisplay : public KUIPanel {
public:
    static Ref<CardGenreDisplay> Create();
    /// The most frequent first; equal ones in the order in which they are met.
    static std::vector<GenreCount> CountGenres(const std::vector<Shared<CardModel>>& cards);

    void Init() override;

    void RefreshGenreData();
    void UpdateInfo(const std::vector<GenreCount>& genres);
    /// While a card is chosen it has a switch for the genre setting.
    void isSelectCardMode(bool flag);
    void BtnShowChange(bool isDisplay);

private:
    Child<Node> bg2{this, "bg2"};
    Ref<Toggle> toggle;
    Ref<Node> content_list;  // The one in use.
    Child<Node> content_list_1{this, "Content_List_1"};
    Child<Node> content_list_2{this, "Content_List_2"};
    bool isSelectCard = false;
};

}  // namespace selvarn
