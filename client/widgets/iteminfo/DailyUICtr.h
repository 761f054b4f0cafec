#pragma once

#include "client/ui/Child.h"
#include "client/widgets/iteminfo/EquipOneUICtr.h"

namespace selvarn {

class DailyDreamlandModel;
class JsonMapModel;

/// The item popup's section for today's challenge, which it shows as a purple treasure map with the day's seed.
class DailyUICtr : public EquipOneUICtr {
public:
    using Callback = Action<Shared<DailyDreamlandModel>>;

    void Init() override;
    void Show(int dreamlandId, Shared<DailyDreamlandModel> record, Callback chooseDifficulty);
    void Hide();
    void BtnEnterClick();

private:
    void UpdateInfo(const Shared<JsonMapModel>& map);

    Ref<Button> btnEnter;
    Shared<DailyDreamlandModel> daily;
    Callback del;
    Child<Text> texDesc{this, "texDesc"};
};

}  // namespace selvarn
