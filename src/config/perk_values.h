#pragma once

#include <map>
#include <vector>

namespace engine {
class ContentNode;
class ContentReader;
}  // namespace engine

namespace game {

enum class Perk;

/// What the perks of armour are worth: in content a list for each by its name, from level 1 on.
class PerkValues {
public:
    /// Levels beyond the list are worth what its end is. 0 for what is no perk.
    float At(Perk perk, int level) const;
    void Set(Perk perk, std::vector<float> values) { values_[perk] = std::move(values); }

private:
    std::map<Perk, std::vector<float>> values_;
};

void ReadValue(PerkValues& values, const engine::ContentNode& node, engine::ContentReader& reader);

}  // namespace game
