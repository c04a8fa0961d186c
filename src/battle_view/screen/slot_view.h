#pragma once

#include <string>
#include <vector>

#include "battle_view/effect_icon_list.h"
#include "battle_view/value_popup_group.h"
#include "engine/math/color.h"
#include "ui/element_group_fader.h"

namespace engine {
class Graphic;
class Image;
class LineRenderer;
class Sprite;
}  // namespace engine

namespace game {

class ClipPanel;
class TextEntryField;

/// The place of one of the party on the screen: his face, his name, what he has left, what he has
/// learned, and his states. A thread leads from it to his piece.
class SlotView : public GroupedSlot {
public:
    /// `index` is that of the member.
    SlotView(const engine::Ref<engine::GameObject>& root, int index);

    void SetActive(bool isActive);
    void SetPortraitByKey(const std::string& key);
    const engine::Ref<engine::Sprite>& GetPortrait() const;
    void SetName(const std::string& name);
    void SetGauge(int max, int current);
    void SetExperience(int total);
    /// It counts up to there, and tells of each new level on the way.
    void SetExperienceTarget(int total) { expTarget_ = total; }
    void ShowValuePopup(int amount, DamageKind kind) { popups_.Spawn(amount, kind); }
    void ShowChange(const std::string& what, bool isGain) { changes_.Spawn(what, isGain); }
    void ClearChanges() { changes_.Clear(); }
    EffectIconList effectIcons;

    /// Has an amber ring.
    void SetSelected(bool isSelected);
    bool IsSelected() const { return isSelected_; }

    /// Darkness below it sets it off: on the way it may lie over firelight.
    void SetHighlightVisible(bool isVisible);

    /// The member is pressed while the party isn't in a battle.
    std::function<void()> onMapPress;

    /// Null for no thread.
    void UpdateLinkLine(const engine::Transform* piece);
    /// Who has one in a battle, of all slots.
    enum class LinkLineMode { Nobody = 0, Selected = 1, Everybody = 2 };
    static void SetLinkLineMode(LinkLineMode mode);

    // As one of the group.

    const engine::Ref<engine::GameObject>& Root() const override { return root_; }
    void SetInBattle(bool isInBattle) override;
    bool IsHpLow() const override;
    void Update() override;

private:
    /// A graphic that pulses in danger, and is dark while he lies.
    struct Member {
        engine::Ref<engine::Graphic> graphic;
        engine::Color color;
    };

    float GetHpRatio() const;
    bool IsDown() const { return current_ <= 0; }
    void Press();
    void AnimateExperience(float seconds);
    void ShowExperience();
    void UpdateColours();

    const int index_;
    engine::Ref<engine::GameObject> root_;
    engine::Ref<engine::GameObject> highlight_;
    std::vector<Member> members_;
    engine::Ref<engine::Image> portrait_;
    engine::Ref<TextEntryField> name_;

    engine::Ref<engine::RichTextBase> hpText_;
    std::string hpFormat_;
    engine::Ref<engine::Image> hpFill_;
    engine::Color hpColor_;
    int max_ = 0;
    int current_ = 0;

    engine::Ref<engine::RichTextBase> expText_;
    std::string expFormat_;
    engine::Ref<engine::Image> expFill_;
    engine::Ref<engine::RichTextBase> levelText_;
    engine::Ref<ClipPanel> levelUp_;
    int expTarget_ = 0;
    float expShown_ = 0.0f;
    int level_ = 0;

    engine::Ref<ClipPanel> selectFrame_;
    engine::Ref<ClipPanel> downMarker_;
    bool isSelected_ = false;
    bool isDownShown_ = false;
    bool isInBattle_ = false;

    ValuePopupGroup popups_;
    ValuePopupGroup changes_;
    engine::Ref<engine::Transform> linkAnchor_;
    engine::Ref<engine::LineRenderer> linkLine_;
};

}  // namespace game
