#pragma once

#include <map>
#include <string>
#include <string_view>

#include "client/assets/audio/KAudioName.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

class AudioClip;
class AudioSource;
enum class eBuffType;
enum class eHeroSubFaction;
enum class eSceneType;

/// All music and sound: one source loops the music, and effects overlap on another. The player's two switches enable
/// and disable them. Until `Init` there are no sources, and nothing plays.
///
/// A `factor` multiplies the master volume. The game gives 1 for effects and 0.5 for music.
class KAudioSingleton : public MonoSingleton<KAudioSingleton> {
public:
    static constexpr float kMusicFactor = 0.5f;

    /// Makes the sources, once.
    void Init();
    /// Loads the clips of `KAudioPath`, one a frame, in place of any load that is running. They stay for good.
    void LoadAudio(Action<float> progress, Action<> finish);
    /// Does nothing: the clips outlive every scene.
    void ClearScene(eSceneType scene);

    /// Sets the master volume for what is played from now on. A negative one is ignored.
    void SetVolume(float value);
    /// Applies the switches, and puts both sources at the master volume, whatever factor the music began with.
    void UpdateAudioSet();
    /// Stores and applies the switch of the music, or else of the effects.
    void ChangeSetting(bool on, bool music);

    // These return the effect source. An index is a `KAudioName`; a clip that is not loaded is a logged warning.

    Ref<AudioSource> PlayEffectAudioByIndex(int index, float factor = 1);
    Ref<AudioSource> PlayEffectAudioByName(std::string_view name, float factor = 1);
    Ref<AudioSource> PlayEffectAudio(const Shared<AudioClip>& clip, float factor = 1);

    /// Loops the clip from its start, or keeps it for when the music is switched on. Returns the music source.
    Ref<AudioSource> PlayMusicAudio(int index, float factor = kMusicFactor);
    /// Likewise. No clip is silence.
    Ref<AudioSource> PlayMusicAudio(const Shared<AudioClip>& clip, float factor = kMusicFactor);

    void PlayBuff(eBuffType type);
    /// The hit of a fighting style. The result is always empty.
    Ref<AudioSource> PlayDamage(eHeroSubFaction style);

    /// Silences both sources until `ContinuAudio`.
    void StopAllAudio();
    /// Likewise for the music alone, or else the effects.
    void StopAudio(bool music);
    void ContinuAudio();
    /// Ends the effects that are sounding, and leaves the music as it is.
    void CutEffects();

private:
    friend MonoSingleton;
    KAudioSingleton();

    Routine LoadClips();
    bool IsAudible(float factor) const;

    std::map<std::string, Shared<AudioClip>, std::less<>> dicAudio;
    Ref<AudioSource> musicSource;
    Ref<AudioSource> effectSource;
    float volume = 0;
    RoutineHandle cor;
    Action<float> delProgress;
    Action<> delFinsh;
};

}  // namespace selvarn
