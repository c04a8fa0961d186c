#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/math/matrix.h"
#include "engine/math/quaternion.h"
#include "engine/math/vector.h"
#include "engine/object/component.h"
#include "engine/object/object_list.h"

namespace engine {

/// What a rotation or a movement is measured in.
enum class Space { World = 0, Self = 1 };

/// Where a game object stands, and its place among its siblings. Every game object has one.
/// World values are worked out when they are read.
class Transform : public Component {
public:
    Transform();
    ~Transform() override;

    Vector3 position() const;
    void SetPosition(const Vector3& position);
    Quaternion rotation() const;
    /// Only the direction of the quaternion counts, not its length.
    void SetRotation(const Quaternion& rotation);
    /// Degrees, read as 0 to 360.
    Vector3 eulerAngles() const { return rotation().eulerAngles(); }
    void SetEulerAngles(const Vector3& degrees) { SetRotation(Quaternion::Euler(degrees)); }

    Vector3 localPosition() const;
    void SetLocalPosition(const Vector3& position);
    Quaternion localRotation() const { return localRotation_; }
    void SetLocalRotation(const Quaternion& rotation);
    Vector3 localEulerAngles() const { return localRotation_.eulerAngles(); }
    void SetLocalEulerAngles(const Vector3& degrees) {
        SetLocalRotation(Quaternion::Euler(degrees));
    }
    Vector3 localScale() const { return localScale_; }
    void SetLocalScale(const Vector3& scale);
    /// The scale in the world; without meaning for an object that its parents shear.
    Vector3 lossyScale() const;

    Vector3 forward() const { return rotation() * Vector3::forward; }
    /// Turns the object to look along `direction`, its head towards the world's up.
    void SetForward(const Vector3& direction);
    Vector3 right() const { return rotation() * Vector3::right; }
    Vector3 up() const { return rotation() * Vector3::up; }

    /// Null for a root.
    Ref<Transform> parent() const { return Ref<Transform>(parent_); }
    /// Makes it the last child of `parent`, or without one a root of the scene that it stands in.
    /// It keeps its pose in the world, or else its local values. A parent below the object itself
    /// is an error. One that has this parent already, or is being destroyed, stays where it is.
    void SetParent(Ref<Transform> parent, bool worldPositionStays = true);
    Transform* root() const;

    int childCount() const { return static_cast<int>(children_.size()); }
    /// An index outside is an error.
    Transform* GetChild(int index) const;
    /// In sibling order, as they are now.
    std::vector<Transform*> GetChildren() const;
    int GetSiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    /// Also true for the object itself.
    bool IsChildOf(const Transform& other) const;

    /// Takes a new object, which belongs to nobody yet, as its last child. It wakes if this object
    /// runs.
    void Adopt(std::unique_ptr<GameObject> child);

    /// "a/b/c" walks down by exact names, also through inactive objects. A miss is null.
    Ref<Transform> Find(std::string_view path) const;

    void Rotate(const Vector3& degrees, Space space = Space::Self);
    void Rotate(float x, float y, float z, Space space = Space::Self) {
        Rotate(Vector3{x, y, z}, space);
    }
    void RotateAround(const Vector3& point, const Vector3& axis, float degrees);
    void Translate(const Vector3& way, Space space = Space::Self);
    void LookAt(const Vector3& point);
    void LookAt(const Transform& other) { LookAt(other.position()); }

    Vector3 TransformPoint(const Vector3& local) const;
    Vector3 InverseTransformPoint(const Vector3& world) const;
    /// By the rotation only.
    Vector3 TransformDirection(const Vector3& local) const { return rotation() * local; }

    const Matrix4x4& localToWorldMatrix() const;
    Matrix4x4 worldToLocalMatrix() const { return localToWorldMatrix().Inverse(); }

    /// Another number than before whenever the matrix or the rectangle may have changed.
    uint32_t version() const;
    /// Stays the same while no transform changes.
    static uint64_t changeCount();

    /// Another number than before whenever anything in a tree of rectangles came, left, was
    /// switched on or off, or changed places with its siblings.
    static uint64_t rectTreeVersion();

    static void Describe(Type<Transform>& type);

protected:
    explicit Transform(bool hasLayout);

    /// For a rectangle: works out `localPosition_` from the rectangle around it.
    virtual void UpdateLayout() {}
    /// For a rectangle: `localPosition_` was set, and counts from now on.
    virtual void KeepPosition() {}
    /// Takes over the local values of another transform, which need not be of the same type.
    virtual void CopyPlace(const Transform& other);

    void MarkChanged();
    /// For `rectTreeVersion`: the object was switched on or off, or got another transform.
    void MarkTreeChanged() const;
    void Update() const;

    Vector3 localPosition_;

private:
    friend class Cloner;
    friend class GameObject;
    friend class LifeCycle;
    friend class Object;

    /// For `rectTreeVersion`: all below has another place in the tree.
    void MarkMoved() const;
    bool HoldsRect() const;

    /// Another transform that was added to the object takes this one's place.
    void GiveWayTo(Transform& other);
    /// The list that owns this object: its parent's children, or the roots of a scene.
    ObjectList& Siblings() const;
    /// Takes the object from its owner.
    std::unique_ptr<GameObject> Detach();
    void Attach(std::unique_ptr<GameObject> child);

    Transform* parent_ = nullptr;
    /// All is worked out from the state after this many changes of any transform.
    mutable uint64_t checkedAt_ = 0;
    mutable uint32_t version_ = 0;
    mutable uint32_t parentVersion_ = 0;
    mutable bool changed_ = true;
    Quaternion localRotation_ = Quaternion::identity;
    Vector3 localScale_ = Vector3::one;
    mutable Matrix4x4 world_;
    ObjectList children_;
};

}  // namespace engine
