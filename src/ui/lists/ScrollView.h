#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "engine/scene/Layout.h"
#include "engine/widgets/ScrollArea.h"
#include "ui/lists/ScrollItemPool.h"

namespace vessa {

// List with any number of entries, which scrolls in one direction. Only entries in the viewport have objects,
// called items. These are copies of named templates, and they are reused while the list scrolls. Positions
// count from the content's upper left corner with y upwards, so the content's own y is above 0 after
// scrolling down.
//
// Call Init, add data, then Refresh(true).
class ScrollView : public ScrollArea {
public:
  enum class ScrollViewMoveType : std::int32_t { Middle, Top };
  enum class Direction : std::int32_t { Left, Up, Right, Down };
  using ItemCallback = std::function<void(ScrollViewItem&)>;
  using Done = std::function<void()>;

  void Init();
  bool IsInit() const { return m_isInit; }
  void Refresh(bool isClamp);
  void Layout();

  // The functions below change and find entries, the data that the list shows.
  virtual void AddData(ScrollViewItemDataPtr data);
  void InsertData(int index, ScrollViewItemDataPtr data);
  void DeleteData(int index);
  virtual ScrollViewItemData* GetDataByIndex(int index) const;
  virtual int GetDataCount() const { return int(m_dataList.size()); }
  const std::vector<ScrollViewItemDataPtr>& GetDataList() const { return m_dataList; }
  // FindItemDataIndex() returns the index of the nearest entry that fits, FindEntry() that of the entry with
  // this id. Both search from the index "from" outwards and return -1 if they find nothing.
  int FindItemDataIndex(const std::function<bool(const ScrollViewItemData&)>& fits, int from = 0) const;
  int FindEntry(const std::string& id, int from) const;
  virtual void ClearData();
  virtual void Clear();
  virtual void ClearImmediately();
  // Replaces all entries of a visible list, instead of Clear, AddData and Refresh. Most of the visible
  // entries that are still listed, by their ids, keep their position in the direction of scrolling, even
  // during a drag or a fling. Items that show the same entry as before aren't refreshed.
  void ShowData(const std::vector<ScrollViewItemDataPtr>& entries);

  // Functions for items. An item is the scene object that shows a visible entry.
  virtual void RefreshItem();
  virtual void ForeachItem(const ItemCallback& callback);
  virtual ScrollViewItem* FindItem(const std::any& para);
  ScrollViewItem* FindItemWhere(const std::function<bool(const ScrollViewItem&)>& fits);
  virtual void RecycleAllItem(bool recycleImmediately);
  // Use ForeachItem() for loops that may change the list.
  const std::deque<ScrollViewItem*>& GetItems() const { return m_items; }
  ScrollViewItem* GetFirstItem() const { return m_items.empty() ? nullptr : m_items.front(); }
  ScrollViewItem* GetLastItem() const { return m_items.empty() ? nullptr : m_items.back(); }
  int GetFirstItemIndex() const { return m_items.empty() ? 0 : m_items.front()->GetDataIndex(); }

  // ScrollToItem(), ScrollToPos() and MoveToItem() do nothing while an animated scroll runs, and then never
  // call onFinish.
  virtual void ScrollToItem(int index, Done onFinish = nullptr)
  {
    ScrollToItem(index, 0.5f, std::move(onFinish));
  }
  virtual void ScrollToItem(int index, float time, Done onFinish = nullptr);
  virtual void ScrollToPos(Vec2 position, float time, Done onFinish = nullptr);
  virtual void MoveToItem(int index, ScrollViewMoveType type = ScrollViewMoveType::Middle);
  virtual void StopScroll(bool isInvokeComplete = false);
  Vec2 CalculateContentTargetPosByItemIndex(int index,
                                            ScrollViewMoveType type = ScrollViewMoveType::Middle) const;
  void SetContentPosition(Vec2 position, bool isClamp);
  using ScrollArea::SetContentPosition;
  void ShiftContent(Vec2 by) override;
  void ClampContentPosition();
  virtual Vec2 GetClampContentPosition(Vec2 position) const;
  virtual bool IsAutoScrolling() const;
  bool IsTweening() const { return IsAnimated(); }
  bool IsDrag() const { return IsDragged(); }
  bool IsTriggerScroll() const { return m_dragTaker == DragTaker::This; }

  void SetPadding(const Padding& padding) { m_padding = padding; }
  const Padding& GetPadding() const { return m_padding; }
  void SetSpace(Vec2 space) { m_space = space; }
  Vec2 GetSpace() const { return m_space; }
  void SetSubContent(SceneObject* subContent) { m_subContent = subContent; }

  bool m_isCanDrag = true;
  float m_dragX = 0, m_dragY = 0;  // distance in canvas units that a finger must move before the list scrolls
  float MinContentHeigth = 0;

  Event<Vec2, PointerEvent> OnTouchScrollBegin;  // parameters: where the touch began, the touch
  // parameters: last and present position of the touch, the touch
  Event<Vec2, Vec2, PointerEvent> OnTouchScroll;
  Event<Vec2, Vec2, PointerEvent> OnTouchScrollEnd;
  Event<> OnWheelEnd;  // raised when the list has come to rest after using the mouse wheel
  // parameters: whether the list is dragged, last and present position of the content
  Event<bool, Vec2, Vec2> OnScrolling;
  Event<Vec2, Vec2> OnValueChanged;  // raised in every frame, even if the list rests
  Event<Vec2, Vec2> OnScrollUp, OnScrollDown, OnScrollLeft, OnScrollRight;
  Event<ScrollViewItem*> OnActivateItem, OnRecycleItem, OnBeforeRefreshItem, OnAfterRefreshItem;
  Event<Direction> OnReuseItem;

  void OnCreated() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(Vec2 notches) override;
  void OnLateFrame() override;

protected:
  void OnMoverEnded(Mover mover) override;
  virtual void OnInit();
  virtual void OnBeforeLayout() {}
  virtual void OnLayout() {}
  virtual void OnAfterLayout() {}
  virtual void OnLateUpdate();
  virtual void OnCalculateItemPos();
  virtual void OnCalculateItemPosByHorizontal();
  virtual void OnCalculateItemPosByVertical();
  virtual void UpdateContentSize();
  virtual void OnRefresh();
  virtual void OnInsertData(int index, ScrollViewItemDataPtr data);
  virtual void OnDeleteData(int index);
  virtual void SetContentWidth(float width);
  virtual void SetContentHeight(float height);
  // FillEnd() creates items that have come into view at the end of the list, and removes items that have left
  // the viewport at the start. FillStart() does the opposite. Each handles about ten items in a frame, and
  // returns false if there is more to do in the next one.
  virtual bool FillEnd();
  virtual bool FillStart();
  virtual int GetItemsInRow() const { return 1; }
  // Returns the index of an entry before which none is visible. For lists that can find this out quickly.
  virtual int SkipHiddenStart() const { return 0; }
  virtual void HandleScroll(Direction direction, Vec2 from, Vec2 to);

  void ActivateItem(ScrollViewItem& item, int siblingIndex);
  virtual void FillItem(ScrollViewItem& item, const ScrollViewItemData& data);
  void CheckWaitRecycleItem();
  // Takes an item from the pool, shows the entry on it and places it. Returns null if the template doesn't
  // exist.
  ScrollViewItem* ShowItem(const ScrollViewItemData& data, bool atEnd);
  Vec2 GetSize(const ScrollViewItemData& data) const;
  Rect GetViewRect(const ScrollViewItemData& data) const;
  Rect GetViewBox() const;  // rectangle of the viewport, from its upper left corner
  Vec2 GetScreenToCanvas() const;
  virtual Vec2 CalculateContentTargetPosByItem(const ScrollViewItemData& data, ScrollViewMoveType type) const;
  void DoContentScroll(Vec2 position, float time, Done onFinish);
  ScrollArea* GetOuterArea() const;

  Maybe<SceneObject> m_templatePool;  // parent object of the templates
  Maybe<SceneObject> m_itemPool;      // parent object of unused items
  std::vector<Ref<SceneObject>> m_templateList;
  Padding m_padding;
  Vec2 m_space;
  std::vector<ScrollViewItemDataPtr> m_dataList;
  ScrollItemPool m_pool;
  double m_dragStartTime = 0, m_dragEndTime = 0;

private:
  // Which list the present drag scrolls. "Nobody" until the finger has moved far enough to show its
  // direction.
  enum class DragTaker : std::int32_t { Nobody, This, Outer };

  struct SeenEntry {
    std::string id;
    int index;
    Vec2 corner;  // upper left corner of the entry, in the viewport
  };
  std::vector<SeenEntry> ListSeenEntries() const;
  bool KeepInPlace(std::vector<SeenEntry> seen);

  Maybe<SceneObject> m_subContent;      // object that moves with the content
  std::deque<ScrollViewItem*> m_items;  // the items on the screen, in the order of their entries
  bool m_isInit = false;
  DragTaker m_dragTaker = DragTaker::Nobody;
  // Latest event of the present drag. It is marked as cancelled until the finger is lifted.
  PointerEvent m_dragEvent;
  Vec2 m_preTouchPos;
  Vec2 m_contentPreAnchoredPosition;
  bool m_hasMoreToFill = false;
  bool m_keepsItems = false;

  REFLECT_FIELDS_FROM(ScrollView, ScrollArea, m_isCanDrag, m_dragX, m_dragY, m_templatePool, m_itemPool,
                      m_templateList, m_padding, m_space, m_subContent, MinContentHeigth)
};

}  // namespace vessa
