#include "engine/text/rich_text_3d.h"

#include "engine/object/describe.h"

namespace engine {

void RichText3D::SetIsOverlay(bool on) {
    isOverlay_ = on;
    MaterialPropertyBlock block;
    GetPropertyBlock(block);
    block.SetFloat("isOverlay", on ? 1.0f : 0.0f);
    SetPropertyBlock(block);
}

void RichText3D::Appear() {
    TextRenderer::Appear();
    if (isOverlay_) SetIsOverlay(true);
}

void RichText3D::Describe(Type<RichText3D>& type) {
    type.Base<TextRenderer>();
    type.Field("isOrthographic", &RichText3D::isOrthographic_);
    type.Field("isOverlay", &RichText3D::isOverlay_);
    type.Needs<RectTransform>();
    type.Needs<TextContainer>();
    type.On<ShowCallback>(&RichText3D::Appear);
}

void TextContainer::SetAnchorPosition(TextAnchor anchor) {
    anchorPosition_ = anchor;
    const auto text = GetComponent<RichText3D>();
    if (!text) return;
    const int index = static_cast<int>(anchor);
    text->SetAlignment(AlignmentAt(anchor));
    text->rectTransform()->SetPivot(
        {0.5f * static_cast<float>(index % 3), 1.0f - 0.5f * static_cast<float>(index / 3)});
}

}  // namespace engine
