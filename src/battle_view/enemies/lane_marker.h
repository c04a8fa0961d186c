#pragma once

#include <string>

#include "battle_view/effect_icon_list.h"
#include "core/countdown_timer.h"
#include "engine/math/color.h"

namespace engine {
class RichTextBase;
}

namespace game {

class ClipPanel;
class GaugeOwner;
class TextLabel;

/// A gauge over an enemy: name and level, hit points, states, and what it winds up for. It serves
/// one after the other. What its object lacks isn't shown.
class LaneMarker {
public:
    /// Has a `ClipPanel`. What it shows stands below its child `Window`.
    explicit LaneMarker(const engine::Ref<engine::GameObject>& object);

    void Open(GaugeOwner& owner);
    /// Hit points and states, as they are now.
    void Refresh(GaugeOwner& owner);
    /// Makes the name smaller when it is longer than this.
    void FitName(float width);
    void Close();
    /// Nothing of it is left.
    bool IsClosed() const;

    /// A gauge drains for so many seconds: that of light blows, or that of heavy ones.
    void ShowWindUp(float seconds, bool isHeavy);
    /// What stands in that of heavy ones.
    void NameWindUp(int textId);
    void HideWindUp();

    /// Of a boss, from 0 to this one, which colors his sign.
    static constexpr int lastPhase = 3;
    void SetPhase(int phase);
    // It goes while a boss gathers himself for the last one, and comes back with it. Between them
    // words in its place say that nothing hurts him.
    void PlayOutClip();
    void PlayPulseClip();

    /// Once a frame, with the battle's time.
    void Update(float seconds);

    engine::Transform& Place() const;

private:
    void SetValue(int max, int value);

    engine::Ref<ClipPanel> panel_;
    /// Only enemies who stand out have it.
    engine::Ref<TextLabel> unhurt_;
    bool isUnhurt_ = false;
    engine::Ref<TextLabel> name_;
    engine::Ref<engine::RichTextBase> nameText_;
    float nameSize_ = 0.0f;
    /// What was fitted last, and to which width.
    std::string fittedName_;
    float fittedWidth_ = 0.0f;
    /// Null where it stands behind the name.
    engine::Ref<engine::RichTextBase> level_;
    engine::Ref<engine::RichTextBase> hitPoints_;
    /// Its text as content has it: `{0}` of `{1}`.
    std::string hitPointsFormat_;
    engine::Ref<engine::Image> health_;
    /// What the latest blows took: it follows slowly.
    engine::Ref<engine::Image> lost_;
    /// Only bosses have it.
    engine::Ref<engine::Image> phaseSign_;
    engine::Color phaseColor_;
    /// Round the sign, until the last phase.
    engine::Ref<engine::Image> phaseRing_;
    EffectIconList effects_;
    int max_ = 0;
    int value_ = 0;

    struct Windup {
        engine::Ref<ClipPanel> panel;
        engine::Ref<engine::Image> fill;
    };
    Windup light_;
    Windup heavy_;
    engine::Ref<TextLabel> heavyName_;
    int heavyNameId_ = 0;
    /// One of the two.
    Windup* windup_ = &light_;
    CountdownTimer windupTimer_;
};

}  // namespace game
