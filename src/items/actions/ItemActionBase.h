#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "items/model/ItemActionType.h"

namespace stelmaran {

class BaseModelData;
class ItemIcon;
class ItemRef;

// What the button of an item does, and what it says. An action keeps itself alive while it runs, and until
// the player or the server has answered it: its icon may be filled anew or go meanwhile.
class ItemActionBase : public ItemActionType, public std::enable_shared_from_this<ItemActionBase> {
 public:
  using Model = std::shared_ptr<BaseModelData>;
  using Callback = std::function<void(const Model&)>;

  ItemActionBase(Model itemData, int type);
  void Execute();

  int getType() const { return type; }
  int tooltipType() const { return forceType == -1 ? type : forceType; }  // the one that it says it is
  void SetTooltipType(int shown) { forceType = shown; }
  std::string getTypeName() const;
  std::optional<std::string> getTypeDesc() const;  // none when it does nothing
  const ItemRef* itemRef() const;
  int itemType() const { return shownType; }  // as which its icon shows it
  void RunCallback(const Model& model) const {
    if (onPostExecuteCallback) onPostExecuteCallback(model);
  }

  const Model itemData;
  const int shownType;
  int type;
  std::optional<std::string> altName;  // in place of the type's label
  bool forceConsume = false;           // a use asks nothing
  engine::Ref<ItemIcon> objParameter;  // the icon that equips, or the tile that a rune is for
  Callback onPostExecuteCallback;      // of the icon's owner; it may come after the icon has gone

 private:
  int forceType = -1;
};

struct ItemActionFactory {
  // What only some actions need: a name in place of the type's, the icon that is used, and a use without a
  // question.
  struct Details {
    std::optional<std::string> altName = {};
    ItemIcon* itemIcon = nullptr;
    bool forceConsume = false;
  };
  // None only for the default action of nothing. A type without an action gives that of TYPE_NONE.
  static std::shared_ptr<ItemActionBase> Create(ItemActionBase::Model itemData,
                                                int type = ItemActionBase::TYPE_DEFAULT);
  static std::shared_ptr<ItemActionBase> Create(ItemActionBase::Model itemData, int type, Details details);
};

}  // namespace stelmaran
