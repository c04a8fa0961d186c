#include "engine/graphics/opengl/light_buffer.h"

namespace engine::opengl {

Surface::Surface(const Vector2Int& size, GLint format) : size(size) {
    glBindTexture(GL_TEXTURE_2D, texture.id());
    glTexImage2D(GL_TEXTURE_2D, 0, format, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.id(), 0);
}

LightBuffer::LightBuffer(const Vector2Int& size, bool hasSamples) : light_(size) {
    if (!hasSamples) {
        AddDepth();
        return;
    }
    samples_.emplace();
    glBindFramebuffer(GL_FRAMEBUFFER, samples_->framebuffer.id());
    const auto add = [&](const Renderbuffer& buffer, GLenum format, GLenum place) {
        glBindRenderbuffer(GL_RENDERBUFFER, buffer.id());
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, sampleCount, format, size.x, size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer.id());
    };
    add(samples_->light, GL_RGBA16F, GL_COLOR_ATTACHMENT0);
    add(samples_->depth, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
}

void LightBuffer::Use() const {
    const Framebuffer& drawn = samples_ ? samples_->framebuffer : light_.framebuffer;
    glBindFramebuffer(GL_FRAMEBUFFER, drawn.id());
}

GLuint LightBuffer::Resolve() const {
    if (samples_) Copy(GL_COLOR_BUFFER_BIT);
    return light_.texture.id();
}

void LightBuffer::Exchange(TextureObject& texture) {
    Resolve();
    std::swap(light_.texture, texture);
    glBindFramebuffer(GL_FRAMEBUFFER, light_.framebuffer.id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, light_.texture.id(),
                           0);
}

void LightBuffer::CopyTo(GLuint framebuffer) const {
    Resolve();
    const auto& [width, height] = light_.size;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, light_.framebuffer.id());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    Use();
}

GLuint LightBuffer::ResolveDepth() {
    if (!depth_) AddDepth();
    if (samples_) Copy(GL_DEPTH_BUFFER_BIT);
    return depth_->id();
}

void LightBuffer::AddDepth() {
    const auto& [width, height] = light_.size;
    glBindTexture(GL_TEXTURE_2D, depth_.emplace().id());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, width, height, 0, GL_DEPTH_COMPONENT,
                 GL_UNSIGNED_INT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, light_.framebuffer.id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depth_->id(), 0);
}

void LightBuffer::Copy(GLbitfield what) const {
    const auto& [width, height] = light_.size;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, samples_->framebuffer.id());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, light_.framebuffer.id());
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, what, GL_NEAREST);
}

}  // namespace engine::opengl
