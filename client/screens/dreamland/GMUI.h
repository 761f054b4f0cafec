#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

enum class ePlayerProperty;

/// The developer's panel for trying out a run; only `Dev` builds have the buttons that open it.
/// Each command acts at once, and one whose fields hold no usable number does nothing.
class GMUI : public KUIPanel {
public:
    static void Open();

    void Init() override;

private:
    std::optional<int> ReadNumber(std::string_view field) const;
    /// Of a list with commas; none for an entry that is no number.
    std::vector<std::optional<int>> ReadNumbers(std::string_view field) const;

    void RevealFloor();
    void GiveEquipment();
    void GiveCard();
    void Give(ePlayerProperty property, std::string_view field);
    void SetAffixes();
    void SetCharacter();
    void SetHealth();
    void SetFood();
    void OpenTestEvent();
};

}  // namespace selvarn
