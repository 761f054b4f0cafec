#pragma once

#include <vector>

#include "client/screens/dreamland/pages/CardGenreDisplay.h"
#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

class TplGenre;

/// One row of the deck's genres: the icon, the name and the number of cards. A tap explains the genre.
class GenreWidget : public ScrollCell {
public:
    static Ref<GenreWidget> create(int id, int num, const Ref<Node>& parent);

    void Init();
    void initDisplay();
    void showInfo();

    /// As the cell of a list, it takes all the `GenreCount`s as its first argument.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;

private:
    Child<Image> image_genre_bg{this, "image_genre_bg"};
    Child<Text> text_genre_name{this, "text_genre_name"};
    Child<Text> text_genre_num{this, "text_genre_num"};
    Ref<Button> btn_info;
    int genreId = 0;
    int genreNum = 0;
    Shared<TplGenre> genre;
    std::vector<GenreCount> dic;
};

}  // namespace selvarn
