#include "engine/math/gradient.h"

#include <algorithm>

#include "engine/math/mathf.h"

namespace engine {

namespace {

template <class Key, class Value>
Value Sample(const std::vector<Key>& keys, Value Key::*value, float time, Value fallback) {
    if (keys.empty()) return fallback;

    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().*value;
    if (next == keys.end()) return keys.back().*value;

    const Key& from = *std::prev(next);
    const Key& to = *next;
    return from.*value + (to.*value - from.*value) * Mathf::InverseLerp(from.time, to.time, time);
}

}  // namespace

void Gradient::SetKeys(std::vector<ColorKey> colorKeys, std::vector<AlphaKey> alphaKeys) {
    std::ranges::stable_sort(colorKeys, {}, &ColorKey::time);
    std::ranges::stable_sort(alphaKeys, {}, &AlphaKey::time);
    colorKeys_ = std::move(colorKeys);
    alphaKeys_ = std::move(alphaKeys);
}

Color Gradient::Evaluate(float time) const {
    Color color = Sample(colorKeys_, &ColorKey::color, time, Color::white);
    color.a = Sample(alphaKeys_, &AlphaKey::alpha, time, 1.0f);
    return color;
}

}  // namespace engine
