/*
 * Derives the asset names of a figure from its row's `model` column or from a model name passed
 * in, by fixed naming rules and without checking that the asset exists.
 */
#include "client/tables/TplHero.h"

#include "client/core/KTool.h"

namespace selvarn {

std::string TplHero::GetABName() const { return "heros/" + model; }

// A row with an empty `skillEffect` falls back to the sound "1_01".
std::string TplHero::GetSkillAudio() const { return skillEffect.empty() ? "1_01" : skillEffect; }

std::string TplHero::GetSkelName(const std::string& modelName) { return modelName; }

std::string TplHero::GetAsset1Name(const std::string& modelName) { return GetSkelName(modelName) + KTool::skelNameAdd; }

std::string TplHero::GetAsset2Name(const std::string&) { return "effect_SkeletonData"; }

std::string TplHero::GetOtherAnim(const std::string& modelName) {
    if (modelName == "dushi") return "hama_SkeletonData";
    return modelName == "qinshi" ? "sisheng1_SkeletonData" : "";
}

}  // namespace selvarn
