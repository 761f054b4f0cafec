#pragma once

namespace selvarn::server {

class Dice;
class Fighter;

/// What a blow has come to.
struct Blow {
    /// How hard it is struck.
    struct Force {
        /// Of the attack, in thousandths.
        int share = 1000;
        /// Through half of the armour.
        bool pierces = false;
    };

    /// Draws whether it hits and how hard, and takes the damage from the other.
    static Blow Strike(const Fighter& actor, Fighter& other, Force force, Dice& dice);

    bool dodged = false;
    bool critical = false;
    /// The extra health has taken all of it.
    bool blocked = false;
};

}  // namespace selvarn::server
