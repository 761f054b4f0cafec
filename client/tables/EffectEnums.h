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

/// What a power's variable names.
SELVARN_ENUM(eVariType, None = 0, CardId = 1, CardType = 2, BuffId = 3, BuffType = 4);

/// How a power's number is computed. `Error` is no value type, `None` counts formations, and 41, which counts the cards
/// discarded this round, has no member; so powers hold a plain number.
SELVARN_ENUM(eEffectValueType, Normal = 0, Gongji = 1, Waigongka = 2, Neigongka = 3, Zuzhouka = 4, Zhaohuanshou = 5,
             Dangqianshengming = 6, Shengmingshangxian = 7, Hujia = 8, Daojianka = 9, Quanzhangka = 10, Anqika = 11,
             Gunbangka = 12, Zhenqika = 13, Bingka = 14, Huoka = 15, Duka = 16, Feipaidui = 17, MP = 18, Zhuoshao = 19,
             Bingdong = 20, Zhongdu = 21, Shoupaishu = 22, GongjiBaifenbi = 23, Zongshanghai = 24, Error = 25,
             Haoxiaka = 26, Cikeka = 27, Youxiaka = 28, Qizongka = 29, AP = 30, Fangyu = 31, Shiqushengming = 32,
             Dachukapai1 = 33, Jinhua = 34, Chufashiji = 35, Sunshiqixue = 36, Chufacishu = 37, Shanbicishu = 38,
             Dachukapai2 = 39, None = 40);

/// The counters, by the ids of their cards.
SELVARN_ENUM(eFanZhiType, None = 0, DouZhuan = 2001, QiangKun = 2002, LinBo = 2003, XiaoYao = 2004, TianLuo = 2005,
             DengPin = 2006, ShenXing = 2007, SiXiang = 2008, TiYun = 2009);

}  // namespace selvarn
