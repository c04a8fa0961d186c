#pragma once

#include <optional>
#include <string_view>

#include "ui/ui_panel.h"

namespace engine {
class GameObject;
class Transform;
}  // namespace engine

namespace game {

/// Something that shows itself once, over all else, and goes when its clip has ended.
class SortedPanel {
public:
    /// The object at the path, which has an `Animation` on its child `Window`. Nothing when either
    /// is missing.
    static std::optional<SortedPanel> Create(const engine::Ref<engine::Transform>& parent,
                                             std::string_view path);
    /// For who can't do without: when something is missing, the error names it.
    static SortedPanel Require(const engine::Ref<engine::Transform>& parent, std::string_view path);
    /// As `Create`, with a new object, as `AssetRegistry::GetOrInstantiate` makes it.
    static std::optional<SortedPanel> CreateFromAsset(const engine::Ref<engine::Transform>& parent,
                                                      std::string_view key);

    /// Where it stands among the canvases. For an object that is a canvas itself.
    void SetSortingOrder(int order);

    void Open();
    void Hide();
    /// Once a frame.
    void Update();
    bool IsActive() const;

private:
    static std::optional<SortedPanel> Init(engine::Ref<engine::GameObject> root);

    engine::Ref<engine::GameObject> root_;
    UiPanel panel_;
};

}  // namespace game
