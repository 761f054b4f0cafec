#pragma once

#include <cstdint>

#include "client/ui/Child.h"
#include "client/ui/Countdown.h"

namespace selvarn {

class JsonMissonModel;

/// A slot of the bounty board: a task with its reward, or the time until there is a new one.
class TaskItemUICtr : public KUIBase {
public:
    static constexpr std::int64_t kSecondsToRefill = 6 * 60 * 60;

    void Init();
    void ShowInfo(Shared<JsonMissonModel> task);
    /// Shows it empty, from which moment on it takes `kSecondsToRefill`. With 0 there is no countdown; at the end of
    /// one it asks for the tasks.
    void RefreshTimer(std::int64_t refresgTime);

    void BtnGetClick();
    /// Offers to use the ball that changes a task.
    void BtnRefreshClick();
    void BtnRefresh();

private:
    bool GetFinsh() const;
    /// Whether the reward can be fetched.
    bool GetCan() const;
    void CountDown(std::int64_t seconds);

    Child<Text> texName{this, "TexName"};
    Child<Text> texDesc{this, "TexDesc"};
    Child<Text> texNum{this, "TexNum"};
    Child<Text> texBtnInfo{this, "TexBtnInfo"};
    Child<Image> imgIcon{this, "ImgIcon"};
    Ref<Button> btnGet;
    Ref<Button> btnRefresh;
    Child<Node> goNoOpen{this, "goNoOpen"};
    /// An empty slot keeps the last one, and offers it again when its time has run out. The server then sends the new.
    Shared<JsonMissonModel> model;
    Countdown cor;
};

}  // namespace selvarn
