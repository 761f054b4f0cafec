#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

#include "client/core/Singleton.h"

/// Makes an `IKDataCache` known to `KSaveSingleton`. One line in the class's .cpp file, inside the namespace.
#define SELVARN_DATA_CACHE(Class)            \
    static const bool k##Class##Registered = \
        ::selvarn::KSaveSingleton::Register([] { return std::unique_ptr<::selvarn::IKDataCache>(new Class()); })

namespace selvarn {

/// Data that keeps itself on the device.
class IKDataCache {
public:
    virtual ~IKDataCache() = default;

    virtual void Save() = 0;
    virtual void Loading() = 0;
};

/// Owns one object of every class that `SELVARN_DATA_CACHE` names, and loads and saves them together.
class KSaveSingleton : public Singleton<KSaveSingleton> {
public:
    using Factory = std::unique_ptr<IKDataCache> (*)();

    static bool Register(Factory factory);

    void LoadingData();
    void SaveData();
    /// Saves only the cache of that class. There being none is a logged error.
    void SaveData(const std::type_info& type);

private:
    friend Singleton;
    KSaveSingleton();

    std::vector<std::unique_ptr<IKDataCache>> caches;
};

}  // namespace selvarn
