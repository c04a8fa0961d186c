#pragma once

#include <vector>

#include "engine/canvas/graphic.h"
#include "engine/math/bounds.h"

namespace engine {

class CanvasGroup;
class Clip;
class RectMask;
struct RectPlane;

/// What a canvas shows: the graphics below it, but for those of canvases that are drawn by
/// themselves. It makes anew only the quads of what has changed.
class CanvasPicture {
public:
    explicit CanvasPicture(const Canvas& canvas) : canvas_(canvas) {}

    const DrawList& Draw();

    struct Hit {
        /// Null when there is none.
        Graphic* graphic = nullptr;
        /// Counts up in the order of drawing.
        int place = 0;
    };
    /// The topmost graphic that the pointer finds along the ray, of those that belong to `canvas`:
    /// this one, or one inside it.
    Hit Find(const Ray& ray, const Canvas& canvas);

private:
    /// What holds for the graphics below one object.
    struct Scope {
        /// The index of the one around it, or -1.
        int around = -1;
        const CanvasGroup* group = nullptr;
        RectMask* mask = nullptr;

        float alpha = 1.0f;
        bool blocksRaycasts = true;
        /// Null when nothing is cut off.
        const Clip* clip = nullptr;
        uint32_t clipVersion = 0;
    };

    /// Quads that are painted alike.
    struct Run {
        DrawList::Paint paint;
        std::vector<DrawVertex> corners;
        /// Around them, in units of the outermost canvas.
        Rect bounds;
    };

    struct Item {
        Graphic* graphic = nullptr;
        const RectTransform* rect = nullptr;
        const Canvas* canvas = nullptr;
        int scope = 0;

        std::vector<Run> runs;
        /// What the runs were made from.
        struct Source {
            uint32_t place = 0;
            uint32_t geometry = 0;
            uint32_t clip = 0;
            float alpha = 0.0f;

            bool operator==(const Source&) const = default;
        };
        Source source;
    };

    struct Inner {
        const Canvas* canvas;
        bool isDrawnApart;
    };

    /// Follows the hierarchy; quads wait for `Draw`.
    void Update();
    void Collect();
    void CollectFrom(const GameObject& object, const Canvas* canvas, int scope);
    void Add(Graphic& graphic, const Canvas* canvas, int scope);
    void UpdateScopes();
    bool UpdateItem(Item& item, const RectPlane& plane);
    void Fill(Item& item, const RectPlane& plane);
    /// Puts runs that are painted alike next to each other, where nobody sees the difference.
    void Order();

    const Canvas& canvas_;
    std::vector<Inner> inner_;
    std::vector<Scope> scopes_;
    std::vector<Item> items_;
    /// While items are collected: the former ones.
    std::vector<Item> before_;
    uint64_t treeVersion_ = 0;
    /// What is drawn, in this order.
    std::vector<const Run*> order_;
    bool isOrderOutdated_ = false;
    /// The part of the outermost canvas that can be seen.
    Rect view_;
    Quads quads_;
    DrawList list_;
};

}  // namespace engine
