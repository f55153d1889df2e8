#pragma once
#include "character/CharacterStats.h"
#include "data/GameModifier.h"
#include "net/ServerObject.h"

namespace stelmaran {

// An owned enchant, with what the server has rolled for it.
struct EnchantData {
  int64_t uid = 0;
  CharacterStats stats;
  GameModifiers modifiers;
};

// The enchants that a hero owns, and the slots with the uids of those that work.
class Enchants : public engine::Mortal {
 public:
  using List = std::vector<std::shared_ptr<EnchantData>>;

  explicit Enchants(std::vector<int64_t> slots = {}, List enchants = {})
      : slots(std::move(slots)), enchants(std::move(enchants)) {}
  static std::shared_ptr<Enchants> fromServerObject(const ServerObject& params);

  List getEnchantsEquipped() const;  // in the order of the slots
  int getStatTotal(int stat) const;
  GameModifiers getGameModifiers() const;
  bool hasAnyEnchant() const { return !enchants.empty(); }
  bool hasAnyEnchantEquipped() const { return !getEnchantsEquipped().empty(); }

  std::vector<int64_t> slots;  // 0: empty
  List enchants;
};

}  // namespace stelmaran
