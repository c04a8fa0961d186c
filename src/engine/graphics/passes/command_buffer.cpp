#include "engine/graphics/passes/command_buffer.h"

#include "engine/app/screen.h"
#include "engine/base/state.h"
#include "engine/base/time.h"

namespace engine {

namespace {

struct NamedTargets {
    struct Entry {
        int id;
        Ref<RenderTexture> texture;
        int lastFrame;
    };
    std::vector<Entry> entries;
};

/// Puts those textures of `GetTemporaryRT` that match the condition back into the pool of unused
/// textures.
template <class Condition>
void ReleaseIf(const Condition& condition) {
    std::erase_if(State<NamedTargets>().entries, [&](const NamedTargets::Entry& entry) {
        if (!condition(entry)) return false;
        RenderTexture::ReleaseTemporary(entry.texture);
        return true;
    });
}

bool HoldsColors(const Ref<RenderTexture>& target) {
    return !target || target->format() == RenderTextureFormat::Color;
}

}  // namespace

Ref<RenderTexture> CommandBuffer::GetTemporaryRT(PropertyName id, int width, int height,
                                                 FilterMode filter) {
    auto& entries = State<NamedTargets>().entries;
    auto found = std::find_if(entries.begin(), entries.end(), [&](auto& entry) {
        return entry.id == id.id && entry.texture->width() == width &&
               entry.texture->height() == height;
    });
    if (found == entries.end()) {
        ReleaseIf([](auto& entry) { return Time::frameCount() - entry.lastFrame > 60; });
        entries.push_back({id.id, RenderTexture::GetTemporary(width, height), 0});
        found = std::prev(entries.end());
    }
    found->lastFrame = Time::frameCount();
    found->texture->filterMode = filter;
    return found->texture;
}

void CommandBuffer::ReleaseTemporaryRT(PropertyName id) {
    ReleaseIf([&](auto& entry) { return entry.id == id.id; });
}

void CommandBuffer::Blit(const Ref<Texture>& source, const Ref<RenderTexture>& target,
                         const Ref<Material>& material, int pass) {
    if (!material || !material->shader()) {
        steps_.push_back({source, target, nullptr, 0, values_.size(), 0});
        return;
    }
    // Materials output linear colors, but this target needs screen colors. Draw into a temporary
    // target first, then convert the result.
    if (HoldsColors(target)) {
        const auto light =
            GetTemporaryRT("lightForColors", target ? target->width() : Screen::width(),
                           target ? target->height() : Screen::height());
        Blit(source, light, material, pass);
        Blit(light, target);
        return;
    }
    const size_t first = values_.size();
    for (const Properties::Entry& property : material->shader()->defaults().entries()) {
        const PropertyValue* value = material->Find(property.id);
        if (!value) value = Shader::globals().Find(property.id);
        if (value) values_.push_back({property.id, *value});
    }
    steps_.push_back({source, target, material, pass, first, values_.size() - first});
}

void CommandBuffer::Clear() {
    steps_.clear();
    values_.clear();
}

const PropertyValue* CommandBuffer::Find(const Step& step, PropertyName name) const {
    for (size_t i = step.firstValue; i < step.firstValue + step.valueCount; ++i) {
        if (values_[i].id == name.id) return &values_[i].value;
    }
    return nullptr;
}

}  // namespace engine
