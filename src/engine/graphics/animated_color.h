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

/// Lets clips move the `color` of what has one, or its `alpha` alone.
template <class T>
void AnimateColor(Type<T>& type) {
    type.template Animated<&T::color, &T::SetColor>("color");
    type.template Animated<detail::AlphaOf<T>, detail::SetAlphaOf<T>>("alpha");
}

}  // namespace engine
