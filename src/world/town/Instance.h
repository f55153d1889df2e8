#pragma once
#include "events/model/LeaderboardData.h"
#include "social/model/guild/GuildHallData.h"
#include "world/model/InstanceBook.h"
#include "world/town/InstanceDoors.h"
#include "world/town/InstanceExtension.h"
#include "world/town/InstanceInput.h"
#include "world/town/InstancePopups.h"

namespace stelmaran {

class InstanceFishingInterface;
class InstanceGuildHallInterface;
class InstanceInterface;
class InstancePlayer;

// The town, or another place where the hero walks among other players.
class Instance : public InstanceInput {
 public:
  static constexpr float OBJECT_SCALE = 3;       // of all pictures in it
  static inline engine::Ref<Instance> instance;  // the newest

  // ---- Its life
  static const InstanceRef* GetInstanceRefFromServerObject(const ServerObject& push);  // none if unknown
  static std::optional<GuildHallData> DataFromServerObject(const ServerObject& params,
                                                           const InstanceRef& ref);
  // None for another player's armory of whom nothing is known: then it has asked for the town instead.
  static Instance* FromServerObject(const ServerObject& push, std::shared_ptr<InstanceExtension> extension);
  void Create(const InstanceRef& ref, std::optional<GuildHallData> data = {}, int playerID = -1);
  void AddedToStage(const std::string& scene);
  void ShowInstance(bool show);
  void LeaveRoom();  // which answers nothing any more: the server has sent the hero elsewhere
  void reloadAssets() {}                        // unlike a dungeon it keeps no template of its art
  Tile* getTileOf(const ServerObject& record);  // none when it names no tile of this place

  // ---- Players
  void AddPlayer(const ServerObject& record);  // unless it is there already
  InstancePlayer* GetPlayer(int charID) const;
  void RemovePlayer(int charID);

  // ---- Objects, of which some hang on the data of a guild's hall, on past events or on the hero's armory
  void SetData(std::optional<GuildHallData> data);
  void UpdateData();
  void UpdateObjectLinks(bool add);
  InstanceObject* GetObjectByLink(std::string_view link) const;  // in any letter case
  void CheckObjectLink(std::string_view link, bool add);         // makes or removes it, hidden or not
  void CheckObjectLinkWithParent(std::string_view link,
                                 engine::Object& parent);  // with a part of that picture
  void UpdateObjectCollision(GridObject& object, bool added) override;
  void SetPreviousPvPEventData(std::optional<PastEventData> event);
  void SetPreviousFishingEventData(std::optional<PastEventData> event);
  void AddEventStatusObject(InstanceObject& parent, const std::optional<PastEventData>& event,
                            const char* name);
  void AddArmoryManekinObject(InstanceObject& parent);

  // ---- What lies over it
  void ShowInterface(bool show);
  void UpdateUIButtons();
  void SetFishingInterface(bool open);
  void SetGuildHallInterface(bool open);
  bool DoBack();  // asks whether to leave the game; both are false while the tutorial speaks
  bool DoForward();
  void doExitConfirm();
  // Whether they showed something.
  bool CheckTutorial() { return popups.CheckTutorial(); }
  bool CheckPopups() { return popups.CheckPopups(); }
  InstancePopups popups{*this};
  InstanceDoors doors{*this};

  // At the start of play: looks for credits of the offerwall again, and nobody travels.
  static void ResetForceOfferwall() { FORCE_OFFERWALL = true; }
  void ClearOfferwallChecked() { offerwallChecked = false; }
  static void SetAutoTravelType(int type) { AUTO_TRAVEL_TYPE = type; }
  static void ResetAutoTravelType() { AUTO_TRAVEL_TYPE = -1; }
  static inline bool FORCE_OFFERWALL = false;
  static inline int AUTO_TRAVEL_TYPE = -1;  // of the object to which the hero walks in the next place

  const InstanceRef* instanceRef = nullptr;
  std::shared_ptr<InstanceExtension> extension;  // none without a server
  std::optional<GuildHallData> data;
  int playerID = -1;  // whose armory it is; -1 for the own hero
  std::vector<engine::Ref<InstancePlayer>> players;
  std::optional<PastEventData> previousPvPEventData, previousFishingEventData;
  engine::Ref<InstanceObject> obj;  // used last
  engine::Ref<InstanceInterface> instanceInterface;
  engine::Ref<InstanceGuildHallInterface> instanceGuildHallInterface;
  engine::Ref<InstanceFishingInterface> instanceFishingInterface;
  bool offerwallChecked = false;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::vector<engine::Object*> GetAssets() const;  // the ground, and every picture on it

 protected:
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDestroyed() override;
  void ExecuteObject(InstanceObject& object) override;
  void DoPlayerMovement(const Tile& tile, float speedMult) override;

 private:
  void ChooseShownHero();
  void SetTiles();
  void LoadAssets();
  void Init();
  void Follow(InstancePlayer& hero);
  void BuildNextFigure();

  void CreateObjects();
  void createObjectRef(const InstanceObjectRef& ref, engine::Object* picture = nullptr);
  void UpdateItemObjects(bool add);
  void ReloadStatues(int type);

  bool initialized = false;

  COMPONENT(Instance, InstanceInput)
};

}  // namespace stelmaran
