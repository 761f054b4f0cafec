#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The moments of a battle at which skills, buffs and held cards can fire.
SELVARN_ENUM(eTimingType, Normal = 0, RoundStart = 1, RoundEndFont = 2, AddHp = 3, AddAp = 4, AddMp = 5, AddExtraHp = 6,
             Dodge = 7, AddHandCard = 8, GetDamage = 9, PlayCardEnd = 10, UseHandCount = 11, GiveupCard = 12,
             RemoveCard = 13, BattleStart = 14, BattleOrRoundStart = 15, PlayDamage = 16, ExtraHpZero = 17,
             GetBuff = 18, Shuffle = 19, DamgeMore = 20, NoHandCard = 21, BattleWin = 22, FindOneCard = 23,
             IceCard = 24, PlayCardStart = 25, DealTriggerCondition = 26, LanZero = 27, None = 28);

/// What must hold for one of a card's effects to run.
SELVARN_ENUM(eTriggerCondition, None = 0, Now = 1, RoundStart = 2, Revolt = 3, Chase = 4, Carom = 5, OnlyOne = 6,
             ShunDown = 7, Rolling = 8, Violent = 9, LearnedMore = 10, Master = 11, OtherIce = 12, OtherDrug = 13,
             OtherFlame = 14, HandTiming = 15, HandPassive = 16, ZhenFaMaster = 17);

/// A card's keywords. Each has the number of the effect type that carries it out.
SELVARN_ENUM(eCardSpecialPower, None = 0, XiXue = 25, HuaXing = 26, NeiJing = 28, GongMing = 29, PoJia = 30,
             XunHuan = 40, GuYou = 41, DoubleDamage = 42, LianXie = 47, XuWu = 51, TouZhi = 52, JuQi = 55, JiShu = 101);

/// States that a card can be in during a battle.
SELVARN_ENUM(eCardSpeicalType, IsAllType = 0, IsNoEffect = 1, NoUse = 2, EnterQiPaiDui = 3, NeedRemove = 4,
             BoningUp = 5, Ice = 6, IsFengKuang = 7, None = 8);

/// How far an effect reaches.
SELVARN_ENUM(ePowerArea, None = 0, Cur = 1, All = 2);

/// The draw pile and the discard pile. `WillRemove` names no pile.
SELVARN_ENUM(eCardPoolType, None = 0, Pool = 1, Giveup = 2, WillRemove = 3);

}  // namespace selvarn
