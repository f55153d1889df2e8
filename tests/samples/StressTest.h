#pragma once
#include "assets/AssetLoader.h"
#include "engine/motion/Animator.h"
#include "ui/framework/widgets/Point.h"

namespace stelmaran {

// Shows the figures of a catalogue in each of their movements, alone or in crowds, and remembers which of
// them have passed the review: ./play --open StressTest
class StressTest : public engine::Component {
 public:
  enum Mark { UNSEEN, BROKEN, GOOD };

  // The catalogue
  void parse();
  void showButtons();
  void changeCategories(const std::string& category);
  void createButtons(const std::vector<ResItem>& items);
  void clearBtns();
  void markAnimation(int mark);  // of the asset that shows

  // The figures
  void createFirstAsset(const std::string& path);
  void addAsset(const std::string& path);
  engine::Object* addFromAsset();  // none when the asset is missing
  void plusFive();
  void clearHolder();

  // Their movements
  void createAnimButtons();
  void clearAnimButtons();
  void playAnim(const std::string& clip);

 protected:
  void OnCreated() override;
  void OnEnabled() override { CallLater("showButtons", 0.1f); }

 private:
  void AddButton(engine::Object& parent, const std::string& label, engine::Color color,
                 std::function<void()> onClick);
  std::string KeyOf(std::string_view name) const { return fmt::format("{}_{}", currentCat, name); }

  engine::Ref<engine::Object> btnTemplate, mask, grid, animationPanel, holder;
  std::string json;  // the catalogue's path
  std::string currentCat = "npc";
  std::optional<Resos> ress;
  Prefab lastAsset = nullptr;
  std::vector<engine::Ref<engine::Animator>> anims;
  float scaleFactor = 1;

  COMPONENT(StressTest, engine::Component, btnTemplate, mask, json, grid, animationPanel,
            (holder, "MainHolder"), showButtons, changeCategories, plusFive, markAnimation)
};

}  // namespace stelmaran
