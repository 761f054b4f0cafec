#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class TplGenre;

/// The icon and the name of a genre, on a card's face.
class GenreTag : public KUIBase {
public:
    void Init();
    void setData(const Shared<TplGenre>& row);

private:
    Ref<Text> text;
    Ref<Image> image;
    Shared<TplGenre> genre;
};

}  // namespace selvarn
