#include "samples/buildings/storey_builder_set.h"

#include "engine/object/describe.h"
#include "samples/buildings/building_kit.h"

namespace game {

namespace {

/// Removes links to destroyed objects, and updates the names of the other links. `member` is the
/// field of a link that refers to its object.
template <class Link, class T>
void Refresh(std::vector<Link>& links, engine::Ref<T> Link::*member) {
    std::erase_if(links, [&](const Link& link) { return !(link.*member); });
    for (Link& link : links) link.name = (link.*member)->name();
}

}  // namespace

void StoreyBuilderLink::Describe(engine::Type<StoreyBuilderLink>& type) {
    type.Field("name", &StoreyBuilderLink::name);
    type.Field("builder", &StoreyBuilderLink::builder);
}

void StoreyBuilderGroup::AddBuilder() {
    auto builder = AddChild(gameObject(), newBuilderName)->AddComponent<StoreyBuilder>();
    builders.push_back({newBuilderName, builder});
    builder->AddSection();
}

void StoreyBuilderGroup::RefreshList() { Refresh(builders, &StoreyBuilderLink::builder); }

void StoreyBuilderGroup::Describe(engine::Type<StoreyBuilderGroup>& type) {
    type.Base<Behaviour>();
    type.Field("builders", &StoreyBuilderGroup::builders);
    type.Field("newBuilderName", &StoreyBuilderGroup::newBuilderName);
}

void StoreyGroupLink::Describe(engine::Type<StoreyGroupLink>& type) {
    type.Field("name", &StoreyGroupLink::name);
    type.Field("group", &StoreyGroupLink::group);
}

void StoreyBuilderSet::AddGroup() {
    auto group = AddChild(gameObject(), newGroupName)->AddComponent<StoreyBuilderGroup>();
    groups.push_back({newGroupName, group});
    group->AddBuilder();
}

void StoreyBuilderSet::RefreshList() { Refresh(groups, &StoreyGroupLink::group); }

void StoreyBuilderSet::Describe(engine::Type<StoreyBuilderSet>& type) {
    type.Base<Behaviour>();
    type.Field("groups", &StoreyBuilderSet::groups);
    type.Field("newGroupName", &StoreyBuilderSet::newGroupName);
}

}  // namespace game
