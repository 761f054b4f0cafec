#pragma once

#include <vector>

#include "client/ui/Child.h"

namespace selvarn {

class AudioClip;
class KTexsCtr;
class Sprite;

/// The two doors of the library, and the sparkling seal that holds them together.
class LibraryDoors : public KUIBase {
public:
    /// Takes the present places of the doors as the closed ones.
    void Init();
    /// Between two rooms they close without the seal.
    void Close(bool sealed);
    void Open(Action<> opened);

protected:
    /// A wider screen has larger doors, which then also slide out of it.
    void OnRectChanged() override;

private:
    void InitSparkle();
    void Slide(const Ref<Image>& door, float from, float direction, Action<> done);

    Child<Image> imgMen1{this, "imgMen1"};
    Child<Image> imgMen2{this, "imgMen2"};
    float infoOld[2] = {};
    Shared<AudioClip> sound;

    Child<Image> goHero{this, "goReel"};
    Ref<KTexsCtr> particle2;
    std::vector<Shared<Sprite>> particles;
};

}  // namespace selvarn
