/*
 * Loads the clips named in `KAudioPath` into a map, one a frame, and plays them through two
 * sources, one for looping music and one for overlapping effects. `Init` makes the sources, and
 * `LoadAudio` calls it first. Playing by number goes through the name to the clip, and the sound
 * is dropped when volume times factor is too low. Switching sound off disables the sources, and
 * the player's settings decide which of them come back.
 */
#include "client/assets/audio/KAudioSingleton.h"

#include "client/assets/KResourceMng.h"
#include "client/assets/eABType.h"
#include "client/assets/figures/AnimEnums.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/i18n/I18n.h"
#include "client/tables/HeroEnums.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

constexpr float kInaudibleVolume = 0.01f;

constexpr std::pair<eBuffType, int> kBuffSounds[] = {
    {eBuffType::huixue, KAudioName::dream_addhp},
    {eBuffType::hujia, KAudioName::dream_addextrahp},
    {eBuffType::jianyi, KAudioName::dream_add_debuff},
    {eBuffType::zengyi, KAudioName::dream_add_buff},
};

std::string_view NameAt(int index) {
    // A number outside the table is an error in the calling code and throws, while a clip that
    // failed to load merely logs a warning when it is played.
    if (!HasIndex(KAudioPath::SoundName, index)) throw Error("there is no sound number {}", index);
    return KAudioPath::SoundName[static_cast<std::size_t>(index)];
}

}  // namespace

KAudioSingleton::KAudioSingleton() = default;

void KAudioSingleton::Init() {
    // Both sources are made together, so testing this one stands for both, here and in the methods
    // below.
    if (musicSource) return;
    musicSource = GetNode()->AddComponent<AudioSource>();
    effectSource = GetNode()->AddComponent<AudioSource>();
    // The volume is set first because `UpdateAudioSet` copies it to the sources.
    SetVolume(1);
    UpdateAudioSet();
}

void KAudioSingleton::LoadAudio(Action<float> progress, Action<> finish) {
    Init();
    delProgress = std::move(progress);
    delFinsh = std::move(finish);
    // A load that is still running would report to the callbacks just replaced, so it is stopped
    // before the next one starts.
    cor.Stop();
    cor = StartRoutine(LoadClips());
}

Routine KAudioSingleton::LoadClips() {
    const auto& names = KAudioPath::SoundName;
    for (std::size_t i = 0; i < names.size(); ++i) {
        const std::string name(names[i]);
        const Shared<AudioClip> clip = KResourceMng::Instance().LoadSound(eABType::Sound, name);
        co_await NextFrame();
        if (!clip) {
            Log::Info(I18n::GetText("加载声音: ") + name + I18n::GetText("失败"));
            // A missing clip skips its progress call but does not end the load, so `delFinsh`
            // still runs. Progress may thus end below 1 if the last clip is the missing one.
            continue;
        }
        // On a repeated load `emplace` keeps the clip that is already stored under the name.
        dicAudio.emplace(name, clip);
        delProgress(static_cast<float>(i + 1) / static_cast<float>(names.size()));
    }
    // Forgotten first, because the callback may start another load.
    cor = {};
    delFinsh();
}

void KAudioSingleton::ClearScene(eSceneType) {}

void KAudioSingleton::SetVolume(float value) {
    // Negative values are ignored. The sources follow at the next `UpdateAudioSet`.
    if (value >= 0) volume = value;
}

void KAudioSingleton::UpdateAudioSet() {
    if (!musicSource) return;
    musicSource->SetVolume(volume);
    // The argument chooses the setting: true for music, false for effects.
    musicSource->SetEnabled(KGameSetupSingleton::Instance().GetAudioSetting(true));
    effectSource->SetVolume(volume);
    effectSource->SetEnabled(KGameSetupSingleton::Instance().GetAudioSetting(false));
}

void KAudioSingleton::ChangeSetting(bool on, bool music) {
    KGameSetupSingleton::Instance().ChangeAudioSetting(on, music);
    UpdateAudioSet();
}

Ref<AudioSource> KAudioSingleton::PlayEffectAudioByIndex(int index, float factor) {
    return PlayEffectAudioByName(NameAt(index), factor);
}

Ref<AudioSource> KAudioSingleton::PlayEffectAudioByName(std::string_view name, float factor) {
    if (const auto found = dicAudio.find(name); found != dicAudio.end()) return PlayEffectAudio(found->second, factor);
    Log::Warning(I18n::GetText("找不到对应得声音: ") + std::string(name));
    return effectSource;
}

Ref<AudioSource> KAudioSingleton::PlayEffectAudio(const Shared<AudioClip>& clip, float factor) {
    if (IsAudible(factor)) effectSource->PlayOneShot(clip, volume * factor);
    return effectSource;
}

Ref<AudioSource> KAudioSingleton::PlayMusicAudio(int index, float factor) {
    const std::string_view name = NameAt(index);
    if (const auto found = dicAudio.find(name); found != dicAudio.end()) return PlayMusicAudio(found->second, factor);
    Log::Warning(I18n::GetText("找不到对应得声音:") + std::string(name));
    return musicSource;
}

Ref<AudioSource> KAudioSingleton::PlayMusicAudio(const Shared<AudioClip>& clip, float factor) {
    // Music that would be inaudible does not replace the current clip, which plays on.
    if (!IsAudible(factor)) return musicSource;
    musicSource->SetLoop(true);
    musicSource->SetClip(clip);
    // The factor holds until `UpdateAudioSet` puts the source back to the plain volume.
    musicSource->SetVolume(volume * factor);
    musicSource->Play();
    return musicSource;
}

// Before `Init` there is no source, so this is false and the play methods do nothing. A volume of
// 0.5 with a factor of 0.01 gives 0.005 and is skipped.
bool KAudioSingleton::IsAudible(float factor) const { return musicSource && volume * factor > kInaudibleVolume; }

void KAudioSingleton::PlayBuff(eBuffType type) {
    for (const auto& [buff, sound] : kBuffSounds) {
        // Types that are not in the table stay silent.
        if (buff == type) PlayEffectAudioByIndex(sound);
    }
}

Ref<AudioSource> KAudioSingleton::PlayDamage(eHeroSubFaction style) {
    // The styles and their sounds are in the same order.
    if (style >= eHeroSubFaction::DaoJian && style <= eHeroSubFaction::Du) {
        // The third style has offset 2, so 15 + 2 = 17 plays `dream_damage_gunbang`.
        PlayEffectAudioByIndex(KAudioName::dream_damage_daojian + ToInt(style) - ToInt(eHeroSubFaction::DaoJian));
    }
    // No source is returned, even when a sound was played.
    return {};
}

void KAudioSingleton::StopAllAudio() {
    StopAudio(true);
    StopAudio(false);
}

void KAudioSingleton::StopAudio(bool music) {
    // Before `Init` the source is none and nothing happens.
    if (const auto& source = music ? musicSource : effectSource) source->SetEnabled(false);
}

// Applies the settings instead of enabling both sources, so what the player has switched off stays
// off.
void KAudioSingleton::ContinuAudio() { UpdateAudioSet(); }

void KAudioSingleton::CutEffects() {
    // Ends the sounds that are playing but leaves the source enabled, so new effects can follow at
    // once.
    if (effectSource) effectSource->Stop();
}

}  // namespace selvarn
