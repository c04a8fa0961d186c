#include "engine/text/rich_text_base.h"

#include <utf8proc.h>

#include <cmath>

#include "engine/base/state.h"
#include "engine/object/behaviour.h"
#include "engine/object/life_cycle.h"
#include "engine/text/glyph_atlas.h"

namespace engine {

namespace {

bool IsWordLetter(char32_t character) {
    const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
    return category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_NO;
}

}  // namespace

void RichTextBase::SetText(std::string_view format, float first, float second) {
    auto rounded = [](float number) { return std::round(number * 100.0f) / 100.0f; };
    SetText(Format(format, rounded(first), rounded(second)));
}

RectTransform* RichTextBase::rectTransform() const {
    return self_.transform()->type().Cast<RectTransform>(self_.transform());
}

float RichTextBase::preferredHeight() const {
    return GetPreferredValues(Room().width + margin_.x + margin_.z, 0.0f).y;
}

Vector2 RichTextBase::GetPreferredValues(float width, float) const {
    const Vector2 margins{margin_.x + margin_.z, margin_.y + margin_.w};
    TextLayout layout;
    layout.Arrange(text_, Style(), {0.0f, 0.0f, width - margins.x, 0.0f});
    return layout.area().size() + margins;
}

TextStyle RichTextBase::Style() const {
    return {font_,
            fontSize_,
            unitsPerPoint(),
            static_cast<Color32>(color()),
            shownAlignment(),
            richText_,
            enableWordWrapping_,
            enableKerning_};
}

Rect RichTextBase::Room() const {
    const RectTransform* transform = rectTransform();
    if (!transform) return {};
    const Rect rect = transform->rect();
    return {rect.x + margin_.x, rect.y + margin_.w, rect.width - margin_.x - margin_.z,
            rect.height - margin_.y - margin_.w};
}

void RichTextBase::ForceMeshUpdate() {
    havePropertiesChanged_ = false;
    if (RectTransform* rect = autoSizeTextContainer_ ? rectTransform() : nullptr) {
        constexpr float any = std::numeric_limits<float>::infinity();
        rect->SetSizeDelta(GetPreferredValues(any, any));
    }
    room_ = Room();
    atlasAge_ = GlyphAtlas::current().age();
    shownColor_ = color();
    layout_.Arrange(text_, Style(), room_);
    glyphs_.clear();
    sprites_.clear();
    layout_.AddQuads(std::max(maxVisibleCharacters_, 0), glyphs_, sprites_);
    UpdateInfo();
    Show();
    textChanged().Invoke(Ref<RichTextBase>(this));
}

void RichTextBase::UpdateInfo() {
    info_.characterCount = static_cast<int>(layout_.letters().size());
    info_.lineCount = static_cast<int>(layout_.lines().size());
    info_.wordCount = 0;
    bool isInWord = false;
    for (const auto& letter : layout_.letters()) {
        const bool isWordLetter = IsWordLetter(letter.character);
        info_.wordCount += isWordLetter && !isInWord;
        isInWord = isWordLetter;
    }

    const Rect& area = layout_.area();
    const Vector2 center = area.center();
    bounds_ = {{center.x, center.y, 0.0f}, {area.width, area.height, 0.0f}};
}

void RichTextBase::Join() { State<RunningList<RichTextBase>>().Add(this); }
void RichTextBase::Leave() { State<RunningList<RichTextBase>>().Remove(this); }

Event<Ref<RichTextBase>>& RichTextBase::textChanged() { return State<Event<Ref<RichTextBase>>>(); }

void RichTextBase::UpdateAll() {
    if (Running<RichTextBase>().empty()) return;
    // A full atlas starts afresh: those that were made before have to be made again.
    const uint32_t age = GlyphAtlas::current().age();
    UpdateChanged();
    if (GlyphAtlas::current().age() != age) UpdateChanged();
}

void RichTextBase::UpdateChanged() {
    std::vector<Ref<RichTextBase>> changed;
    for (RichTextBase* text : Running<RichTextBase>()) {
        if (text->IsOutdated()) changed.emplace_back(text);
    }
    for (const auto& text : changed) {
        if (!text) continue;
        Guarded(text->self_, "text", [&] { text->ForceMeshUpdate(); });
    }
}

bool RichTextBase::IsOutdated() const {
    return havePropertiesChanged_ || !shownColor_.Equals(color()) || !(room_ == Room()) ||
           atlasAge_ != GlyphAtlas::current().age();
}

}  // namespace engine
