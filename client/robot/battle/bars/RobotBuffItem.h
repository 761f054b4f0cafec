#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class JsonBuffInfo;

/// The icon of one state below a machine's bars.
class RobotBuffItem : public KUIBase {
public:
    void ShowInfo(const JsonBuffInfo& buff);

private:
    Child<Text> texStack{this, "texStack"};
    Child<Image> imgBuffItem{this, "imgInfo"};
};

}  // namespace selvarn
