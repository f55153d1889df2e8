// Rows to carry, rows of two kinds, pages and a grid.
#include "engine/text/Text.h"
#include "ui/framework/widgets/SpriteLibraries.h"
#include "ui/framework/widgets/lists/BasicLists.h"
#include "ui/framework/widgets/lists/DraggingListAdapter.h"
#include "ui/framework/widgets/lists/ScrollRectSnap.h"

using namespace engine;
using namespace stelmaran;

namespace {

struct Companion {
  std::string name, picture;
};
struct CompanionRow : ViewsHolder {
  Ref<Text> nameTxt;
  Ref<Image> icon;
  MEMBERS(CompanionRow, (nameTxt, "ScalableViews/nameTxt"), (icon, "ScalableViews/icon"))
};

class CompanionList : public DragList<Companion, CompanionRow> {
 public:
  void Fill(std::initializer_list<Companion> companions) {
    Start();
    for (auto& companion : companions) Data.InsertAtEnd({std::make_shared<Companion>(companion)});
  }

 private:
  void UpdateViewsHolder(CompanionRow& row) override {
    DragList::UpdateViewsHolder(row);
    if (IsGap(row)) return;
    row.root->name = Data[row.itemIndex]->name;  // for walks
    row.nameTxt->SetText(row.root->name);
    row.icon->sprite = FindSprite("assets/npc/" + Data[row.itemIndex]->picture);
  }
  void SwapUp(Object* row) { SwapWith(row, -1); }
  void SwapDown(Object* row) { SwapWith(row, 1); }
  void SwapWith(Object* row, int step) {
    if (auto* views = HolderOf(row); views && Data[views->itemIndex + step])
      Data.Swap(views->itemIndex, views->itemIndex + step);
  }
  COMPONENT(CompanionList, DragList, SwapUp, SwapDown)
};

struct Company : BaseModel {};
struct Soldier : BaseModel {};
template <class Model>
struct RollRow : BaseVH {
  Ref<Text> label;
  MEMBERS(RollRow, label)
  bool CanPresentModelType(std::type_index type) const override { return type == typeid(Model); }
  void UpdateViews(BaseModel& model) override {
    label->SetText(fmt::format("{} {}", std::is_same_v<Model, Company> ? "Company" : "Soldier", model.id));
  }
};

class RollList : public MixedList {
  Ref<Object> header;

  void OnFirstFrame() override {
    constexpr int ROWS = 10'000, EACH = 5;
    Rows rows(ROWS);
    for (int i = 0; i < ROWS; ++i) {
      rows[i] = i % EACH ? Rows::value_type(std::make_shared<Soldier>()) : std::make_shared<Company>();
      rows[i]->id = i % EACH ? i - i / EACH : i / EACH + 1;
    }
    Start();
    SetItems(std::move(rows));
  }
  std::unique_ptr<BaseVH> CreateViewsHolder(int index) override {
    if (Data[index]->CachedType() == typeid(Company)) return Create<RollRow<Company>>(header.get());
    return Create<RollRow<Soldier>>(row.get());
  }
  COMPONENT(RollList, MixedList, header)
};

class ListWidgets : public Component {
  Ref<CompanionList> team, bench;
  Ref<ScrollRectSnap> pages;
  Ref<Object> dots;
  Ref<DraggingListAdapter> sized;

  void OnFirstFrame() override {
    team->Fill({{"Greyfang", "wolf"}, {"Ember", "fire_bat"}, {"Bramble", "black_bear"}});
    bench->Fill({{"Tusk", "hog"},
                 {"Sting", "scorpion"},
                 {"Moss", "bullfrog"},
                 {"Snow", "polar_bear"},
                 {"Hum", "killer_bee"}});
    ScrollRectSnap::OnEndReached.Add(this, [this](int, int page) { ShowPage(page); });
    ShowPage(0);
    StartRoutine(VarySizes());
  }
  Routine VarySizes() {
    co_await FrameEnd();  // it has its rows
    sized->Data.Changed();
  }

  void ShowPage(int page) {
    for (Object* dot : dots->children())
      DotsHandler::ReplaceDot(dot->child("dot")->Get<Image>(), dot->siblingIndex() == page
                                                                   ? DotsComponent::GREEN_DOT
                                                                   : DotsComponent::BLUE_DOT);
  }
  void NextPage() { pages->DraggedOnLeftOrUp(); }
  void PreviousPage() { pages->DraggedOnRightOrDown(); }
  void ScrollToPage(int page) { pages->SnapToSelectedIndex(page); }

  COMPONENT(ListWidgets, Component, team, bench, pages, dots, sized, NextPage, PreviousPage, ScrollToPage)
};

}  // namespace
