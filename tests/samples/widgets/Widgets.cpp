// The screen behind `./play --open Widgets`: what windows are made of, a page for each tab.
#include "engine/ui/Toggle.h"

using namespace engine;

namespace {

class Widgets : public Component {
  std::vector<Ref<Object>> pages;

  void OnTab() {
    for (auto& page : pages) page->SetActive(object()->child(page->name + "Tab")->Get<Toggle>()->isOn());
  }
  COMPONENT(Widgets, Component, pages, OnTab)
};

}  // namespace
