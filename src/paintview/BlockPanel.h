#pragma once

#include <functional>
#include <vector>

#include "engine/widgets/ScrollArea.h"
#include "framework/events/Painting.h"
#include "paintview/BlockItem.h"

namespace vessa {

// The palette: a scrollable row of all colours, the finished ones at its end. Its buttons ignore touches
// while the row scrolls to a finished colour or closes a gap.
class BlockPanel : public Component {
public:
  using Done = std::function<void()>;

  void InitData(const std::vector<RuntimeRoomGroupPtr>& groups);  // groups: sorted by number
  void Clear();  // stops all animations without calling their callbacks; no colour is selected then

  BlockItem* GetCurSelItem() const { return m_curSelItem.Get(); }
  BlockItem* FindItem(int groupID) const;
  int GetItemIndex(int groupID) const;  // -1: not found
  // Returns the first unfinished colour from startIndex on, otherwise the nearest one before. Null: all are
  // finished.
  BlockItem* GetUnFinishItem(int startIndex) const;
  std::vector<int> GetUnFinishGroups() const;  // unfinished colours from left to right
  bool IsItemFullVisible(const BlockItem& item) const;
  void RefreshItemFillAmount(int groupID);

  // Selects the first unfinished colour. Whenever a colour is selected, onSelItem is raised first, then
  // UIBridge::onClickColorBlock.
  void SelectFirstItem(bool isManual);
  // Selects the colour that GetUnFinishItem(index) returns. If all colours are finished, deselects the
  // current one.
  void SelectNextItem(int index);
  void SelectItemByGroupId(int groupID, bool isManual);
  void UnSelectCurItem();
  Event<BlockItem*, bool /* isManual */> onSelItem;

  void AdjustItemToMiddle(const BlockItem& item, Done onFinish);
  // The next three functions are the steps after a colour is finished: its check mark appears, its button
  // flies to the end, and the other buttons close the gap.
  void PlayItemFinishAnimation(BlockItem& item, Done onFinish)
  {
    item.PlayFinishAnimation(std::move(onFinish));
  }
  void MoveItemToLast(BlockItem& item);
  void LayoutWithEffect(Done onFinish);

  void PlayTipSelAnimation();  // the visible colours bounce, one after another
  bool IsPlayingAnimation() const { return m_onCentred || m_relayout.IsActive(); }

  void OnCreated() override;

private:
  using Trigger = ClickColorBlockArgs::TriggerType;

  void OnClickItem(BlockItem& item);
  void Select(BlockItem& item, bool isManual, Trigger trigger);
  void Layout();
  float GetLeft(const BlockItem& item) const;  // left edge of the button, relative to the visible area
  float GetViewWidth() const;
  void ScrollBy(float movement, Done onCentred);
  void BringNeighbourIntoView(const BlockItem& item);

  Ref<BlockItem> m_template_blockItem;
  Ref<ScrollArea> m_scrollRect;
  float m_spaceX = 30;
  float m_margin = 45;
  float m_adjustScale = 1;

  // Buttons from left to right. Those after the first m_itemCount are inactive, because the picture has fewer
  // colours.
  std::vector<Ref<BlockItem>> m_itemList;
  int m_itemCount = 0;
  Ref<BlockItem> m_curSelItem;
  Sequence m_scroll, m_relayout;
  Done m_onCentred;
  float m_detourShare = 0;  // remaining part of the buttons' way to their new places, from 1 to 0
  std::vector<Done> m_onLaidOut;

  REFLECT_FIELDS(BlockPanel, m_template_blockItem, m_scrollRect, m_spaceX, m_margin)
};

}  // namespace vessa
