#pragma once

#include <deque>
#include <string>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class IconMoveInfoItem;
class NormalMoveInfoItem;
class Sprite;
class Template;

/// The floating messages: a line of texts and a line of icons with numbers. Each line starts its waiting messages
/// 0.3 s apart, above every panel; they rise and fade by themselves.
class KMoveInfoMng : public MonoSingleton<KMoveInfoMng> {
public:
    struct IconHelpInfo {
        Shared<Sprite> Spr;
        int Num = 0;
        /// Of the number.
        std::string Color;
        float scale = 1;
        /// Hides the icon.
        bool haveBg = false;
    };

    /// The local y at which both lines come to rest.
    static float GetLineHeight();

    void Init();

    /// An empty text is ignored.
    void ShowInfo(std::string text);

    // The icon line, which is not available in the Login scene.
    void ShowSprAnim(IconHelpInfo icon);
    /// A change of stamina.
    void ShowApInfo(int num);

private:
    friend MonoSingleton;
    KMoveInfoMng();

    Routine IeNormalAnim();
    Routine IeIconAnim();

    Shared<Template> goNormalPrefab;
    std::deque<std::string> queNomralInfo;
    std::deque<Ref<NormalMoveInfoItem>> listNormalGo;  // Idle.
    RoutineHandle corStr;

    Shared<Template> goIconPrefab;
    std::deque<IconHelpInfo> queIconInfo;
    std::deque<Ref<IconMoveInfoItem>> listIconGo;  // Idle.
    RoutineHandle corTex;
};

}  // namespace selvarn
