#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class ChangeIconItem;
class Json;
class Sprite;
class Template;

/// Lets the player choose a portrait among those of all heroes, owned or not.
class SettingChangeIconUICtr : public KUIPanel {
public:
    /// By hero id, in their bundle's order.
    static OrderedMap<int, Shared<Sprite>> GetHeroFangIcons();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void BtnSelectHeroIcon(int heroId);

private:
    /// Shows the portraits, one a frame.
    Routine IeAnim();
    void CallBack(const Json& body);

    Child<Node> traParent{this, "Parent"};
    Shared<Template> itemPrefab;
    std::vector<Ref<ChangeIconItem>> listInfo;
    /// The hero of the last request.
    int wantId = 0;
    RoutineHandle cor;
};

}  // namespace selvarn
