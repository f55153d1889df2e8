#pragma once
#include "engine/scene/Object.h"

namespace engine {

// A row or cell on screen, and the controls in it that its list fills. A derived one names them by their
// paths:
//   struct Row : ViewsHolder {
//     Ref<Text> nameText;
//     Ref<Image> icon;
//     MEMBERS(Row, (nameText, "NameTxt"), (icon, "ItemIcon/Views/Icon?"))
//   };
class ViewsHolder : public Mortal {
 public:
  Ref<Object> root;
  int itemIndex = -1;  // none while it is spare or carried, or when its row is gone

  virtual void CollectViews() {}  // once, for what paths can't find

  template <class V>
  static void Members(V&&) {}

 private:
  friend class ListView;
  int knownIndex = -1;  // what its list has heard last
  bool filled = false;  // since it was left last
  bool stale = true;    // to be filled, again or for the first time
};

// Finds the controls of a holder in its new row. "?" after a path: it may be missing.
template <class Holder>
struct ViewsCollector {
  Holder& holder;
  template <class H, class T>
  void operator()(std::string_view path, Ref<T> H::*view) const {
    bool optional = path.ends_with('?');
    if (optional) path.remove_suffix(1);
    if (!detail::Bind(holder.*view, path.empty() ? holder.root.get() : holder.root->child(path)) && !optional)
      Log::Error(fmt::format("the row '{}' has no '{}'", holder.root->name, path));
  }
};

}  // namespace engine
