/*
 * Shows a long list with pooled objects for the entries in view. AppendItem() only records an
 * entry's start and length and extends the content; Refresh() then releases objects that left the
 * view and spawns those that entered it. Init() hooks this up to the scrolling. A locked entry
 * keeps its object while it is scrolled out of view.
 */
#include "ui/lists/ReuseScrollRect.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa {

void ReuseScrollRectItem::OnGet()
{
  // The pool hands out the same object many times, but OnInit() runs only the first time.
  if (!std::exchange(m_init, true))
    OnInit();
  ObjectPoolItem::OnGet();
}

void ReuseScrollRect::Init(float itemScale)
{
  if (m_horizontal == m_vertical)
    Log::Error("Take care about vertical and horizontal Attribute! They should be different!");
  m_itemScale = itemScale;
  // A repeated Init() changes the scale but doesn't subscribe a second time.
  if (!std::exchange(m_isInit, true))
    Subscribe(onMoved, &ReuseScrollRect::OnScrollRectValueChanged);
  for (const PairScrollRect& pair : m_pairList) {
    if (pair.item)
      pair.item->GetObject().SetActive(false);
  }
}

float ReuseScrollRect::GetViewPortHeight() const
{
  const Vec2 size = GetViewport().GetRect().Size();
  return m_vertical ? size.y : size.x;
}

float ReuseScrollRect::GetOffset() const
{
  // Scrolling on raises the content's y but lowers its x. The sign makes the offset grow in both
  // cases.
  return m_vertical ? GetContentPosition().y : -GetContentPosition().x;
}

bool ReuseScrollRect::IsShow(const ScrollRectItemData& data) const
{
  // With Start 300, Length 100 and offset 350, the entry begins at -50 and ends at 50, so it is
  // shown. Merely touching an edge counts too.
  const float from = data.Start - GetOffset();
  return from + data.Length >= 0 && from <= GetViewPortHeight();
}

ReuseScrollRectItem* ReuseScrollRect::FindTemplate(const std::string& name) const
{
  const auto pair = std::ranges::find(m_pairList, name, &PairScrollRect::name);
  if (pair != m_pairList.end() && pair->item)
    return pair->item.Get();
  Log::Error("name<" + name + "> can not be find!");
  return nullptr;
}

void ReuseScrollRect::AppendItem(const std::string& name, std::any data, float width)
{
  const ReuseScrollRectItem* const itemTemplate = FindTemplate(name);
  if (!itemTemplate)
    return;
  const Vec3 scale = itemTemplate->GetObject().GetScale();
  // A negative width means the template's own size: length 80 with scale 1 and m_itemScale 0.5
  // gives 40. A given width is taken unscaled.
  if (width < 0)
    width = itemTemplate->GetLength() * (m_vertical ? scale.y : scale.x) * m_itemScale;
  // Each entry starts where the one before ends. Refresh() relies on this order for its search.
  m_list.push_back({.name = name,
                    .data = std::move(data),
                    .Index = int(m_list.size()),
                    .Start = m_contentHeight,
                    .Length = width});
  m_contentHeight += width;
  if (m_vertical)
    GetContent().SetHeight(m_contentHeight);
  else
    GetContent().SetWidth(m_contentHeight);
}

void ReuseScrollRect::SpawnItem(ScrollRectItemData& data)
{
  // An entry that already has an object is left as it is, so its OnRefresh() isn't called again.
  ReuseScrollRectItem* const itemTemplate = data.Item ? nullptr : FindTemplate(data.name);
  auto* const pool = itemTemplate ? ObjPool::Instance() : nullptr;
  auto* const item =
      pool ? pool->Get<ReuseScrollRectItem>(&itemTemplate->GetObject(), GetContent()) : nullptr;
  if (!item)
    return;
  data.Item = item;
  item->GetObject().SetScale(Vec3(m_itemScale, m_itemScale, m_itemScale));
  item->GetObject().SetPosition(m_vertical ? Vec2{0, -data.Start} : Vec2{data.Start, 0});
  item->OnRefresh(data.Index, data.data);
}

void ReuseScrollRect::Release(ScrollRectItemData& data)
{
  // The entry lets go of the object before the pool gets it, so it can't keep using an object that
  // may serve another entry.
  const Ref<ReuseScrollRectItem> item = std::exchange(data.Item, {});
  auto* const pool = item ? ObjPool::Instance() : nullptr;
  if (pool)
    pool->Release(&item->GetObject());
}

void ReuseScrollRect::ClearWhileNotShow()
{
  for (ScrollRectItemData& data : m_list) {
    if (data.Item && !data.Lock && !IsShow(data))
      Release(data);
  }
}

void ReuseScrollRect::Refresh(RefreshMode mode)
{
  OnBeforeRefresh(mode);
  // Max gives up all objects, so the visible entries are filled anew. Min keeps those still in
  // view and only adds missing ones.
  if (mode == RefreshMode::Max)
    Clear();
  else
    ClearWhileNotShow();
  // The entries are sorted by position, so a binary search finds the first visible one.
  const auto isBefore = [this](const ScrollRectItemData& data) {
    return data.Start + data.Length < GetOffset();
  };
  for (auto data = std::ranges::partition_point(m_list, isBefore); data != m_list.end() && IsShow(*data);
       ++data)
    SpawnItem(*data);
  OnAfterRefresh(mode);
}

void ReuseScrollRect::Clear()
{
  for (ScrollRectItemData& data : m_list)
    Release(data);
}

void ReuseScrollRect::ClearData()
{
  m_list.clear();
  m_contentHeight = 0;
}

void ReuseScrollRect::ClearAll()
{
  // The objects must go back first, because ClearData() drops the entries that refer to them.
  Clear();
  ClearData();
}

ReuseScrollRectItem* ReuseScrollRect::LockItem(int index)
{
  if (index < 0 || index >= int(m_list.size()))
    return nullptr;
  ScrollRectItemData& data = m_list[index];
  // This also creates an object for an entry out of view. If none can be had, the entry stays
  // unlocked and the result is null.
  SpawnItem(data);
  data.Lock = bool(data.Item);
  return data.Item.Get();
}

bool ReuseScrollRect::UnlockItem(int index)
{
  if (index < 0 || index >= int(m_list.size()))
    return false;
  m_list[index].Lock = false;
  ClearWhileNotShow();
  return true;
}

void ReuseScrollRect::UnlockAll(bool autoRefresh)
{
  for (ScrollRectItemData& data : m_list)
    data.Lock = false;
  if (autoRefresh)
    ClearWhileNotShow();
}

void ReuseScrollRect::OnDisabled()
{
  MyScrollRect::OnDisabled();
  // Only the locks are removed; objects out of view stay until a later clean-up.
  UnlockAll(false);
}

Vec2 ReuseScrollRect::CalcContentAnchorPosByValue(float value) const
{
  const int index = int(std::floor(value));
  const float view = GetViewPortHeight();
  if (index < 0 || index >= int(m_list.size()) || m_contentHeight <= view)
    return {};
  const ScrollRectItemData& data = m_list[index];
  // The whole part of the value picks the entry and the fraction moves on within it: 2 is the
  // middle of entry 2, and 2.5 its end.
  const float middle = data.Start + (value - float(index) + 0.5f) * data.Length;
  // With ten entries of 100 and a view of 300, value 5 gives 550 - 150 = 400, while value 0 gives
  // -100 and is held at 0.
  const float offset = std::clamp(middle - view / 2, 0.0f, m_contentHeight - view);
  return m_vertical ? Vec2{0, offset} : Vec2{-offset, 0};
}

void ReuseScrollRect::ScrollToIndex(int targetIndex, float time, std::function<void()> onComplete)
{
  // If everything fits into the view, nothing moves and onComplete isn't called.
  if (targetIndex < 0 || targetIndex >= int(m_list.size()) || m_contentHeight <= GetViewPortHeight())
    return;
  AnimateTo(CalcContentAnchorPosByIndex(targetIndex), time, Ease::OutQuad, std::move(onComplete));
}

void ReuseScrollRect::ScrollToValueImmediately(float value)
{
  if (m_contentHeight <= GetViewPortHeight())
    return;
  // A movement still under way would otherwise carry the content off the new position.
  StopMovement();
  SetContentPosition(CalcContentAnchorPosByValue(value));
  Refresh(RefreshMode::Min);
}

}  // namespace vessa
