#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class TplVipExp;

/// One source of VIP experience: what the player has done, and what it is worth.
class VipPowerItemUICtr : public KUIBase {
public:
    void UpdateInfo(const Shared<TplVipExp>& source);

private:
    Child<Text> texDesc{this, "TexDesc"};
    Child<Text> texNum{this, "TexNum"};
};

}  // namespace selvarn
