#pragma once

namespace selvarn {

/// What the replay of a machine battle spends its time on. The numbers are those of `RobotBattlingMng::GetRealTime`.
enum class RobotTime {
    Opening = 1,
    /// To the enemy, or back.
    Move,
    PuppetSkill,
    /// One frame of a hit or a state; also the pause after a move back.
    Frame,
    /// No time, but the speed of the figures.
    Speed,
    BulletFrame,
    /// An action gauge, from empty to full.
    Gauge,
    Flash,
};

/// The frame sets that lie over a machine.
enum class RobotFrames { Stun = 1, Freeze, Burn, Poison, Bleed, Hit };

}  // namespace selvarn
