#include "engine/graphics/picture/draw_list.h"

namespace engine {

namespace {

uint64_t lastVersion = 0;

}  // namespace

void DrawList::AddQuads(std::span<const DrawVertex> corners, const Paint& paint) {
    if (batches_.empty() || !(batches_.back().paint == paint)) {
        batches_.push_back({paint, indices_.size(), 0});
    }
    auto first = static_cast<uint32_t>(vertices_.size());
    const size_t start = indices_.size();
    const size_t indexCount = corners.size() / 4 * 6;
    batches_.back().indexCount += indexCount;
    indices_.resize(start + indexCount);
    for (size_t i = start; i < indices_.size(); i += 6, first += 4) {
        const uint32_t quad[] = {first, first + 1, first + 2, first, first + 2, first + 3};
        std::copy_n(quad, 6, &indices_[i]);
    }
    vertices_.insert(vertices_.end(), corners.begin(), corners.end());
    version_ = ++lastVersion;
}

void DrawList::Clear() {
    vertices_.clear();
    indices_.clear();
    batches_.clear();
    version_ = ++lastVersion;
}

}  // namespace engine
