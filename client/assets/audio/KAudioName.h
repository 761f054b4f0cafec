/*
 * Links sound numbers to clip names by position alone: a number from the enum is the index of its
 * clip in the array. The two lists therefore have to change together, since an entry added or
 * moved in just one of them shifts the sounds after it.
 */
#pragma once

#include <array>
#include <string_view>

namespace selvarn {

/// The positions in `KAudioPath::SoundName`, by which the game plays its sounds.
struct KAudioName {
    // The enum has no class scope of its own, so its members convert to the `int` that the play
    // methods take. The values run from 0 to 36 without gaps.
    enum : int {
        comomn_Click,
        comomn_PanelOpen,
        comomn_PanelClose,
        game_heroUpdrade,
        dream_get_Good,
        dream_remove_Good,
        dream_get_Gold,
        dream_remove_Gold,
        dream_get_Food,
        dream_remove_Food,
        dream_people_run,
        dream_loser,
        dream_win,
        dream_add_buff,
        dream_add_debuff,
        // `PlayDamage` reaches this sound and the seven after it by adding a style's offset, so
        // they have to stay together and in the order of the styles.
        dream_damage_daojian,
        dream_damage_quanzang,
        dream_damage_gunbang,
        dream_damage_anqi,
        dream_damage_zhenqi,
        dream_damage_bing,
        dream_damage_huo,
        dream_damage_du,
        game_bgSound,
        dream_map_bgsound,
        dream_battling_bgsound,
        dream_btnskilleffect,
        dream_addhp,
        dream_addextrahp,
        dream_addhandcard,
        dream_people_move,
        dream_yuan_atk,
        game_drawCard,
        game_getCardItem,
        game_shibeiAnim,
        common_addhero,
        // The length of the array is derived from this member, so it has to stay last.
        cardBorn,
    };
};

/// The clips of the sound bundle, in the order of `KAudioName`.
struct KAudioPath {
    // The spelling of the two lists need not agree: number 35 is `common_addhero` there and
    // "common_getHero" here. Too many names fail to compile, but too few leave empty names at the
    // end without an error.
    static constexpr std::array<std::string_view, KAudioName::cardBorn + 1> SoundName = {
        "comomn_Click",
        "comomn_PanelOpen",
        "comomn_PanelClose",
        "game_heroUpdrade",
        "dream_get_Good",
        "dream_remove_Good",
        "dream_get_Gold",
        "dream_remove_Gold",
        "dream_get_Food",
        "dream_remove_Food",
        "dream_people_run",
        "dream_loser",
        "dream_win",
        "dream_add_buff",
        "dream_add_debuff",
        "dream_damage_daojian",
        "dream_damage_quanzang",
        "dream_damage_gunbang",
        "dream_damage_anqi",
        "dream_damage_zhenqi",
        "dream_damage_bing",
        "dream_damage_huo",
        "dream_damage_du",
        "game_bgSound",
        "dream_map_bgsound",
        "dream_battling_bgsound",
        "dream_btnskilleffect",
        "dream_addhp",
        "dream_addextrahp",
        "dream_addhandcard",
        "dream_people_move",
        "dream_yuan_atk",
        "game_drawCard",
        "game_getCardItem",
        "game_shibeiAnim",
        "common_getHero",
        "cardBorn",
    };
};

}  // namespace selvarn
