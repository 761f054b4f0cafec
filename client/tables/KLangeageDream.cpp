// The names of what a dreamland run holds.

#include "client/i18n/NameOf.h"
#include "client/tables/KLangeage.h"

namespace selvarn {

// Names a run's supplies and map events through `NameOf`, which pairs each value with its source
// text, so the order of the pairs does not have to follow the enum's numbers.
std::string KLangeage::TranInfoToStr(eFoodType food) {
    using enum eFoodType;
    return NameOf(food, {{Meat, "食物"}, {Ice, "姜汤"}, {Water, "水袋"}});
}

// Gives the name to read; the `TranInfoToStr` overload for events gives the icon. `RangeHero` and
// `MainHero` share one text, so a name does not identify its event.
std::string KLangeage::TranMapEventTypeToStr(eMapEventType type) {
    using enum eMapEventType;
    return NameOf(type, {{TreasureBox, "宝箱"},
                         {Stele, "石碑"},
                         {BusinessPeople, "旅行商人"},
                         {Altar, "起点祭坛"},
                         {Bonfire, "燃火"},
                         {Corpse, "尸体"},
                         {Oblivion, "欧冶子"},
                         {ForgetWater, "遗忘泉"},
                         {Cave, "山洞"},
                         {Hospital, "医馆"},
                         {MysteryMan, "神秘人"},
                         {HeTong, "河童"},
                         {Tent, "帐篷"},
                         {Fighting, "战斗"},
                         {RangeHero, "武侠事件"},
                         {MainHero, "武侠事件"},
                         {Boss, "最终boss"}});
}

}  // namespace selvarn
