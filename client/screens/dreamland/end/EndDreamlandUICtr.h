#pragma once

#include <vector>

#include "client/dreamland/run/RunEnd.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class EndEventItemUICtr;
class EndScoreItemUICtr;
class InventoryUICtr;

/// Closes a run: its score, the goals that it has advanced, and the goods that it has won, one after another.
/// The last confirmation clears the saved run from the account. The panel never closes itself.
class EndDreamlandUICtr : public KUIPanel {
public:
    static Ref<EndDreamlandUICtr> Open(RunResult result);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    /// Never: only the last confirmation ends the run.
    bool GetCanClose() const override;

    void ShowOrHideBtn(bool show);
    void BtnSureClick();

private:
    enum class Stage { None, Scores, Goals, Goods };

    static constexpr int onePage = 7;
    static constexpr int maxShowConut = 10;
    /// Seconds for which a row fades in, and between two rows.
    static constexpr float fadeTimr = 0.4f;
    static constexpr float betweenTimer = 0.15f;

    void InitScore();
    void ShowStage(Stage stage, const std::string& caption);
    void ShowScores();
    void ShowEvents();
    void ShowGoods();
    bool HasNextPage() const;
    void RealEnd();
    Routine IeScoreAnim();
    Routine IeEventAnim();

    Child<Node> scoreUI{this, "scoreUI"};
    Child<Node> eventUI{this, "eventUI"};
    Child<Node> goodUI{this, "goodUI"};
    Child<Node> goEventParent{this, "goEventParent"};
    Child<Node> titleWinner{this, "titleWinner"};
    Child<Node> titleLoser{this, "titleLoser"};
    Ref<Button> btnSure;
    Child<Text> texBtnInfo{this, "texBtnInfo"};
    std::vector<Ref<EndScoreItemUICtr>> scores;
    /// Made when a page needs them, and kept.
    std::vector<Ref<EndEventItemUICtr>> events;
    Ref<InventoryUICtr> inventory;
    /// Fades the rows of the present stage in.
    RoutineHandle cor;

    Stage curInfo = Stage::None;
    /// The page of goals, from 0.
    int eventIndex = 0;

    RunResult run;
};

}  // namespace selvarn
