#pragma once
#include <memory>
#include <string>

#include "data/KeptText.h"

namespace engine {
struct Sprite;
}

namespace stelmaran {

struct BaseBookItem;

// The base of every converted record: its number, its key, and the texts and pictures that show it. Texts are
// looked up when they are first asked for.
class BaseRef {
 public:
  explicit BaseRef(int id) : id(id) {}
  virtual ~BaseRef() = default;

  virtual void LoadDetails(const BaseBookItem& raw);
  void createStatNameFromXml(const BaseBookItem& raw);

  virtual const std::string& name() const;  // the link itself when there is no text for it
  virtual const std::string& desc() const;
  virtual const std::string& icon() const { return *rawIcon; }
  // Where statistics name the record.
  virtual const std::string& statName() const { return statLabel ? *statLabel : *rawName; }
  std::string box() const;
  virtual std::shared_ptr<const engine::Sprite> GetSpriteIcon() const { return nullptr; }  // many have none

  virtual bool Equals(const BaseRef* other) const;  // by id and link

  int id;
  std::string link;  // in lower case
  KeptText rawName, rawDesc, rawBox, rawIcon, thumbnail, statLabel;
  bool loadLocal = true;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  virtual int CompareTo(const BaseRef* other) const;  // by id, then link; -1 for none

 private:
  mutable KeptText nameText, descText;
};

}  // namespace stelmaran
