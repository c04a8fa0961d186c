#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

struct Color32;

/// Red, green, blue and alpha, usually 0..1; brighter and negative values are kept.
struct Color {
    float r = 0.0f;
    float g = 0.0f;
    float b = 0.0f;
    float a = 1.0f;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1.0f) : r(r), g(g), b(b), a(a) {}

    static const Color white, black, clear, gray, red, green, blue, yellow;

    /// Hue, saturation and value, each 0..1; a value above 1 is HDR.
    struct Hsv {
        float h = 0.0f;
        float s = 0.0f;
        float v = 0.0f;
    };

    /// Opaque. Without `hdr` the result is clamped to 0..1.
    static Color HSVToRGB(float h, float s, float v, bool hdr = true);
    static Hsv RGBToHSV(const Color& color);

    /// `t` is clamped to 0..1.
    static Color Lerp(const Color& a, const Color& b, float t);

    /// From linear light to the values that a screen expects. Alpha stays.
    Color gamma() const;
    /// The way back.
    Color linear() const;

    /// Clamps and rounds.
    explicit operator Color32() const;

    constexpr bool Equals(const Color& other) const {
        return r == other.r && g == other.g && b == other.b && a == other.a;
    }

    friend constexpr Color operator+(const Color& a, const Color& b) {
        return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a};
    }
    friend constexpr Color operator-(const Color& a, const Color& b) {
        return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a};
    }
    friend constexpr Color operator*(const Color& a, const Color& b) {
        return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
    }
    friend constexpr Color operator*(const Color& color, float factor) {
        return {color.r * factor, color.g * factor, color.b * factor, color.a * factor};
    }

    /// Nearly equal. `Equals` compares exactly.
    friend constexpr bool operator==(const Color& a, const Color& b) {
        const Color d = a - b;
        return d.r * d.r + d.g * d.g + d.b * d.b + d.a * d.a < 9.9999994e-11f;
    }
};

/// A color of 8 bits a channel, as text, particles and pixels keep it.
struct Color32 {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 255;

    /// From "#rrggbb" or "#rrggbbaa"; nothing for any other text.
    static std::optional<Color32> Parse(std::string_view text);

    constexpr operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }

    constexpr bool operator==(const Color32&) const = default;
};

inline constexpr Color Color::white{1.0f, 1.0f, 1.0f, 1.0f};
inline constexpr Color Color::black{0.0f, 0.0f, 0.0f, 1.0f};
inline constexpr Color Color::clear{0.0f, 0.0f, 0.0f, 0.0f};
inline constexpr Color Color::gray{0.5f, 0.5f, 0.5f, 1.0f};
inline constexpr Color Color::red{1.0f, 0.0f, 0.0f, 1.0f};
inline constexpr Color Color::green{0.0f, 1.0f, 0.0f, 1.0f};
inline constexpr Color Color::blue{0.0f, 0.0f, 1.0f, 1.0f};
inline constexpr Color Color::yellow{1.0f, 1.0f, 0.0f, 1.0f};

}  // namespace engine
