#pragma once

#include "samples/buildings/storey_builder.h"

namespace game {

// Many buildings of one scene, kept in order for who builds it.

struct StoreyBuilderLink {
    std::string name;
    engine::Ref<StoreyBuilder> builder;

    static void Describe(engine::Type<StoreyBuilderLink>& type);
};

class StoreyBuilderGroup : public engine::Behaviour {
public:
    std::vector<StoreyBuilderLink> builders;
    std::string newBuilderName = "Building";

    /// With its first storey.
    void AddBuilder();
    /// Drops those that were destroyed, and takes over the names of the others.
    void RefreshList();

    static void Describe(engine::Type<StoreyBuilderGroup>& type);
};

struct StoreyGroupLink {
    std::string name;
    engine::Ref<StoreyBuilderGroup> group;

    static void Describe(engine::Type<StoreyGroupLink>& type);
};

class StoreyBuilderSet : public engine::Behaviour {
public:
    std::vector<StoreyGroupLink> groups;
    std::string newGroupName = "Quarter";

    /// With its first building.
    void AddGroup();
    void RefreshList();

    static void Describe(engine::Type<StoreyBuilderSet>& type);
};

}  // namespace game
