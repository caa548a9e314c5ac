#include "paintview/BlockPanel.h"

#include <algorithm>

#include "engine/Motion.h"

namespace vessa {

static constexpr float layoutTime = 0.2f, scrollTime = 0.4f;

void BlockPanel::InitData(const std::vector<RuntimeRoomGroupPtr>& groups)
{
  Clear();
  SceneObject& content = m_scrollRect->GetContent();
  while (m_itemList.size() < groups.size()) {
    SceneObject& copy = m_template_blockItem->GetObject().CopyTo(content);
    copy.SetActive(true);
    m_itemList.push_back(copy.Get<BlockItem>());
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
  Layout(0);
}

void BlockPanel::Clear()
{
  m_curSelItem = nullptr;
  m_scroll.Kill();
  m_bounce.Kill();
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

void BlockPanel::RefreshItemFillAmount(int groupID)
{
  if (BlockItem* const item = FindItem(groupID))
    item->RefreshFillAmount();
}

// Places

void BlockPanel::Layout(float seconds)
{
  float x = m_margin;
  for (int i = 0; i < m_itemCount; ++i) {
    BlockItem& item = *m_itemList[i];
    const float width = item.GetWidth();
    if (!item.IsFlying())
      item.MoveTo(x + width / 2, seconds);
    x += width + m_spaceX;
  }
  m_scrollRect->GetContent().SetWidth(x - m_spaceX + m_margin);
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

void BlockPanel::ScrollBy(float movement, Done onFinish)
{
  SceneObject& content = m_scrollRect->GetContent();
  const float least = std::min(GetViewWidth() - content.GetRect().width, 0.0f);
  const float target = std::clamp(content.GetPosition().x + movement, least, 0.0f);
  m_scrollRect->StopMovement();
  m_scroll.Kill();
  m_scroll = Tween();
  m_scroll.Append(MoveTo(content, {target, content.GetPosition().y}, scrollTime))
      .OnComplete(std::move(onFinish));
}

void BlockPanel::AdjustItemToMiddle(BlockItem& item, Done onFinish)
{
  ScrollBy(GetViewWidth() / 2 - GetLeft(item) - item.GetObject().GetRect().width / 2, std::move(onFinish));
}

// So that the next colour can be touched without scrolling.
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

// Selection

void BlockPanel::OnClickItem(BlockItem& item)
{
  if (item.IsFinish() || m_bounce.IsActive())
    return;
  if (&item == m_curSelItem.Get())
    UIBridge::onClickColorBlock.Raise({true, item.GetGroupID(), Trigger::Manual});
  else
    Select(item, Trigger::Manual);
}

void BlockPanel::Select(BlockItem& item, Trigger trigger)
{
  UnSelectCurItem();
  m_curSelItem = &item;
  item.PlaySelectAnimation(true, [this] { Layout(0); });
  BringNeighbourIntoView(item);
  onSelItem.Raise(&item);
  UIBridge::onClickColorBlock.Raise({false, item.GetGroupID(), trigger});
}

void BlockPanel::UnSelectCurItem()
{
  if (BlockItem* const item = m_curSelItem.Get())
    item->PlaySelectAnimation(false, [this] { Layout(0); });
  m_curSelItem = nullptr;
}

void BlockPanel::SelectFirstItem()
{
  if (BlockItem* const item = GetUnFinishItem(0))
    Select(*item, Trigger::FirstAutoSelected);
}

void BlockPanel::SelectNextItem(int index)
{
  if (BlockItem* const item = GetUnFinishItem(index))
    Select(*item, Trigger::AutoSelected);
  else
    UnSelectCurItem();
}

void BlockPanel::SelectItemByGroupId(int groupID)
{
  BlockItem* const item = FindItem(groupID);
  if (item && item != m_curSelItem.Get() && !item->IsFinish())
    Select(*item, Trigger::Manual);
}

// The end of a colour

void BlockPanel::PlayFinish(int groupID, Done onFinish)
{
  BlockItem* const item = FindItem(groupID);
  if (!item)
    return;
  if (m_curSelItem.Get() == item)
    UnSelectCurItem();
  const auto fly = [this, item, onFinish = std::move(onFinish)] {
    // Others may have finished meanwhile: it takes its place behind all of them.
    const auto place = m_itemList.begin() + GetItemIndex(item->GetGroupID());
    std::rotate(place, place + 1, m_itemList.begin() + m_itemCount);
    const float end = m_scrollRect->GetContent().GetRect().width - m_margin - item->GetWidth() / 2;
    item->FlyTo(end, [this] { Layout(layoutTime); });
    Layout(layoutTime);
    onFinish();
  };
  if (IsItemFullVisible(*item))
    item->PlayFinishAnimation(fly);
  else
    AdjustItemToMiddle(*item, [item, fly] { item->PlayFinishAnimation(fly); });
}

void BlockPanel::PlayTipSelAnimation(Done onFinish)
{
  int count = 0;
  for (int i = 0; i < m_itemCount; ++i) {
    const float left = GetLeft(*m_itemList[i]);
    if (left < GetViewWidth() && left + m_itemList[i]->GetObject().GetRect().width > 0)
      m_itemList[i]->PlayBounce(0.11f * count++);
  }
  m_bounce = Tween();
  m_bounce.AppendInterval(0.11f * count + 0.4f).OnComplete(std::move(onFinish));
}

}  // namespace vessa
