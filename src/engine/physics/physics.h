#pragma once

#include <optional>
#include <span>

#include "engine/content/layer_mask.h"
#include "engine/physics/collider.h"

namespace engine {

struct RaycastHit {
    Vector3 point;
    /// Of the surface that was hit.
    Vector3 normal;
    /// From the origin of the ray.
    float distance = 0.0f;
    Ref<Collider> collider;

    /// The one that the collider belongs to, or null.
    Ref<Rigidbody> rigidbody() const { return collider->attachedRigidbody(); }
    /// The body's, or else the collider's.
    Transform* transform() const;
};

/// Asks what colliders stand where, at this very moment: whatever has moved since the last frame is
/// found in its new place. And moves what has a `Rigidbody`.
class Physics {
public:
    static constexpr int defaultRaycastLayers = ~(1 << LayerMask::ignoreRaycast);

    /// The nearest collider on the ray, or none. One in which the ray begins isn't hit, and a
    /// length of 0 hits nothing. The direction may have any length.
    static std::optional<RaycastHit> Raycast(const Ray& ray, float maxDistance = Mathf::Infinity,
                                             int layerMask = defaultRaycastLayers);
    /// Fills `hits` with the nearest ones, in this order, and gives their number.
    static size_t RaycastNonAlloc(const Ray& ray, std::span<RaycastHit> hits,
                                  float maxDistance = Mathf::Infinity,
                                  int layerMask = defaultRaycastLayers);

    /// Whether any collider touches the sphere.
    static bool CheckSphere(const Vector3& position, float radius,
                            int layerMask = defaultRaycastLayers);

    /// Whether bodies move by themselves; on at first. The queries above always work, and
    /// `FixedUpdate` always runs.
    static bool autoSimulation();
    static void SetAutoSimulation(bool isAutomatic);

    /// What falls gets so much faster in a second.
    static constexpr Vector3 gravity() { return {0.0f, -9.81f, 0.0f}; }

    /// The frame loop's calls: before the steps of a frame, and after the `FixedUpdate` of each.
    /// Without anything that could move they do nothing.
    static void BeginFrame();
    static void Step();
};

}  // namespace engine
