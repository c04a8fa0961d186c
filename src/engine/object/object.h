#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/ref.h"

namespace engine {

class GameObject;
class Transform;
struct Quaternion;
struct Vector3;

/// Says what tools may do with an object. The engine only keeps it.
enum class HideFlags : uint8_t {
    None = 0,
    DontSave = 52,
    HideAndDontSave = 61,
};

/// Whatever a `Ref` can name: game objects, their components, and assets.
/// Its owner destroys it; everybody else asks for that by `Destroy`.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    /// Objects come and go by the thousand: their memory is kept and given out again.
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);

    virtual const std::string& name() const = 0;
    virtual void SetName(std::string name) = 0;

    Handle handle() const { return handle_; }
    /// Stays the same while the object lives; no other living object has it.
    int GetHashCode() const { return static_cast<int>(handle_.index); }

    /// Destroys a game object with all its children, a component, or an asset made at run time:
    /// at the end of the first frame in which `seconds` of scaled time have passed. The earliest of
    /// several requests decides. Null is allowed.
    static void Destroy(Ref<Object> object, float seconds = 0.0f);
    /// Destroys it at once. The memory stays until the frame ends, so that running calls can
    /// finish.
    static void DestroyImmediate(Ref<Object> object);
    /// Takes a game object out of its scene, together with its root and all below that, so that
    /// they survive single loads.
    static void DontDestroyOnLoad(Ref<Object> object);

    /// Copies a game object with its children, an asset, or the object that a component belongs to,
    /// and gives the part of the copy that corresponds to `original`. An active copy has woken when
    /// this returns. Without a parent it stands at the root of the active scene; under a parent it
    /// keeps its local placement.
    template <class T>
    static Ref<T> Instantiate(const Ref<T>& original, Ref<Transform> parent = nullptr) {
        return Downcast<T>(Clone(original, parent, nullptr, nullptr));
    }
    /// The copy stands at this place in the world.
    template <class T>
    static Ref<T> Instantiate(const Ref<T>& original, const Vector3& position,
                              const Quaternion& rotation, Ref<Transform> parent = nullptr) {
        return Downcast<T>(Clone(original, parent, &position, &rotation));
    }

    /// The first active component (or game object) of this type over all scenes, or null.
    template <class T>
    static Ref<T> FindObjectOfType();
    /// All of them, in scene order; also those that have not woken yet.
    template <class T>
    static std::vector<Ref<T>> FindObjectsOfType();

private:
    friend class LifeCycle;

    /// From here on every `Ref` to the object reads as null.
    void Expire();

    static Ref<Object> Clone(Ref<Object> original, Ref<Transform> parent, const Vector3* position,
                             const Quaternion* rotation);
    template <class T>
    static Ref<T> Downcast(const Ref<Object>& object) {
        return Ref<T>(static_cast<T*>(object.Get()));
    }

    Handle handle_;

public:
    HideFlags hideFlags = HideFlags::None;

private:
    /// `Destroy` was asked for.
    bool doomed_ = false;
};

}  // namespace engine
