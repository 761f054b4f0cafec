#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class JsonBuffInfo;

/// One line of the list of a machine's states, on a ground as wide as its text.
class RobotBuffDescItem : public KUIBase {
public:
    /// Gives its width, rounded up.
    int ShowInfo(const JsonBuffInfo& buff);

private:
    Child<Node> tra{this, "parent"};
    Child<Image> imgIcon{this, "imgIcon"};
    Child<Text> texDesc{this, "texDesc"};
};

}  // namespace selvarn
