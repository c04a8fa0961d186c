#pragma once

#include <string_view>
#include <vector>

#include "engine/math/color.h"

namespace engine {

/// Reads a text letter by letter, with what its markup says of each:
///
///     <color=#rrggbb>..</color>   <color=#rrggbbaa>..</color>   <alpha=#aa>..</alpha>
///     <b>..</b>   <size=50%>..</size>   <link=name>..</link>   <sprite=number>
///
/// What isn't closed lasts to the text's end. What is no markup is shown as it is written.
class MarkupReader {
public:
    struct Letter {
        char32_t character = 0;
        /// The picture that stands here as a letter, or -1.
        int sprite = -1;
        /// A sprite takes only the alpha.
        Color32 color;
        bool isBold = false;
        /// As a share of the text's font size.
        float size = 1.0f;
        /// The byte at which it begins.
        size_t start = 0;
    };

    /// `color` is that of letters without another one. The alpha of the markup is a share of its.
    MarkupReader(std::string_view text, Color32 color, bool hasMarkup)
        : text_(text), rest_(text), base_(color), color_(color), hasMarkup_(hasMarkup) {}

    /// False when the text is over.
    bool Next(Letter& letter);

    /// The name of the link that the letter belongs to; its place in the text tells it from a
    /// neighbour of the same name. Null data for none.
    std::string_view link() const { return link_; }

private:
    /// Takes the markup at the start of the rest. False when it is none.
    bool TakeTag(Letter& letter);

    std::string_view text_;
    std::string_view rest_;
    Color32 base_;
    Color32 color_;
    /// The colors to go back to.
    std::vector<Color32> outer_;
    float size_ = 1.0f;
    std::vector<float> outerSizes_;
    std::string_view link_;
    bool hasMarkup_;
    bool isBold_ = false;
};

}  // namespace engine
