#include "ui/menu/settings/ServerFlags.h"

#include "character/model/Character.h"

namespace stelmaran {

namespace {

struct HeroFlag {
  bool (*get)(const Character& hero);
  void (*set)(Character& hero, bool on);
};

template <auto member>
constexpr HeroFlag heroField{[](const Character& hero) -> bool { return hero.*member; },
                             [](Character& hero, bool on) { hero.*member = on; }};

constexpr HeroFlag heroFlags[ServerFlags::COUNT] = {
    heroField<&Character::showHelm>,
    heroField<&Character::showMount>,
    heroField<&Character::showBody>,
    heroField<&Character::showAccessory>,
    heroField<&Character::friendRequestsEnabled>,
    heroField<&Character::duelRequestsEnabled>,
    heroField<&Character::chatEnabled>,
    heroField<&Character::autoPilot>,
    {[](auto& hero) { return hero.extraInfo.showNameplate(); },
     [](auto& hero, bool on) { hero.saveShowNameplate(on); }},
};

}  // namespace

void ServerFlags::Show(Flag flag, CheckBoxTile& row) {
  auto* hero = Character::Playing();
  rows[flag] = {&row, hero ? heroFlags[flag].get(*hero) : flag != AUTO_PILOT};
  row.SetChecked(rows[flag].saved);
}

bool ServerFlags::CheckChanges() const {
  return std::ranges::any_of(rows, [](auto& row) { return row.box && row.box->isChecked() != row.saved; });
}

bool ServerFlags::SaveChanges() {
  auto* hero = Character::Playing();
  if (!hero || !CheckChanges()) return false;
  for (int flag = 0; flag < COUNT; ++flag) {
    auto& [box, saved] = rows[flag];
    if (!box) continue;
    saved = box->isChecked();
    heroFlags[flag].set(*hero, saved);
  }
  return true;
}

}  // namespace stelmaran
