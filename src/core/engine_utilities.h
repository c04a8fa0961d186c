#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"
#include "engine/object/game_object.h"

namespace engine {
class Animation;
class Animator;
class Camera;
class Collider;
class PropertyName;
class Renderer;
class Scene;
struct PointerEventData;
}  // namespace engine

namespace game {

/// What the screens and controllers ask of the engine again and again. Lookups that miss give null.
class EngineUtilities {
public:
    // Objects. Paths are those of `Transform::Find`.

    static engine::Ref<engine::GameObject> FindChild(const engine::Ref<engine::Transform>& parent,
                                                     std::string_view path);
    template <class T>
    static engine::Ref<T> FindChildComponent(const engine::Ref<engine::Transform>& parent,
                                             std::string_view path) {
        auto child = FindChild(parent, path);
        return child ? child->GetComponent<T>() : nullptr;
    }
    /// The component's own transform first, then all below it.
    static std::vector<engine::Ref<engine::Transform>> FindChildren(
        const engine::Component& component, bool includeInactive);
    static std::vector<engine::Transform*> GetChildren(const engine::Transform& transform) {
        return transform.GetChildren();
    }
    /// Does nothing for an object that isn't there.
    static void SetActiveIfChanged(const engine::Ref<engine::GameObject>& object, bool active);
    /// Off and on: its components are enabled anew.
    static void Reactivate(const engine::Ref<engine::GameObject>& object);
    static void SetLayerRecursively(const engine::Ref<engine::GameObject>& object, int layer);
    static void ResetCollider(engine::Collider& collider);

    // Objects of a scene, by their exact name. A depth of 1 searches the roots, 2 their children
    // too; what is below an object comes before its next sibling.

    static engine::Ref<engine::GameObject> FindSceneRoot(const engine::Scene& scene,
                                                         std::string_view name);
    static engine::Ref<engine::GameObject> FindInScene(const engine::Scene& scene,
                                                       std::string_view name, int depth);
    /// A depth of 1 searches the children.
    static engine::Ref<engine::GameObject> FindDescendant(
        const engine::Ref<engine::GameObject>& object, std::string_view name, int depth);
    static bool DestroyInScene(const engine::Scene& scene, std::string_view name, int depth);
    /// The camera of the object; a child without one is passed over with all below it.
    static engine::Ref<engine::Camera> FindInSceneRoots(const engine::Scene& scene,
                                                        std::string_view name, int depth);
    static engine::Ref<engine::Camera> FindCameraInDescendants(
        const engine::Ref<engine::GameObject>& object, std::string_view name, int depth);
    static bool DeactivateCameraObject(const engine::Scene& scene, std::string_view name,
                                       int depth);
    static bool DisableAudioListener(const engine::Scene& scene, std::string_view name, int depth);

    static bool IsLeftButton(const engine::PointerEventData& event);
    static bool IsRightButton(const engine::PointerEventData& event);
    static bool IsMiddleButton(const engine::PointerEventData& event);

    static void AddToCameraStack(engine::Camera& base, const engine::Ref<engine::Camera>& overlay);
    static void ClearCameraStack(engine::Camera& camera);
    static void SetCameraPostProcessing(engine::Camera& camera, bool on);
    static int GetCameraAntialiasing(const engine::Camera& camera);
    static void SetCameraAntialiasing(engine::Camera& camera, int mode);

    // Effects of the volume on a component's object: bloom, depth of field and gain. Without a
    // volume that has the effect, it is not active, its end is 0, and nothing can be set.

    static bool IsVolumeOverrideActive(const engine::Component& component);
    static void SetVolumeOverrideActive(const engine::Component& component, bool active);
    static bool IsDepthOfFieldActive(const engine::Component& component);
    static void SetDepthOfFieldActive(const engine::Component& component, bool active);
    static float GetDepthOfFieldEnd(const engine::Component& component);
    static void SetDepthOfFieldEnd(const engine::Component& component, float distance);
    /// 0 leaves the picture as it is, 0.5 makes it half as bright again.
    static void SetVolumeGain(const engine::Component& component, float gain);

    // Colors of renderers, kept in their property blocks.

    static void SetRendererColor(engine::Renderer& renderer, engine::PropertyName id,
                                 const engine::Color& color);
    static engine::Color GetRendererColor(const engine::Renderer& renderer,
                                          engine::PropertyName id);
    /// On all active renderers from the component's object downwards.
    static void SetColorInChildren(const engine::Component& component, engine::PropertyName id,
                                   const engine::Color& color);
    static void SetTwoColorsInChildren(const engine::Component& component, engine::PropertyName id1,
                                       const engine::Color& color1, engine::PropertyName id2,
                                       const engine::Color& color2);
    /// Takes the values of one material, and shows them with this color on the whole renderer.
    static void SetChildMaterialColor(const engine::Ref<engine::Transform>& parent,
                                      std::string_view path, int slot, engine::PropertyName id,
                                      const engine::Color& color);
    static engine::Color GetMaterialColor(engine::Renderer& renderer);
    static engine::Color GetMaterialColorById(engine::Renderer& renderer, engine::PropertyName id);

    // Vectors. Whole numbers are cut off, not rounded, unless the name says so.

    static engine::Vector3 ToVector3XY(const engine::Vector2& v) { return {v.x, v.y, 0.0f}; }
    static engine::Vector3 ToVector3XZ(const engine::Vector2& v) { return {v.x, 0.0f, v.y}; }
    static engine::Vector3 ToVector3(const engine::Vector2Int& point, float z);
    static engine::Vector3 ToVector3OnGround(const engine::Vector2Int& point, float height);
    static engine::Vector2 ToVector2XY(const engine::Vector3& v) { return {v.x, v.y}; }
    static engine::Vector2 ToVector2XZ(const engine::Vector3& v) { return {v.x, v.z}; }
    static engine::Vector2Int TruncateToVector2Int(const engine::Vector2& v);
    static engine::Vector2Int TruncateXZToVector2Int(const engine::Vector3& v);
    /// Halves go to the even neighbour.
    static engine::Vector3Int RoundToVector3Int(const engine::Vector3& v);
    static engine::Vector2Int ToVector2Int(const engine::Vector3Int& p) { return {p.x, p.y}; }
    static engine::Vector2Int ToVector2IntXZ(const engine::Vector3Int& p) { return {p.x, p.z}; }
    static bool IsZero(const engine::Vector2Int& p) { return p == engine::Vector2Int::zero; }
    static bool IsNonZero(const engine::Vector2Int& p) { return !IsZero(p); }
    static bool IsXZero(const engine::Vector2Int& p) { return p.x == 0; }
    static bool IsXNonZero(const engine::Vector2Int& p) { return p.x != 0; }
    static bool IsYZero(const engine::Vector2Int& p) { return p.y == 0; }
    static bool IsYNonZero(const engine::Vector2Int& p) { return p.y != 0; }
    /// Below 0 when `a` lies straighter ahead of `origin` than `b`, above 0 when `b` does.
    static int CompareByForward(const engine::Vector3& origin, const engine::Vector3& a,
                                const engine::Vector3& b);
    /// Below 0 when `a` lies straighter behind `origin` than `b`, above 0 when `b` does.
    static int CompareByBack(const engine::Vector3& origin, const engine::Vector3& a,
                             const engine::Vector3& b);

    // Clips, on several components at once.

    using Animations = std::span<const engine::Ref<engine::Animation>>;
    static void PlayAnimation(Animations animations, std::string_view clip);
    static bool IsAnyAnimationPlaying(Animations animations, std::string_view clip);
    static void RewindAnimations(Animations animations);

    /// Has an animator follow its flag into the state of the same name. What was so before it came
    /// into sight is over by then: it shows the end of that state's clip at once.
    static void FollowFlag(engine::Animator& animator, std::string_view name, bool isSet);

    // Lists. An empty one gives a default value.

    template <class T>
    static T GetLast(const std::vector<T>& list) {
        return list.empty() ? T() : list.back();
    }
    template <class T>
    static T PopLast(std::vector<T>& list) {
        T last = GetLast(list);
        if (!list.empty()) list.pop_back();
        return last;
    }
    template <class T>
    static engine::OrderedMap<T, int> CountOccurrences(const std::vector<T>& items) {
        engine::OrderedMap<T, int> counts;
        for (const T& item : items) ++counts[item];
        return counts;
    }
};

}  // namespace game
