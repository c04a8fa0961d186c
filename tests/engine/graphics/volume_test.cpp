#include "engine/graphics/volume/volume.h"

#include "engine/base/error.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/picture/recording_backend.h"
#include "engine/graphics/volume/picture_effects.h"
#include "test_world.h"

namespace engine {
namespace {

Ref<Camera> AddCamera(TestWorld& world) {
    auto camera = world.Add<Camera>();
    camera->renderPostProcessing = true;
    return camera;
}

/// Returns the effects of all cameras, in drawing order.
std::vector<PictureEffects> Look(TestWorld& world) {
    world.RunFrames(1);
    std::vector<PictureEffects> effects;
    for (auto& picture : RecordingBackend::current().pictures()) {
        effects.push_back(*picture.effects);
    }
    return effects;
}

TEST(Volume, AppliesOnlyOverriddenParametersOfActiveEffects) {
    TestWorld world;
    AddCamera(world);
    auto bloom = world.Add<Volume>()->profile()->Add<Bloom>();
    bloom->intensity.SetValue(2.0f);
    bloom->scatter.Override(0.2f);
    EXPECT_EQ(Look(world)[0].bloomIntensity, 0.0f);
    EXPECT_EQ(Look(world)[0].bloomScatter, 0.2f);

    bloom->intensity.overrideState = true;
    EXPECT_EQ(Look(world)[0].bloomIntensity, 2.0f);
    bloom->active = false;
    EXPECT_EQ(Look(world)[0].bloomIntensity, 0.0f);
}

TEST(Volume, ChangingItsProfileDoesNotAffectOtherVolumes) {
    TestWorld world;
    AddCamera(world);
    auto night = Asset::Create<VolumeProfile>();
    night->Add<Bloom>()->intensity.Override(1.0f);
    auto first = world.Add<Volume>();
    first->SetProfile(night);
    auto second = Object::Instantiate(first);

    EXPECT_EQ(first->profile(), first->profile());
    first->profile()->TryGet<Bloom>()->intensity.Override(3.0f);
    EXPECT_EQ(second->profile()->TryGet<Bloom>()->intensity.value(), 1.0f);
    EXPECT_EQ(night->TryGet<Bloom>()->intensity.value(), 1.0f);
    second->SetEnabled(false);
    EXPECT_EQ(Look(world)[0].bloomIntensity, 3.0f);
    first->SetProfile(night);
    EXPECT_EQ(Look(world)[0].bloomIntensity, 1.0f);
}

TEST(Volume, AffectsAllCamerasWithPostProcessingUnlessItIsOnTheObjectOfACamera) {
    TestWorld world;
    auto first = AddCamera(world);
    AddCamera(world);
    auto flash = first->gameObject()->AddComponent<Volume>()->profile()->Add<ScreenFlash>();
    flash->strength.Override(1.0f);
    auto everywhere = world.Add<Volume>()->profile();
    everywhere->Add<LiftGammaGain>()->gain.Override({1.0f, 1.0f, 1.0f, -0.5f});

    const auto effects = Look(world);
    EXPECT_EQ(effects[0].screenFlash.a, 1.0f);
    EXPECT_EQ(effects[1].screenFlash.a, 0.0f);
    EXPECT_EQ(effects[0].gain.g, 0.5f);
    EXPECT_EQ(effects[1].gain.g, 0.5f);
    first->renderPostProcessing = false;
    world.RunFrames(1);
    EXPECT_FALSE(RecordingBackend::current().pictures().at(0).effects);
}

TEST(Volume, ScreenFlashCoversAStackOfCamerasOnlyOnce) {
    TestWorld world;
    auto base = AddCamera(world);
    auto windows = AddCamera(world);
    auto board = AddCamera(world);
    for (auto& camera : {windows, board}) {
        camera->renderType = CameraRenderType::Overlay;
        base->cameraStack.emplace_back(camera);
    }
    const auto strengths = [&] {
        std::vector<float> strengths;
        for (auto& effects : Look(world)) strengths.push_back(effects.screenFlash.a);
        return strengths;
    };
    auto everywhere = world.Add<Volume>();
    everywhere->profile()->Add<ScreenFlash>()->strength.Override(0.5f);
    EXPECT_EQ(strengths(), (std::vector{0.0f, 0.0f, 0.5f}));

    everywhere->SetEnabled(false);
    auto own = windows->gameObject()->AddComponent<Volume>()->profile();
    own->Add<ScreenFlash>()->strength.Override(0.25f);
    board->renderPostProcessing = false;
    world.RunFrames(1);
    auto& pictures = RecordingBackend::current().pictures();
    EXPECT_EQ(pictures.at(1).effects->screenFlash.a, 0.0f);
    EXPECT_EQ(pictures.at(2).effects->screenFlash.a, 0.25f);
}

TEST(Volume, WeightBlendsAVolumeWithThoseOfLowerPriority) {
    TestWorld world;
    AddCamera(world);
    auto top = world.Add<Volume>();
    top->priority = 1;
    top->weight = 0.25f;
    top->profile()->Add<DepthOfField>()->gaussianEnd.Override(100.0f);
    world.Add<Volume>()->profile()->Add<DepthOfField>()->gaussianEnd.Override(20.0f);
    EXPECT_EQ(Look(world)[0].blurEnd, 40.0f);
}

TEST(Volume, MissingSharedProfilesAndEffectsAreNull) {
    TestWorld world;
    auto volume = world.Add<Volume>();
    EXPECT_FALSE(volume->sharedProfile());
    EXPECT_FALSE(volume->profile()->TryGet<Bloom>());
    auto bloom = volume->profile()->Add<Bloom>();
    Object::DestroyImmediate(volume);
    world.RunFrames(1);
    EXPECT_FALSE(bloom) << "an effect is destroyed with its volume";
}

TEST(Volume, ContentOverridesOnlyTheParametersThatItSets) {
    const auto read = [](std::string_view text) {
        VolumeComponents components;
        ContentReader reader;
        ReadValue(components, *ContentNode::Parse(text, "night.yaml"), reader);
        return components;
    };
    TestWorld world;
    const auto components = read("Bloom: {intensity: 1000}");
    const auto& bloom = dynamic_cast<Bloom&>(*components.at(0));
    EXPECT_EQ(bloom.intensity.value(), 10.0f) << "clamped to the largest intensity";
    EXPECT_TRUE(bloom.intensity.overrideState);
    EXPECT_FALSE(bloom.scatter.overrideState);
    EXPECT_THROW(read("Blume: {}"), Error);
    EXPECT_THROW(read("VolumeProfile: {}"), Error);
}

}  // namespace
}  // namespace engine
