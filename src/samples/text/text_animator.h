#pragma once

#include "engine/object/behaviour.h"
#include "engine/text/rich_text_base.h"

namespace game {

/// Plays with the text beside it, on a canvas or in the world, for as long as it is switched on.
class TextAnimator : public engine::Behaviour {
public:
    /// Found when it wakes. Without one it rests.
    engine::Ref<engine::RichTextBase> textComponent;

    static void Describe(engine::Type<TextAnimator>& type);

protected:
    /// Starts afresh whenever it is switched on. Ends when there is no text any more.
    virtual engine::Coroutine Animate() = 0;

    /// Whether the text was made anew since the last call.
    bool TakeTextChange() { return std::exchange(textDirty_, false); }

    void Awake();
    void Start();
    void Enable();
    void Disable();

private:
    void HandleTextChanged(engine::Ref<engine::RichTextBase> changed);

    bool textDirty_ = false;
    bool hasStarted_ = false;
    engine::RunningCoroutine animation_;
};

/// Moves or colors single letters, step by step. They keep that until the next step, or until the
/// text changes.
class LetterAnimator : public TextAnimator {
public:
    static void Describe(engine::Type<LetterAnimator>& type) { type.Base<TextAnimator>(); }

protected:
    /// The text was made anew: what was kept of it is outdated.
    virtual void Renew(const engine::TextInfo&) {}
    /// The text has characters. Gives the seconds until the next step.
    virtual float Step(engine::TextInfo& info) = 0;

private:
    engine::Coroutine Animate() override;
};

}  // namespace game
