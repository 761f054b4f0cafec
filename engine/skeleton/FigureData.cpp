/*
 * Looks up bones and animations by name with a linear search; the first match in the list wins,
 * and an unknown name gives nothing or null.
 */
#include "engine/skeleton/FigureData.h"

#include <algorithm>

namespace selvarn {

std::optional<size_t> FigureData::FindBone(std::string_view boneName) const {
    const auto found = std::ranges::find(bones, boneName, &BoneData::name);
    return found == bones.end() ? std::nullopt : std::optional<size_t>(found - bones.begin());
}

const Animation* FigureData::FindAnimation(std::string_view animationName) const {
    const auto found = std::ranges::find(animations, animationName, &Animation::name);
    return found == animations.end() ? nullptr : &*found;
}

}  // namespace selvarn
