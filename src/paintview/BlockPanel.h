#pragma once

#include <functional>
#include <vector>

#include "engine/ScrollArea.h"
#include "framework/events/UIBridge.h"
#include "paintview/BlockItem.h"

namespace vessa {

// The palette: a strip of all colours, the finished ones at its end.
class BlockPanel : public Component {
public:
  using Done = std::function<void()>;

  void InitData(const std::vector<RuntimeRoomGroupPtr>& groups);  // by their numbers
  void Clear();  // the window has gone: everything rests, nobody is called

  BlockItem* GetCurSelItem() const { return m_curSelItem.Get(); }
  BlockItem* FindItem(int groupID) const;
  int GetItemIndex(int groupID) const;               // -1: there is none
  BlockItem* GetUnFinishItem(int startIndex) const;  // from there on, else the nearest before it
  bool IsItemFullVisible(const BlockItem& item) const;
  void RefreshItemFillAmount(int groupID);

  void SelectFirstItem();
  void SelectNextItem(int index);
  void SelectItemByGroupId(int groupID);
  void UnSelectCurItem();

  void AdjustItemToMiddle(BlockItem& item, Done onFinish);
  // The check mark, the flight to the end, and the others closing up.
  void PlayFinish(int groupID, Done onFinish);
  void PlayTipSelAnimation(Done onFinish);
  bool IsPlayingAnimation() const { return m_scroll.IsActive() || m_bounce.IsActive(); }

  Event<BlockItem*> onSelItem;

private:
  using Trigger = ClickColorBlockArgs::TriggerType;

  void OnClickItem(BlockItem& item);
  void Select(BlockItem& item, Trigger trigger);
  void Layout(float seconds);
  float GetLeft(const BlockItem& item) const;  // in the viewport
  float GetViewWidth() const;
  void ScrollBy(float movement, Done onFinish);
  void BringNeighbourIntoView(const BlockItem& item);

  Ref<BlockItem> m_template_blockItem;
  Ref<ScrollArea> m_scrollRect;
  float m_spaceX = 30;
  float m_margin = 45;

  std::vector<Ref<BlockItem>>
      m_itemList;  // from the left; those that the picture doesn't need are switched off
  int m_itemCount = 0;
  Ref<BlockItem> m_curSelItem;
  Sequence m_scroll, m_bounce;

  REFLECT_FIELDS(BlockPanel, m_template_blockItem, m_scrollRect, m_spaceX, m_margin)
};

}  // namespace vessa
