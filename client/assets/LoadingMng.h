#pragma once

#include <cstdint>
#include <string>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class Image;
class Slider;
class Text;

/// The full-screen view that covers every long wait, with a bar, a status line and a tip. It needs no bundle, and no
/// scene change destroys it.
class LoadingMng : public MonoSingleton<LoadingMng> {
public:
    /// Builds the view, unless it is there. All else needs it.
    void Init();

    /// Shows the view above its siblings, with a new tip; `changeProgress` empties the bar.
    void StartLoading(bool changeProgress);
    /// The texts and the bar stay as they are for the next showing.
    void HideLoading();

    void SetDescInfo(const std::string& info);
    /// `progress` runs from 0 to 1. With an empty text the bar shows the percentage.
    void UpdateProgress(float progress, const std::string& text);
    /// Shows counts of bytes as whole megabytes.
    void UpdateProgress(std::int64_t current, std::int64_t all);

    /// Drawn at random, and translated.
    std::string GetNextTips() const;
    float GetSliderInfo() const;

private:
    friend MonoSingleton;
    LoadingMng();

    Ref<Node> go;
    Ref<Slider> sliderProgram;
    Ref<Text> texProgram;
    Ref<Text> texLoading;
    Ref<Image> imgBg;
    Ref<Text> texTips;
};

}  // namespace selvarn
