#include "gallery/lists/GalleryScrollView.h"

#include <algorithm>
#include <cmath>
#include <queue>

#include "engine/base/Log.h"
#include "gallery/lists/TotalListItems.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;

GalleryEntryPtr GalleryScrollView::MakeEntry(PictureRowPtr row)
{
  const char* const templateName = row->IsJigsaw()      ? "JigsawTotalListItem"
                                   : row->IsWallPaper() ? "WallPaperTotalListItem"
                                                        : "NormalTotalListItem";
  const Vec2 size = row->itemSize;
  const bool isBaseItem = !row->IsJigsaw();
  const std::string id = row->singleInfos.empty() ? "" : row->singleInfos.front().picNameID;
  const auto entry =
      std::make_shared<GalleryScrollViewItemData>(templateName, std::move(row), size, isBaseItem);
  entry->SetId(id);
  return entry;
}

void GalleryScrollView::FitToScreen(bool isWallPaperClass)
{
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  Padding padding = GetPadding();
  padding.left = padding.right = Sizes::GetListPaddingSizeX(adapt);
  SetPadding(padding);
  SetSpace(Sizes::orgin_normalList_itemSpace * Sizes::GetListItemScaleX(adapt));
  SetBaseItemSize(Sizes::Get_Real_OneListItemSize(1, {.isWallPaper = isWallPaperClass}, adapt));
}

void GalleryScrollView::ScrollToPos(Vec2 position, float time, Done onFinish)
{
  if (!IsDrag())
    ScrollView::ScrollToPos(position, time, std::move(onFinish));
}

void GalleryScrollView::AddData(ScrollViewItemDataPtr data)
{
  if (!dynamic_cast<GalleryScrollViewItemData*>(data.get()))
    return Log::Error("GalleryScrollView ignores an entry that isn't a GalleryScrollViewItemData");
  m_isPlaced = false;
  ScrollView::AddData(std::move(data));
}

void GalleryScrollView::ClearData()
{
  m_isPlaced = false;
  ScrollView::ClearData();
}

void GalleryScrollView::OnInsertData(int index, ScrollViewItemDataPtr data)
{
  if (!dynamic_cast<GalleryScrollViewItemData*>(data.get()))
    return Log::Error("GalleryScrollView ignores an entry that isn't a GalleryScrollViewItemData");
  m_isPlaced = false;
  ScrollView::OnInsertData(index, std::move(data));
}

void GalleryScrollView::OnDeleteData(int index)
{
  m_isPlaced = false;
  ScrollView::OnDeleteData(index);
}

void GalleryScrollView::FillItem(ScrollViewItem& item, const ScrollViewItemData& data)
{
  ScrollView::FillItem(item, data);
  if (ScrollViewCustomItemData* const row = ScrollViewCustomItemData::In(data.GetData()))
    row->extraData.dataIndex = data.index;
}

int GalleryScrollView::SkipHiddenStart() const
{
  const float top = GetContentPosition().y;
  const auto isAbove = [&](const auto& data) { return top + data->GetPresetPos().y - data->GetSize().y > 0; };
  const auto first = std::ranges::partition_point(m_dataList, isAbove) - m_dataList.begin();
  // Starts one row earlier, because a tall entry comes before the entries that stand beside it.
  return std::max(int(first) - m_itemsInRow, 0);
}

SceneObject* GalleryScrollView::FindPicture(const std::string& picName)
{
  return TotalListBaseItem::FindPicture(*this, picName);
}

PicPaintStatusComp* GalleryScrollView::FindPicturePPSC(const std::string& picName)
{
  for (ScrollViewItem* const item : GetItems()) {
    auto* const row = dynamic_cast<TotalListBaseItem*>(item);
    if (NormalListPictureItem* const found = row ? row->GetSingleListPictureItem(picName) : nullptr)
      return found->GetPicPaintStatusComp();
  }
  return nullptr;
}

void GalleryScrollView::OnCalculateItemPosByVertical()
{
  const Frame frame{GetViewport().GetRect().width, m_padding, m_space, m_baseItemSize};
  const bool wasPlaced = std::exchange(m_isPlaced, true);
  if (wasPlaced && frame == m_frame)
    return;
  m_frame = frame;
  PlaceEntries(frame);
}

void GalleryScrollView::PlaceEntries(const Frame& frame)
{
  struct PosData {
    int id;
    Vec2 position;
  };
  std::queue<PosData> slots;
  const float left = frame.padding.left;
  const float right = frame.width - frame.padding.right + 0.01f;  // tolerance for rounding errors
  const Vec2 base = frame.baseItemSize, space = frame.space;
  float y = -frame.padding.top;
  int nextId = 0;
  m_itemsInRow = 1;

  const auto reserveBelow = [&](float x, float bottom) {
    for (float top = y; top - base.y >= bottom; top -= base.y + space.y)
      slots.push({nextId++, {x, top}});
  };
  const auto reserveBeside = [&](float x) {
    for (; x + base.x <= right; x += base.x + space.x)
      slots.push({nextId++, {x, y}});
  };
  for (const auto& data : m_dataList) {
    const bool isBaseItem = static_cast<const GalleryScrollViewItemData&>(*data).IsBaseItem();
    if (isBaseItem && !slots.empty()) {
      data->index = slots.front().id;
      data->SetPresetPos(slots.front().position);
      slots.pop();
      continue;
    }
    const Vec2 size = GetSize(*data);
    const float x = left + size.x + space.x, bottom = y - size.y - space.y;
    data->index = nextId++;
    data->SetPresetPos({left, y});
    if (isBaseItem)
      reserveBeside(x);
    else if (x + base.x <= right)
      reserveBelow(x, bottom);
    m_itemsInRow = std::max(m_itemsInRow, nextId - data->index);
    y = bottom;
  }
  m_contentHeight = std::abs(y + space.y) + frame.padding.bottom;

  // Sorts the entries by the numbers of their places, and removes the gaps of unused places.
  std::vector<ScrollViewItemDataPtr> ordered(nextId);
  for (auto& data : m_dataList)
    ordered[data->index] = std::move(data);
  std::erase(ordered, nullptr);
  m_dataList = std::move(ordered);
  for (int i = 0; i < GetDataCount(); ++i)
    m_dataList[i]->index = i;
}

void GalleryScrollView::UpdateContentSize()
{
  SetContentHeight(m_contentHeight);
}

}  // namespace vessa
