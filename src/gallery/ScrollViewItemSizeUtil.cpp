#include "gallery/ScrollViewItemSizeUtil.h"

#include <algorithm>

#include "ui/GameUtilUI.h"
#include "ui/GridView.h"

namespace vessa {

using Util = ScrollViewItemSizeUtil;

namespace {

struct Kind {
  Vec2 size;
  float padding;  // on all sides of the row
  float space;
  float padScale;
};

constexpr Kind normalKind{{480, 480}, 0, 30, 0.9625f};
constexpr Kind wallPaperKind{{480, 960}, 0, 30, 0.9625f};
constexpr Kind jigsawKind{{480, 480}, 10, 10, 0.9625f};
constexpr Kind finishedJigsawKind{{485, 485}, 10, 0, 0.96288657f};  // seamless, as wide as an unfinished one

const Kind& GetKind(bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper)
{
  if (isJigsaw)
    return isJigsawAllFinish ? finishedJigsawKind : jigsawKind;
  return isWallPaper ? wallPaperKind : normalKind;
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

float Util::Get_Orign_PadItemScale(bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper,
                                   ListAdaptType adapt)
{
  return adapt == ListAdaptType::pad ? GetKind(isJigsaw, isJigsawAllFinish, isWallPaper).padScale : 1;
}

Vec2 Util::Get_Orign_ItemSize(bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper, ListAdaptType adapt)
{
  return GetKind(isJigsaw, isJigsawAllFinish, isWallPaper).size *
         Get_Orign_PadItemScale(isJigsaw, isJigsawAllFinish, isWallPaper, adapt);
}

Vec2 Util::Get_Real_ItemSize(bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper, ListAdaptType adapt)
{
  return Get_Orign_ItemSize(isJigsaw, isJigsawAllFinish, isWallPaper, adapt) * GetListItemScaleX(adapt);
}

Padding Util::GetItemRectOffset(bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper)
{
  const float padding = GetKind(isJigsaw, isJigsawAllFinish, isWallPaper).padding;
  return {padding, padding, padding, padding};
}

Vec2 Util::GetItemInnerSpace(bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper)
{
  const float space = GetKind(isJigsaw, isJigsawAllFinish, isWallPaper).space;
  return {space, space};
}

Vec2 Util::Get_Orgin_OneListItemSize(int picCount, bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper,
                                     ListAdaptType adapt)
{
  const Vec2 item = Get_Orign_ItemSize(isJigsaw, isJigsawAllFinish, isWallPaper, adapt);
  if (!isJigsaw)
    return item;
  const Kind& kind = GetKind(isJigsaw, isJigsawAllFinish, isWallPaper);
  const float rows = float((picCount + 1) / 2);
  return {kind.space + 2 * item.x + 2 * kind.padding,
          kind.space * (rows - 1) + item.y * rows + 2 * kind.padding};
}

Vec2 Util::Get_Real_OneListItemSize(int picCount, bool isJigsaw, bool isJigsawAllFinish, bool isWallPaper,
                                    ListAdaptType adapt)
{
  return Get_Orgin_OneListItemSize(picCount, isJigsaw, isJigsawAllFinish, isWallPaper, adapt) *
         GetListItemScaleX(adapt);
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
