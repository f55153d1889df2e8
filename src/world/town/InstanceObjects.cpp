// What stands in a place: how it comes and goes, and what using it does.
#include "core/D.h"
#include "core/Util.h"
#include "engine/scene/Layout.h"
#include "events/EventStatues.h"
#include "events/model/EventBooks.h"
#include "items/armory/ArmoryManekin.h"
#include "session/Project.h"
#include "social/model/guild/GuildBook.h"
#include "startup/Current.h"
#include "world/town/Instance.h"
#include "world/town/InstanceGuildHallInterface.h"
#include "world/town/InstanceObject.h"

namespace stelmaran {

using namespace engine;

void Instance::CreateObjects() {
  for (auto& ref : instanceRef->objects)
    if (!ref.hidden) createObjectRef(ref);
  UpdateItemObjects(true);
  UpdateObjects(true);
}

// With a picture of its own, unless it is handed one.
void Instance::createObjectRef(const InstanceObjectRef& ref, Object* picture) {
  if (!ref.getActive() ||
      std::ranges::any_of(placedObjects(), [&](auto& one) { return one->objectRef == &ref; }))
    return;
  auto* made = Object::New(fmt::format("object{}", ref.tileID), object())->Add<InstanceObject>();
  if (picture) {
    Object* copy = picture->Copy(picture->parent());  // the original waits for the next time
    picture->SetActive(false);
    copy->SetActive(true);
    made->SetGlobalData(*this, ref, *copy);
  } else {
    made->CreateInstanceObject(*this, ref);
  }
  AddObject(made, false);
}

// A tile that two objects block is free when both have gone.
void Instance::UpdateObjectCollision(GridObject& object, bool added) {
  auto* placed = dynamic_cast<InstanceObject*>(&object);
  if (!placed || !placed->objectRef) return;
  auto blocks = [](int id) {
    return [id](auto& one) { return std::ranges::count(one->objectRef->collision, id); };
  };
  for (int id : placed->objectRef->collision)
    if (Tile* tile = getTileByID(id))
      tile->walkable =
          !added && instanceRef->getWalkable(id) && std::ranges::none_of(placedObjects(), blocks(id));
}

std::vector<Object*> Instance::GetAssets() const {
  std::vector assets{object()->child("ground")};
  for (auto& one : objects)
    if (one && one->asset) assets.push_back(one->asset.get());
  return assets;
}

void Instance::ExecuteObject(InstanceObject& object) {
  if (Current::project().guildHallEditMode()) return;
  obj = &object;
  target = nullptr;
  if (object.objectRef) doors.ExecuteObjectRef(*object.objectRef);
}

// ---- the furniture of a guild's hall

void Instance::SetData(std::optional<GuildHallData> data) {
  UpdateItemObjects(false);
  UpdateObjectLinks(false);
  this->data = std::move(data);
  UpdateData();
}

void Instance::UpdateData() {
  for (auto& one : placedObjects())
    if (one) one->DoUpdate();
  UpdateItemObjects(true);
  if (!instanceGuildHallInterface || !instanceGuildHallInterface->editBar) return;
  instanceGuildHallInterface->editBar->UpdateSelectedType(false);
  instanceGuildHallInterface->editBar->UpdateSelectedCosmetic();
}

void Instance::UpdateObjectLinks(bool add) {
  for (auto& one : placedObjects())
    if (one) one->UpdateObjectLinks(add);
}

void Instance::UpdateItemObjects(bool add) {
  if (!data) return;
  for (auto* item : data->getItems())
    for (auto& link : item->values) CheckObjectLink(link, add);
}

InstanceObject* Instance::GetObjectByLink(std::string_view link) const {
  std::string wanted = Util::ToLower(link);
  for (auto& one : placedObjects())
    if (!wanted.empty() && one->objectRef->link == wanted) return one.get();
  return nullptr;
}

void Instance::CheckObjectLink(std::string_view link, bool add) {
  if (!add) return RemoveObject(GetObjectByLink(link));
  if (auto* ref = instanceRef->getObjectByLink(link)) createObjectRef(*ref);
}

void Instance::CheckObjectLinkWithParent(std::string_view link, Object& parent) {
  auto* ref = instanceRef->getObjectByLink(link);
  if (!ref || ref->definition.empty()) return;
  if (Object* picture = parent.child(ref->definition)) createObjectRef(*ref, picture);
}

// ---- statues and mannequins

void Instance::SetPreviousPvPEventData(std::optional<PastEventData> event) {
  previousPvPEventData = std::move(event);
  if (previousPvPEventData) ReloadStatues(InstanceObjectRef::OBJECT_TYPE_PVP_STATUES);
}

void Instance::SetPreviousFishingEventData(std::optional<PastEventData> event) {
  previousFishingEventData = std::move(event);
  if (!previousFishingEventData) return;
  for (auto& leader : previousFishingEventData->leaders)
    D::Log(D::WORLD, fmt::format("LeaderboardData {} - {}", leader.id, leader.parsedName()));
  ReloadStatues(InstanceObjectRef::OBJECT_TYPE_FISHING_STATUES);
}

void Instance::ReloadStatues(int type) {
  if (InstanceObject* statues = GetObjectByRefType(type, false)) statues->LoadAssets();
}

void Instance::AddEventStatusObject(InstanceObject& parent, const std::optional<PastEventData>& event,
                                    const char* name) {
  if (!event) return;
  Object* statues = Layout::Open("ui/instance/EventStatues", parent.object());
  statues->name = name;
  statues->Get<EventStatues>()->LoadDetails(
      parent, event->leaders,
      EventBook::GetEventRefByID(EventBook::GetEvents(event->eventType), event->eventID));
  parent.SetAsset(statues);
}

void Instance::AddArmoryManekinObject(InstanceObject& parent) {
  Object* manekin = Layout::Open("ui/instance/ArmoryManekin", parent.object());
  manekin->Get<ArmoryManekin>()->LoadDetails(parent);
  parent.SetAsset(manekin);
}

}  // namespace stelmaran
