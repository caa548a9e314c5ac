#pragma once

#include "engine/base/Math.h"
#include "framework/Engine.h"

// Sizes and positions for screens that show a large picture, in canvas units. Screens that follow one another
// use the same values, so that the picture doesn't jump.
namespace vessa::DetailViewLayoutUtil {

inline constexpr Vec2 padding{40, 40};  // total space around the picture, both sides together
inline constexpr Vec2 normalPicSize{840, 840};
inline constexpr Vec2 wallPaperPicSize{640, 1280};

// Sizes of jigsaw pieces and spaces between them, before and after all pieces are finished. The sizes are
// only for jigsaws that can't fill a square.
inline constexpr Vec2 jigawPicSize_unfinishAll{317.5f, 317.5f};
inline constexpr Vec2 jigawPicSize_finishAll{320, 320};
inline constexpr Vec2 jigsawPicSpace_unfinishAll{5, 5};
inline constexpr Vec2 jigsawPicSpace_finishAll{0, 0};

// Vertical positions of a picture and the buttons below it.
struct Layout {
  float picture;      // distance of the picture's centre above the screen's centre
  float buttonTop;    // distance from the picture's lower edge to the buttons
  float buttonSpace;  // distance between two rows of buttons
};
inline constexpr Layout normal_Layout{230, 100, 180};
inline constexpr Layout six_Layout{190, 100, 180};
inline constexpr Layout wallpaper_Layout{170, 60, 110};
inline constexpr Layout story_twoBigBtn_Layout{230, 60, 120};

inline Vec2 GetNormalPicSize(bool isWallPaper)
{
  return isWallPaper ? wallPaperPicSize : normalPicSize;
}
inline Vec2 GetTotalNormalSize(bool isWallPaper)
{
  return GetNormalPicSize(isWallPaper) + padding;
}

constexpr bool IsSquareJigsaw(int picCount)
{
  return picCount == 1 || picCount == 3 || picCount == 4;
}
inline Vec2 GetJigsawPicSpace(bool isJigsawAllFinish)
{
  return isJigsawAllFinish ? jigsawPicSpace_finishAll : jigsawPicSpace_unfinishAll;
}
inline Vec2 GetJigsawPicSize(int picCount, bool isJigsawAllFinish)
{
  if (picCount == 1)
    return normalPicSize;
  if (IsSquareJigsaw(picCount))
    return (normalPicSize - GetJigsawPicSpace(isJigsawAllFinish)) / 2;
  return isJigsawAllFinish ? jigawPicSize_finishAll : jigawPicSize_unfinishAll;
}
inline Vec2 GetTotalJigsawSize(int picCount, bool isJigsawAllFinish)
{
  if (IsSquareJigsaw(picCount))
    return GetTotalNormalSize(false);
  const Vec2 piece = GetJigsawPicSize(picCount, isJigsawAllFinish);
  const Vec2 space = GetJigsawPicSpace(isJigsawAllFinish);
  const Vec2 counts{2, float((picCount + 1) / 2)};
  return piece * counts + space * (counts - Vec2{1, 1}) + padding;
}

constexpr Layout GetJigsawPicLayOut(int picCount)
{
  return picCount < 5 ? normal_Layout : picCount < 7 ? six_Layout : wallpaper_Layout;
}
constexpr Layout GetNormalPicLayOut(bool isWallPaper)
{
  return isWallPaper ? wallpaper_Layout : normal_Layout;
}

}  // namespace vessa::DetailViewLayoutUtil
