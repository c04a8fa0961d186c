#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class GameObject;

/// Owns game objects that stand side by side, in their order: the children of one parent, or the
/// roots of a scene. Taking one out is as quick among thousands as among a few.
class ObjectList {
public:
    size_t size() const { return objects_.size() - first_ - gapCount_; }
    bool empty() const { return size() == 0; }

    const std::unique_ptr<GameObject>* begin() const {
        if (gapCount_ > 0) CloseGaps();
        return objects_.data() + first_;
    }
    const std::unique_ptr<GameObject>* end() const { return begin() + size(); }
    GameObject& operator[](size_t index) const { return *begin()[index]; }

    size_t IndexOf(const GameObject& object) const;

    void Reserve(size_t count);
    /// As the last one.
    void Add(std::unique_ptr<GameObject> object);
    std::unique_ptr<GameObject> Take(const GameObject& object);
    void Move(const GameObject& object, size_t index);

private:
    void CloseGaps() const;

    /// Each object knows its place here. One that is taken out leaves a gap, closed when
    /// somebody looks at the list.
    mutable std::vector<std::unique_ptr<GameObject>> objects_;
    /// What lies before it is gone, and no gap.
    mutable uint32_t first_ = 0;
    mutable uint32_t gapCount_ = 0;
};

}  // namespace engine
