#pragma once

#include <vector>

#include "client/tables/GuideEnums.h"
#include "client/tables/eTplType.h"
#include "engine/base/lifetime/Object.h"
#include "engine/json/JsonRecord.h"
#include "engine/json/NameKeyedMap.h"

namespace selvarn {

/// All that the tutorial remembers. The account keeps it as a JSON text.
class KGuideHelp : public Object {
public:
    KGuideHelp();

    /// Moves on by one step, and gives its id.
    int GuideIdAdd();
    bool GetIsFinshed(eTplType table) const;
    void SetIsFinshed(eTplType table, bool finished);
    bool GetIsOpen(eTplType system) const;
    void SetIsOpen(eTplType system, bool open);
    /// Whether that table is running, and the step is the current one or still to come.
    bool Guiding(int stepId, eTplType table) const;
    /// The last stage, with the one-off guides shown, except for those of robot mode.
    void SetFinshTutorial();

    /// The stage of the main line: one of the `GuideStage` values.
    int curProgress = GuideStage::kNotBegun;
    // The marks of the first run: the meeting with the companion, the scripted cards that fights and corpses have
    // handed out, and the guide to skills.
    bool finshHuoban = false;
    int cardIndex = 0;
    int cardCorpseIndex = 0;
    bool finshSkillGuide = false;
    /// 1 once the player has followed the prompt to rate the game.
    int reviewStatus = 0;
    /// The highest dreamland whose lobby has been opened. Only the region TW keeps it.
    int openDreamlandId = 0;
    /// The running table, and the step reached in it.
    eTplType guideType = eTplType::Tutorial;
    int guideId = 0;
    /// The tables that are finished.
    NameKeyedMap<eTplType, bool> dicGuideInfo;
    /// The game systems that are open, each under the table that introduces it.
    NameKeyedMap<eTplType, bool> dicSysOpen;
    int seeOblivionCount = 0;
    /// The ids of the cards that the player has met.
    std::vector<int> getCards;
    /// The one-off guides that have been shown.
    NameKeyedMap<eTriggerGuideType, bool> guideHave;
    SELVARN_JSON(curProgress, finshHuoban, cardIndex, cardCorpseIndex, finshSkillGuide, reviewStatus, openDreamlandId,
                 guideType, guideId, dicGuideInfo, dicSysOpen, seeOblivionCount, getCards, guideHave);
};

}  // namespace selvarn
