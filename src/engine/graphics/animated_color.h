#pragma once

#include "engine/math/color.h"
#include "engine/object/describe.h"
#include "engine/object/type.h"

namespace engine {

namespace detail {

template <class T>
float AlphaOf(const T& shown) {
    return shown.color().a;
}

template <class T>
void SetAlphaOf(T& shown, float alpha) {
    const Color& color = shown.color();
    shown.SetColor({color.r, color.g, color.b, alpha});
}

}  // namespace detail

/// Lets animation clips change the color of a component type T: `color` is the whole color, `alpha`
/// only its opacity. T must have the functions `color` and `SetColor`.
template <class T>
void AnimateColor(Type<T>& type) {
    type.template Animated<&T::color, &T::SetColor>("color");
    type.template Animated<detail::AlphaOf<T>, detail::SetAlphaOf<T>>("alpha");
}

}  // namespace engine
