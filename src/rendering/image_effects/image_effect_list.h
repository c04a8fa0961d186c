#pragma once

#include <array>
#include <functional>
#include <optional>
#include <variant>
#include <vector>

#include "engine/graphics/passes/pipeline_asset.h"

namespace game {

class ImageEffect;

/// When an effect that comes and goes is there.
enum class IntervalMode {
    Steady = 0,
    /// Once in so many seconds.
    Fixed = 1,
    /// After so many seconds, another number each time.
    RandomRange = 2,
};

enum class PictureAxis { Horizontal = 0, Vertical = 1 };

/// A value of an image effect. The type of its default says of what kind it is.
struct EffectParameter {
    /// A number between two ends.
    struct Clamped {
        float value, min, max;
    };
    /// Two such numbers, the lower one first.
    struct Range {
        engine::Vector2 value;
        float min, max;
    };
    /// A texture. The effect shows as far as that is bright.
    struct Mask {};
    /// A texture for the effect itself.
    struct Picture {};

    const char* name;
    std::variant<bool, float, Clamped, Range, engine::Vector2, PictureAxis, IntervalMode, Mask,
                 Picture>
        value;
    /// The property of the shader that gets it. None: the effect's own step uses it.
    engine::PropertyName input = noInput;
    /// The shader gets this minus the value.
    std::optional<float> from = std::nullopt;

    static constexpr engine::PropertyName noInput = -1;
};

/// When an effect is drawn for a camera.
struct EffectMoment {
    const ImageEffect& effect;
    engine::Material& material;
    engine::CommandBuffer& commands;
    /// What the camera shows.
    const engine::Ref<engine::RenderTexture>& source;
};

/// Sends what the list doesn't, and tells which pass of the shader comes. It may add steps that
/// come before that.
using EffectStep = std::function<int(const EffectMoment& now)>;

struct ImageEffectInfo {
    /// As content calls it in volume profiles. Its feature, which a pipeline asset lists, has this
    /// name with `Feature` behind it.
    const char* name;
    /// Below `content/shaders/image_effects`.
    const char* shader;
    /// After `isOn`, which each of them has.
    std::vector<EffectParameter> parameters;
    /// For an effect that does more than send its values.
    EffectStep (*makeStep)() = nullptr;
};

constexpr size_t imageEffectCount = 22;
const std::array<ImageEffectInfo, imageEffectCount>& ImageEffectList();

}  // namespace game
