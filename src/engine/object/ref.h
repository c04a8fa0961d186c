#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>

namespace engine {

/// Identifies an object uniquely. After the object is destroyed, a new object may get the same
/// index, but with another generation.
struct Handle {
    uint32_t index = 0;
    uint32_t generation = 0;

    friend bool operator==(const Handle&, const Handle&) = default;
};

namespace detail {

/// The current generation for each handle index. Index 0 stands for null: its generation is 1, but
/// null handles have generation 0, so they are never alive.
extern const uint32_t* generations;

inline bool IsAlive(Handle handle) { return generations[handle.index] == handle.generation; }

[[noreturn]] void RaiseMissingObject(const char* function);

}  // namespace detail

/// A non-owning reference to an engine object. Once the object is destroyed, the reference reads as
/// null, and dereferencing it throws an `Error`. T may also be an interface that a component
/// implements. References to different destroyed objects stay different, so a `Ref` can be the key
/// of a map.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : Ref(object, object ? object->handle() : Handle{}) {}
    Ref(T* object, Handle handle) : object_(object), handle_(handle) {}

    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other)
        : Ref(other.Get(), other.handle()) {}

    T* operator->() const {
        if (!detail::IsAlive(handle_)) [[unlikely]] {
            detail::RaiseMissingObject(__PRETTY_FUNCTION__);
        }
        return object_;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return detail::IsAlive(handle_); }

    /// Returns the object, or null if there is none or it is destroyed.
    T* Get() const { return detail::IsAlive(handle_) ? object_ : nullptr; }

    Handle handle() const { return handle_; }

    /// True if both refer to the same object, even a destroyed one, or both to none.
    friend bool operator==(const Ref& a, const Ref& b) { return a.handle_ == b.handle_; }
    /// Whether the reference has no object, or its object is destroyed.
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    T* object_ = nullptr;
    Handle handle_;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const noexcept {
        return std::hash<uint64_t>{}(uint64_t{ref.handle().generation} << 32 | ref.handle().index);
    }
};
