#include "samples/buildings/storey_builder.h"

#include "engine/base/format.h"
#include "engine/graphics/renderer.h"
#include "engine/object/describe.h"
#include "engine/physics/contacts.h"
#include "samples/buildings/building_kit.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Transform;

namespace {

/// Calls `call` for the children of `parent` and for their descendants, down to `levels` levels
/// below `parent`.
template <class Call>
void ForEachBelow(const Transform& parent, int levels, const Call& call) {
    if (levels == 0) return;
    for (Transform* child : parent.GetChildren()) {
        call(*child->gameObject());
        ForEachBelow(*child, levels - 1, call);
    }
}

}  // namespace

void StoreySection::Describe(engine::Type<StoreySection>& type) {
    type.Field("name", &StoreySection::name);
    type.Field("root", &StoreySection::root);
    type.Field("level", &StoreySection::level);
    type.Field("mainPart", &StoreySection::mainPart);
    type.Field("detailPart", &StoreySection::detailPart);
    type.Field("capPart", &StoreySection::capPart);
    type.Field("extraPart1", &StoreySection::extraPart1);
    type.Field("extraPart2", &StoreySection::extraPart2);
    type.Field("extraPart3", &StoreySection::extraPart3);
}

void StoreyTriggerLink::Describe(engine::Type<StoreyTriggerLink>& type) {
    type.Field("name", &StoreyTriggerLink::name);
    type.Field("trigger", &StoreyTriggerLink::trigger);
    type.Field("level", &StoreyTriggerLink::level);
    type.Field("isExit", &StoreyTriggerLink::isExit);
}

void StoreyBuilder::AddSection() {
    const Ref<GameObject> self = gameObject();
    if (!triggerContainer) triggerContainer = AddChild(self, "Triggers");
    StoreySection section;
    section.level = static_cast<float>(sections.size());
    section.name = engine::Format("{0} {1}", sections.size(), storeyName);
    section.root = AddChild(self, section.name);
    section.mainPart = AddChild(section.root, "Main");
    section.detailPart = AddChild(section.root, "Detail");
    section.capPart = AddChild(section.root, "Cap");
    section.capPart->SetActive(false);
    section.extraPart1 = AddChild(section.root, "Extra 1");
    section.extraPart2 = AddChild(section.root, "Extra 2");
    section.extraPart3 = AddChild(section.root, "Extra 3");
    AddChild(section.mainPart, "Walls");
    AddChild(section.mainPart, "Floor");
    sections.push_back(std::move(section));
}

void StoreyBuilder::AddTrigger() {
    lastTrigger = GameObject::CreatePrimitive(engine::PrimitiveType::Cube);
    lastTrigger->SetName("Storey trigger");
    auto* place = lastTrigger->transform();
    place->SetParent(triggerContainer->transform(), false);
    place->SetLocalPosition({0.0f, triggerSize.y * 0.5f, 0.0f});
    place->SetLocalScale(triggerSize);
    lastTrigger->GetComponent<engine::Collider>()->isTrigger = enabled();

    const auto renderer = lastTrigger->GetComponent<engine::Renderer>();
    renderer->SetMaterial(TaggedSceneSettings::Find()->triggerMaterial);
    renderer->shadowCastingMode = engine::ShadowCastingMode::Off;

    auto trigger = lastTrigger->AddComponent<StoreyTrigger>();
    trigger->owner = this;
    trigger->level = level;
    triggers.push_back({"", trigger, level, false});
}

void StoreyBuilder::RefreshLists() {
    std::erase_if(triggers, [](const auto& link) { return !link.trigger; });
    for (auto& [name, trigger, shownLevel, isExit] : triggers) {
        name = trigger->label;
        shownLevel = trigger->level;
        isExit = trigger->isExit;
        trigger->gameObject()->SetName(isExit ? "Exit " + name
                                              : engine::Format("Level {0}: {1}", shownLevel, name));
    }
    std::erase_if(sections, [](const auto& section) { return !section.root; });
    for (auto& section : sections) section.name = section.root->name();
}

void StoreyBuilder::ApplyTriggerVisibility() {
    for (const auto& link : triggers) {
        link.trigger->GetComponent<engine::Renderer>()->SetEnabled(showTriggers);
    }
}

void StoreyBuilder::ApplyCapMaterial() {
    const auto& material = TaggedSceneSettings::Find()->storeyMaterial;
    for (const auto& section : sections) {
        ForEachBelow(*section.capPart->transform(), 3, [&](GameObject& object) {
            object.isStatic = false;
            const auto renderer = object.GetComponent<engine::Renderer>();
            if (renderer) renderer->SetMaterial(material);
        });
    }
}

void StoreyBuilder::MarkMainPartsStatic() {
    for (const auto& section : sections) {
        ForEachBelow(*section.mainPart->transform(), 4,
                     [](GameObject& object) { object.isStatic = true; });
    }
}

void StoreyBuilder::Start() {
    settings_ = TaggedSceneSettings::Find();
    for (const auto& section : sections) game::Show(section.capPart, false);
}

void StoreyBuilder::Update() {
    if (!dirty) return;
    for (const auto& section : sections) Show(section);
    dirty = false;
}

void StoreyBuilder::Show(const StoreySection& section) const {
    const bool isCulled = settings_->storeyCullingEnabled;
    const bool isInside = isCulled && settings_->currentStoreyBuilder.Get() == this;
    const float playerLevel = settings_->currentLevel;
    const bool isAbove = isInside && section.level > playerLevel;
    const bool isOwn = isInside && section.level == playerLevel;
    // Storey culling hides the storeys above the player. Without it, details such as furniture are
    // always visible; with it, they are hidden while the player is outside the building.
    const bool showsDetail =
        isInside ? isOwn || (!isAbove && !settings_->hideDetailOffStorey) : !isCulled;
    for (const auto& part :
         {section.mainPart, section.extraPart1, section.extraPart2, section.extraPart3}) {
        game::Show(part, !isAbove);
    }
    game::Show(section.detailPart, showsDetail);
    game::Show(section.capPart, isAbove || isOwn);
}

void StoreyBuilder::Describe(engine::Type<StoreyBuilder>& type) {
    type.Base<Behaviour>();
    type.Field("level", &StoreyBuilder::level);
    type.Field("triggerSize", &StoreyBuilder::triggerSize);
    type.Field("sections", &StoreyBuilder::sections);
    type.Field("storeyName", &StoreyBuilder::storeyName);
    type.Field("triggers", &StoreyBuilder::triggers);
    type.Field("triggerContainer", &StoreyBuilder::triggerContainer);
    type.Field("lastTrigger", &StoreyBuilder::lastTrigger);
    type.Field("showTriggers", &StoreyBuilder::showTriggers);
    type.Field("dirty", &StoreyBuilder::dirty);
    type.OnStart(&StoreyBuilder::Start);
    type.OnUpdate(&StoreyBuilder::Update);
}

void StoreyTrigger::Start() {
    settings_ = TaggedSceneSettings::Find();
    if (!settings_->showTriggerVolumes) HideRenderer(*this);
    GetComponent<engine::Collider>()->isTrigger = true;
}

void StoreyTrigger::Enter(engine::Collider& other) {
    auto& settings = *settings_;
    if (isExit) {
        settings.insideBuilding = false;
        settings.currentStoreyBuilder = nullptr;
        settings.currentLevel = 0.0f;
        owner->dirty = true;
    } else if (IsPlayer(other, settings.playerCollider)) {
        if (settings.currentStoreyBuilder != owner) {
            // Mark the player's old and new building for an update here. `TaggedSceneSettings`
            // marks only the new one, and only if the player's level has changed.
            owner->dirty = true;
            if (settings.currentStoreyBuilder) settings.currentStoreyBuilder->dirty = true;
        }
        settings.insideBuilding = true;
        settings.currentStoreyBuilder = owner;
        settings.currentLevel = level;
    }
}

void StoreyTrigger::Describe(engine::Type<StoreyTrigger>& type) {
    type.Base<Behaviour>();
    type.Field("owner", &StoreyTrigger::owner);
    type.Field("label", &StoreyTrigger::label);
    type.Field("level", &StoreyTrigger::level);
    type.Field("isExit", &StoreyTrigger::isExit);
    type.OnStart(&StoreyTrigger::Start);
    type.On<engine::TriggerEnterCallback>(&StoreyTrigger::Enter);
}

}  // namespace game
