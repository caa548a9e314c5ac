#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Layout.h"
#include "engine/widgets/ScrollArea.h"
#include "ui/lists/ScrollViewItem.h"

namespace vessa {

// A list of any length. Only what lies in the viewport has objects; they are copies of named templates and
// are used again as the content moves. It scrolls in one direction. Positions count from the upper left
// corner of the content, y upwards, so a list that has scrolled down has a content position above 0.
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

  // Data
  virtual void AddData(ScrollViewItemDataPtr data);
  void InsertData(int index, ScrollViewItemDataPtr data);
  void DeleteData(int index);
  virtual ScrollViewItemData* GetDataByIndex(int index) const;
  virtual int GetDataCount() const { return int(m_dataList.size()); }
  const std::vector<ScrollViewItemDataPtr>& GetDataList() const { return m_dataList; }
  int FindItemDataIndex(
      const std::function<bool(const ScrollViewItemData&)>& fits) const;  // -1: there is none
  // Searched from this index outwards; -1: there is none.
  int FindEntry(const std::string& id, int from) const;
  virtual void ClearData();
  virtual void Clear();
  virtual void ClearImmediately();
  // Takes the place of Clear, AddData and Refresh where a list changes under the player's eyes. The first
  // entry in view that is still listed, by its id, stays where it is, at rest, under a finger and in a fling.
  // Those that were there before are left alone.
  void ShowData(const std::vector<ScrollViewItemDataPtr>& entries);

  // What is shown
  virtual void RefreshItem();
  virtual void ForeachItem(const ItemCallback& callback);
  virtual ScrollViewItem* FindItem(const std::any& para);
  ScrollViewItem* FindItemWhere(const std::function<bool(const ScrollViewItem&)>& fits);
  virtual void RecycleAllItem(bool recycleImmediately);
  ScrollViewItem* GetFirstItem() const { return m_firstItem; }
  ScrollViewItem* GetLastItem() const { return m_lastItem; }
  int GetFirstItemIndex() const { return m_firstItem ? m_firstItem->GetDataIndex() : 0; }

  // Moving. Refused while an animated scroll runs; what is refused never calls back.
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
  float m_dragX = 0, m_dragY = 0;  // canvas units that a finger moves before the list takes its drag
  float MinContentHeigth = 0;

  Event<Vec2, PointerEvent> OnTouchScrollBegin;   // where it was pressed
  Event<Vec2, Vec2, PointerEvent> OnTouchScroll;  // from, to
  Event<Vec2, Vec2, PointerEvent> OnTouchScrollEnd;
  Event<> OnWheelEnd;                   // it has come to rest
  Event<bool, Vec2, Vec2> OnScrolling;  // dragged; the content's position before and now
  Event<Vec2, Vec2> OnValueChanged;     // every frame, moved or not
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
  // Brings in what has come into view on this side and takes away what has left on the other, ten at a time.
  // False: there is more to do in the next frame.
  virtual bool FillEnd();
  virtual bool FillStart();
  virtual int GetItemsInRow() const { return 1; }
  using Entries = std::vector<ScrollViewItemDataPtr>;
  struct SeenEntry {
    std::string id;
    int index;
    Vec2 corner;  // the upper left one, in the viewport
  };
  // From ShowData: takes the entries and gives them their places.
  virtual void Arrange(const Entries& entries);
  // The first of those that were seen, and are still listed, is about to be moved back to its height.
  virtual void KeepColumn(const std::vector<SeenEntry>& seen, const Entries& entries)
  {
    (void)seen, (void)entries;
  }
  // For lists that can tell it quickly: none of the entries before this one is in view.
  virtual int SkipHiddenStart() const { return 0; }
  virtual void HandleScroll(Direction direction, Vec2 from, Vec2 to);

  ScrollViewItem* GetItem(const std::string& templateName);
  void ActivateItem(ScrollViewItem& item, int siblingIndex);
  virtual void FillItem(ScrollViewItem& item, const ScrollViewItemData& data);
  void ReadyRecycleItem(ScrollViewItem* item);
  void AppendLastItem(ScrollViewItem& item);
  void InsertFirstItem(ScrollViewItem& item);
  void CheckWaitRecycleItem();
  // Takes an item, shows it with this entry and puts it at its place. Null: there is no such template.
  ScrollViewItem* ShowItem(const ScrollViewItemData& data, bool atEnd);
  Vec2 GetSize(const ScrollViewItemData& data) const;
  Rect GetViewRect(const ScrollViewItemData& data) const;
  Rect GetViewBox() const;  // the viewport, from its upper left corner
  Vec2 GetScreenToCanvas() const;
  virtual Vec2 CalculateContentTargetPosByItem(const ScrollViewItemData& data, ScrollViewMoveType type) const;
  void DoContentScroll(Vec2 position, float time, Done onFinish);
  ScrollArea* GetOuterArea() const;

  Maybe<SceneObject> m_templatePool;  // holds the templates
  Maybe<SceneObject> m_itemPool;      // holds what waits to be used again
  std::vector<Ref<SceneObject>> m_templateList;
  Padding m_padding;
  Vec2 m_space;
  std::vector<ScrollViewItemDataPtr> m_dataList;
  ScrollViewItem* m_firstItem = nullptr;
  ScrollViewItem* m_lastItem = nullptr;
  double m_dragStartTime = 0, m_dragEndTime = 0;

private:
  // Whom the present drag moves. Until it has gone far enough, and along which axis, that is open.
  enum class DragTaker : std::int32_t { Nobody, This, Outer };

  ScrollViewItem* CreateItem(const std::string& templateName);
  SceneObject* FindTemplate(const std::string& name) const;
  void CutItem(ScrollViewItem& item);
  std::vector<SeenEntry> ListSeenEntries() const;
  bool KeepInPlace(std::vector<SeenEntry> seen, const Entries& entries);

  Maybe<SceneObject> m_subContent;  // follows the content
  std::vector<ScrollViewItem*> m_waitRecycleItemList;
  std::vector<ScrollViewItem*> m_itemPoolList;
  bool m_isInit = false;
  DragTaker m_dragTaker = DragTaker::Nobody;
  PointerEvent m_dragEvent;  // cancelled, unless the finger was lifted
  Vec2 m_preTouchPos;
  Vec2 m_contentPreAnchoredPosition;
  bool m_hasMoreToFill = false;
  bool m_keepsItems = false;

  REFLECT_FIELDS_FROM(ScrollView, ScrollArea, m_isCanDrag, m_dragX, m_dragY, m_templatePool, m_itemPool,
                      m_templateList, m_padding, m_space, m_subContent, MinContentHeigth)
};

}  // namespace vessa
