#pragma once

#include <filesystem>
#include <vector>

#include "server/content/EventCalendar.h"
#include "server/content/Goods.h"
#include "server/content/Tables.h"
#include "server/robot/Rivals.h"

namespace selvarn::server {

/// What a new player starts with: new_account.json.
struct StartingCollection {
    /// The player's portrait. With 0 he fights under his leader's until he chooses one.
    int headId = 0;
    Stamina stamina;
    Stamina energy;
    /// Granted like any reward, so gold leaves, heroes and treasure maps may be among them.
    Json goods;
    /// Every region gets these texts as they are, so they use only characters that both Chinese scripts share.
    std::vector<Letter> mail;
    std::vector<int> heroes;
    /// Beside the cards whose row has `origin` 1.
    std::vector<int> cards;
    std::vector<int> weapons;
    /// The first ones; the others are empty.
    std::vector<Team> teams;
    /// The dreamlands that are open.
    std::vector<int> dreamlands;
    /// The state of a finished tutorial.
    Json guide;
    /// Whom a player has during the tutorial; the first leads his team. Its end brings the rest of the collection.
    std::vector<int> beginners;
    /// What everybody has from the start, beside `goods`. With the first run's herbs it opens a point of a meridian.
    Json beginnersGoods;
    SELVARN_JSON(headId, stamina, energy, goods, mail, heroes, cards, weapons, teams, dreamlands, guide, beginners,
                 beginnersGoods);
};

/// What the cells of the library hide: draw_chances.json. All chances are in percent.
struct DrawChances {
    /// A cell that hides no hero holds one of these: a hero of that quality, or that many of his souls.
    struct Find {
        int percent = 0;
        int quality = 1;
        int souls = 0;
        SELVARN_JSON(percent, quality, souls);
    };

    int hiddenHero = 0;
    /// That the hidden hero is orange, and not purple.
    int orangeHero = 0;
    std::vector<Find> otherFinds;
    SELVARN_JSON(hiddenHero, orangeHero, otherFinds);
};

/// All that the server reads from the game's content folder.
struct Content {
    /// Throws, naming the file and the fault, when one disagrees with the tables or with itself.
    explicit Content(const std::filesystem::path& folder);

    /// The copy that the build makes, beside the programs' folder.
    static std::filesystem::path GetBuiltFolder();

    Tables tables;
    StartingCollection start;
    Rivals rivals;
    DrawChances draw;
    EventCalendar events;
};

}  // namespace selvarn::server
