#include "engine/base/error.h"
#include "engine/content/resources.h"
#include "engine/content/types.h"
#include "engine/graphics/mesh_renderer.h"

namespace engine {

namespace {

struct Primitive {
    PrimitiveType type;
    const char* name;
    const char* model;
    const char* collider;
};
constexpr Primitive kPrimitives[] = {
    {PrimitiveType::Sphere, "Sphere", "sphere", "SphereCollider"},
    {PrimitiveType::Cylinder, "Cylinder", "cylinder", "CapsuleCollider"},
    {PrimitiveType::Cube, "Cube", "cube", "BoxCollider"},
};

}  // namespace

Ref<GameObject> GameObject::CreatePrimitive(PrimitiveType type) {
    auto primitive = std::find_if(std::begin(kPrimitives), std::end(kPrimitives),
                                  [type](auto& other) { return other.type == type; });
    if (primitive == std::end(kPrimitives)) throw ArgumentError("there is no such primitive");
    auto object = Create(primitive->name);
    object->AddComponent<MeshFilter>()->SetSharedMesh(Resources::Load<Mesh>(primitive->model));
    object->AddComponent<MeshRenderer>()->SetMaterial(Resources::Load<Material>("default"));
    if (auto* collider = Types::FindComponent(primitive->collider)) object->AddComponent(*collider);
    return object;
}

}  // namespace engine
