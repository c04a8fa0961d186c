#include "effects/spawners/showing/prefab_cyclers.h"

#include "engine/base/format.h"
#include "engine/base/state.h"
#include "engine/input/input.h"
#include "engine/object/describe.h"

namespace game {

using engine::GameObject;
using engine::Input;
using engine::KeyCode;
using engine::Ref;

void ShownEffects::Add(const Ref<GameObject>& effect) {
    constexpr size_t most = 30;
    std::erase_if(effects_, [](auto& shown) { return !shown; });
    if (effects_.size() == most) {
        engine::Object::Destroy(effects_.front());
        effects_.erase(effects_.begin());
    }
    effects_.push_back(effect);
}

void ShownEffects::Clear() {
    for (const auto& effect : std::exchange(effects_, {})) engine::Object::Destroy(effect);
}

void EffectCycler::Start() {
    shown().Forget();
    Show();
}

void EffectCycler::Update() {
    const int count = static_cast<int>(prefabs.size());
    if (Input::GetKeyDown(KeyCode::Z)) {
        index = engine::Mathf::WrapIndex(index - 1, count);
        Show();
    }
    if (Input::GetKeyDown(KeyCode::X)) {
        index = engine::Mathf::WrapIndex(index + 1, count);
        Show();
    }
    if (Input::GetKeyDown(KeyCode::C)) Show();
}

void EffectCycler::Show() {
    shown().Clear();
    if (index < 0 || index >= static_cast<int>(prefabs.size())) return;
    const Ref<GameObject>& prefab = prefabs[static_cast<size_t>(index)];
    if (!prefab) return;
    const auto effect = Instantiate(prefab);
    if (nameLabel) nameLabel->SetText(engine::Format("{0}  {1}", index + 1, prefab->name()));
    if (parent()) effect->transform()->SetParent(parent());
    shown().Add(effect);
}

ShownEffects& PrefabCycler::shown() const {
    struct Shared : ShownEffects {};
    return engine::State<Shared>();
}

ShownEffects& LabelledPrefabCycler::shownEffects() {
    struct Shared : ShownEffects {};
    return engine::State<Shared>();
}

void LabelledPrefabCycler::Start() {
    if (hintLabel) hintLabel->SetText("Z  back     X  next");
    if (infoLabel) infoLabel->SetText("C  once more");
    EffectCycler::Start();
}

void EffectCycler::Describe(engine::Type<EffectCycler>& type) {
    type.Base<Behaviour>();
    type.Field("prefabs", &EffectCycler::prefabs);
    type.Field("index", &EffectCycler::index);
    type.Field("nameLabel", &EffectCycler::nameLabel);
    type.OnStart(&EffectCycler::Start);
    type.OnUpdate(&EffectCycler::Update);
}

void LabelledPrefabCycler::Describe(engine::Type<LabelledPrefabCycler>& type) {
    type.Base<EffectCycler>();
    type.Field("hintLabel", &LabelledPrefabCycler::hintLabel);
    type.Field("infoLabel", &LabelledPrefabCycler::infoLabel);
    type.OnStart(&LabelledPrefabCycler::Start);
}

}  // namespace game
