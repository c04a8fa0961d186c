#include "rendering/image_effects/image_effect.h"

#include "engine/base/error.h"
#include "rendering/image_effects/image_effect_feature.h"

namespace game {

using namespace engine;

namespace {

/// Combines several lambdas into one visitor for `std::visit`.
template <class... Cases>
struct Choose : Cases... {
    using Cases::operator()...;
};

std::unique_ptr<AnyVolumeParameter> MakeParameter(VolumeComponent* owner,
                                                  const EffectParameter& parameter) {
    using Made = std::unique_ptr<AnyVolumeParameter>;
    return std::visit(
        Choose{[&](const EffectParameter::Clamped& it) -> Made {
                   return std::make_unique<ClampedFloatParameter>(owner, it.value, it.min, it.max);
               },
               [&](const EffectParameter::Range& it) -> Made {
                   return std::make_unique<FloatRangeParameter>(owner, it.value, it.min, it.max);
               },
               [&](EffectParameter::Mask) -> Made {
                   return std::make_unique<TextureParameter>(owner, nullptr);
               },
               [&](EffectParameter::Picture) -> Made {
                   return std::make_unique<TextureParameter>(owner, nullptr);
               },
               [&]<class T>(const T& value) -> Made {
                   return std::make_unique<VolumeParameter<T>>(owner, value);
               }},
        parameter.value);
}

ImageEffect& EffectOf(void* object) {
    return static_cast<ImageEffect&>(*static_cast<Object*>(object));
}
const ImageEffect& EffectOf(const void* object) {
    return static_cast<const ImageEffect&>(*static_cast<const Object*>(object));
}

/// Returns the field through which content sets the parameter with this index. `EffectTypes` sets
/// the field's name.
template <size_t index>
FieldInfo FieldAt() {
    return {"", 0,
            [](void* object, const ContentNode& node, ContentReader& reader) {
                EffectOf(object).parameters()[index]->Read(node, reader);
            },
            [](const void* from, void* to, const Cloner&) {
                EffectOf(to).parameters()[index]->Take(*EffectOf(from).parameters()[index]);
            }};
}

template <size_t... places>
std::array<FieldInfo, sizeof...(places)> MakeFields(std::index_sequence<places...>) {
    return {FieldAt<places>()...};
}

/// Creates the `TypeInfo` for the settings of an effect, and the one for the `ImageEffectFeature`
/// that draws it. `index` is the position of the effect in `ImageEffectList`.
template <size_t index>
struct EffectTypes {
    static const ImageEffectInfo& info() { return ImageEffectList()[index]; }

    static const TypeInfo& effect() {
        static const TypeInfo type(
            info().name,
            [] { return std::unique_ptr<Object>(std::make_unique<ImageEffect>(info())); },
            [](TypeInfo& made) {
                static const auto fields = MakeFields(std::make_index_sequence<12>());
                assert(info().parameters.size() < fields.size());
                made.Inherit(engine::TypeOf<VolumeComponent>());
                const auto add = [&](size_t place, const char* name) {
                    made.fields.push_back(fields[place]);
                    made.fields.back().name = name;
                };
                add(0, "isOn");
                for (size_t i = 0; i < info().parameters.size(); ++i) {
                    add(i + 1, info().parameters[i].name);
                }
            });
        return type;
    }

    static const TypeInfo& feature() {
        static const TypeInfo type(
            std::string(info().name) + "Feature",
            [] { return std::unique_ptr<Object>(std::make_unique<ImageEffectFeature>(info())); },
            [](TypeInfo& made) { made.Inherit(engine::TypeOf<ImageEffectFeature>()); });
        return type;
    }
};

struct TypePair {
    const TypeInfo& (*effect)();
    const TypeInfo& (*feature)();
};
template <size_t... places>
constexpr std::array<TypePair, sizeof...(places)> ListTypes(std::index_sequence<places...>) {
    return {TypePair{EffectTypes<places>::effect, EffectTypes<places>::feature}...};
}
constexpr auto types = ListTypes(std::make_index_sequence<imageEffectCount>());

}  // namespace

ImageEffect::ImageEffect(const ImageEffectInfo& info) : info_(info) {
    parameters_.push_back(std::make_unique<VolumeParameter<bool>>(this, false));
    for (const EffectParameter& parameter : info.parameters) {
        parameters_.push_back(MakeParameter(this, parameter));
    }
}

AnyVolumeParameter& ImageEffect::Find(std::string_view name) const {
    if (name == "isOn") return *parameters_[0];
    for (size_t i = 0; i < info_.parameters.size(); ++i) {
        if (info_.parameters[i].name == name) return *parameters_[i + 1];
    }
    throw ArgumentError(Format("the image effect {0} has no parameter {1}", info_.name, name));
}

const TypeInfo& ImageEffect::TypeOf(std::string_view effect) {
    for (size_t i = 0; i < imageEffectCount; ++i) {
        if (ImageEffectList()[i].name == effect) return types[i].effect();
    }
    throw ArgumentError(Format("there is no image effect {0}", effect));
}

Ref<ImageEffect> ImageEffect::In(const VolumeProfile& profile, std::string_view effect) {
    return static_cast<ImageEffect*>(profile.TryGet(TypeOf(effect)).Get());
}

void ImageEffect::AddTypes() {
    for (const TypePair& pair : types) {
        Types::AddData(pair.effect());
        Types::AddData(pair.feature());
    }
}

}  // namespace game
