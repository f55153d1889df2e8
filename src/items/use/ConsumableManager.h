#pragma once
#include "engine/core/Event.h"
#include "items/model/ItemData.h"
#include "net/CustomServerEvent.h"

namespace stelmaran {

class ConsumableRef;

// Uses consumables: asks the player, tells the server, and gives the hero what comes of it. A set-up comes
// first, then one of the ways to use it. Several uses may wait for their replies at once.
class ConsumableManager : public engine::Mortal {
 public:
  using Callback = std::function<void()>;
  static ConsumableManager& instance();

  void SetupConsumable(const ConsumableRef* consumable, int qty, bool force = false);  // forced: unasked
  void SetupConsumable(const ItemData& stack);

  void ProcessUse();  // as the player's click does
  void DoUseConsumableSelectQty();
  void DoUseConsumableConfirm(std::optional<std::string> text = {}, int qty = -1);  // below 0: all of it
  // 0: all of it. The callback comes after the reply, also after a refusal; after loot, when that is closed.
  void DoUseConsumable(int qty = 0, Callback callback = {});
  // What the hero has just paid for, and then its companion. If the server refuses its use, it is shown, so
  // that he doesn't buy it again.
  void UseBought(const ConsumableRef& bought, Callback callback = {},
                 const ConsumableRef* companion = nullptr);

  engine::Event<> OnAdgorUpdate;  // a VIP item has been used

 private:
  void Send(const ItemData& stack, int qty, Callback callback, Callback refused = {});
  void OnUseConsumable(const ServerObject& reply, Callback callback, const Callback& refused);
  void Apply(const ConsumableRef& used, const ServerObject& reply, Callback& callback);

  ItemData itemData{nullptr, 0};
  bool forceConsume = false;
};

}  // namespace stelmaran
