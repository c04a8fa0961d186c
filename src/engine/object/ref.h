#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>

namespace engine {

/// Names one object for as long as it lives; the place of a destroyed object is used again under
/// another generation.
struct Handle {
    uint32_t index = 0;
    uint32_t generation = 0;

    friend bool operator==(const Handle&, const Handle&) = default;
};

namespace detail {

/// The generation that lives at each index. Index 0 stands for null and never matches.
extern const uint32_t* generations;

inline bool IsAlive(Handle handle) { return generations[handle.index] == handle.generation; }

[[noreturn]] void RaiseMissingObject(const char* function);

}  // namespace detail

/// A checked reference to an engine object that somebody else owns. It reads as null once the
/// object is destroyed; using it then raises an `Error`. T may be an interface of a component.
/// It still names the same object then: as the key of a map it leads to its own entry.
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

    /// The object, or null when there is none any more.
    T* Get() const { return detail::IsAlive(handle_) ? object_ : nullptr; }

    Handle handle() const { return handle_; }

    /// Both name the same object, or none, whether it still lives or not.
    friend bool operator==(const Ref& a, const Ref& b) { return a.handle_ == b.handle_; }
    /// There is no object, or it is destroyed.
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
