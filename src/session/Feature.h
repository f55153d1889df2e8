#pragma once
#include "data/records/VariableBookData.h"

namespace engine {
class Object;
}

namespace stelmaran {

class Project;
class WindowGenerator;

// A feature of the game: one row tells all who lead to it what it needs and how it opens.
struct Feature {
  struct Visit {
    Project& project;
    WindowGenerator& windows;
    engine::Object* parent = nullptr;  // with one the window opens as its child
    int detail = -1;
  };

  int event = -1;        // EventRef::EVENT_TYPE_…, the mode whose timed events it shows
  int requirement = -1;  // GameRequirement::TYPE_…; below 0 it is open to all

  // Who leads to it.
  std::string_view tile, label;  // a tile's class, and the link of what that says; modes may share a tile
  int door = -1;                 // InstanceObjectRef::Type, a thing in a place
  int news = -1;                 // NewsRef::TYPE_…
  int battle = -1;               // BattleRecord::TYPE_…, after which it shows again, or
  int dungeon = -1;              // DungeonRef::TYPE_…

  RawText VariableBookData::Variables::* story = nullptr;  // the link of the dialog that comes the first time
  std::string_view window;                                 // of this class there is one; none: of any number
  bool forGuilds = false;
  void (*open)(const Visit& visit) = nullptr;  // none where the tile's class decides

  // The row with that tile, door and so on; none without.
  template <class Key>
  static const Feature* Find(Key Feature::* column, const std::type_identity_t<Key>& key) {
    if (key == Feature().*column) return nullptr;
    for (const Feature& feature : All())
      if (feature.*column == key) return &feature;
    return nullptr;
  }
  static std::span<const Feature> All();
};

}  // namespace stelmaran
