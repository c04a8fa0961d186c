#include "engine/object/type.h"

#include <algorithm>

namespace engine {

const FieldInfo* TypeInfo::FindField(std::string_view field) const {
    // A derived type may describe a field of its base anew: the last one holds.
    auto found = std::find_if(fields.rbegin(), fields.rend(),
                              [&](auto& candidate) { return candidate->name == field; });
    return found == fields.rend() ? nullptr : found->get();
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
