/*
 * Fills titled sections of names and values into copies of row templates from the layout. A window
 * hands its sections to CreateTiles, which opens one tile for each; the tile drops its former
 * rows, copies a template per value and lets the row set its texts, colours and widths.
 */
#include "character/info/CharacterInfoTile.h"

#include "core/util/Markup.h"
#include "engine/scene/Layout.h"

namespace stelmaran {

// What the name loses the value gains, so the row keeps its total width: an offset of 30 makes the
// name 20 narrower and the value 20 wider.
void CharacterInfoStat::LoadDetails(const CharacterInfoData& section, const CharacterInfoData::Value& row) {
  // The offset gives the value room at the cost of the name.
  float shift = float(section.offset / 3 * 2);
  auto widen = [](Object* text, float by) {
    text->SetSizeDelta(text->box().sizeDelta + engine::Vector2(by, 0));
  };
  widen(statNameTxt->object(), -shift);
  widen(statValueTxt->object(), shift);

  auto paint = [](Text& text, const CharacterInfoData::Color& color) {
    // A colour that can't be parsed leaves the one from the layout.
    if (color) text.color = engine::Color::Parse(*color).value_or(text.color);
  };
  paint(*statNameTxt, section.colorName);
  paint(*statValueTxt, section.colorValue);
  statNameTxt->SetText(row.color ? Util::colorString(row.name + ":", *row.color) : row.name + ":");
  statValueTxt->SetText(row.value.empty() ? " " : row.value);
}

float CharacterInfoStat::Preferred(engine::Axis axis) const {
  constexpr float ONE_LINE = 24, MARGINS = 4;
  // A value 40 high asks for 44; one 18 high would ask for 22 and is raised to 24. The width makes
  // no demand of its own.
  return axis == engine::Axis::Width ? 0 : std::max(ONE_LINE, statValueTxt->Preferred(axis) + MARGINS);
}

CharacterInfoTile* CharacterInfoTile::New(Object* parent, const CharacterInfoData& section) {
  auto* tile = engine::Layout::Open("ui/character/CharacterInfoTile", parent)->Get<CharacterInfoTile>();
  tile->LoadDetails(section);
  return tile;
}

void CharacterInfoTile::LoadDetails(const CharacterInfoData& section) {
  nameTxt->SetText(section.name);
  ClearTiles();
  for (const auto& row : section.values) {
    Object* made = (section.outline ? outlineRow : plainRow)->Copy(statsPlaceholder.get());
    made->SetActive(true);
    made->Get<CharacterInfoStat>()->LoadDetails(section, row);
  }
}

void CharacterInfoTile::ClearTiles() {
  for (Object* row : statsPlaceholder->childList()) row->Destroy();
}

void InfoSectionsWindow::CreateTiles(const std::vector<CharacterInfoData>& sections) {
  loadingIcon->SetActive(false);
  for (const auto& section : sections) CharacterInfoTile::New(infoListContent.get(), section);
}

}  // namespace stelmaran
