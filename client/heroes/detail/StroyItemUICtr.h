#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class GameHeroRightStoryUICtr;
class GoodUICtr;
class TplStory;

/// One of a hero's stories, with its progress and its reward.
class StroyItemUICtr : public KUIBase {
public:
    void Init(Ref<GameHeroRightStoryUICtr> page);
    void Show(TplStory& story);
    void Hide();
    /// The reward is taken.
    void FinshSus();

    void BtnRewardClick();

private:
    /// Takes an answer of `JsonStoryModel::GetStatus`.
    void UpdateStates(int state);

    Child<Text> texDesc{this, "TexDesc"};
    Child<Text> texProgress{this, "texProgress"};
    Child<Image> imgFinshed{this, "imgEnd"};
    Child<Node> goNoGet{this, "goNoGet"};
    Ref<Button> btnGet;
    Ref<GoodUICtr> gooduiCtr;
    Ref<GameHeroRightStoryUICtr> rootUi;
    int storyId = 0;
};

}  // namespace selvarn
