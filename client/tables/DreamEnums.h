#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The slots of the equipment that a run finds.
SELVARN_ENUM(eEquipPos, None = 0, Helmet = 1, Ornament = 2, Cloth = 3, Glove = 4, Shoes = 5);

/// What the team lives on: meat, ginger soup in the ice, water in the desert.
SELVARN_ENUM(eFoodType, Meat = 0, Ice = 1, Water = 2);

/// The divine weapons, by their ids.
SELVARN_ENUM(eWeaponType, None = 0, YiTian = 1, TuRong = 2, DaGou = 3, YuXiao = 4, JinLun = 5, ShenHuo = 6, BaWang = 7,
             XuanTie = 8, XiuHua = 9, FengHuang = 10, PanGuan = 11, JinLin = 12, LuoRi = 13, KaiTian = 14);

/// What a map cell holds.
SELVARN_ENUM(eMapEventType, None = 0, TreasureBox = 1, Stele = 2, BusinessPeople = 3, Altar = 4, Bonfire = 5,
             Corpse = 6, Oblivion = 7, ForgetWater = 8, Cave = 9, Hospital = 10, MysteryMan = 11, HeTong = 12,
             Tent = 13, RangeGold = 14, Drug = 15, Ore = 16, WeaponItem = 17, IceHouse = 18, WaterHouse = 19,
             Binghuolian = 20, Shoucangjia = 21, Fighting = 100, RangeHero = 101, MainHero = 102, HuoBanTalk = 666,
             HeroTalk = 667, SaveHuoBan = 777, UserUpgrade = 1000, Boss = 2000);

/// Whether an amount is added to a number or replaces it.
SELVARN_ENUM(eChange, Add = 0, Set = 1);

/// What an option of a map event is paid with.
SELVARN_ENUM(eMapEventUseType, None = 0, NoUse = 0, Gold = 1, Food = 2);

/// When an enemy enters its second phase.
SELVARN_ENUM(eNpcStateChangeTiming, None = 0, HpLess50 = 1);

/// What an option of a map event does. `Lan` is the run's energy, rage or inner energy.
SELVARN_ENUM(eMapEventEffectType, None = 0, CurHp = 1, MaxHp = 2, Lan = 3, HeroAtk = 4, OpFoodPower = 5, Gold = 6,
             AddEquip = 7, Find3Card = 8, ConCard = 9, DisCardInfo = 10, UpgradeCardInfo = 11, HeroDef = 12,
             UpgradeEquip = 13, CopyOneCard = 14, FindHightCard = 15, FindEquip = 16, ChangeCard = 17, RangeGold = 18,
             AddCardPower = 19, BattlingStartPlayCard = 20, FindFactionEquip = 21, AddFood = 22, Fighting = 23,
             DisEquip = 24, CanEscape = 25, MoreHandCard = 26, SuckBlood = 27, FinshEventGetFood = 28, ShopPrice8 = 29,
             PtrHurt = 30, SkillCdCut = 31, OneLife = 32, kaibaoxiang = 33, SteleStudy = 34, TentSure = 35,
             CorpseOpen = 36, Kuaguoqu = 37, Youguoqu = 38, Raoguoqu = 39, FindCaveCard = 40, dianran = 41,
             foodDouble = 42, jianqilai = 43, tayin = 44, OtherEvent = 100, HiddenEventItem = 101, ruchangquan = 666,
             Item = 777);

/// How far a cell's event has come. `Sus` is success; `CanClick` says whether it can be visited again.
SELVARN_ENUM(eMapEventState, None = 0, NoOpen = 1, Opened = 2, FinishSusCanClick = 3, FinishSusNoClick = 4,
             OpenHalf = 5);

}  // namespace selvarn
