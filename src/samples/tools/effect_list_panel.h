#pragma once

#include <string>
#include <vector>

#include "engine/gui/gui.h"
#include "engine/particles/particle_system.h"

namespace game {

/// A list of buttons, page by page, each of which shows an effect. Beside it a slider makes time
/// run slower or faster, and a switch shows what is known of the effect.
class EffectListPanel : public engine::GUIBehaviour {
public:
    /// Each with a particle system on its root.
    std::vector<engine::Ref<engine::GameObject>> prefabs;
    /// Buttons a page; at least one.
    int perPage = 10;
    bool showInfo = false;
    /// Wherever a name has this text, its button has a space.
    std::string nameFilter;

    /// Tells of the effect that has this number in the list, from 1 on.
    void Describe(const engine::ParticleSystem& effect, int number);
    const std::string& info() const { return info_; }

    static void PlayAtNormalSpeed(engine::ParticleSystem& effect);

    static void Describe(engine::Type<EffectListPanel>& type);

protected:
    void OnGUI() override;

private:
    void Start();
    void DrawPages();
    void DrawList();
    void Show(int index);

    int page_ = 0;
    int lastPage_ = 0;
    std::string info_;
    engine::Ref<engine::GameObject> current_;
};

}  // namespace game
