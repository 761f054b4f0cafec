#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

enum class TextAlign;

/// The tooltip of every screen: a text beside a point, in a body of the text's size. A tap anywhere else closes it.
/// Positions are points of the world, and offsets and widths are in the canvas's units.
class SkillInfoDescUICtr : public KUIPanel {
public:
    /// The widest that the body gets.
    static constexpr int NormalWidth = 370;

    /// The text hangs below the point.
    static Ref<SkillInfoDescUICtr> OpenInfo(std::string text, Vec2 position, Vec2 offset);
    /// What one of the player's weapons does stands above the point, with a button while the weapon can be used.
    static void OpenInfo(int weaponId, Vec2 position, Action<> use);
    /// Takes the three arguments of either.
    static Ref<SkillInfoDescUICtr> OpInfo(const PanelArgs& args);

    void Init() override;
    void Enter(const PanelArgs& args) override;

    // Adjustments after an opening. The height stays.

    void SetTexAnchor(TextAlign align);
    void SetWidthLength(float width);
    /// The full width and the text on the left, however short it is.
    void SetMapDescExtra();

    void BtnUseClick();

private:
    void showDescInfo(const std::string& text);
    void UpdateDescInfo(const std::string& text, Vec2 position, Vec2 offset);
    void UpdateWeaponInfo(const PanelArgs& args);
    void UpdatePos(Vec2 pivot, Vec2 position, Vec2 offset, bool use);
    void KeepOnScreen();

    Child<Node> parent{this, "parent"};
    Ref<Button> btnUse;
    Child<Text> texDesc{this, "texDesc"};
    Action<> del;
};

}  // namespace selvarn
