#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The kinds of asset bundle. `KResourceMng` knows the file of each, and the scenes that load it.
SELVARN_ENUM(eABType, None, LoginPrefab, LoginSprite, LoginSkel, DreamPrefab, DreamSprite, DreamSpriteEventIcon,
             DreamSpriteBuff, DreamSpriteAnim, DreamSkel, DreamAndGameSpriteBullet, DreamAndGameEffectHit, GamePrefab,
             GameSprite, GameSpriteEvent, UnlessLoginSpriteDeng, GameSpriteRobot, UnLessLoginTopup, GameSpriteHeroMai,
             GameSkelCommon, DreamAndGamePrefab, DreamAndGameSpriteCommon, DreamAndGameSkelCommon,
             DreamAndGameSpriteHeroFang, UnlessLoginSpriteHeroYuan, UnlessLoginSpriteHeroBuOu, UnlessLoginSpriteItem,
             DreamAndGameSpriteWeapon, DreamAndGameSpriteHeroShow, DreamAndGameCard, UnlessLoginTpl, Guide,
             CommonPrefab, CommonSprite, CommonFont, CommonHotfix, RobotPrefab, RobotSpriteCommon, RobotSpriteBuff,
             RobotSpriteRotate, RobotAndGameSpriteSkill, RobotSpriteSpecialAnim, RobotSkel, Sound, DrawPrefab, DrawSkel,
             DrawSprite, RobotAndGamePrefab, RobotAndGameSkel, RobotAndGameSprite, UnlessLoginPrefab, UnlessLoginSkel,
             UnlessLoginSpriteCommon, UnlessLoginSpriteTexAnim, UnlessLoginTpl_TW);

}  // namespace selvarn
