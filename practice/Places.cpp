/*
 * Turns each drawn instance of the book into the attributes the game reads, within the same XML
 * document. The ground is read first and gives the blocked cells and the mask; then objects add
 * their own blocked cells, and the spawns take what is still free. Last, a search from the spawns
 * makes sure that no free cell is cut off. The first error ends the work for the whole book.
 */
#include "practice/Places.h"

#include <algorithm>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace practice {

namespace {

constexpr int size = 48;     // of a small tile: half a letter
constexpr int headroom = 2;  // rows at the top on which nobody walks, or his head would leave the picture

using Cell = std::pair<int, int>;  // column and row

// Good for one Expand, which removes the drawn parts from the node as it goes.
class Place {
 public:
  explicit Place(pugi::xml_node node) : node(node) {
    std::istringstream in(node.child("ground").text().get());
    for (std::string row; in >> row;) ground.push_back(row);
    if (ground.empty()) throw std::runtime_error("it has no ground");
    // Each letter covers two by two cells, so 20 letters make 40 columns. The first row sets the
    // width; a shorter row below makes at() throw in Expand.
    columns = 2 * int(ground[0].size());
    rows = 2 * int(ground.size());
  }

  void Expand() {
    // These views point into the node's own text, so the attributes may only be removed once the
    // loop is done.
    std::string_view walls = node.attribute("walls").value(), stone = node.attribute("stone").value();
    for (int column = 0; column < columns; ++column)
      for (int row = 0; row < rows; ++row) {
        char letter = ground[size_t(row / 2)].at(size_t(column / 2));
        if (row < headroom || walls.find(letter) != walls.npos) blocked.insert({column, row});
        // The text grows column by column, so a cell's place in it equals its Id. Swapping the two
        // loops would break that.
        footsteps += stone.find(letter) == stone.npos ? '0' : '1';
      }
    // Taken before the objects are placed, since blocked holds nothing but the ground until then.
    for (auto [column, row] : blocked) mask.insert(Id({column, row}));
    for (auto object : node.child("objects").children("object")) PlaceObject(object);
    Set(node, "size", size), Set(node, "width", columns * size), Set(node, "height", rows * size);
    // Spawns needs the cells blocked by objects and the spawn node, so it stands after the one and
    // before the removal of the other. It also fills the list that FindPockets starts from.
    Set(node, "walkable", Mask()), Set(node, "footsteps", footsteps), Set(node, "spawns", Spawns());
    for (auto drawn : {"walls", "stone"}) node.remove_attribute(drawn);
    node.remove_child("ground");
    node.remove_child("spawn");
    FindPockets();
  }

 private:
  bool IsFree(Cell cell) const {
    return cell.first >= 0 && cell.second >= 0 && cell.first < columns && cell.second < rows &&
           !blocked.contains(cell);
  }
  // Counts down each column in turn: with 20 rows, column 3 and row 5 give 65.
  int Id(Cell cell) const { return cell.first * rows + cell.second; }
  static void Set(pugi::xml_node node, const char* name, auto value) {
    auto attribute = node.attribute(name);
    (attribute ? attribute : node.append_attribute(name)).set_value(value);
  }
  static void Set(pugi::xml_node node, const char* name, const std::string& value) {
    Set(node, name, value.c_str());
  }

  // Two numbers in letters, as small tiles.
  static Cell Read(pugi::xml_attribute attribute, float x, float y) {
    // Reading from an empty text leaves x and y as they came in, so a missing attribute means the
    // defaults.
    std::istringstream(attribute.value()) >> x >> y;
    return {int(2 * x), int(2 * y)};
  }
  // Reaches upwards from the lower row of the letter at the corner. For at "3 4" and blocks "1
  // 0.5", the corner is 6, 8 and the extent 2, 1, which gives columns 6 and 7 in row 9. An extent
  // of 0 gives an empty area.
  std::vector<Cell> Area(pugi::xml_node node, Cell corner, Cell extent) const {
    std::vector<Cell> area;
    for (int column = corner.first; column < corner.first + extent.first; ++column)
      for (int row = corner.second + 2 - extent.second; row < corner.second + 2; ++row) {
        if (column < 0 || row < 0 || column >= columns || row >= rows)
          throw std::runtime_error(std::string(node.attribute("at").value()) + " is outside");
        area.push_back({column, row});
      }
    return area;
  }
  std::string Ids(const std::vector<Cell>& cells) const {
    std::string text;
    for (Cell cell : cells) text += (text.empty() ? "" : ",") + std::to_string(Id(cell));
    return text;
  }

  void PlaceObject(pugi::xml_node object) {
    Cell at = Read(object.attribute("at"), 0, 0), extent = Read(object.attribute("blocks"), 1, 0.5f);
    auto area = Area(object, at, extent);
    Set(object, "tile", Id({at.first + extent.first / 2, at.second + 1}));
    // With an even width the middle lies on the edge between two cells. For columns 6 and 7 the
    // tile is in column 7, so the object moves left by half of 48.
    if (extent.first && extent.first % 2 == 0) Set(object, "offset", "-24,0");
    if (!area.empty()) Set(object, "collision", Ids(area));
    // A hidden object still gets its collision, but counts as free for the spawns and the search.
    if (!object.attribute("hidden")) blocked.insert(area.begin(), area.end());
    for (auto action : object.children("action"))
      if (action.attribute("to")) {
        std::vector<Cell> targets;
        std::istringstream in(action.attribute("to").value());
        // Targets lie in the lower row of their letter, like the object's own tile: "3 4" becomes
        // column 6, row 9.
        for (float x, y; in >> x >> y;) targets.push_back({int(2 * x), int(2 * y) + 1});
        Set(action, "values", Ids(targets));
        action.remove_attribute("to");
      }
    // Stays last, because Area names `at` in its error.
    for (auto drawn : {"at", "blocks"}) object.remove_attribute(drawn);
  }

  std::string Mask() const {
    std::string text;
    for (int id = 0; id < columns * rows; ++id) text += mask.contains(id) ? '1' : '0';
    return text;
  }

  std::string Spawns() {
    auto node = this->node.child("spawn");
    // Without a spawn node this falls on the upper left letter, which the headroom blocks, so no
    // spawn is left and FindPockets complains about the first free cell.
    for (Cell cell : Area(node, Read(node.attribute("at"), 0, 0), Read(node.attribute("size"), 1, 1)))
      if (!blocked.contains(cell)) spawns.push_back(cell);
    return Ids(spawns);
  }

  // From where heroes appear, every free tile must be within reach of single keys.
  void FindPockets() const {
    std::set<Cell> seen(spawns.begin(), spawns.end());
    for (std::vector<Cell> edge = spawns; !edge.empty();) {
      auto [x, y] = edge.back();
      edge.pop_back();
      // Diagonal steps are left out, so two cells that touch only at a corner aren't connected. A
      // cell enters the edge once, when it is first seen, which ends the search.
      for (Cell next : {Cell{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}})
        if (IsFree(next) && seen.insert(next).second) edge.push_back(next);
    }
    for (int x = 0; x < columns; ++x)
      for (int y = 0; y < rows; ++y)
        if (IsFree({x, y}) && !seen.contains({x, y}))
          throw std::runtime_error("nobody can reach " + std::to_string(x / 2) + " " + std::to_string(y / 2));
  }

  pugi::xml_node node;
  std::vector<std::string> ground;
  int columns, rows;
  std::set<Cell> blocked;  // by the ground or an object
  std::set<int> mask;      // by the ground alone
  std::string footsteps;
  std::vector<Cell> spawns;
};

}  // namespace

std::string ExpandPlaces(const std::string& book) {
  pugi::xml_document document;
  if (auto result = document.load_buffer(book.data(), book.size()); !result)
    throw std::runtime_error(result.description());
  for (auto node : document.child("data").children("instance")) try {
      Place(node).Expand();
    } catch (const std::exception& error) {
      // Puts the instance's link in front, since the errors from within don't say which place they
      // mean.
      throw std::runtime_error(std::string(node.attribute("link").value()) + ": " + error.what());
    }
  std::ostringstream out;
  document.save(out, "", pugi::format_raw);
  return out.str();
}

}  // namespace practice
