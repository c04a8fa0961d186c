#include "samples/text/text_animator.h"

#include "engine/base/event.h"
#include "engine/object/describe.h"

namespace game {

using engine::RichTextBase;

void TextAnimator::Awake() { textComponent = GetComponent<RichTextBase>(); }

void TextAnimator::Start() {
    hasStarted_ = true;
    if (textComponent) animation_ = StartCoroutine(Animate());
}

void TextAnimator::Enable() {
    RichTextBase::textChanged().AddListener(this, &TextAnimator::HandleTextChanged);
    if (hasStarted_) Start();
}

void TextAnimator::Disable() {
    RichTextBase::textChanged().RemoveListener(this, &TextAnimator::HandleTextChanged);
    StopCoroutine(animation_);
}

void TextAnimator::HandleTextChanged(engine::Ref<RichTextBase> changed) {
    textDirty_ |= changed == textComponent;
}

void TextAnimator::Describe(engine::Type<TextAnimator>& type) {
    type.Base<Behaviour>();
    type.OnAwake(&TextAnimator::Awake);
    type.OnEnable(&TextAnimator::Enable);
    type.OnStart(&TextAnimator::Start);
    type.OnDisable(&TextAnimator::Disable);
}

engine::Coroutine LetterAnimator::Animate() {
    constexpr float emptyWait = 0.25f;
    textComponent->ForceMeshUpdate();
    while (textComponent) {
        engine::TextInfo& info = textComponent->textInfo();
        if (TakeTextChange()) Renew(info);
        const float wait = info.characterCount > 0 ? Step(info) : emptyWait;
        co_await engine::WaitForSeconds(wait);
    }
}

}  // namespace game
