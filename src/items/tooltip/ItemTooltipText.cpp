/*
 * Builds the words of an item's card as marked-up text from the row, its item and, where given, a
 * cosmetic, a wearer and a loadout. GetDescription joins the parts in a fixed order: the cosmetic,
 * the row's modifiers, extras that depend on the kind of item, the item's own text and its set. A
 * part with nothing to say returns an empty text and takes no gap. Tier, set pieces and the power
 * behind set bonuses fall back to the character being played when no other source is given.
 */
#include "items/tooltip/ItemTooltipText.h"

#include "battle/model/AbilityRef.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/Augments.h"
#include "character/model/slots/Enchants.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/Mounts.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/ItemDescriptions.h"
#include "items/model/RarityRef.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentSetRef.h"

namespace stelmaran {

namespace {

constexpr std::string_view LINE = "<br>", PARAGRAPH = "<br><br>";

// The gap only comes between two texts.
void AppendText(std::string& text, std::string_view gap, std::string_view more) {
  if (!text.empty() && !more.empty()) text += gap;
  text += more;
}

int PowerOfHero() { return Character::Playing() ? Character::Playing()->getTotalPower() : 0; }

std::string RangeText(int least, int most, std::string_view unit) {
  std::string text = Util::NumberColor(Util::NumberFormat(least));
  // Equal ends make a single number: 5 and 5 read "5", while 5 and 8 read "5-8".
  if (least != most) text += "-" + Util::NumberColor(Util::NumberFormat(most));
  return text + " " + Language::GetString(unit);
}

std::string TypeDescription(const GameModifier& modifier, bool full, bool colored) {
  return full ? GameModifier::getTypeDescriptionLong(modifier.type, modifier.value, colored)
              : GameModifier::getTypeDescriptionShort(modifier.type, modifier.value, colored);
}

// What isn't reached yet is all grey.
std::string SetBonusLine(const EquipmentSetRef& set, const EquipmentSetBonusRef& bonus, int pieces,
                         int power) {
  bool reached = bonus.getBonusEnabled(pieces);
  auto withValues = [&](std::string text, const AbilityRef* ability) {
    // The values in the text come from the ability, so without one the text stays as it is.
    return ability ? Util::ParseAbilityString(std::move(text), ability->getDescriptionValues(power), reached)
                   : text;
  };
  std::string abilities, modifiers, effects;
  for (auto* ability : bonus.abilities) AppendText(abilities, ", ", withValues(ability->desc(), ability));
  for (const auto& modifier : bonus.modifiers)
    if (modifier->tooltip)
      AppendText(modifiers, ", ", TypeDescription(*modifier, modifier->tooltipFull, reached));
  // The bonus's own description takes its values from the first ability, if there is one, while
  // the ability texts above each use their own.
  effects = withValues(Util::ParseString(bonus.desc(), reached), bonus.getFirstAbility());
  AppendText(effects, " ", abilities);
  AppendText(effects, " ", modifiers);
  // The line brings its own break, so SetText can append one after another without a gap. Effects
  // that are reached keep the colours of their parts; the others are coloured as a whole.
  return fmt::format("{}{} {}", LINE,
                     set.GetEnabledColor("(" + Util::NumberFormat(bonus.count) + "):", reached),
                     reached ? effects : set.GetEnabledColor(effects, false));
}

}  // namespace

std::string ItemTooltipText::GetDisplayType() const {
  const ItemRef& item = *row.itemRef();
  // Armory mounts and enchants take the name of the plain kind and return before a rarity is
  // added.
  if (item.itemType() == ItemRef::ITEM_TYPE_ARMORY_MOUNT)
    return ItemRef::GetItemName(ItemRef::ITEM_TYPE_MOUNT);
  if (item.itemType() == ItemRef::ITEM_TYPE_ARMORY_ENCHANT)
    return ItemRef::GetItemName(ItemRef::ITEM_TYPE_ENCHANT);
  std::string kind = ItemRef::GetItemName(item.itemType());
  // Equipment without a rarity leaves here too, under the name of its item type and not of its
  // subtype.
  if (!item.rarityRef()) return kind;
  if (auto* equipment = dynamic_cast<const EquipmentRef*>(&item)) {
    auto* subtype = equipment->getSubtypeTooltip();
    kind = subtype ? subtype->name() : EquipmentRef::getEquipmentTypeName(equipment->equipmentType());
  }
  return item.rarityRef()->ConvertString(kind);
}

int ItemTooltipText::getItemTier() const {
  if (!dynamic_cast<const MountRef*>(row.itemRef())) return row.itemRef()->tier();
  // The tier of a mount depends on who has it: the wearer if given, else the character being
  // played. A 0 for nobody makes the card hide its tier line.
  return wearer ? wearer->tier() : Character::Playing() ? Character::Playing()->tier() : 0;
}

const EquipmentSetRef* ItemTooltipText::GetItemSet() const {
  auto* equipment = dynamic_cast<const EquipmentRef*>(row.itemRef());
  return equipment ? equipment->equipmentSet : nullptr;
}

std::string ItemTooltipText::GetDescription() const {
  std::string text;
  if (cosmetic)
    text =
        fmt::format("{}:{}{}", Language::GetString(LanguageLink::UI_COSMETIC), LINE, cosmetic->coloredName());
  AppendText(text, LINE, ModifierLines());
  // The extras get the text so far and write their own leading gap, so AppendText would double it
  // here.
  text += GetExtraString(text);
  AppendText(text, PARAGRAPH, ItemText());
  if (auto* set = GetItemSet()) AppendText(text, PARAGRAPH, SetText(*set));
  // A text of nothing but spaces counts as empty, which lets the card hide its description box.
  // The markup is parsed once, over the joined text.
  return Util::Trim(text).empty() ? "" : Util::ParseString(std::move(text));
}

// Unlike those of a set, an item's own modifiers have the short text when they ask for the full one.
std::string ItemTooltipText::ModifierLines() const {
  std::string lines;
  for (const auto& modifier : ModifiersOf(row)) {
    bool described = !modifier->desc().empty();
    // A modifier without a type is listed only if it has a description of its own, and none is
    // listed without its tooltip flag.
    if (!modifier->tooltip || (modifier->type == GameModifier::TYPE_NONE && !described)) continue;
    AppendText(lines, LINE,
               described ? Util::ParseModifierString(*modifier, &row)
                         : TypeDescription(*modifier, !modifier->tooltipFull, true));
  }
  return lines;
}

std::string ItemTooltipText::GetExtraString(std::string_view before) const {
  std::string extra;
  auto paragraph = [&](const std::string& more) {
    // The gap is needed if anything stands before, be it the text so far or an extra already
    // written; the very first paragraph gets none.
    if (!before.empty() || !extra.empty()) extra += PARAGRAPH;
    extra += more;
  };
  if (auto* mount = dynamic_cast<const MountRef*>(row.itemRef())) {
    // Ranges are for the bare kind of a mount; a row that is a MountData gets none.
    if (auto* rarity = mount->mountRarityRef; rarity && !dynamic_cast<const MountData*>(&row)) {
      // A mount with statShares gets 0 here, and GetMinMaxText leaves a range of zeros out. Base
      // modifiers likewise keep the range of modifiers from being listed.
      int stats = mount->statShares ? 0 : rarity->getStats(0, getItemTier());
      Rolled mods{rarity->modsMin, rarity->modsMax};
      extra = GetMinMaxText(before, {stats, stats}, mount->baseModifiers.empty() ? mods : Rolled());
    }
    std::string abilities;
    for (auto* ability : mount->abilities)
      AppendText(abilities, ",", ability->getTooltipText(PowerOfHero(), true));
    if (!abilities.empty()) paragraph(abilities);
  } else if (auto* owned = dynamic_cast<const AugmentData*>(&row)) {
    // AugmentData is asked for before AugmentRef, so that an owned augment doesn't end up in the
    // branch that writes a range.
    if (owned->equipped())
      paragraph(Language::GetString(LanguageLink::UI_EQUIPPED_TO, {owned->familiarRef->coloredName()}));
    paragraph(Language::GetString(LanguageLink::UI_AUGMENT_STABLE_INFO));
  } else if (auto* augment = dynamic_cast<const AugmentRef*>(row.itemRef())) {
    // Both ends are the same, so this reads as one number and not as a range.
    extra = GetMinMaxText(before, {}, {augment->mods, augment->mods});
  } else if (auto* enchant = dynamic_cast<const EnchantRef*>(row.itemRef());
             enchant && !dynamic_cast<const EnchantData*>(&row)) {
    extra =
        GetMinMaxText(before, {enchant->statsMin, enchant->statsMax}, {enchant->modsMin, enchant->modsMax});
  }
  return extra;
}

std::string ItemTooltipText::ItemText() const {
  if (dynamic_cast<const AugmentData*>(&row)) return "";
  const ItemRef& item = *row.itemRef();
  auto* familiar = dynamic_cast<const FamiliarRef*>(&item);
  // The values in a familiar's text follow its own power, those of other items the power of the
  // character being played.
  int power = familiar ? familiar->getStats().power : PowerOfHero();
  return Util::ParseItemString(item.desc(), Util::DescriptionValuesOf(item, power, &row));
}

std::string ItemTooltipText::SetText(const EquipmentSetRef& set) const {
  auto* hero = Character::Playing();
  // A loadout goes before the wearer, and the wearer before the character being played. With none
  // of them gear is null, so no piece counts as worn.
  auto gear = loadout  ? ArmoryEquipment::ArmoryEquipmentToEquipment(*loadout)
              : wearer ? wearer->equipment()
              : hero   ? hero->equipment
                       : nullptr;
  int pieces = gear ? gear->getEquipmentSetCount(&set) : 0;
  // A set of six pieces with two worn reads "(2/6):" after its name.
  std::string text = fmt::format("{} ({}/{}):", set.coloredName(), Util::NumberFormat(pieces),
                                 Util::NumberFormat(set.equipment.size()));
  for (auto* piece : set.equipment) {
    bool worn = gear && gear->getItemSetEquipped(piece);
    text +=
        fmt::format("{} {}", LINE, GetResizedText(set.GetEnabledColor(piece->name(), worn), set.textSize));
  }
  // Each bonus line starts with a break of its own, so this one leaves an empty line between the
  // pieces and the bonuses.
  if (!set.bonuses.empty()) text += LINE;
  int power = wearer ? wearer->getTotalPower() : PowerOfHero();
  for (const auto& bonus : set.bonuses)
    text += GetResizedText(SetBonusLine(set, bonus, pieces, power), set.textSize);
  return text;
}

std::string ItemTooltipText::GetResizedText(std::string_view text, int size) {
  constexpr int USUAL_SIZE = 6;
  // Sizes of a set are brought down to the units of the card: 20 gives 8, 16 gives 6.4 and so 6. A
  // size of 1 rounds to 0, which would leave no readable text, so it gets the usual size.
  int onCard = int(std::nearbyint(size / 2.5));
  return fmt::format("<size={}>{}</size>", onCard < 1 ? USUAL_SIZE : onCard, text);
}

std::string ItemTooltipText::GetMinMaxText(std::string_view before, Rolled stats, Rolled mods) {
  std::string ranges;
  // A range is left out when neither end is above 0; 0 and 3 still read "0-3".
  if (stats.min > 0 || stats.max > 0) ranges = RangeText(stats.min, stats.max, LanguageLink::UI_STATS);
  // The singular word needs both ends to be 1, so a range of 1 to 2 takes the plural.
  if (mods.min > 0 || mods.max > 0)
    AppendText(ranges, LINE,
               RangeText(mods.min, mods.max,
                         mods.min == 1 && mods.max == 1 ? LanguageLink::UI_BONUS : LanguageLink::UI_BONUSES));
  // The caller adds the result as it is, so the gap is written here, and only if there are texts
  // on both sides of it.
  return before.empty() || ranges.empty() ? ranges : std::string(PARAGRAPH) + ranges;
}

}  // namespace stelmaran
