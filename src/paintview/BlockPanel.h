#pragma once

#include <functional>
#include <vector>

#include "engine/widgets/ScrollArea.h"
#include "framework/events/Painting.h"
#include "paintview/BlockItem.h"

namespace vessa {

// The palette: a strip of all colours, the finished ones at its end. While it scrolls by itself or closes up,
// its swatches answer no touches.
class BlockPanel : public Component {
public:
  using Done = std::function<void()>;

  void InitData(const std::vector<RuntimeRoomGroupPtr>& groups);  // by their numbers
  void Clear();  // the window has gone: everything rests, nobody is called

  BlockItem* GetCurSelItem() const { return m_curSelItem.Get(); }
  BlockItem* FindItem(int groupID) const;
  int GetItemIndex(int groupID) const;               // -1: there is none
  BlockItem* GetUnFinishItem(int startIndex) const;  // from there on, else the nearest before it
  std::vector<int> GetUnFinishGroups() const;        // in their order
  bool IsItemFullVisible(const BlockItem& item) const;
  void RefreshItemFillAmount(int groupID);

  // Each choice is told to onSelItem and then to the painting.
  void SelectFirstItem(bool isManual);
  void SelectNextItem(int index);  // without an unfinished colour nothing stays selected
  void SelectItemByGroupId(int groupID, bool isManual);
  void UnSelectCurItem();
  Event<BlockItem*, bool /* isManual */> onSelItem;

  void AdjustItemToMiddle(const BlockItem& item, Done onFinish);
  // The last steps of a colour: its check mark, its flight to the end, and the others closing up.
  void PlayItemFinishAnimation(BlockItem& item, Done onFinish)
  {
    item.PlayFinishAnimation(std::move(onFinish));
  }
  void MoveItemToLast(BlockItem& item);
  void LayoutWithEffect(Done onFinish);

  void PlayTipSelAnimation();  // the colours in view nod, one after the other
  bool IsPlayingAnimation() const { return m_onCentred || m_relayout.IsActive(); }

  void OnCreated() override;

private:
  using Trigger = ClickColorBlockArgs::TriggerType;

  void OnClickItem(BlockItem& item);
  void Select(BlockItem& item, bool isManual, Trigger trigger);
  void Layout();
  float GetLeft(const BlockItem& item) const;  // in the viewport
  float GetViewWidth() const;
  void ScrollBy(float movement, Done onCentred);
  void BringNeighbourIntoView(const BlockItem& item);

  Ref<BlockItem> m_template_blockItem;
  Ref<ScrollArea> m_scrollRect;
  float m_spaceX = 30;
  float m_margin = 45;
  float m_adjustScale = 1;

  // From the left. Those that the picture doesn't need are switched off and wait behind the others.
  std::vector<Ref<BlockItem>> m_itemList;
  int m_itemCount = 0;
  Ref<BlockItem> m_curSelItem;
  Sequence m_scroll, m_relayout;
  Done m_onCentred;
  float m_detourShare = 0;  // what is left of the swatches' way to their new places
  std::vector<Done> m_onLaidOut;

  REFLECT_FIELDS(BlockPanel, m_template_blockItem, m_scrollRect, m_spaceX, m_margin)
};

}  // namespace vessa
