/*
 * Loads each material on its first request and hands out the same object from then on, so a change
 * to a material shows wherever it is used.
 */
#include "client/assets/MaterialTool.h"

#include <map>

#include "client/assets/KResourceMng.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/render/Material.h"

namespace selvarn {
namespace {

// The file names differ from the members in places, such as "mask" for `MaskMar`, so they can't be
// derived from the enum.
constexpr std::pair<eCustomMaterial, std::string_view> kFileNames[] = {
    {eCustomMaterial::Mat_NoColor, "Mat_NoColor"},
    {eCustomMaterial::MaskMar, "mask"},
    {eCustomMaterial::SkelMaterial, "SkelDefault"},
    {eCustomMaterial::SkelNoColor, "skelNoColor"},
    {eCustomMaterial::Addtive, "Addtive"},
    {eCustomMaterial::Frosted, "Frosted"},
    {eCustomMaterial::Burn, "Burn"},
};

struct LoadedMaterials {
    std::map<eCustomMaterial, Shared<Material>> dicAllMat;
};

Shared<Material> LoadMaterial(eCustomMaterial type) {
    for (const auto& [member, file] : kFileNames) {
        if (member == type) return KResourceMng::Instance().LoadResource<Material>("Material/" + std::string(file));
    }
    // `None` has no row in the table and ends here.
    return nullptr;
}

}  // namespace

Shared<Material> MaterialTool::GetMaterial(eCustomMaterial type) {
    const auto [entry, isNew] = AppState<LoadedMaterials>::Get().dicAllMat.try_emplace(type);
    // A result of none is stored as well, so a failed load is not tried again.
    if (isNew) entry->second = LoadMaterial(type);
    return entry->second;
}

}  // namespace selvarn
