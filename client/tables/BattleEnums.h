#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The states of a battle. Left is the player, Right the opponent.
SELVARN_ENUM(eBattleState, None = 0, InitBattle = 1, LeftBattleStart = 2, RightBattleStart = 3, LeftStartRound = 4,
             LeftCtr = 5, LeftEndRound = 6, RightStartRound = 7, RightCtr = 8, RightEndRound = 9, BattleResult = 10,
             ExitBattle = 11, StartRevive = 12, LeftReviving = 13, Escaping = 14);

/// A side, as seen from the acting one. `Double` is both.
SELVARN_ENUM(eActorType, None = 0, Self = 1, Other = 2, Double = 3);

/// Kinds of damage. `Drug` is poison, `Ptr` pierces armour, `YuanSu` is any element.
SELVARN_ENUM(eHurtType, All = 0, Normal = 1, Ice = 2, Fire = 3, Drug = 4, Ptr = 5, YuanSu = 6, None = 7);

/// The entries of what an action did to one side. `ExtraHp` is armour.
SELVARN_ENUM(eBattleResoultType, None = 0, WantDamage = 1, Hp = 2, RealCutExtraHp = 3, OpExtraHp = 4, Ap = 5, Mp = 6,
             Atk = 7, Gold = 8, Def = 9, Dodge = 10, NoEffect = 11, Revolt = 12, Immune = 13);

/// Flags that a side can carry.
SELVARN_ENUM(eBattleSpecialType, CanEscape = 0, SuckBlock = 1, EndRoundNow = 2, PtrHurt = 3, SaveHandCard = 4,
             NextNoUse = 5, NoFire = 6, NoIce = 7, ThoseDouble = 8, NpcReadRun = 9, IsRemoveType = 10, NoSkill = 11,
             RemoveHandCard = 12);

/// Why a card cannot be played. `Sus` means that it can.
SELVARN_ENUM(ePlayCardErrorCode, None = 0, Sus = 1, PowerLimit = 2, NoCtr = 3, AIChanging = 4, HandCardLimit = 5,
             BattleEnd = 6, SummonLimit = 7, WaitChanging = 8, PlayerDead = 9, NpcDead = 10, IceLimit = 11,
             XianJinNoPlay = 12, WantToEnd = 13, Playing = 14);

/// What the player picks a card of the hand for.
SELVARN_ENUM(eSelectCardType, GiveUp = 0, Save = 1, Copy = 2, GiveUpAndAdd = 3, AddPower = 4, Upgrade = 5,
             PlayCount = 6, RemoveCard = 7, EndRoundRemoveCard = 8, Burn2Cards = 9, None = 10);

}  // namespace selvarn
