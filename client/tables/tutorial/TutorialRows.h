#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "client/tables/TplRow.h"

// The script of the tutorial: the steps of its guides, their dialogues, and each dreamland's trials.

namespace selvarn {

/// A step of a guide; the first missing id ends the guide. Fifteen tables share this class, and the lookups that it
/// inherits see only the main line. The others are reached through `TplTool`.
class TplTutorial : public TplRow<TplTutorial, eTplType::Tutorial> {
public:
    /// `imagePos` and `localpos`, unless they are empty.
    std::optional<std::vector<int>> GetImgPos() const;
    std::optional<std::vector<int>> GetLocalPos() const;

    /// The guide widget that shows it, 1 to 6.
    int type = 0;
    /// The node that it points at. The step waits until that shows.
    std::string path;
    /// In the main line: the step from which a tutorial that was saved at this one goes on.
    int keyId = 0;

    // What else the step waits for. A 0 or an empty list asks for nothing.

    /// A cell with this event on the map; a battle on a cell with this one.
    eMapEventType eventEventType = eMapEventType::None;
    eMapEventType winEventType = eMapEventType::None;
    /// The run's count of fights and the battle's round, either of which may be -1 for any.
    std::vector<int> fightingEvent;
    /// The page to which the main menu turns: 1 the city, 2 the dreamlands.
    int mainisLeft = 0;
    /// The tutorial's stage.
    int CurProgress = 0;
    /// 1: the first panel of `path` being the top popup.
    int lastShow = 0;
    /// Seconds, after all the rest.
    float waitTime = 0;

    // How it shows. The flags are set by 1.

    std::string content;
    /// The `TplDialog` of widget 4.
    int dialogId = 0;
    /// Leaves the screen undimmed.
    int bgNoShow = 0;
    /// Closes a card's details as the step ends.
    int closeCardInfo = 0;
    /// Keeps battle cards from being dragged.
    int noDrag = 0;
    /// Widget 3 shows its picture; its leave button.
    int showTex = 0;
    int maskCanClick = 0;
    /// Each x and y, or empty: the guide's figure; the text box; that box again, but from the target.
    std::vector<int> skelPos, imagePos, localpos;

    SELVARN_JSON(id, type, path, keyId, eventEventType, winEventType, fightingEvent, mainisLeft, CurProgress, bgNoShow,
                 content, dialogId, lastShow, closeCardInfo, skelPos, imagePos, noDrag, showTex, maskCanClick, localpos,
                 waitTime);
};

/// A line of a guide's dialogue. An empty choice is hidden; its result is the next line, or 0 to end the step.
class TplDialog : public TplRow<TplDialog, eTplType::Dialog> {
public:
    std::string content;
    std::string choice1, choice2, choice3;
    int result1 = 0, result2 = 0, result3 = 0;
    SELVARN_JSON(id, content, choice1, result1, choice2, result2, choice3, result3);
};

/// A trial: a scripted battle of a dreamland.
class TplTutorialEvent : public TplRow<TplTutorialEvent, eTplType::Tutorial_Event> {
public:
    /// A dreamland's trials, in the order in which they open.
    static std::vector<Shared<TplTutorialEvent>> GetTpls(int dreamlandId);

    /// `tips`, coloured.
    std::string GetTips() const;

    int dreamland = 0;
    /// It opens once the player's progress in the dreamland is above this.
    int progress = 0;
    std::string desc;
    /// The hint for a second try.
    std::string tips;
    /// Pairs of a goods id and a count. The first is shown.
    std::vector<std::vector<int>> rewards;

    // The two sides. A card is an effect script that is played at the start, and a deck is a text for
    // `TplNpc::TranNpcAction`.

    int heroId = 0;
    int card = 0;
    int hp = 0, maxHp = 0, ap = 0, atk = 0, def = 0;
    std::string deck;

    int npcId = 0;
    int npcCard = 0;
    int npcHp = 0, npcAp = 0, npcAtk = 0, npcDef = 0;
    std::string npcDeck;

    SELVARN_JSON(id, dreamland, heroId, card, desc, hp, maxHp, ap, atk, def, deck, npcId, npcHp, npcAp, npcAtk, npcDef,
                 npcCard, npcDeck, rewards, tips, progress);
};

}  // namespace selvarn
