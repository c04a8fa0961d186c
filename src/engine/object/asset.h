#pragma once

#include <memory>
#include <string>

#include "engine/object/object.h"
#include "engine/object/type.h"

namespace engine {

class ScriptableObject;

/// What is kept apart from scenes and shown, played or read by many: materials, sprites, clips,
/// stored data. The asset store owns it.
class Asset : public Object {
public:
    /// Makes one at run time. It stays until somebody destroys it.
    template <class T, class... Args>
    static Ref<T> Create(Args&&... args) {
        auto asset = std::make_unique<T>(std::forward<Args>(args)...);
        if constexpr (std::is_base_of_v<ScriptableObject, T>) asset->SetType(TypeOf<T>());
        Ref<T> ref(asset.get());
        Keep(std::move(asset));
        return ref;
    }

    const std::string& name() const override { return name_; }
    void SetName(std::string name) override { name_ = std::move(name); }

    /// What `Instantiate` gives. An asset that can't be copied raises an error.
    virtual std::unique_ptr<Asset> Copy() const;

    static void Keep(std::unique_ptr<Asset> asset);
    /// False for what belongs to somebody else: the texture of a sprite, the own profile of a
    /// volume.
    static bool IsKept(const Asset& asset);
    /// Takes an asset from the store.
    static std::unique_ptr<Asset> Release(Asset& asset);

private:
    std::string name_;
};

/// An asset that is data alone: its described fields are read from a content file.
class ScriptableObject : public Asset {
public:
    const TypeInfo& type() const { return *type_; }
    /// Whoever makes one says what it is.
    void SetType(const TypeInfo& type) { type_ = &type; }

    std::unique_ptr<Asset> Copy() const override;

private:
    const TypeInfo* type_ = nullptr;
};

}  // namespace engine
