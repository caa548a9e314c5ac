#include "paintview/BlockPanel.h"

#include <algorithm>

#include "engine/scene/Motion.h"
#include "framework/events/Painting.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

static constexpr float layoutTime = 0.2f, scrollTime = 0.4f;

void BlockPanel::OnCreated()
{
  m_adjustScale = GameUtil::GetProportion_DesignSizeAndCanvasSize();
  m_spaceX *= m_adjustScale;
}

void BlockPanel::InitData(const std::vector<RuntimeRoomGroupPtr>& groups)
{
  Clear();
  SceneObject& content = m_scrollRect->GetContent();
  while (m_itemList.size() < groups.size()) {
    SceneObject& copy = m_template_blockItem->GetObject().CopyTo(content);
    copy.SetActive(true);
    m_itemList.push_back(copy.Get<BlockItem>());
    m_itemList.back()->SetAdjustScale(m_adjustScale);
    m_itemList.back()->SetOnClick([this](BlockItem& item) { OnClickItem(item); });
  }
  m_itemCount = int(groups.size());
  for (int i = 0; i < int(m_itemList.size()); ++i) {
    m_itemList[i]->GetObject().SetActive(i < m_itemCount);
    if (i < m_itemCount)
      m_itemList[i]->Refresh(groups[i]);
  }
  std::stable_partition(m_itemList.begin(), m_itemList.begin() + m_itemCount,
                        [](const Ref<BlockItem>& item) { return !item->IsFinish(); });
  m_scrollRect->StopMovement();
  content.SetPosition({0, 0});
  Layout();
}

void BlockPanel::Clear()
{
  m_curSelItem = nullptr;
  for (Sequence* sequence : {&m_scroll, &m_relayout})
    sequence->Kill();
  m_onCentred = nullptr;
  m_onLaidOut.clear();
  for (int i = 0; i < m_itemCount; ++i)
    m_itemList[i]->EndAnimations();
}

BlockItem* BlockPanel::FindItem(int groupID) const
{
  const int index = GetItemIndex(groupID);
  return index < 0 ? nullptr : m_itemList[index].Get();
}

int BlockPanel::GetItemIndex(int groupID) const
{
  for (int i = 0; i < m_itemCount; ++i) {
    if (m_itemList[i]->GetGroupID() == groupID)
      return i;
  }
  return -1;
}

BlockItem* BlockPanel::GetUnFinishItem(int startIndex) const
{
  for (int i = std::max(startIndex, 0); i < m_itemCount; ++i) {
    if (!m_itemList[i]->IsFinish())
      return m_itemList[i].Get();
  }
  for (int i = std::min(startIndex, m_itemCount) - 1; i >= 0; --i) {
    if (!m_itemList[i]->IsFinish())
      return m_itemList[i].Get();
  }
  return nullptr;
}

std::vector<int> BlockPanel::GetUnFinishGroups() const
{
  std::vector<int> groups;
  for (int i = 0; i < m_itemCount; ++i) {
    if (!m_itemList[i]->IsFinish())
      groups.push_back(m_itemList[i]->GetGroupID());
  }
  return groups;
}

void BlockPanel::RefreshItemFillAmount(int groupID)
{
  if (BlockItem* const item = FindItem(groupID))
    item->RefreshFillAmount();
}

void BlockPanel::Layout()
{
  float x = m_margin;
  for (int i = 0; i < m_itemCount; ++i) {
    BlockItem& item = *m_itemList[i];
    const float width = item.GetWidth();
    if (!item.IsFlying())
      item.SetX(x + width / 2 + item.detour * m_detourShare);
    x += width + m_spaceX;
  }
  m_scrollRect->GetContent().SetWidth(x - m_spaceX + m_margin);
}

// Moves the buttons to their new places, from wherever they are now, even in the middle of another movement.
void BlockPanel::LayoutWithEffect(Done onFinish)
{
  if (onFinish)
    m_onLaidOut.push_back(std::move(onFinish));
  std::vector<float> from;
  for (int i = 0; i < m_itemCount; ++i)
    from.push_back(m_itemList[i]->GetX());
  m_detourShare = 0;
  Layout();
  for (int i = 0; i < m_itemCount; ++i)
    m_itemList[i]->detour = from[i] - m_itemList[i]->GetX();
  m_relayout.Kill();
  m_relayout = Tween(1, 0, layoutTime, [this](float share) {
    m_detourShare = share;
    Layout();
  });
  m_relayout.OnComplete([this] {
    for (const Done& done : std::exchange(m_onLaidOut, {}))
      done();
  });
}

float BlockPanel::GetViewWidth() const
{
  return m_scrollRect->GetViewport().GetRect().width;
}

float BlockPanel::GetLeft(const BlockItem& item) const
{
  return item.GetX() + m_scrollRect->GetContentPosition().x - item.GetObject().GetRect().width / 2;
}

bool BlockPanel::IsItemFullVisible(const BlockItem& item) const
{
  const float left = GetLeft(item);
  return left >= 0 && left + item.GetObject().GetRect().width <= GetViewWidth();
}

// Scrolls the row by this distance. A drag or another call interrupts the scrolling. onCentred is called even
// then, but not after Clear().
void BlockPanel::ScrollBy(float movement, Done onCentred)
{
  const SceneObject& content = m_scrollRect->GetContent();
  const float from = content.GetPosition().x,
              least = std::min(GetViewWidth() - content.GetRect().width, 0.0f);
  const float target = std::clamp(from + movement, least, 0.0f);
  if (!m_scrollRect->IsDragged())
    m_scrollRect->AnimateTo({target, 0}, scrollTime);
  m_scroll.Kill();
  const Done interrupted = std::exchange(m_onCentred, std::move(onCentred));
  m_scroll = Tween();
  m_scroll.AppendInterval(scrollTime).OnComplete([this] {
    if (const Done done = std::exchange(m_onCentred, nullptr))
      done();
  });
  if (interrupted)
    interrupted();
}

void BlockPanel::AdjustItemToMiddle(const BlockItem& item, Done onFinish)
{
  ScrollBy(GetViewWidth() / 2 - GetLeft(item) - item.GetObject().GetRect().width / 2, std::move(onFinish));
}

// Scrolls the neighbour of a selected colour into view, so that the player can touch it next.
void BlockPanel::BringNeighbourIntoView(const BlockItem& item)
{
  const int index = GetItemIndex(item.GetGroupID());
  const bool isLeft = GetLeft(item) + item.GetObject().GetRect().width / 2 <= GetViewWidth() / 2;
  const int next = std::clamp(index + (isLeft ? -1 : 1), 0, m_itemCount - 1);
  const BlockItem& neighbour = *m_itemList[next];
  if (IsItemFullVisible(neighbour))
    return;
  const float left = GetLeft(neighbour), right = left + neighbour.GetObject().GetRect().width;
  ScrollBy(isLeft ? m_spaceX - left : GetViewWidth() - m_spaceX - right, nullptr);
}

void BlockPanel::OnClickItem(BlockItem& item)
{
  if (item.IsFinish() || IsPlayingAnimation())
    return;
  if (&item == m_curSelItem.Get())
    UIBridge::onClickColorBlock.Raise({true, item.GetGroupID(), Trigger::Manual});
  else
    Select(item, true, Trigger::Manual);
}

void BlockPanel::Select(BlockItem& item, bool isManual, Trigger trigger)
{
  UnSelectCurItem();
  m_curSelItem = &item;
  item.PlaySelectAnimation(true, [this] { Layout(); });
  BringNeighbourIntoView(item);
  onSelItem.Raise(&item, isManual);
  UIBridge::onClickColorBlock.Raise({false, item.GetGroupID(), trigger});
}

void BlockPanel::UnSelectCurItem()
{
  if (BlockItem* const item = m_curSelItem.Get())
    item->PlaySelectAnimation(false, [this] { Layout(); });
  m_curSelItem = nullptr;
}

void BlockPanel::SelectFirstItem(bool isManual)
{
  BlockItem* const item = GetUnFinishItem(0);
  if (!item)
    return;
  m_scrollRect->StopMovement();
  m_scrollRect->GetContent().SetPosition({0, 0});
  Select(*item, isManual, Trigger::FirstAutoSelected);
}

void BlockPanel::SelectNextItem(int index)
{
  if (BlockItem* const item = GetUnFinishItem(index))
    Select(*item, false, Trigger::AutoSelected);
  else
    UnSelectCurItem();
}

void BlockPanel::SelectItemByGroupId(int groupID, bool isManual)
{
  BlockItem* const item = FindItem(groupID);
  if (item && item != m_curSelItem.Get() && !item->IsFinish() && !IsPlayingAnimation())
    Select(*item, isManual, Trigger::Manual);
}

void BlockPanel::MoveItemToLast(BlockItem& item)
{
  const auto place = m_itemList.begin() + GetItemIndex(item.GetGroupID());
  std::rotate(place, place + 1, m_itemList.begin() + m_itemCount);
  const float end = m_scrollRect->GetContent().GetRect().width - m_margin - item.GetWidth() / 2;
  // Lays out again, because colours may have been finished or selected during the flight.
  item.FlyTo(end, [this] { LayoutWithEffect(nullptr); });
}

void BlockPanel::PlayTipSelAnimation()
{
  int count = 0;
  for (int i = 0; i < m_itemCount; ++i) {
    const float left = GetLeft(*m_itemList[i]);
    if (left < GetViewWidth() && left + m_itemList[i]->GetObject().GetRect().width > 0)
      m_itemList[i]->PlayBounce(0.11f * count++);
  }
}

}  // namespace vessa
