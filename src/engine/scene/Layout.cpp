/*
 * Turns XML text into template trees of objects, keeps them by path and copies them out. Open
 * calls Find, which returns a kept template or loads the text and has a Reader parse it. The
 * Reader builds the tree from the top down and puts off references and handlers until Resolve can
 * bind them in the complete tree. Elements that build on another layout lead back into Find, where
 * Underway stops circles. A theme must be read before the layouts that need it, as its looks and
 * values are copied in during parsing.
 */
#include "engine/scene/Layout.h"

#include <pugixml.hpp>

#include "engine/scene/Scene.h"

namespace engine {

std::function<std::optional<std::string>(std::string_view)> Layout::load;

namespace {

// Find hands out plain pointers to these objects; they stay valid while the map grows and end when
// Forget erases the entry.
std::unordered_map<std::string, std::unique_ptr<Object>> layouts;     // parsed, by path
std::unordered_map<std::string, std::unique_ptr<Object>> themeLooks;  // of the theme, by name
std::unordered_map<std::string, std::string> values;                  // of the theme, by name

// Places by name: which part of the parent's box an object hangs on.
struct Anchor {
  std::string_view name;
  Vector2 min, max;
};
// Fractions of the parent's box, with y upwards. Equal min and max make a point; where they
// differ, the box stretches along that axis, as "fill-left" does from (0, 0) to (0, 1).
constexpr Anchor anchors[] = {
    {"center", {.5f, .5f}, {.5f, .5f}}, {"left", {0, .5f}, {0, .5f}},    {"right", {1, .5f}, {1, .5f}},
    {"top", {.5f, 1}, {.5f, 1}},        {"bottom", {.5f, 0}, {.5f, 0}},  {"top-left", {0, 1}, {0, 1}},
    {"top-right", {1, 1}, {1, 1}},      {"bottom-left", {0, 0}, {0, 0}}, {"bottom-right", {1, 0}, {1, 0}},
    {"fill", {0, 0}, {1, 1}},           {"fill-left", {0, 0}, {0, 1}},   {"fill-right", {1, 0}, {1, 1}},
    {"fill-top", {0, 1}, {1, 1}},       {"fill-bottom", {0, 0}, {1, 0}}, {"fill-x", {0, .5f}, {1, .5f}},
    {"fill-y", {.5f, 0}, {.5f, 1}}};

// The Reader handles these itself and Fill gives the rest to component fields, so an attribute can
// set a field named "size", say, only in a component element.
constexpr std::string_view ownAttributes =
    "name tag active layer at size anchor pivot margin scale turn depth use base role slot class";

class Reader {
 public:
  // The text must outlive the Reader, because Fail counts its line breaks.
  Reader(std::string_view file, std::string_view text) : file(file), text(text) {
    auto result = document.load_buffer(text.data(), text.size());
    if (!result) Fail(result.offset, result.description());
  }

  std::unique_ptr<Object> ReadRoot() {
    auto root = document.document_element();
    auto object = Make(root);
    auto slash = file.rfind('/');
    std::string_view name = std::string_view(file).substr(slash == file.npos ? 0 : slash + 1);
    object->name = name;
    // Attached before Fill, so that the root's attributes can reach its fields. For
    // "windows/Mount" the class looked for is "Mount"; having none is no error.
    if (auto* type = ComponentClass::Find(name); type && type->make) namesake = &Attach(*object, *type, root);
    Fill(*object, root);
    Resolve();
    return object;
  }

  void ReadTheme() {
    for (auto node : document.document_element().children()) {
      std::string name = node.attribute("name").value();
      if (std::string_view(node.name()) == "value") {
        values[name] = node.attribute("is").value();
      } else {
        auto object = Make(node);
        Fill(*object, node);
        Resolve();
        // A base layout brings its file's name along; without it, copies of the look are named
        // only by their own element.
        object->name = "";
        // Stored at once, so that later looks can build on it. The name must be what Make asks
        // for: "button.small" for a button element with role "small".
        themeLooks[name] = std::move(object);
      }
    }
  }

 private:
  struct Pending {  // a reference or handler that waits for the whole tree
    Component* component;
    const Field* field;
    std::string wanted;
    pugi::xml_node node;
  };

  // The object that an element begins with, before its attributes and children.
  std::unique_ptr<Object> Make(pugi::xml_node node) {
    std::string_view tag = node.name();
    std::unique_ptr<Object> object;
    if (auto path = node.attribute("use") ? node.attribute("use") : node.attribute("base")) {
      const Object* other = Layout::Find(path.value());
      if (!other) Fail(node, fmt::format("no layout '{}'", path.value()));
      object = other->CopyTemplate();
    } else if (tag == "object" || tag == "node") {
      object = Object::NewTemplate();
      // With a box, "at" sets the anchored position; a node has no box until an anchor, pivot or
      // size gives it one.
      if (tag == "object") object->SetBox({});
    } else {
      std::string role = node.attribute("role").value();
      auto look = themeLooks.find(role.empty() ? std::string(tag) : fmt::format("{}.{}", tag, role));
      if (look == themeLooks.end()) Fail(node, fmt::format("the theme has no <{}> {}", tag, role));
      object = look->second->CopyTemplate();
    }
    return object;
  }

  void Fill(Object& object, pugi::xml_node node) {
    // The class comes first because attributes read below may be meant for its fields.
    if (auto type = node.attribute("class")) Attach(object, ClassOf(type.value(), node), node);
    Place(object, node);
    for (auto attribute : node.attributes())
      if (FindInList(ownAttributes, attribute.name()) < 0) SetField(object, attribute, node);
    // Chosen before children are added, so that a child marked as slot doesn't catch its own
    // siblings.
    Object& slot = SlotOf(object);
    for (auto child : node.children()) {
      if (child.type() != pugi::node_element) continue;
      std::string_view tag = child.name();
      if (tag == "component") {
        Component& component = Attach(object, ClassOf(child.attribute("class").value(), child), child);
        for (auto attribute : child.attributes())
          if (std::string_view(attribute.name()) != "class" && !SetField(component, attribute, child))
            Fail(child, fmt::format("{} has no '{}'", component.type().name, attribute.name()));
        ReadElement(component, child);
      } else {
        AddChild(object, slot, child);
      }
    }
  }

  void ReadElement(Component& component, pugi::xml_node node) {
    try {
      component.ReadElement(node);
    } catch (const std::runtime_error& error) {
      Fail(node, error.what());
    }
  }

  void AddChild(Object& parent, Object& slot, pugi::xml_node node) {
    std::string_view name = node.attribute("name").value();
    // Searched from the parent, not the slot, so that parts outside the slot can be changed too.
    // An object found here is filled in place; its element's use, base and role then have no
    // effect.
    Object* object = name.empty() ? nullptr : parent.FindBelow(name);  // a base or look has it already
    if (!object) object = slot.Adopt(Make(node));
    if (!name.empty()) object->name = name;
    Fill(*object, node);
  }

  // Where a look takes the children that a layout adds.
  static Object& SlotOf(Object& object) {
    Object* slot = object.FindBelowWithTag("slot");
    return slot ? *slot : object;
  }

  const ComponentClass& ClassOf(std::string_view name, pugi::xml_node node) {
    auto* type = ComponentClass::Find(name);
    // An abstract class has no make and is refused like an unknown one.
    if (!type || !type->make) Fail(node, fmt::format("no component class '{}'", name));
    return *type;
  }

  Component& Attach(Object& object, const ComponentClass& type, pugi::xml_node node) {
    if (namesake && namesake->object() == &object && &namesake->type() == &type) return *namesake;
    Component* component = object.Add(type);
    // References wait under their field's name until an attribute names another object. Single
    // ones wait even when optional, lists only when required, and handlers not before SetField
    // meets their attribute.
    for (auto& field : component->type().fields)
      if (field.type->kind == FieldType::Kind::Reference || field.required)
        pending.push_back({component, &field, std::string(field.name), node});
    return *component;
  }

  template <class T>
  T Read(pugi::xml_node node, pugi::xml_attribute attribute) {
    T value{};
    if (!ReadValue(Resolved(attribute, node), value))
      Fail(node, fmt::format("{}=\"{}\" makes no sense", attribute.name(), attribute.value()));
    return value;
  }

  void Place(Object& object, pugi::xml_node node) {
    if (auto a = node.attribute("tag")) object.tag = a.value();
    if (auto a = node.attribute("slot"); a && Read<bool>(node, a)) object.tag = "slot";
    if (auto a = node.attribute("active")) object.SetActive(Read<bool>(node, a));
    if (auto a = node.attribute("layer")) object.SetRenderLayer(Read<int>(node, a));
    if (auto a = node.attribute("scale")) object.SetLocalScale({Read<Vector2>(node, a), 1});
    if (auto a = node.attribute("turn")) object.SetLocalRotation({0, 0, Read<float>(node, a)});
    Box box = object.box();
    // ReadBox must stand first: it changes box, and || would skip it for an object that already
    // has one.
    bool boxed = ReadBox(box, node) || object.hasBox();
    if (auto a = node.attribute("at")) {
      if (boxed)
        box.anchoredPosition = Read<Vector2>(node, a);
      else
        object.SetLocalPosition({Read<Vector2>(node, a), object.localPosition().z});
    }
    if (boxed) object.SetBox(box);
    // Comes last, so that x and y are those left by the steps above and only z changes.
    if (auto a = node.attribute("depth")) {
      Vector3 at = object.localPosition();
      object.SetLocalPosition({at.x, at.y, Read<float>(node, a)});
    }
  }

  // Whether the element gives its object one.
  bool ReadBox(Box& box, pugi::xml_node node) {
    auto anchor = node.attribute("anchor"), pivot = node.attribute("pivot"), size = node.attribute("size");
    if (anchor) {
      auto place = std::ranges::find(anchors, std::string_view(anchor.value()), &Anchor::name);
      if (place == std::end(anchors)) Fail(node, fmt::format("no anchor '{}'", anchor.value()));
      // Position and size are kept. Without a pivot attribute the pivot moves to the middle of the
      // anchors: (0, .5) for "left", (.5, .5) for "fill".
      box = {place->min, place->max, box.pivot, box.anchoredPosition, box.sizeDelta};
      // What hangs on an edge grows away from it.
      if (!pivot) box.pivot = (place->min + place->max) / 2;
      // On a stretched axis sizeDelta adds to the span between the anchors, so an inherited size
      // would make the box overhang.
      if (place->min != place->max && !size) box.sizeDelta = {};
    }
    if (pivot) box.pivot = Read<Vector2>(node, pivot);
    if (size) box.sizeDelta = Read<Vector2>(node, size);
    // Comes after anchor, pivot and size because KeepOff works with their final values and
    // overrides the size on stretched axes.
    if (auto margin = node.attribute("margin")) {
      float one;
      KeepOff(box, ReadValue(margin.value(), one) ? Rect{one, one, one, one} : Read<Rect>(node, margin));
    }
    // A margin alone gives no box; on an object without one it has no effect.
    return anchor || pivot || size;
  }

  // The edges that the box fills. The margins are left, bottom, right and top.
  static void KeepOff(Box& box, const Rect& margins) {
    auto [left, bottom, right, top] = margins;
    // Where the anchors meet, margins change nothing on that axis. Otherwise, margins of 10 and 30
    // with pivot .5 give a sizeDelta of -40 and a position of 5 - 15 = -10: in a parent 200 wide,
    // the box runs from 10 to 170.
    if (box.anchorMin.x != box.anchorMax.x) {
      box.sizeDelta.x = -left - right;
      box.anchoredPosition.x = left * (1 - box.pivot.x) - right * box.pivot.x;
    }
    if (box.anchorMin.y != box.anchorMax.y) {
      box.sizeDelta.y = -bottom - top;
      box.anchoredPosition.y = bottom * (1 - box.pivot.y) - top * box.pivot.y;
    }
  }

  // The object's own components first, then those further down.
  void SetField(Object& object, pugi::xml_attribute attribute, pugi::xml_node node) {
    for (Component* component : object.GetAllBelow<Component>(true))
      if (SetField(*component, attribute, node)) return;
    Fail(node, fmt::format("no component has an attribute '{}'", attribute.name()));
  }

  bool SetField(Component& component, pugi::xml_attribute attribute, pugi::xml_node node) {
    auto* field = component.type().FindField(attribute.name());
    if (!field) return false;
    std::string value = Resolved(attribute, node);
    if (field->type->kind != FieldType::Kind::Value) {
      // A reference of a component attached here may already wait under its field's name, so that
      // entry is changed: two would bind the field twice. Handlers and components copied from a
      // base or look get a new entry.
      auto waiting = std::find_if(pending.begin(), pending.end(),
                                  [&](auto& p) { return p.component == &component && p.field == field; });
      if (waiting == pending.end())
        waiting = pending.insert(pending.end(), Pending{&component, field, {}, node});
      waiting->wanted = value;
      waiting->node = node;
    } else if (!field->type->read || !field->type->read(field->at(component), value)) {
      Fail(node, fmt::format("{}=\"{}\" makes no sense", attribute.name(), value));
    }
    return true;
  }

  std::string Resolved(pugi::xml_attribute attribute, pugi::xml_node node) {
    std::string value = attribute.value();
    if (!value.starts_with('$')) return value;
    // "$accent" becomes the theme's value named "accent"; the text found is not looked up again.
    auto found = values.find(value.substr(1));
    if (found == values.end()) Fail(node, fmt::format("the theme has no value '{}'", value));
    return found->second;
  }

  void Resolve() {
    // Taking the list out leaves pending empty for the next look of a theme.
    for (auto& p : std::exchange(pending, {})) {
      if (p.field->type->kind == FieldType::Kind::Handler) {
        auto& handler = *static_cast<Handler*>(p.field->at(*p.component));
        handler = FindHandler(p.component->object(), p.wanted);
        if (!handler) Fail(p.node, fmt::format("no component around it has an operation '{}'", p.wanted));
        continue;
      }
      // An optional field may stay unbound only under its own name: "closeBtn?" may find nothing,
      // but closeBtn="exit" demands an object "exit".
      bool bound = false, mayLack = !p.field->required && p.wanted == p.field->name;
      for (std::string_view names = p.wanted; !names.empty();) {  // a list of references names several
        auto end = std::min(names.find(' '), names.size());
        Object* target = FindTarget(p.component->object(), names.substr(0, end));
        if (mayLack && IsAnothers(target, p)) break;
        bound = target && p.field->type->bind(p.field->at(*p.component), target);
        if (!bound) break;
        names.remove_prefix(std::min(end + 1, names.size()));
      }
      if (!bound && !mayLack)
        Fail(p.node, fmt::format("{} needs an object '{}'", p.component->type().name, p.wanted));
    }
  }

  // A list without a bar must not take its neighbour's: a part belongs to the nearest of that kind around it.
  static bool IsAnothers(Object* part, const Pending& p) {
    // Goes from the part up to the component's object, without checking that object itself. Name,
    // type and offset together tell that a component in between has the same member.
    for (Object* object = part; object && object != p.component->object(); object = object->parent())
      for (Component* other : object->components())
        if (auto* field = other->type().FindField(p.field->name))
          if (field->type == p.field->type && field->offset == p.field->offset) return true;
    return false;
  }

  static Handler FindHandler(Object* from, std::string_view operation) {
    // The nearest object wins, beginning with the component's own, so a button can name an
    // operation of the window around it.
    for (Object* object = from; object; object = object->parent())
      for (Component* component : object->components())
        if (auto* found = component->type().FindOperation(operation)) return {component, found};
    return {};
  }

  // Below the component's object first, then below each of its parents; "." is the object itself.
  static Object* FindTarget(Object* from, std::string_view name) {
    if (name == ".") return from;
    // Widening one parent at a time makes a "label" in the same row win over one elsewhere in the
    // window.
    for (Object* object = from; object; object = object->parent()) {
      if (object->name == name) return object;
      Object* found = name.find('/') == name.npos ? object->FindBelow(name) : object->child(name);
      if (found) return found;
    }
    return nullptr;
  }

  [[noreturn]] void Fail(pugi::xml_node node, std::string_view what) { Fail(node.offset_debug(), what); }
  [[noreturn]] void Fail(ptrdiff_t offset, std::string_view what) {
    auto line =
        1 + std::count(text.begin(), text.begin() + std::clamp<ptrdiff_t>(offset, 0, text.size()), '\n');
    throw LayoutError(fmt::format("{}.xml:{}: {}", file, line, what));
  }

  std::string file;
  std::string_view text;
  pugi::xml_document document;
  std::vector<Pending> pending;
  Component* namesake = nullptr;  // the root's, after the file's name; naming it again adds no second one
};

// The layouts that are being read, each for the one before it.
class Underway {
 public:
  explicit Underway(std::string_view path) {
    // A template is kept only once finished, so a circle comes back here: "a" using "b" using "a"
    // throws at the second "a". Throwing before the push leaves nothing to pop.
    if (std::ranges::count(paths, path)) throw LayoutError(fmt::format("the layout '{}' uses itself", path));
    paths.emplace_back(path);
  }
  Underway(const Underway&) = delete;
  ~Underway() { paths.pop_back(); }

 private:
  static inline std::vector<std::string> paths;
};

}  // namespace

const Object* Layout::Find(std::string_view path) {
  auto known = layouts.find(std::string(path));
  if (known != layouts.end()) return known->second.get();
  auto text = load ? load(path) : std::nullopt;
  if (!text) return nullptr;
  Underway reading(path);
  // The right side is evaluated first, so a layout that fails to parse leaves no empty entry
  // behind.
  return (layouts[std::string(path)] = Parse(*text, path)).get();
}

Object* Layout::Open(std::string_view path, Object* parent) {
  try {
    if (const Object* layout = Find(path)) return layout->Copy(parent);
    Log::Error(fmt::format("no layout '{}'", path));
  } catch (const LayoutError& error) {
    Log::Error(error.what());
  }
  return nullptr;
}

std::unique_ptr<Object> Layout::Parse(std::string_view xml, std::string_view name) {
  // The result is not kept. The name serves for the root, its namesake class and error messages.
  return Reader(name, xml).ReadRoot();
}

void Layout::UseTheme(std::string_view path) {
  auto text = load ? load(path) : std::nullopt;
  if (!text) throw LayoutError(fmt::format("no theme '{}'", path));
  // Adds to the present theme and replaces equal names. Layouts already kept hold copies of the
  // old looks until they are forgotten.
  Reader(path, *text).ReadTheme();
}

void Layout::Forget(std::string_view folder) {
  // Compares only the start of the path, so layouts in subfolders go too; the theme stays.
  std::erase_if(layouts, [folder](auto& layout) { return layout.first.starts_with(folder); });
}
void Layout::Forget() {
  layouts.clear();
  themeLooks.clear();
  values.clear();
}

}  // namespace engine
