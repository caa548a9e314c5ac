#pragma once

#include "engine/scene/Layout.h"
#include "framework/Engine.h"

namespace vessa {

class GridView;

enum class ListAdaptType : std::int32_t { normal, pad };  // layouts for phones and tablets

// Sizes of everything in picture lists. "Orign" sizes are those of the design, on a canvas that is 1080 wide
// on phones and 1536 on tablets. "Real" sizes are scaled to the present canvas.
struct ScrollViewItemSizeUtil {
  static constexpr Vec2 orgin_normalList_itemSpace{30, 30};
  static constexpr float orgin_ListItem_Width = 990;
  static constexpr float orgin_ListItem_Width_Pad = 1446;
  static constexpr float orgin_PadListRawItemScale = orgin_ListItem_Width_Pad / orgin_ListItem_Width;
  static constexpr float origin_EndTip_Height = 80;
  static constexpr float orgin_Insert_Tip_Height = 100;

  // Content of a row. If no member is true, it is one ordinary picture.
  struct RowKind {
    bool isJigsaw = false;
    bool isJigsawAllFinish = false;
    bool isWallPaper = false;
  };

  static ListAdaptType GetListAdaptType();
  static float GetListItemScaleX(ListAdaptType adapt);

  // Returns the scale of pictures in the design for tablets, compared with that for phones.
  static float Get_Orign_PadItemScale(RowKind kind, ListAdaptType adapt);
  static Vec2 Get_Orign_ItemSize(RowKind kind, ListAdaptType adapt);
  static Vec2 Get_Real_ItemSize(RowKind kind, ListAdaptType adapt);
  static Padding GetItemRectOffset(RowKind kind);
  static Vec2 GetItemInnerSpace(RowKind kind);

  // Return the size of a whole row. The pictures of a jigsaw stand in two columns.
  static Vec2 Get_Orgin_OneListItemSize(int picCount, RowKind kind, ListAdaptType adapt);
  static Vec2 Get_Real_OneListItemSize(int picCount, RowKind kind, ListAdaptType adapt);
  static float Get_Orgin_OneRawItemWidth(ListAdaptType adapt);
  static float Get_Real_OneRawItemWidth(ListAdaptType adapt);
  static float GetListPaddingSizeX(ListAdaptType adapt);  // returns the side margin that centres full rows
  static float GetOneRawScale(ListAdaptType adapt);

  // Sizes of the rows in the lists of daily pictures, news and sets. Except for the small ones, they are as
  // wide as a row of two pictures on phones or three on tablets.
  static Vec2 GetDailyBigSize(ListAdaptType adapt) { return GetRawSize({990, 480}, adapt); }
  static Vec2 GetDailyMonthSize(ListAdaptType adapt, bool showProgress)
  {
    return showProgress ? GetMonthProgressSize(adapt) : GetRawSize({990, 90}, adapt);
  }
  static Vec2 GetMonthProgressSize(ListAdaptType adapt) { return GetRawSize({990, 150}, adapt); }
  static Vec2 GetDailyLoadingSize(ListAdaptType adapt) { return GetRawSize({990, 100}, adapt); }
  static Vec2 GetDailySpaceSize(ListAdaptType adapt) { return GetRawSize({990, 10}, adapt); }
  static Vec2 GetDailyDoubleSize(ListAdaptType adapt) { return Get_Real_ItemSize({}, adapt); }
  static Vec2 GetNewsTitleSize(ListAdaptType adapt) { return GetRawSize({990, 100}, adapt); }
  static Vec2 GetNewsItemSize(ListAdaptType adapt) { return GetRawSize({990, 480}, adapt); }
  static Vec2 Get_Real_SelectSetBig_Size(ListAdaptType adapt) { return GetRawSize({990, 480}, adapt); }
  static Vec2 Get_Real_SelectSetSmall_Size(ListAdaptType adapt) { return GetDailyDoubleSize(adapt); }

  // Returns a size that fills the whole page.
  static Vec2 GetGalleryLoadingSize(ListAdaptType adapt, const Padding& padding);
  static Vec2 Get_Real_EndTip_Size(ListAdaptType adapt);
  static Vec2 Get_Real_InsertLoading_Size(ListAdaptType adapt);

  // Sets the number of columns, the side margins and the gaps that most lists have.
  static void FitGrid(GridView& grid);

private:
  static Vec2 GetRawSize(Vec2 size, ListAdaptType adapt) { return size * GetOneRawScale(adapt); }
};

}  // namespace vessa
