#include "engine/object/component.h"

#include "engine/object/game_object.h"

namespace engine {

Component::~Component() = default;

const std::string& Component::name() const { return gameObject_->name(); }
void Component::SetName(std::string name) { gameObject_->SetName(std::move(name)); }

Transform* Component::transform() const { return gameObject_->transform(); }

}  // namespace engine
