#include "engine/math/color.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/math/mathf.h"

namespace engine {

Color Color::HSVToRGB(float h, float s, float v, bool hdr) {
    const auto channel = [=](float shift) {
        const float sixth = Mathf::Repeat(h + shift, 1.0f) * 6.0f;
        const float purity = Mathf::Clamp01(std::abs(sixth - 3.0f) - 1.0f);
        const float level = v * (1.0f - s + s * purity);
        return hdr ? level : Mathf::Clamp01(level);
    };
    return {channel(0.0f), channel(2.0f / 3.0f), channel(1.0f / 3.0f), 1.0f};
}

Color::Hsv Color::RGBToHSV(const Color& color) {
    const auto [r, g, b, a] = color;
    const float value = std::max({r, g, b});
    const float range = value - std::min({r, g, b});
    if (range == 0.0f || value <= 0.0f) return {0.0f, 0.0f, value};

    const float sixths = value == r   ? (g - b) / range
                         : value == g ? (b - r) / range + 2.0f
                                      : (r - g) / range + 4.0f;
    return {sixths < 0.0f ? sixths / 6.0f + 1.0f : sixths / 6.0f, range / value, value};
}

Color Color::Lerp(const Color& a, const Color& b, float t) {
    return a + (b - a) * Mathf::Clamp01(t);
}

Color Color::gamma() const {
    const auto channel = [](float linear) {
        return linear <= 0.0031308f ? linear * 12.92f
                                    : 1.055f * std::pow(linear, 1.0f / 2.4f) - 0.055f;
    };
    return {channel(r), channel(g), channel(b), a};
}

Color Color::linear() const {
    const auto channel = [](float gamma) {
        return gamma <= 0.04045f ? gamma / 12.92f : std::pow((gamma + 0.055f) / 1.055f, 2.4f);
    };
    return {channel(r), channel(g), channel(b), a};
}

Color::operator Color32() const {
    const auto channel = [](float value) {
        return static_cast<uint8_t>(Mathf::RoundToInt(Mathf::Clamp01(value) * 255.0f));
    };
    return {channel(r), channel(g), channel(b), channel(a)};
}

std::optional<Color32> Color32::Parse(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
    uint32_t digits = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data() + 1, end, digits, 16).ptr != end) return std::nullopt;
    if (text.size() == 7) digits = digits << 8 | 0xff;
    const auto byte = [&](int place) { return static_cast<uint8_t>(digits >> 8 * place); };
    return Color32{byte(3), byte(2), byte(1), byte(0)};
}

}  // namespace engine
