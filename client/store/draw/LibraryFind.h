#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class GoodUICtr;
class JsonItemModel;

/// What an opened cell of the library held. It springs out of the cell with its name.
class LibraryFind : public KUIBase {
public:
    void Show(const Shared<JsonItemModel>& found);
    void Hide();

private:
    Child<Image> rays{this, "rays"};
    Child<Text> texName{this, "texName"};
};

}  // namespace selvarn
