#include "ui/menu/tiles/FeatureTile.h"

#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "session/Feature.h"
#include "session/Project.h"
#include "startup/Current.h"

namespace stelmaran {

namespace {

const Feature& FeatureOf(const FeatureTile& tile) {
  if (auto* feature = Feature::Find(&Feature::tile, tile.type().name)) return *feature;
  throw std::logic_error(fmt::format("{} has no row", tile.type().name));
}

}  // namespace

void FeatureTile::Create() {
  auto& feature = FeatureOf(*this);
  LoadDetails(Language::GetString(feature.label), VariableBook::GetGameRequirement(feature.requirement));
}

void FeatureTile::DoUpdate() {
  bool wasThere = available();
  IsUnlocked() && IsWanted() ? EnableButton() : DisableButton();
  UpdateBadges();
  if (available() != wasThere) CHANGE.Raise();
}

void FeatureTile::DoClick() { Current::project().Open(FeatureOf(*this)); }

void FeatureTile::UpdateOn(std::initializer_list<std::string_view> heroEvents) {
  for (auto event : heroEvents) hero().AddListener(event, this, &FeatureTile::DoUpdate);
}

Character& FeatureTile::hero() { return *Character::Playing(); }

}  // namespace stelmaran
