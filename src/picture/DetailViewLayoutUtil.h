#pragma once

#include "engine/Math.h"
#include "framework/Engine.h"

// The sizes of pictures on all screens that show one large, so that it can go from one to the other without a
// jump. In canvas units.
namespace vessa::DetailViewLayoutUtil {

inline constexpr Vec2 padding{40, 40};  // around the picture, both sides together
inline constexpr Vec2 normalPicSize{840, 840};
inline constexpr Vec2 wallPaperPicSize{640, 1280};

inline Vec2 GetNormalPicSize(bool isWallPaper)
{
  return isWallPaper ? wallPaperPicSize : normalPicSize;
}
inline Vec2 GetTotalNormalSize(bool isWallPaper)
{
  return GetNormalPicSize(isWallPaper) + padding;
}

}  // namespace vessa::DetailViewLayoutUtil
