#include "samples/tools/effect_list_panel.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "engine/particles/particle_system_renderer.h"

namespace game {

using engine::Format;
using engine::GUI;
using engine::ParticleSystem;
using engine::Time;

namespace {

constexpr float rowHeight = 18.0f;

}  // namespace

void EffectListPanel::Start() {
    std::erase(prefabs, nullptr);
    perPage = std::max(perPage, 1);
    lastPage_ = std::max(static_cast<int>(prefabs.size()) - 1, 0) / perPage;
}

void EffectListPanel::OnGUI() {
    Time::SetTimeScale(GUI::VerticalSlider({185, 50, 20, 150}, Time::timeScale(), 2.0f, 0.0f));
    if (static_cast<int>(prefabs.size()) > perPage) DrawPages();
    showInfo = GUI::Toggle({185, 20, 75, 25}, showInfo, "Details");
    if (showInfo) GUI::Label({250, 20, 500, 500}, info_);
    DrawList();
}

void EffectListPanel::DrawPages() {
    const float top = rowHeight * static_cast<float>(perPage + 1);
    if (GUI::Button({20, top, 75, rowHeight}, "Previous")) --page_;
    if (GUI::Button({95, top, 75, rowHeight}, "Next")) ++page_;
    page_ = engine::Mathf::WrapIndex(page_, lastPage_ + 1);
    GUI::Label({60, top + rowHeight, 150, 22}, Format("Page {0} of {1}", page_ + 1, lastPage_ + 1));
}

void EffectListPanel::DrawList() {
    const int first = perPage * page_;
    const int count = std::min(perPage, static_cast<int>(prefabs.size()) - first);
    for (int i = 0; i < count; ++i) {
        const std::string name = engine::ReplaceAll(prefabs[first + i]->name(), nameFilter, " ");
        if (GUI::Button({20, rowHeight * static_cast<float>(i + 1), 150, rowHeight}, name)) {
            Show(first + i);
        }
    }
}

void EffectListPanel::Show(int index) {
    Destroy(current_);
    current_ = Instantiate(prefabs[index]);
    auto effect = current_->GetComponent<ParticleSystem>();
    if (!effect) return;
    PlayAtNormalSpeed(*effect);
    Describe(*effect, index + 1);
}

void EffectListPanel::PlayAtNormalSpeed(ParticleSystem& effect) {
    Time::SetTimeScale(1.0f);
    effect.Play();
}

void EffectListPanel::Describe(const ParticleSystem& effect, int number) {
    auto renderer = effect.GetComponent<engine::ParticleSystemRenderer>();
    const auto materials = renderer ? renderer->materials() : decltype(renderer->materials())();
    const bool hasShader = !materials.empty() && materials[0] && materials[0]->shader();
    info_ = Format("Effect {0} of {1}: {2}\nChildren: {3}\nMaterials: {4}\nShader: {5}", number,
                   prefabs.size(), effect.name(), effect.transform()->childCount(),
                   materials.size(), hasShader ? materials[0]->shader()->name() : "none");
    if (materials.size() > 1) info_ += "\nIt is drawn more than once.";
    info_ = engine::ReplaceAll(info_, "(Clone)", "");
}

void EffectListPanel::Describe(engine::Type<EffectListPanel>& type) {
    type.Base<GUIBehaviour>();
    type.Field("prefabs", &EffectListPanel::prefabs);
    type.Field("perPage", &EffectListPanel::perPage);
    type.Field("showInfo", &EffectListPanel::showInfo);
    type.Field("nameFilter", &EffectListPanel::nameFilter);
    type.OnStart(&EffectListPanel::Start);
}

}  // namespace game
