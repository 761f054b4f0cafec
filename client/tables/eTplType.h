#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The kinds of template table.
SELVARN_ENUM(eTplType, None, MapEvent, HeroInfo, CardInfo, Item, Npc, NpcProps, NpcDeck, Drop, Floor, Dreamland,
             DreamlandProgress, EquipProp, Suit, GeneralCard, SummonCard, FormationCard, CounterCard, Genre, Buff,
             Skill, Weapon, Talent, Stroy, AchieveAward, Achieve, Topup, Vip, VipExp, Formula, UpgradeStar,
             MeridianConsume, MeridianProps, Task, DreamlandEvent, DreamlandReward, MapAffix, Exp, Tutorial,
             Tutorial_Weapon, Dialog, OriginDeck, Tutorial_HuaShan, Tutorial_Damo, Tutorial_GuMu, Tutorial_BingHuoDao,
             Tutorial_ZhuLin, Tutorial_ShiBei1, Tutorial_ShiBei2, Tutorial_Shop, Tutorial_Task, Tutorial_Robot,
             Tutorial_Event, Tutorial_HeroUpgrade, Tutorial_robot_Anim, Tutorial_robot_4Ji, Tutorial_robot_6Ji,
             RobotProp, RobotSkill, RobotEquip, RobotShop, RobotExp, RobotEquipUpgrade, RobotBuff, RobotEquipBreakup,
             SevenDay, Star_Props, GiftPack, StoreSpecial, ShopExChange, ZhanHunUpgrade, StoreSkin, HeroSkin);

}  // namespace selvarn
