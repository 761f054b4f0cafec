#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class JsonSteleModel;
class ShiBeiStudyItem;

/// The stele's tab on which heroes study, and earn the fragments of cards. Each reply brings all places of the stele,
/// and draws them anew.
class ShiBeiStudyUICtr : public KUIBase {
public:
    /// Whether today's studies are not used up, and one can be collected or begun.
    static bool HaveInfo();
    /// Whether some hero who is not studying is fit for the slot's card.
    static bool CheckCanStele(const Shared<JsonSteleModel>& slot);
    /// The heroes whose study is under way, or waits to be collected.
    static std::vector<int> GetStudyingHero();
    static bool Studying(int heroId);

    /// `imgRed` marks the whole tab on the stele's screen.
    void Init(Ref<Image> imgRed);
    void Enter();
    void Exit();
    void UpdatePanel();

    void StartStudying(int index, const std::vector<int>& heroes);
    /// `fast` spends a ball if the study is still under way.
    void FinshTask(int index, bool fast);

private:
    void UpdateTitle(int now, int max);
    void UpdateRedPoint();
    void CallBackGetSteleRes(const Json& body);
    void UpdateSteleInfo(const Json& body);

    Child<Text> texTitle{this, "texTitle"};
    RowList<ShiBeiStudyItem> listUI;
    Ref<Image> imgStudyPoint;
    /// The studies that a day allows, and today's finished ones.
    int maxNum = 1;
    int nowNum = 0;
};

}  // namespace selvarn
