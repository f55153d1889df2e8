#include "world/town/InstanceObject.h"

#include "assets/SWFAsset.h"
#include "character/drawing/CharacterDisplay.h"
#include "core/util/Interface.h"
#include "core/util/Parse.h"
#include "core/util/Random.h"
#include "items/armory/ArmoryManekin.h"
#include "social/model/guild/GuildHallBook.h"
#include "ui/framework/widgets/lists/FrameNavigator.h"
#include "world/town/Instance.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float figureScale = 0.75f;  // a figure's pixels are 4 units, those of the town 3

}  // namespace

void InstanceObject::CreateInstanceObject(Instance& instance, const InstanceObjectRef& ref) {
  SetUp(instance, ref);
  SetOffset(ref.offset);
  LoadAssets();
}

void InstanceObject::SetGlobalData(Instance& instance, const InstanceObjectRef& ref, Object& picture) {
  object()->SetPosition(picture.position());  // where it stays unless it has a tile
  picture.SetParent(object(), true);
  SetUp(instance, ref);
  picture.GetOrAdd<SWFAsset>();
  SetAsset(&picture);
}

void InstanceObject::SetUp(Instance& instance, const InstanceObjectRef& ref) {
  this->instance = &instance;
  objectRef = &ref;
  LoadDetails(instance, instance.getTileByID(ref.tileID), float(ref.speed), ref.getClickable());
  if (running()) StartRoutine(CheckActions());
}

std::string InstanceObject::identifier() const {
  if (!objectRef) return "";
  return fmt::format("{}_{}", objectRef->tileID, objectRef->displayRef ? objectRef->displayRef->asset : "");
}

// ---- its picture

void InstanceObject::LoadAssets() {
  SetAsset(nullptr);
  switch (objectRef->type) {
    case InstanceObjectRef::OBJECT_TYPE_PVP_STATUES:
      return instance->AddEventStatusObject(*this, instance->previousPvPEventData, "PVPEventStatue");
    case InstanceObjectRef::OBJECT_TYPE_FISHING_STATUES:
      return instance->AddEventStatusObject(*this, instance->previousFishingEventData, "FishingEventStatue");
    case InstanceObjectRef::OBJECT_TYPE_ARMORY_SLOT:
    case InstanceObjectRef::OBJECT_TYPE_PLAYER_ARMORY_SLOT:
      return instance->AddArmoryManekinObject(*this);
    default:
      LoadDisplay();
      DoUpdate();
  }
}

void InstanceObject::LoadDisplay() {
  auto& display = objectRef->displayRef;
  Object* picture = display ? display->getAsset(true, Instance::OBJECT_SCALE, object()) : nullptr;
  if (!picture) return;
  SetYRotation(objectRef->flipped && objectRef->type != InstanceObjectRef::OBJECT_TYPE_RAID ? 180 : 0);
  if (auto* figure = picture->Get<CharacterDisplay>()) return SetFigure(figure);
  if (!objectRef->definition.empty() && objectRef->type != InstanceObjectRef::OBJECT_TYPE_GUILD_HALL_COSMETIC)
    for (Object* part : picture->children()) part->SetActive(part->name == objectRef->definition);
  picture->GetOrAdd<SWFAsset>();
  SetAsset(picture);
}

void InstanceObject::SetFigure(CharacterDisplay* figure) {
  if (!figure) return SetAsset(nullptr);
  figure->object()->SetParent(object());
  figure->SetLocalPosition({});
  figure->object()->SetLocalScale(figureScale);
  figure->object()->GetOrAdd<SWFAsset>();
  SetAsset(figure->object());
}

// Scenery doesn't catch the pointer: who taps a tree wants to walk there.
void InstanceObject::AddCollidersAndHover() {
  if (objectRef && objectRef->getClickable())
    GridObject::AddCollidersAndHover();
  else
    ChangeColliders(false);
}

void InstanceObject::DoUpdate() {
  UpdateObjectLinks(true);
  if (auto* manekin = asset ? asset->Get<ArmoryManekin>() : nullptr) manekin->Create();
}

// ---- as a part of a guild's hall

// The first of its kind in a hall of which nothing is known.
const GuildHallCosmeticRef* InstanceObject::ChosenCosmetic() const {
  if (!objectRef || objectRef->type != InstanceObjectRef::OBJECT_TYPE_GUILD_HALL_COSMETIC) return nullptr;
  auto* type = GuildHallBook::LookupCosmeticType(objectRef->value);
  if (!type) return nullptr;
  return GuildHallBook::LookupCosmetic(instance->data ? instance->data->getCosmetic(type->id) : 0, type->id);
}

void InstanceObject::UpdateObjectLinks(bool add) {
  auto* cosmetic = asset ? ChosenCosmetic() : nullptr;
  if (!cosmetic) return;
  if (!add) {
    for (auto& link : cosmetic->objects) instance->CheckObjectLink(link, false);
    return;
  }
  const std::string& part = objectRef->definition;
  bool whole = part.empty() || part == "object" || part == "asset";
  for (auto* frames : asset->GetAllBelow<FrameNavigator>(true)) {
    frames->GoToAndStop(cosmetic->frame());
    if (!whole && frames->object()->name != part) frames->object()->SetActive(false);
  }
  for (Object* furniture : Util::GetChildsWithTag(asset.get(), "guildhall")) furniture->SetActive(false);
  for (auto& link : cosmetic->objects) instance->CheckObjectLinkWithParent(link, *asset);
  RepositionGuildObject(objectRef->order);
}

// ---- its business

// Goes on with the next action when the town shows again after a battle.
void InstanceObject::OnEnabled() {
  if (objectRef) StartRoutine(CheckActions());
}

Until InstanceObject::Resting() const {
  return {[this] { return !moving() && !animates; }};
}

// An action a frame at most, so that those which take no time can't hold up the game.
Routine InstanceObject::CheckActions() {
  while (!objectRef->actions.empty()) {
    co_await NextFrame();
    const auto& [index, type, values] = objectRef->actions[size_t(actionIndex)];
    actionIndex = (index + 1) % int(objectRef->actions.size());
    if (values.empty()) continue;
    const std::string& drawn = values[size_t(Util::randomInt(0, int(values.size()) - 1))];
    if (type == InstanceActionRef::TYPE_ANIMATE) {
      animates = PlayAnimation(drawn, false);
      co_await Resting();
      PlayAnimation("idle");
    } else if (type == InstanceActionRef::TYPE_MOVE) {
      SetPath(grid->GeneratePath(*this, grid->getTileByID(Util::GetIntFromStringProperty(drawn, -1))));
      co_await Resting();
    } else if (type == InstanceActionRef::TYPE_WAIT) {
      float from = Util::GetFloatFromStringProperty(values[0]);
      float to = values.size() < 2 ? from : Util::GetFloatFromStringProperty(values[1]);
      co_await Seconds(Util::RandomNumber(from, to));
    }
  }
}

}  // namespace stelmaran
