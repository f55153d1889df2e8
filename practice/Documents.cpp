/*
 * Gives access to the game data as parsed XML. Texts loads the files when first asked, operator[]
 * parses a book on its first use, and Item and Variable search in the result. What isn't found
 * comes back as an empty node, from which pugixml gives more empty nodes and default values, so
 * lookups can be chained without checks between them.
 */
#include "practice/Documents.h"

#include "items/model/ItemRef.h"
#include "practice/GameData.h"

using stelmaran::ItemRef;

namespace practice {

namespace {

struct ItemShelf {
  int type;
  const char *book, *path, *element;
};
// An empty path means that the items are direct children of the data element:
// first_element_by_path then returns the node it was called on.
constexpr ItemShelf itemShelves[] = {
    {ItemRef::ITEM_TYPE_EQUIPMENT, "EquipmentBook", "", "equipment"},
    {ItemRef::ITEM_TYPE_MATERIAL, "MaterialBook", "", "material"},
    {ItemRef::ITEM_TYPE_CURRENCY, "CurrencyBook", "", "currency"},
    {ItemRef::ITEM_TYPE_CONSUMABLE, "ConsumableBook", "", "consumable"},
    {ItemRef::ITEM_TYPE_SERVICE, "ServiceBook", "services", "service"},
    {ItemRef::ITEM_TYPE_FAMILIAR, "FamiliarBook", "", "familiar"},
    {ItemRef::ITEM_TYPE_FUSION, "FusionBook", "", "fusion"},
    {ItemRef::ITEM_TYPE_MOUNT, "MountBook", "mounts", "mount"},
    {ItemRef::ITEM_TYPE_RUNE, "RuneBook", "", "rune"},
    {ItemRef::ITEM_TYPE_ENCHANT, "EnchantBook", "enchants", "enchant"},
    {ItemRef::ITEM_TYPE_FISH, "FishBook", "", "fish"},
    {ItemRef::ITEM_TYPE_BAIT, "BaitBook", "", "bait"},
    {ItemRef::ITEM_TYPE_BOBBER, "BobberBook", "", "bobber"},
    {ItemRef::ITEM_TYPE_AUGMENT, "AugmentBook", "augments", "augment"},
};

}  // namespace

const std::map<std::string, std::string>& Documents::Texts() {
  if (texts.empty()) texts = GameData(folder);
  return texts;
}

pugi::xml_node Documents::operator[](const std::string& book) {
  auto [tree, isNew] = trees.try_emplace(book);
  // Texts() runs first, so texts.end() belongs to the filled map. A book without a text stays an
  // empty document and isn't tried again. Nodes handed out earlier stay valid, since std::map
  // doesn't move its entries when others are added.
  if (auto text = Texts().find(book + ".xml"); isNew && text != texts.end())
    tree->second.load_string(text->second.c_str());
  return tree->second.child("data");
}

pugi::xml_node Documents::Item(int id, int type) {
  auto shelf = std::ranges::find(itemShelves, type, &ItemShelf::type);
  if (shelf == std::end(itemShelves)) return {};
  return WithID((*this)[shelf->book].first_element_by_path(shelf->path), shelf->element, id);
}

pugi::xml_node Documents::Variable(const char* name) {
  // Searches the whole tree, depth first, and takes the first element of that name.
  return (*this)["VariableBook"].find_node(
      [&](pugi::xml_node node) { return node.name() == std::string_view(name); });
}

int Documents::OpeningLevel(const char* feature) {
  return Variable("requirements").find_child_by_attribute("type", feature).attribute("levelReq").as_int();
}

Stack Documents::StackOf(pugi::xml_node item) {
  return {item.attribute("id").as_int(), ItemRef::getItemType(item.attribute("type").value()),
          item.attribute("qty").as_int(1)};
}

// Keeps the order of the document, on which the places of a Chest's prizes rely.
Stacks Documents::StacksIn(pugi::xml_node parent, const char* element) {
  Stacks stacks;
  for (auto item : parent.children(element)) stacks.push_back(StackOf(item));
  return stacks;
}

pugi::xml_node WithID(pugi::xml_node parent, int id) {
  // Compared as text, so 7 doesn't find an id written "07".
  return parent.find_child_by_attribute("id", std::to_string(id).c_str());
}

pugi::xml_node WithID(pugi::xml_node parent, const char* element, int id) {
  return parent.find_child_by_attribute(element, "id", std::to_string(id).c_str());
}

pugi::xml_node ChildAt(pugi::xml_node parent, const char* element, int position) {
  for (auto child : parent.children(element))
    if (position-- == 0) return child;
  return {};
}

}  // namespace practice
