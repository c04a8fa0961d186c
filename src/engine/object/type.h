#pragma once

#include <bit>
#include <cassert>
#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace engine {

class Component;
class Coroutine;
class GameObject;
class Object;
struct AnimatedProperty;
struct FieldInfo;

/// A moment at which the engine calls components. The room that makes the call declares it:
///
///     struct ApplicationFocusCallback : Callback<bool> {};
///
/// a component takes part by `type.On<ApplicationFocusCallback>(&Mine::TurnTo)`, and
/// `component->type().Call<ApplicationFocusCallback>(*component, hasFocus)` calls it.
template <class... Args>
struct Callback {
    using Method = void (Component::*)(Args...);
    template <class T>
    using MethodOf = void (T::*)(Args...);
};

struct AwakeCallback : Callback<> {};
struct EnableCallback : Callback<> {};
struct StartCallback : Callback<> {};
struct FixedUpdateCallback : Callback<> {};
struct UpdateCallback : Callback<> {};
struct LateUpdateCallback : Callback<> {};
struct DisableCallback : Callback<> {};
struct DestroyCallback : Callback<> {};

/// The engine's own counterpart of enable and disable, for components that a room keeps lists of
/// (renderers, colliders, canvases). Derived classes keep it, whatever callbacks they describe.
struct ShowCallback : Callback<> {};
struct HideCallback : Callback<> {};

/// When the updates of a frame run: lower numbers first, equal ones in order of creation.
enum class UpdateOrder : int {
    Devices = -400,
    InputFacade = -300,
    PointerEvents = -200,
    Default = 0,
};

/// What the engine knows of a component type, a stored data asset or a plain record.
class TypeInfo {
public:
    /// A method that content and messages call by name.
    struct Method {
        std::string name;
        void (Component::*method)();
        const std::type_info* signature;

        /// The method, or null when it takes other arguments.
        template <class... Args>
        typename Callback<Args...>::Method As() const {
            if (*signature != typeid(void(Args...))) return nullptr;
            return std::bit_cast<typename Callback<Args...>::Method>(method);
        }
    };

    /// A component that must stand beside this one.
    struct Need {
        const TypeInfo* type;
        bool (*isMetBy)(const GameObject& object);
    };

    /// Makes an object of the type with its code defaults; null for abstract types and plain
    /// records.
    using Make = std::unique_ptr<Object> (*)();

    TypeInfo(std::string name, Make make, void (*describe)(TypeInfo& info));
    ~TypeInfo();

    /// Takes over all that the type of a base class has.
    void Inherit(const TypeInfo& base);

    std::string name;
    /// The class whose description this one begins with; null for none.
    const std::type_info* base = nullptr;
    std::vector<FieldInfo> fields;
    std::vector<AnimatedProperty> animated;
    std::vector<Method> methods;
    std::vector<Need> needs;
    UpdateOrder order = UpdateOrder::Default;
    Make make;
    /// Set when `Start` is a coroutine, which the engine runs.
    Coroutine (Component::*startRoutine)() = nullptr;

    const FieldInfo* FindField(std::string_view field) const;
    const AnimatedProperty* FindAnimated(std::string_view property) const;
    const Method* FindMethod(std::string_view method) const;

    /// Takes part in nothing that the engine calls.
    bool isPassive() const { return callbacks_.empty() && !startRoutine; }

    /// The method for this moment, or null when the type takes no part in it.
    template <class Kind>
    typename Kind::Method Find() const {
        const size_t index = CallbackIndex<Kind>();
        if (index >= callbacks_.size()) return nullptr;
        return std::bit_cast<typename Kind::Method>(callbacks_[index]);
    }

    template <class Kind>
    void Set(typename Kind::Method method) {
        const size_t index = CallbackIndex<Kind>();
        if (index >= callbacks_.size()) callbacks_.resize(index + 1);
        callbacks_[index] = std::bit_cast<void (Component::*)()>(method);
    }

    template <class Kind, class... Args>
    void Call(Component& component, Args&&... args) const {
        if (auto method = Find<Kind>()) (component.*method)(std::forward<Args>(args)...);
    }

    /// `component` as a T, be it a class or an interface, or null. All components of one type
    /// share the answer, so it is searched once.
    template <class T>
    T* Cast(Component* component) const;

private:
    static size_t NextCallbackIndex();
    static size_t NextCastIndex();

    template <class Kind>
    static size_t CallbackIndex() {
        static const size_t index = NextCallbackIndex();
        return index;
    }
    template <class T>
    static size_t CastIndex() {
        static const size_t index = NextCastIndex();
        return index;
    }

    static constexpr ptrdiff_t unknown = PTRDIFF_MAX;
    static constexpr ptrdiff_t none = PTRDIFF_MAX - 1;

    std::vector<void (Component::*)()> callbacks_;
    /// Distance from the component to its part of each asked type.
    mutable std::vector<ptrdiff_t> casts_;
};

/// The description of T, made by `T::Describe` at the first call.
template <class T>
const TypeInfo& TypeOf();

/// What a type's `Describe` fills in, once.
template <class T>
class Type {
public:
    explicit Type(TypeInfo& info) : info_(info) {}

    /// Takes over all that the base class describes. Comes first.
    template <class B>
    void Base() {
        static_assert(std::is_base_of_v<B, T>);
        info_.Inherit(TypeOf<B>());
        info_.base = &typeid(B);
    }

    // These two need `engine/object/describe.h`.

    /// A value that content sets and copies take over. The code's default stands at the member.
    template <class V, class C>
    void Field(std::string_view name, V C::*member) {
        DescribeField<T>(info_, name, member);
    }

    /// A value that clips move: by its getter and setter, or a plain member by itself.
    template <auto get, auto set = get>
    void Animated(std::string_view name) {
        DescribeAnimated<T, get, set>(info_, name);
    }

    void OnAwake(void (T::*method)()) { On<AwakeCallback>(method); }
    void OnEnable(void (T::*method)()) { On<EnableCallback>(method); }
    void OnStart(void (T::*method)()) {
        On<StartCallback>(method);
        info_.startRoutine = nullptr;
    }
    void OnStart(Coroutine (T::*routine)()) {
        info_.startRoutine = static_cast<Coroutine (Component::*)()>(routine);
    }
    void OnFixedUpdate(void (T::*method)()) { On<FixedUpdateCallback>(method); }
    void OnUpdate(void (T::*method)()) { On<UpdateCallback>(method); }
    void OnLateUpdate(void (T::*method)()) { On<LateUpdateCallback>(method); }
    void OnDisable(void (T::*method)()) { On<DisableCallback>(method); }
    void OnDestroy(void (T::*method)()) { On<DestroyCallback>(method); }

    /// Takes part in a moment that some room declares.
    template <class Kind>
    void On(typename Kind::template MethodOf<T> method) {
        info_.template Set<Kind>(static_cast<typename Kind::Method>(method));
    }

    /// A method that scenes wire to events, that messages reach and that `Invoke` calls by name.
    template <class... Args>
    void Method(std::string_view name, void (T::*method)(Args...)) {
        auto erased = static_cast<typename Callback<Args...>::Method>(method);
        info_.methods.push_back({std::string(name), std::bit_cast<void (Component::*)()>(erased),
                                 &typeid(void(Args...))});
    }

    void Order(UpdateOrder order) { info_.order = order; }

    /// Adding a T adds a C first when the object has none.
    template <class C>
    void Needs() {
        info_.needs.push_back({&TypeOf<C>(), [](const auto& object) {
                                   return static_cast<bool>(object.template GetComponent<C>());
                               }});
    }

private:
    TypeInfo& info_;
};

namespace detail {

std::string TypeNameIn(std::string_view signature);

/// Whether a description that begins with that of `base` has all that the class derives from.
bool IsWholeBase(const std::type_info& type, const std::type_info* base);

/// "Spin" for game::Spin.
template <class T>
std::string TypeName() {
    return TypeNameIn(__PRETTY_FUNCTION__);
}

/// No lambda, for which clang++ wouldn't name the class when the assert fails.
template <class T>
void Describe(TypeInfo& info) {
    Type<T> type(info);
    T::Describe(type);
    if constexpr (std::is_base_of_v<Object, T>) {
        assert(IsWholeBase(typeid(T), info.base) &&
               "Describe begins with type.Base<...>() of the class that this one derives from, "
               "which has a Describe as well: else what that one is told is lost here");
    }
}

}  // namespace detail

template <class T>
const TypeInfo& TypeOf() {
    TypeInfo::Make make = nullptr;
    if constexpr (std::is_base_of_v<Object, T> && std::is_default_constructible_v<T>) {
        make = [] { return std::unique_ptr<Object>(std::make_unique<T>()); };
    }
    static const TypeInfo info(detail::TypeName<T>(), make, detail::Describe<T>);
    return info;
}

template <class T>
T* TypeInfo::Cast(Component* component) const {
    const size_t index = CastIndex<T>();
    if (index >= casts_.size()) casts_.resize(index + 1, unknown);
    ptrdiff_t& cast = casts_[index];
    if (cast == unknown) {
        auto* found = dynamic_cast<T*>(component);
        cast = found ? reinterpret_cast<char*>(found) - reinterpret_cast<char*>(component) : none;
    }
    if (cast == none) return nullptr;
    return reinterpret_cast<T*>(reinterpret_cast<char*>(component) + cast);
}

}  // namespace engine
