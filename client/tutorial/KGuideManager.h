#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/MonoSingleton.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/eTplType.h"

namespace selvarn {

class IGuide;
class KGuideHelp;
class TplTutorial;

/// Keeps the tutorial's state, and says which step comes next. One table of steps runs at a time: the main line, or one
/// that a screen has triggered. The guide shows them.
///
/// Every change is saved at once, in the account record and by one request behind the wait overlay.
class KGuideManager : public MonoSingleton<KGuideManager> {
public:
    // Steps of the main line that screens wait for.
    /// The main menu's dreamlands light up at its end.
    static constexpr int guideMainMenuIndex = 3;
    /// The player's hero falls in the rescue battle.
    static constexpr int firstHuoBanId = 15;
    /// Its end hands out the first cards and the companion.
    static constexpr int cardEquipId = 18;
    /// The meeting with the companion shows at this step, and its end accepts him.
    static constexpr int huobanId = 25;
    static constexpr int guideHuobanId = 25;
    /// From here on a tap on a hero in battle counts.
    static constexpr int skillIndex = 28;
    /// The line resumes after these when the first and the second boss are beaten.
    static constexpr std::array<int, 2> BossIndex = {33, 48};
    /// A loaded game resumes after this one at the earliest, when the second hero has been drawn.
    static constexpr int drawIndex = 56;

    /// The step of the stele's first table at whose end the stele moves.
    static constexpr int guideShiBei = 3;
    /// The types of step whose target is highlighted and can be tapped.
    static constexpr std::array<int, 3> hightShowList = {2, 3, 5};
    /// In the first run, the number of finished fights after which the skill button may show.
    static constexpr int SkillGuide = 3;

    // The rescue battle.
    /// The enemy rows of the one to rescue and of the one to fight.
    static constexpr std::array<int, 2> firstFightingNpcId = {1011, 2001};
    /// The player's health, attack, defence and rage, and the deck.
    static constexpr std::array<int, 4> firstFightingInfo = {25, 0, 0, 3};
    static constexpr std::array<int, 3> firstFightingCards = {1, 1, 1};
    /// The card that it hands out, and how many.
    static constexpr int firsFinshAddCardId = 17;
    static constexpr int firsFinshAddCardLength = 3;
    /// The hero whose figure the rescued companion has.
    static constexpr int DefaultHero = 50;

    // Values of `GetGuideReward`. 1 to 3 are the tickets of the mystery, card and hero shops.
    static constexpr int kCompletionReward = -1;
    static constexpr int kOblivionLetterReward = 4;
    static constexpr int kHeTongReward = 5;

    /// Without a guide no step is shown.
    void UseGuide(const Ref<IGuide>& newGuide);

    /// Takes the account's state and goes on from there. An empty text begins the tutorial, an unreadable one ends it.
    void Init(std::string_view text);
    /// The live state. `Init` and `ClearInfo` replace it.
    Shared<KGuideHelp> GetHelpInfo() const;
    std::string GetGuideInfoStr() const;
    /// Saves that state, or else the live one.
    void RequireSaveGuideInfo(Shared<KGuideHelp> state = {});

    // Stages, tables and systems.
    /// One of the `GuideStage` values.
    int GetCurProgress() const;
    /// With the stage of a run the main line goes on to the steps of that run.
    void SetCurProgress(int stage);
    bool GetIsFinshed(eTplType table) const;
    /// Whether that table is running, and the step is the current one or still to come.
    bool Guiding(int stepId, eTplType table) const;
    /// Robot mode counts as closed on every build but `Dev`.
    bool IsOpenedGameSys(eTplType system) const;
    void OpenGameSysInfo(eTplType system);
    /// Opens robot mode once the cards have enough stars and a hero has finished his stories; on the `Dev` build only.
    /// A `starCount` below 1 is counted here.
    void CheckOpenRobot(int starCount);
    /// Whether a one-off guide has been shown, and the mark that it has.
    bool GetIsTriggerGuide(eTriggerGuideType guide) const;
    void TriggerGuide(eTriggerGuideType guide);
    /// Asks the server for one of the tutorial's rewards.
    void GetGuideReward(int rewardId);

    // The cards that the player has met.
    /// Records that the player has obtained the card.
    void GetCard(int cardId);
    /// Formations, counters and traps always count as met.
    bool IsGetCard(int cardId) const;
    const std::vector<int>& GetGetCards() const;

    // The prompt to rate the game.
    int GetReviewStatus() const;
    void SetReviewStatus(int status);
    int GetOpenDreamlandId() const;
    void SetOpenDreamlandId(int dreamId);

    // The marks of the first run.
    /// The saved text of the fixed floor that this stage is played on; empty when there is none.
    std::string GetMapData() const;
    /// Clears the marks for another try; only in that stage.
    void InitGuideInfo();
    /// Whether the meeting with the companion is over.
    bool GetHuoBanState() const;
    void SetHuoban();
    /// The scripted choice of cards after a fight; none once they are used up, and in other stages.
    std::optional<std::vector<int>> GetFightingCardIndex() const;
    void FinshFighttingCardIndex();
    /// The scripted card on a corpse; 0 once they are used up.
    int GetCorpseCardIndex() const;
    void FinshCorpseCardIndex();
    /// Whether the guide to skills has been finished.
    bool GetSkillGuide() const;
    void FinshSkillGuide();

    // Steps.
    /// Goes on to the running table's next step. Past its last, the table is finished.
    void Next();
    void NextMainGuide();
    void NextTriggerGuide();
    /// Starts a table, unless it is running. True when nothing is to be shown, so that the caller can go on at once: it
    /// is finished, or the main line is not. That would be lost, and the table waits for the next occasion.
    bool TriggerTutorial(eTplType table);
    /// Ends the current step: saves, raises `GuideEnd` with the table and the step, and goes on.
    void SaveProfress();
    /// The steps of the running table, its last id or 0, and the step with an id or none.
    std::vector<Shared<TplTutorial>> GetNowDatas() const;
    int GetMaxTutorialId() const;
    Shared<TplTutorial> GetTutorial(int stepId) const;
    /// Whether the panel with which a step's path begins is the top one.
    static bool CheckIsLastPanel(std::string_view path);

    /// The boss of a run in that stage has been beaten. Only the two runs of the tutorial lead on.
    void SetBossInfo(int stage);
    /// The player has seen an oblivion event. From the fifth on, one who lacks it gets the letter that opens the forge:
    /// true when that is now, and the run is to show it.
    bool SeeOblivion();
    int GetSeeFinshOblivionCount() const;

    /// Ends the main line at once, and the one-off guides with it.
    void FinishInfo();
    /// The same without those guides, for who skips the tutorial. He gets its reward.
    void FinishTutorialOnly();
    /// Starts from a fresh state, and saves nothing.
    void ClearInfo();
    /// Destroys the guide overlay, if there is one.
    void ClearScene();

private:
    friend MonoSingleton;
    KGuideManager();

    void Load(std::string_view text);
    /// Asks for the main line's reward, unless the account has it. A broken connection may have swallowed it before.
    void ClaimCompletion();
    void Advance(eTplType table);
    void StopGuide();

    Shared<KGuideHelp> help;
    /// The step that is searched for or shown.
    Shared<TplTutorial> current;
    Ref<IGuide> guide;
};

}  // namespace selvarn
