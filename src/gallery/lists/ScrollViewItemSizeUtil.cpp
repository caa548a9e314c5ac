#include "gallery/lists/ScrollViewItemSizeUtil.h"

#include <algorithm>

#include "ui/lists/GridView.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

using Util = ScrollViewItemSizeUtil;

namespace {

// Sizes of one kind of row before they are scaled to the canvas. "size" is that of a single picture.
struct Measures {
  Vec2 size;
  float padding;  // space on all sides of the row
  float space;
  float padScale;
};

constexpr Measures normalKind{{480, 480}, 0, 30, 0.9625f};
constexpr Measures wallPaperKind{{480, 960}, 0, 30, 0.9625f};
constexpr Measures jigsawKind{{480, 480}, 10, 10, 0.9625f};
// The pieces of a finished jigsaw have no gaps between them. They are larger, so that the jigsaw stays as
// wide as before.
constexpr Measures finishedJigsawKind{{485, 485}, 10, 0, 0.96288657f};

const Measures& GetMeasures(Util::RowKind kind)
{
  if (kind.isJigsaw)
    return kind.isJigsawAllFinish ? finishedJigsawKind : jigsawKind;
  return kind.isWallPaper ? wallPaperKind : normalKind;
}

}  // namespace

ListAdaptType Util::GetListAdaptType()
{
  return GameUtil::IsIPad() ? ListAdaptType::pad : ListAdaptType::normal;
}

float Util::GetListItemScaleX(ListAdaptType adapt)
{
  return GameUtil::GetUICanvasSize().x / (adapt == ListAdaptType::pad ? 1536 : 1080);
}

float Util::Get_Orign_PadItemScale(RowKind kind, ListAdaptType adapt)
{
  return adapt == ListAdaptType::pad ? GetMeasures(kind).padScale : 1;
}

Vec2 Util::Get_Orign_ItemSize(RowKind kind, ListAdaptType adapt)
{
  return GetMeasures(kind).size * Get_Orign_PadItemScale(kind, adapt);
}

Vec2 Util::Get_Real_ItemSize(RowKind kind, ListAdaptType adapt)
{
  return Get_Orign_ItemSize(kind, adapt) * GetListItemScaleX(adapt);
}

Padding Util::GetItemRectOffset(RowKind kind)
{
  const float padding = GetMeasures(kind).padding;
  return {padding, padding, padding, padding};
}

Vec2 Util::GetItemInnerSpace(RowKind kind)
{
  const float space = GetMeasures(kind).space;
  return {space, space};
}

Vec2 Util::Get_Orgin_OneListItemSize(int picCount, RowKind kind, ListAdaptType adapt)
{
  const Vec2 item = Get_Orign_ItemSize(kind, adapt);
  if (!kind.isJigsaw)
    return item;
  const Measures& measures = GetMeasures(kind);
  const float rows = float((picCount + 1) / 2);
  return {measures.space + 2 * item.x + 2 * measures.padding,
          measures.space * (rows - 1) + item.y * rows + 2 * measures.padding};
}

Vec2 Util::Get_Real_OneListItemSize(int picCount, RowKind kind, ListAdaptType adapt)
{
  return Get_Orgin_OneListItemSize(picCount, kind, adapt) * GetListItemScaleX(adapt);
}

float Util::Get_Orgin_OneRawItemWidth(ListAdaptType adapt)
{
  return adapt == ListAdaptType::pad ? orgin_ListItem_Width_Pad : orgin_ListItem_Width;
}

float Util::Get_Real_OneRawItemWidth(ListAdaptType adapt)
{
  return Get_Orgin_OneRawItemWidth(adapt) * GetListItemScaleX(adapt);
}

float Util::GetListPaddingSizeX(ListAdaptType adapt)
{
  return std::max((GameUtil::GetUICanvasSize().x - Get_Real_OneRawItemWidth(adapt)) / 2, 0.0f);
}

float Util::GetOneRawScale(ListAdaptType adapt)
{
  return (adapt == ListAdaptType::pad ? orgin_PadListRawItemScale : 1) * GetListItemScaleX(adapt);
}

Vec2 Util::GetGalleryLoadingSize(ListAdaptType adapt, const Padding& padding)
{
  return {Get_Real_OneRawItemWidth(adapt), GameUtil::GetUICanvasSize().y - padding.top - padding.bottom};
}

Vec2 Util::Get_Real_EndTip_Size(ListAdaptType adapt)
{
  return {Get_Real_OneRawItemWidth(adapt), origin_EndTip_Height};
}

Vec2 Util::Get_Real_InsertLoading_Size(ListAdaptType adapt)
{
  return {Get_Real_OneRawItemWidth(adapt), orgin_Insert_Tip_Height};
}

void Util::FitGrid(GridView& grid)
{
  const ListAdaptType adapt = GetListAdaptType();
  Padding padding = grid.GetPadding();
  padding.left = padding.right = GetListPaddingSizeX(adapt);
  grid.SetPadding(padding);
  grid.SetSpace(orgin_normalList_itemSpace * GetListItemScaleX(adapt));
  grid.straightCount = adapt == ListAdaptType::pad ? 3 : 2;
}

}  // namespace vessa
