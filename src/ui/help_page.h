#pragma once

#include "ui/choice_dialog.h"

namespace engine {
class Image;
}

namespace game {

struct HelpTopicRow;

/// A notice that explains a topic, with its picture.
class HelpPage : public ChoiceDialog {
public:
    bool Init(const engine::Ref<engine::Transform>& parent);
    void ShowTopic(const HelpTopicRow& topic);

private:
    engine::Ref<engine::Image> picture_;
};

}  // namespace game
