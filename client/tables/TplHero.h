#pragma once

#include <string>

#include "client/tables/TplData.h"

namespace selvarn {

/// A row of the table of heroes, and of every other figure that fights or is shown.
class TplHero : public TplData {
public:
    /// The bundle of its figure, which also holds all its skins.
    std::string GetABName() const;
    /// The name of the skill's sound in that bundle.
    std::string GetSkillAudio() const;

    // The skeletons of a model, which is a hero's own or that of a skin.

    static std::string GetSkelName(const std::string& modelName);
    /// The body.
    static std::string GetAsset1Name(const std::string& modelName);
    /// The effects that play along with it.
    static std::string GetAsset2Name(const std::string& modelName);
    /// The one that plays the second part of the skill; empty for most.
    static std::string GetOtherAnim(const std::string& modelName);

    std::string model;
    std::string skillEffect;
};

}  // namespace selvarn
