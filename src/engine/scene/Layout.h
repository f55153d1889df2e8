#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/scene/Object.h"

namespace engine {

// Says where: "ui/mount/MountWindow.xml:12: no component has an attribute 'colour'".
struct LayoutError : std::runtime_error {
  using runtime_error::runtime_error;
};

// Object trees read from short XML files, parsed once and copied for each use.
//
//   <window size="300 190">                                  resources/ui/mount/MountWindow.xml
//     <text name="topperTxt" role="title" at="0 75"/>
//     <button name="equipBtn" at="0 -60" do="OnEquipBtn"/>
//   </window>
//
// An element is a look of the theme (<text role="title"> is the look "text.title", else "text"), or a plain
// <object> with a box, or a <node> without one. Its attributes are the object's own (below) or fields of its
// components, on itself first, then further down: `text` on a button reaches the label inside. Children go
// where the look has its `slot`. The file's own name is the class of its root, if there is such a class.
//
//   name tag active layer    at size anchor pivot margin    scale turn depth    use base role slot class
//   <component class="HoverImages" scale="1.1"/>            another component of the object around it
//
// `anchor` names a place or an edge to fill: "center left top-right fill fill-top fill-left ...". `margin` is
// the distance to the filled edges: one number, or left bottom right top. `use` puts the tree of another
// layout here; `base` begins with one and changes it: named children that it has are changed, others added.
// "$gold" is a value of the theme.
//
// A component's reference takes the object of its name in the layout, or the one that an attribute names. A
// handler belongs to the nearest enclosing component that has an operation of that name. Both fail when the
// layout loads, unless the reference is optional: that stays empty rather than take a neighbour's part.
class Layout {
 public:
  // The parsed tree, to be copied; none when there is no such file. Throws LayoutError.
  static const Object* Find(std::string_view path);
  // A living copy; none, and a log entry that says where, when the layout is missing or wrong.
  static Object* Open(std::string_view path, Object* parent = nullptr);
  // From text, for tests and small helpers.
  static std::unique_ptr<Object> Parse(std::string_view xml, std::string_view name = "text");

  // All looks and values that layouts may use; read before the first layout.
  static void UseTheme(std::string_view path);
  static void Forget(std::string_view folder);  // the parsed layouts there; the next to ask reads them anew
  static void Forget();                         // all of them, and the theme

  // How files are found: the packed resources, unless a test says otherwise.
  static std::function<std::optional<std::string>(std::string_view path)> load;
};

}  // namespace engine
