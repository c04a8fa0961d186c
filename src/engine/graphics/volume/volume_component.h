#pragma once

#include <memory>
#include <vector>

#include "engine/content/read.h"
#include "engine/graphics/assets/properties.h"
#include "engine/object/asset.h"
#include "engine/object/describe.h"

namespace engine {

class VolumeComponent;

/// A value of an effect, whatever its type.
class AnyVolumeParameter {
public:
    explicit AnyVolumeParameter(VolumeComponent* owner);
    AnyVolumeParameter(const AnyVolumeParameter&) = delete;
    AnyVolumeParameter& operator=(const AnyVolumeParameter&) = default;
    virtual ~AnyVolumeParameter() = default;

    /// Only then does the value count in what cameras show.
    bool overrideState = false;

    /// Goes towards the value of another parameter of the same type; a weight of 1 reaches it.
    virtual void Approach(const AnyVolumeParameter& other, float weight) = 0;
    /// Takes over the value of such a parameter, and whether it counts.
    virtual void Take(const AnyVolumeParameter& other) = 0;
    /// Overrides with what content says.
    virtual void Read(const ContentNode& node, ContentReader& reader) = 0;
};

/// Its owner is the effect that it is a member of. A value in a content file overrides.
template <class T>
class VolumeParameter : public AnyVolumeParameter {
public:
    VolumeParameter(VolumeComponent* owner, T value) : AnyVolumeParameter(owner), value_(value) {}

    const T& value() const { return value_; }
    void SetValue(const T& value) { value_ = Limited(value); }
    /// Sets the value, and has it count.
    void Override(const T& value) {
        SetValue(value);
        overrideState = true;
    }

    /// What has nothing between two values, a switch or a texture, is there with any weight.
    void Approach(const AnyVolumeParameter& other, float weight) override {
        const T& goal = static_cast<const VolumeParameter&>(other).value_;
        if constexpr (requires { value_* weight + goal* weight; } && !std::is_integral_v<T>) {
            value_ = value_ * (1.0f - weight) + goal * weight;
        } else if (weight > 0.0f) {
            value_ = goal;
        }
    }

    void Take(const AnyVolumeParameter& other) override {
        *this = static_cast<const VolumeParameter&>(other);
    }
    void Read(const ContentNode& node, ContentReader& reader) override {
        T value = value_;
        ReadValue(value, node, reader);
        Override(value);
    }

protected:
    virtual T Limited(const T& value) const { return value; }

private:
    T value_;
};

/// Whatever it is set to, it keeps between its ends.
class ClampedFloatParameter : public VolumeParameter<float> {
public:
    ClampedFloatParameter(VolumeComponent* owner, float value, float min, float max)
        : VolumeParameter(owner, value), min_(min), max_(max) {}

protected:
    float Limited(const float& value) const override { return Mathf::Clamp(value, min_, max_); }

private:
    float min_;
    float max_;
};

/// There may be none.
using TextureParameter = VolumeParameter<Ref<Texture>>;

/// From `x` to `y`, both between its ends.
class FloatRangeParameter : public VolumeParameter<Vector2> {
public:
    FloatRangeParameter(VolumeComponent* owner, const Vector2& value, float min, float max)
        : VolumeParameter(owner, value), min_(min), max_(max) {}

protected:
    Vector2 Limited(const Vector2& value) const override {
        const float low = Mathf::Clamp(value.x, min_, max_);
        return {low, Mathf::Clamp(value.y, low, max_)};
    }

private:
    float min_;
    float max_;
};

template <class T>
void ReadValue(VolumeParameter<T>& parameter, const ContentNode& node, ContentReader& reader) {
    parameter.Read(node, reader);
}

/// An effect of a `VolumeProfile`. With the values of the code it shows nothing.
class VolumeComponent : public ScriptableObject {
public:
    /// Off, the cameras see nothing of it.
    bool active = true;

    static std::unique_ptr<VolumeComponent> Make(const TypeInfo& type);

    /// Goes towards those parameters of another effect of this type that override.
    void Approach(const VolumeComponent& other, float weight);

    static void Describe(Type<VolumeComponent>& type) {
        type.Field("active", &VolumeComponent::active);
    }

private:
    friend class AnyVolumeParameter;

    std::vector<AnyVolumeParameter*> parameters_;
};

}  // namespace engine
