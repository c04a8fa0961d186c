#include "engine/graphics/draw_list.h"

namespace engine {

namespace {

uint64_t lastVersion = 0;

}  // namespace

void DrawList::AddQuads(std::span<const DrawVertex> corners, const Paint& paint) {
    auto first = static_cast<uint32_t>(vertices_.size());
    const auto indices = Extend(corners.size() / 4 * 6, paint);
    for (size_t i = 0; i < indices.size(); i += 6, first += 4) {
        const uint32_t quad[] = {first, first + 1, first + 2, first, first + 2, first + 3};
        std::copy_n(quad, 6, &indices[i]);
    }
    vertices_.insert(vertices_.end(), corners.begin(), corners.end());
}

void DrawList::AddTriangles(std::span<const DrawVertex> vertices, std::span<const uint32_t> indices,
                            const Paint& paint) {
    const auto first = static_cast<uint32_t>(vertices_.size());
    std::transform(indices.begin(), indices.end(), Extend(indices.size(), paint).begin(),
                   [first](uint32_t index) { return first + index; });
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
}

std::span<uint32_t> DrawList::Extend(size_t indexCount, const Paint& paint) {
    if (batches_.empty() || !(batches_.back().paint == paint)) {
        batches_.push_back({paint, indices_.size(), 0});
    }
    batches_.back().indexCount += indexCount;
    indices_.resize(indices_.size() + indexCount);
    version_ = ++lastVersion;
    return std::span(indices_).last(indexCount);
}

void DrawList::Clear() {
    vertices_.clear();
    indices_.clear();
    batches_.clear();
    version_ = ++lastVersion;
}

}  // namespace engine
