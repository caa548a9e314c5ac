#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Sequence.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

class IRenderOrder;
class SimpleProgressBar;

// What the small tools do with widgets.
namespace StaticTool {

// What has a draw order of its own, at the target and below.
std::vector<IRenderOrder*> GetRenderOrderObj(const SceneObject& target, bool includeInactive, bool sort);
Sequence DOFillAmount(SimpleProgressBar& progressBar, float endValue, float duration);
// Scales it until it covers the canvas; it shrinks only if that is allowed.
void SetUIObjAdaptScale(SceneObject& item, bool canAdaptSmaller = false);

}  // namespace StaticTool

namespace ZephTools {

float GetStringHorizontal(std::string_view text, Font* font, float fontSize);  // on one line

enum class CoinsDisplayType : std::int32_t { AD, Count, Free };

// The label of a prop's button: how many the player has, or what the next one costs. Its background takes one
// of three widths.
void SetCoinsCountDisplay(const Ref<Text>& text, CoinsDisplayType type, int count = 0,
                          SceneObject* background = nullptr);

}  // namespace ZephTools
}  // namespace vessa
