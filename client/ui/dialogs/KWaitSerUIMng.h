#pragma once

#include <vector>

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Image;
class KTexsCtr;
class Node;
class Sprite;

/// The overlay that blocks the screen while the server is asked. It has no time-out: it stays until `Hide`.
class KWaitSerUIMng : public Singleton<KWaitSerUIMng> {
public:
    /// Its spinner appears after 2 seconds, or at once with `now`. Without `showAnim` the spinner is only its text.
    void Show(bool now, bool showAnim);
    void Hide();

    /// The frames of the wheel; empty before the first `Show`.
    const std::vector<Shared<Sprite>>& GetLoadingSpr() const;

private:
    friend Singleton;
    KWaitSerUIMng();

    void Init();
    void ShowSpinner();

    Ref<Node> go;
    Ref<Node> goLoding;
    Ref<Image> imgLoading;
    std::vector<Shared<Sprite>> sprs;
    Ref<KTexsCtr> ctr;
};

}  // namespace selvarn
