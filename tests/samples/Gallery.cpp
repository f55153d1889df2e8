// The screen behind `./play --open Gallery`: controls, scripts, a hero of layers, a mask, a long list,
// motion.
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/list/List.h"

using namespace engine;

namespace {

// Fills a screen with controls that act on one another: a button counts its presses, a slider sets
// a bar, tabs change the list, and a figure passes by without end. Gallery's handlers pass a
// folder and kinds to GalleryList, which makes a thousand Wares of them and shows them through
// WareRows.
struct Ware {
  std::string name, detail, icon;
};

struct WareRow : ViewsHolder {
  Ref<Text> nameTxt, detailTxt;
  Ref<Image> icon;
  MEMBERS(WareRow, nameTxt, detailTxt, (icon, "slot/icon"))
};

class GalleryList : public List<Ware, WareRow> {
 public:
  using Kinds = std::vector<std::pair<const char*, const char*>>;  // picture and name
  // Names and prices follow from the index, so the list is the same each time. With the five
  // weapons, i = 7 gives "Old war axe", "No. 8, 299 gold": 7 * 37 % 900 is 259, and 40 is added.
  // The kinds must not be empty, as the index is divided by their number.
  void Fill(std::string_view folder, const Kinds& kinds) {
    constexpr const char* makers[] = {"Old", "Knight's", "Runed", "Mara's", "Moonlit", "Dwarven", "Royal"};
    Rows rows;
    for (int i = 0; i < 1000; ++i) {
      auto [icon, kind] = kinds[i % kinds.size()];
      rows.push_back(std::make_shared<Ware>(Ware{fmt::format("{} {}", makers[i % 7], kind),
                                                 fmt::format("No. {}, {} gold", i + 1, 40 + i * 37 % 900),
                                                 fmt::format("assets/{}/{}", folder, icon)}));
    }
    Start();
    SetItems(std::move(rows));
    // A new tab begins at the top, not where the last one was left.
    ScrollTo(0);
  }

 private:
  // A row may have shown another ware before, so name, detail and icon are all set anew.
  void UpdateViewsHolder(WareRow& row) override {
    auto ware = Data[row.itemIndex];
    row.nameTxt->SetText(ware->name);
    row.detailTxt->SetText(ware->detail);
    row.icon->sprite = FindSprite(ware->icon);
  }
  COMPONENT(GalleryList, List)
};

class Gallery : public Component {
  Ref<Text> clicksTxt;
  Ref<Image> energy;
  Ref<Object> passer;
  Ref<GalleryList> list;
  int clicks = 0;

  void OnButton() { clicksTxt->SetText(fmt::format("Pressed {} times", ++clicks)); }
  void OnVolume(float volume) { energy->fill = volume; }
  // The tabs report being switched off as well; only the one that goes on may fill the list.
  void OnWeaponsTab(bool on) {
    if (on)
      list->Fill("equipment_icon", {{"dagger", "dagger"},
                                    {"falchion2", "falchion"},
                                    {"war_axe3", "war axe"},
                                    {"spear2", "spear"},
                                    {"longbow2", "long bow"}});
  }
  void OnArmourTab(bool on) {
    if (on)
      list->Fill("equipment_icon", {{"plate3", "plate"}, {"headband", "headband"}, {"ring_tin", "ring"}});
  }
  void OnMountsTab(bool on) {
    if (on) list->Fill("npc", {{"yak", "yak"}, {"wolf", "wolf"}, {"elephant", "elephant"}, {"hog", "boar"}});
  }
  // Puts the figure back to the left, moves it across at an even pace, and is called again by the
  // tween at its end.
  void Pass() {
    passer->SetAnchoredPosition({-120, 2});
    Tween::AnchoredPosition(passer, {120, 2}, 4).Ease(Easing::Linear).Then(this, &Gallery::Pass);
  }

 protected:
  // Calls the handlers directly, so that list and bar have something to show before anyone touches
  // a control.
  void OnFirstFrame() override {
    OnWeaponsTab(true);
    OnVolume(0.6f);
    Pass();
  }

  COMPONENT(Gallery, Component, clicksTxt, (energy, "fill"), passer, list, OnButton, OnVolume, OnWeaponsTab,
            OnArmourTab, OnMountsTab)
};

}  // namespace
