#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

class Json;

/// The stranger who sells two services, twice. After the second sale he lets the player pick today's sign-in reward,
/// if that is still to be had.
class MapMysteryManUICtr : public MapEventUICtr {
public:
    void Init() override;
    Ref<Node> GetGoInfo() const override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    void SelectClick(Option option) override;

    /// The day of the sign-in that is next, from 1 to 7.
    static int GetSevenIndex();
    static bool GetHaveSeven();

private:
    void FinishSale(bool wasFirst, const std::string& message);
    void BtnNoClick();
    void ShowSevenDayInfo();
    void UpdateMysDescInfo();
    /// Claims the day's first or second reward, 0 or 1, and leaves without waiting for the reply.
    void SevenClcik(int slot);
    void DreamlandSighInRes(const Json& reply);

    Child<Node> goInfo{this, "goInfo"};
    Child<Node> goSevenDay{this, "goSevenDay"};
    Options allInfo;
    std::array<Ref<MapSelectItemUICtr>, 2> sevenInfo;
};

}  // namespace selvarn
