#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Button;
class JsonReviewModel;
class ScoreUICtr;

/// One player's review in the review popup, and the button to like it.
class GradeItem : public KUIBase {
public:
    void Init(Ref<ScoreUICtr> popup);
    void Show(Shared<JsonReviewModel> review);
    void Hide();
    void BtnZanClick();

private:
    void ShowYe(int stars);
    void UpdateZanNum();
    void UpdateZanState(bool liked);

    Child<Text> texName{this, "texName"};
    Child<Text> texTime{this, "texTime"};
    Child<Text> texCon{this, "texCon"};
    Child<Text> texZanNum{this, "texZanNum"};
    std::vector<Ref<Image>> imgsInfo;
    Ref<Button> btnZan;
    Ref<ScoreUICtr> super;

    Shared<JsonReviewModel> model;
    /// Whether the player likes it is known.
    bool isGeted = false;
    bool isLike = false;
    int curZanNum = 0;
};

}  // namespace selvarn
