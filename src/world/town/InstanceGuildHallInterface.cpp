#include "world/town/InstanceGuildHallInterface.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/guild/hall/GuildInventoryWindow.h"
#include "social/model/guild/GuildHallBook.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/hover/HoverAndGlowSprites.h"
#include "ui/framework/widgets/lists/DropdownList.h"
#include "world/town/Instance.h"
#include "world/town/InstanceObject.h"

namespace stelmaran {

// ---- the window

InstanceGuildHallInterface* InstanceGuildHallInterface::New(WindowGenerator& windows, Instance& instance) {
  return windows.OpenLoose<InstanceGuildHallInterface>(windows.INSTANCE, &instance);
}

void InstanceGuildHallInterface::LoadDetails(Instance* instance) {
  editBar->LoadDetails(*instance, *this);
  CreateWindow({.scroll = false, .back = false});
  Enable();
  SetData(nullptr);
  Ask(GuildDALC::instance().doLoadData(),
      [this](auto& reply) { SetData(std::make_shared<GuildData>(GuildData::fromServerObject(reply))); },
      {.refused = [this](auto&) { Util::SetButton(closeBtn.get(), true); }, .loading = false});
}

void InstanceGuildHallInterface::SetData(std::shared_ptr<GuildData> data) {
  guildData = std::move(data);
  editBar->SetData(guildData);
  SetButtons(bool(guildData));
}

void InstanceGuildHallInterface::SetButtons(bool on) {
  Util::SetButton(inventoryBtn.get(), on && guildData);
  Util::SetButton(closeBtn.get(), on);
}

void InstanceGuildHallInterface::OnInventoryBtn() {
  if (auto* inventory = windows().NewGuildInventoryWindow(guildData)) inventory->GoWith(this);
}

void InstanceGuildHallInterface::OnClose() {
  auto& project = Current::project();
  project.guildHallEditMode() ? project.ToggleGuildHallEditMode() : DoDestroy();
}

// ---- the bar

void InstanceGuildHallEditBar::LoadDetails(Instance& hall, InstanceGuildHallInterface& window) {
  instance = &hall;
  hallInterface = &window;
  for (int id = 0; id < GuildHallBook::sizeCosmeticTypes(); ++id)
    if (auto* type = GuildHallBook::LookupCosmeticTypeID(id); type && !type->autoSelect)
      types.push_back(type);
  if (!types.empty()) SelectType(types.front()->id);
}

void InstanceGuildHallEditBar::SetData(std::shared_ptr<GuildData> data) {
  guildData = std::move(data);
  UpdateSelectedType(true);
  UpdateSelectedCosmetic();
}

void InstanceGuildHallEditBar::SelectType(int id) {
  auto found = std::ranges::find(types, id, &GuildHallCosmeticTypeRef::id);
  if (found == types.end()) return;
  selectedType = *found;
  typeTxt->SetText(selectedType->name());
  UpdateSelectedType(true);
  UpdateSelectedCosmetic();
}

void InstanceGuildHallEditBar::AdjustSelectedType(int step) {
  if (!selectedType) return;
  int id = selectedType->id + step, first = types.front()->id, last = types.back()->id;
  SelectType(id < first ? last : id > last ? first : id);
}

void InstanceGuildHallEditBar::UpdateSelectedType(bool glow) {
  if (!glow || !selectedType || !instance) return;
  ClearGlowingObjects();
  for (auto& part : instance->placedObjects(InstanceObjectRef::OBJECT_TYPE_GUILD_HALL_COSMETIC)) {
    if (Util::ToLower(part->objectRef->value) != selectedType->link) continue;
    auto* light = part->object()->GetOrAdd<HoverAndGlowSprites>();
    light->GetTargetAssets();
    light->StartGlow();
    glowingObjects.push_back(part);
  }
}

void InstanceGuildHallEditBar::ClearGlowingObjects() {
  for (auto& part : std::exchange(glowingObjects, {}))
    if (auto* light = part ? part->object()->Get<HoverAndGlowSprites>() : nullptr) light->StopGlowing();
}

const GuildHallCosmeticRef* InstanceGuildHallEditBar::GetSelectedCosmetic() const {
  if (!instance || !instance->data || !selectedType) return nullptr;
  return GuildHallBook::LookupCosmetic(instance->data->getCosmetic(selectedType->id), selectedType->id);
}

std::vector<const GuildHallCosmeticRef*> InstanceGuildHallEditBar::Choices() const {
  return GuildHallBook::GetOrderedCosmetics(selectedType->id, guildData ? guildData->level : 1);
}

namespace {

int GetCosmeticIndex(const GuildHallCosmeticRef* cosmetic,
                     const std::vector<const GuildHallCosmeticRef*>& list) {
  auto found = std::ranges::find(list, cosmetic);
  return found == list.end() ? 0 : int(found - list.begin());
}

}  // namespace

void InstanceGuildHallEditBar::UpdateSelectedCosmetic() {
  auto* cosmetic = GetSelectedCosmetic();
  if (!cosmetic) return;
  auto choices = Choices();
  int index = GetCosmeticIndex(cosmetic, choices);
  Util::SetButton(cosmeticLeftBtn.get(), index > 0);
  Util::SetButton(cosmeticRightBtn.get(), index < std::ssize(choices) - 1);
  cosmeticIcon->sprite = cosmetic->GetSpriteIcon();
  cosmeticTxt->SetText(cosmetic->name());
}

void InstanceGuildHallEditBar::AdjustSelectedCosmetic(int step) {
  ClearGlowingObjects();
  auto* current = GetSelectedCosmetic();
  if (!current) return;
  auto choices = Choices();
  if (choices.empty()) return;
  auto index = size_t(GetCosmeticIndex(current, choices) + step);
  auto* taken = index < choices.size() ? choices[index] : step > 0 ? choices.front() : choices.back();

  instance->UpdateObjectLinks(false);
  instance->data->setCosmetic(taken->type(), taken->id);
  for (auto* other : GuildHallBook::GetOrderedCosmetics(-1, -1))
    if (other->parentRef() == taken) instance->data->setCosmetic(other->type(), other->id);
  instance->UpdateData();
  StartSaveTimer();
}

void InstanceGuildHallEditBar::StartSaveTimer() {
  saveTimer.Kill();
  saveTimer = engine::Tween::Wait(this, SAVE_DELAY / 1000.0f);
  saveTimer.InRealTime().Then(this, &InstanceGuildHallEditBar::SaveData);
  hallInterface->SetButtons(false);
}

void InstanceGuildHallEditBar::SaveData() {
  if (instance && instance->data)
    GuildDALC::instance().doUpdateHallCosmetics(instance->data->cosmetics).Forget();
  hallInterface->SetButtons(true);
}

void InstanceGuildHallEditBar::Finish() {
  ClearGlowingObjects();
  saveTimer.Complete();
}

void InstanceGuildHallEditBar::OnTypeBtn(int step) { AdjustSelectedType(step); }

void InstanceGuildHallEditBar::OnCosmeticBtn(int step) { AdjustSelectedCosmetic(step); }

void InstanceGuildHallEditBar::OnWheel(const engine::PointerEvent& event) {
  AdjustSelectedType(int(std::nearbyint(-event.wheel.y)));
}

void InstanceGuildHallEditBar::OnTypeDropdown() {
  std::vector<MyDropdownItemModel> entries;
  for (auto* type : types) entries.push_back({type->id, type->displayName(), type->locationName()});
  hallInterface->Choose(Language::GetString(LanguageLink::UI_AREA), entries,
                        selectedType ? selectedType->id : -1, [this](auto& entry) { SelectType(entry.id); });
}

}  // namespace stelmaran
