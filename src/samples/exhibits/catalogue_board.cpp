#include "samples/exhibits/catalogue_board.h"

#include <cmath>

#include "engine/graphics/assets/texture.h"
#include "engine/object/describe.h"
#include "samples/exhibits/axis_look_at.h"

namespace game {

using engine::Format;
using engine::GameObject;
using engine::Ref;
using engine::TextMesh;

namespace {

constexpr std::string_view initials = "NBCFGIKLMPSTV";

std::string InitialOf(CatalogueCategory category) {
    return std::string(1, initials.at(static_cast<size_t>(category)));
}

void ShowText(TextMesh& text, bool isShown) { text.gameObject()->SetActive(isShown); }

void ShowText(TextMesh& text, std::string words, const engine::Color& color) {
    text.SetText(std::move(words));
    text.SetColor(color);
}

size_t BandOf(float value) {
    constexpr float limits[] = {1000.0f, 3000.0f, 5000.0f, 10000.0f, 30000.0f, 50000.0f};
    return static_cast<size_t>(
        std::count_if(std::begin(limits), std::end(limits), [=](float x) { return value > x; }));
}

}  // namespace

void CatalogueBoard::Start() {
    saved_ = {panelMaterial->color(), glowMaterial->GetColor("emission"),
              screenMaterial->mainTexture()};
}

void CatalogueBoard::RestoreMaterials() {
    if (!saved_) return;
    panelMaterial->SetColor(saved_->panelColour);
    glowMaterial->SetColor("emission", saved_->glowColour);
    screenMaterial->SetMainTexture(saved_->texture);
}

void CatalogueBoard::Update() {
    panelMaterial->SetColor(panelColour);
    glowMaterial->SetColor("emission", textColour * glowScale);
    if (panelTexture && applyTexture) screenMaterial->SetMainTexture(panelTexture);
    for (const CatalogueEntry& entry : entries) {
        if (entry.row) Show(entry);
    }
}

void CatalogueBoard::Show(const CatalogueEntry& entry) const {
    const auto found = entry.row->GetComponent<CatalogueRow>();
    const CatalogueRow& row = *found;
    ShowText(*row.titleText, entry.title, textColour);
    ShowText(*row.nameText, "No. " + entry.name, textColour);
    row.descriptionText->SetText(entry.description);
    entry.row->SetName(Format("Row {0}, {1}", entry.name, entry.title));

    row.categoryText->SetText(InitialOf(entry.category));
    const bool hasSubCategory = entry.subCategory != CatalogueCategory::None;
    ShowText(*row.subCategoryText, hasSubCategory);
    if (hasSubCategory) row.subCategoryText->SetText(InitialOf(entry.subCategory));
    ShowText(*row.iconNameText, static_cast<bool>(entry.icon));
    if (entry.icon) row.iconNameText->SetText(entry.icon->name());

    const Ref<GameObject> named = useModelNames && entry.model ? entry.model : entry.altModel;
    row.modelNameText->SetText(named ? named->name() : Format("model {0}", entry.name));

    row.lookAtHolder->GetComponent<AxisLookAt>()->target =
        entry.model && entry.lookAtModel ? entry.model : row.infoAnchor;
    ShowInfoLine(entry, *row.infoAnchor->GetComponent<TextMesh>());
    row.revealObject1->SetActive(entry.showReveal);
    row.revealObject2->SetActive(entry.showReveal);
    if (entry.snapToModel && entry.model) {
        row.infoAnchor->transform()->SetPosition(entry.model->transform()->position());
    }
    ShowValues(entry, row);
}

void CatalogueBoard::ShowInfoLine(const CatalogueEntry& entry, TextMesh& line) const {
    const auto withModel = [&](const Ref<GameObject>& model) {
        const std::string name = model ? model->name() : "";
        line.SetText(Format("No. {0}: {1}, {2}", entry.name, name, entry.extraText));
    };
    if (useModelNames && entry.model && showInfoLine) {
        withModel(entry.model);
        return;
    }
    ShowText(line, showInfoLine);
    if (!showInfoLine) return;
    if (entry.showInfo) {
        line.SetText(Format("No. {0}, {1}", entry.name, entry.extraText));
    } else {
        withModel(entry.altModel);
    }
}

void CatalogueBoard::ShowValues(const CatalogueEntry& entry, const CatalogueRow& row) const {
    const std::array texts{row.valueText1, row.valueText2, row.valueText3};
    const std::array values{entry.value1, entry.value2, entry.value3};
    size_t shown = values.size();
    for (size_t i = 0; i < values.size(); ++i) {
        const float value = values[i];
        // Abbreviate a value above 1000, for example to "5k", unless an earlier value is 0.
        const bool isShort = value > 1000.0f && (i == 0 || shown >= i);
        if (value == 0.0f) {
            texts[i]->SetText("-");
            shown = i;
        } else if (isShort) {
            ShowText(*texts[i], Format("{0}k", std::nearbyint(value / 1000.0f)),
                     bandColours[BandOf(value)]);
        } else {
            ShowText(*texts[i], engine::ToText(value), bandColours[0]);
        }
    }
    for (size_t i = 0; i < texts.size(); ++i) ShowText(*texts[i], i == 0 || i < shown);
}

void CatalogueEntry::Describe(engine::Type<CatalogueEntry>& type) {
    type.Field("name", &CatalogueEntry::name);
    type.Field("title", &CatalogueEntry::title);
    type.Field("description", &CatalogueEntry::description);
    type.Field("extraText", &CatalogueEntry::extraText);
    type.Field("row", &CatalogueEntry::row);
    type.Field("model", &CatalogueEntry::model);
    type.Field("altModel", &CatalogueEntry::altModel);
    type.Field("icon", &CatalogueEntry::icon);
    type.Field("value1", &CatalogueEntry::value1);
    type.Field("value2", &CatalogueEntry::value2);
    type.Field("value3", &CatalogueEntry::value3);
    type.Field("category", &CatalogueEntry::category);
    type.Field("subCategory", &CatalogueEntry::subCategory);
    type.Field("showReveal", &CatalogueEntry::showReveal);
    type.Field("lookAtModel", &CatalogueEntry::lookAtModel);
    type.Field("snapToModel", &CatalogueEntry::snapToModel);
    type.Field("showInfo", &CatalogueEntry::showInfo);
}

void CatalogueRow::Describe(engine::Type<CatalogueRow>& type) {
    type.Base<Behaviour>();
    type.Field("titleText", &CatalogueRow::titleText);
    type.Field("modelNameText", &CatalogueRow::modelNameText);
    type.Field("iconNameText", &CatalogueRow::iconNameText);
    type.Field("valueText1", &CatalogueRow::valueText1);
    type.Field("valueText2", &CatalogueRow::valueText2);
    type.Field("valueText3", &CatalogueRow::valueText3);
    type.Field("categoryText", &CatalogueRow::categoryText);
    type.Field("subCategoryText", &CatalogueRow::subCategoryText);
    type.Field("nameText", &CatalogueRow::nameText);
    type.Field("descriptionText", &CatalogueRow::descriptionText);
    type.Field("lookAtHolder", &CatalogueRow::lookAtHolder);
    type.Field("infoAnchor", &CatalogueRow::infoAnchor);
    type.Field("revealObject1", &CatalogueRow::revealObject1);
    type.Field("revealObject2", &CatalogueRow::revealObject2);
}

void CatalogueBoard::Describe(engine::Type<CatalogueBoard>& type) {
    type.Base<Behaviour>();
    type.Field("entries", &CatalogueBoard::entries);
    type.Field("useModelNames", &CatalogueBoard::useModelNames);
    type.Field("showInfoLine", &CatalogueBoard::showInfoLine);
    type.Field("panelTexture", &CatalogueBoard::panelTexture);
    type.Field("applyTexture", &CatalogueBoard::applyTexture);
    type.Field("panelColour", &CatalogueBoard::panelColour);
    type.Field("textColour", &CatalogueBoard::textColour);
    type.Field("glowScale", &CatalogueBoard::glowScale);
    type.Field("bandColours", &CatalogueBoard::bandColours);
    type.Field("panelMaterial", &CatalogueBoard::panelMaterial);
    type.Field("glowMaterial", &CatalogueBoard::glowMaterial);
    type.Field("screenMaterial", &CatalogueBoard::screenMaterial);
    type.OnStart(&CatalogueBoard::Start);
    type.OnUpdate(&CatalogueBoard::Update);
    type.OnDestroy(&CatalogueBoard::RestoreMaterials);
}

}  // namespace game
