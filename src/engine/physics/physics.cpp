#include "engine/physics/physics.h"

#include "engine/base/state.h"
#include "engine/base/time.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/collider_tree.h"
#include "engine/physics/physics_2d.h"
#include "engine/physics/simulation.h"

namespace engine {

namespace {

struct Switch {
    bool isOn = true;
    /// A `Rigidbody` or a `CharacterController` was active at the last step.
    bool isBusy = false;
};

bool IsIn(const Collider& collider, int layerMask) {
    return (layerMask >> collider.gameObject()->layer & 1) != 0;
}

}  // namespace

Transform* RaycastHit::transform() const {
    const auto body = rigidbody();
    return body ? body->transform() : collider->transform();
}

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, float maxDistance, int layerMask) {
    RaycastHit hit;
    if (RaycastNonAlloc(ray, {&hit, 1}, maxDistance, layerMask) == 0) return std::nullopt;
    return hit;
}

size_t Physics::RaycastNonAlloc(const Ray& ray, std::span<RaycastHit> hits, float maxDistance,
                                int layerMask) {
    const Ray unitRay{ray.origin, ray.direction.normalized()};
    size_t count = 0;
    State<ColliderTree>().ForEachOn(unitRay, maxDistance, [&](Collider& collider) {
        if (!IsIn(collider, layerMask)) return;
        const auto entry = collider.FindEntry(unitRay);
        if (!entry || entry->distance > maxDistance) return;
        // Insert the hit by its distance. If `hits` is full, this drops the farthest one.
        size_t place = count;
        while (place > 0 && hits[place - 1].distance > entry->distance) --place;
        if (place == hits.size()) return;
        count = std::min(count + 1, hits.size());
        std::move_backward(hits.begin() + place, hits.begin() + count - 1, hits.begin() + count);
        hits[place] = {unitRay.GetPoint(entry->distance), entry->normal, entry->distance,
                       &collider};
    });
    return count;
}

bool Physics::CheckSphere(const Vector3& position, float radius, int layerMask) {
    const float width = radius * 2.0f;
    bool isTouched = false;
    State<ColliderTree>().ForEachIn({position, {width, width, width}}, [&](Collider& collider) {
        isTouched |= IsIn(collider, layerMask) && collider.DistanceTo(position) <= radius;
    });
    return isTouched;
}

bool Physics::autoSimulation() { return State<Switch>().isOn; }

void Physics::SetAutoSimulation(bool isAutomatic) { State<Switch>().isOn = isAutomatic; }

void Physics::BeginFrame() {
    if (autoSimulation() && !Running<Rigidbody>().empty()) State<Simulation>().BeginFrame();
}

void Physics::Step() {
    if (!autoSimulation()) return;
    // After the last body or controller was removed, do one more step, which ends its contacts. If
    // that object is added again later, its contacts are then reported as new.
    const bool isBusy = !Running<Rigidbody>().empty() || !Running<CharacterController>().empty();
    if (std::exchange(State<Switch>().isBusy, isBusy) || isBusy) {
        State<Simulation>().Step(Time::fixedDeltaTime());
    }
    Physics2D::CompareTouches();
}

}  // namespace engine
