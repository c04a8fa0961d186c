#pragma once

#include "samples/buildings/storey_builder.h"

namespace game {

/// What a storey is filled with: objects of the scene. Each may be null.
struct StoreyFilling {
    engine::Ref<engine::GameObject> walls;
    engine::Ref<engine::GameObject> floor;
    engine::Ref<engine::GameObject> detail;
    engine::Ref<engine::GameObject> cap;

    static void Describe(engine::Type<StoreyFilling>& type);
};

struct StoreyTriggerPlace {
    std::string label;
    /// Of the middle of its ground, in the building.
    engine::Vector3 at;
    engine::Vector3 size{2.0f, 3.0f, 2.0f};
    float level = 0.0f;
    bool isExit = false;

    static void Describe(engine::Type<StoreyTriggerPlace>& type);
};

/// Does as a scene begins what a builder would do by hand: makes the storeys of the `StoreyBuilder`
/// beside it out of objects that lie ready, their triggers, and a volume for each zone of the
/// scene. The volumes are as large as the zones' objects are scaled.
class StoreySetup : public engine::Behaviour {
public:
    std::vector<StoreyFilling> storeys;
    std::vector<StoreyTriggerPlace> triggers;

    static void Describe(engine::Type<StoreySetup>& type);

private:
    void Awake();
};

}  // namespace game
