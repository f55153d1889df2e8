#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/DrawList.h"

namespace engine {

class Camera;
class SpriteMask;

// All that could be seen, from back to front: by sorting layer, order and place in the tree, where groups and
// canvases stay together. The same for every camera.
class DrawOrder {
 public:
  void Collect();  // anew, from all scenes
  void Draw(const Camera& camera, DrawList& list) const;

  // For visuals. Of two things at one sorting layer and order, the later one in the tree is in front.
  uint64_t Place(SortingLayer layer, int order);
  void Add(Drawable& drawable, uint64_t place, const Surroundings& around);
  // Right behind the rearmost of those that joined since there were so many; alone, at the default place.
  void AddBehind(Drawable& drawable, const Surroundings& around, size_t below);
  void AddMask(SpriteMask& mask, const Surroundings& around);
  int BeginGroup(uint64_t place, const Surroundings& around);  // ends with its object
  int AddShape(Object* object, const Surroundings& around);    // whatever the object itself draws

 private:
  struct Item {
    Drawable* drawable;
    uint64_t place;
    Surroundings around;
  };
  // An item, or a finished group: a part of `finished`.
  struct Entry {
    uint64_t place;
    uint32_t tree;
    int first, last = -1;
    friend bool operator<(const Entry& a, const Entry& b) {
      return a.place != b.place ? a.place < b.place : a.tree < b.tree;
    }
  };
  struct Group {
    uint64_t place;
    int outer;
  };
  struct Mask {
    SpriteMask* mask;
    int group;
    uint64_t back, front;
  };
  struct Shape {
    std::vector<Drawable*> drawables;
    int outer;
    Rect clipAround;  // holds for what it cuts a hole through, instead of its own box
  };

  void Visit(Object& object, Surroundings around);
  void FinishGroup(size_t begin, uint64_t place);
  void Flatten(const Entry& entry);
  // What it draws must pass these; none when it can't be seen anywhere.
  std::optional<std::vector<DrawList::MaskTest>> TestsOf(const Item& item, DrawList& list) const;
  static bool IsCutOut(const Item& item);
  bool Masks(const Mask& mask, const Item& item) const;

  std::vector<Visual*> visuals;  // of the objects that are being visited
  uint32_t tree = 0;
  std::vector<Item> items;
  std::vector<Entry> open, finished;  // of the groups that are being visited, the innermost last
  std::vector<Group> groups;
  std::vector<Mask> masks;
  std::vector<Shape> shapes;
  std::vector<int> sorted;  // items, from back to front
};

}  // namespace engine
