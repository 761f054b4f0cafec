#include "engine/tween/TweenPlayer.h"

#include <algorithm>

#include "engine/tween/Playback.h"

namespace selvarn {
namespace {

bool PlaysAlone(const std::shared_ptr<Playback>& playback) { return playback->IsActive() && !playback->IsNested(); }

}  // namespace

Tween TweenPlayer::Play(std::shared_ptr<Playback> playback) { return Tween(playing.emplace_back(std::move(playback))); }

void TweenPlayer::Update(float seconds) {
    for (std::size_t i = 0, count = playing.size(); i < count; ++i) {
        if (PlaysAlone(playing[i])) playing[i]->Advance(seconds);
    }
    // Freed only once the list is whole again: what a callback has captured may use the player as it goes.
    std::vector<std::shared_ptr<Playback>> ended;
    for (auto& playback : playing) {
        if (!PlaysAlone(playback)) ended.push_back(std::move(playback));
    }
    std::erase(playing, nullptr);
}

void TweenPlayer::KillAll(const std::function<bool(const Playback&)>& matches, Completion completion) {
    for (std::size_t i = 0, count = playing.size(); i < count; ++i) {
        if (PlaysAlone(playing[i]) && matches(*playing[i])) playing[i]->Kill(completion);
    }
}

int TweenPlayer::CountActive() const { return static_cast<int>(std::ranges::count_if(playing, PlaysAlone)); }

}  // namespace selvarn
