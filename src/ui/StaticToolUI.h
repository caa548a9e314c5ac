#pragma once

#include "engine/Sequence.h"
#include "engine/Text.h"
#include "framework/Engine.h"

namespace vessa {

class SimpleProgressBar;

// What the small tools do with widgets.
namespace StaticTool {

Sequence DOFillAmount(SimpleProgressBar& progressBar, float endValue, float duration);
// Scales it until it covers the canvas; it shrinks only if that is allowed.
void SetUIObjAdaptScale(SceneObject& item, bool canAdaptSmaller = false);

}  // namespace StaticTool

namespace ZephTools {

enum class CoinsDisplayType : std::int32_t { AD, Count, Free };

// The label of a prop's button: how many the player has, or what the next one costs. Its background takes one
// of three widths.
void SetCoinsCountDisplay(const Ref<Text>& text, CoinsDisplayType type, int count = 0,
                          SceneObject* background = nullptr);

}  // namespace ZephTools
}  // namespace vessa
