#include "core/core_utilities.h"

#include "core/engine_utilities.h"
#include "engine/base/time.h"
#include "engine/base/utf8.h"
#include "engine/math/mathf.h"
#include "engine/math/random.h"
#include "engine/object/rect_transform.h"

namespace game {

using engine::Color;
using engine::GameObject;
using engine::Random;
using engine::RectTransform;
using engine::Ref;
using engine::SceneManager;
using engine::Transform;
using engine::Vector2;
using engine::Vector2Int;
using engine::Vector3;
namespace Mathf = engine::Mathf;

Color CoreUtilities::ColorFromRgbaHex(uint32_t color) {
    const auto channel = [&](int shift) {
        return static_cast<float>(color >> shift & 255) / 255.0f;
    };
    return {channel(24), channel(16), channel(8), channel(0)};
}

Color CoreUtilities::ColorFromRgbHex(uint32_t color) { return ColorFromRgbaHex(color << 8 | 255); }

std::string CoreUtilities::ColorToHex(const Color& color) {
    constexpr char digits[] = "0123456789abcdef";
    std::string hex;
    for (float channel : {color.r, color.g, color.b, color.a}) {
        const int value = Mathf::Clamp(Mathf::ToInt(channel * 255.0f), 0, 255);
        hex += digits[value / 16];
        hex += digits[value % 16];
    }
    return hex;
}

Color CoreUtilities::ScaleColor(const Color& color, float factor) {
    return {color.r * factor, color.g * factor, color.b * factor, color.a};
}

Color CoreUtilities::GreyOf(const Color& color) {
    const float grey = (color.r + color.g + color.b) * 0.3333f;
    return {grey, grey, grey, color.a};
}

Color CoreUtilities::ColorCycle(float period, const Color& from, const Color& to,
                                std::optional<double> time) {
    return Color::Lerp(from, to, std::fmod(time.value_or(engine::Time::time()), period) / period);
}

Color CoreUtilities::ColorPingPong(float period, const Color& from, const Color& to,
                                   std::optional<double> time) {
    const double moment = std::fmod(time.value_or(engine::Time::time()), 2.0 * period);
    return Color::Lerp(from, to, Mathf::PingPong(moment / period, 1));
}

int CoreUtilities::HoursOf(double seconds) { return static_cast<int>(seconds / 3600.0); }
int64_t CoreUtilities::TotalMinutesOf(double seconds) {
    return static_cast<int64_t>(seconds / 60.0);
}
int CoreUtilities::MinutesOf(double seconds) {
    return static_cast<int>(TotalMinutesOf(seconds) % 60);
}

namespace {

/// Makes `child` a child of `parent`. The child's local transform stays the same, so a new object
/// gets the position of its parent.
Ref<GameObject> PutUnder(Ref<GameObject> child, const Ref<Transform>& parent) {
    child->transform()->SetParent(parent, false);
    return child;
}

}  // namespace

Ref<GameObject> CoreUtilities::CreateChildObject(std::string name, const Ref<Transform>& parent) {
    return PutUnder(GameObject::Create(std::move(name)), parent);
}

Ref<GameObject> CoreUtilities::CreateUnnamedChildObject(const Ref<Transform>& parent) {
    return PutUnder(GameObject::Create(), parent);
}

Ref<GameObject> CoreUtilities::CreatePrimitiveChild(engine::PrimitiveType kind,
                                                    const Ref<Transform>& parent) {
    return PutUnder(GameObject::CreatePrimitive(kind), parent);
}

bool CoreUtilities::AllActiveInHierarchy(std::span<const Ref<GameObject>> objects) {
    return std::ranges::all_of(objects, [](auto& object) { return object->activeInHierarchy(); });
}

bool CoreUtilities::AnyActiveInHierarchy(std::span<const Ref<GameObject>> objects) {
    return std::ranges::any_of(objects, [](auto& object) { return object->activeInHierarchy(); });
}

void CoreUtilities::SetActiveAll(std::span<const Ref<GameObject>> objects, bool active) {
    for (auto& object : objects) EngineUtilities::SetActiveIfChanged(object, active);
}

int CoreUtilities::StepWrap(int value, bool backwards, int min, int max) {
    return Wrap(backwards ? value - 1 : value + 1, min, max);
}

int CoreUtilities::Wrap(int value, int min, int max) {
    return min + WrapIndex(value - min, max - min);
}

int CoreUtilities::StepGrid(int index, int dx, int dy, int width, int height) {
    const int column = WrapIndex(index % width + SignOf(dx), width);
    const int row = WrapIndex(index / width + SignOf(dy), height);
    return row * width + column;
}

int CoreUtilities::RoundNearlyInteger(float value) {
    const int whole = Mathf::ToInt(value);
    const float rest = std::fmod(value, 1.0f);
    if (rest > 0.999f) return whole + 1;
    if (rest < -0.999f) return whole - 1;
    return whole;
}

float CoreUtilities::FloorToDigits(float value, int digits) {
    const float power = std::trunc(std::pow(10.0f, static_cast<float>(digits)));
    return std::floor(value * power) / power;
}

float CoreUtilities::SignOfFloat(float value) {
    return value > 0.0f ? 1.0f : value < 0.0f ? -1.0f : 0.0f;
}

bool CoreUtilities::RectContains(const Vector2Int& point, const Vector2Int& origin,
                                 const Vector2Int& size) {
    const Vector2Int inside = point - origin;
    return inside.x >= 0 && inside.y >= 0 && inside.x < size.x && inside.y < size.y;
}

float CoreUtilities::AspectRatio(const Vector2Int& size) {
    return static_cast<float>(size.x) / static_cast<float>(size.y);
}

Vector2Int CoreUtilities::ClampX(const Vector2Int& point, const Vector2Int& min,
                                 const Vector2Int& max) {
    return {Mathf::Clamp(point.x, min.x, max.x), point.y};
}

Vector2Int CoreUtilities::ClampY(const Vector2Int& point, const Vector2Int& min,
                                 const Vector2Int& max) {
    return {point.x, Mathf::Clamp(point.y, min.y, max.y)};
}

Vector2Int CoreUtilities::ClampVector2Int(const Vector2Int& point, const Vector2Int& min,
                                          const Vector2Int& max) {
    return ClampX(ClampY(point, min, max), min, max);
}

bool CoreUtilities::RandomBool() { return Random::Range(0, 2) == 0; }
int CoreUtilities::RandomSign() { return RandomBool() ? 1 : -1; }
int CoreUtilities::RandomIndex(size_t count) { return Random::Range(0, static_cast<int>(count)); }

Vector3 CoreUtilities::RandomVector3(const Vector3& min, const Vector3& max) {
    const float x = Random::Range(min.x, max.x);
    const float y = Random::Range(min.y, max.y);
    const float z = Random::Range(min.z, max.z);
    return {x, y, z};
}

void CoreUtilities::AddSizeDelta(RectTransform& rect, float width, float height) {
    rect.SetSizeDelta(rect.sizeDelta() + Vector2{width, height});
}

void CoreUtilities::SetSizeDelta(RectTransform& rect, float width, float height) {
    rect.SetSizeDelta({width, height});
}

void CoreUtilities::SetOffsets(RectTransform& rect, float left, float top, float right,
                               float bottom) {
    rect.SetOffsetMin({left, bottom});
    rect.SetOffsetMax({right, top});
}

void CoreUtilities::SetAnchorPreset(RectTransform& rect, int preset) {
    struct Anchors {
        Vector2 min;
        Vector2 max;
    };
    static constexpr Anchors presets[]{
        {{0.0f, 1.0f}, {0.0f, 1.0f}}, {{0.5f, 1.0f}, {0.5f, 1.0f}},
        {{1.0f, 1.0f}, {1.0f, 1.0f}}, {{0.0f, 0.5f}, {0.0f, 0.5f}},
        {{0.5f, 0.5f}, {0.5f, 0.5f}}, {{1.0f, 0.5f}, {1.0f, 0.5f}},
        {{0.0f, 0.0f}, {0.0f, 0.0f}}, {{0.5f, 0.0f}, {0.5f, 0.0f}},
        {{1.0f, 0.0f}, {1.0f, 0.0f}}, {},  // There is no preset 9.
        {{0.0f, 0.0f}, {0.0f, 1.0f}}, {{1.0f, 0.0f}, {1.0f, 1.0f}},
        {{0.5f, 0.0f}, {0.5f, 1.0f}}, {{0.0f, 1.0f}, {1.0f, 1.0f}},
        {{0.0f, 0.5f}, {1.0f, 0.5f}}, {{0.0f, 0.0f}, {1.0f, 0.0f}},
        {{0.0f, 0.0f}, {1.0f, 1.0f}},
    };
    if (preset < 0 || preset >= std::ssize(presets) || preset == 9) return;
    const Anchors& anchors = presets[preset];
    rect.SetAnchorMin(anchors.min);
    rect.SetAnchorMax(anchors.max);
}

std::vector<engine::Scene> CoreUtilities::GetLoadedScenes() {
    std::vector<engine::Scene> scenes;
    for (int i = 0; i < SceneManager::sceneCount(); ++i) {
        scenes.push_back(SceneManager::GetSceneAt(i));
    }
    return scenes;
}

bool CoreUtilities::IsSceneLoaded(std::string_view name) {
    return std::ranges::any_of(
        GetLoadedScenes(), [&](auto& scene) { return scene.name() == name && scene.isLoaded(); });
}

bool CoreUtilities::IsSceneListed(std::string_view name) {
    return SceneManager::GetSceneByName(name).IsValid();
}

bool CoreUtilities::LoadSceneAsyncIfAbsent(std::string_view name, engine::LoadSceneMode mode) {
    if (IsSceneListed(name)) return false;
    SceneManager::LoadSceneAsync(name, mode);
    return true;
}

bool CoreUtilities::LoadSceneIfAbsent(std::string_view name, engine::LoadSceneMode mode) {
    if (IsSceneListed(name)) return false;
    SceneManager::LoadScene(name, mode);
    return true;
}

float CoreUtilities::LinearToDecibels(float volume) {
    return Mathf::Clamp(20.0f * std::log10(volume), -80.0f, 0.0f);
}

uint32_t CoreUtilities::CodePointOf(std::string_view letter) {
    uint32_t sum = 0;
    while (!letter.empty()) sum += engine::TakeCodePoint(letter);
    return sum;
}

int CoreUtilities::CharDisplayWidth(std::string_view letter) {
    struct Range {
        uint32_t first;
        uint32_t last;
    };
    // Unicode's common Latin blocks. The gap from 128 to 159 has control characters.
    constexpr Range singleWidthRanges[] = {{0, 127}, {160, 591}, {7680, 7935}};
    const uint32_t code = CodePointOf(letter);
    return std::ranges::any_of(
               singleWidthRanges,
               [&](Range range) { return code >= range.first && code <= range.last; })
               ? 1
               : 2;
}

int CoreUtilities::TextDisplayWidth(std::string_view text) {
    int width = 0;
    for (auto letter : engine::Graphemes(text)) width += CharDisplayWidth(letter);
    return width;
}

std::string CoreUtilities::TruncateToDisplayWidth(std::string_view text, int maxWidth) {
    std::string shown;
    for (auto letter : engine::Graphemes(text)) {
        maxWidth -= CharDisplayWidth(letter);
        if (maxWidth < 0) break;
        shown += letter;
    }
    return shown;
}

std::string CoreUtilities::TruncateLength(std::string_view text, int length) {
    return std::string(text.substr(0, engine::ByteAfterUtf16(text, static_cast<size_t>(length))));
}

}  // namespace game
