/*
 * Keeps the tables that make components reachable by name, and turns attribute text into values.
 * Registration objects fill a map from class name to getter; Find calls the getter, which builds
 * the class's table on first use, and FindField and FindOperation search that table. The ReadValue
 * overloads answer false for text they can't read, most of the numeric ones by way of the shared
 * number helpers. FindForBinding picks the component that a reference field gets.
 */
#include "engine/scene/ComponentClass.h"

#include <charconv>

#include "engine/scene/Component.h"

namespace engine {

namespace {

using Getter = const ComponentClass& (*)();
// A local static exists from its first use, so it is ready for registrations in whatever order
// translation units run them.
std::unordered_map<std::string_view, Getter>& Registry() {
  static std::unordered_map<std::string_view, Getter> classes;
  return classes;
}

template <class List>
auto FindLast(const List& list, std::string_view name) -> decltype(&list.front()) {
  for (auto item = list.rbegin(); item != list.rend(); ++item)
    if (item->name == name) return &*item;
  return nullptr;
}

std::string_view Trim(std::string_view text) {
  auto first = text.find_first_not_of(" \t\n");
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
}

template <class Number>
bool ReadNumber(std::string_view text, Number& value) {
  text = Trim(text);
  // std::from_chars takes no leading plus.
  if (text.starts_with('+')) text.remove_prefix(1);
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // Left-over text is a failure, though the number before it is already stored: "12px" puts 12 in
  // an int and answers false.
  return error == std::errc() && end == text.data() + text.size();
}

// Up to `count` numbers between blanks; how many there were, or -1.
int ReadNumbers(std::string_view text, float* numbers, int count) {
  int found = 0;
  for (text = Trim(text); !text.empty(); text = Trim(text)) {
    auto end = std::min(text.find(' '), text.size());
    // The count is checked before anything is written, so a surplus number gives -1 and can't run
    // past the array.
    if (found == count || !ReadNumber(text.substr(0, end), numbers[found++])) return -1;
    text.remove_prefix(end);
  }
  return found;
}

}  // namespace

ComponentClass::Registration::Registration(std::string_view name, Getter get) {
  // If a name is registered twice, emplace keeps the first getter.
  Registry().emplace(name, get);
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
  auto found = Registry().find(name);
  return found == Registry().end() ? nullptr : &found->second();
}

// From the back: a derived class's member hides its base's.
const Field* ComponentClass::FindField(std::string_view name) const { return FindLast(fields, name); }
const Operation* ComponentClass::FindOperation(std::string_view name) const {
  return FindLast(operations, name);
}

void ComponentClass::AddField(std::string_view name, const FieldType& type, ptrdiff_t offset) {
  // "closeBtn?" is stored as "closeBtn", with required false.
  bool optional = name.ends_with('?');
  if (optional) name.remove_suffix(1);
  // A list is bound by its layout, unless the table names its parts.
  bool isBound = type.kind == FieldType::Kind::Reference ||
                 (type.kind == FieldType::Kind::References && name.find(' ') != name.npos);
  fields.push_back({name, isBound && !optional, &type, offset});
}
void ComponentClass::AddOperation(std::string_view name, Operation::Method method,
                                  void (*invoke)(Component&, Operation::Method, const Argument&)) {
  operations.push_back({name, method, invoke});
}

void Handler::operator()(const Argument& argument) const {
  if (*this) operation->call(*target, argument);
}

bool ReadValue(std::string_view text, bool& value) {
  value = text == "true";
  return value || text == "false";
}
bool ReadValue(std::string_view text, int& value) { return ReadNumber(text, value); }
bool ReadValue(std::string_view text, float& value) { return ReadNumber(text, value); }
bool ReadValue(std::string_view text, std::string& value) {
  value = text;
  return true;
}
bool ReadValue(std::string_view text, Vector2& value) {
  float n[2];
  int count = ReadNumbers(text, n, 2);
  // "3 4" gives {3, 4}; for "5" the count is 1, so n[0] is used twice and gives {5, 5}.
  if (count > 0) value = {n[0], n[count - 1]};
  return count > 0;
}
bool ReadValue(std::string_view text, Vector3& value) {
  float n[3] = {};
  int count = ReadNumbers(text, n, 3);
  // Two numbers leave z at 0; a single one is refused.
  if (count > 1) value = {n[0], n[1], n[2]};
  return count > 1;
}
bool ReadValue(std::string_view text, Color& value) {
  auto color = Color::Parse(text);
  if (float n[4]; !color && ReadNumbers(text, n, 4) == 4) color = {n[0], n[1], n[2], n[3]};
  if (color) value = *color;
  return color.has_value();
}
bool ReadValue(std::string_view text, Rect& value) {
  float n[4];
  bool good = ReadNumbers(text, n, 4) == 4;
  if (good) value = {n[0], n[1], n[2], n[3]};
  return good;
}

int FindInList(std::string_view names, std::string_view name) {
  // For "center" in "left center right", "left" fails at index 0 and "center" matches at 1.
  for (int index = 0; !names.empty(); ++index) {
    auto end = std::min(names.find(' '), names.size());
    if (names.substr(0, end) == name) return index;
    names.remove_prefix(std::min(end + 1, names.size()));
  }
  return -1;
}

// Depth first: everything under one child is searched before the next child.
Component* detail::FindForBinding(Object* target, bool (*fits)(Component*)) {
  if (!target) return nullptr;
  for (Component* component : target->components())
    if (fits(component)) return component;
  for (Object* child : target->children())
    if (Component* found = FindForBinding(child, fits)) return found;
  return nullptr;
}

}  // namespace engine
