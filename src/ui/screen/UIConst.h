#pragma once

#include "ui/screen/GameUtilUI.h"

// Measures that several screens share, in canvas units.
namespace vessa::UIConst {

constexpr float IPhoneXTopDistance = 88;
constexpr float PaintViewBottomHeight_Normal = 270;
constexpr float PaintViewBottomHeight_AutoUI = 360;
constexpr float PaintViewBlockPanelHeight_Design = 230;
inline float PaintViewBlockPanelReduceHeight = 0;  // set by the painting window

// What a notch takes away.
inline float GetIphoneXDistanceIfNeed(bool top = true)
{
  (void)top;
  return GameUtil::IsIPhoneX() ? IPhoneXTopDistance : 0;
}

}  // namespace vessa::UIConst
