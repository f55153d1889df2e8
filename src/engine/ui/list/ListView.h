#pragma once
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/list/Lengths.h"
#include "engine/ui/list/ViewsHolder.h"

namespace engine {

// A scrolling list or grid that has objects only for the rows on screen. Ten thousand rows cost no more than
// ten. This is its mechanism, by row numbers; lists derive from List, which adds the rows' data.
//
// A row is filled when it comes into view and left when it goes; changes of one frame are filled together,
// before it is drawn or when somebody asks for a row. The content's children are the rows, in order, always
// as many as can show at once: orders of drawing are counted from them.
//
// Each filling is followed by one leaving, also when the same row is filled again. A callback may change the
// rows, scroll, or destroy the list: the views follow when it has returned.
class ListView : public ScrollView {
 public:
  Ref<Object> row;    // to be cloned; it may fill the view, which makes pages
  float rowSize = 0;  // along the list; 0: as the row was laid out
  float spacing = 0;
  Sides padding;
  int columns = 1;  // cells beside each other: more make a grid

  // Nothing shows before. False when it had started already.
  bool Start();
  bool isStarted() const { return started; }
  int rowCount() const { return count; }
  float defaultRowSize() const;

  // Rows in view, from the first to the last
  std::vector<ViewsHolder*> VisibleHolders();
  ViewsHolder* HolderOf(int row);
  ViewsHolder* HolderOf(const Object* object);  // a row's root or anything in it
  ViewsHolder* NearestHolder(Vector2 world);

  void Refresh();  // fills those in view again
  void Refresh(ViewsHolder& holder) { holder.stale = true; }

  void ScrollBy(float distance);  // towards the start
  void OnScroll(int direction) { ScrollBy(direction * defaultRowSize()); }
  // Brings a part of the row to a part of the view: 0 is where each starts, 1 where it ends.
  void ScrollTo(int row, float partOfView = 0, float partOfRow = 0);

  bool Shows(Vector2 world) const;       // the point lies in the view
  float PartAlong(Vector2 world) const;  // from 0 at the view's start to 1 at its end

  void SetRowSize(int row, float size);  // of its line, in a grid

  void Arrange(Axis axis) override;

  COMPONENT(ListView, ScrollView, (row, "row?"), rowSize, spacing, padding, columns, OnScroll)

 protected:
  Axis along() const { return horizontal ? Axis::Width : Axis::Height; }
  template <class Model>
  friend class ListData;
  void RowsInserted(int at, int number);
  void RowsRemoved(int at, int number);
  void RowsReset(int number);
  void RowReplaced(int row);
  void RowMoved(int from, int to);
  // The row stays and gets other views; and views come back, for a row or as spare ones (-1).
  std::unique_ptr<ViewsHolder> TakeViews(int row);
  void GiveViews(int row, std::unique_ptr<ViewsHolder> holder);

  virtual std::unique_ptr<ViewsHolder> MakeHolder(int row) = 0;
  virtual bool MayReuse(const ViewsHolder&, int /*row*/) const { return true; }
  virtual void FillHolder(ViewsHolder& holder) = 0;
  virtual void LeaveHolder(ViewsHolder&, int /*nextRow*/) {}  // -1: nothing follows yet
  virtual void HolderMoved(ViewsHolder&, int /*before*/) {}
  // For new rows: SetRowSize for those that aren't of the default one. After a reset all are new.
  virtual void CollectItemsSizes(int /*from*/, int /*number*/, bool /*reset*/) {}
  Object* Clone(const Object& layout);  // as a row of the content

  void OnCreated() override;
  void OnMoved() override;

 private:
  float before() const { return horizontal ? padding.left : padding.top; }
  float position() const { return Along(offset(), along()); }
  void SetPosition(float position);
  float PositionOf(int row, float partOfView, float partOfRow) const;
  int across() const { return std::max(1, columns); }
  int lineCount() const { return (count + across() - 1) / across(); }
  bool IsInView(int row) const;

  void Prepare();
  void CollectSizes(int from, int number, bool reset);
  void Changed();  // the number of rows, their order or their sizes
  void FollowView();

  template <class Callback>
  void Undisturbed(Callback callback);  // no holder changes its row meanwhile
  bool isDisturbed() const { return unsettled || !content; }
  void Settle();
  std::pair<int, int> FindRowsToKeep();
  void AssignRows();  // to holders
  ViewsHolder* FindHolder(int row, std::vector<ViewsHolder*>& free);
  void PlaceHolders();
  void Place(ViewsHolder& holder);
  void Unassign(int row);
  void Leave(ViewsHolder& holder, int nextRow);
  void FillRows();

  bool started = false;
  bool collecting = false;  // sizes, all at once
  bool busy = false;        // with a callback
  bool unsettled = false;   // the holders don't match the rows in view
  int count = 0;
  Lengths lines;
  Vector2 viewSize;
  int firstLine = 0, lastLine = 0;                    // in view
  std::vector<std::unique_ptr<ViewsHolder>> holders;  // by their rows; spare ones, which have none, last
  Ref<Object> store;  // of spare rows and the layouts of rows: the content has none of them
};

}  // namespace engine
