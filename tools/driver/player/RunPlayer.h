#pragma once

#include <limits>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/dreamland/floor/MapItemPos.h"
#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Ref.h"
#include "tools/driver/ScreenPlayer.h"

namespace selvarn {

class Driver;
class Node;

/// Plays a dreamland run as a sensible beginner would, with the driver's finger alone. It looks at the panel on top,
/// makes one move there, and looks again, so it goes on from wherever the game stands after a login: the menu, a lobby,
/// the middle of a run, or the choices after a defeat. What it prefers is `Judgement`'s matter.
///
/// The first time that it is about to act on a panel, it asks the driver's album for a picture. Each battle is a
/// line of the log.
class RunPlayer {
public:
    enum class Outcome {
        /// The main menu shows again.
        Won,
        /// The choices after a defeat show, or the menu where the run offers none.
        Lost,
        /// The map shows, after as many cells as were asked for.
        Paused,
    };

    struct Report {
        Outcome outcome = Outcome::Paused;
        /// Where the team last stood on the map, and how it fared then.
        int floor = 0;
        int level = 0;
        int health = 0;
        int fullHealth = 0;
        int cells = 0;
        int battles = 0;
        /// The kind of the last cell, which a lost run has ended on.
        eMapEventType lastCell = eMapEventType::None;
        /// Those that it has acted on.
        std::set<std::string> panels;

        /// One line, which begins with "won", "lost" or "paused".
        std::string Describe() const;
    };

    static constexpr int kToTheEnd = std::numeric_limits<int>::max();

    explicit RunPlayer(Driver& driver);

    /// Continues the run that the account has, or else starts the highest open step of that dreamland, after claiming
    /// what its ladder owes. Throws when a screen offers it no way on.
    Report Play(int dreamId = 1, int cells = kToTheEnd);

private:
    /// A button, and what tapping it is worth.
    struct Offer {
        Ref<Node> button;
        float worth = 0;
        /// What it leads to, as far as that matters on the deck page.
        eMapEventEffectType effect = eMapEventEffectType::None;
        /// Tells it from the other offers of one visit.
        std::string key;
    };

    void Move();

    // One move on each kind of panel.
    void OnMenu();
    void OnLobby();
    void OnLadder();
    void OnQuestion();
    void OnNoStamina();
    void OnMap();
    void OnOptions();
    void OnChooser();
    void OnShop();
    void OnEncounter();
    void OnDeck();
    void OnCard();
    void OnPieces();
    void OnBattle();
    void OnVictory();
    void OnDefeat();
    void OnScore();
    void OnSecondChance();
    void OnNotice();
    void Wait();

    /// The option items of the panel that can be tapped and paid for.
    std::vector<Offer> ReadOptions() const;
    /// Taps the best of them, if it is worth more than `least`.
    bool TakeBest(const std::vector<Offer>& offers, float least = std::numeric_limits<float>::lowest());
    void SkipStory();
    /// The first node of that name on the panel that a finger can reach.
    Ref<Node> Find(std::string_view name) const;
    bool Tap(std::string_view name);
    /// False for none, and for one that is hidden or covered.
    bool Tap(const Ref<Node>& node);
    void NotePanel();

    Driver& driver;
    ScreenPlayer fighter;
    int dreamId = 1;
    int mostCells = kToTheEnd;
    Report report;
    /// The score has been seen.
    bool isOver = false;
    bool isDone = false;

    /// The panel on top.
    Ref<Node> panel;

    /// The visit to a cell, from one look at the map to the next.
    struct Visit {
        MapItemPos cell = MapItemPos::DefaultPos;
        bool isReturn = false;
        std::size_t shopTab = 0;
        eMapEventEffectType wish = eMapEventEffectType::None;
        /// How often each offer has been taken.
        std::map<std::string, int> taken;
    } visit;
};

}  // namespace selvarn
