#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/core/MonoSingleton.h"
#include "client/ui/messages/KHudTextItem.h"

namespace selvarn {

enum class eBattleResoultType;

/// Short texts that float over a combatant or another node: damage, gains, statuses, the names of skills.
/// A new text pushes older ones of its kind out of its way. `offset` is in the target's own space.
class KHudTextMng : public MonoSingleton<KHudTextMng> {
public:
    void Init();

    /// A word and a number side by side; either may be empty.
    void ShowWordInfo(eHudType type, const std::string& word, const std::string& num, const std::string& color,
                      const Ref<Node>& target, Vec2 offset);
    /// The icon of a gained or lost property with the change. Nothing for a result without an icon.
    void ShowIconInfo(eBattleResoultType result, const Ref<Node>& target, int num, Vec2 offset);
    void ShowIconInfo(const Shared<Sprite>& spr, const Ref<Node>& target, int num, Vec2 offset,
                      const std::string& color);
    void ShowIconInfo(const Shared<Sprite>& spr, const Ref<Node>& target, const std::string& info, Vec2 offset,
                      const std::string& color);
    /// A status's icon and name.
    void ShowIconInfoByBuff(const Shared<Sprite>& spr, const Ref<Node>& target, const std::string& name, Vec2 offset,
                            const std::string& color);

    /// Takes all of them away, for a screen that covers the battle.
    void Clear();
    /// Takes away those of one kind that still rise over a target, to make room for the next.
    void Clear(eHudType type, const Ref<Node>& target);

    /// The oldest text of that kind over that target has finished its rise.
    void HudMoveFinsh(eHudType type, Ref<Node> target);

private:
    /// The texts of one kind that are still rising over one target, oldest first.
    struct Rising {
        eHudType type;
        Ref<Node> target;
        std::deque<Ref<KHudTextItem>> items;
        /// How many there were since there last were none.
        int count = 0;
    };
    struct IconStyle;

    friend MonoSingleton;
    KHudTextMng();

    void ShowIcon(const IconStyle& style, const Shared<Sprite>& spr, const Ref<Node>& target, const std::string& info,
                  Vec2 offset, const std::string& color);
    Ref<KHudTextItem> InsOneTex();
    void RecordInfo(eHudType type, const Ref<Node>& target, const Ref<KHudTextItem>& item);
    Rising& GetRising(eHudType type, const Ref<Node>& target);

    std::vector<Rising> dicInfo;
};

}  // namespace selvarn
