/*
 * Collects factories while the program starts and calls each of them once, when the singleton is
 * constructed. A factory registered after that gets no cache.
 */
#include "client/core/settings/KSaveSingleton.h"

#include "client/i18n/I18n.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

std::vector<KSaveSingleton::Factory>& GetFactories() {
    // A local static exists from the first call on. Registrations run in the static initialisers
    // of several .cpp files, whose order is not fixed.
    static std::vector<KSaveSingleton::Factory> factories;
    return factories;
}

}  // namespace

bool KSaveSingleton::Register(Factory factory) {
    GetFactories().push_back(factory);
    return true;
}

KSaveSingleton::KSaveSingleton() {
    for (const Factory factory : GetFactories()) caches.push_back(factory());
}

void KSaveSingleton::LoadingData() {
    for (const auto& cache : caches) cache->Loading();
}

void KSaveSingleton::SaveData() {
    for (const auto& cache : caches) cache->Save();
}

void KSaveSingleton::SaveData(const std::type_info& type) {
    for (const auto& owned : caches) {
        IKDataCache& cache = *owned;
        if (typeid(cache) == type) return cache.Save();
    }
    Log::Error(I18n::GetText("没有该类型"));
}

}  // namespace selvarn
