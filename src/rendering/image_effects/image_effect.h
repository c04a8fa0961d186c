#pragma once

#include <memory>
#include <vector>

#include "engine/graphics/volume/volume_profile.h"
#include "rendering/image_effects/image_effect_list.h"

namespace game {

/// The settings of one of the effects in the list. Content writes `Rain: {isOn: true, size: 3}`.
class ImageEffect : public engine::VolumeComponent {
public:
    explicit ImageEffect(const ImageEffectInfo& info);

    const ImageEffectInfo& info() const { return info_; }
    bool IsActive() const { return Get<bool>("isOn").value(); }

    /// The parameter of this name, which is of this type: float, bool, `Vector2`, `Ref<Texture>` or
    /// one of the enums.
    template <class T>
    engine::VolumeParameter<T>& Get(std::string_view name) const {
        auto* parameter = dynamic_cast<engine::VolumeParameter<T>*>(&Find(name));
        assert(parameter && "the parameter is of another type");
        return *parameter;
    }

    /// `isOn` first, then as the list has them.
    const auto& parameters() const { return parameters_; }

    /// The type that volume profiles know the effect by. An unknown name is an error.
    static const engine::TypeInfo& TypeOf(std::string_view effect);
    /// The one in a profile, or null.
    static engine::Ref<ImageEffect> In(const engine::VolumeProfile& profile,
                                       std::string_view effect);

    /// Has content know all effects, and their features.
    static void AddTypes();

private:
    engine::AnyVolumeParameter& Find(std::string_view name) const;

    const ImageEffectInfo& info_;
    std::vector<std::unique_ptr<engine::AnyVolumeParameter>> parameters_;
};

}  // namespace game
