#pragma once

#include "ui/lists/ScrollView.h"

namespace vessa {

// Shows one page at a time, and always comes to rest on a whole page. Only the main page and the neighbour
// that is being dragged in have objects. Call Init, add data, then InitItem.
class PageView : public ScrollView {
public:
  void InitItem(int startIndex = 0);

  void AddData(ScrollViewItemDataPtr data) override;
  void Clear() override;
  void ForeachItem(const ItemCallback& callback) override;
  void RecycleAllItem(bool recycleImmediately) override;
  void ScrollToItem(int index, Done onFinish = nullptr) override;
  void MoveToItem(int index, ScrollViewMoveType type = ScrollViewMoveType::Middle) override;
  using ScrollView::ScrollToItem;
  // Turns by this number of pages, for buttons and the mouse wheel. A turn that is still running is completed
  // at once.
  void Turn(int pages);

  ScrollViewItem* GetMainItem() const { return m_mainItem; }
  ScrollViewItem* GetBackupItem() const { return m_backupItem; }
  // Returns the page that a running turn leads to, otherwise the main page.
  ScrollViewItem* GetNextMainItem() const;

  float m_minlimitDragTime = 0.03f;  // in seconds; a shorter drag never turns a page
  // in seconds; a drag that takes longer only turns the page if the page was moved by half
  float m_maxLimitDragTime = 0.5f;
  float m_limitDragDistance = 100;  // distance in screen pixels that a flick needs
  float moveTime = 0.3f;

  // The parameters are the page that the view moves to, and false for a call of ScrollToItem() or true for
  // any other movement.
  Event<ScrollViewItem*, bool> OnBeginScrollToItem;
  Event<ScrollViewItem*, bool> OnFinishScrollToItem;

  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(Vec2 notches) override;  // turns one page for a whole notch, at most every 0.25 s
  void OnDisabled() override;

protected:
  void OnLateUpdate() override;
  void OnLayout() override;
  void UpdateContentSize() override;
  void OnBeforeLayout() override { UpdateContentSize(); }
  void OnCalculateItemPos() override {}
  void OnRefresh() override;
  void OnInsertData(int index, ScrollViewItemDataPtr data) override;
  void OnDeleteData(int index) override;

private:
  // Returns how far a movement goes towards later pages.
  float Along(Vec2 vector) const { return m_horizontal ? -vector.x : vector.y; }
  Vec2 GetAlignedPosition(const ScrollViewItem& page) const;
  ScrollViewItem* VerifyItem(ScrollViewItem* present, const ScrollViewItemData& data);
  void SetMainItem(ScrollViewItem* item);
  void ReleaseBackup();
  ScrollViewItem* BringBackup(int index);
  void CheckItem();
  void TurnAfterDrag(float moved, float time);
  void AnimateToItem(int index, float time, bool isAuto, Done onFinish);
  void FinishScroll(bool isAuto, ScrollViewItem* target, const Done& onFinish);

  ScrollViewItem* m_mainItem = nullptr;
  ScrollViewItem* m_backupItem = nullptr;
  int m_goal = 0;               // index of the page that the view turns to
  float m_notches = 0;          // sum of small wheel movements, less than a whole notch
  double m_wheelTurnTime = -1;  // real time in seconds at which the wheel last turned a page

  REFLECT_FIELDS_FROM(PageView, ScrollView, m_minlimitDragTime, m_maxLimitDragTime, m_limitDragDistance,
                      moveTime)
};

}  // namespace vessa
