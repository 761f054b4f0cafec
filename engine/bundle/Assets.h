#pragma once

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Asset.h"
#include "engine/base/Service.h"
#include "engine/base/lifetime/Delegate.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Bundle;

/// Knows every loaded bundle without owning it, and owns the built-in one, which ships with the application and is
/// never updated.
class Assets : public Service<Assets> {
public:
    /// The name of the built-in bundle, and of its file in the packaged folder.
    static constexpr std::string_view kBuiltIn = "builtin";

    /// A built-in resource by its path, such as "Prefabs/DownApp". Throws when there is none.
    template <class T>
    static Shared<T> LoadBuiltIn(std::string_view path) {
        return LoadBuiltIn(path, typeid(T)).template As<T>();
    }
    static Shared<Asset> LoadBuiltIn(std::string_view path, const std::type_info& type);

    /// The asset that a template or a figure of the bundle `home`, which may be null, means by that name: its own,
    /// else that of a bundle it depends on, a built-in one, or that of any loaded bundle. "bundle:name" says where to
    /// look. None when there is none.
    static Shared<Asset> Find(std::string_view name, const std::type_info& type, Bundle* home = nullptr);

    /// From now until the engine stops, an asset "a" is the one named "a@variant" in every bundle that has that.
    static void SetVariant(std::string variant);

    /// The loaded bundle of that name, or none.
    static Shared<Bundle> FindBundle(std::string_view name);

private:
    friend class Bundle;
    friend class Template;

    void Add(const Shared<Bundle>& bundle);
    std::vector<Shared<Bundle>> GetLoaded() const;
    /// Null when the application ships none.
    Bundle* GetBuiltIn();

    std::vector<Weak<Bundle>> bundles;  // In the order in which they were loaded.
    Shared<Bundle> builtIn;
    Delegate<std::string(const std::string&)> translator;
    std::string variant;
};

}  // namespace selvarn
