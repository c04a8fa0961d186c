#include "effects/lights/particles/particle_line_trails.h"

#include <unordered_set>

#include "engine/object/describe.h"

namespace game {

using engine::Color;
using engine::LineRenderer;
using engine::Particle;
using engine::Ref;

void ParticleLineTrails::OnEnable() {
    system_ = GetComponent<engine::ParticleSystem>();
    InvokeRepeating("Prune", 1.0f, 1.0f);
}

void ParticleLineTrails::OnDisable() {
    CancelInvoke("Prune");
    for (const auto& [seed, line] : lines_) {
        if (line) Destroy(line->gameObject());
    }
}

void ParticleLineTrails::Update() {
    std::unordered_set<uint32_t> seen;
    for (const Particle& particle : system_->particles()) {
        const uint32_t seed = particle.randomSeed;
        if (!seen.insert(seed).second) continue;
        const auto known = lines_.find(seed);
        if (known == lines_.end()) {
            lines_.emplace(seed, AddLine(particle));
        } else if (known->second) {
            MoveLine(*known->second, particle);
        } else {
            lines_.erase(known);
        }
    }
    for (const auto& [seed, line] : lines_) {
        if (line && !seen.contains(seed)) line->emitting = false;
    }
}

Ref<LightningBolt> ParticleLineTrails::AddLine(const Particle& particle) {
    // Pass the component to `Instantiate`, not the prefab: if the prefab has no `LightningBolt`,
    // this throws an exception. Passing the prefab would add a useless copy in every frame.
    const auto line =
        Instantiate(linePrefab->GetComponent<LightningBolt>(), transform()->position(),
                    engine::Quaternion::identity, transform());
    line->GetComponent<LineRenderer>()->widthMultiplier *= system_->GetCurrentSize(particle);
    return line;
}

void ParticleLineTrails::MoveLine(LightningBolt& line, const Particle& particle) const {
    const auto shown = line.GetComponent<LineRenderer>();
    const auto made = linePrefab->GetComponent<LineRenderer>();
    const Color color = system_->GetCurrentColor(particle);
    shown->startColor = made->startColor * color;
    shown->endColor = made->endColor * color;
    line.transform()->SetPosition(system_->spaceToWorld().MultiplyPoint3x4(particle.position));
}

void ParticleLineTrails::Prune() {
    std::erase_if(lines_, [](const auto& line) { return !line.second; });
}

void ParticleLineTrails::Describe(engine::Type<ParticleLineTrails>& type) {
    type.Base<Behaviour>();
    type.Needs<engine::ParticleSystem>();
    type.Field("linePrefab", &ParticleLineTrails::linePrefab);
    type.OnEnable(&ParticleLineTrails::OnEnable);
    type.OnDisable(&ParticleLineTrails::OnDisable);
    type.OnUpdate(&ParticleLineTrails::Update);
    type.Method("Prune", &ParticleLineTrails::Prune);
}

}  // namespace game
