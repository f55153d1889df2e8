/*
 * Builds a screen for looking through a catalogue of figures. A category fills the grid with a
 * button for each item, an item's button puts its figure into the holder, and the clips of that
 * figure become buttons in turn. The current category, the last prefab and the list of animators
 * carry the state from one step to the next. Marks are stored by category and name, and a button
 * takes its colour from them when it is made.
 */
#include "tests/samples/StressTest.h"

#include "core/D.h"
#include "core/util/Json.h"
#include "core/util/Random.h"
#include "device/PrefsHelper.h"
#include "engine/draw/Canvas.h"
#include "engine/system/Application.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace stelmaran {

using engine::Object;

namespace {

engine::Color ColorOfMark(int mark) {
  if (mark == StressTest::GOOD) return {0.1382794f, 0.5754717f, 0.07329121f};
  if (mark == StressTest::BROKEN) return {1, 0, 0.1301498f};
  return {0.2892934f, 0.2917984f, 0.3113208f};
}

void DestroyChildrenOf(const Object& parent) {
  for (Object* child : parent.childList()) child->Destroy();
}

}  // namespace

// A reviewer's marks last, apart from what the game remembers.
void StressTest::OnCreated() {
  auto* application = engine::Application::Current();
  // A headless run doesn't open the reviewer's file.
  if (application && !application->window().isHeadless())
    DeviceStore::Open(engine::Application::DataFolder() / "review.db");
}

// ---- the catalogue

void StressTest::parse() {
  // A missing catalogue is read as an empty object. ress is filled even then, so changeCategories
  // doesn't parse again.
  FromJson(Json::parse(AssetLoader::GetAsset<std::optional<std::string>>(json).value_or("{}")),
           ress.emplace());
}

void StressTest::showButtons() {
  mask->SetActive(true);
  changeCategories(currentCat);
}

void StressTest::changeCategories(const std::string& category) {
  currentCat = category;
  if (!ress) parse();
  auto* items = category == "mount"    ? &ress->mount
                : category == "npc"    ? &ress->npc
                : category == "battle" ? &ress->battle
                                       : nullptr;
  // An unknown category leaves the buttons and the scale as they are.
  if (!items) return;
  scaleFactor = category == "mount" ? 100 : 1;
  createButtons(*items);
}

void StressTest::createButtons(const std::vector<ResItem>& items) {
  clearBtns();
  for (const auto& item : items) {
    int mark = PrefsHelper::GetInt(KeyOf(item.name));
    D::Log(D::ASSETS, fmt::format("Status: {} -> {}", KeyOf(item.name), mark));
    // The handler gets its own copy of the path and so doesn't depend on the item.
    AddButton(*grid, item.name, ColorOfMark(mark), [this, path = item.path] { createFirstAsset(path); });
  }
  constexpr float rowHeight = 43, columns = 5;
  // Adding one row's worth of items makes room for a last row that is only partly filled: 12 items
  // give 43 * 17 / 5 = 146.2, enough for their 3 rows of 43.
  grid->SetSizeDelta({grid->box().sizeDelta.x, rowHeight * (float(items.size()) + columns) / columns});
  grid->SetAnchoredPosition({});
}

void StressTest::clearBtns() { DestroyChildrenOf(*grid); }

void StressTest::markAnimation(int mark) {
  if (!lastAsset) return;
  D::Log(fmt::format("Save: {} : {}", KeyOf(lastAsset->name), mark));
  // The key is made from the prefab's name, while createButtons reads by the item's name, so the
  // two must be equal for a mark to show as a colour.
  PrefsHelper::SetInt(KeyOf(lastAsset->name), mark, true);
}

void StressTest::AddButton(Object& parent, const std::string& label, engine::Color color,
                           std::function<void()> onClick) {
  Object* button = btnTemplate->Copy(&parent);
  button->name = label;
  button->SetActive(true);
  button->child("Text")->Get<engine::Text>()->SetText(label);
  button->Get<engine::Image>()->color = color;
  button->Get<engine::Button>()->clicked.Add(this, std::move(onClick));
}

// ---- the figures

void StressTest::createFirstAsset(const std::string& path) {
  clearHolder();
  // The animators belong to the figures just destroyed, so the list is emptied along with the
  // holder.
  anims.clear();
  holder->SetLocalScale(3);  // one alone is seen from close by
  addAsset(path);
  createAnimButtons();
}

void StressTest::addAsset(const std::string& path) {
  mask->SetActive(false);
  lastAsset = AssetLoader::GetPrefabAsset(path);
  addFromAsset();
}

Object* StressTest::addFromAsset() {
  if (!lastAsset) return nullptr;
  Object* copy = lastAsset->Copy(holder.get());
  copy->SetPosition({});
  copy->SetLocalScale(scaleFactor);
  copy->GetOrAdd<engine::SortingGroup>();
  // An animator is sought on the figure itself, then on a child of the same name, and at last
  // anywhere below. A figure without one still shows, but playAnim passes it over.
  auto* animator = copy->Get<engine::Animator>();
  if (Object* namesake = copy->child(copy->name); namesake && !animator)
    animator = namesake->Get<engine::Animator>();
  if (!animator) animator = copy->GetBelow<engine::Animator>();
  if (animator) anims.push_back(animator);
  return copy;
}

void StressTest::plusFive() {
  // Back from the close view of 3, so that a crowd fits. The new animators join anims, and the
  // buttons already there then move everyone.
  holder->SetLocalScale(1);
  for (int i = 0; i < 5; ++i)
    if (Object* copy = addFromAsset())
      copy->SetLocalPosition({Util::RandomNumber(-380, 380), Util::RandomNumber(-170, 250), 0});
}

void StressTest::clearHolder() { DestroyChildrenOf(*holder); }

// ---- their movements

void StressTest::createAnimButtons() {
  clearAnimButtons();
  // The first figure's clips stand for all, since plusFive adds only copies of the same prefab.
  if (anims.empty() || !anims.front() || !anims.front()->controller()) return;
  for (const auto& clip : anims.front()->controller()->clips)
    AddButton(*animationPanel, clip->name, ColorOfMark(UNSEEN),
              [this, name = clip->name] { playAnim(name); });
}

void StressTest::clearAnimButtons() { DestroyChildrenOf(*animationPanel); }

void StressTest::playAnim(const std::string& clip) {
  for (auto& animator : anims)
    if (animator) animator->Play(clip);
}

}  // namespace stelmaran
