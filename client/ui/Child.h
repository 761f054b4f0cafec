#pragma once

#include <concepts>
#include <string_view>

#include "client/ui/KUIBase.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"

namespace selvarn {

/// A part of a widget's template, which is there before the widget's `Init`. It is looked up as `GetGo` does:
///
///     Child<Text> texTitle{this, "texTitle"};
///
/// A header that only declares `T` has a `Ref<T>` instead, which `Init` fills with `GetGo<T>`.
template <class T>
class Child : public Ref<T> {
public:
    Child(KUIBase* widget, std::string_view name) {
        widget->FindLater([this, widget, name] {
            if constexpr (std::same_as<T, Node>) {
                Ref<T>::operator=(widget->GetGo(name));
            } else {
                Ref<T>::operator=(widget->GetGo<T>(name));
            }
        });
    }
};

template <class T>
struct ScriptTypeOf;
/// To a script it is the `Ref` that it holds.
template <class T>
struct ScriptTypeOf<Child<T>> : ScriptTypeOf<Ref<T>> {};

}  // namespace selvarn
