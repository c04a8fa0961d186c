#include "engine/object/type.h"

#include <algorithm>

namespace engine {

// A derived type may describe anew what its base has: the last one holds.

const FieldInfo* TypeInfo::FindField(std::string_view field) const {
    auto found = std::find_if(fields.rbegin(), fields.rend(),
                              [&](auto& candidate) { return candidate->name == field; });
    return found == fields.rend() ? nullptr : found->get();
}

const AnimatedProperty* TypeInfo::FindAnimated(std::string_view property) const {
    auto found = std::find_if(animated.rbegin(), animated.rend(),
                              [&](auto& candidate) { return candidate.name == property; });
    return found == animated.rend() ? nullptr : &*found;
}

const TypeInfo::Method* TypeInfo::FindMethod(std::string_view method) const {
    auto found = std::find_if(methods.rbegin(), methods.rend(),
                              [&](auto& candidate) { return candidate.name == method; });
    return found == methods.rend() ? nullptr : &*found;
}

size_t TypeInfo::NextCallbackIndex() {
    static size_t count = 0;
    return count++;
}

size_t TypeInfo::NextCastIndex() {
    static size_t count = 0;
    return count++;
}

}  // namespace engine
