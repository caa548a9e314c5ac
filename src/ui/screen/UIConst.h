#pragma once

#include "ui/screen/GameUtilUI.h"

// Lengths that several screens share, in canvas units.
namespace vessa::UIConst {

constexpr float IPhoneXTopDistance = 88;
constexpr float PaintViewBottomHeight_Normal = 270;
constexpr float PaintViewBottomHeight_AutoUI = 360;
constexpr float PaintViewBlockPanelHeight_Design = 230;
// Difference between the palette's height in the design and its present height. Set by the painting window.
inline float PaintViewBlockPanelReduceHeight = 0;

// Returns the height that the notch of an iPhone X takes from the upper edge. Returns 0 on all other devices.
inline float GetIphoneXDistanceIfNeed(bool top = true)
{
  (void)top;
  return GameUtil::IsIPhoneX() ? IPhoneXTopDistance : 0;
}

}  // namespace vessa::UIConst
