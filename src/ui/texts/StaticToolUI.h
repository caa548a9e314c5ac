#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Sequence.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

class IRenderOrder;
class SimpleProgressBar;

// Functions of StaticTool and ZephTools that need widgets.
namespace StaticTool {

// Returns the components of the target and its child objects that have a draw order of their own.
std::vector<IRenderOrder*> GetRenderOrderObj(const SceneObject& target, bool includeInactive, bool sort);
Sequence DOFillAmount(SimpleProgressBar& progressBar, float endValue, float duration);
// Scales an object so that it covers the canvas. It is only made smaller if canAdaptSmaller is true.
void SetUIObjAdaptScale(SceneObject& item, bool canAdaptSmaller = false);

}  // namespace StaticTool

namespace ZephTools {

// Returns the width of the text on a single line.
float GetStringHorizontal(std::string_view text, Font* font, float fontSize);

enum class CoinsDisplayType : std::int32_t { AD, Count, Free };

// Sets the label on the button of a tool: how many the player has, "AD" or "Free". The background gets one of
// three widths.
void SetCoinsCountDisplay(const Ref<Text>& text, CoinsDisplayType type, int count = 0,
                          SceneObject* background = nullptr);

}  // namespace ZephTools
}  // namespace vessa
