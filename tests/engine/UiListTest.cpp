/*
 * Drives a list that builds row objects for what is in view, and a second kind whose rows can be
 * picked up and carried, through data changes, scrolling and pointer input. MakeList sets up a
 * view, a content object and a row template but leaves the start to the test, so that sizes,
 * columns or direction can still be changed. The recording lists write a letter per filled or left
 * row, which lets a test count the work done as well as compare the picture. Read tells what the
 * labels show and Names what the data holds; the drag tests compare both, since a carried row
 * leaves a placeholder in the data.
 */
#include "Stage.h"
#include "engine/ui/list/DragList.h"

using namespace engine;

namespace {

struct RowLabel : Component {
  std::string text;
  COMPONENT(RowLabel, Component, text)
};

// The virtual destructor does more than clean up: it makes the type polymorphic, which the
// dynamic_cast to Header further down needs.
struct Person {
  explicit Person(std::string name = "") : name(std::move(name)) {}
  virtual ~Person() = default;
  std::string name;
};
// MakeRow builds Views/NameTxt but nothing called Missing, so the rows here also cover a member
// whose object isn't there.
struct PersonRow : ViewsHolder {
  Ref<RowLabel> nameTxt;
  Ref<Object> missing;
  MEMBERS(PersonRow, (nameTxt, "Views/NameTxt"), (missing, "Views/Missing?"))
};

// Makes one person per character, named by that character: "abc" gives three. A test can then
// write rows and expected text as plain strings.
std::vector<std::shared_ptr<Person>> People(std::string_view names) {
  std::vector<std::shared_ptr<Person>> people;
  for (char name : names) people.push_back(std::make_shared<Person>(std::string(1, name)));
  return people;
}

// Wraps a list type and logs its two row callbacks. The base is a parameter so that plain, mixed
// and draggable lists share the same log.
template <class Base>
struct Recorder : Base {
  // Both strings only grow, one name per call, so with one-letter names their length is the number
  // of calls. A test that wants a fresh count has to clear them itself.
  std::string filled, left;

 protected:
  void UpdateViewsHolder(PersonRow& row) override {
    Base::UpdateViewsHolder(row);
    auto person = this->Data[row.itemIndex];
    // A null model is legal and reads as "-", which keeps it apart from a person with an empty
    // name, who adds nothing to the text.
    row.nameTxt->text = person ? person->name : "-";
    filled += row.nameTxt->text;
  }
  // Takes the name from the label and not from the data, because the row's index may be negative
  // by now or its model replaced. The label still holds what was last filled in.
  void OnBeforeRecycleOrDisableViewsHolder(PersonRow& row, int) override { left += row.nameTxt->text; }
};

class PersonList : public Recorder<List<Person, PersonRow>> {
  COMPONENT(PersonList, List)
};

class UiListTest : public Stage {
 protected:
  // A view of 100 × 100 with rows of 100 × 20, unless they are changed before the start.
  template <class T>
  T* MakeList(Vector2 at = {}) {
    auto* object = MakeImage(canvas, at, {100, 100}, "list");
    auto* list = object->Add<T>();
    list->content = Object::New("content", object);
    // The template hangs under the content like a real row, so tests that count the content's
    // children also prove that it doesn't stay among them after the start.
    list->row = MakeRow(list->content.get());
    return list;
  }
  static Object* MakeRow(Object* parent, Vector2 size = {100, 20}) {
    auto* row = MakeImage(parent, {}, size, "row");
    row->SetActive(false);
    auto* views = Make(row, {}, size, "Views");
    // The object names have to match the paths given in PersonRow, or the label isn't found.
    Make(views, {}, {50, 20}, "NameTxt")->Add<RowLabel>();
    return row;
  }
  // What a player reads, from the first row in view to the last.
  static std::string Read(auto* list) {
    std::string text;
    for (auto* row : list->VisibleHolders()) text += row->nameTxt->text;
    return text;
  }
};

TEST_F(UiListTest, NothingShowsBeforeItsStart) {
  auto* list = MakeList<PersonList>();
  list->Data.InsertAtEnd(People("abc"));
  Frame();
  EXPECT_EQ(Read(list), "");
  // Data may be put in before the start, which then shows it without a further frame. A second
  // start reports false and changes nothing that is read here.
  EXPECT_TRUE(list->Start());
  EXPECT_FALSE(list->Start());
  EXPECT_EQ(Read(list), "abc");
  EXPECT_EQ(list->content->childCount(), 3) << "the content has only rows";
}

TEST_F(UiListTest, ItsWordForNoRowsShowsOnlyThen) {
  auto* list = MakeList<PersonList>();
  // The list is given no reference to this object, so it has to find it by its name. It must exist
  // before the start.
  auto* word = Make(list->object(), {}, {100, 20}, "emptyText");
  list->Data.InsertAtEnd(People("a"));
  list->Start();
  EXPECT_FALSE(word->activeSelf());
  list->SetItems({});
  EXPECT_TRUE(word->activeSelf());
}

// The steps build on one another, so their order matters. The view holds 100 / 20 = 5 rows: after
// the third step the data is "abxyzcd" but "abxyz" shows, and taking two from index 1 brings c and
// d up into view as "ayzcd".
TEST_F(UiListTest, FollowsItsData) {
  auto* list = MakeList<PersonList>();
  list->Start();
  auto& data = list->Data;
  struct Step {
    std::function<void()> change;
    std::string_view shown;
  } steps[] = {{[&] { data.InsertAtEnd(People("cd")); }, "cd"},
               {[&] { data.Insert(0, People("ab")); }, "abcd"},
               {[&] { data.Insert(2, People("xyz")); }, "abxyz"},
               {[&] { data.Remove(1, 2); }, "ayzcd"},
               {[&] { data.Swap(0, 4); }, "dyzca"},
               {[&] { data.rows.pop_back(), data.Changed(); }, "dyzc"},
               {[&] { data.Replace(1, nullptr); }, "d-zc"},
               {[&] { data.Reset(People("123456789")); }, "12345"},
               {[&] { list->RemoveItemsFrom(7, 100); }, "12345"},
               {[&] { list->ClearList(); }, ""},
               {[&] { list->RetrieveDataAndUpdate(2); }, ""}};
  for (auto& [change, shown] : steps) {
    change();
    EXPECT_EQ(Read(list), shown);
    EXPECT_EQ(list->rowCount(), data.Count());
  }
  // The last step leaves two rows with empty names, which the text alone can't tell from no rows.
  // Null models would have read "--".
  EXPECT_EQ(list->VisibleHolders().size(), 2u);
  // A frame lasts 0.02 seconds, so 20 frames are 0.4 seconds, too early for the two new rows, and
  // ten more make 0.6.
  list->StartRoutine(list->FetchMoreItemsFromDataSourceAndUpdate(2));
  Frame(20);
  EXPECT_EQ(list->rowCount(), 2);
  Frame(10);
  EXPECT_EQ(list->rowCount(), 4) << "half a second later";
}

// Row 10 begins at 200 units, so k to o fill the view. Clearing and filling anew three times
// within one frame must not cost three fills: the rows are filled once, from the last data, at the
// place that was set.
TEST_F(UiListTest, ARebuildFillsEachRowOnceAndKeepsItsPlace) {
  auto* list = MakeList<PersonList>();
  list->Start();
  list->Data.InsertAtEnd(People("abcdefghijklmnopqrst"));
  Frame();
  list->ScrollTo(10);
  Frame();
  EXPECT_EQ(Read(list), "klmno");
  list->filled.clear();
  for (int i = 0; i < 3; ++i) {  // as when several changes arrive in one frame
    // The position has to be read before the list is cleared, as an empty list has no place to
    // keep. It must read back the same at once, before a frame has passed.
    auto position = list->normalizedPosition();
    list->ClearList();
    list->Data.Insert(0, People("ABCDEFGHIJKLMNOPQRST"));
    list->SetNormalizedPosition(position);
    EXPECT_EQ(list->normalizedPosition(), position);
  }
  Frame();
  EXPECT_EQ(Read(list), "KLMNO");
  EXPECT_EQ(list->filled, "KLMNO");
}

// With 10,000 rows, six objects are enough: five rows of 20 fill the view, and a sixth is needed
// when the first and last are cut. The 61 steps of 7 units don't line up with the rows, so rows
// enter and leave at uneven moments.
TEST_F(UiListTest, RowsAreReusedAsTheyScroll) {
  auto* list = MakeList<PersonList>();
  list->Start();
  for (int i = 0; i < 500; ++i) list->Data.InsertAtEnd(People("abcdefghijklmnopqrst"));
  Frame();
  // Gathers the row objects met on the way. If the list made a new one in place of reusing an old
  // one, the set would grow past six.
  std::set<Object*> roots;
  for (int step = 0; step < 61; ++step) {
    for (Object* child : list->content->children()) roots.insert(child);
    EXPECT_EQ(list->content->childCount(), 6) << "always as many as can show at once";
    for (auto* row : list->VisibleHolders())
      EXPECT_EQ(row->root->siblingIndex(), row->itemIndex - list->VisibleHolders()[0]->itemIndex);
    list->ScrollBy(-7);
    Frame();
  }
  EXPECT_EQ(roots.size(), 6u);
  // 427 / 20 is 21.35, and the letters repeat after 20 rows, so row 21 reads "b". Rows 21 to 26
  // touch the view.
  EXPECT_EQ(Read(list), "bcdefg") << "427 units down, row 21 is the first";
  // Rows 0 to 26 have been in view, which makes 27 fills, and rows 0 to 20 have left. Refresh then
  // fills the six in view again, hence 33.
  EXPECT_EQ(list->filled.size(), 27u) << "each row as it comes into view";
  EXPECT_EQ(list->left.size(), 21u);
  list->Refresh();
  EXPECT_EQ(Read(list), "bcdefg");
  EXPECT_EQ(list->filled.size(), 33u);
}

// The offset is the row's start plus its given share, less the share of the view: 5 × 20 + 0.5 ×
// 20 - 0.5 × 100 = 60. It is held between 0 and the range of 20 × 20 - 100 = 300, so centring row
// 0 gives 0 instead of -40, and row 99 ends at 300.
TEST_F(UiListTest, ScrollsToRows) {
  auto* list = MakeList<PersonList>();
  list->Start();
  list->Data.InsertAtEnd(People("abcdefghijklmnopqrst"));
  struct Target {
    int row;
    float ofView, ofRow, expected;
  } targets[] = {{5, 0, 0, 100}, {5, 0.5f, 0.5f, 60}, {5, 1, 1, 20}, {0, 0.5f, 0.5f, 0}, {99, 0, 0, 300}};
  for (auto [row, ofView, ofRow, expected] : targets) {
    // Goes back to the top first, so that a target which did nothing couldn't pass on the offset
    // of the one before.
    list->ScrollTo(0);
    list->ScrollTo(row, ofView, ofRow);
    EXPECT_EQ(list->offset().y, expected) << row;
  }
  list->ScrollTo(10);
  // One notch moves by the height of a row, 20 units, and a positive one goes towards the top.
  // Zero leaves the offset alone.
  list->OnScroll(1);
  EXPECT_EQ(list->offset().y, 180);
  list->OnScroll(-1);
  list->OnScroll(0);
  EXPECT_EQ(list->offset().y, 200);
}

// 26 cells in threes take nine lines, so the range is 9 × 20 - 100 = 80. Scrolling, filling and
// reuse go by whole lines.
TEST_F(UiListTest, CellsOfAGridStandInLines) {
  auto* list = MakeList<PersonList>();
  list->row->SetSize({30, 20});
  list->columns = 3;
  list->Start();
  list->Data.InsertAtEnd(People("abcdefghijklmnopqrstuvwxyz"));
  EXPECT_EQ(list->range().y, 80) << "nine lines";
  EXPECT_EQ(Read(list), "abcdefghijklmno");
  // Cell 4 is the middle one of the second line. The view's top is at 50, so that line has its
  // centre at 50 - 30 = 20. The x of 0 shows that three cells of 30 are centred in the width of
  // 100.
  EXPECT_NEAR(list->HolderOf(4)->root->worldBox().Center().x, 0, 0.01f);
  EXPECT_NEAR(list->HolderOf(4)->root->worldBox().Center().y, 20, 0.01f);
  // Cell 14 closes the line of cells 12 to 14, so "m" comes first. That line starts at 80, which
  // is also the end of the range.
  list->ScrollTo(14);
  EXPECT_EQ(Read(list), "mnopqrstuvwxyz") << "the line of that cell";
  // Two cells are left and fit into the view, so the old offset of 80 can't stand and the list has
  // to come back to its start.
  list->Data.Remove(0, 24);
  EXPECT_EQ(Read(list), "yz");
}

TEST_F(UiListTest, RowsThatFillTheViewArePages) {
  auto* list = MakeList<PersonList>();
  list->horizontal = true;
  // Anchors from corner to corner make the row take its size from the view and not from a number
  // of its own. It therefore has to follow when the view is widened to 150.
  list->row->SetBox({.anchorMin = {0, 0}, .anchorMax = {1, 1}});
  list->Start();
  list->Data.InsertAtEnd(People("abc"));
  EXPECT_EQ(Read(list), "a");
  list->ScrollTo(1, 0.5f, 0.5f);
  EXPECT_EQ(Read(list), "b");
  EXPECT_EQ(list->HolderOf(1)->root->size(), Vector2(100, 100));
  list->object()->SetSize({150, 100});
  Frame();
  EXPECT_EQ(list->VisibleHolders()[0]->root->size(), Vector2(150, 100));
}

// Does what a test says in one of its callbacks, a few times.
class MeddlingList : public PersonList {
 public:
  // The four callbacks in which a test may step in: after a row object is made, after it is
  // filled, before it is left, and when its index moves.
  enum Moment { Making, Filling, Leaving, Moving };
  Moment moment = Making;
  int times = 0;
  std::function<void()> meddle;
  std::set<PersonRow*> open;  // filled, and not left since

 protected:
  void At(Moment now) {
    // The count goes down before the call, so a change that leads back into the same callback
    // finds less left and can't recurse for ever. It goes down only at the chosen moment, which
    // lets the test see afterwards whether that moment came.
    if (now == moment && times > 0 && times--) meddle();
  }
  std::unique_ptr<PersonRow> CreateViewsHolder(int index) override {
    auto views = PersonList::CreateViewsHolder(index);
    // The worst time to meddle: the row object exists, but the list that asked for it hasn't
    // received it yet.
    At(Making);
    return views;
  }
  void UpdateViewsHolder(PersonRow& row) override {
    // Fills and leaves have to alternate for each row object. A second fill without a leave
    // between them would be seen here, a second leave in the callback below.
    EXPECT_TRUE(open.insert(&row).second) << "filled twice";
    PersonList::UpdateViewsHolder(row);
    At(Filling);
  }
  void OnBeforeRecycleOrDisableViewsHolder(PersonRow& row, int) override {
    EXPECT_TRUE(open.erase(&row)) << "left twice";
    // A row may be left with a negative index, when it stands for no model. With an index of zero
    // or more, the model there still has to be the one the row shows.
    EXPECT_TRUE(row.itemIndex < 0 || Data[row.itemIndex]->name == row.nameTxt->text) << "another's model";
    At(Leaving);
  }
  void OnItemIndexChangedDueInsertOrRemove(PersonRow&, int) override { At(Moving); }
  COMPONENT(MeddlingList, List)
};

TEST_F(UiListTest, CallbacksMayChangeTheListOrEndIt) {
  using Meddling = void (*)(MeddlingList&);
  // Each entry is a change that pulls the ground away under a running callback: rows removed,
  // added, replaced or moved, the place shifted, a refill asked for from inside, and finally the
  // list's own object destroyed.
  const Meddling meddlings[] = {[](MeddlingList& list) { list.Data.Remove(0, 3); },
                                [](MeddlingList& list) { list.Data.Insert(0, People("123")); },
                                [](MeddlingList& list) { list.SetItems(People("XY")); },
                                [](MeddlingList& list) { list.ClearList(); },
                                [](MeddlingList& list) { list.Data.Move(0, 4); },
                                [](MeddlingList& list) { list.ScrollBy(-60); },
                                [](MeddlingList& list) { list.Refresh(), list.VisibleHolders(); },
                                [](MeddlingList& list) { list.object()->Destroy(); }};
  using enum MeddlingList::Moment;
  for (auto moment : {Making, Filling, Leaving, Moving}) {
    for (auto& meddling : meddlings) {
      SCOPED_TRACE(fmt::format("moment {}, meddling {}", int(moment), &meddling - meddlings));
      // The reference turns empty when the list is destroyed, which a plain pointer wouldn't tell.
      // The checks below depend on that.
      Ref<MeddlingList> list = MakeList<MeddlingList>();
      list->moment = moment;
      list->times = 3;
      list->meddle = [&] { meddling(*list); };
      list->Start();
      // Together the steps bring about the four moments: the first makes and fills rows, the
      // insertion at 1 shifts the indices behind it, and the scroll makes rows leave.
      const std::function<void()> steps[] = {[&] { list->SetItems(People("abcdefghijklmnopqrst")); },
                                             [&] { list->Data.Insert(1, People("+")); },
                                             [&] { list->ScrollBy(-100); }};
      for (auto& step : steps) {
        if (list) step();
        // Lets the list come to rest after the interrupted work. What is compared is the settled
        // state, not the one in the middle of a callback.
        Frame();
        if (!list) break;
        std::string expected;
        // Works out the text anew from whatever data the meddling left. The scrolls are multiples
        // of 20, so the offset falls on the start of a row and five rows fill the view. Past the
        // end the data gives an empty model, which ends the loop.
        for (int i = 0, first = int(list->offset().y / 20); i < 5 && list->Data[first + i]; ++i)
          expected += list->Data[first + i]->name;
        EXPECT_EQ(Read(list.get()), expected);
        EXPECT_EQ(list->content->childCount(), std::min(6, list->rowCount()));
      }
      if (!list) continue;
      // If the count were still 3, the meddling would never have run and the checks above would
      // have proved nothing.
      EXPECT_LT(list->times, 3) << "the moment never came";
      list->object()->Destroy();
    }
  }
}

// Adds no member: the type alone marks a header. Its name is empty, so a header adds nothing to
// what Read returns.
struct Header : Person {};
struct HeaderRow : PersonRow {};

// Keeps two kinds of row in one list. The same question, whether the model is a header, decides
// which template is copied, which used row may serve again and how tall the row is, so the three
// can't disagree.
class MixedList : public Recorder<List<Person, PersonRow>> {
 public:
  Ref<Object> header;

 protected:
  std::unique_ptr<PersonRow> CreateViewsHolder(int index) override {
    if (IsHeader(index)) return Create<HeaderRow>(header.get());
    return Create<PersonRow>(row.get());
  }
  bool IsRecyclable(const PersonRow& views, int index) const override {
    // Compares both ways: a header's row is refused for a person, and a person's row for a header.
    return IsHeader(index) == (dynamic_cast<const HeaderRow*>(&views) != nullptr);
  }
  void CollectItemsSizes(int from, int number, bool) override {
    // Gives a size to headers alone; the other rows keep the 20 of their template. It has to stay
    // within the range it is handed.
    for (int index = from; index < from + number; ++index)
      if (IsHeader(index)) SetRowSize(index, 10);
  }

 private:
  bool IsHeader(int index) const { return dynamic_cast<Header*>(Data[index].get()); }
  COMPONENT(MixedList, List, header)
};

TEST_F(UiListTest, MixedRowsServeOnlyTheirKindAndHaveTheirSize) {
  auto* list = MakeList<MixedList>();
  list->header = MakeRow(list->content.get());
  list->header->name = "header";
  list->Start();
  auto rows = People("abcdefghijkl");
  for (int i : {0, 5, 6}) rows[i] = std::make_shared<Header>();
  list->Data.Reset(rows);
  auto check = [&] {
    for (auto* row : list->VisibleHolders())
      EXPECT_EQ(row->root->name == "header",
                dynamic_cast<Header*>(list->Data[row->itemIndex].get()) != nullptr);
  };
  check();
  // Nine persons of 20 and three headers of 10 make 210, less the view of 100. At the top the
  // header, b to e and the next header take 10 + 80 + 10 = 100, so six rows are in view though
  // four letters show.
  EXPECT_EQ(list->range().y, 9 * 20 + 3 * 10 - 100);
  EXPECT_EQ(Read(list), "bcde") << "between two headers";
  EXPECT_EQ(list->VisibleHolders().size(), 6u);
  // Twelve steps of 13 make 156, more than the range of 110, so the check also runs at the end of
  // the list.
  for (int i = 0; i < 12; ++i) {
    list->ScrollBy(-13);
    check();
  }
  list->ScrollTo(0);
  // The swap changes which index holds the header. Sizes kept by index from before would now be
  // wrong for both rows.
  list->Data.Swap(0, 1);
  check();
  EXPECT_EQ(list->HolderOf(0)->root->size().y, 20) << "sizes follow the kinds";
  EXPECT_EQ(list->HolderOf(1)->root->size().y, 10);
}

class Team : public Recorder<DragList<Person, PersonRow>> {
 public:
  int landed = 0;

 protected:
  // The placeholder is a real entry in the data while a row is carried, so Names shows the gap as
  // "_".
  std::shared_ptr<Person> MakePlaceholder() override { return std::make_shared<Person>("_"); }
  void OnRowLanded() override { ++landed; }
  COMPONENT(Team, DragList)
};

class UiDragListTest : public UiListTest {
 protected:
  Team *left = nullptr, *right = nullptr;
  void SetUp() override {
    UiListTest::SetUp();
    // Each list is 100 wide, so one centred at -100 and one at 100 leave a strip of 100 units
    // between them, where a row can be dropped on nobody.
    for (auto [list, x, names] : {std::tuple{&left, -100.f, "abcd"}, {&right, 100.f, "xyz"}}) {
      *list = MakeList<Team>({x, 0});
      (*list)->Start();
      (*list)->Data.InsertAtEnd(People(names));
    }
    Frame();
  }
  // Presses and then holds still for 20 frames, 0.4 seconds. The hold is what picks the row up;
  // moving at once would scroll the list.
  static void PickUp(Team* list, int row) {
    Input::MoveTo(PixelOf(list->HolderOf(row)->root.get()));
    Input::Press();
    Frame(20);
  }
  static void Carry(Vector2 to) {
    Input::MoveTo(to);
    Frame();
  }
  static void Drop() {
    Input::Release();
    Frame();
  }
  static std::string Names(Team* list) {
    std::string names;
    for (auto& row : list->Data.rows) names += row->name;
    return names;
  }
};

// Each move starts from the order that the one before it left. From "abcd", a is lifted and
// carried over c: the gap goes to the third place, "bc_d", and a lands in it, "bcad". The third
// move drops a row where it came from, and that counts as a landing, too.
TEST_F(UiDragListTest, TheGapFollowsThePointerAndTheRowLandsInIt) {
  struct Move {
    int from, over;
    std::string_view during, after;
  } moves[] = {
      {0, 2, "bc_d", "bcad"}, {3, 0, "_bca", "dbca"}, {1, 1, "d_ca", "dbca"}, {0, 3, "bca_", "bcad"}};
  for (auto [from, over, during, after] : moves) {
    // Has to be taken before the row is lifted, as the gap shifts the rows and the index may then
    // mean another one.
    Vector2 target = PixelOf(left->HolderOf(over)->root.get());
    PickUp(left, from);
    EXPECT_EQ(left->dragState(), DragState::DRAGGING);
    Carry(target);
    EXPECT_EQ(Names(left), during);
    // Three rows and the one for the gap. The carried row is no longer a child of the content.
    EXPECT_EQ(left->content->childCount(), 4);
    Drop();
    EXPECT_EQ(Names(left), after);
    EXPECT_EQ(Read(left), after);
    EXPECT_EQ(left->dragState(), DragState::NONE);
  }
  EXPECT_EQ(left->landed, 4);
}

TEST_F(UiDragListTest, ARowDroppedOutsideGoesToTheListThereOrBack) {
  // The place of y. A row dropped there goes in before it, and it is the receiving list that
  // reports the landing.
  Vector2 overY = PixelOf(right->HolderOf(1)->root.get());
  PickUp(left, 1);
  Carry(overY);
  Drop();
  EXPECT_EQ(Names(left), "acd");
  EXPECT_EQ(Names(right), "xbyz");
  EXPECT_EQ(Read(right), "xbyz");
  EXPECT_EQ(right->landed, 1);

  PickUp(right, 1);
  Carry({400, 20});
  Drop();
  EXPECT_EQ(Names(right), "xbyz") << "nobody took it";
  PickUp(right, 1);  // it reports to its new list
  Carry(PixelOf(left->HolderOf(0)->root.get()));
  Drop();
  EXPECT_EQ(Names(left), "bacd");

  // With no row to aim at, the centre of the empty view has to be enough.
  left->ClearList();
  PickUp(right, 0);
  Carry({300, 240});
  Drop();
  EXPECT_EQ(Names(left), "x") << "into an empty list";
}

struct Stranger {};
class Strangers : public DragList<Stranger> {
  COMPONENT(Strangers, DragList)
};

TEST_F(UiDragListTest, AListOfOtherModelsRefusesARow) {
  // Stands in the strip between the two teams, so the pointer is clearly over it and over neither
  // of them.
  auto* strangers = MakeList<Strangers>();
  strangers->Start();
  Frame();
  PickUp(left, 1);
  Carry(PixelOf(strangers->object()));
  Drop();
  EXPECT_EQ(strangers->rowCount(), 0);
  EXPECT_EQ(Read(left), "abcd");
}

// Ten rows have a range of 100, so f to j show at the end. The gap keeps the count at ten while h
// is carried; if it didn't, the range would shrink and the list would slip under the pointer.
TEST_F(UiDragListTest, AtItsEndTheListStaysWhereItIs) {
  left->Data.InsertAtEnd(People("efghij"));
  left->ScrollTo(9);
  Frame();
  Vector2 target = PixelOf(left->HolderOf(8)->root.get());
  PickUp(left, 7);
  Carry(target);
  Drop();
  EXPECT_EQ(Read(left), "fgihj");
}

// Row b reaches from 20 to 80, with its middle at 50. The offset 0 comes twice with different
// answers, "_bcd" on the way down and "b_cd" on the way back: where the gap already is counts, so
// a pointer resting near the middle can't send it to and fro.
TEST_F(UiDragListTest, TheGapDoesNotFlickerAroundALongerRow) {
  left->SetRowSize(1, 60);
  Frame();
  Vector2 middle = PixelOf(left->HolderOf(1)->root.get());
  PickUp(left, 0);
  for (auto [down, names] : {std::pair{0.f, "_bcd"},
                             {1.f, "_bcd"},
                             {20.f, "b_cd"},
                             {0.f, "b_cd"},
                             {-1.f, "b_cd"},
                             {-40.f, "_bcd"}}) {
    Carry(middle - Vector2(0, down));
    EXPECT_EQ(Names(left), names) << down;
  }
}

TEST_F(UiDragListTest, ACarriedRowKeepsItsSize) {
  auto* list = MakeList<Team>();
  list->row->SetBox({.anchorMin = {0, 1}, .anchorMax = {1, 1}, .sizeDelta = {0, 20}});  // as wide as the list
  list->Start();
  list->Data.InsertAtEnd(People("ab"));
  Frame();
  // Keeps hold of the object itself, because once it is lifted, index 0 belongs to the gap.
  Object* root = list->HolderOf(0)->root.get();
  Rect before = root->worldBox();
  PickUp(list, 0);
  // Under the canvas the row's anchors would stretch it to the canvas's width. The box it had in
  // the list must be kept as it changes parents, and again when it returns.
  EXPECT_EQ(root->parent(), canvas);
  EXPECT_EQ(root->worldBox(), before);
  Drop();
  EXPECT_EQ(root->worldBox(), before);
}

TEST_F(UiDragListTest, ACancelledRowReturns) {
  Vector2 target = PixelOf(left->HolderOf(3)->root.get());
  PickUp(left, 1);
  Carry(target);
  EXPECT_EQ(Names(left), "acd_");
  // The row goes back to where it was lifted, index 1, and not into the gap at the end. The later
  // release then has nothing left to drop.
  Input::Key("Escape");
  Frame();
  EXPECT_EQ(Names(left), "abcd");
  EXPECT_EQ(Read(left), "abcd");
  Drop();
  EXPECT_EQ(Names(left), "abcd");
}

TEST_F(UiDragListTest, AListFilledAnewForgetsWhatIsCarried) {
  Vector2 top = PixelOf(left->HolderOf(0)->root.get());
  PickUp(left, 3);
  // The new rows replace the gap along with the rest. Carrying on or letting go must neither open
  // a gap among them nor put the old row in.
  left->SetItems(People("mn"));
  Frame();
  Carry(top);
  EXPECT_EQ(Names(left), "mn");
  Drop();
  EXPECT_EQ(Names(left), "mn");
  EXPECT_EQ(Read(left), "mn");
  EXPECT_EQ(left->dragState(), DragState::NONE);
}

TEST_F(UiDragListTest, ARowReturnsWhenItsWindowIsHidden) {
  PickUp(left, 1);
  // The release comes while the list is hidden, so the row has to be back without the list being
  // there to take the drop.
  canvas->SetActive(false);
  Drop();
  canvas->SetActive(true);
  Frame();
  EXPECT_EQ(Names(left), "abcd");
  EXPECT_EQ(Read(left), "abcd");
}

TEST_F(UiDragListTest, AQuickMoveScrollsInsteadOfCarrying) {
  left->Data.InsertAtEnd(People("efghijklmnop"));
  Frame();
  // The pointer moves at once, without the hold of PickUp. Upwards by 60 brings later rows into
  // view.
  DragTo({300, 200}, {300, 260}, 3);
  EXPECT_EQ(left->dragState(), DragState::NONE);
  EXPECT_GT(left->offset().y, 20);
}

// The view reaches from pixel 190 to 290. At 200 the pointer is 10 from the lower end and the list
// runs at 1500 units a second; at 279 it is 11 from the upper end and runs back at 1425. In the
// middle it rests.
TEST_F(UiDragListTest, NearItsEndsTheListScrollsByItself) {
  left->Data.InsertAtEnd(People("efghijklmnopqrstuvwxyz"));
  Frame();
  PickUp(left, 2);
  for (auto [y, speed] : {std::pair{240.f, 0.f}, {200.f, 1500.f}, {279.f, -1425.f}}) {
    // An offset of 200 in a range of 420 leaves room both ways, so neither end stops the movement
    // that is measured.
    left->ScrollTo(10);
    Carry({300, y});
    float before = left->offset().y;
    Frame();
    // Over one frame of 0.02 seconds, 1500 units a second are 30 units. The tolerance of 100
    // allows for 2 units.
    EXPECT_NEAR((left->offset().y - before) / 0.02f, speed, 100) << y;
  }
}

}  // namespace
