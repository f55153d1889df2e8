#include "items/model/equipment/EquipmentBook.h"

#include "core/Util.h"
#include "items/model/AssetAudit.h"
#include "items/model/equipment/EquipmentSetRef.h"

namespace stelmaran {

namespace {

std::deque<EquipmentSubtypeRef> subtypes;
std::deque<EquipmentSetRef> sets;

void Refuse(const EquipmentRef& item, std::string_view reason) {
  D::LogError(D::ITEMS, fmt::format("Equipment {} {}", item.id, reason));
}

// Chains of sources end: what would close a circle isn't linked.
bool GrewFrom(const ItemRef* item, const ItemRef* source) {
  while (item && item != source) item = item->assetsSource;
  return item;
}

void LinkSource(EquipmentRef& item, const EquipmentRef* source) {
  if (GrewFrom(source, &item)) return Refuse(item, "would grow from itself");
  if (source) item.UpdateAssetsSource(source);
}

// So do chains of upgrades, which sources don't tell all of: an item has one source, but several may upgrade
// to it.
using UpgradeSteps = std::multimap<int, int>;  // from id to id

bool LeadsTo(const UpgradeSteps& steps, int from, int to) {
  auto [first, last] = steps.equal_range(from);
  return from == to || std::any_of(first, last, [&](auto step) { return LeadsTo(steps, step.second, to); });
}

// An item's rank depends on the order of the document: its upgrades go by the rank that it has so far.
void LinkUpgrades(Catalogue<EquipmentRef>& items) {
  UpgradeSteps steps;
  for (EquipmentRef& item : items) {
    if (item.assetsSourceID >= 1) LinkSource(item, EquipmentBook::Lookup(item.assetsSourceID));
    for (auto& upgrade : std::exchange(item.upgrades, {})) {
      EquipmentRef* next = items.Find(upgrade.itemID);
      if (!next || LeadsTo(steps, next->id, item.id)) {
        Refuse(item, fmt::format("can't be upgraded to {}", upgrade.itemID));
        continue;
      }
      steps.emplace(item.id, next->id);
      item.upgrades.push_back(std::move(upgrade));
      LinkSource(*next, &item);
      next->updateRanks(item.rank + 1, item.rank + 1);
    }
  }
}

// An item that no set lists counts as the one that it, or the nearest of its sources, names.
const EquipmentRef* FindSetSource(const EquipmentRef* item) {
  for (; item; item = static_cast<const EquipmentRef*>(item->assetsSource)) {
    if (item->equipmentSet) return item;
    if (item->setSourceID >= 1)
      if (auto* member = EquipmentBook::Lookup(item->setSourceID)) return member;
  }
  return nullptr;
}

void LinkSets(const EquipmentBookData& book, Catalogue<EquipmentRef>& items) {
  for (const auto& raw : book.lstEquipmentSet) {
    EquipmentSetRef& set = sets.emplace_back(raw);
    for (const auto& member : raw.lstEquipment) {
      EquipmentRef* item = items.Find(member.id);
      if (!item) {
        D::LogError(D::ITEMS, fmt::format("Equipment set {} has no item {}", raw.id, member.id));
        continue;
      }
      item->equipmentSet = &set;
      set.equipment.push_back(item);
    }
  }

  for (EquipmentRef& item : items) item.setSource = FindSetSource(&item);
  for (EquipmentRef& item : items) {
    const EquipmentRef* member = &item;
    for (int steps = 0; member && !member->equipmentSet; member = member->setSource)
      if (steps++ == items.size()) {
        Refuse(item, "counts as itself in its set");
        member = nullptr;
        break;
      }
    if (member) item.equipmentSet = member->equipmentSet;
  }
}

}  // namespace

void EquipmentBook::Clear() {
  items.clear();
  subtypes.clear();
  sets.clear();
}

engine::Routine EquipmentBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().equipmentBookData;
  Clear();
  for (const auto& raw : book->lstSubtype) subtypes.emplace_back(subtypes.size(), raw);
  co_await Add(book, &EquipmentBookData::lstEquipment);
  LinkUpgrades(items);
  LinkSets(*book, items);
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const EquipmentRef* EquipmentBook::Lookup(int id) {
  auto* item = ItemCatalogue::Lookup(id);
  if (!item && id > 0)
    D::LogError(D::ITEMS, fmt::format("EquipmentBook::EquipmentRef::Lookup - equipment null for: {}", id),
                true);
  return item;
}

const EquipmentSubtypeRef* EquipmentBook::LookupSubtypeLink(std::optional<std::string_view> link) {
  auto found = link ? std::ranges::find(subtypes, Util::ToLower(*link), &BaseRef::link) : subtypes.end();
  return found == subtypes.end() ? nullptr : &*found;
}

EquipmentRef::Subtypes EquipmentBook::LookupSubtypeLinks(std::optional<std::string_view> links) {
  EquipmentRef::Subtypes found;
  for (const auto& link : Util::GetStringArrayFromStringProperty(links))
    if (auto* subtype = LookupSubtypeLink(link)) found.push_back(subtype);
  return found;
}

const EquipmentRef* EquipmentBook::GetUpgradeSource(const EquipmentRef& item) {
  auto leadsHere = [&](const auto& change) { return change.itemID == item.id; };
  auto found = std::ranges::find_if(items, [&](const EquipmentRef& source) {
    return std::ranges::any_of(source.upgrades, leadsHere) || std::ranges::any_of(source.reforges, leadsHere);
  });
  return found == items.end() ? nullptr : &*found;
}

std::vector<std::string> EquipmentBook::CheckAsset() {
  AssetAudit icons, drawings;
  for (const EquipmentRef& item : items) {
    if (Util::Trim(item.icon()).empty()) continue;
    icons.Check(AssetURL::EQUIPMENT_ICON, item.icon(), "Missing Equipment Icon {} ({})", item);
    for (const auto& asset : item.assets())
      drawings.Check(AssetURL::EQUIPMENT, asset.url, "Missing Equipment {} ({})", item);
  }
  icons.missing.insert(icons.missing.end(), drawings.missing.begin(), drawings.missing.end());
  return icons.missing;
}

}  // namespace stelmaran
