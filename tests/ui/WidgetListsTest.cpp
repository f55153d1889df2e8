/*
 * Exercises lists that draw only the rows in view, a dropdown built on such a list, a scroll view
 * that snaps to pages, and a set of frames of which one shows. Most tests open a widget, let a
 * frame pass so that it is laid out, then scroll, click or drag and look at offsets and row
 * holders. Holders are reused for other rows as a list scrolls or its data changes, so several
 * tests check that nothing of the earlier row stays. The dropdown and page tests have fixtures
 * that also record what the widget reports.
 */
#include "tests/support/GameStage.h"
#include "ui/framework/widgets/lists/BasicLists.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"
#include "ui/framework/widgets/lists/FrameNavigator.h"
#include "ui/framework/widgets/lists/ScrollRectSnap.h"

using namespace engine;
using namespace stelmaran;

namespace {

using WidgetListsTest = WidgetStage;

// Only the component's class is filled in. The object named row is the template from which the
// holders are made.
constexpr auto FORMAT = "<list size='240 108'><component class='{}'/><row name='row' size='200 20'/></list>";

TEST_F(WidgetListsTest, PlainListsShowNothingOrFiftyCells) {
  auto* empty = Open<EmptyList>(fmt::format(FORMAT, "EmptyList"));
  Frame();
  // Even when asked for five rows, this list makes no holder.
  empty->RetrieveDataAndUpdate(5);
  Frame();
  EXPECT_TRUE(empty->VisibleHolders().empty());

  auto* grid = Open<QolList>(fmt::format(FORMAT, "QolList"));
  Frame();
  EXPECT_EQ(grid->rowCount(), 50);
  // Holders exist for the rows in view, not for all 50.
  EXPECT_EQ(grid->VisibleHolders().size(), 5);
  grid->SetItems({});
  EXPECT_TRUE(grid->VisibleHolders().empty());
}

TEST_F(WidgetListsTest, ScrollsByARow) {
  auto* list = Open<QolList>(fmt::format(FORMAT, "QolList"));
  Frame();
  // A negative direction moves down the list, by 20 for each row, and 0 leaves it alone. The
  // offsets add up because the same list is used throughout.
  for (auto [direction, offset] : {std::pair{-1, 20}, {-1, 40}, {0, 40}, {1, 20}}) {
    list->OnScroll(direction);
    EXPECT_EQ(list->offset().y, offset);
  }
}

TEST_F(WidgetListsTest, TheBarAndItsButtonsComeWhenThereIsMore) {
  auto* list = Open<QolList>(
      "<object use='ui/widgets/ArrowList' size='240 108'><component class='QolList'/><row name='row' "
      "size='200 20'/></object>");
  Object *up = list->object()->FindBelow("upBtn"), *down = list->object()->FindBelow("downBtn");
  Frame();
  for (auto [button, offset] : {std::pair{down, 20}, {down, 40}, {up, 20}}) {
    Click(button);
    EXPECT_EQ(list->offset().y, offset);
  }
  // While there is more to scroll, the bar takes its room from the view, and the rows are centred
  // in what is left.
  EXPECT_LT(list->view()->size().x, 230);
  EXPECT_EQ(list->VisibleHolders()[0]->root->worldBox().Center().x, list->view()->worldBox().Center().x);
  // Two of the 50 rows remain and fit into the view, so the bar and both buttons go and the view
  // widens to 230.
  list->RemoveItemsFrom(0, 48);
  Frame();
  EXPECT_FALSE(up->active() || down->active());
  EXPECT_EQ(list->view()->size().x, 230) << "the rows have the room of the bar";
  EXPECT_EQ(list->HolderOf(0)->root->worldBox().Center().x, 0);
}

TEST_F(WidgetListsTest, AViewWithoutABarDoesNotTakeItsNeighbours) {
  // The scroll bar is a sibling of the view, not its child, so it belongs to someone else. Without
  // a child for the visible part, the view's own object serves.
  auto* plain = Open<ScrollView>(
      "<object><object class='ScrollView'><object name='content'/></object><scroll/></object>");
  EXPECT_EQ(plain->view(), plain->object());
  EXPECT_FALSE(plain->bar);
}

struct Header : BaseModel {};
struct Friend : BaseModel {};
// A row that takes one exact type of model and counts each time it is handed another. The list
// makes the rows itself, so the count is static, with one for each Model.
template <class Model>
struct RowOf : BaseVH {
  bool CanPresentModelType(std::type_index type) const override { return type == typeid(Model); }
  void UpdateViews(BaseModel& model) override { wrong += typeid(model) != typeid(Model); }
  static inline int wrong = 0;
};
class MixedTestList : public MixedList {
  // Makes a row that suits the model at this index. The parameter hides the member row, the
  // template, which is why that is reached through this.
  std::unique_ptr<BaseVH> CreateViewsHolder(int row) override {
    if (Data[row]->CachedType() == typeid(Header)) return Create<RowOf<Header>>(this->row.get());
    return Create<RowOf<Friend>>(this->row.get());
  }
  COMPONENT(MixedTestList, MixedList)
};

TEST_F(WidgetListsTest, RowsOfOneKindNeverServeForAnother) {
  auto* list = Open<MixedTestList>(fmt::format(FORMAT, "MixedTestList"));
  // Started by hand, so that the rows can be set without waiting for a frame.
  list->Start();
  MixedList::Rows rows;
  // Every seventh row from 0 on is a header, 15 of the 100. One branch is converted explicitly
  // because the two pointer types have no common type of their own.
  for (int i = 0; i < 100; ++i)
    rows.push_back(i % 7 ? std::shared_ptr<BaseModel>(std::make_shared<Friend>())
                         : std::make_shared<Header>());
  list->SetItems(rows);
  // 40 steps of two rows pass 80 rows with about five in view, so holders are reused again and
  // again, with headers coming and going.
  for (int i = 0; i < 40; ++i) {
    list->OnScroll(-2);
    Frame();
  }
  EXPECT_EQ(list->VisibleHolders().size(), 5);
  EXPECT_EQ(RowOf<Header>::wrong + RowOf<Friend>::wrong, 0);
}

struct Listener : Component {
  int reloaded = -1;
  // Called by name from the list with the id of the chosen item; -1 means that nothing has come
  // yet.
  void ReloadList(int id) { reloaded = id; }
  COMPONENT(Listener, Component, ReloadList)
};

struct WidgetDropdownTest : WidgetStage {
  void SetUp() override {
    WidgetStage::SetUp();
    list = Open<DropdownList>("<object use='ui/dropdown/DropdownList' size='240 200'/>");
  }
  // An absent desc means that the row has no second line, while an empty one still takes up its
  // space.
  static std::shared_ptr<MyDropdownItemModel> Item(int id, std::optional<std::string> desc = {},
                                                   bool locked = false) {
    auto item = std::make_shared<MyDropdownItemModel>();
    item->id = id;
    item->title = fmt::format("item {}", id);
    item->desc = std::move(desc);
    item->locked = locked;
    return item;
  }
  DropdownList* list;
};

TEST_F(WidgetDropdownTest, OnlyFreeRowsCanBeChosen) {
  auto* receiver = Object::New("screen")->Add<Listener>();
  list->ClearList();
  // Item 1 is already the selected one.
  list->StartList(receiver->object(), 1);
  list->Data.InsertAtEnd({Item(0), Item(1), Item(2, {}, true)});
  Frame();
  // Clicking the selected row or the locked one tells nothing. Only row 0 is free, and its id is
  // heard.
  for (auto [row, heard] : {std::pair{1, -1}, {2, -1}, {0, 0}}) {
    Click(list->HolderOf(row)->root.get());
    EXPECT_EQ(receiver->reloaded, heard) << row;
  }
  EXPECT_EQ(list->currentSeleted, 0);

  int chosen = -1;
  // The handler empties the list while the click on one of its rows is still being dealt with. The
  // id is taken first, since the item may go with the list.
  list->StartList(receiver->object(), -1, [&](auto& item) {
    chosen = item.id;
    list->ClearList();
  });
  list->Refresh();
  Frame();
  Click(list->HolderOf(1)->root.get());
  EXPECT_EQ(chosen, 1);
  EXPECT_EQ(receiver->reloaded, 0) << "the handler is asked instead";
  EXPECT_EQ(list->Data.Count(), 0);
  EXPECT_TRUE(list->object()->FindBelow("emptyText")->active());
}

TEST_F(WidgetDropdownTest, TitlesGoBackWhenARowShowsAnotherItem) {
  list->StartList(canvas);
  list->Data.InsertAtEnd({Item(0, "text"), Item(1)});
  Frame();
  float with = list->HolderOf(0)->titleText->object()->localPosition().y;
  // Without a second line the title stands at another height, which is what the rest of the test
  // relies on.
  EXPECT_NE(list->HolderOf(1)->titleText->object()->localPosition().y, with);
  // The two rows change roles: the first loses its second line and the other gains one, so each
  // must undo what the earlier item did to it.
  list->Data.Reset({Item(2), Item(3, "")});
  Frame();
  EXPECT_EQ(list->HolderOf(1)->titleText->object()->localPosition().y, with) << "an empty line is a line";
  EXPECT_TRUE(list->HolderOf(1)->descText->object()->activeSelf());
  EXPECT_FALSE(list->HolderOf(0)->descText->object()->activeSelf());
}

TEST_F(GameStage, AChoiceOpensWhereItStands) {
  std::vector<MyDropdownItemModel> choices;
  for (int id = 1; id <= 40; ++id) choices.push_back({.id = id, .title = std::to_string(id)});
  // Seven rows fit, and the selected one is put in the middle where possible: id 30 has index 29,
  // so the first row is 29 - 3 = 26. Near the ends the list stops at its limits: 0 for id 2, and
  // 40 - 7 = 33 for id 40.
  for (auto [selected, first] : {std::pair{-1, 0}, {2, 0}, {30, 26}, {40, 33}}) {
    auto* window = windows->NewDropdownWindow("Zones");
    window->Offer(canvas, choices, selected, [](auto&) {});
    Settle();
    EXPECT_EQ(window->list->VisibleHolders().front()->itemIndex, first) << selected;
  }
}

struct WidgetPagesTest : WidgetStage {
  // Opens a view 100 wide over content of 100 for each screen and keeps the scroll view above the
  // snapping component. The event is static, shared by all such components, and is recorded as the
  // end reached and the page.
  ScrollRectSnap* Pages(int screens) {
    auto* snap = Open<ScrollRectSnap>(
        fmt::format("<object class='ScrollView' size='100 50' horizontal='true' vertical='false'><image "
                    "anchor='fill' catches='true'/><object "
                    "name='content' anchor='left' "
                    "size='{} 50'><component class='ScrollRectSnap' screens='{}'/></object></object>",
                    100 * screens, screens));
    scroll = snap->object()->GetAbove<ScrollView>();
    ScrollRectSnap::OnEndReached.Add(snap, [this](int end, int page) { heard = {end, page}; });
    Frame();
    return snap;
  }
  ScrollView* scroll;
  // A pair that no page reports, so a missing event can't pass for a result.
  std::pair<int, int> heard{-9, -9};
};

TEST_F(WidgetPagesTest, GlidesToTheNearestPage) {
  Pages(3);
  struct Case {
    float released, arrives;
    std::pair<int, int> says;
  };
  // Three pages lie at 0, 0.5 and 1, so 0.3 goes to 0.5, being 0.2 away from it and 0.3 from the
  // start. The end is -1 on the first page, 1 on the last and 0 between.
  for (auto [released, arrives, says] : {Case{0.3f, 0.5f, {0, 1}}, {0.9f, 1, {1, 2}}, {0.1f, 0, {-1, 0}}}) {
    scroll->SetNormalizedPosition({released, 0});
    // The drag is raised only after the position is set. It covers no distance itself, so the
    // nearest page decides and not a flick.
    scroll->dragBegan.Raise();
    scroll->dragEnded.Raise();
    Pass(2);
    EXPECT_FLOAT_EQ(scroll->normalizedPosition().x, arrives);
    EXPECT_EQ(heard, says);
  }
}

TEST_F(WidgetPagesTest, AFlickTurnsThePageAndASlowDragDoesNot) {
  Pages(3);
  // The finger moves 35 to the left, less than half a page. Held still for a second before the
  // release, it leaves page 0 in place; let go at once, it counts as a flick and turns to page 1.
  for (auto [rest, page] : {std::pair{1.0, 0}, {0.0, 1}}) {
    DragTo({430, 240}, {395, 240}, 4);
    Pass(rest);
    Input::Release();
    Pass(2);
    EXPECT_EQ(heard.second, page);
  }
}

TEST_F(WidgetPagesTest, ButtonsStopAtTheEnds) {
  auto* pages = Pages(4);
  // Four pages lie a third apart. Turning back from the first or on from the last changes nothing.
  for (auto [turn, arrives] :
       {std::pair{-1, 0.f}, {1, 1 / 3.f}, {1, 2 / 3.f}, {1, 1.f}, {1, 1.f}, {-1, 2 / 3.f}}) {
    turn > 0 ? pages->DraggedOnLeftOrUp() : pages->DraggedOnRightOrDown();
    Pass(2);
    EXPECT_FLOAT_EQ(scroll->normalizedPosition().x, arrives);
  }
}

TEST_F(WidgetPagesTest, ASinglePageStaysAtItsStart) {
  Pages(1)->DraggedOnLeftOrUp();
  Pass(1);
  // With a single page there is no range to normalize, so the plain offset is read.
  EXPECT_EQ(scroll->offset().x, 0);
}

TEST_F(WidgetPagesTest, FramesShowOneVariant) {
  auto* frames = Open<FrameNavigator>(
      "<object class='FrameNavigator'><object name='1'/><object name='2' active='false'/>"
      "<object name='3' active='false'/><object name='5' active='false'/></object>");
  // Frames are children named by numbers from 1 on, and the count ends at the first gap: 4 is
  // missing, so 5 is not counted.
  EXPECT_EQ(frames->totalFrames(), 3);
  // A number without a child hides them all, and a later valid number still brings its frame back.
  for (auto [frame, shown] : {std::pair{2, "2"}, {7, ""}, {3, "3"}}) {
    frames->GoToAndStop(frame);
    std::string visible;
    for (auto* child : frames->object()->children())
      if (child->activeSelf()) visible += child->name;
    EXPECT_EQ(visible, shown);
  }
}

}  // namespace
