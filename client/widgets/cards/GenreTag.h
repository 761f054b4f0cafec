#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class TplCard;
class TplGenre;

/// The icon and the name of a genre on a card's face, unless the player has switched genres off. A tap explains it.
class GenreTag : public KUIBase {
public:
    /// One tag for each genre of the card, in place of those that `parent` has. False when there is none.
    static bool ShowGenres(const TplCard& card, const Ref<Node>& parent);
    /// Makes the tag of one genre.
    static Ref<GenreTag> GetGenreTag(const Shared<TplGenre>& genre, const Ref<Node>& parent);
    /// The genre's name as it is shown; a short one is called a school.
    static std::string GetLabel(const TplGenre& genre);
    /// Opens its description beside `anchor`.
    static void Explain(const TplGenre& genre, const Ref<Node>& anchor);

    void Init();
    void setData(const Shared<TplGenre>& row);
    void updateDisplay();
    /// A tag without a genre never shows.
    void setVisible(bool flag);

    void BtnClick();

protected:
    void OnEnable() override;

private:
    Child<Text> text{this, "text"};
    Child<Image> image{this, "bg"};
    Shared<TplGenre> genre;
    bool isInit = false;
};

}  // namespace selvarn
