#pragma once

#include <vector>

#include "engine/object/behaviour.h"
#include "engine/text/rich_text.h"

namespace game {

/// What a browser of effects takes away before it shows the next one.
class ShownEffects {
public:
    /// When there are 30 already, the oldest one goes.
    void Add(const engine::Ref<engine::GameObject>& effect);
    /// Destroys them.
    void Clear();
    /// Leaves them to themselves.
    void Forget() { effects_.clear(); }

private:
    /// Some may be destroyed.
    std::vector<engine::Ref<engine::GameObject>> effects_;
};

/// Shows one of several effects: Z the one before, X the next one, C the same again.
class EffectCycler : public engine::Behaviour {
public:
    std::vector<engine::Ref<engine::GameObject>> prefabs;
    /// Which of them it shows.
    int index = 0;
    engine::Ref<engine::RichText> nameLabel;

    /// In place of what was there.
    void Show();

    static void Describe(engine::Type<EffectCycler>& type);

protected:
    void Start();

private:
    virtual ShownEffects& shown() const = 0;
    /// What the effect hangs from.
    virtual engine::Ref<engine::Transform> place() const { return nullptr; }

    void Update();
};

/// Has the effect hang from itself. All of its kind share what is shown.
class PrefabCycler : public EffectCycler {
public:
    static void Describe(engine::Type<PrefabCycler>& type) { type.Base<EffectCycler>(); }

private:
    ShownEffects& shown() const override;
    engine::Ref<engine::Transform> place() const override { return transform(); }
};

/// Also tells which keys there are. All of its kind share what is shown.
class LabelledPrefabCycler : public EffectCycler {
public:
    engine::Ref<engine::RichText> hintLabel;
    engine::Ref<engine::RichText> infoLabel;

    /// Other effects add to it what shall go with them.
    static ShownEffects& shownEffects();

    static void Describe(engine::Type<LabelledPrefabCycler>& type);

private:
    void Start();
    ShownEffects& shown() const override { return shownEffects(); }
};

}  // namespace game
