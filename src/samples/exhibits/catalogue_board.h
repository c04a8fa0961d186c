#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/graphics/assets/material.h"
#include "engine/text/text_mesh.h"

namespace engine {
class Texture2D;
}  // namespace engine

namespace game {

/// What an exhibit is. Rows show the first letter.
enum class CatalogueCategory {
    None = 0,
    Bell,
    Coin,
    Figure,
    Glass,
    Instrument,
    Kettle,
    Lamp,
    Mask,
    Puppet,
    Ship,
    Toy,
    Vessel,
};

/// An exhibit of the catalogue. A row shows it.
struct CatalogueEntry {
    /// Its number, or what else it is known by.
    std::string name;
    std::string title;
    std::string description;
    std::string extraText;
    /// Carries a `CatalogueRow`. An entry without one isn't shown.
    engine::Ref<engine::GameObject> row;

    engine::Ref<engine::GameObject> model;
    engine::Ref<engine::GameObject> altModel;
    /// Its name is shown.
    engine::Ref<engine::GameObject> icon;

    /// Above 1000 a value is shown in thousands. From the last 0 on values are left out, but for
    /// the first one.
    float value1 = 0.0f;
    float value2 = 0.0f;
    float value3 = 0.0f;
    CatalogueCategory category = CatalogueCategory::None;
    CatalogueCategory subCategory = CatalogueCategory::None;

    /// The row's two reveal objects are on.
    bool showReveal = false;
    /// Something in the row looks at the main model, or else at the row's own anchor.
    bool lookAtModel = false;
    /// The row's anchor goes to the main model.
    bool snapToModel = true;
    bool showInfo = true;

    static void Describe(engine::Type<CatalogueEntry>& type);
};

/// The texts and things that show an entry.
class CatalogueRow : public engine::Behaviour {
public:
    engine::Ref<engine::TextMesh> titleText;
    engine::Ref<engine::TextMesh> modelNameText;
    engine::Ref<engine::TextMesh> iconNameText;
    engine::Ref<engine::TextMesh> valueText1;
    engine::Ref<engine::TextMesh> valueText2;
    engine::Ref<engine::TextMesh> valueText3;
    engine::Ref<engine::TextMesh> categoryText;
    engine::Ref<engine::TextMesh> subCategoryText;
    engine::Ref<engine::TextMesh> nameText;
    engine::Ref<engine::TextMesh> descriptionText;
    /// Carries an `AxisLookAt`.
    engine::Ref<engine::GameObject> lookAtHolder;
    /// Carries the text of the info line.
    engine::Ref<engine::GameObject> infoAnchor;
    engine::Ref<engine::GameObject> revealObject1;
    engine::Ref<engine::GameObject> revealObject2;

    static void Describe(engine::Type<CatalogueRow>& type);
};

/// The catalogue of a gallery: writes each entry into its row, all the time. It also colors three
/// materials that other things share, and gives them back their looks when it goes.
class CatalogueBoard : public engine::Behaviour {
public:
    std::vector<CatalogueEntry> entries;
    /// Prefers the name of the main model where a model is named.
    bool useModelNames = false;
    bool showInfoLine = true;

    /// Shown by the screen material, if `applyTexture` is set.
    engine::Ref<engine::Texture2D> panelTexture;
    bool applyTexture = true;
    engine::Color panelColour{69.0f, 69.0f, 69.0f, 1.0f};
    /// Of names and titles and, `glowScale` times as bright, of the glow.
    engine::Color textColour{255.0f, 255.0f, 255.0f, 1.0f};
    float glowScale = 2.0f;
    /// Of values: up to 1000, and above 1000, 3000, 5000, 10000, 30000 and 50000.
    std::array<engine::Color, 7> bandColours{
        engine::Color32{190, 200, 250, 1}, engine::Color32{25, 250, 150, 1},
        engine::Color32{90, 220, 30, 1},   engine::Color32{250, 230, 100, 1},
        engine::Color32{250, 0, 0, 1},     engine::Color32{170, 0, 0, 1},
        engine::Color32{170, 30, 230, 1}};

    engine::Ref<engine::Material> panelMaterial;
    engine::Ref<engine::Material> glowMaterial;
    engine::Ref<engine::Material> screenMaterial;

    static void Describe(engine::Type<CatalogueBoard>& type);

private:
    struct Looks {
        engine::Color panelColour;
        engine::Color glowColour;
        engine::Ref<engine::Texture> texture;
    };

    void Start();
    void Update();
    void RestoreMaterials();

    void Show(const CatalogueEntry& entry) const;
    void ShowInfoLine(const CatalogueEntry& entry, engine::TextMesh& line) const;
    void ShowValues(const CatalogueEntry& entry, const CatalogueRow& row) const;

    /// Of the materials before the board came.
    std::optional<Looks> saved_;
};

}  // namespace game
