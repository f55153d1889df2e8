#pragma once
#include "ui/framework/widgets/forms/CheckBoxTile.h"

namespace stelmaran {

// The settings that the server keeps with the hero. Their rows change nothing until they are saved.
class ServerFlags {
 public:
  enum Flag {
    HELM,
    MOUNT,
    BODY,
    ACCESSORY,
    FRIEND_REQUESTS,
    DUEL_REQUESTS,
    CHAT,
    AUTO_PILOT,
    NAMEPLATE,
    COUNT
  };

  void Show(Flag flag, CheckBoxTile& row);  // as the hero has it
  bool CheckChanges() const;
  // When any differs, all that have a row go to the hero; the caller then sends his configuration.
  bool SaveChanges();

 private:
  struct Row {
    engine::Ref<CheckBoxTile> box;
    bool saved = false;
  };
  std::array<Row, COUNT> rows;
};

}  // namespace stelmaran
