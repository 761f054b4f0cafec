#pragma once

/// The names on the event bus. Those marked "with a value" are raised with one.
namespace selvarn::KEventName {

inline constexpr char GuideStart[] = "guideStart";            ///< A guide step shows; with a value.
inline constexpr char GuideEnd[] = "guideEnd";                ///< The tutorial saved its progress; with a value.
inline constexpr char HeroMaiOpen[] = "heroMaiOpen";          ///< A meridian point opened; with a value (a list).
inline constexpr char cardUpgradeStar[] = "cardUpgradeStar";  ///< A card gained a star; with a value.
inline constexpr char diammonUpdate[] = "diammonUpdate";      ///< The number of diamonds changed.
inline constexpr char reelUpdate[] = "reelUpdate";            ///< Items, and so perhaps draw scrolls, came or went.
inline constexpr char UpdateEvents[] = "UpdateEvents";        ///< What the player has done in the time-limited events.

inline constexpr char robotStartRotate[] = "robotStartRotate";        ///< The robot sets out to explore.
inline constexpr char NpcChangeStart[] = "NpcChangeStart";            ///< The opponent's health changed.
inline constexpr char endRoundSelectEquip[] = "endRoundSelectEquip";  ///< The player ended the round; with a value.
inline constexpr char FetchDreamlandAwardRes[] = "FetchDreamlandAwardRes";  ///< The game itself never raises it.

inline constexpr char GetServerList[] = "GetServerList";        ///< The server list has arrived.
inline constexpr char createPlayer[] = "creatHero";             ///< The account has no named player yet.
inline constexpr char SDKLoginResult[] = "SDKLoginResult";      ///< With a value: the platform's account id.
inline constexpr char SDKLoginCallBack[] = "SDKLoginCallBack";  ///< With a value: the platform's answer.
inline constexpr char SdkTopUpRes[] = "SdkTopUpRes";            ///< A payment has ended; with a value.

}  // namespace selvarn::KEventName
